#pragma once

#include "engine/draw/shapes.h"
#include "engine/layout/loaded_layout.h"

#include <functional>
#include <string>

namespace qv
{

/// A question of the update scene, which has no dialogs of the game yet. It stays until its owner removes it.
class UpdateAlert : public ColorBox
{
public:
    struct Options {
        std::string title;
        std::string msg;
        std::string sure;
        std::string cancel; // empty: there is nothing to refuse
        std::function<void()> onSure;
        std::function<void()> onCancel;
    };
    explicit UpdateAlert(Options options) : options_(std::move(options)) {}

    void init() override;
    void setMessage(std::string_view text);
    std::string_view className() const override { return "UpdateAlert"; }

private:
    Options options_;
    LoadedLayout layout_;
};

} // namespace qv
