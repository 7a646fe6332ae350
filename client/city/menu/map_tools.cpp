/*
 * Finds the map's MapTools; without one, calls reach an object that does nothing.
 */
#include "client/city/menu/map_tools.h"

namespace qv
{

MapTools& mapTools()
{
    static MapTools none;
    auto* const map = dynamic_cast<MapTools*>(&cityMap());
    return map ? *map : none;
}

} // namespace qv
