#pragma once

#include <functional>

namespace qv
{

class Node;

/// For buttons that do more while a finger stays on them, such as those that count.
struct HoldListener {
    /// The finger went before it was a hold.
    std::function<void()> tapped;
    std::function<void()> held;
    double after = 0.4; // seconds
    /// Then `held` comes again and again, each time after so many seconds; 0: at once, and only then.
    double every = 0;
};

/// Takes the touches on the node. A finger that slides off ends the hold.
void listenForHold(Node& node, HoldListener listener);

} // namespace qv
