/*
 * Carries the requests of a fight to the server and turns the answers into battles, changes of the
 * player's record or callbacks. A search leads either straight to `goToFight` or, for a robot,
 * first through a second request for its army; both end in `openAfter`, which enters the fight
 * scene with a `setFightWorld`. The end of a battle and its replay go through the outbox instead
 * of a plain request. While the outbox still holds an `ACT_END`, `whyNoBattle` gives a reason and
 * a search is refused, so the next battle waits for the last one to be told.
 */
#include "client/battle/rpc_fight.h"

#include "base/codec.h"
#include "client/battle/models/set_fight_world.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/outbox.h"
#include "client/channel/question.h"
#include "client/channel/renewal.h"
#include "client/guild/models/country_new_need_model.h"
#include "client/kit/network_sign.h"
#include "client/modes/models/hero_town_model.h"
#include "client/modes/rpc_modes.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"
#include "client/tables/config_settings.h"

#include <algorithm>

namespace qv
{

namespace
{

constexpr size_t largestReplay = 16'000'000; // bytes of JSON

/// By the player's record alone.
struct FreeSearch {
    // Kept in the session: `takeFreeSearch` writes it and `searchPrice` reads it.
    bool isOffered = false;
};

/// For `onlyIf`: an answer that is no success may be the key of a text.
bool succeededOrSaysWhy(const Value& answer)
{
    // A refusal that is a text is used as the tip's key itself; anything else, such as a map,
    // falls back to the general "no opponent" tip.
    if (!RpcCode::succeeded(answer))
        TipLayer::playErrorCode(answer.isText() ? answer : "fight_no_opponent");
    return RpcCode::succeeded(answer);
}

// Covers the ends that bring no result. Once a result is there, the reply handler decides and
// calls `giveUp` itself, so `onFail` does not run for both.
Http::OnEnd unlessAnswered(Callback<> onFail)
{
    return withSession([onFail](Http::End end) {
        if (end != Http::End::Result)
            onFail();
    });
}

void giveUp(const Callback<>& onFail)
{
    TipLayer::playErrorCode("fight_no_opponent");
    onFail();
}

/// The wait ends with the scene, and the battle with it.
void openAfter(double seconds, std::shared_ptr<setFightWorld> setup)
{
    // The lambda holds a share of `setup`, which keeps it alive after the caller has returned and
    // until the delay is over.
    delayCallBack(getRunningScene(), seconds, [setup] { app()->enterQvFightScene({.setup = setup}); });
}

// The search names a robot only by its uid, so its army takes a second request before the battle
// can open.
void attackRobot(const std::string& uid, const Callback<>& onFail)
{
    const auto open = [uid, onFail](const Value& answer) {
        // An answer without an army still ends as a result, for which `unlessAnswered` stays
        // silent. So `onFail` has to be reached from here.
        if (!answer["army"].isMap())
            return giveUp(onFail);
        Opponent robot = readArmyOpponent(answer["army"], uid);
        robot.isRobot = true;
        openAfter(0.1, std::make_shared<setFightWorld>(TYPE_OCCUPY, std::move(robot)));
    };
    RpcCode::onRequestTrainingMathineDateHandle(uid, withSession(open), unlessAnswered(onFail));
}

// Takes over only the fields that the answer holds; a missing one leaves the player's value as it
// was instead of resetting it to 0.
void takeVerdict(const Value& answer)
{
    GameUser& me = ownPlayer();
    if (answer.has("slaveInfo"))
        me.setSlave(answer["slaveInfo"]);
    // Only the presence of `awards` counts here: it makes the player check his buffs, and the
    // awards themselves are not read.
    if (answer.has("awards"))
        me.checkBuff();
    if (answer.has("trophy_num"))
        me.setTrophy(checkint(answer["trophy_num"]));
    if (answer.has("hero_trophy"))
        me.setHeroTrophyes(answer["hero_trophy"]);
    if (answer.has("sociaty_gift_trophy_num"))
        CountryNewNeedModel::getInstance().setDailyTrophy(checkint(answer["sociaty_gift_trophy_num"]));
}

} // namespace

// --- opponents -------------------------------------------------------------------------------------------

int64_t RpcCode::searchPrice(bool isArmy)
{
    // The free offer never covers an army search: with `isArmy` set the price comes from the
    // trophy table even while `isOffered` is true.
    const bool isFree = !isArmy && session().get<FreeSearch>().isOffered;
    return isFree ? 0 : ConfigHelp::getCageMatchingSpend(ownPlayer().getTropyNum());
}

void RpcCode::takeFreeSearch(const Value& record)
{
    const bool isOffered = record["free_search"].toInt() == 1;
    // The order of the two tests matters: a partial record without `free_search` must not reach
    // the exchange, which would clear the offer. The exchange stores the new value and returns the
    // old one, so the event goes out only on a change. If 1 arrives twice, the first dispatches
    // and the second is silent.
    if (record.has("free_search") &&
        std::exchange(session().get<FreeSearch>().isOffered, isOffered) != isOffered)
        GameEvent::dispatchEvent(GameEvent::EVENT_FREE_SEARCH_CHANGE);
}

std::string RpcCode::whyNoBattle()
{
    // The missing connection is named first, even if the outbox also holds an untold end.
    return isNetworkSignShown()      ? ConfigHelp::getTipStr("battle_needs_server")
           : outbox().holds(ACT_END) ? ConfigHelp::getTipStr("battle_end_untold")
                                     : "";
}

void RpcCode::onRequestSearchSlaveHandle(Reply found, bool isArmy, OnEnd onEnd)
{
    // No request is made and `found` never runs; `onEnd` gets `Refused`, which `unlessAnswered`
    // turns into the caller's `onFail`.
    if (outbox().holds(ACT_END)) { // the server would take that battle for lost
        TipLayer::code("battle_end_untold");
        return onEnd(Http::End::Refused);
    }
    Http::post(ACT_SEARCH_SLAVE_CODE, isArmy ? Value::map({{"isArmy", 1}}) : Value::map(),
               {.onlyIf = succeededOrSaysWhy,
                .reply = found,
                .onEnd = onEnd,
                .showLoading = false, // whoever searches shows an overlay of his own
                .tellsLoss = true});
}

void RpcCode::onFightOccupyHandle(Callback<> onFound, Callback<> onFail)
{
    // `onFound` runs for any accepted answer, before it is clear whether a battle can open, so
    // `onFail` may still follow it. A robot must pass both tests of `isRobot` and is looked at
    // first, because its army has yet to be fetched. For a player the records are copied into the
    // delayed call, as it runs after this handler has returned.
    const auto found = [onFound, onFail](const Value& answer) {
        onFound();
        if (answer.has("oppUid") && answer["isRobot"].toBool() && answer["isRobot"] != 0)
            attackRobot(answer["oppUid"].toText(), onFail);
        else if (answer.has("oppUid") && answer["army"][0].isMap())
            delayCallBack(getRunningScene(), 0.1, [records = answer["army"]] { goToFight(records); });
        else
            giveUp(onFail);
    };
    onRequestSearchSlaveHandle(withSession(found), false, unlessAnswered(onFail));
}

void RpcCode::goToFight(const Value& records, bool isRevenge, const std::string& reportId)
{
    // Only the first record is used. There is no `onFail` to pass on here, so a list without a
    // usable first entry ends with the tip alone.
    if (!records[0].isMap())
        return giveUp({});
    const auto setup = std::make_shared<setFightWorld>(TYPE_OCCUPY, readPlayerOpponent(records[0]));
    setup->isRevenge = isRevenge;
    // Without a report id the setup keeps its own default.
    if (!reportId.empty())
        setup->report_id = reportId;
    openAfter(0.03, setup);
}

void RpcCode::onRequestRevengeBatleHandle(const std::string& reportId)
{
    // `oppPlayer` is handed on as a list, since `goToFight` takes its first entry. The report id
    // travels along to mark the battle as the revenge for that report.
    const auto found = [reportId](const Value& answer) { goToFight(answer["oppPlayer"], true, reportId); };
    Http::ask(ACT_REVENGE_BATTLE, Value::map({{"id", reportId}}),
              {.onlyIf = succeeded, .reply = withSession(found)});
}

void RpcCode::onRequestTrainingMathineDateHandle(const std::string& uid, Reply done, OnEnd onEnd)
{
    Http::post(ACT_TRAINING_MATHINE_DATE_CODE, Value::map({{"uid", uid}}),
               {.reply = done, .onEnd = onEnd, .showLoading = false, .tellsLoss = true});
}

void RpcCode::onOccupyPushService()
{
    // Nobody waits for the answer, so no loading overlay is shown.
    Http::post(ACT_OCCUPY_PUSH_SERVICE, Value::map(), {.showLoading = false});
}

// --- a battle --------------------------------------------------------------------------------------------

void RpcCode::startBattleHandle(const Value& report, Reply started, OnError refused, OnEnd onEnd)
{
    // An arena battle is not announced to the server here. The caller gets a fixed id and then the
    // end, within this very call, so whatever its callbacks use must be ready before it calls.
    if (report["status"] == TYPE_ARENA) {
        started("pvp_start");
        return onEnd(Http::End::Result);
    }
    Http::post(ACT_START, report, {.reply = started, .onError = refused, .onEnd = onEnd, .tellsLoss = false});
}

void RpcCode::onBattleingRpcHandle(const Value& armyLoss, const std::string& battleId, OnEnd onEnd)
{
    // There is no reply handler: the caller learns only through `onEnd` how the request went.
    Http::post(ACT_BATTLEING_CODE, Value::map({{"army_loss", armyLoss}, {"battle_id", battleId}}),
               {.onEnd = onEnd, .showLoading = false});
}

void RpcCode::endBattleHandle(const Value& report, const Value& about, Reply judged, OnError refused,
                              int battleType, OnEnd onEnd)
{
    // Only a won battle of the occupy type counts as a conquest.
    const bool isConquest = battleType == TYPE_OCCUPY && report["result"].toBool();
    // Counted from now: the deltas of the answer may have raised it already.
    const int64_t conquests = ownPlayer().getDeductNumRaw() + 1;
    const auto apply = [=](const Value& answer) {
        takeVerdict(answer);
        if (battleType == TYPE_HERO_TOWER && answer.has("trial_coin"))
            HeroTownModel::getInstance().addHeroTownTrialCoin(checkint(answer["trial_coin"]));
        // Sets a fixed number instead of adding one. With 7 conquests before, `conquests` is 8; if
        // the answer's deltas have already raised the count to 8, it stays 8 and does not become
        // 9.
        if (isConquest)
            ownPlayer().setDeductNum(conquests);
    };
    std::vector<Http::Fetch> changes;
    if (battleType == TYPE_HERO_TOWER)
        changes = {renewHeroTown};
    // This entry is what `outbox().holds(ACT_END)` finds, and it blocks new searches for as long
    // as it is held.
    outbox().tell(ACT_END, report, about,
                  {.apply = apply, .changes = changes, .reply = judged, .onError = refused, .onEnd = onEnd});
}

// --- replays ---------------------------------------------------------------------------------------------

std::string RpcCode::encodeReplay(const Value& replay)
{
    // Base64 may contain `+`, `/` and `=`, which have a meaning of their own in a form, so the URL
    // encoding must come last. `decodeReplay` does not undo that step and cannot simply be given
    // this text.
    return urlEncode(base64Encode(zlibDeflate(writeJson(replay))));
}

Result<Value> RpcCode::decodeReplay(std::string_view battleRecord)
{
    const Result<std::string> stream = base64Decode(battleRecord);
    if (!stream)
        return stream.failure();
    // A short deflated stream can unfold into a text many times its size. The limit applies to the
    // inflated bytes, before any of them are parsed.
    const Result<std::string> json = zlibInflate(*stream, largestReplay);
    if (!json)
        return json.failure();
    return parseJson(*json);
}

void RpcCode::saveReplayBattleData(const std::string& battleId, const std::string& oppUid,
                                   const std::string& battleRecord, Reply done)
{
    // `battleRecord` must already have gone through `encodeReplay`; it is sent as it stands.
    outbox().tell(ACT_SAVE_REPLAY_BATTLE_DATA,
                  Value::map({{"battleId", battleId}, {"battleRecord", battleRecord}, {"oppUid", oppUid}}),
                  {}, {.reply = done});
}

void RpcCode::saveLateReplay(Value replay, const Value& answer)
{
    if (!replay.isMap())
        return;
    // The result is copied out, given the server's answer as `service` and set back. This has to
    // be done before the encoding below, or the saved replay would lack the verdict.
    Value end = replay["resultData"];
    end.set("service", answer);
    replay.set("resultData", end);
    saveReplayBattleData(end["battleId"].toText(), replay["baseInfo"]["def"]["uid"].toText(),
                         encodeReplay(replay));
}

void RpcCode::getReplayBattleData(const std::string& battleId, Reply done)
{
    if (battleId.empty())
        return;
    // `done` runs only if there is a record; otherwise the player sees a tip and the caller hears
    // nothing.
    const auto fetched = [done](const Value& answer) {
        if (answer.has("battleRecord"))
            done(answer["battleRecord"]);
        else
            TipLayer::playErrorCode("replay_unavailable");
    };
    Http::ask(ACT_GET_REPLAY_BATTLE_DATA, Value::map({{"battleId", battleId}}),
              {.reply = withSession(fetched)});
}

// --- activities ------------------------------------------------------------------------------------------

void RpcCode::getActiveBattleData(const std::string& activityType, int64_t tid, Reply done)
{
    // The test keeps answers without `army` from the reply, so `done` is not handed a missing
    // value.
    Http::ask(ACT_GET_ACTIVE_BATTLE_DATA, Value::map({{"activity_type", activityType}, {"tid", tid}}),
              {.onlyIf = [](const Value& answer) { return answer.has("army"); },
               .reply = withSession([done](const Value& answer) { done(answer["army"]); })});
}

void RpcCode::getTimeLimitedCombat(Reply done)
{
    Http::ask(ACT_TIME_LIMITED_COMBAT, Value::map(), {.reply = done});
}

void RpcCode::getTimeLimitedCombatInfo(const std::string& activityType, Reply done)
{
    Http::ask(ACT_TIME_LIMITED_COMBAT_INFO, Value::map({{"activity_type", activityType}}), {.reply = done});
}

// --- what the player has shared --------------------------------------------------------------------------

void RpcCode::onResultShareSuccess()
{
    Http::post(ACT_RESULT_SHARE_SUCCESS_CODE, Value::map(), {.showLoading = false});
}

} // namespace qv
