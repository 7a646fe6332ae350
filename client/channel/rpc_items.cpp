/*
 * Buys coins and wood and uses packs, cards and hourglasses. The commands differ in how they judge
 * an answer: some leave it to `onlyIf`, while packs, cards and bundles read it themselves, because
 * their answers can also carry an error code, a question or no `ret` at all. Opening a pack may
 * take two rounds, the second after the player has agreed.
 */
#include "client/channel/rpc_items.h"

#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_change.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/ways/own_buildings.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"

namespace qv::RpcCode
{

using ConfigHelp::getTipStr;

namespace
{

std::string resourceOf(std::string_view max) { return max == "max_coin" ? getTipStr(1148) : getTipStr(1147); }

// Posts the request and calls itself again if the player agrees. `data` starts with `confirm` 0.
// An answer with `ret` 1 and a `max`, but no map of awards, leads to the question; a yes sends the
// same item and number with `confirm` 1.
void openPacks(const Value& data, const Reply& done)
{
    const auto answered = [data, done](const Value& answer) {
        if (answer["awards"].isMap()) // somebody must show them, or the purses would not follow
            return done ? done(answer) : showAwardsAndBoxAwards(answer);
        // Reached only when `awards` is not a map; it is then read as the error code to show.
        if (!succeeded(answer) || !answer.has("max"))
            return TipLayer::playErrorCode(answer["awards"]);
        Value confirmed = data;
        confirmed.set("confirm", 1);
        AlertYesNo::confirm({.msg = getTipStr(3177), .ttf_title = getTipStr(3179)},
                            {done.owner(), [confirmed, done] { openPacks(confirmed, done); }});
    };
    Http::post(ACT_USE_ITEMS_BAG_CODE, data, {.reply = withSession(answered), .isAlertPiao = true});
}

// Splits the work: `apply` writes the buff into the record or shows the error, while the reply
// wakes the asker on success alone.
void useCard(int64_t itemId, const Reply& done)
{
    const auto apply = [](const Value& answer) {
        if (succeeded(answer))
            ownPlayer().initBuff(answer["buff"]);
        else if (answer.isText())
            TipLayer::playErrorCode(answer);
    };
    const auto answered = [done](const Value& answer) {
        if (succeeded(answer))
            done(answer);
    };
    Http::post(ACT_USE_EXP_CARD_CODE, Value::map({{"status_id", itemId}}),
               {.apply = apply, .reply = {done.owner(), answered}});
}

// The chests on the map are replaced only if the answer brings them, so that a missing field does
// not clear them.
void speedUpsBegan(const Value& answer)
{
    if (answer.has("map_box"))
        ownPlayer().setMapBox(answer["map_box"]);
    ownPlayer().onUpdataHandle(answer["buildings"]);
}

} // namespace

void onRequestBuyCoinHandle(int64_t coin, Reply done)
{
    Http::post(ACT_BUY_COIN_CODE, Value::map({{"coin", coin}}), {.onlyIf = succeeded, .reply = done});
}

void onRequestBuyMoodForSoldiersHandle(int64_t wood, Reply done)
{
    Http::post(ACT_BUY_WOOD_CODE, Value::map({{"wood", wood}}), {.onlyIf = succeeded, .reply = done});
}

void onRequestBuyMoodOrCoinHandle(std::string_view itemId, Reply done)
{
    const auto bought = [done](const Value& answer) {
        // An answer without `ret` counts as success here, so only a `ret` other than 1 keeps
        // `done` from running. The event below goes out in both cases, after `done`.
        if (!answer.has("ret") || succeeded(answer))
            done(answer);
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_RESOURCE_BUNDLE_BUY);
    };
    Http::post(ACT_BUY_COIN_OR_WOOD_CODE, Value::map({{"itemId", itemId}}),
               {.reply = withSession(bought), .isAlertPiao = true});
}

// `itemNum` counts for packs only; a card is used one at a time. A pack starts unconfirmed.
void onRequestPackUseHandle(bool isPack, int64_t itemId, int64_t itemNum, Reply done)
{
    if (isPack)
        openPacks(Value::map({{"itemId", itemId}, {"itemNum", itemNum}, {"confirm", 0}}), done);
    else
        useCard(itemId, done);
}

void onUseHourglass(int64_t itemId, Reply done)
{
    postChange(ACT_USE_HOURGLASS, Value::map({{"itemId", itemId}}), speedUpsBegan, done);
}

void tellStorageFull(std::string_view max)
{
    // A storage that is built out gets a toast of its own; otherwise the text names the storage
    // twice and the resource once. Anything but "max_coin" is treated as wood.
    if (isBuiltOut(storageIdFor(max == "max_coin" ? "coin" : "wood")))
        return TipLayer::code("stores_full");
    const std::string storage = max == "max_coin" ? getTipStr("b10017") : getTipStr("b10018");
    TipLayer::play(ConfigHelp::getAssistMsgStr(
        3142, Value::map({{"value1", storage}, {"value2", storage}, {"value3", resourceOf(max)}})));
}

} // namespace qv::RpcCode
