#include "client/channel/rpc_city.h"

#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/city_map.h"
#include "client/runtime/navigation/own_buildings.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"

namespace qv
{

namespace
{

void workFinished(const Value& answer)
{
    Value fields = Value::map();
    for (const Value::Entry& row : answer["buildings"].entries())
        if (const MapId building(row.key); ownBuilding(building)) {
            fields.set("isCity", ConfigHelp::getItemConfig(building.buildingId())["buildtype"] == "city");
            cityMap().setWorkLineCleanStyle(building);
        }
    const Value& line = answer["removeWorkerLine"]; // [kind, id]
    if (line[0] == "land" || line[0] == "map_box")
        cityMap().setWorkLineCleanStyle({line[0] == "land" ? LandBuildId : BoxBuildId, checkint(line[1])});
    GameEvent::dispatchEvent(GameEvent::EVENT_CLEAN_ONE_WORK_LINE, fields);
}

} // namespace

void RpcCode::onRequestBuyCoinHandle(int64_t coin, Reply done)
{
    Http::post(ACT_BUY_COIN_CODE, Value::map({{"coin", coin}}), {.onlyIf = succeeded, .reply = done});
}

void RpcCode::onRequestBuyMoodForSoldiersHandle(int64_t wood, Reply done)
{
    Http::post(ACT_BUY_WOOD_CODE, Value::map({{"wood", wood}}), {.onlyIf = succeeded, .reply = done});
}

void RpcCode::cleanOneWorkLine(const MapId& building, Reply done)
{
    // The server knows plots and chests by their own numbers.
    const bool byNumber = building.buildingId() == LandBuildId || building.buildingId() == BoxBuildId;
    Value data = Value::map();
    data.set("bid", byNumber ? building.which() : building.value());
    Http::post(ACT_CLEAN_ONE_WORK_LINE_CODE, data,
               {.onlyIf = succeeded, .apply = workFinished, .reply = done});
}

} // namespace qv
