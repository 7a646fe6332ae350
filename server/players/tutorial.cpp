/*
 * Puts a player's record into the state that belongs to a step of the tutorial, and tells which
 * work the tutorial pays for. The guide table links the steps into a chain; placeInTutorial turns
 * a step into its position there, so that leadTo can ask which other steps are already reached.
 * From that, leadTo sets buildings, defence, soldiers and gifts. tutorPaysFor shares with it the
 * table of works and the count of trained soldiers.
 */
#include "server/players/tutorial.h"

#include "client/rules/grid.h"
#include "client/rules/prices.h"
#include "client/tables/current.h"
#include "client/tables/rows/guide_row.h"
#include "server/city/keys.h"
#include "server/city/work.h"

#include <algorithm>

namespace qv::server
{

using namespace GuideType;

namespace
{

constexpr int64_t secondsToBuild = 60;

/// What he builds, and the step at which a worker is at it. Before, he does not have it.
constexpr struct {
    int64_t human;
    int64_t step;
} works[] = {{10017, finishTreasury}, {10018, finishLumberYard}, {10022, finishTower}};

/// Four in the front column: too few.
void setDefence(Player& player, bool withTower)
{
    Value::Items army(gridNW * gridNH, 0), buildings(gridNH - 1, 0);
    // Cells lie row by row, so the last one of row 2 is 3 * gridNW - 1. Every other row stays
    // empty, as 0.
    for (size_t row = 0; row < gridNH; row += 2)
        army[row * gridNW + gridNW - 1] = tutorialFighter(player.nation());
    if (withTower)
        buildings[2] = player.buildings("troops").at(0).row().number;
    player.set("defence_army", Value::list(army));
    player.set("defence_building", Value::list(buildings));
    player.set("defend_produce",
               Value::map({{"box_key_num", 0}, {"start_time", 0}, {"produce_limit_num", 0}}));
    followDefence(player);
}

} // namespace

bool isInTutorial(const Player& player) { return player["guide"].toInt() != finished; }

int placeInTutorial(int64_t step)
{
    int place = 1;
    // firstRun has place 1 and finished the last. A step beside the chain takes the place of the
    // step it leads back to, and one without a row has 0.
    for (int64_t at = firstRun; at != step; at = tableOf<GuideRow>().at(at).nextStep, ++place)
        if (at == finished) { // it is a way back into the chain, or none
            const GuideRow* row = tableOf<GuideRow>().find(step);
            return row ? placeInTutorial(row->nextStep) : 0;
        }
    return place;
}

int64_t tutorialFighter(int nation) { return 20001 + 100 * nation; }

int64_t tutorialArcher(int nation)
{
    // Unlike the fighters' ids, these follow no formula; the nation must be 0 to 2.
    constexpr int64_t archers[] = {20005, 20103, 20203};
    return archers[nation];
}

bool tutorPaysFor(const Building& work)
{
    const Player& owner = work.owner();
    if (!isInTutorial(owner))
        return false;
    // A building that is itself being worked on is judged by the rules further down instead.
    if (work.is("soldier") && !work.isWorkedOn()) {
        const Value& trained = owner["guide_info"][trainedInTutorial];
        return trained[std::to_string(tutorialFighter(owner.nation()))].toInt() < soldiersToTrain;
    }
    const auto isTaught = [&](const auto& taught) {
        return work.id() == MapId(taught.human + 100 * owner.nation(), 0);
    };
    // The level is raised when work starts, not when it ends: the city's upgrade from 1 to 2 shows
    // as 2 here, as leadTo sets it.
    return work.is("city") ? work.level() == 2 : work.level() == 1 && std::ranges::any_of(works, isTaught);
}

void leadTo(Player& player, int64_t step)
{
    const auto isAt = [place = placeInTutorial(step)](int64_t other) {
        return place >= placeInTutorial(other);
    };
    player.set("guide", step);
    // Emptied before the count of trained soldiers is written into it below.
    player.set("guide_info", Value::map());
    player.set("is_name", isAt(cityIsNamed) ? 1 : 0);

    for (const auto& [human, begun] : works) {
        const MapId id(human + 100 * player.nation(), 0);
        if (begun == step)
            Job(player, id).start(secondsToBuild);
        if (isAt(begun))
            continue;
        player.setIn({"buildings", id.text()}, {});
        player.setIn({"buildings_csys1", id.text()}, {});
    }
    if (step == finishUpgrade) {
        Building city = player.buildings("city").at(0);
        // Read before the level rises, or the time would be that of the following upgrade.
        const Upgrade next = upgradeOf(city.row(), city.level());
        city.set("level", city.level() + 1);
        Job(player, city.id()).start(next.seconds);
    }

    setDefence(player, isAt(toArms));
    player.set("cust_army_list", Value::map({{"cur", 1}, {"list", Value::map()}}));
    player.set("soldiers", Value::map());
    const int64_t fighter = tutorialFighter(player.nation());
    if (isAt(soldierGift)) {
        player.give(fighter, soldiersToTrain);
        player.setIn({"guide_info", trainedInTutorial, std::to_string(fighter)}, soldiersToTrain);
    }
    if (isAt(pointToBattle)) {
        player.give(tutorialArcher(player.nation()), archersWhoJoin);
        player.setSecret("giftStep", soldierGift);
    }
    if (isAt(pointToTasks)) {
        player.give(upgradeOf(player.buildings("city").at(0).row(), 1).price);
        // Replaces the soldier gift set above when both steps are reached, so these two blocks
        // must keep their order.
        player.setSecret("giftStep", awardGift);
    }
}

} // namespace qv::server
