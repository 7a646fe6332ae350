// What buildings make: harvests, the queues of workshops, and speed-ups of both.

#include "client/channel/codec/command_codes.h"
#include "client/rules/building_values.h"
#include "client/rules/crafting_price.h"
#include "client/rules/prices.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/rows/item_make_row.h"
#include "server/city/production.h"
#include "server/goals/deeds.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr int64_t boughtSpeedUpSeconds = 3600;

/// The one that was tapped first, then, with `all`, the others of its kind.
std::vector<Building> withItsKind(const Building& tapped, bool all)
{
    std::vector<Building> buildings{tapped};
    for (const Building& other : tapped.owner().buildings())
        if (all && &other.row() == &tapped.row() && other.id() != tapped.id())
            buildings.push_back(other);
    return buildings;
}

/// What the stores cannot hold stays where it is.
Award harvest(Building building, Value& max)
{
    Player& owner = building.owner();
    if (building.is("make")) {
        Crafting crafting = craftingIn(building);
        const Award made{crafting.itemId, std::exchange(crafting.harvestNum, 0)};
        if (made.count > 0)
            setCrafting(building, crafting);
        return made;
    }
    const std::string& resource = building.row().job;
    const int64_t inside = uncollectedIn(building);
    const int64_t taken = std::min(inside, owner.roomFor(resource));
    if (taken < inside)
        max = "max_" + resource;
    if (taken > 0)
        restartProduction(building, inside - taken);
    return {resource, taken};
}

/// One tap collects from all buildings of the kind, unless `isAll` is 0.
Value collectGoods(Call& call)
{
    Player& me = call.me();
    const Building tapped = me.building(call.mapId("bid"));
    require(tapped.is("collect") || tapped.is("make"));
    Value awards = Value::map(), actions = Value::map(), max;
    for (const Building& building : withItsKind(tapped, call["isAll"] != 0)) {
        const Award award =
            building.isWorkedOn() && building.is("collect") ? Award{} : harvest(building, max);
        if (award.count == 0)
            continue;
        me.give({award});
        awards.set(building.id().text(), Value::list({award.thing, award.count, 0})); // the last: experience
        actions.set(building.id().text(), building["action"]);
        if (building.is("make"))
            did(me, building.row().job == "soldierItem" ? "makesoldier" : "makebattle", award.count);
    }
    if (tapped.is("collect") && !awards.empty())
        did(me, "harvest_times", 1, tapped.row().job == "coin" ? "gold" : "wood");
    return done({{"awards", awards}, {"actions", actions}, {"max", max}});
}

/// Pays for more of the item, or takes some back at their full price.
void changeQueue(Player& me, Crafting& crafting, int64_t more)
{
    Awards price = craftingOf(crafting.itemId).value().price;
    for (Award& part : price)
        part.count *= std::abs(more);
    if (crafting.itemNum == 0)
        crafting = {.itemId = crafting.itemId,
                    .harvestNum = crafting.harvestNum,
                    .cd = crafting.cd,
                    .startTime = me.now()};
    crafting.itemNum += more;
    require(crafting.itemNum + crafting.harvestNum <= tableOf<ItemMakeRow>().at(crafting.itemId).numLimit,
            Refused::tooMany);
    if (more < 0)
        me.give(price, Source::bought);
    else
        me.pay(price);
}

Value startCrafting(Call& call)
{
    Player& me = call.me();
    const Building workshop = me.building(call.mapId("bid"));
    const int64_t item = call["item_id"].toInt();
    require(workshop.is("make") && craftingOf(item).has_value());
    require(workshop.finishedLevel() > 0, Refused::busy);
    const BuildingValues values(workshop.row().number, workshop.finishedLevel());
    require(std::ranges::count(values.getBuildLockSoldierListMaterial(), item) > 0, Refused::levelTooLow);
    require(workshop["action"].empty(), Refused::busy);

    Crafting crafting{.itemId = item, .cd = craftingOf(item)->seconds};
    changeQueue(me, crafting, call.number("num", 1, 1000));
    setCrafting(workshop, crafting);
    return Value::map({{"action", workshop["action"]}});
}

/// The window sends the new total, with what is finished, when it adds; and the new queue when it takes away.
Value changeCrafting(Call& call)
{
    Player& me = call.me();
    const Building workshop = me.building(call.mapId("bid"));
    require(workshop.is("make") && !workshop["action"].empty());
    Crafting crafting = craftingIn(workshop);
    const int64_t number = call.number("num", 0, 1000);
    const int64_t added = number - crafting.itemNum - crafting.harvestNum;
    changeQueue(me, crafting, added > 0 ? added : std::min<int64_t>(number - crafting.itemNum, 0));
    setCrafting(workshop, crafting);
    return done({{"action", workshop["action"]}});
}

Value finishCrafting(Call& call)
{
    Player& me = call.me();
    const Building workshop = me.building(call.mapId("bid"));
    require(workshop.is("make") && !workshop["action"].empty());
    Crafting crafting = craftingIn(workshop);
    if (crafting.itemNum > 0) // else it has ended while he was asked, and costs nothing
        me.pay("credits", craftingFinishPrice(workshop.row(), craftingSecondsLeft(workshop)));
    crafting.harvestNum += std::exchange(crafting.itemNum, 0);
    setCrafting(workshop, crafting);
    return done({{"action", workshop["action"]}});
}

/// One hourglass serves all buildings of the kind, which go on working while they are upgraded. Diamonds are
/// paid for each, and `isAll` then means those of the same level that rest for no upgrade and are not yet
/// sped up.
Value speedUp(Call& call)
{
    Player& me = call.me();
    const Building tapped = me.building(call.mapId("bid"));
    const bool byHourglass = call["isSandglass"] == true || call["isSandglass"].toInt() == 1;
    const int64_t hourglass = hourglassOf(tapped.row());
    require(byHourglass ? hourglass != 0 : speedUpPriceOf(tapped.row(), tapped.level()) > 0);

    Value timings = Value::map();
    for (const Building& building : withItsKind(tapped, call["isAll"].toInt() == 1)) {
        const bool isForSale = !building.isWorkedOn() && building.level() == tapped.level() &&
                               !speedUpOf(building).runs(call.now());
        if (byHourglass ? building.finishedLevel() == 0 : !isForSale)
            continue;
        if (!byHourglass)
            me.pay("credits", speedUpPriceOf(building.row(), building.level()));
        speedUpProduction(building, byHourglass ? ConfigHelp::getHourglassEffect(hourglass).seconds
                                                : boughtSpeedUpSeconds);
        timings.set(building.id().text(), building.fields());
    }
    require(!timings.empty(), Refused::busy);
    if (byHourglass) {
        me.pay(hourglass, 1);
        did(me, "hourglass");
    }
    return done({{"data", timings}});
}

} // namespace

void addCityProduction(Handlers& handlers)
{
    handlers.commands.insert({
        {ACT_DELIVERY_NEW_CODE, collectGoods},
        {ACT_ITEM_MAKE_START_CODE, startCrafting},
        {RpcCode::ACT_ITEM_MAKE_CHANGE_NUM_CODE, changeCrafting},
        {ACT_ITEM_MAKE_COMPLETION_CODE, finishCrafting},
        {ACT_SPEED_INCREASE_CODE, speedUp},
    });
    handlers.catchUps.push_back(settleEndedSpeedUps);
}

} // namespace qv::server
