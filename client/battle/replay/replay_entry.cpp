/*
 * Opens a replay, from a battle's id or from a record already at hand. The way by id fetches the
 * record, decodes its text and hands it to watchReplay, which reads it into a replay, builds the
 * setup and enters the fight scene. If decoding or reading fails, refuse logs the reason and shows
 * the player a tip, and no scene is entered.
 */
#include "base/log.h"
#include "base/text.h"
#include "client/battle/battle.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/rpc_fight.h"
#include "client/battle/rules/replay/replay.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/start/app.h"

namespace qv
{

namespace
{

void refuse(const std::string& why)
{
    logInfo(concat("no replay: ", why));
    TipLayer::playErrorCode("replay_unavailable");
}

Opponent defenderOf(const battle::Replay& replay)
{
    const battle::Party& party = replay.defender.party;
    return {.uid = party.uid,
            .name = party.name,
            .level = party.level,
            .nation_id = party.nationId,
            .cityHp = party.hp,
            .mySociatyID = party.sociatyID,
            .sociatyName = party.sociatyName};
}

} // namespace

void onReplayHandle(const std::string& battleId)
{
    const auto fetched = [](const Value& battleRecord) {
        if (const Result<Value> record = RpcCode::decodeReplay(battleRecord.textView()))
            watchReplay(*record);
        else
            refuse(record.error());
    };
    RpcCode::getReplayBattleData(battleId, {getRunningScene(), fetched});
}

void watchReplay(const Value& record)
{
    Result<battle::Replay> replay = battle::readReplay(record);
    if (!replay)
        return refuse(replay.error());
    const auto setup = std::make_shared<setFightWorld>(TYPE_REPLAY, defenderOf(*replay));
    setup->setMapId(replay->map_id);
    // Has to come after the defender and the map id are read, since the move takes the contents
    // out of the local replay.
    setup->replayData = std::make_shared<battle::Replay>(std::move(*replay));
    app()->enterQvFightScene({.setup = setup, .tag = "replay"});
}

} // namespace qv
