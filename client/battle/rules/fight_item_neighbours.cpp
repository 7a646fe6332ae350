/*
 * Finds the units near a unit by asking the occupancy for tiles rather than looking through the
 * whole battle. getRoundTile() refills a caller's two lists, the first of which decides in
 * canMove() whether the unit is blocked; getRoundAll() and getRoundattMore() return fresh lists. A
 * unit can cover several tiles, so addOnce() keeps the first two searches free of duplicates.
 */
#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"

namespace qv::battle
{
namespace
{

/// False when it was there already.
bool addOnce(std::vector<FightItem*>& list, FightItem* unit)
{
    if (std::ranges::find(list, unit) != list.end())
        return false;
    list.push_back(unit);
    return true;
}

} // namespace

bool FightItem::isAhead(const FightItem& other) const
{
    return award == Side::attacker ? other.position.x > position.x : other.position.x < position.x;
}

void FightItem::getRoundTile(Candidates& found)
{
    const Occupancy& grids = world_.grids();
    std::vector<FightItem*>& round = found.roundList;
    round.clear();
    const int front = award == Side::attacker ? tileX + numTilesX : tileX - 1;
    for (int row = tileY; row < tileY + numTilesY; ++row) {
        // For an attacker, front - 1 is the last column of its own footprint; for a defender it is
        // the second column ahead.
        for (const int column : {front, front - 1})
            for (FightItem* other : grids.at(column, row))
                addOnce(round, other);
        for (FightItem* other : grids.at(tileX, row))
            if (isAhead(*other))
                addOnce(round, other);
    }
    found.ductorList = round;

    const size_t inFront = round.size();
    // With _self 0, units in the attack area can block the way too; otherwise they are only
    // candidates in ductorList.
    std::vector<FightItem*>& inArea = _self == 0 ? round : found.ductorList;
    const auto [ahead, up, columns, rows] = attack_area;
    // One column more than the area has: a unit is seldom exactly on its tile.
    const int lastColumn = ahead + columns + static_cast<int>(heroTownDuctorAreaAdd);
    for (int row = tileY + up; row < tileY + up + rows; ++row)
        for (int column = ahead; column <= lastColumn; ++column)
            for (FightItem* other : grids.at(tileX + directionOf(award) * column, row))
                addOnce(inArea, other);
    addOnce(found.ductorList, this);

    const auto isPassed = [this](const FightItem* other) {
        return other == this || (other->award != award && aSky == 1);
    };
    // When a flyer's area added nobody to round, and those in front are enemies while its own aSky
    // is 1, the list is emptied and canMove() finds nothing in the way.
    if (fly && round.size() == inFront && std::ranges::all_of(round, isPassed))
        round.clear();
}

std::vector<FightItem*> FightItem::getRoundAll(Around around) const
{
    // The plain search spans two columns and one row beyond the footprint; wide adds one tile to
    // each side, enemies two.
    const int ring = around == Around::wide ? 1 : around == Around::enemies ? 2 : 0;
    int left = tileX - 2 - ring, right = tileX + numTilesX + 1 + ring;
    int bottom = tileY - 1 - ring, top = tileY + numTilesY + ring;
    if (around == Around::behind) {
        left = award == Side::attacker ? tileX - 2 : tileX + numTilesX;
        right = left + 2;
        bottom = tileY;
        top = tileY + numTilesY - 1;
    }
    const Side side = around == Around::enemies ? opposite(award) : award;
    const int extraTiles = around == Around::enemies ? 1 : 0;

    std::vector<FightItem*> found;
    // The tiles form a coarse frame; the rectangles then decide by real positions.
    for (int column = left; column <= right; ++column)
        for (int row = bottom; row <= top; ++row)
            for (FightItem* other : world_.grids().at(column, row))
                if (other != this && other->award == side &&
                    meet(splashRect(*this, position, *other, extraTiles), other->getRect()))
                    addOnce(found, other);
    return found;
}

std::vector<FightItem*> FightItem::getRoundattMore() const
{
    const auto [ahead, up, columns, rows] = attack_area;
    std::vector<FightItem*> found;
    for (int column = tileX + ahead; column < tileX + ahead + columns; ++column)
        for (int row = tileY + up; row < tileY + up + rows; ++row)
            for (FightItem* other : world_.grids().at(column, row))
                if (other != this && other->award == award)
                    found.push_back(other);
    return found;
}

} // namespace qv::battle
