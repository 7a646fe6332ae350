// Raising soldiers, healing the wounded, and whom a defence building sends out.
#include "client/channel/codec/command_codes.h"
#include "client/rules/building_values.h"
#include "client/rules/healing.h"
#include "client/rules/prices.h"
#include "server/call.h"
#include "server/goals/deeds.h"
#include "server/people/mailbox.h"

#include <algorithm>

namespace qv::server
{
namespace
{

// The part of the player's record that holds the wounded by soldier id under "soldier" and the
// switch for automatic healing under "auto".
const std::string infirmary = "medical_building_action";

// Limits are read at the finished level, so a level still being built unlocks nothing yet.
BuildingValues finishedValues(const Building& building)
{
    return BuildingValues(building.row().number, building.finishedLevel());
}

// One barracks that unlocks the soldier is enough; without barracks the answer is no.
bool canTrain(Player& player, int64_t soldier)
{
    return std::ranges::any_of(player.buildings("soldier"), [soldier](const Building& barracks) {
        return std::ranges::count(finishedValues(barracks).getBuildLockSoldierList(), soldier) > 0;
    });
}

Value raiseSoldier(Call& call)
{
    Player& me = call.me();
    const Building academy = me.building(call.mapId("bid"));
    const int64_t id = call["sid"].toInt();
    require(academy.is("lvUp") && std::ranges::count(academy.row().grade, id) > 0);
    require(academy.finishedLevel() > 0, Refused::busy);
    // The count of 0 does not matter here: the model only serves to reach the soldier's level and
    // its config.
    const SoldierModel soldier(id, 0, me["soldier_level"][std::to_string(id)].toInt());
    // The limit itself can be reached but not passed: with a limit of 5, level 4 may still rise to
    // 5, and level 5 is refused.
    require(canTrain(me, id) && soldier.getLevel() < finishedValues(academy).getSoldierLimit(false, id),
            Refused::levelTooLow);
    // Price and experience are those of the step from the present level, so they are taken before
    // the level is raised.
    const Upgrade step = upgradeOf(soldier.getConfigHandle(), soldier.getLevel());
    me.pay(step.price);
    me.setIn({"soldier_level", std::to_string(id)}, soldier.getLevel() + 1);
    did(me, "raise");
    return done({{"awards", me.give("exp", step.exp).awards}});
}

Value changeSoldiers(Call& call)
{
    Building tower = call.me().building(call.mapId("bid"));
    require(tower.is("troops"));
    require(tower.finishedLevel() >= soldierChangeLevel, Refused::levelTooLow);
    call.me().pay("coin", tower.row().remould);
    // There are two choices, 0 and 1, and each call switches to the other one.
    const int64_t choice = tower["action"]["disId"].toInt() == 0 ? 1 : 0;
    std::vector<Building> kind = call.me().buildings("troops");
    // Buildings of one kind share a table row, so comparing the addresses of the rows finds them.
    // One payment changes all of that kind.
    std::erase_if(kind, [&](const Building& other) { return &other.row() != &tower.row(); });
    for (Building& each : kind)
        each.setAction("disId", choice);
    return done({{"action", rowsOf(kind)}});
}

/// Once each building had a choice of its own.
void shareGarrisons(Call&, Player& player)
{
    // A 1 wins over a 0: towers of one kind with 0, 1, 0 all end with 1. Once they agree nothing
    // is written, so it can run again and again.
    std::vector<Building> towers = player.buildings("troops");
    for (const Building& chosen : towers)
        if (chosen["action"]["disId"] == 1)
            for (Building& other : towers)
                if (&other.row() == &chosen.row() && other["action"]["disId"] != 1)
                    other.setAction("disId", 1);
}

/// `counts`: by soldier. Refuses more than are wounded.
std::vector<SoldierModel> woundedOf(const Player& player, const Value& counts)
{
    std::vector<SoldierModel> wounded;
    // The upper bound is the number wounded of that soldier. For one who has no wounded it is 0,
    // and any larger count is refused.
    for (const auto& [id, count] : counts.entries())
        wounded.emplace_back(Value(id).toInt(), numberIn(count, 0, player[infirmary]["soldier"][id].toInt()),
                             player["soldier_level"][id].toInt());
    return wounded;
}

std::vector<SoldierModel> allWounded(const Player& player)
{
    // The stored counts serve as the request, so each stands exactly at its upper bound.
    return woundedOf(player, player[infirmary]["soldier"]);
}

void discharge(Player& player, const SoldierModel& soldiers)
{
    const std::vector<std::string> bed{infirmary, "soldier", std::to_string(soldiers.getId())};
    const int64_t left = player.at(bed).toInt() - soldiers.getNum();
    // When nobody is left an empty Value is written in place of a 0.
    player.setIn(bed, left > 0 ? Value(left) : Value());
}

/// Answers whether anybody was healed.
bool heal(Player& player, const std::vector<SoldierModel>& wounded)
{
    // One price for all of them, paid before the first leaves his bed.
    const int64_t wood = healingWoodOf(wounded);
    player.pay("wood", wood);
    Value healed = Value::map(), levels = Value::map();
    for (const SoldierModel& soldiers : wounded) {
        discharge(player, soldiers);
        player.give(soldiers.getId(), soldiers.getNum());
        // Counts of 0 are allowed in a request but stay out of the report. If nothing else was
        // asked, `healed` is empty and no treatment is noted.
        if (soldiers.getNum() > 0) {
            healed.set(std::to_string(soldiers.getId()), soldiers.getNum());
            // The report shows level 1 at least, even for soldiers never raised.
            levels.set(std::to_string(soldiers.getId()), std::max<int64_t>(soldiers.getLevel(), 1));
        }
        did(player, "cure", soldiers.getNum());
    }
    if (healed.empty())
        return false;
    noteTreatment(player, Value::map({{"time", player.now()},
                                      {"cost", Value::map({{"wood", wood}})},
                                      {"soldier", healed},
                                      {"armyLv", levels}}));
    return true;
}

Value stateOf(const Player& player) { return done({{"data", player[infirmary]}}); }

// For commands that name no building: owning any infirmary is enough. tellWounded() checks the
// building it is given instead.
Player& ownerOfInfirmary(Call& call)
{
    require(!call.me().buildings("cure").empty());
    return call.me();
}

Value tellWounded(Call& call)
{
    require(call.me().building(call.mapId("bid")).is("cure"));
    return stateOf(call.me());
}

Value healChosen(Call& call)
{
    Player& me = ownerOfInfirmary(call);
    // An empty list means everybody here.
    heal(me, call["soldierList"].entries().empty() ? allWounded(me) : woundedOf(me, call["soldierList"]));
    return stateOf(me);
}

Value discardWounded(Call& call)
{
    Player& me = ownerOfInfirmary(call);
    // woundedOf() has checked every count before the first discharge, so one bad count stops the
    // whole request. An empty list discards nobody, unlike in healChosen().
    for (const SoldierModel& soldiers : woundedOf(me, call["soldierList"]))
        discharge(me, soldiers);
    return stateOf(me);
}

Value switchAutomatic(Call& call)
{
    Player& me = ownerOfInfirmary(call);
    const int64_t isOn = call.number("isAuto", 0, 1);
    me.setIn({infirmary, "auto"}, isOn);
    // Switching it on also treats those who are already lying there.
    if (isOn == 1)
        heal(me, allWounded(me));
    return stateOf(me);
}

/// They wait until there is wood for all of them.
void healAutomatically(Call& call, Player& player)
{
    if (player[infirmary]["auto"].toInt() == 0)
        return;
    // The wood is compared first, so that heal() never asks for more than there is: with 499 of
    // 500 needed, nobody is healed. heal() stands last in the condition, so the sign is raised
    // only when somebody was.
    if (const auto wounded = allWounded(player);
        !wounded.empty() && healingWoodOf(wounded) <= player.count("wood") && heal(player, wounded))
        raiseSign(call, player, "treat_sign");
}

} // namespace

void addSoldiers(Handlers& handlers)
{
    using namespace RpcCode;
    handlers.commands.insert({
        {ACT_SOLDIER_UPGRADE_CODE, raiseSoldier},
        {CHANGE_SOLDIERS_COOE, changeSoldiers},
        {CURE_SOLDIER_BUILD_COOE, tellWounded},
        {CURE_SOLDIER_BTN_COOE, healChosen},
        {CURE_SOLDIER_DELETE_COOE, discardWounded},
        {CURE_SOLDIER_SELF_COOE, switchAutomatic},
    });
    // These two run for a player without a command of his. One touches the wounded and the wood,
    // the other the towers' choices, so their order does not matter.
    handlers.catchUps.push_back(healAutomatically);
    handlers.catchUps.push_back(shareGarrisons);
}

} // namespace qv::server
