/*
 * Turns the touches on a node into steps. begin() notes the press and starts the delay, after
 * which a timer runs repeat(); release() ends the press on a lift, a cancel or a finger that
 * leaves, and makes the one step of a tap if the timer has made none. The state lies in the node's
 * Held data. Delay and timer share a tag, so one stop ends whichever of them is pending.
 */
#include "client/kit/press_and_hold.h"

#include "client/runtime/screen/second_tap.h"
#include "client/runtime/sound/sound_type.h"

#include <algorithm>
#include <cmath>

namespace qv
{
namespace
{

constexpr int timerTag = 61, lookTag = 62;
constexpr double betweenClicks = 0.2; // closer ones buzz

struct Held {
    PressAndHold press;
    float scale = 1; // at rest
    Rect pressed;    // on the screen, before it shrinks under the finger
    bool isDown = false;
    int steps = 0; // while it is held
};

/// By value: the step may replace the press that it belongs to.
bool makeStep(PressAndHold press, bool sounds)
{
    if (!press.step)
        return false;
    if (sounds)
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec6);
    return press.step();
}

void look(Node& node, float first, float then)
{
    using namespace action;
    // Pulses are shares of the scale at rest, not of the present one, so they do not add up.
    const float scale = node.data<Held>().scale;
    node.stopActionsByTag(lookTag);
    node.run(sequence(scaleTo(0.05, scale * first), scaleTo(0.05, scale * then)), lookTag);
}

void release(Node& node, bool isLifted)
{
    Held& held = node.data<Held>();
    // A finger that left has ended its press already; the lift that follows finds isDown false and
    // does nothing.
    if (!std::exchange(held.isDown, false))
        return;
    node.stopActionsByTag(timerTag);
    look(node, 1.05f, 1);
    // A copy, because the step may remove the node, and ended() must still run after that.
    const PressAndHold press = held.press;
    if (isLifted && held.steps == 0)
        makeStep(press, true);
    press.ended();
}

void repeat(Node& node)
{
    Held& held = node.data<Held>();
    // A period of 0.1 gives 2, so every second step sounds; one of 0.5 would round to 0 and is
    // raised to 1, as a divisor must not be 0.
    const int stepsForOne = std::max(1, static_cast<int>(std::lround(betweenClicks / held.press.period)));
    // Counted before the step runs, so that release() sees a hold and adds no tap.
    const bool sounds = held.steps++ % stepsForOne == 0;
    look(node, 0.99f, 0.95f);
    // The step may remove the node, so this is tested before the timer is stopped.
    const NodeRef stillThere = &node;
    if (!makeStep(held.press, sounds) && stillThere)
        node.stopActionsByTag(timerTag);
}

bool begin(Node& node, const Touch& touch)
{
    Held& held = node.data<Held>();
    const Rect box = (held.press.plate ? *held.press.plate : node).worldBox();
    if (!held.press.step || !box.contains(touch.at) || isSecondTap(node, touch.at))
        return false;
    held.pressed = box;
    held.isDown = true;
    held.steps = 0;
    look(node, 0.95f, 0.95f);
    const auto start = [&node, period = held.press.period] {
        node.every(
            period, [&node] { repeat(node); }, timerTag);
    };
    node.after(held.press.delay, start, timerTag);
    return true;
}

} // namespace

void onPressAndHold(Node& node, PressAndHold press)
{
    // Asked before the next line, which creates the data. A later call replaces the press but adds
    // no second set of listeners.
    const bool listens = node.hasData<Held>();
    node.data<Held>().press = std::move(press);
    if (listens)
        return;
    node.data<Held>().scale = node.scale();
    const auto moved = [&node](const Touch& touch) {
        if (!node.data<Held>().pressed.contains(touch.at))
            release(node, false);
    };
    node.listen(TouchListener{.began = [&node](const Touch& touch) { return begin(node, touch); },
                              .moved = moved,
                              .ended = [&node](const Touch&) { release(node, true); },
                              .cancelled = [&node](const Touch&) { release(node, false); }});
}

void onStep(Node& node, std::function<void()> step)
{
    onPressAndHold(node, {.step = [step = std::move(step)] {
                       step();
                       return true;
                   }});
}

} // namespace qv
