#pragma once

#include "engine/scene/node.h"

#include <string_view>

namespace qv
{

/// The node at a path of names, "btn_sure/ttf", each somewhere below the one before; nullptr when there is
/// none.
Node* findBelow(const Node& node, std::string_view path);

} // namespace qv
