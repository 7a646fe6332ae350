#pragma once

#include "client/player/build_item_model.h"
#include "client/rules/ground.h"

#include <algorithm>

// How what is lifted moves, in the city and in the editor of layouts alike.

namespace qv
{

/// Along one axis: the nearest tile to which a building of that length can be carried.
inline int withinReach(int tile, int length)
{
    constexpr int overhang = 2; // tiles that it may hang over the edge of the ground
    return std::clamp(tile, -overhang, Ground::side - length + overhang);
}

/// By a quarter turn.
inline TileXY turnedAround(TileXY pivot, TileXY tile)
{
    return {pivot.x - (tile.y - pivot.y), pivot.y + (tile.x - pivot.x)};
}

} // namespace qv
