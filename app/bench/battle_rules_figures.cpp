#include "app/bench/battle_rules_figures.h"

#include "app/bench/bench_tables.h"
#include "app/bench/stopwatch.h"
#include "base/log.h"
#include "client/battle/rules/battle.h"
#include "client/battle/rules/sample_armies.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/army_row.h"
#include "client/tables/rows/build_row.h"
#include "client/tables/rows/soldier_level_limit_row.h"
#include "client/tables/rows/soldier_row.h"
#include "client/tables/rows/train_row.h"

namespace qv
{
namespace
{

using battle::BattleStart;
using battle::Fighter;
using battle::Side;

double speedRatio(int heroes)
{
    const BenchTables tables;
    const BattleStart start = battle::sampleBattle(80, heroes);
    battle::Battle fight(start);
    const double taken = milliseconds([&] { playOut(fight); });
    return fight.clock() * 1000 / taken;
}

/// Nobody when the time runs out.
std::optional<Side> winnerOf(BattleStart start)
{
    battle::Battle fight(std::move(start));
    const battle::Outcome outcome = playOut(fight);
    return outcome.reason == battle::EndReason::timeOut ? std::nullopt : std::optional(outcome.winner);
}

struct Score {
    int won = 0, lost = 0, battles = 0;

    /// Once on each side of the field.
    void fight(const battle::Army& ours, const battle::Army& theirs, uint64_t seed)
    {
        count(winnerOf({ours, theirs, TYPE_TRAIN, seed}), Side::attacker);
        count(winnerOf({theirs, ours, TYPE_TRAIN, seed}), Side::defender);
    }
    void count(std::optional<Side> winner, Side ours)
    {
        ++battles;
        won += winner == ours;
        lost += winner == opposite(ours);
    }
    int timeOuts() const { return battles - won - lost; }
    double share(int part) const { return static_cast<double>(part) / battles; }
};

// --- the training hall

const ArmyRow& stageRow(int stage) { return tableOf<ArmyRow>().at(tableOf<TrainRow>().at(stage).armyId); }

int stages() { return static_cast<int>(tableOf<TrainRow>().size()); }

// --- players

constexpr int highestAge = 12; // levels of the main city

/// The soldiers of a nation, in the order in which a barracks opens them.
std::vector<const SoldierRow*> kindsOf(int nation)
{
    std::vector<const SoldierRow*> kinds;
    for (const SoldierRow& row : tableOf<SoldierRow>())
        if (row.id / 100 == 200 + nation)
            kinds.push_back(&row);
    std::ranges::sort(kinds, {}, &SoldierRow::lv);
    return kinds;
}

/// A player's walls are about twice those of his main city alone.
int cityHpAt(int age) { return 2 * static_cast<int>(tableOf<BuildRow>().at(10009).growth.cityDef.at(age)); }

/// A mix by chance of all that a city of that age can train, at the levels that it allows. The same seed
/// gives each nation the same kinds, and so the same population.
battle::Army playerArmy(int nation, int age, uint64_t seed)
{
    const std::vector<const SoldierRow*> kinds = kindsOf(nation);
    const SoldierLevelLimitRow& limits = tableOf<SoldierLevelLimitRow>().at(age);
    Random random(seed);
    std::vector<Fighter> fighters;
    for (int population = 0; population < 30 + 6 * age;) {
        const SoldierRow& kind = *kinds[random.whole(0, std::min<int64_t>(age, std::ssize(kinds) - 1))];
        fighters.push_back({kind.id, limits.caps.at(kind.key)});
        population += kind.population;
    }
    return {.formation = battle::lineUp(std::move(fighters)), .cityHp = cityHpAt(age)};
}

Score nationAgainst(int ours, int theirs, int mixes)
{
    Score score;
    for (int mix = 0; mix < mixes; ++mix) {
        const int age = 1 + mix % highestAge;
        score.fight(playerArmy(ours, age, mix), playerArmy(theirs, age, mix), mix);
    }
    return score;
}

// --- soldiers

bool onlyHelps(const SoldierRow& kind) { return kind._self != 0 || kind.att_more != 0; }

/// At their highest level. Those who only help others are judged behind an escort, the same on both sides.
battle::Army troopOf(const SoldierRow& kind, bool hasEscort)
{
    constexpr int population = 32;
    std::vector<Fighter> fighters(population / kind.population, {kind.id, kind.growth.lv.back()});
    if (hasEscort) {
        fighters.resize(fighters.size() / 2);
        const SoldierRow& guard = *kindsOf(0).front();
        fighters.insert(fighters.begin(), population / guard.population, {guard.id, guard.growth.lv.back()});
    }
    return {.formation = battle::lineUp(std::move(fighters)), .cityHp = cityHpAt(highestAge)};
}

} // namespace

battle::Army armyOf(const ArmyRow& row)
{
    battle::Army army{.cityHp = row.city_blood};
    for (int cell = 0; cell < battle::formationCells; ++cell)
        if (const int id = row.army[0][cell])
            army.formation[cell] = {id, row.slevel.at(concat(id))};
    return army;
}

battle::Defences defencesOf(const ArmyRow& row)
{
    battle::Defences defences;
    int place = 6;
    for (const ArmyBuilding& building : row.buildingInfo) {
        defences.buildings.push_back({place, building.id, building.level, building.soldier});
        place -= 2;
    }
    return defences;
}

double battleSpeedRatio() { return speedRatio(0); }

double battleHeroesSpeedRatio() { return speedRatio(3); }

/// The worse of two kinds of even battles: each stage's army against itself and its buildings, and two
/// players with the same army.
double balanceTimeOutsShare()
{
    const BenchTables tables;
    Score hall;
    for (int stage = 1; stage <= stages(); ++stage) {
        const ArmyRow& row = stageRow(stage);
        const std::optional<Side> winner =
            winnerOf({armyOf(row), armyOf(row), TYPE_TRAIN, static_cast<uint64_t>(stage), defencesOf(row)});
        hall.count(winner, Side::attacker);
        if (!winner)
            logInfo(concat("stage ", stage, " runs out of time against itself"));
    }
    double worst = hall.share(hall.timeOuts());
    for (int nation = 0; nation < 3; ++nation) {
        const Score mirror = nationAgainst(nation, nation, 10 * highestAge);
        logInfo(concat(FACTIONS[nation], " run out of time in ", mirror.timeOuts(), " of ", mirror.battles));
        worst = std::max(worst, mirror.share(mirror.timeOuts()));
    }
    return worst;
}

/// Army against army, on both sides of the field: buildings cannot attack.
double balanceWorstStageShare()
{
    const BenchTables tables;
    double worst = 1;
    for (int stage = 6; stage <= stages(); ++stage) {
        Score score;
        for (uint64_t seed = 0; seed < 5; ++seed)
            score.fight(armyOf(stageRow(stage)), armyOf(stageRow(stage - 5)), seed);
        if (score.won < score.battles)
            logInfo(concat("stage ", stage, " wins ", score.won, " and loses ", score.lost, " of ",
                           score.battles));
        worst = std::min(worst, score.share(score.won));
    }
    return worst;
}

double balanceBestNationShare()
{
    const BenchTables tables;
    double best = 0;
    for (int nation = 0; nation < 3; ++nation) {
        const int other = (nation + 1) % 3;
        const Score score = nationAgainst(nation, other, 15 * highestAge);
        logInfo(concat(FACTIONS[nation], " against ", FACTIONS[other], ": ", score.won, " to ", score.lost,
                       " of ", score.battles));
        best = std::max(best, score.share(std::max(score.won, score.lost)));
    }
    return best;
}

/// How many beat no other, or all others. To beat another is to win on both sides of the field.
double balanceMisfitSoldiers()
{
    const BenchTables tables;
    std::vector<const SoldierRow*> all;
    for (int nation = 0; nation < 3; ++nation)
        std::ranges::copy(kindsOf(nation), std::back_inserter(all));

    std::vector<size_t> beaten(all.size());
    for (size_t ours = 0; ours < all.size(); ++ours)
        for (size_t theirs = 0; theirs < ours; ++theirs) {
            const bool hasEscort = onlyHelps(*all[ours]) || onlyHelps(*all[theirs]);
            Score score;
            score.fight(troopOf(*all[ours], hasEscort), troopOf(*all[theirs], hasEscort), ours);
            beaten[ours] += score.won == score.battles;
            beaten[theirs] += score.lost == score.battles;
        }
    for (size_t ours = 0; ours < all.size(); ++ours)
        logInfo(concat(all[ours]->id, " beats ", beaten[ours]));
    return static_cast<double>(std::ranges::count(beaten, 0) + std::ranges::count(beaten, all.size() - 1));
}

} // namespace qv
