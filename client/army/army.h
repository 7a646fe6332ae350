#pragma once

#include "client/rules/map_id.h"

/// Soldiers and heroes, and the windows of their buildings.
namespace qv
{

/// Hands its windows down to `Screens`.
void startArmy();

// --- not open yet: each says so in a toast
/// All heroes; with an altar, to choose one for it.
void openHeroList(const MapId& altar = {}, bool replaces = false);
/// The hero who stands there.
void openHeroAltar(const MapId& altar);
void offerRevival(const MapId& altar);
void openCure(const MapId& infirmary);
/// Which soldiers a defence building sends out.
void openSoldierChange(const MapId& building);

} // namespace qv
