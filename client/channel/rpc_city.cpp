/*
 * Sends the commands that change the city and carries their answers over into the player's record.
 * Nearly all of them go through the local `post`, which turns down text answers and refusals and
 * names `renewCity` as the way to fetch what the answer does not bring. An accepted answer runs
 * through a small `apply` function, which updates buildings, workers, layouts or queues and then
 * dispatches events, so that listeners read the new state. Changes to the map are taken from what
 * the server confirms, combined with the places that were asked for.
 */
#include "client/channel/rpc_city.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_account.h"
#include "client/channel/rpc_change.h"
#include "client/channel/rpc_crafting.h"
#include "client/channel/rpc_items.h"
#include "client/player/create_soldier_model.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/navigation/city_map.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/tables/item_ids.h"

namespace qv
{

namespace
{

using GameEvent::dispatchEvent;

/// For commands whose result changes the city.
void post(int command, const Value& data, Http::Options options)
{
    // The caller's own condition is copied into the new one before it is overwritten, so both
    // hold. A text is shown and refused, a map with `ret` 0 is refused, and a map without `ret`
    // passes unless the caller's condition turns it down.
    options.onlyIf = [also = options.onlyIf](const Value& result) {
        if (result.isText()) // the key of a text that says why
            TipLayer::playErrorCode(result);
        // A bare `true` would satisfy `notRefused`; `isMap` still turns it away, because the
        // `apply` functions read fields from the answer.
        return result.isMap() && RpcCode::notRefused(result) && (!also || also(result));
    };
    // Replaces whatever the caller has put into `changes`, so a command that needs another renewal
    // cannot ask for it through this function.
    options.changes = {RpcCode::renewCity};
    Http::post(command, data, std::move(options));
}

Value about(const MapId& building) { return Value::map({{"bid", building.value()}}); }

void tellIfFull(const Value& answer)
{
    if (answer["max"].isText())
        RpcCode::tellStorageFull(answer["max"].textView());
}

// Takes a map from building id to action. Ids that the record does not know are skipped, so the
// answer may name more buildings than are present here.
void takeActions(const Value& actions)
{
    for (const auto& [id, action] : actions.entries())
        if (const auto building = ownPlayer().getBuildByBid(MapId(id)))
            building->setAction(action);
}

/// What most answers about work carry, each when it does.
void takeWork(const Value& answer)
{
    GameUser& me = ownPlayer();
    // Set only when the field is there, so that an answer that does not mention the chests leaves
    // the known ones alone.
    if (answer.has("map_box"))
        me.setMapBox(answer["map_box"]);
    me.onUpdataHandle(answer["buildings"]);
    me.setConstructionWorker(answer["workerLine"], true);
}

/// Of a building that only comes as a reward.
void changeStock(int64_t buildingId, int64_t change)
{
    // Looks the building up without creating an entry: one that is not in the stock list, such as
    // an ordinary purchase, must not appear there with a count of -1.
    auto& stock = ownPlayer().getBuyBuildings();
    if (const auto found = stock.find(buildingId); found != stock.end())
        found->second.unplaced += change;
}

// Takes in one building the server has confirmed. Its id comes from the server's `row`, its place
// from the request in `wanted`. A row without a configuration or a map id is dropped before
// anything is changed, so the stock is not lowered for it.
void addBuilding(const Value& row, const RpcCode::MapChanges::New& wanted)
{
    const auto building = std::make_shared<BuildItemModel>(row);
    if (!building->hasConfig() || !building->mapId())
        return;
    ownPlayer().buildings[building->mapId()] = building;
    ownPlayer().setBuildingsCsysByBid(building->mapId(), TileXY{wanted.tileX, wanted.tileY});
    changeStock(building->getBid(), -1);
    // Barracks also need a queue of their own in the soldier model, apart from the entry among the
    // buildings.
    if (building->isBuildType("soldier"))
        createSoldierModel().addProduceSoldierList(building->mapId());
}

// Takes a building off the map and puts it back into the stock, if it is of a kind that is kept
// there. An id that is unknown or comes a second time ends at the first check, so the stock goes
// up only once for each building.
void removeBuilding(const MapId& id)
{
    if (ownPlayer().buildings.erase(id) == 0)
        return;
    for (int layout = 1; layout <= 3; ++layout) // its id may be given to the next one that is built
        ownPlayer().setBuildingsCsysByBid(id, {}, layout);
    changeStock(id.buildingId(), 1);
}

// Carries out what the server has confirmed of a saved map. Sales come first: should a new
// building get the id of a sold one, the other order would remove the new building again.
void mapSaved(const RpcCode::MapChanges& asked, const Value& answer)
{
    tellIfFull(answer);
    const Value::Items& bought = answer["buyItemsResult"].items();
    for (const Value& id : answer["sellItemsResult"].items())
        removeBuilding(MapId(id.toText()));
    // Only the moves that the server lists are made. If three were asked for and two come back,
    // the third building keeps its old place.
    for (const auto& [id, x, y] : asked.moveItems)
        if (std::ranges::count(answer["moveItemsResult"].items(), id.value()) > 0)
            ownPlayer().setBuildingsCsysByBid(id, TileXY{x, y});
    // Rows and requests belong together by position, so `saveMap` must send the purchases in the
    // order of `buildItems`. With three asked for and two rows back, `i` runs over 0 and 1, and
    // the third is not built.
    for (size_t i = 0; i < std::min(bought.size(), asked.buildItems.size()); ++i)
        addBuilding(bought[i], asked.buildItems[i]);
    ownPlayer().setConstructionWorker(answer["workerLine"], true);

    // Moves alone change neither the number of people nor the defense, so these two events wait
    // for a purchase or a sale. `isSell` is set only when nothing was bought; a save with both
    // sends no fields.
    if (!bought.empty() || !answer["sellItemsResult"].empty()) {
        const Value fields = bought.empty() ? Value::map({{"isSell", true}}) : Value();
        dispatchEvent(GameEvent::EVENT_QV_MAX_PERSON_CHANGE, fields);
        dispatchEvent(GameEvent::EVENT_QV_DEFENSE_CHANGE, fields);
    }
    dispatchEvent(GameEvent::EVENT_BUILD_NEW);
}

// Shared by the three layout commands. The answer is only judged, not read: `take` repeats locally
// what was asked for, and the event follows once that is done.
void changeLayouts(int command, const Value& data, std::function<void()> take, RpcCode::Reply done,
                   Http::OnEnd onEnd)
{
    const auto apply = [take = std::move(take)](const Value&) {
        take();
        dispatchEvent(GameEvent::GAME_QV_CUSTOM_CITY_CHANGE);
    };
    post(command, data, {.onlyIf = RpcCode::succeeded, .apply = apply, .reply = done, .onEnd = onEnd});
}

// Takes in the end of a worker's job. The workers are set first, then each building named in the
// answer is updated and loses its work display, and the event comes last.
void workFinished(const Value& answer)
{
    ownPlayer().setConstructionWorker(answer["workerLine"], false);
    Value fields = Value::map();
    for (const auto& [id, row] : answer["buildings"].entries())
        if (const auto building = ownPlayer().getBuildByBid(MapId(id))) {
            building->onUpdata(row);
            fields.set("isCity", building->isCity());
            cityMap().setWorkLineCleanStyle(MapId(id));
        }
    const Value& line = answer["removeWorkerLine"]; // [kind, id]
    // Turns the server's plain number back into a map id, the reverse of what `cleanOneWorkLine`
    // sends: `["land", 7]` clears the display of the map id made from `LandBuildId` and 7. Other
    // kinds are left alone here.
    if (line[0] == "land" || line[0] == "map_box")
        cityMap().setWorkLineCleanStyle({line[0] == "land" ? LandBuildId : BoxBuildId, checkint(line[1])});
    dispatchEvent(GameEvent::EVENT_CLEAN_ONE_WORK_LINE, fields);
}

void harvested(const Value& answer)
{
    takeActions(answer["actions"]);
    tellIfFull(answer);
}

// Common path for starting, changing and finishing a workshop's queue. `data` comes by value
// because the workshop's id is added to it.
void changeQueue(int command, const MapId& workshop, Value data, RpcCode::Reply done)
{
    const auto take = [workshop](const Value& answer) {
        // This answer carries one `action` without saying whose it is, so it is wrapped under the
        // workshop's id to fit the map that `takeActions` expects.
        takeActions(Value::map({{workshop.text(), answer["action"]}}));
        tellIfFull(answer);
    };
    data.set("bid", workshop.value());
    post(command, data, {.apply = take, .reply = done});
}

} // namespace

// Opens the local `post` to other command files, with the stricter condition that `succeeded` must
// hold as well.
void RpcCode::postChange(int command, const Value& data, std::function<void(const Value&)> apply, Reply done)
{
    post(command, data, {.onlyIf = succeeded, .apply = std::move(apply), .reply = done});
}

// Loads the city again from the whole record, tells the listeners, and then asks for the player's
// other data. `onEnd` belongs to the fetch of the record; the end of `catchUpUserdata` is not
// reported to anyone.
void RpcCode::renewCity(OnEnd onEnd)
{
    const auto take = [](const Value& record) {
        ownPlayer().reloadCity(record);
        dispatchEvent(GameEvent::EVENT_CITY_RELOADED);
        catchUpUserdata();
    };
    fetchOwnRecord(take, std::move(onEnd));
}

// --- what stands where -----------------------------------------------------------------------------------

void RpcCode::saveMap(const MapChanges& changes, Reply done, Http::OnEnd onEnd)
{
    Value bought = Value::list(), moved = Value::list(), sold = Value::list();
    // A new building has no map id yet, so it goes out under the plain id of its kind. Its map id
    // arrives with the row that `addBuilding` reads.
    for (const auto& [id, x, y] : changes.buildItems)
        bought.push(Value::map({{"id", id}, {"tileX", x}, {"tileY", y}}));
    for (const auto& [id, x, y] : changes.moveItems)
        moved.push(Value::map({{"bid", id.value()}, {"tileX", x}, {"tileY", y}}));
    for (const MapId& id : changes.sellItems)
        sold.push(id.value());
    // `bind_front` keeps its own copy of `changes`. `mapSaved` needs the asked places when the
    // answer comes, and by then the caller's object may be gone.
    post(ACT_SAVEMAP_CODE, Value::map({{"buildItems", bought}, {"moveItems", moved}, {"sellItems", sold}}),
         {.apply = std::bind_front(mapSaved, changes), .reply = done, .onEnd = onEnd});
}

void RpcCode::onSaveCustomCityCode(int layout, const Value& places, Reply done, Http::OnEnd onEnd)
{
    // Captured by value, since this runs when the answer has come and the parameters no longer
    // exist. The same holds for the two functions that follow.
    const auto take = [=] { ownPlayer().setBuildingsCsys(GameUser::readLayout(places), layout); };
    changeLayouts(ACT_SAVE_CUSTOM_CITY_CODE, Value::map({{"csysId", layout}, {"csysInfo", places}}), take,
                  done, onEnd);
}

void RpcCode::onCopyCustomCityCode(int from, int to, Reply done, Http::OnEnd onEnd)
{
    const auto take = [=] { ownPlayer().changeCityCsys(from, to); };
    changeLayouts(ACT_COPY_CUSTOM_CITY_CODE, Value::map({{"csysId1", from}, {"csysId2", to}}), take, done,
                  onEnd);
}

void RpcCode::onUseCustomCityCode(int layout, Reply done, Http::OnEnd onEnd)
{
    // Only the number of the layout in use changes; the places stored for each layout stay as they
    // are.
    const auto take = [=] { ownPlayer().cur_buildings_csys = layout; };
    changeLayouts(ACT_USE_CUSTOM_CITY_CODE, Value::map({{"csysId", layout}}), take, done, onEnd);
}

// --- workers ---------------------------------------------------------------------------------------------

void RpcCode::onBuildUpdateHandle(const MapId& building, Reply done, Http::OnEnd onEnd)
{
    post(ACT_BUILD_UPGRADE_CODE, about(building), {.apply = takeWork, .reply = done, .onEnd = onEnd});
}

void RpcCode::onRequestExtendLandHandle(int64_t landId, Reply done)
{
    // `addLand` comes last, when both the new list of plots and the buildings and workers from the
    // answer are already in the record.
    const auto take = [](const Value& answer) {
        ownPlayer().setLandList(answer["land_list"]);
        takeWork(answer);
        ownPlayer().addLand();
    };
    post(ACT_EXPAND_NOW_CODE, Value::map({{"landId", landId}}), {.apply = take, .reply = done});
}

void RpcCode::cleanOneWorkLine(const MapId& building, Reply done)
{
    // The server knows plots and chests by their own numbers.
    const bool byNumber = building.buildingId() == LandBuildId || building.buildingId() == BoxBuildId;
    Value data = Value::map();
    data.set("bid", byNumber ? building.which() : building.value());
    post(ACT_CLEAN_ONE_WORK_LINE_CODE, data, {.apply = workFinished, .reply = done});
}

void RpcCode::onWorkerLineSpeed(Reply done)
{
    const auto take = [](const Value& answer) {
        takeWork(answer);
        dispatchEvent(GameEvent::EVENT_QV_WORK_LINE_SPEED);
    };
    post(ACT_WORKER_LINE_SPEED, Value::map(), {.apply = take, .reply = done});
}

void RpcCode::buyWorker(Reply done)
{
    const auto take = [](const Value& answer) {
        ownPlayer().setWorkerLineNum(checkint(answer["worker_line_num"]));
    };
    post(ACT_BUY_WOEKER_CODE, Value::map(), {.apply = take, .reply = done, .isAlertPiao = true});
}

void RpcCode::openMapBox(int64_t treasureId, Reply done)
{
    post(ACT_REAL_OPEN_MAP_BOX_CODE, Value::map({{"map_id", treasureId}}),
         {.apply = takeWork, .reply = done});
}

void RpcCode::openLandBox(const MapId& chest, Reply done)
{
    const auto take = [chest](const Value& answer) {
        takeWork(answer);
        // Without `awards` the chest has not been opened: the work is taken in, but the chest
        // stays on the map and no event goes out.
        if (!answer.has("awards"))
            return;
        // The chest leaves the record before the event, which therefore carries its id and the
        // awards itself.
        removeBuilding(chest);
        dispatchEvent(GameEvent::EVENT_QV_CITY_MAP_BOX_LIST_LOST_CODE,
                      Value::map({{"bid", chest.value()}, {"awards", answer["awards"]}}));
    };
    post(ACT_OPEN_LAND_BOX_CODE, about(chest), {.apply = take, .reply = done});
}

// --- production ------------------------------------------------------------------------------------------

void RpcCode::rpcBuildHarvest(const MapId& building, Reply done, Http::OnEnd onEnd)
{
    post(ACT_DELIVERY_NEW_CODE, about(building),
         {.apply = harvested, .reply = done, .onEnd = onEnd, .isAlertPiao = true});
}

// Sends the same command as `rpcBuildHarvest`, but also shows what this workshop has made. The
// actions of other buildings in the answer are taken in too, while their awards are not shown.
void RpcCode::onDeliveryNew(const MapId& workshop, std::optional<bool> isAll, Reply done)
{
    const auto take = [workshop](const Value& answer) {
        harvested(answer);
        // Turns the pair into the form that the award display takes: `[70, 3]` becomes
        // `{"awards":{"70":3}}`. Anything but a list means that there is nothing to show.
        if (const Value& made = answer["awards"][workshop.text()]; made.isList()) // [item id, count]
            showAwardsAndBoxAwards(Value::map({{"awards", Value::map({{made[0].toText(), made[1]}})}}));
    };
    Value data = about(workshop);
    // Three cases reach the server: 1 for true, 0 for false, and no field at all when the caller
    // leaves it open.
    if (isAll)
        data.set("isAll", *isAll ? 1 : 0);
    post(ACT_DELIVERY_NEW_CODE, data, {.apply = take, .reply = done, .isAlertPiao = true});
}

void RpcCode::onItemMakeStart(const MapId& workshop, int64_t itemId, int64_t count, Reply done)
{
    changeQueue(ACT_ITEM_MAKE_START_CODE, workshop, Value::map({{"item_id", itemId}, {"num", count}}), done);
}

void RpcCode::onItemMakeChangeNum(const MapId& workshop, int64_t count, Reply done)
{
    changeQueue(ACT_ITEM_MAKE_CHANGE_NUM_CODE, workshop, Value::map({{"num", count}}), done);
}

void RpcCode::onItemMakeCompletion(const MapId& workshop, Reply done)
{
    changeQueue(ACT_ITEM_MAKE_COMPLETION_CODE, workshop, Value::map(), done);
}

void RpcCode::onRequestSpeedIncreaseHandle(const MapId& building, bool isAll, Reply done, bool isSandglass)
{
    // One request can speed up several buildings, so the answer is a map by building id. An action
    // is replaced only where the entry has one; otherwise just the timing changes.
    const auto take = [](const Value& answer) {
        for (const auto& [id, timing] : answer["data"].entries())
            if (const auto spedUp = ownPlayer().getBuildByBid(MapId(id))) {
                spedUp->setSpeedingTime(timing);
                if (timing.has("action"))
                    spedUp->setAction(timing["action"]);
            }
    };
    // The caller gets the `data` part, not the whole answer, and hears nothing when it is empty.
    // Code that waits for `done` must allow for that.
    const auto tell = [done](const Value& answer) {
        if (!answer["data"].empty())
            done(answer["data"]);
    };
    Value data = about(building);
    data.set("isAll", isAll ? 1 : 0);
    if (isSandglass)
        data.set("isSandglass", 1);
    post(ACT_SPEED_INCREASE_CODE, data, {.apply = take, .reply = withSession(tell)});
}

// --- what waits to be taken ------------------------------------------------------------------------------

void RpcCode::onYeeldKeyCode(Reply done)
{
    // Each field is set only when it was sent, so an answer with `box_key` alone leaves the
    // defense production untouched.
    const auto take = [](const Value& answer) {
        if (answer.has("defend_produce"))
            ownPlayer().setDefendProduce(answer["defend_produce"]);
        if (answer.has("box_key"))
            ownPlayer().setBoxKey(checkint(answer["box_key"]));
    };
    post(ACT_YIELD_KEY_CODE, Value::map(), {.apply = take, .reply = done});
}

void RpcCode::onOpenDefKeyboxCode(Reply done)
{
    const auto take = [](const Value& answer) { ownPlayer().setDefBoxKey(checkint(answer["def_box_key"])); };
    post(ACT_OPEN_DEF_KEYBOX_CODE, Value::map(), {.apply = take, .reply = done});
}

void RpcCode::receiveActiveBox(Reply done)
{
    const auto take = [](const Value& answer) {
        // Others may lie in it, and are opened after it.
        const auto withOthers = [&answer](const char* own, const char* ofOthers) {
            // Puts the contents of the chest itself, in a list of one, next to those of the chests
            // found inside. With contents A, and B in a chest 7, the result is
            // `{"59032":[A],"7":B}`. Awards and limits are built alike, so that they match by
            // chest id.
            Value chests = Value::map({{"59032", Value::list({answer[own]})}});
            for (const auto& [chest, contents] : answer[ofOthers].entries())
                chests.set(chest, contents);
            return chests;
        };
        ownPlayer().isAwardWeekly = true;
        openBoxShowAwards(Value::map({{"boxAwards", withOthers("awards", "boxAwards")},
                                      {"boxAwardLimit", withOthers("awardLimit", "boxAwardLimit")}}));
    };
    post(ACT_GET_ACTIVE_BOX, Value::map(), {.apply = take, .reply = done, .isAlertPiao = true});
}

void RpcCode::openPackItem(int64_t itemId, Reply done)
{
    // Goes straight to `Http::post`, past the local `post`: opening a pack does not have the city
    // fetched again, and a text in the answer is not shown from here.
    Http::post(ACT_PACK_OPEN_CODE, Value::map({{"itemId", itemId}}),
               {.apply = [itemId](const Value&) { ownPlayer().setItemsOld(itemId); }, .reply = done});
}

void RpcCode::onFragnentSynthesis(int64_t itemId, int64_t count, Reply done)
{
    const auto take = [itemId](const Value&) {
        dispatchEvent(GameEvent::EVENT_SHOP_BUY_SUCCESS);
        ownPlayer().setItemsOld(itemId);
    };
    post(ACT_FRAGMENT_SYNTHESIS_CODE, Value::map({{"itemId", itemId}, {"num", count}}),
         {.apply = take, .reply = done, .isAlertPiao = true});
}

} // namespace qv
