// What stands where: buying, moving and selling, and the three layouts.

#include "client/channel/codec/command_codes.h"
#include "client/rules/prices.h"
#include "client/tables/current.h"
#include "server/city/layouts.h"
#include "server/city/work.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr size_t mostChanges = 500; // in one command; a row of walls has 24

// Writes into the layout in use, whichever slot that is, and checks no overlap. Callers must run
// checkLayout once all their changes are in, as saveMap does.
void place(const Building& building, const Value& item)
{
    Player& owner = building.owner();
    owner.setIn({layoutField(owner), building.id().text()},
                Value::list({numberIn(item["tileX"], -100, 100), numberIn(item["tileY"], -100, 100)}));
}

/// Those that only come as rewards go back into his stock, and come out of it.
void changeStock(Player& me, const BuildRow& row, int64_t change)
{
    const Value pair = me["buy_buildings"][row.key];
    // Checked on the total after the change, so a stock of 0 refuses -1, while handing one back
    // passes.
    require(pair[1].toInt() + change >= 0, Refused::lacksItems);
    me.setIn({"buy_buildings", row.key}, Value::list({pair[0], pair[1].toInt() + change}));
}

// Takes the limit, then the price, then adds the building. The order matters: the count must not
// include the new one yet, or the last permitted one would be refused.
Building buy(Call& call, const Value& item)
{
    Player& me = call.me();
    const BuildRow* row = tableOf<BuildRow>().find(item["id"].toInt());
    require(row && row->cd != 0 && (row->faction.empty() || row->faction == me.faction()));
    const int64_t allowed = row->highestCount(static_cast<int>(me.getMainCityBuildLevel()));
    const int64_t has =
        std::ranges::count(me.buildings(), row, [](const Building& one) { return &one.row(); });
    // A negative limit means no limit. With 1 allowed and 1 standing, 1 < 1 fails and the second
    // is refused.
    require(allowed < 0 || has < allowed, Refused::tooMany);

    const Upgrade first = upgradeOf(*row, 0);
    // Rows whose cd is 2 are taken from the stock that changeStock keeps; others cost the price of
    // the step up from level 0.
    if (row->cd == 2)
        changeStock(me, *row, -1);
    else
        me.pay(first.price);
    const Building building = me.addBuilding(*row);
    place(building, item);
    // A building with no building time needs no worker, so its experience is given here at once
    // instead of at the end of a job.
    if (first.seconds > 0)
        Job(me, building.id()).start(first.seconds);
    else
        me.give("exp", first.exp);
    return building;
}

// Takes a building away and pays its refund, but only if its menu offers selling and no work runs
// on it.
void sell(Building building)
{
    constexpr int sellButton = 1;
    Player& me = building.owner();
    require(std::ranges::count(building.row().menu, sellButton) > 0);
    require(!building.isWorkedOn(), Refused::busy);
    if (building.row().cd == 2)
        changeStock(me, building.row(), 1);
    removeBuilding(building);
    // Source::bought lets the refund go above what the store has room for, so selling with a full
    // store loses nothing.
    me.give({refundOf(building.row())}, Source::bought);
}

// Sells first, then moves, then buys, so refunds, freed tiles and freed counts already serve the
// purchases of the same command.
Value saveMap(Call& call)
{
    Player& me = call.me();
    require(call["buildItems"].size() + call["moveItems"].size() + call["sellItems"].size() <= mostChanges);
    Value sold = Value::list(), moved = Value::list(), bought = Value::list();
    for (const Value& id : call["sellItems"].items()) {
        sell(me.building(MapId(id.toText())));
        sold.push(id.toText());
    }
    for (const Value& item : call["moveItems"].items()) {
        const Building building = me.building(MapId(item["bid"].toText()));
        require(!building.is("sociaty"));
        place(building, item);
        moved.push(building.id().text());
    }
    for (const Value& item : call["buildItems"].items())
        bought.push(buy(call, item).fields());
    // Only now, so that a row of walls may move along itself.
    checkLayout(me, me[layoutField(me)], true);
    return Value::map({{"buyItemsResult", bought},
                       {"moveItemsResult", moved},
                       {"sellItemsResult", sold},
                       {"workerLine", me["worker_line"]}});
}

// Rebuilds the layout from the buildings he owns, so ids in the request that are not his are
// dropped. The guild hall, "sociaty", is left out too, as saveMap refuses to move it.
void keepLayout(Player& me, int64_t slot, const Value& places)
{
    // The last argument is true for the slot in use, as it is in saveMap and useLayout. Copying an
    // empty layout over that slot is refused, yet a spare slot may be written.
    checkLayout(me, places, slot == me["cur_buildings_csys"].toInt());
    Value layout = Value::map();
    for (const Building& building : me.buildings())
        if (const Value& tile = places[building.id().text()]; !tile.isNone() && !building.is("sociaty"))
            layout.set(building.id().text(), Value::list({tile[0].toInt(), tile[1].toInt()}));
    me.set(layoutField(me, slot), layout);
}

Value saveLayout(Call& call)
{
    keepLayout(call.me(), call.number("csysId", 1, layoutCount), call["csysInfo"]);
    return done();
}

Value copyLayout(Call& call)
{
    Player& me = call.me();
    const Value from = me[layoutField(me, call.number("csysId1", 1, layoutCount))];
    keepLayout(me, call.number("csysId2", 1, layoutCount), from);
    return done();
}

Value useLayout(Call& call)
{
    Player& me = call.me();
    // Switched before the check, because layoutField(me) without a slot then names the new layout.
    me.set("cur_buildings_csys", call.number("csysId", 1, layoutCount));
    checkLayout(me, me[layoutField(me)], true);
    return done();
}

} // namespace

void addCityLayouts(Handlers& handlers)
{
    handlers.commands.insert({
        {ACT_SAVEMAP_CODE, saveMap},
        {ACT_SAVE_CUSTOM_CITY_CODE, saveLayout},
        {ACT_COPY_CUSTOM_CITY_CODE, copyLayout},
        {ACT_USE_CUSTOM_CITY_CODE, useLayout},
    });
}

} // namespace qv::server
