/*
 * Sends the requests of the training hall and brings their answers into the player's record or
 * onto the screen. What belongs to the record or is shown for every caller goes into apply, while
 * the caller's done is handed on as reply. The two requests that fetch data use Http::ask and
 * those that change something use Http::post. A chest's change is stored from box_data in the
 * answer, so callers need not work out the new state themselves.
 */
#include "client/fight/training/rpc_training.h"

#include "client/battle/models/set_fight_world.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/channel/rpc_guild.h"
#include "client/kit/rewards/purse_news.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"

namespace qv
{

namespace
{

void takeBoxes(const Value& answer) { ownPlayer().setTrainingBoxData(answer["box_data"]); }

Value slotData(int slot) { return Value::map({{"index", slot}}); }

} // namespace

void RpcCode::onRequestTrainingHallHandle(Reply done)
{
    const auto take = [](const Value& answer) { ownPlayer().setAllTrainingDate(answer); };
    Http::ask(ACT_TRAINING_HALL_CODE, Value::map(), {.apply = take, .reply = done, .showLoading = false});
}

void RpcCode::onRequestTrainingDateHandle(int64_t stage, Callback<> onFetched)
{
    const auto open = [stage, onFetched](const Value& answer) {
        // Without an army there is no battle. Returning here also skips onFetched, so a dialog
        // that waits for it to close itself stays open.
        if (!answer["army"].isMap())
            return TipLayer::code("battle_no_opponent");
        // The stage number serves as the opponent's id in text form, and the name is built from
        // the same text as the stage's title in its dialog.
        Opponent defenders = readArmyOpponent(answer["army"], concat(stage));
        defenders.name = formatText(ConfigHelp::getTipStr(3192), stage);
        const auto setup = std::make_shared<setFightWorld>(TYPE_TRAIN, std::move(defenders));
        // Called while the old scene is still the running one, so that the caller can tidy up
        // there before the fight scene is entered.
        onFetched();
        app()->enterQvFightScene({.setup = setup});
    };
    // The reply is tied to the scene that runs when the request is made, not to the one that runs
    // when the answer comes.
    Http::ask(ACT_TRAINING_DATE_CODE, Value::map({{"cid", stage}}), {.reply = {getRunningScene(), open}});
}

void RpcCode::onRequestTrainningBuyItemHandle(const std::vector<int64_t>& places, Reply done, OnEnd onEnd)
{
    // This request has no onlyIf, since its caller wants refusals as well; the test for success
    // therefore has to be made here.
    const auto tellRefusal = [](const Value& answer) {
        if (!succeeded(answer))
            TipLayer::playErrorCode(answer["msg"]);
    };
    Http::post(ACT_TRAIN_BUY_ITEMS,
               Value::map({{"items", Value::list(Value::Items(places.begin(), places.end()))}}),
               {.apply = tellRefusal, .reply = done, .onEnd = onEnd});
}

void RpcCode::onRequestTrainBoxUnlockHandle(int slot, Reply done, bool askHelp)
{
    const auto unlocked = [askHelp](const Value& answer) {
        constexpr int trainingChest = 3;
        takeBoxes(answer);
        // Asking the guild is a second request, sent only after the unlocking has succeeded. Its
        // own reply is empty, so done hears about the unlocking and not about the help.
        if (askHelp)
            onCountryApplyHelpHandle(trainingChest, {});
    };
    Http::post(ACT_TRAIN_BOX_UNLOCL, slotData(slot), {.onlyIf = succeeded, .apply = unlocked, .reply = done});
}

void RpcCode::onRequestTrainBoxCompleteHandle(int slot, Reply done)
{
    Http::post(ACT_TRAIN_BOX_COMPLETE, slotData(slot),
               {.onlyIf = succeeded, .apply = takeBoxes, .reply = done});
}

void RpcCode::onRequestTrainBoxRewardHandle(int slot, Reply done)
{
    const auto claimed = [](const Value& answer) {
        // The chests are stored only if the answer has boxAwards; without it the record stays as
        // it is. The awards are passed on in both cases.
        if (answer.has("boxAwards"))
            takeBoxes(answer);
        openBoxShowAwards(answer);
    };
    Http::post(ACT_TRAIN_BOX_REWARD, slotData(slot),
               {.onlyIf = succeeded, .apply = claimed, .reply = done, .isAlertPiao = true});
}

void RpcCode::onStartSaoDang(int64_t stage, int64_t count, Reply done)
{
    const auto swept = [](const Value& answer) {
        // The record lies two levels deep in the answer. It is taken only if it contains box_data,
        // so an answer without it doesn't overwrite what the player has.
        if (const Value& training = answer["training"]["training"]; training.has("box_data"))
            ownPlayer().setTraining(training, true);
        announcePurses(); // no coins fly from its result
    };
    Http::post(ACT_START_SAODANG_CODE, Value::map({{"id", stage}, {"num", count}}),
               {.onlyIf = succeeded, .apply = swept, .reply = done, .isAlertPiao = true});
}

void RpcCode::onSaoDangBuyBoxes(int64_t boxId, int64_t count, Reply done)
{
    // Bought boxes are opened at once and leave the chests in the training record untouched.
    const auto bought = [](const Value& answer) { openBoxShowAwards(answer, {}, true); };
    Http::post(ACT_SAODANG_BUY_BOXES, Value::map({{"boxId", boxId}, {"num", count}}),
               {.onlyIf = succeeded, .apply = bought, .reply = done});
}

} // namespace qv
