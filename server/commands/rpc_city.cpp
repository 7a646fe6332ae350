// What workers do: upgrades, land and chests, and the ways to hurry them.

#include "client/channel/codec/command_codes.h"
#include "client/rules/prices.h"
#include "client/tables/config_limits.h"
#include "client/tables/current.h"
#include "client/tables/diamond_prices.h"
#include "client/tables/item_ids.h"
#include "server/city/chests.h"
#include "server/city/layouts.h"
#include "server/city/production.h"
#include "server/city/work.h"
#include "server/goals/deeds.h"
#include "server/players/tutorial.h"
#include "server/shop/goods.h"

#include <algorithm>

namespace qv::server
{

namespace
{

// The city is held back by the player's level, and the other buildings by the level of the city.
int64_t highestLevelNow(const Building& building)
{
    const Player& owner = building.owner();
    if (building.is("city"))
        return ConfigHelp::getMainBuildLevelLimit(owner.getLevel())["level_limit"].toInt();
    return building.row().highestLevel(static_cast<int>(owner.getMainCityBuildLevel()));
}

Value upgradeBuilding(Call& call)
{
    Player& me = call.me();
    Building building = me.building(call.mapId("bid"));
    require(!building.isWorkedOn(), Refused::busy);
    // A building without upgrade prices cannot be raised at all, nor can one that is still locked.
    require(building.row().growth.upgradePrice.levels() > 0 && building["action"]["locked"] != 1);
    require(building.level() < highestLevelNow(building), Refused::levelTooLow);
    // Price and duration belong to the step from the present level, so they are read before the
    // level is changed.
    const Upgrade next = upgradeOf(building.row(), building.level());
    me.pay(next.price);
    // What has gathered so far is worked out at the old level and carried into the restart; after
    // the change it would be reckoned at the new rate.
    if (building.is("collect"))
        restartProduction(building, uncollectedIn(building));
    // The level goes up when the work begins, and the job then runs for its time.
    building.set("level", building.level() + 1);
    Job(me, building.id()).start(next.seconds);
    return done({{"buildings", rowsOf({building})}, {"workerLine", me["worker_line"]}});
}

/// `bid`: a map id, or the bare number of a plot or chest; without one, the work that ends first.
Value finishWorkAtOnce(Call& call)
{
    Player& me = call.me();
    // Without a bid the first job matches, so this depends on allOf listing the earliest end
    // first.
    std::vector<Job> jobs = Job::allOf(me);
    const auto job = std::ranges::find_if(jobs, [&](const Job& one) {
        return call["bid"].isNone() || one.line()[1].toText() == call["bid"].toText();
    });
    if (job == jobs.end()) // it has ended while the player was asked, and costs nothing
        return done({{"workerLine", me["worker_line"]}});
    // Plots and map chests are not among the buildings, so that is asked before the building is
    // fetched. The tutor can pay for buildings alone.
    if (!me["buildings"].has(job->id().text()) || !tutorPaysFor(me.building(job->id())))
        me.pay("credits", getDiamondsByNeedTime(static_cast<double>(job->secondsLeft()), "build"));
    // Finished before the answer is put together, so that the worker line and the row show the
    // state afterwards.
    job->finish(call);
    if (job->line()[0] != "build")
        return done({{"workerLine", me["worker_line"]}, {"removeWorkerLine", job->line()}});
    const Value row =
        job->row().isMap() ? job->row() : Value::map({{"build_cd", 0}}); // an opened chest is gone
    return done({{"workerLine", me["worker_line"]}, {"buildings", Value::map({{job->id().text(), row}})}});
}

Value speedUpWork(Call& call)
{
    Player& me = call.me();
    me.pay(workLineHourglass, 1);
    did(me, "hourglass");
    speedUpWorkers(me);
    Value buildings = Value::map();
    // The jobs are read after the speed-up, so the rows carry the shortened times.
    for (const Job& job : Job::allOf(me))
        buildings.set(job.id().text(), job.row());
    return done({{"buildings", buildings}});
}

Value buyWorker(Call& call)
{
    Player& me = call.me();
    // The price is taken before the worker is added, as it depends on how many there are. No price
    // means that no further one can be bought.
    const std::optional<int64_t> price = priceOfNextWorker(me);
    require(price.has_value(), Refused::tooMany);
    require(me.getMainCityBuildLevel() >= levelForWorker, Refused::levelTooLow);
    me.pay("credits", *price);
    const Gain gain = me.give(ConstructionWorkerItem, 1);
    return done({{"worker_line_num", me["worker_line_num"]}, {"awards", gain.awards}});
}

Value expandLand(Call& call)
{
    Player& me = call.me();
    const int64_t plot = call.number("landId", 1, plotCount);
    Value plots = me["land_list"];
    // A plot joins land_list when its clearing begins, so this list also bars one still being
    // worked on. Whether the plot can be reached is judged by the cleared plots instead.
    require(std::ranges::count(plots.items(), Value(plot)) == 0 &&
            checkLandCanExpand(plot, clearedPlots(me)));
    // Counted without the new plot: with a limit of 5, four plots allow a fifth and five refuse a
    // sixth.
    require(std::ssize(plots.items()) < ConfigHelp::getOpenLand(me.getMainCityBuildLevel()).toInt(),
            Refused::noMoreLand);
    const Upgrade clearing = expansionOf(plot).value();
    me.pay(clearing.price);
    plots.push(plot);
    me.set("land_list", plots);
    Job(me, MapId(LandBuildId, plot)).start(clearing.seconds);
    return done({{"land_list", plots}, {"workerLine", me["worker_line"]}});
}

Value openMapChest(Call& call)
{
    Player& me = call.me();
    Job job(me, MapId(BoxBuildId, call.number("map_id", 1, 99'999)));
    require(job.row().isMap());
    // An end of 0 means that nobody has begun to open the chest.
    require(job.end() == 0, Refused::busy);
    // upgradeOf takes the level from which a step starts, so a city of level 5 looks up the step
    // from 4.
    const Upgrade opening = upgradeOf(tableOf<BuildRow>().at(BoxBuildId), me.getMainCityBuildLevel() - 1);
    me.pay(opening.price);
    job.start(opening.seconds);
    return done(
        {{"map_box", Value::map({{job.id().which(), job.row()}})}, {"workerLine", me["worker_line"]}});
}

// A chest opens in one of two ways. With a price above 0 it is paid in credits and emptied at
// once, without a worker; otherwise it costs an item and takes a worker the time named in the
// offer.
Value openLandChest(Call& call)
{
    Player& me = call.me();
    const Building chest = me.building(call.mapId("bid"));
    require(chest.is("landBox"));
    require(!chest.isWorkedOn(), Refused::busy);
    const Value offer = chest["action"];
    if (offer["price"].toInt() > 0) {
        me.pay("credits", offer["price"].toInt());
        return done({{"awards", emptyLandChest(chest).awards}});
    }
    // The item is a pair of kind and count.
    me.pay(offer["freeConfig"]["item"][0], offer["freeConfig"]["item"][1].toInt());
    Job(me, chest.id()).start(offer["freeConfig"]["cd"].toInt());
    return done({{"buildings", rowsOf({chest})}, {"workerLine", me["worker_line"]}});
}

} // namespace

void addCity(Handlers& handlers)
{
    handlers.commands.insert({
        {ACT_BUILD_UPGRADE_CODE, upgradeBuilding},
        {ACT_CLEAN_ONE_WORK_LINE_CODE, finishWorkAtOnce},
        {RpcCode::ACT_WORKER_LINE_SPEED, speedUpWork},
        {ACT_BUY_WOEKER_CODE, buyWorker},
        {ACT_EXPAND_NOW_CODE, expandLand},
        {ACT_REAL_OPEN_MAP_BOX_CODE, openMapChest},
        {RpcCode::ACT_OPEN_LAND_BOX_CODE, openLandChest},
    });
    // Due jobs are finished as work, while due map chests are dropped when a player is caught up.
    handlers.work.push_back(finishDueJobs);
    handlers.catchUps.push_back(dropDueMapChests);
}

} // namespace qv::server
