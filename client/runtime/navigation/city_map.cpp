#include "client/runtime/navigation/city_map.h"

#include "client/runtime/app.h"
#include "client/runtime/scene_base.h"

namespace qv
{

CityMap& cityMap()
{
    static CityMap none; // has no state
    CityMap* map = runningView() ? runningView()->getMapController() : nullptr;
    return map ? *map : none;
}

} // namespace qv
