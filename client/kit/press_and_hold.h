#pragma once

#include "engine/scene/node.h"

#include <functional>

namespace qv
{

/// A tap is one step, a finger that stays makes many; each pulses, and some sound. One that leaves the
/// node or scrolls makes no more. Either function may remove the node.
struct PressAndHold {
    double delay = 0.4;  // before the repetition begins
    double period = 0.1; // between its steps
    /// Answers whether this press may make further steps.
    std::function<bool()> step;
    /// Once for each press, when the finger lifts or leaves: also if its steps have stopped before.
    std::function<void()> ended = [] {};
    NodeRef plate; // what the finger touches, of a node without a size
};

/// A second call replaces the first; one without a step lets touches pass.
void onPressAndHold(Node& node, PressAndHold press);

/// For a button that counts, such as "+": unlike a click, no quick tap of many is taken for a slip.
void onStep(Node& node, std::function<void()> step);

} // namespace qv
