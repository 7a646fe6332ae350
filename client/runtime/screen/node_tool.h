#pragma once

#include "engine/scene/node.h"

#include <functional>
#include <string>
#include <string_view>

namespace qv
{

namespace NodeTool
{
inline bool isInStage(NodeRef node) { return static_cast<bool>(node); }
inline bool isNotInStage(NodeRef node) { return !node; }
/// With its actions and timers; nothing for a node that is gone.
void remove(NodeRef node);
inline void removeFromStage(NodeRef node) { remove(std::move(node)); }
/// A line of the on-screen log, newest first; false while that log is switched off.
bool setLog(std::string_view text);
/// For developers; off at first.
void showLog(bool on);
} // namespace NodeTool

/// Runs `callback` once after `seconds` (0 or less: in the next step), as an action with tag 999 that ends
/// with the node.
ActionId delayCallBack(NodeRef node, double seconds, std::function<void()> callback);

/// Counts `total` down by `step` every `step` seconds, calling onTick(left, step) each time and onDone at 0
/// or below.
ActionId setTimeOut(NodeRef node, std::function<void()> onDone,
                    std::function<void(double, double)> onTick = {}, double total = 0, double step = 1);

/// Asks whether to leave the game; answers the dialog.
NodeRef endToAppHandle();

/// Desktop builds only, and only when "ErrorLog.xml" exists in the writable folder: appends the time and the
/// text.
void addSystemErrorLog(std::string_view text);

} // namespace qv
