#pragma once

// The city as other features see it: its screens, its map, and where its buttons lead.
#include "client/city/layouts/city_layouts.h"
#include "client/city/main_city_view.h"
#include "client/city/map/game_world_controller.h"
#include "client/city/menu/build_menu.h"
#include "client/city/menu/hud_routes.h"

namespace qv
{

/// Lets the lower floors make the pictures of buildings.
void startCity();

} // namespace qv
