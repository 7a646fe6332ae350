#pragma once

#include "client/channel/rpc_code.h"
#include "client/rules/map_id.h"

#include <optional>
#include <vector>

namespace qv::GameEvent
{
/// After a refused or lost command, the own record has taken buildings, layouts, land and chests anew from
/// the server: the map shows them afresh.
inline constexpr std::string_view EVENT_CITY_RELOADED = "EVENT_CITY_RELOADED";
} // namespace qv::GameEvent

/// The city and its economy. Each command writes its answer into the own record itself. `done` runs only on
/// success, `onEnd` on every end.
namespace qv::RpcCode
{

// --- what stands where -----------------------------------------------------------------------------------
struct MapChanges {
    struct New {
        int64_t id; // of its row in "build"
        int tileX, tileY;
    };
    struct Move {
        MapId bid;
        int tileX, tileY;
    };
    std::vector<New> buildItems;
    std::vector<Move> moveItems;
    std::vector<MapId> sellItems;
};
/// Buys, moves and sells. What the answer lists in `buyItemsResult` (rows), `moveItemsResult` and
/// `sellItemsResult` is then in the record's buildings, layout and stock; the map only has to show it.
void saveMap(const MapChanges& changes, Reply done, Http::OnEnd onEnd = {});

/// Layouts 1 to 3. `places`: [x, y] by map id. Each raises GAME_QV_CUSTOM_CITY_CHANGE when it succeeds.
void onSaveCustomCityCode(int layout, const Value& places, Reply done, Http::OnEnd onEnd = {});
void onCopyCustomCityCode(int from, int to, Reply done, Http::OnEnd onEnd = {});
void onUseCustomCityCode(int layout, Reply done, Http::OnEnd onEnd = {});

// --- workers ---------------------------------------------------------------------------------------------
void onBuildUpdateHandle(const MapId& building, Reply done, Http::OnEnd onEnd = {});
void onRequestExtendLandHandle(int64_t landId, Reply done);
/// Finishes the work on a building for diamonds; without one the work that ends first.
void cleanOneWorkLine(const MapId& building, Reply done);
/// One hourglass for all of them.
void onWorkerLineSpeed(Reply done);
void buyWorker(Reply done);

/// Sets a worker to a chest at the edge of the map.
void openMapBox(int64_t treasureId, Reply done);
/// Likewise for the chest of a plot. One that is opened for diamonds is gone at once:
/// EVENT_QV_CITY_MAP_BOX_LIST_LOST_CODE then has its `awards` beside its `bid`, and no countdown is to wait
/// for.
void openLandBox(const MapId& chest, Reply done);

// --- production; the gains of a harvest raise no events, since they fly to the HUD -----------------------
/// The answer's `awards` hold [thing, count, experience] for each building that the server has emptied.
void rpcBuildHarvest(const MapId& building, Reply done, Http::OnEnd onEnd = {});
/// From a workshop's window: shows what was made. `isAll`: also from the others of its kind.
void onDeliveryNew(const MapId& workshop, std::optional<bool> isAll, Reply done);
void onItemMakeStart(const MapId& workshop, int64_t itemId, int64_t count, Reply done);
/// `count`: the new total with what is finished when it adds, the new queue when it takes away.
void onItemMakeChangeNum(const MapId& workshop, int64_t count, Reply done);
/// Of a mine, sawmill, workshop or barracks, for diamonds or an hourglass. `done` gets the rows by map id.
void onRequestSpeedIncreaseHandle(const MapId& building, bool isAll, Reply done, bool isSandglass = false);

// --- what waits to be taken ------------------------------------------------------------------------------
/// The keys that the defence has produced.
void onYeeldKeyCode(Reply done);
void onOpenDefKeyboxCode(Reply done);
/// Opens the chest of the week before the player's eyes.
void receiveActiveBox(Reply done);
/// He has looked at it: it is no longer new.
void openPackItem(int64_t itemId, Reply done = {});
void onFragnentSynthesis(int64_t itemId, int64_t count, Reply done);

} // namespace qv::RpcCode
