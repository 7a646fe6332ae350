#pragma once

#include "engine/draw/shapes.h"

#include <optional>

namespace qv
{

/// Covers the whole screen while the client waits for the server, until it is closed.
class Loading : public ColorBox
{
public:
    Loading(bool isShow, bool hiddenScene) : isShow_(isShow), hiddenScene_(hiddenScene) {}

    /// Shown above every window and dialog. `isShow`: with the loading sign; `hiddenScene`: hides the city as
    /// well.
    static Ref<Loading> showBg(std::optional<int> z = {}, bool isShow = false, bool hiddenScene = false);
    void close();

    std::string_view className() const override { return "Loading"; }
    void init() override;
    void onEnter() override;

private:
    bool isShow_;
    bool hiddenScene_;
};

} // namespace qv
