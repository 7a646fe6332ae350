/*
 * Writes what the server pushes into the player's own record. Each handler checks the shape of its
 * data, changes ownPlayer() and, where screens must know, raises an event afterwards. Values of
 * chests also go to chestFinds(), which holds awards apart from the record. The table at the end
 * registers all of them as data callbacks, which run before the views' callbacks for the same
 * push.
 */
#include "client/channel/pushes.h"
#include "client/channel/socket_model.h"
#include "client/player/chest_finds.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/tables/item_ids.h"

namespace qv
{

using GameEvent::dispatchEvent;

namespace
{

void memberStateChanged(const Value& data)
{
    // The pair is [member, state]: [1002, 2] gives member 1002 the state 2. Without a member
    // nothing is changed.
    if (!data[0].isNone())
        ownPlayer().setCountryMemberState(data[0], checkint(data[1]));
}

void soldiersCounted(const Value& counts)
{
    if (!counts.isMap() && !counts.isList()) // no soldiers at all may come as an empty list
        return;
    // Stored before the event is raised, so a listener that reads the counts gets the new ones.
    ownPlayer().setSoldiers(counts);
    dispatchEvent(GameEvent::EVENT_UPDATA_SOLDIER_NUMS_STATE);
}

void tutorialSoldiersCounted(const Value& counts)
{
    // Outside the tutorial the counts are dropped, not kept for later.
    if (tutorial().isInGuide())
        ownPlayer().setGuideSoldiers(counts);
}

void seasonOver(const Value& data)
{
    const Value& trophies = data["activity_over"]; // [before, after]
    // From [250, 90] the 90 becomes the trophy count and the whole pair is kept in seasonReset.
    // Without a second value neither changes and no event is raised.
    if (trophies[1].isNone())
        return;
    ownPlayer().seasonReset = trophies;
    ownPlayer().setTrophy(checkint(trophies[1]));
    dispatchEvent(GameEvent::GAME_QV_SEASON_RESET);
}

/// The map lets them fly from the chest when it goes. One that opened before the city was loaded is not
/// there.
void putAwardsIntoChests(const Value& push, bool isOnPlot)
{
    for (const Value::Entry& chest : push["baseData"]["map_box"].entries()) {
        // On a plot the key is the whole map id; in the city it is only the second part, so key
        // 101 becomes BoxBuildId with 101.
        const MapId id = isOnPlot ? MapId(chest.key) : MapId(BoxBuildId, chest.key);
        // A chest that already has an entry still counts as present when its building is gone; its
        // awards are then replaced by the newer ones.
        if (ownPlayer().getBuildByBid(id) || chestFinds().opening.contains(id))
            chestFinds().opening[id] = push["data"];
        else
            chestFinds().unseen.push(push["data"]);
    }
}

void baseValuesChanged(const Value& push)
{
    const std::string_view type = push["type"].textView();
    const bool isChest = type == "map_box" || type == "land_box";
    const bool isShownAsReward = isChest || type == "land_award";
    // Comes before baseInfoUpdate, so the chests are looked up in the record as it was before this
    // push.
    if (isChest)
        putAwardsIntoChests(push, type == "land_box");
    // The mark is set on a local value, since the push itself is const.
    if (Value base = push["baseData"]; base.isMap()) {
        if (isShownAsReward)
            base.set("isAlertPiao", true);
        ownPlayer().baseInfoUpdate(base);
    }
    // With data [1] the type "level" sets levelAwards to [1]; "land_award" with the same data
    // leaves it alone.
    if (!isShownAsReward && push.has("data"))
        ownPlayer().levelAwards = push["data"];
}

void landBoxAppeared(const Value& data)
{
    if (const Value& action = data["building"]["action"]; action.has("landId"))
        ownPlayer().addIsPushLandBox(checkint(action["landId"]));
}

void maintenanceAnnounced(const Value& data)
{
    // An empty map does not wipe an announcement that is already stored.
    if (data.isMap() && !data.empty())
        ownPlayer().server_maintain = data;
}

void onlineTimeCounted(const Value& data)
{
    // Time and notice are independent: [11000, 2] sets the time and raises the warning, and a
    // missing time still lets the notice through.
    if (!data[0].isNone())
        ownPlayer().setOnLineTime(checkint(data[0]));
    const int64_t notice = checkint(data[1]);
    if (notice == 1 || notice == 2)
        dispatchEvent(GameEvent::Event_QV_ANTI_ADDICTION_WARNING_TIP, Value::map({{"notice_type", notice}}));
    else if (notice == 3)
        dispatchEvent(SocketModel::YOUNG_PEOPLE_TIME_OUT);
}

void deltasCame(const Value& deltas) { ownPlayer().update(deltas); }

} // namespace

void registerRecordPushes(SocketModel& model)
{
    constexpr std::pair<int, void (*)(const Value&)> handlers[] = {
        {PushId::guildMemberState, memberStateChanged},
        {PushId::soldiers, soldiersCounted},
        {PushId::tutorialSoldiers, tutorialSoldiersCounted},
        {PushId::deltas, deltasCame},
        {PushId::seasonOver, seasonOver},
        {PushId::baseValues, baseValuesChanged},
        {PushId::landBox, landBoxAppeared},
        {PushId::maintenance, maintenanceAnnounced},
        {PushId::onlineTime, onlineTimeCounted},
    };
    for (const auto& [id, handler] : handlers)
        model.registerDataCallback(id, withSession(handler));
}

} // namespace qv
