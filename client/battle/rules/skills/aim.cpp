/*
 * Finds the targets of a cast and, for a hero without orders, the point to cast at. aim tests each
 * unit of the field against the skill's area, or lays out the gates of a summon. automaticPoint
 * works on the battle's grid instead: it counts covered tiles, in square blocks for a skill that
 * hits and in bands of three rows for a summon. Both use targetSide to learn which army is meant.
 */
#include "client/battle/rules/skills/aim.h"

#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"
#include "client/battle/rules/skills/cast_timing.h"

#include <algorithm>

namespace qv::battle
{
namespace
{

constexpr int blockSide = 4; // tiles

struct Tile {
    int x = 0, y = 0;
};

struct Crowd {
    int count = 0; // of tiles that its units cover
    Tile middle;
};

/// Who is still outside the board is filed at the other end of a neighbouring row.
bool coversColumn(const Unit& unit, int x) { return x >= unit.tileX && x < unit.tileX + unit.numTilesX; }

/// From tile `from` up to, but without, `to`.
Crowd getGridArmyCount(const Battle& battle, Tile from, Tile to, Side side)
{
    // Counts tiles and not units: one of two by two tiles that lies wholly inside adds 4.
    int count = 0;
    // The bounds start crossed over, so the first tile found sets them both. With nobody found the
    // middle means nothing, and callers must look at the count first.
    Tile least{to.x - 1, to.y - 1}, most = from;
    for (int x = from.x; x < to.x; ++x)
        for (int y = from.y; y < to.y; ++y)
            for (const FightItem* unit : battle.grids().at(x, y))
                if (unit->isNotWallAndBuild() && unit->award == side && coversColumn(*unit, x)) {
                    ++count;
                    least = {std::min(least.x, x), std::min(least.y, y)};
                    most = {std::max(most.x, x), std::max(most.y, y)};
                }
    // Halves go up: columns 2 to 5 give 4, and 2 to 4 give 3.
    return {count, {least.x + (most.x - least.x + 1) / 2, least.y + (most.y - least.y + 1) / 2}};
}

struct Block {
    Tile corner;
    Crowd crowd;
};

/// The first of the fullest blocks, tried `stride` tiles apart; nothing when that side has nobody.
std::optional<Block> fullestBlock(const Battle& battle, Side side, int stride)
{
    Block best;
    for (int x = 0; x + blockSide <= gridNum; x += stride)
        for (int y = 0; y + blockSide <= gridNH; y += stride) {
            // Only a strictly larger crowd replaces the best, so of equal blocks the first one
            // wins.
            const Crowd crowd = getGridArmyCount(battle, {x, y}, {x + blockSide, y + blockSide}, side);
            if (crowd.count > best.crowd.count)
                best = {{x, y}, crowd};
        }
    return best.crowd.count > 0 ? std::optional(best) : std::nullopt;
}

Point pointOf(int column, int row)
{
    return {static_cast<float>(column * gridCW), static_cast<float>(row * gridCH)};
}

/// For a caster who attacks.
Point getDefArmyMax(const Battle& battle, Side aimedAt)
{
    // The blocks lie side by side without overlap. The point is the far corner of the crowd's
    // middle tile, hence the 1 added to each; with nobody to aim at, it falls back to tile 1, 1.
    const std::optional<Block> block = fullestBlock(battle, aimedAt, blockSide);
    return block ? pointOf(block->crowd.middle.x + 1, block->crowd.middle.y + 1) : pointOf(1, 1);
}

/// For one who defends.
Point getArmyMax(const Battle& battle, Side aimedAt)
{
    // Here the blocks overlap, one tile apart, and the point is the middle of the block, not of
    // the crowd in it: corner 3 gives 5.
    const std::optional<Block> block = fullestBlock(battle, aimedAt, 1);
    return block ? pointOf(block->corner.x + blockSide / 2, block->corner.y + blockSide / 2) : Point{};
}

/// The middle of the three neighbouring rows in which that side is thinnest.
Point getGridArmyZhaoHuanCount(const Battle& battle, Side side)
{
    const auto countAround = [&](int row) {
        return getGridArmyCount(battle, {0, row - 1}, {gridNum, row + 2}, side).count;
    };
    // The first and last rows are never the middle, since a neighbour would lie off the field. Of
    // equal rows the lowest number stays.
    int thinnest = 1;
    for (int row = 2; row < gridNH - 1; ++row)
        if (countAround(row) < countAround(thinnest))
            thinnest = row;
    return pointOf(1, thinnest);
}

Side targetSide(const SkillRow& skill, Side side) { return skill._self ? side : opposite(side); }

} // namespace

bool hasTargetKind(const SkillRow& skill, int kind)
{
    return std::ranges::count(skill.target, kind, &SkillTarget::kind) > 0;
}

bool canHit(const SkillRow& skill, Side side, const Unit& unit)
{
    // Goes by `trueAward`, the army a unit came from, whatever side it fights for at the moment.
    if (unit.trueAward != targetSide(skill, side) || unit.isWall() || !unit.isLive())
        return false;
    // A defence building is hit only if the skill names buildings or all among its targets; other
    // units pass whatever kinds it names.
    return !unit.isDefBuild() || hasTargetKind(skill, targetAll) || hasTargetKind(skill, targetBuildings);
}

Rect footprint(const Unit& unit)
{
    const Rect body = unit.getRect();
    // One point goes from the left and one from the right; the height stays.
    return {body.x + 1, body.y, body.width - 2, body.height};
}

std::vector<int> summonRows(const UnitConfig& soldier, int count, Point point)
{
    // Centres the rows on the point: for row 4, three soldiers get 3 to 5 and four get 3 to 6.
    const int first = static_cast<int>(std::floor(point.y / gridCH)) - whole(count / 2.0) + 1;
    std::vector<int> rows;
    for (int i = 0; i < count; ++i)
        rows.push_back(std::min(std::max(0, first + i), gridNH - soldier.numTilesY));
    return rows;
}

Aim aim(const Field& field, const SkillModel& skill, Side side, Point point)
{
    Aim found;
    // For a summon the skill's value is the number of soldiers. The area stays empty and nobody is
    // marked.
    if (skill.isZhaoHuan()) {
        const UnitConfig soldier(static_cast<int>(skill.getSoldierId()));
        for (const int row : summonRows(soldier, static_cast<int>(skill.value()), point))
            found.gates.push_back(summonPlace(side, row, false) + avatarOffset(soldier));
        return found;
    }
    found.area = castArea(skill.getConfig(), point, side);
    for (const Unit* unit : field.units())
        if (canHit(skill.getConfig(), side, *unit) && meet(footprint(*unit), found.area))
            found.marked.push_back(unit->serial);
    return found;
}

Point automaticPoint(const Battle& battle, const SkillRow& skill, const Unit& caster)
{
    if (skill.center)
        return caster.feet();
    // Counts the caster's own army, so new soldiers fill the rows where it is thinnest.
    if (skill.isSummon())
        return getGridArmyZhaoHuanCount(battle, caster.award);
    const Side aimedAt = targetSide(skill, caster.award);
    Point point =
        caster.award == Side::attacker ? getDefArmyMax(battle, aimedAt) : getArmyMax(battle, aimedAt);
    // A line runs on from its point: begun in the middle of the crowd, it would miss it.
    if (skill.isLine)
        point.x -= static_cast<float>(directionOf(caster.award) * (blockSide + 1) * gridCW);
    // That step back may leave the field, so the point is brought in again.
    point.x = std::clamp<float>(point.x, 0, fieldWidth);
    return point;
}

} // namespace qv::battle
