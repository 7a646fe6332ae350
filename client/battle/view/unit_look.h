#pragma once

#include "base/geometry.h"

#include <optional>
#include <string>

namespace qv
{

/// All that is needed to show a unit: a soldier, a hero, a wall or a defence building.
struct UnitLook {
    int id = 0; // its row in the table "soldier" or "hero"
    int level = 1;
    bool award = true;  // on the attacking side, so it looks to the right
    bool isMine = true; // green bar and badge, and its nation's own colours
    std::string icon;   // of a defence building: BuildingLooks::getDefBuildIcon()
    /// Of the side that is "mine", from which the others must be told apart. Nothing: the player's.
    std::optional<int> ownNation;
};

/// In pixels.
Size footprintOf(int unitId);
/// Where it stands, from the lower left corner of its footprint.
Point feetOf(int unitId);
/// The figure with all its clips, in the colours that it wears. Empty for walls and buildings.
std::string figureOf(const UnitLook& look);
/// The number of its sign of rank; nothing for those who have none.
std::optional<int> levelSignOf(const UnitLook& look);

} // namespace qv
