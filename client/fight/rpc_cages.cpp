/*
 * Sends the player's requests about his slaves, his own freedom and the key chest, and writes the
 * answers into his model. Each request names a function that takes over the data and hands the
 * caller's reply along with it. The functions that take cages finish with checkBuff, since who
 * holds whom has changed. Texts for refusals and windows for rewards are shown from here, so
 * callers need not do it.
 */
#include "client/fight/rpc_cages.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/rewards/reward_view.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"

namespace qv
{

namespace
{

/// For `onlyIf`: an answer that is no success may be the key of a text.
bool succeededOrSaysWhy(const Value& answer)
{
    // A refusal that is a text is passed on as the key of its message; one of another kind shows
    // the general cage_refused.
    if (!RpcCode::succeeded(answer))
        TipLayer::playErrorCode(answer.isText() ? answer : "cage_refused");
    return RpcCode::succeeded(answer);
}

/// A slave works no longer, and his guards are home.
void takeCages(const Value& cages, const Value& soldiers)
{
    GameUser& me = ownPlayer();
    // A part that the answer lacks leaves the model as it was. takeReward relies on this when it
    // passes no soldiers.
    if (!soldiers.isNone())
        me.setSoldiers(soldiers);
    if (!cages.isNone())
        me.setSlave(cages);
    me.checkBuff();
}

void tellLimitsReached()
{
    using ConfigHelp::getTipStr;
    // It only informs, so there is a single button and nothing to decide.
    AlertYesNo::create(
        {.msg = getTipStr("cage_1015"), .isOnlySure = true, .ttf_title = getTipStr("cage_1014")});
}

void takeReward(const Value& answer)
{
    takeCages(answer["data"]["slave"], {});
    ownPlayer().setPlayerSlaveData(answer["data"]);
    // The cages are up to date by now; without awards there is just nothing to show.
    if (!answer.has("awards"))
        return;
    RewardView::Options options{.limits = answer["awardLimit"]};
    // Waits until the reward window is closed, so that the two do not lie over each other.
    if (answer["limit_alert"].toBool())
        options.onClosed = withSession(tellLimitsReached);
    RewardView::show(answer, options);
}

void takeFreedom(const Value& answer)
{
    // The request for ransom has no onlyIf, so a refusal is sorted out here, and silently; telling
    // the player is left to the caller's reply.
    if (!RpcCode::succeeded(answer))
        return;
    GameUser& me = ownPlayer();
    // A player who is his own owner is free.
    me.setOwnerId(me.getUid());
    me.checkBuff();
    me.setMySlave(answer["my_slave"]);
    // Sent last, so that whoever listens already finds the new owner and slave in the model.
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_MAIN_CITY_CHANGE, Value::map({{"uid", me.getUid()}}));
}

} // namespace

void RpcCode::onRequestSlaveSpeedFinishHandle(const std::string& uid, Reply done, bool isGuide)
{
    Value data = Value::map({{"uid", uid}});
    // The key is left out entirely for an ordinary finish, rather than sent as 0.
    if (isGuide)
        data.set("isGuide", 1);
    const auto finished = [](const Value& answer) { takeCages(answer["slaveInfo"], answer["soldiers"]); };
    Http::post(ACT_SLAVE_SPEED_FINISH_CODE, data,
               {.onlyIf = succeededOrSaysWhy, .apply = finished, .reply = done});
}

void RpcCode::onRequestSlaveReleaseHandle(const std::string& uid, Reply done)
{
    const auto released = [](const Value& answer) { takeCages(answer["slave_info"], answer["soldiers"]); };
    Http::post(ACT_SLAVE_RELEASE_CODE, Value::map({{"uid", uid}}),
               {.onlyIf = succeededOrSaysWhy, .apply = released, .reply = done});
}

void RpcCode::onRequestSlaveGetRewardHandle(int64_t cageId, Reply done)
{
    // Takes the number of the cage, unlike finishing and releasing, which name the slave by his
    // uid.
    Http::post(ACT_SLAVE_GETREWARD_CODE, Value::map({{"cage_id", cageId}}),
               {.onlyIf = succeededOrSaysWhy, .apply = takeReward, .reply = done, .isAlertPiao = true});
}

void RpcCode::onRequestSlaveRansomHandle(Reply answered)
{
    Http::post(ACT_SLAVE_RANSOM_CODE, Value::map(), {.apply = takeFreedom, .reply = answered});
}

void RpcCode::onGetSlaveBoxCode(Reply done, OnEnd onEnd)
{
    const auto take = [](const Value& answer) {
        ownPlayer().setSlaveBox(answer["slave_box"]);
        // Not every answer names the keys; without this check, one that does not would overwrite
        // the number he holds.
        if (answer["slave_box"].has("box_key"))
            ownPlayer().setBoxKey(checkint(answer["slave_box"]["box_key"]));
    };
    // Runs on the clock as well as on a tap, so it shows no loading sign. An answer without
    // slave_box is not taken over, and `onEnd` is passed along for a caller who must know when the
    // request is over, as for a new try.
    Http::ask(ACT_GET_SLAVE_BOX_CODE, Value::map(),
              {.onlyIf = [](const Value& answer) { return answer.has("slave_box"); },
               .apply = take,
               .reply = done,
               .onEnd = onEnd,
               .showLoading = false});
}

void RpcCode::onOpenSlaveBoxCode(int64_t count, Reply done)
{
    Http::post(ACT_OPEN_SLAVE_BOX_CODE, Value::map({{"count", count}}),
               {.apply = showAwardsAndBoxAwards, .reply = done, .isAlertPiao = true});
}

} // namespace qv
