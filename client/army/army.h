#pragma once

#include "client/army/heroes/hero_looks.h"
#include "client/rules/map_id.h"
#include "client/runtime/events/callback.h"

/// Soldiers and heroes, and the windows of their buildings.
namespace qv
{

/// Hands its windows down to `Screens`.
void startArmy();

/// The page of a soldier; `level` 0 is the player's own. With `closeAll` its close button calls that too, and
/// another button only leads back.
void openSoldierInfo(int64_t soldierId, int64_t level = 0, Callback<> closeAll = {});
/// Of the hero who lies dead there, for diamonds or an hourglass.
void offerRevival(const MapId& altar);

/// All heroes; with an altar, to choose one for it.
void openHeroList(const MapId& altar = {});
/// The hero who stands there.
void openHeroAltar(const MapId& altar);
void openCure(const MapId& infirmary);
/// Which soldiers a defence building sends out.
void openSoldierChange(const MapId& building);

} // namespace qv
