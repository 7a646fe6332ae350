/*
 * A sprite that changes its picture when tapped. A touch counts if it begins near the box or its
 * words, and the release ticks or unticks it only if it is still near and the box is enabled.
 */
#include "engine/ui/check_box.h"

#include "engine/ui/light_up.h"

namespace qv
{

CheckBox::CheckBox(std::string_view off, std::string_view on) : Sprite(off), off_(off), on_(on)
{
    const auto press = [this](bool down) { setColor(down ? Color{200, 200, 200} : Color()); };
    listen(TouchListener{
        .began =
            [this, press](const Touch& touch) {
                // A disabled box takes the touch as well, but does not darken.
                const bool taken = reaches(touch.at);
                press(taken && enabled());
                return taken;
            },
        .ended =
            [this, press](const Touch& touch) {
                press(false);
                if (!enabled() || !reaches(touch.at))
                    return;
                setTicked(!ticked_);
                // Called through a copy, since the callback may set another one or remove the box
                // while it runs.
                if (const auto callback = onChange_)
                    callback(ticked_);
            },
        .cancelled = [press](const Touch&) { press(false); },
    });
    lightUp(*this);
}

void CheckBox::setWords(Node& words)
{
    words_ = words;
    lightUp(*this, words);
}

void CheckBox::setTicked(bool ticked)
{
    ticked_ = ticked;
    setPicture(ticked ? on_ : off_, true);
}

bool CheckBox::reaches(Point world) const
{
    // In the node's own units: a box 40 wide takes touches from -10 to 50.
    constexpr float finger = 10; // the box is smaller than a finger
    const auto isNear = [world](const Node& node) {
        const Point at = node.toLocal(world);
        return at.x >= -finger && at.x <= node.width() + finger && at.y >= -finger &&
               at.y <= node.height() + finger;
    };
    return isNear(*this) || (words_ && words_->shown() && isNear(*words_));
}

} // namespace qv
