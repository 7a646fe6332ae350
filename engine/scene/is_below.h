#pragma once

#include "engine/scene/node.h"

namespace qv
{

/// Also when both are the same.
inline bool isBelow(const Node& node, const Node& ancestor)
{
    for (const Node* at = &node; at; at = at->parent())
        if (at == &ancestor)
            return true;
    return false;
}

} // namespace qv
