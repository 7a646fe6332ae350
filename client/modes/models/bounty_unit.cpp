/*
 * Works out whom the player can send on a bounty task and what keeps the others back. unitsFor
 * reads the task's need and passes it to the list for heroes or to the one for soldiers, which
 * give each unit a State and sort the result. hindrance turns that state into the key of a text,
 * and levelFor searches the same list for one unit's level.
 */
#include "client/modes/models/bounty_unit.h"

#include "client/player/game_user.h"
#include "client/rules/bounties.h"
#include "client/rules/soldier_model.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"

#include <algorithm>

namespace qv
{

namespace
{

using State = BountyUnit::State;

// The first test that fits decides, so the order matters: a dead hero whose level is also too low
// counts as dead. The level comes last, once nothing else holds him back.
State stateOf(const HeroModel& hero, int64_t lowestLevel)
{
    if (hero.isRewardOffer())
        return State::away;
    if (RewardOfferModel::getInstance().getDailyHeros().contains(hero.getId()))
        return State::usedToday;
    if (hero.isHome())
        return State::home;
    if (hero.isDeadSleep())
        return State::asleep;
    if (!hero.checkIsLive())
        return State::dead;
    return hero.getLevel() < lowestLevel ? State::tooWeak : State::ready;
}

std::vector<BountyUnit> heroesFor(const BountyNeed& need)
{
    std::vector<BountyUnit> heroes;
    for (const HeroRow& row : tableOf<HeroRow>()) {
        // Without a faction in the need, heroes of all factions pass.
        if (row.hide || (need.faction && row.faction != *need.faction))
            continue;
        BountyUnit& unit = heroes.emplace_back();
        // He starts as locked, and this stands unless the player has him.
        unit = {.id = row.number, .state = State::locked};
        if (const auto hero = ownPlayer().getHeroInfo(row.number))
            unit = {.id = row.number, .state = stateOf(*hero, need.lowestLevel), .level = hero->getLevel()};
    }
    // Sorts by state and then by id. The states compare in the order of their declaration, so
    // moving one in the enum also moves heroes in the list.
    std::ranges::sort(heroes, {}, [](const BountyUnit& unit) { return std::pair(unit.state, unit.id); });
    return heroes;
}

std::vector<BountyUnit> soldiersFor(const BountyNeed& need, int64_t count)
{
    const std::vector<int64_t> open = ownPlayer().getLockSoldierList();
    std::vector<BountyUnit> soldiers;
    // A need that names no kinds is open to all kinds of soldiers.
    for (const int64_t id : need.kinds.empty() ? ownPlayer().getAllSoldierListData() : need.kinds) {
        BountyUnit& unit = soldiers.emplace_back(BountyUnit{.id = id, .level = 1});
        const SoldierModel* kind = ownPlayer().getSoldierById(id);
        if (!kind) {
            // Of the kinds that the player has no soldiers of, those in the open list are only
            // untrained; the rest are locked.
            unit.state = std::ranges::find(open, id) != open.end() ? State::notTrained : State::locked;
            continue;
        }
        unit.level = kind->getLevel();
        unit.count = kind->getNum();
        // The number is tested before the level: with 30 soldiers where 50 are needed, the state
        // is tooFew whatever their level.
        unit.state = unit.count < count              ? State::tooFew
                     : unit.level < need.lowestLevel ? State::tooWeak
                                                     : State::ready;
    }
    std::ranges::stable_sort(soldiers, {}, &BountyUnit::state);
    // This second sort outweighs the first: the larger count leads, and only equal counts keep the
    // order by state. So 90 that are too weak stand before 40 that are ready, and among kinds with
    // none, notTrained comes before locked.
    std::ranges::stable_sort(soldiers, std::greater(), &BountyUnit::count);
    return soldiers;
}

} // namespace

std::string_view BountyUnit::hindrance(bool isHero) const
{
    // There is no default, so that a compiler can warn when a new state lacks its text. Only
    // tooWeak and locked have different texts for heroes and soldiers.
    switch (state) {
    case State::ready:
        return {};
    case State::home:
        return "xs_1017";
    case State::away:
        return "xs_1016";
    case State::usedToday:
        return "xs_1014";
    case State::dead:
        return "xs_1018";
    case State::tooWeak:
        return isHero ? "xs_1015" : "xs_1021";
    case State::asleep:
        return "xs_1038";
    case State::tooFew:
    case State::notTrained:
        return "xs_1020";
    case State::locked:
        return isHero ? "xs_1013" : "xs_1019";
    }
    return {};
}

std::vector<BountyUnit> unitsFor(const RewardTask& task)
{
    const BountyNeed need = BountyNeed::of(task.need, task.isForHeroes);
    return task.isForHeroes ? heroesFor(need) : soldiersFor(need, task.soldier_num);
}

int64_t levelFor(const RewardTask& task, int64_t unit)
{
    const std::vector<BountyUnit> units = unitsFor(task);
    const auto own = std::ranges::find(units, unit, &BountyUnit::id);
    // A unit that is not in the list for this task gets the lowest level of the need.
    return own == units.end() ? BountyNeed::of(task.need, task.isForHeroes).lowestLevel : own->level;
}

} // namespace qv
