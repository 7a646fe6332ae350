#pragma once

#include "base/geometry.h"
#include "base/value.h"
#include "engine/scene/ref.h"

#include <cstdint>
#include <string>

namespace qv
{

class Driver;

/// Plays the tutorial as somebody who touches only what it points at: the hole in its veil, the tip of its
/// arrow, where its hand drags, what the tutor says, and the one button of a window that is in the way.
class Follower
{
public:
    explicit Follower(Driver& driver) : driver_(driver) {}

    /// Until this step or a later one is awaited. The driver's answer; on a failure with the "orders" so far.
    Value follow(int64_t step, double seconds);
    /// What the tutorial stores, awaits and points at.
    static Value state();

private:
    /// Whether there was something to touch.
    bool act();
    bool follow(NodeRef hand);
    bool tap(Point at);
    bool order(const std::string& line);

    Driver& driver_;
    Value orders_ = Value::list();
};

} // namespace qv
