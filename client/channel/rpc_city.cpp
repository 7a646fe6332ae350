#include "client/channel/rpc_city.h"

#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/city_map.h"
#include "client/tables/item_ids.h"

namespace qv
{

namespace
{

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
    if (line[0] == "land" || line[0] == "map_box")
        cityMap().setWorkLineCleanStyle({line[0] == "land" ? LandBuildId : BoxBuildId, checkint(line[1])});
    GameEvent::dispatchEvent(GameEvent::EVENT_CLEAN_ONE_WORK_LINE, fields);
}

} // namespace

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
