#pragma once

#include "base/geometry.h"

#include <functional>

namespace qv
{

class ZoomView;

/// What one finger does on a map besides scrolling it. Points are those of the screen.
struct MapGestures {
    /// Whether the finger takes hold of something there; then the map stays where it is.
    std::function<bool(Point at)> grabs;
    /// The same, after it has rested for half a second. False: its release is a tap all the same.
    std::function<bool(Point at)> held;
    /// Of a finger that holds something.
    std::function<void(Point at)> dragged;
    std::function<void(Point at)> dropped;
    std::function<void(Point at)> tapped;
    /// The platform has taken away a finger that holds something. Without it, that is a drop.
    std::function<void()> lost;
};

void listenForGestures(ZoomView& map, MapGestures gestures);

} // namespace qv
