/*
 * Gives a player his soldiers, heroes and two formations, all drawn from the buildings that his
 * city already has. raiseArmy trains the kinds that the barracks allow, wakes a hero for each
 * altar and splits the heroes between attack and defence. lineUp then sets ranks and heroes on a
 * board through Formation, and setAttack and setDefence write the boards into the record.
 * heroesFor fixes the order of heroes, which heroTrophiesFor shares, so that fame falls to the
 * heroes who are summoned first.
 */
#include "client/rules/grid.h"
#include "client/tables/config_limits.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/soldier_row.h"
#include "server/city/keys.h"
#include "server/hero_state.h"
#include "server/players/parts.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr int boardColumns = gridNW, boardRows = gridNH;

using Soldiers = std::vector<const SoldierRow*>;

/// Fills a board from its front, the last column, in whole ranks.
class Formation
{
public:
    explicit Formation(int64_t population) : room_(population) {}

    // A rank that is too wide or needs too many people is left out whole, and a later, smaller one
    // may still fit. Columns are used up from the right, and room_ falls by the people of the
    // whole rank.
    void addRank(const SoldierRow& soldier)
    {
        const auto [width, height] = soldier.tile;
        const int64_t count = boardRows / height;
        if (width > columns_ || count * soldier.population > room_)
            return;
        columns_ -= width;
        room_ -= count * soldier.population;
        // Only one cell of each unit is filled, that of its first row and leftmost column; the
        // others it covers stay absent from the map.
        for (int row = 0; row < boardRows; row += height)
            cells_[row * boardColumns + columns_] = soldier.number;
    }

    /// Side by side around the middle row.
    void addHeroes(const std::vector<int64_t>& heroes)
    {
        if (heroes.empty())
            return;
        // A hero takes two columns and two rows and no population. Two columns must still be free,
        // and there may be no more heroes than half the rows.
        columns_ -= 2;
        // Three heroes on eight rows would start at row 1 and stand at 1, 3 and 5, which leaves
        // one row free on each side.
        int row = boardRows / 2 - static_cast<int>(heroes.size());
        for (const int64_t hero : heroes) {
            cells_[row * boardColumns + columns_] = hero;
            row += 2;
        }
    }

    const std::map<int, int64_t>& cells() const { return cells_; }

private:
    std::map<int, int64_t> cells_;
    int columns_ = boardColumns;
    int64_t room_;
};

/// Close fighters in front, then the heroes, then those who shoot; of each the newest kinds.
Formation lineUp(const Soldiers& kinds, const std::vector<int64_t>& heroes, int64_t population)
{
    Soldiers close, far;
    // Goes backwards, as the kinds come sorted with the newest last.
    for (auto kind = kinds.rbegin(); kind != kinds.rend(); ++kind)
        ((*kind)->aAway ? far : close).push_back(*kind);
    Formation formation(population);
    // Needs at least one kind that fights close. With a single one, both ranks are made of it.
    for (size_t rank = 0; rank < 2; ++rank)
        formation.addRank(*close[rank % close.size()]);
    formation.addHeroes(heroes);
    // The kinds take turns: two that shoot stand as first, second, first, second. If none shoot,
    // the oldest close kind fills these ranks.
    for (size_t rank = 0; rank < 4; ++rank)
        formation.addRank(far.empty() ? *close.back() : *far[rank % far.size()]);
    return formation;
}

int64_t highestLevelOf(Player& player, std::string_view type)
{
    // Stays 0 without such a building, which trainSoldiers takes as no academy, or as barracks
    // that unlock only kinds with an lv of 0 or less.
    int64_t highest = 0;
    for (const Building& building : player.buildings(type))
        highest = std::max(highest, building.level());
    return highest;
}

