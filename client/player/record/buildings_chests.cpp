/*
 * A chest lives twice: as the server's row in box_list_ and as a model among the buildings, under
 * a map id made of BoxBuildId and its treasure id. Setting a chest updates both at once, while
 * losing one erases only the row and announces it, leaving the model to the listener.
 */
#include "client/player/record/buildings.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/events/game_event_names.h"
#include "client/runtime/values/records.h"
#include "client/tables/item_ids.h"

namespace qv::record
{

Value Buildings::getMapBoxByTreasureId(int64_t treasureId) const { return entryOr(box_list_, treasureId); }

void Buildings::createMapBox(const Value& mapBox)
{
    // The models stay behind, but without a row they no longer count as known, so each chest below
    // gets a new one.
    box_list_.clear();
    for (const auto& [id, row] : entriesOf(mapBox["box_list"]))
        setMapBoxByIndexID(checkint(id), row);
}

void Buildings::setMapBox(const Value& mapBox)
{
    for (const auto& [id, row] : entriesOf(mapBox.has("box_list") ? mapBox["box_list"] : mapBox)) {
        if (!isTableAndNums(row))
            lostMapBox(id); // a plot's chest goes by its map id
        else if (checkint(id) > 0)
            setMapBoxByIndexID(checkint(id), row);
    }
    // Once for the whole list, after the last row; createMapBox() does not announce.
    announce(GameEvent::EVENT_QV_CITY_MAP_BOX_LIST_CHANGE);
}

void Buildings::setMapBoxByIndexID(int64_t treasureId, const Value& row)
{
    // A chest that has gone may still be among the buildings; a new one in its place has other contents.
    const MapId id(BoxBuildId, treasureId);
    // This must be asked before the row is stored, since afterwards every chest would seem known.
    const Building known = box_list_.contains(treasureId) ? getBuildByBid(id) : nullptr;
    box_list_[treasureId] = row;
    // These three fields are set on top of the row that was sent; box_list_ keeps it without them.
    Value chest = readMap(row);
    chest.set("cid", BoxBuildId);
    chest.set("map_id", id.value());
    chest.set("treasureId", treasureId);
    if (known)
        known->onUpdata(chest);
    else
        buildings[id] = std::make_shared<BuildItemModel>(chest);
}

void Buildings::lostMapBox(const Value& id)
{
    box_list_.erase(checkint(id));
    // The id may be a treasure id or a plot's map id, so both are tried, and the key in the event
    // tells the listener which one matched.
    if (buildings.contains(MapId(BoxBuildId, id)))
        announce(GameEvent::EVENT_QV_CITY_MAP_BOX_LIST_LOST_CODE, Value::map({{"treasureId", id}}));
    if (buildings.contains(MapId(id.toText())))
        announce(GameEvent::EVENT_QV_CITY_MAP_BOX_LIST_LOST_CODE, Value::map({{"bid", id}}));
}

} // namespace qv::record
