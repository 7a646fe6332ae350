#pragma once

#include "client/player/build_item_model.h"

namespace qv
{

class BuildItemView;
class MapBuildings;

/// Where a new building is offered: not far from `near`, with free ground around it, where it hides no other,
/// least of all the main city, and none hides it. Nothing when there is no room at all.
std::optional<TileXY> placeInSight(const MapBuildings& map, const BuildItemView& building, TileXY near);

} // namespace qv
