#pragma once

#include <functional>

namespace qv
{

class Node;

/// A control that counts: a tap is one step when the finger lifts, holding it repeats the step.
struct HoldPress {
    double period = 0.1; // between the steps of a hold
    /// Answers whether a hold may go on.
    std::function<bool()> onStep;
    /// Once for each press: at the lift, or when the finger slides off or the touch is taken away.
    std::function<void()> onEnd;
};

/// Each step sounds and pulses. A second registration replaces the first; any callback may remove the node.
void addHoldListener(Node& node, HoldPress press);

} // namespace qv
