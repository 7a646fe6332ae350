#pragma once

#include "client/rules/map_id.h"

#include <vector>

/// How the map, the buildings and the features work the menu of the city screen without holding it.
namespace qv
{

enum class CityCommand {
    OpenMenu = 1, // or harvest, when the building has something ready
    /// With the building whose menu is open: build that menu anew.
    CloseMenu = 2,
    Refresh = 3,
    RefreshAlso = 4,
    ExtendLand = 5,
    MoveBegins = 9,
    MoveEnds = 10,
    OpenMenuNoHarvest = 11,
};

/// Raises GAME_QV_FUNC_EVENT_ADAPTER with these three fields. `list`: buttons, as codes of MENU_LIST.
void dispatchFEA(CityCommand etype, const MapId& bid = {}, const std::vector<int>& list = {});

/// The city on the screen is another player's.
bool isInVisitCity();

} // namespace qv