/// In the order in which the barracks unlock them.
Soldiers trainSoldiers(Player& player)
{
    const int64_t barracks = highestLevelOf(player, "soldier"), academy = highestLevelOf(player, "lvUp");
    Soldiers kinds;
    for (const SoldierRow& soldier : tableOf<SoldierRow>())
        if (soldier.faction == player.faction() && soldier.lv <= barracks)
            kinds.push_back(&soldier);
    // The order is used later: lineUp reads it from the end, and raiseArmy takes the first two
    // kinds as wounded.
    std::ranges::sort(kinds, {}, &SoldierRow::lv);
    for (const SoldierRow* soldier : kinds) {
        const int64_t cap = academy > 0 ? ConfigHelp::getBuildSoldierLevelLimit(academy, soldier->number) : 1;
        // Kinds with an odd lv stay one below the cap, but never under 1: with a cap of 5, lv 3 is
        // trained to 4 and lv 4 to 5.
        player.setIn({"soldier_level", soldier->key}, std::max<int64_t>(cap - soldier->lv % 2, 1));
    }
    return kinds;
}

Value heroRow(const Player& player, const HeroRow& hero, int64_t level, const MapId& altar)
{
    // Counts the limits that the hero's level has reached; this is the level of his first skill.
    const auto skillLevel =
        std::ranges::count_if(hero.skill_up.limit_lv, [&](int need) { return need <= level; });
    Value skills = Value::map();
    for (const int skill : hero.skills)
        skills.set(std::to_string(skill), std::max<int64_t>(skillLevel - std::ssize(skills.entries()), 1));
    return Value::map({{"hid", hero.number},
                       {"level", level},
                       {"state", altar ? onAltar : asleep},
                       {"end_time", 0},
                       {"bid", altar.text()},
                       {"pos", player.uid()},
                       {"skill", skills},
                       {"equipment", Value::list()}});
}

std::vector<const HeroRow*> heroesFor(const Profile& profile)
{
    std::vector<const HeroRow*> heroes;
    for (const HeroRow& hero : tableOf<HeroRow>())
        if (!hero.hide)
            heroes.push_back(&hero);
    // The variant decides who begins, and the stable partition then moves his nation to the front
    // without disturbing that order. With A, B, C, D and variant 1 it is B, C, D, A; if A and C
    // are his own, the result is C, A, B, D. At least one hero must not be hidden, as the
    // remainder is taken by their number.
    std::rotate(heroes.begin(), heroes.begin() + profile.variant % std::ssize(heroes), heroes.end());
    std::ranges::stable_partition(heroes,
                                  [&](const HeroRow* hero) { return hero->faction == profile.nation; });
    return heroes;
}

/// One on each altar, those of his own nation first, and one more asleep. Answers those who are awake.
std::vector<int64_t> summonHeroes(Player& player, const Profile& profile, size_t defenders)
{
    const std::vector<Building> altars = player.buildings("hero");
    if (altars.empty())
        return {};
    const std::vector<const HeroRow*> heroes = heroesFor(profile);
    const int64_t cap = atLevel(player.buildings("city").at(0).row().growth.heroLevel, profile.mainLevel);
    std::vector<int64_t> awake;
    Value rows = Value::list();
    // Runs one past the altars for the sleeper, who gets an empty altar id; a short table ends it
    // sooner.
    for (size_t i = 0; i <= altars.size() && i < heroes.size(); ++i) {
        const MapId altar = i < altars.size() ? altars[i].id() : MapId();
        // Each hero is a level below the one before: a cap of 10 gives 9, 8, 7, and never less
        // than 1.
        Value row = heroRow(player, *heroes[i], std::max<int64_t>(cap - 1 - std::ssize(awake), 1), altar);
        // Marks the last altars as defending: of five altars with two defenders, those at index 3
        // and 4. raiseArmy takes its defenders from the end of the awake heroes, so both choose
        // the same ones as long as there is a hero for every altar.
        if (altar && i + defenders >= altars.size())
            row.set("state", inDefence);
        if (altar)
            awake.push_back(heroes[i]->number);
        rows.push(row);
    }
    player.set("heroes", rows);
    return awake;
}

