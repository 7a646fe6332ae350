/*
 * Turns cells, rows and sides into places on the board, and units into the rectangles and drawing
 * orders that follow from their size. Both sides share the same formulas, with the defender
 * mirrored. Nothing here keeps any state, so the results depend on the arguments and the unit
 * tables alone.
 */
#include "client/battle/rules/board.h"

#include <set>

namespace qv::battle
{
namespace
{

Point tilePlace(int column, int row)
{
    return {static_cast<float>(column * gridCW), static_cast<float>(row * gridCH)};
}

} // namespace

// A position is the left corner, so the mirrored side must also take off the unit's width. Column
// 9 gives the attacker tile 13, and a defender one tile wide tile 18.
Point formationPlace(Side side, int cell, int numTilesX)
{
    const int column = cell % gridNW;
    return tilePlace(side == Side::attacker ? column + 4 : 28 - column - numTilesX, cell / gridNW);
}

Point wallPlace(Side side, int row) { return tilePlace(side == Side::attacker ? 0 : gridNum - 1, row); }

Point buildingPlace(int row) { return tilePlace(gridRightBegin + 8, row); }

Point summonPlace(Side side, int row, bool isNear)
{
    return tilePlace(side == Side::attacker ? 1 : gridRightBegin + (isNear ? 7 : 10), row);
}

// The attacker's guild enters on columns -5 to -2, the defender's on 33 to 36. A negative cell
// counts as 0, since its remainder would be negative too.
Point helpPlace(Side side, int guildCell)
{
    const int firstColumn = side == Side::attacker ? -5 : gridRightBegin + 13;
    return tilePlace(firstColumn + std::max(guildCell, 0) % helpColumns, helpRow(guildCell));
}

int helpRow(int guildCell) { return std::clamp(guildCell / helpColumns, 0, gridNH - 1); }

// The lower cell wins. Whoever it covers is erased before his turn, so he clears no cells himself,
// and a covered hero does not count as the first copy. Ids up to 20000 and ids without a row cover
// nothing, but stay in the map.
std::map<int, int> checkArmyInLow(std::map<int, int> army, bool isGuildGrid)
{
    const int width = isGuildGrid ? helpColumns : gridNW;
    const int lastCell = isGuildGrid ? helpColumns * gridNH - 1 : formationCells;
    std::set<int> heroes;
    for (int cell = 0; cell <= lastCell; ++cell) {
        const auto entry = army.find(cell);
        if (entry == army.end() || entry->second <= 20000)
            continue;
        const UnitConfig unit(entry->second);
        if (!unit.hasRow)
            continue;
        if (unit.isHero() && !heroes.insert(unit.id).second) {
            army.erase(entry);
            continue;
        }
        // By counting cells: who is two wide in the last column covers the first of the next row.
        for (int row = 0; row < unit.numTilesY; ++row)
            for (int column = row == 0 ? 1 : 0; column < unit.numTilesX; ++column)
                army.erase(cell + row * width + column);
    }
    return army;
}

Rect attackRect(const UnitConfig& unit, Point at, Side side, double extraTiles)
{
    const auto [ahead, up, columns, rows] = unit.attack_area;
    // Narrower than its tiles, so that it does not reach a body that begins where they end.
    const float width = static_cast<float>((columns + extraTiles) * gridCW) - 5;
    // At x 160, one tile wide, with ahead and columns both 1, the attacker reaches from 200 to 235
    // and the defender from 125 to 160. Extra tiles lengthen the reach forwards on either side.
    const float x =
        side == Side::attacker ? at.x + ahead * gridCW : at.x + (unit.numTilesX - ahead) * gridCW - width;
    return {x, at.y + up * gridCH + 1, width, static_cast<float>(rows * gridCH - 2)};
}

Rect splashRect(const UnitConfig& unit, Point at, const UnitConfig& other, int extraTiles)
{
    const float aside = (other.numTilesX > 1 ? 16 : 26) + extraTiles * gridCW;
    // A body in row 2 spans 91 to 134, so the splash spans 46 to 179: it meets rows 1 and 3, but
    // not 0 and 4.
    const float above = (1 + extraTiles) * gridCH;
    const Rect body = bodyRect(unit, at);
    return {body.x - aside, body.y - above, body.width + 2 * aside, body.height + 2 * above};
}

Point avatarOffset(const UnitConfig& unit)
{
    const bool isLargeSquare =
        unit.numTilesX == unit.numTilesY && (unit.numTilesX == 2 || unit.numTilesX == 8);
    const float belowCentre = isLargeSquare ? 17 : 5;
    return {unit.numTilesX * gridCW / 2.f, unit.numTilesY * gridCH / 2.f - belowCentre};
}

int drawPriority(const UnitConfig& unit, Side side, int tileX, int tileY)
{
    if (unit.isWall())
        return wallKey(side, tileY);
    if (unit.isDefBuild())
        return gridNH - tileY;
    const int column = side == Side::attacker ? tileX : gridNum - tileX + 10;
    // A flyer goes before walkers of its row, but behind those of the row below: in column 4, 896
    // in row 1 against 946 for a walker in row 0. Walls lie above the limit of 1000, and buildings
    // get 8 at most.
    const int behind = tileY * 100 + column + (unit.fly ? 0 : 50);
    return std::max(0, 1000 - std::max(0, behind));
}

int getAttackPriority(const UnitConfig& unit, int tileY)
{
    return (unit.id == 20201 ? 900 : 1000) - tileY * 100;
}

} // namespace qv::battle
