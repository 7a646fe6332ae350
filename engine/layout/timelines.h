#pragma once

#include "base/value.h"
#include "engine/layout/timeline.h"

#include <string>
#include <string_view>

namespace qv
{

/// Plays the timeline of a layout file on any node: on this one in place of the file's outermost node, and on
/// those below it that have the same names as in the file. Asked for again it is the same; it ends with the
/// node.
///     timelineOn(icon, "obtain/anim_qv_coin").play();
Timeline& timelineOn(Node& node, std::string_view layout);

// For layouts that are built:

/// Takes out what a description says about time.
Value takeTime(Value& description);
/// `top`: the node that the description begins with. Kept at `holder`.
Result<void> addTimeline(Node& holder, Node& top, std::string layout, const Value& time,
                         bool lenient = false);
/// After a layout has placed this node anew.
void settleTimelines(Node& holder);

} // namespace qv
