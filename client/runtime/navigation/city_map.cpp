/*
 * Looks up the running scene's map at each call, with a shared do-nothing map as fallback, so
 * callers need no null check.
 */
#include "client/runtime/navigation/city_map.h"

#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"

namespace qv
{

CityMap& cityMap()
{
    static CityMap none; // has no state
    CityMap* map = runningView() ? runningView()->getMapController() : nullptr;
    return map ? *map : none;
}

} // namespace qv
