#pragma once

#include "base/geometry.h"
#include "client/battle/rules/side.h"
#include "client/battle/rules/unit_config.h"
#include "client/rules/grid.h"

#include <map>

/// The board of 32 x 8 tiles, in pixels from its lower left corner. A unit's position is the lower left
/// corner of its footprint.
namespace qv::battle
{

inline constexpr int gridNum = 32;        // columns
inline constexpr int gridRightBegin = 20; // the column from which the defender's places are counted
inline constexpr int fieldWidth = gridNum * gridCW;
inline constexpr int fieldHeight = gridNH * gridCH;
inline constexpr int formationCells = gridNW * gridNH;
inline constexpr int helpColumns = 4;

// --- where units enter
Point formationPlace(Side side, int cell, int numTilesX);
Point wallPlace(Side side, int row);
Point buildingPlace(int row);
/// `isNear`: in front of the defence buildings; the attacker has only one place in each row.
Point summonPlace(Side side, int row, bool isNear);
/// Outside the board.
Point helpPlace(Side side, int guildCell);
int helpRow(int guildCell);

// --- the keys under which a side files its units; those of a formation have their cell
inline constexpr int extraKeys = 80; // plus 1, 2, 3 ... over both sides
constexpr int wallKey(Side side, int row) { return (side == Side::defender ? 2000 : 3000) + row; }
constexpr int buildingKey(int row) { return 3100 + row; }

/// Unit ids by cell, without those who stand inside another's footprint and without a hero's second copy.
std::map<int, int> checkArmyInLow(std::map<int, int> army, bool isGuildGrid = false);

// --- rectangles
/// Also when they only share an edge.
inline bool meet(const Rect& a, const Rect& b)
{
    return a.x <= b.x + b.width && b.x <= a.x + a.width && a.y <= b.y + b.height && b.y <= a.y + a.height;
}

/// A little lower than its rows, so that bodies in neighbouring rows never meet.
inline Rect bodyRect(const UnitConfig& unit, Point at)
{
    return {at.x, at.y + 1, static_cast<float>(unit.numTilesX * gridCW),
            static_cast<float>(unit.numTilesY * gridCH - 2)};
}

/// What it reaches. `extraTiles` widen it.
Rect attackRect(const UnitConfig& unit, Point at, Side side, double extraTiles = 0);
/// In which a blow against `unit` splashes on `other`; `extraTiles` enlarge it every way.
Rect splashRect(const UnitConfig& unit, Point at, const UnitConfig& other, int extraTiles = 0);

// --- for those who show units
/// Where its feet are, from its position.
Point avatarOffset(const UnitConfig& unit);
/// The higher is drawn later. From the tile on which it was placed: walking does not change it.
int drawPriority(const UnitConfig& unit, Side side, int tileX, int tileY);
/// The same for its missiles.
int getAttackPriority(const UnitConfig& unit, int tileY);

} // namespace qv::battle
