/*
 * Sends the soldier commands and, once an answer is in, brings the player's record up to date
 * before the caller's `done` is run. Raising a soldier changes the record only if the level is
 * still the old one. The infirmary commands differ in code and data but share one way of storing
 * the answer.
 */
#include "client/army/rpc_soldiers.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_change.h"
#include "client/player/game_user.h"

namespace qv
{

namespace
{

// The infirmary's state is replaced as a whole by the `data` of the answer. Without that key the
// record stays as it was, while `done` is still passed on.
void postToInfirmary(int command, const Value& data, RpcCode::Reply done)
{
    const auto take = [](const Value& answer) {
        if (answer.has("data"))
            ownPlayer().setMedicalBuildingAction(answer["data"]);
    };
    RpcCode::postChange(command, data, take, done);
}

} // namespace

void RpcCode::levelUpSolider(int64_t soldierId, const MapId& academy, Reply done)
{
    // The level is taken now, before the request. From 6, a delta may have made it 7 by the time
    // this runs, and a second step would give 8.
    const auto raised = [soldierId, level = ownPlayer().getSoldierLevel(soldierId)](const Value&) {
        GameUser& me = ownPlayer();
        if (me.getSoldierLevel(soldierId) == level) // else a delta has brought the new one
            me.soldierUpGrade(soldierId);
        if (!me.isGuideSignComplete(GameUser::SOLDIERUPLVGUIDESIGN))
            me.soldierUpLvIsGuide = true;
    };
    postChange(ACT_SOLDIER_UPGRADE_CODE, Value::map({{"sid", soldierId}, {"bid", academy.text()}}), raised,
               done);
}

void RpcCode::onChangeSoldiersHandle(const MapId& building, Reply done)
{
    const auto changed = [](const Value& answer) { // it holds for all of its kind
        // The entries are keyed by map id. Those for which the player has no building are skipped.
        for (const auto& [id, row] : answer["action"].entries())
            if (const auto model = ownPlayer().getBuildByBid(MapId(id)))
                model->setAction(row["action"]);
    };
    postChange(CHANGE_SOLDIERS_COOE, Value::map({{"bid", building.text()}}), changed, done);
}

void RpcCode::onRequestCureSolderHandle(const MapId& infirmary, Reply done)
{
    postToInfirmary(CURE_SOLDIER_BUILD_COOE, Value::map({{"bid", infirmary.text()}}), done);
}

void RpcCode::onRequestBeginCureSolderHandle(const Value& soldierList, Reply done)
{
    postToInfirmary(CURE_SOLDIER_BTN_COOE, Value::map({{"soldierList", soldierList}}), done);
}

void RpcCode::onRequestDeleteCureSolderHandle(const Value& soldierList, Reply done)
{
    postToInfirmary(CURE_SOLDIER_DELETE_COOE, Value::map({{"soldierList", soldierList}}), done);
}

void RpcCode::onRequestCureSolderSelfHandle(bool isAuto, Reply done)
{
    postToInfirmary(CURE_SOLDIER_SELF_COOE, Value::map({{"isAuto", isAuto ? 1 : 0}}), done);
}

} // namespace qv
