/*
 * Wraps the engine's action makers in short calls with plain coordinates, for use inside one
 * another. The calls just build an Action and move their steps into it; it plays once a node runs
 * it.
 */
#pragma once

#include "engine/scene/action.h"

#include <utility>

/// Shorthands for the engine's actions: node.run(act::_repeat(act::rotateby(2, 360))).
namespace qv::act
{

using action::sequence;

// The steps run side by side, whereas those of sequence() follow one another.
template <class... Steps>
Action spawn(Steps... steps)
{
    return action::together(std::move(steps)...);
}

/// 0 times is for ever.
inline Action _repeat(Action step, int times = 0)
{
    // A computed count that comes out as 0 gives an endless action, not an empty one.
    return times == 0 ? action::forever(std::move(step)) : action::repeat(std::move(step), times);
}

inline Action moveto(double seconds, float x, float y) { return action::moveTo(seconds, {x, y}); }
inline Action moveby(double seconds, float x, float y) { return action::moveBy(seconds, {x, y}); }
inline Action rotateto(double seconds, float degrees) { return action::rotateTo(seconds, degrees); }
inline Action rotateby(double seconds, float degrees) { return action::rotateBy(seconds, degrees); }
inline Action delaytime(double seconds) { return action::delay(seconds); }
// The callback runs later, when its turn comes, so whatever it refers to must live until then.
inline Action callfunc(std::function<void()> callback) { return action::call(std::move(callback)); }

// The out forms put the effect at the end of the step, the in forms at its start: expout begins
// fast and slows down.
inline Action expout(Action step) { return action::eased(std::move(step), ease::exponentialOut); }
inline Action expin(Action step) { return action::eased(std::move(step), ease::exponentialIn); }
inline Action bounceout(Action step) { return action::eased(std::move(step), ease::bounceOut); }
inline Action bouncein(Action step) { return action::eased(std::move(step), ease::bounceIn); }

} // namespace qv::act
