#pragma once

#include "engine/draw/sprite.h"

#include <functional>

namespace qv
{

/// A box that a tap ticks and unticks.
class CheckBox : public Sprite
{
public:
    explicit CheckBox(std::string_view off = "check_box_off.png", std::string_view on = "check_box_on.png");

    bool ticked() const { return ticked_; }
    void setTicked(bool ticked);
    /// The player ticked or unticked it.
    void onChange(std::function<void(bool ticked)> callback) { onChange_ = std::move(callback); }
    /// The text beside it takes taps as well.
    void setWords(Node& words);
    /// Grey, and no tap changes it.
    void setEnabled(bool enabled) { setGrey(enabled ? Grey::None : Grey::Alone); }

    std::string_view kind() const override { return "check"; }

private:
    bool enabled() const { return grey() == Grey::None; }
    bool reaches(Point world) const;

    std::string off_, on_;
    NodeRef words_;
    bool ticked_ = false;
    std::function<void(bool)> onChange_;
};

} // namespace qv
