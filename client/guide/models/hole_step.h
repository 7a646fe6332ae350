#pragma once

#include "base/geometry.h"
#include "client/runtime/events/callback.h"
#include "engine/scene/node.h"

#include <functional>
#include <memory>
#include <optional>

namespace qv
{

/// Dims all but a hole above its target, where that stands at the moment. All that the tutorial and the short
/// guides point at is described by one of these.
struct HoleStep {
    enum class Veil { none, clear, low, dim, dark };
    enum class Touch {
        none,        // a frame that blocks nothing
        throughHole, // reaches what lies below, and is all that does
        holeOnly,    // ends the step and reaches nothing
        anywhere,    // ends it
        explains,    // ends it; the target was only explained
        buttonOnly   // only `endsOn` ends it
    };

    NodeRef target;
    float share = 1; // the hole's size, as a part of the target's
    Size grow;
    Point shift;
    Veil veil = Veil::dark;
    Touch touch = Touch::throughHole;
    float slop = 0;                   // a longer drag is no tap
    bool endsFromOutside = false;     // a touch counts that only ends in the hole
    double endsAfter = 0;             // seconds; 0: never by itself
    NodeRef endsOn;                   // a button within the target
    std::function<bool(Point)> isHit; // for buildings on the map, in place of the hole
    /// Adds arrow, ring, glow, tutor, words or frame.
    std::function<void(Node& overlay, Rect hole)> decorate;
    Callback<> onTouched; // before the control below the hole hears of it
};

/// For the list of windows, where it would keep the city's notices waiting: nothing when its target cannot be
/// seen. Should that go or be hidden later, the overlay leaves as well, without `onTouched`.
std::unique_ptr<Node> makeHole(HoleStep step);
/// In a window. Nothing shows when the target that the step needs is gone; while it is hidden, it is awaited.
NodeRef showHole(HoleStep step, NodeRef host);
void endHole(NodeRef overlay);
/// Where the one in front lies now, on the screen; none while nothing is pointed at.
std::optional<Rect> shownHole();
/// Whether a question, a dialog or another guide lies in front of the window with this node: none begins
/// then.
bool isCovered(const Node& node);

} // namespace qv
