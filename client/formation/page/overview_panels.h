#pragma once

#include "engine/scene/node.h"

#include <functional>

/// The tabs of the overview. Each stands from (0, 0) and follows the record by itself.
namespace qv::formation
{

/// The defence, what strengthens it, and the chest that its keys open.
std::unique_ptr<Node> createDefencePanel(Size size);
/// The three attacks. `onCopyMode` hears when the choice of a copy's target begins and ends.
std::unique_ptr<Node> createAttackPanel(Size size, std::function<void(bool)> onCopyMode);

} // namespace qv::formation
