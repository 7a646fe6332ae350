#pragma once

#include "client/city/map/game_world_controller.h"
#include "client/city/map/land_plots.h"
#include "client/city/map/map_editing.h"
#include "client/city/map/map_tutorial.h"
#include "client/city/map/map_viewport.h"

namespace qv
{

/// Who does the work behind the controller; only for its own source files.
struct GameWorldController::Parts {
    Parts(GameWorldController& controller, MapViewport& map, std::function<void(BuildItemView&)> onMade)
        : viewport(map),
          buildings(map, controller.uid(), std::move(onMade)),
          plots(map.content()),
          editing(map, buildings),
          tutorial(controller, map)
    {
    }

    MapViewport& viewport;
    MapBuildings buildings;
    LandPlots plots;
    MapEditing editing;
    MapTutorial tutorial;
};

} // namespace qv
