/*
 * Keeps, for each tile, a list of the units whose footprint covers it.
 */
#include "client/battle/rules/occupancy.h"

#include "client/battle/rules/fight_item.h"

namespace qv::battle
{

void Occupancy::add(FightItem& unit)
{
    for (int x = unit.tileX; x < unit.tileX + unit.numTilesX; ++x)
        for (int y = unit.tileY; y < unit.tileY + unit.numTilesY; ++y)
            cell(x, y).push_back(&unit);
}

// Goes by the present tileX and tileY, so call it before they change.
void Occupancy::remove(FightItem& unit)
{
    for (int x = unit.tileX; x < unit.tileX + unit.numTilesX; ++x)
        for (int y = unit.tileY; y < unit.tileY + unit.numTilesY; ++y)
            std::erase(cell(x, y), &unit);
}

std::vector<FightItem*>& Occupancy::cell(int x, int y)
{
    // A negative x in row 0 still gets a slot, down to -margin.
    const int slot = getGridIndex(x, y) + margin;
    ensure(slot >= 0, "a unit stands below the board");
    if (slot >= std::ssize(cells_))
        cells_.resize(slot + 1);
    return cells_[slot];
}

} // namespace qv::battle