void setDefence(Player& player, const Formation& formation)
{
    // A flat list with one entry per cell, counted row by row; 0 means empty.
    Value::Items cells(boardColumns * boardRows, 0);
    for (const auto& [cell, unit] : formation.cells())
        cells[static_cast<size_t>(cell)] = unit;
    player.set("defence_army", Value::list(cells));

    // A defence building is two rows high; the middle comes first. One of each kind.
    constexpr size_t firstRows[] = {2, 4, 0, 6};
    // One entry fewer than the rows, since nothing two rows high can begin on the last.
    Value::Items rows(boardRows - 1, 0);
    size_t used = 0;
    for (const Building& building : player.buildings("troops"))
        if (building.id().which() == "0" && used < std::size(firstRows))
            rows[firstRows[used++]] = building.row().number;
    player.set("defence_building", Value::list(rows));

    // A defence that is large enough brings keys; some are waiting.
    const BuildRow::Growth& city = player.buildings("city").at(0).row().growth;
    const int64_t level = player.getMainCityBuildLevel();
    if (std::ssize(formation.cells()) >= atLevel(city.open_yield, level))
        player.set("defend_produce", Value::map({{"box_key_num", 0},
                                                 {"start_time", player.now() - (level > 1 ? 3 * 3600 : 0)},
                                                 {"produce_limit_num", 6 * atLevel(city.yield_key, level)}}));
    followDefence(player); // large units fill the cells with fewer
}

/// He has the soldiers that stand in it, and half as many again.
void setAttack(Player& player, const Formation& formation)
{
    Value army = Value::map();
    std::map<int64_t, int64_t> counts;
    for (const auto& [cell, unit] : formation.cells()) {
        army.set(std::to_string(cell), unit);
        // Heroes have no soldier row, so they stand in the army but are not handed out as
        // soldiers.
        if (tableOf<SoldierRow>().find(unit))
            ++counts[unit];
    }
    for (const auto& [soldier, count] : counts)
        player.give(soldier, count * 3 / 2);
    const Value entry = Value::map({{"army", army}, {"buff", Value::list()}, {"sociaty_army", Value::map()}});
    // The same army is stored under both keys.
    player.setIn({"cust_army_list", "list"}, Value::map({{"1", entry}, {"4", entry}}));
}

} // namespace

Value heroTrophiesFor(const Profile& profile, int64_t trophies)
{
    constexpr size_t famous = 3;
    constexpr int firstWithHeroes = 5; // level of the main city that has so many
    Value shares = Value::map();
    if (profile.mainLevel < firstWithHeroes)
        return shares;
    // 500 trophies give 300 to the first hero, 200 to the second and 133 to the third. Below level
    // 5 the map stays empty.
    int64_t share = trophies * 3 / 5; // the first has won the most
    for (const HeroRow* hero : heroesFor(profile)) {
        shares.set(std::to_string(hero->number), share);
        share = share * 2 / 3;
        if (shares.size() == famous)
            break;
    }
    return shares;
}

void raiseArmy(Player& player, const Profile& profile)
{
    const Soldiers kinds = trainSoldiers(player);
    constexpr size_t mostInFormation = 3;
    // Half of the altars rounded down, at most three: five altars give two defenders, eight give
    // three.
    const size_t defenders = std::min(player.buildings("hero").size() / 2, mostInFormation);
    const std::vector<int64_t> heroes = summonHeroes(player, profile, defenders);
    const auto firstDefender = heroes.end() - static_cast<ptrdiff_t>(defenders);

    // Some of the population stays free to train.
    const int64_t room = player.sumOf(&BuildRow::Growth::person);
    // Attackers come from the front and stop before the first defender, so no hero is in both.
    // With eight altars, the heroes at index 3 and 4 are in neither and stay on their altars.
    const auto lastAttacker =
        heroes.begin() + std::min<ptrdiff_t>(firstDefender - heroes.begin(), mostInFormation);
    // A third of the room, half as much again for the reserve, and a fifth for the defence: of
    // 1000 people at most about 700 are used, before the few wounded.
    setAttack(player, lineUp(kinds, {heroes.begin(), lastAttacker}, room / 3));
    setDefence(player, lineUp(kinds, {firstDefender, heroes.end()}, room / 5));

    if (!player.buildings("cure").empty())
        player.setIn({"medical_building_action", "soldier"},
                     Value::map({{kinds[0]->key, 6}, {kinds[1]->key, 3}}));
}

} // namespace qv::server
