#pragma once

#include "base/geometry.h"
#include "client/rules/grid.h"

#include <cstdint>

/// What formations are edited with. Nothing in `models` knows a node.
namespace qv::formation
{

/// An attack faces right. A defence faces left, and is stored mirrored.
enum class Stance { Attack, Defence };

/// The three places on which things stand, each 8 rows high.
enum class Grid { Army, Guild, Buildings };
inline constexpr int guildGridColumns = 4;
inline constexpr int heroLimit = 3;

/// Of a grid, as it is seen: from its lower left corner.
struct Cell {
    int column = 0;
    int row = 0;

    Point corner() const { return {static_cast<float>(column * gridCW), static_cast<float>(row * gridCH)}; }
    bool operator==(const Cell&) const = default;
};

/// Something that can stand on the board. An id that the tables lack gives one that fits nowhere.
struct Piece {
    enum class Kind { Soldier, Hero, GuildSoldier, Building };

    /// A hero or a soldier, by the id.
    static Piece unit(int64_t id, int64_t level = 1, bool isHeroTown = false);
    static Piece guildSoldier(int64_t id, int64_t level);
    static Piece building(int64_t id, int64_t level);

    Kind kind = Kind::Soldier;
    int64_t id = 0;
    int64_t level = 1;
    bool isHeroTown = false; // lent by the hero town
    int width = 0;           // in cells
    int height = 0;

    bool isHero() const { return kind == Kind::Hero; }
    bool isBuilding() const { return kind == Kind::Building; }
    /// Of the player or of the guild: those that come in numbers.
    bool isSoldier() const { return !isHero() && !isBuilding(); }
    Grid grid() const;
    Size size() const { return {static_cast<float>(width * gridCW), static_cast<float>(height * gridCH)}; }
    /// Whether both come from one stock. Only the guild's soldiers are kept apart by level.
    bool isSame(const Piece& other) const;
};

/// Names a unit for as long as it stands on its board, also when it is moved. 0 is none.
using UnitKey = int;

struct PlacedUnit {
    UnitKey key = 0;
    Piece piece;
    Cell cell; // the lower left one of those that it covers
};

} // namespace qv::formation
