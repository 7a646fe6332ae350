#pragma once

#include "base/geometry.h"
#include "base/result.h"
#include "base/value.h"
#include "engine/scene/ref.h"

#include <memory>
#include <vector>

namespace qv
{

/// The nodes of a description that is complete and fits the screen. `nodes` gets them all, parents first.
Result<std::unique_ptr<Node>> buildNodes(const Value& description, Size parent, std::vector<NodeRef>& nodes);

/// Gives all that is left in one of them its places and sizes again.
void placeWithin(const Node& node, const Value& description, const std::vector<NodeRef>& nodes);

} // namespace qv
