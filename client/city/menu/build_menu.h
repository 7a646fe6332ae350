#pragma once

#include "client/city/menu/menu_code.h"
#include "client/rules/map_id.h"

namespace qv
{

/// The buttons that a building of the own city offers now, in their order; none during a visit.
/// `defaultList`: in place of the `menu` of its row.
MenuCodes getBuildMenu(const MapId& building, const MenuCodes& defaultList = {});

/// What the player may do with the city that is shown, by how he stands to its owner.
MenuCodes getVisitMenu();

} // namespace qv
