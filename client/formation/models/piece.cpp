/*
 * Builds pieces from an id, taking their size in cells from the tables, and tells which grid they
 * stand on and whether two draw on one stock. Heroes and soldiers come through the same call and
 * are told apart by their id alone.
 */
#include "client/formation/models/piece.h"

#include "client/rules/row_or_blank.h"
#include "client/tables/rows/build_row.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/soldier_row.h"

namespace qv::formation
{

namespace
{
constexpr int64_t lastSoldierId = 40000;
constexpr int buildingCells = 2;
} // namespace

Piece Piece::unit(int64_t id, int64_t level, bool isHeroTown)
{
    // Id 40000 is still a soldier, 40001 a hero.
    const bool isHero = id > lastSoldierId;
    const auto [width, height] = isHero ? rowOrBlank<HeroRow>(id).tile : rowOrBlank<SoldierRow>(id).tile;
    return {isHero ? Kind::Hero : Kind::Soldier, id, level, isHeroTown, width, height};
}

Piece Piece::guildSoldier(int64_t id, int64_t level)
{
    const auto [width, height] = rowOrBlank<SoldierRow>(id).tile;
    return {Kind::GuildSoldier, id, level, false, width, height};
}

Piece Piece::building(int64_t id, int64_t level)
{
    // A building in the table covers 2 by 2 cells, an unknown one 0 by 0.
    const int cells = tableOf<BuildRow>().find(id) ? buildingCells : 0;
    return {Kind::Building, id, level, false, cells, cells};
}

Grid Piece::grid() const
{
    if (kind == Kind::GuildSoldier)
        return Grid::Guild;
    return isBuilding() ? Grid::Buildings : Grid::Army;
}

bool Piece::isSame(const Piece& other) const
{
    return kind == other.kind && id == other.id && isHeroTown == other.isHeroTown &&
           (kind != Kind::GuildSoldier || level == other.level);
}

} // namespace qv::formation
