#pragma once

#include "engine/scene/node.h"

namespace qv
{

/// A still picture of one of the player's layouts, which hears no touch. It is as large as the map; scale it.
class CityMiniature : public Node
{
public:
    explicit CityMiniature(int index);

    /// Scales and places it so that the player's land fills a frame of that size, from (0, 0) in its parent.
    void fitInto(Size frame);
};

} // namespace qv
