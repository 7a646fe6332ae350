/*
 * Chooses heroes and soldiers from the current tables and places them on the formation grid.
 * sampleArmy takes the heroes first, fills up with soldiers spread over the nation's kinds, and
 * hands them all to lineUp, which sorts them and lets stand find a place for one after the other.
 * Since each takes the best place left, the sorting decides who stands in front.
 */
#include "client/battle/rules/sample_armies.h"

#include "client/battle/rules/board.h"
#include "client/tables/current.h"
#include "client/tables/rows/soldier_row.h"

#include <bitset>

namespace qv::battle
{
namespace
{

using Cells = std::bitset<formationCells>;

int reachOf(const UnitConfig& unit) { return unit.attack_area[0] + unit.attack_area[2] - unit.numTilesX; }

/// The shortest reach first.
std::vector<UnitConfig> soldiersOf(int nation)
{
    std::vector<UnitConfig> kinds;
    // Soldier ids carry the nation in their hundreds: nation 2 has 20200 to 20299.
    for (const SoldierRow& row : tableOf<SoldierRow>())
        if (row.id / 100 == 200 + nation)
            kinds.emplace_back(row.id);
    std::ranges::stable_sort(kinds, {}, reachOf);
    return kinds;
}

/// His own nation's first.
std::vector<Fighter> heroesOf(const SampleArmy& wish)
{
    std::vector<Fighter> heroes;
    for (const HeroRow& row : tableOf<HeroRow>()) {
        // Factions from 3 up are open to every nation; the active boss is left out for all.
        if (row.id == activeBossId || (row.faction != wish.nation && row.faction < 3))
            continue;
        Fighter& hero = heroes.emplace_back(Fighter{row.id, wish.level});
        for (const int skill : row.skills)
            hero.skills[skill] = 1;
    }
    heroes.resize(std::min<size_t>(heroes.size(), wish.heroes));
    return heroes;
}

/// As far to the front and to the middle as there is room; nowhere when there is none.
void stand(std::map<int, Fighter>& formation, Cells& taken, const Fighter& fighter)
{
    const UnitConfig unit(fighter.id);
    // Columns run from the front backwards, and within each the rows go from the middle outwards.
    for (int column = gridNW - unit.numTilesX; column >= 0; --column)
        for (const int row : {3, 4, 2, 5, 1, 6, 0, 7}) {
            // A unit two tiles high cannot begin in the last row.
            if (row + unit.numTilesY > gridNH)
                continue;
            Cells covered;
            for (int y = row; y < row + unit.numTilesY; ++y)
                for (int x = column; x < column + unit.numTilesX; ++x)
                    covered.set(y * gridNW + x);
            if ((covered & taken).none()) {
                taken |= covered;
                // The formation knows a unit by its first cell alone; its other tiles are marked
                // only in `taken`.
                formation[row * gridNW + column] = fighter;
                return;
            }
        }
}

} // namespace

std::map<int, Fighter> lineUp(std::vector<Fighter> fighters)
{
    // Heroes sort as 0, ahead of soldiers with a positive reach. Being stable, the sort keeps
    // equals in the order given.
    std::ranges::stable_sort(fighters, {}, [](const Fighter& fighter) {
        return isHeroId(fighter.id) ? 0 : reachOf(UnitConfig(fighter.id));
    });
    std::map<int, Fighter> formation;
    Cells taken;
    for (const Fighter& fighter : fighters)
        stand(formation, taken, fighter);
    return formation;
}

Army sampleArmy(const SampleArmy& wish)
{
    std::vector<Fighter> fighters = heroesOf(wish);
    std::vector<UnitConfig> kinds = soldiersOf(wish.nation);
    if (wish.units > 30)
        std::erase_if(kinds, [](const UnitConfig& kind) { return !kind.isGridsOne(); });
    const int soldiers = wish.units - static_cast<int>(fighters.size());
    // Spreads the soldiers evenly over the kinds: five soldiers of ten kinds take 0, 2, 4, 6 and
    // 8; of three kinds, 0, 0, 1, 1 and 2. When the heroes already fill the army, none are added.
    for (int number = 0; number < soldiers && !kinds.empty(); ++number)
        fighters.push_back({kinds[number * kinds.size() / soldiers].id, wish.level});
    return {
        .formation = lineUp(std::move(fighters)), .cityHp = 3000 + 500 * wish.level, .nation = wish.nation};
}

BattleStart sampleBattle(int units, int heroes, uint64_t seed)
{
    return {.attacker = sampleArmy({.nation = 0, .units = units, .heroes = heroes}),
            .defender = sampleArmy({.nation = 2, .units = units, .heroes = heroes}),
            .kind = TYPE_TRAIN,
            .seed = seed};
}

} // namespace qv::battle
