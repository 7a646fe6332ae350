/*
 * Sends the commands for attack formations, training queues, disbanded soldiers and the revival of
 * heroes, and takes the queues and soldiers that come back into the player's record and the
 * soldier model. For each command `onlyIf` judges the answer, `apply` changes the local state, and
 * `reply` tells the caller, who then finds the new state in place. Where a command has no `apply`,
 * this code leaves the local state as it is.
 */
#include "client/channel/rpc_army.h"

#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/channel/rpc_change.h"
#include "client/channel/rpc_items.h"
#include "client/player/create_soldier_model.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"

namespace qv
{

void RpcCode::onSaveAtkArmy(const Value& entry, Reply done, Callback<> failed)
{
    // Both handlers below hold a copy of the pointer and so share one flag. Once `refused` has
    // shown the server's reason, `ended` leaves out the general text, but still runs `failed`.
    const auto isExplained = std::make_shared<bool>(false);
    const auto refused = [isExplained](const std::string& code) {
        *isExplained = true;
        TipLayer::playErrorCode(code);
    };
    const auto ended = [isExplained, failed](Http::End end) {
        if (end == Http::End::Result)
            return;
        if (!*isExplained)
            TipLayer::play(concat(ConfigHelp::getTipStr(1497), " ", ConfigHelp::getTipStr(2232)));
        failed();
    };
    Http::post(ACT_SAVE_ATK_ARMY, entry,
               {.onlyIf = succeeded,
                .reply = done,
                .onError = withSession(refused),
                .onEnd = withSession(ended),
                .tellsLoss = false});
}

void RpcCode::onRequestCreateSolderHandle(const MapId& barracks, const Batches& soldierList, OnEnd onEnd)
{
    // Judges the answer and shows the error code of a refused one in the same step, because
    // `apply` is not reached after a refusal.
    const auto isTaken = [](const Value& answer) {
        if (!succeeded(answer))
            TipLayer::playErrorCode(answer);
        return succeeded(answer);
    };
    // An accepted queue can still carry `max`: the command has succeeded, and the player is told
    // about the full storage on top of it.
    const auto tellLoss = [](const Value& answer) {
        if (answer.has("max"))
            tellStorageFull(answer["max"].toText());
    };
    Http::post(ACT_CREATE_SOLDIER_CODE,
               Value::map({{"bid", barracks.text()}, {"soldierList", valueOf(soldierList)}}),
               {.onlyIf = isTaken, .apply = tellLoss, .onEnd = onEnd, .showLoading = false});
}

void RpcCode::onRequestCreateingSolderHandle(Reply done, OnEnd onEnd)
{
    const auto take = [](const Value& answer) {
        GameUser::upDataSoldiersProduct(answer["soldiers_product"]);
    };
    Http::post(ACT_CREATEING_SOLDIER_CODE, Value::map(),
               {.onlyIf = succeeded, .apply = take, .reply = done, .onEnd = onEnd, .showLoading = false});
}

void RpcCode::onRequestCompletionSoldiersHandle(const MapId& barracks, Reply done, OnEnd onEnd)
{
    // The finished queue is cleared and the new counts are set before the event goes out, so that
    // its listeners do not read the old ones.
    const auto take = [barracks](const Value& answer) {
        createSoldierModel().clearProduceSoldierListByBid(barracks);
        ownPlayer().setSoldiers(answer["soldiers"]);
        GameEvent::dispatchEvent(GameEvent::EVENT_UPDATA_SOLDIER_NUMS_STATE);
    };
    // The same command finishes a workshop's queue in `onItemMakeCompletion`; here the answer is
    // read for `soldiers` instead of an `action`.
    Http::post(ACT_ITEM_MAKE_COMPLETION_CODE, Value::map({{"bid", barracks.text()}}),
               {.onlyIf = succeeded,
                .apply = take,
                .changes = {renewCity}, // with the tutorial's count
                .reply = done,
                .onEnd = onEnd});
}

void RpcCode::deleteSolider(const Value& soldier, const Value& disbandSoldier, OnEnd onEnd)
{
    Http::post(ACT_DELETE_SOLIDER_CODE,
               Value::map({{"soldier", soldier}, {"disbandSoldier", disbandSoldier}}),
               {.onlyIf = succeeded, .onEnd = onEnd});
}

void RpcCode::onStealSoldierJournalCode(Reply done)
{
    Http::ask(ACT_STEAL_SOLDIER_JOURNAL_CODE, Value::map(), {.reply = done});
}

void RpcCode::onRequestHeroResurrectionHandle(const MapId& altar, Reply answered)
{
    Value data = Value::map({{"bid", altar.text()}});
    // With 2 hourglasses the request carries `isSandglass` 1; with none the field is left out, not
    // sent as 0.
    if (ownPlayer().getResurrectionHourglassNum() > 0)
        data.set("isSandglass", 1);
    Http::post(ACT_REBORN_HERO_CODE, data, {.reply = answered});
}

} // namespace qv
