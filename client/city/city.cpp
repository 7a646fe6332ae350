/*
 * Starting the city amounts to starting its buildings.
 */
#include "client/city/city.h"

#include "client/city/building/build_card.h"

namespace qv
{

void startCity() { startBuildings(); }

} // namespace qv
