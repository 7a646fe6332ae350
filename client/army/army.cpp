#include "client/army/army.h"

#include "client/runtime/navigation/not_open_view.h"

namespace qv
{

void startArmy()
{
    screens().barracks = notOpenView;
    screens().soldierUpgrade = notOpenView;
}

void openHeroList(const MapId&, bool) { notOpenYet(); }
void openHeroAltar(const MapId&) { notOpenYet(); }
void offerRevival(const MapId&) { notOpenYet(); }
void openCure(const MapId&) { notOpenYet(); }
void openSoldierChange(const MapId&) { notOpenYet(); }

} // namespace qv
