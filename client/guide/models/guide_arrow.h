#pragma once

#include "client/runtime/events/callback.h"
#include "engine/scene/node.h"

#include <optional>

namespace qv
{

/// A hand that shows a drag, again and again.
struct GuideFinger {
    Point start_pos;              // from the arrow's tip
    std::optional<Point> end_pos; // on the screen; without it, the tip
    /// 0: it has arrived; 1: it has faded.
    Callback<int> end_callback;
    /// What it carries.
    std::unique_ptr<Node> followNode;
};

/// For GuideController::addArrow.
struct GuideArrow {
    NodeRef node; // its parent
    Point pos;
    std::vector<int64_t> step; // it shows while one of these is awaited
    float rotation = 0;        // 45 and -45 point at a slant
    NodeRef LightNode;         // a button that glows with it
    float lightScale = 1;
    std::optional<GuideFinger> finger;
};

NodeRef addGuideArrow(GuideArrow arrow);
NodeRef addGuideLight(Node& button, float scale);

} // namespace qv
