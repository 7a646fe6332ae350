/*
 * Sends the commands about slaves and stolen soldiers, and writes the answers into the players'
 * records. slaveGuideSign() changes the own record before it posts; the others change records from
 * the answer, or only hand it to the caller's `done`.
 */
#include "client/channel/rpc_slaves.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/channel/rpc_change.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/values/records.h"
#include "client/tables/config_items.h"

namespace qv
{

void RpcCode::onRequestsetSlaveGetRewardAlertHandle()
{
    const auto silenced = [](const Value& answer) { ownPlayer().setPlayerSlaveData(answer); };
    Http::post(ACT_SET_SLAVE_GETREWARD_ALERT_CODE, Value::map({{"today_alert", 1}}),
               {.onlyIf = succeeded, .apply = silenced});
}

void RpcCode::slaveGuideSign(int64_t sign, int64_t value)
{
    ownPlayer().setGuideSign(sign, value);
    Http::post(ACT_SLAVE_GUIDE_SIGN, Value::map({{"step", sign}, {"info", value}}), {.showLoading = false});
}

void RpcCode::onRequestSlaveCheceHandle()
{
    const auto checked = [](const Value& cages) {
        ownPlayer().setSlave(cages);
        ownPlayer().checkBuff();
    };
    // Cages come as a list or as a map. A map that has `ret` is not taken for cages, so it must
    // not reach setSlave().
    const auto areCages = [](const Value& answer) {
        return answer.isList() || (answer.isMap() && !answer.has("ret"));
    };
    Http::ask(ACT_SLAVE_CHECK_CODE, {}, {.onlyIf = areCages, .apply = checked});
}

void RpcCode::onStealSoldierCode(const std::string& uid, int64_t soldierId, Reply done)
{
    const auto stolen = [uid, soldierId](const Value& answer) {
        // The visited player may be unknown here, and then only the own figure below is taken.
        // With 5 in `awards` for this kind and a population of 2 for each soldier, the victim's
        // figure grows by 10.
        if (const std::shared_ptr<GameUser> victim = playerOf(uid))
            victim->stolen_soldiers_population +=
                figureOf(answer["awards"][concat(soldierId)]) * ConfigHelp::getSoliderPopulation(soldierId);
        takeIfGiven(ownPlayer().steal_soldiers_population, answer["steal_soldiers_population"]);
        // Raised after both figures have changed, so listeners that read them find the new ones.
        if (answer["soldier_stealing"] == 0)
            GameEvent::dispatchEvent(GameEvent::GAME_QV_STEAL_AWAY_SOLDIERS, Value::map({{"uid", uid}}));
    };
    Http::post(ACT_STEAL_SOLDIER_CODE, Value::map({{"uid", uid}, {"sid", soldierId}}),
               {.apply = stolen, .changes = {renewFriends}, .reply = done});
}

void RpcCode::onRequestAttackerDateHandle(Reply done)
{
    Http::ask(ACT_ATTACKER_DATE_CODE, {}, {.reply = done, .showLoading = false});
}

} // namespace qv
