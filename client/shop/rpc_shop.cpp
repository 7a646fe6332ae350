/*
 * Sends the shop's commands to the server, keeps the offers in the player's record current and
 * shows what a purchase brought. Most purchases run through `order`, which shows the goods at once
 * or lets the store take the money first; the tutorial's chest, the worker and the present for the
 * first payment reach `showPurchase` on their own ways. From there `arrived` fetches the offers
 * again and only then tells the listeners, who read them from the record and not from the event.
 * The record that `ownPlayer()` gives is the one state that these functions share.
 */
#include "client/shop/rpc_shop.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/channel/rpc_city.h"
#include "client/channel/rpc_slaves.h"
#include "client/kit/rewards/purse_news.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/values/records.h"
#include "client/shop/payment.h"

namespace qv::RpcCode
{

namespace
{

// An empty map is refused too, so such an answer can't wipe the offers that the record already
// holds.
bool isShop(const Value& answer) { return answer.isMap() && !answer.empty(); }

/// Whoever hears of it finds the new offers in the record.
void arrived()
{
    // The event waits for the reply: sent at once, it would make listeners draw the old offers
    // again.
    getShopData({}, withSession([] { GameEvent::dispatchEvent(GameEvent::EVENT_SHOP_BUY_SUCCESS); }));
}

void showPurchase(const Value& answer)
{
    // One of the two lists is enough, as a chest may fill only the second.
    if (isTableAndNums(answer["awards"]) || isTableAndNums(answer["boxAwards"]))
        showAwardsAndBoxAwards(answer);
    else
        announcePurses(); // the price has gone all the same
    // Runs in both cases, so a purchase without awards to show still renews the offers.
    arrived();
}

/// An answer that asks for payment goes to the store; the goods come with the order.
void order(int command, const Value& data, const std::string& name, const Reply& done)
{
    // The whole split hangs on this: 1 means that nothing has been delivered yet and the store
    // comes next.
    const auto isPaid = [](const Value& answer) { return checkint(answer["is_pay"]) == 1; };
    const auto apply = [=](const Value& answer) {
        if (!isPaid(answer))
            return showPurchase(answer);
        // `done` gets the delivered order here, not the first answer, which only asked for the
        // money.
        payInStore(answer, name, withSession([done](const Value& delivered) {
                       arrived();
                       done(delivered);
                   }));
    };
    // Holds `done` back while payment is pending. Without this check the caller would hear of a
    // purchase that isn't paid, and a second time on delivery.
    const auto answered = [=](const Value& answer) {
        if (!isPaid(answer))
            done(answer);
    };
    Http::post(command, data,
               {.onlyIf = succeeded,
                .apply = apply,
                .changes = {renewShop},
                .reply = withSession(answered),
                .isAlertPiao = true});
}

/// What the player will see of his chest has to know that the tutorial goes on from it.
void goOnWithGuide(std::string_view guide)
{
    GameUser& player = ownPlayer();
    // Whatever is not "purpleBox" counts as the gold chest, so a third chest in the tutorial needs
    // a case of its own here.
    const bool isPurple = guide == "purpleBox";
    if (isPurple)
        player.newPlayerSoldierUpGuideStep = SoldierGuide::chestOpened;
    else
        player.newPlayerHeroSummonGuideStep = HeroGuide::chestOpened;
    slaveGuideSign(isPurple ? GameUser::PURPLEBOXGUIDESIGN : GameUser::GOLDBOXOPENSIGN, 1);
}

} // namespace

// Stores the offers and tells no listener; a caller who wants the event sends it from `done`, as
// `arrived` does.
void getShopData(Reply done, OnEnd onEnd)
{
    Http::ask(ACT_SHOP_GET_DATA_CODE, Value::map(),
              {.onlyIf = isShop,
               .apply = [](const Value& shop) { ownPlayer().setShopData(shop); },
               .reply = std::move(done),
               .onEnd = std::move(onEnd),
               .tellsLoss = false}); // the shop says so itself
}

void renewShop(OnEnd onEnd)
{
    const auto take = [](const Value& shop) {
        // Stored first, since the event makes listeners read the record.
        ownPlayer().setShopData(shop);
        GameEvent::dispatchEvent(GameEvent::EVENT_SHOP_BUY_SUCCESS);
    };
    Http::ask(ACT_SHOP_GET_DATA_CODE, Value::map(),
              {.onlyIf = isShop, .apply = take, .onEnd = std::move(onEnd), .showLoading = false});
}

void openShopItem(std::string_view shop_type, const Value& giftId, const Value& itemId, Reply done)
{
    // The section is kept as a string because the view passed in may point to text that is gone
    // when the answer comes.
    const auto seen = [section = std::string(shop_type), giftId](const Value&) {
        // Builds the section anew in its old order and writes it back. With offers 1, 2 and 3 and
        // `giftId` 2, only the second loses its mark; the shop is not asked for again.
        Value shop = ownPlayer().getShopData(), offers = Value::list();
        for (Value offer : shop[section].items()) {
            if (offer["id"] == giftId)
                offer.set("isNew", 0);
            offers.push(offer);
        }
        shop.set(section, offers);
        ownPlayer().setShopData(shop);
    };
    Http::post(ACT_SHOP_OPEN_CODE,
               Value::map({{"shop_type", shop_type}, {"giftId", giftId}, {"itemId", itemId}}),
               {.onlyIf = succeeded, .apply = seen, .reply = std::move(done), .showLoading = false});
}

void buyShopItem(const ShopGoods& goods, Reply done)
{
    Value data = Value::map({{"shop_type", goods.shop_type},
                             {"giftId", goods.giftId},
                             {"itemId", goods.itemId},
                             {"pay_type", -1}});
    // The default of 0 leaves the key out; ten chests at once send 10.
    if (goods.itemNum > 0)
        data.set("itemNum", goods.itemNum);
    if (goods.guide.empty())
        return order(ACT_SHOP_BUY_CODE, data, goods.name, done);
    data.set("isGuide", 1);
    // The guided chest doesn't go through `order`, because the tutorial's step has to be set
    // before `showPurchase` puts the awards on the screen.
    const auto opened = [guide = goods.guide](const Value& answer) {
        goOnWithGuide(guide);
        showPurchase(answer);
    };
    Http::post(ACT_SHOP_BUY_CODE, data,
               {.onlyIf = succeeded,
                .apply = opened,
                .changes = {renewShop},
                .reply = std::move(done),
                .isAlertPiao = true});
}

void buyShopWorker(Reply done)
{
    // `buyWorker` sends the command; what is added here is the display, and with it the fresh
    // offers, before the caller hears of it.
    buyWorker(withSession([done](const Value& answer) {
        showPurchase(answer);
        done(answer);
    }));
}

void buyShopItem2(const Value& giftId, const std::string& name, Reply done)
{
    order(ACT_PLAYETGIFTCART_RECEIVE, Value::map({{"giftId", giftId}, {"pay_type", -1}}), name, done);
}

void openDiamondRcharge(const Value& product_id, const std::string& name, Reply done)
{
    order(ACT_DIAMOND_RECHARGE_CODE, Value::map({{"product_id", product_id}, {"pay_type", -1}}), name, done);
}

void FirstChargeReceive(Reply done)
{
    const auto taken = [](const Value& answer) {
        // Emptied before the goods are shown, so that whoever redraws at the event finds the
        // present already taken.
        ownPlayer().setFirstRecharge(Value::map());
        showPurchase(answer);
    };
    Http::post(ACT_FIRST_CHARGE_RECEIVE, Value::map(),
               {.onlyIf = succeeded, .apply = taken, .reply = std::move(done), .isAlertPiao = true});
}

void payFail(const Value& report) { Http::post(ACT_PAY_FAIL_CODE, report, {.showLoading = false}); }

void onRechargeConfig(Reply done) { Http::post(ACT_RECHARGE_CODE, Value::map(), {.reply = std::move(done)}); }

// Has three ends: success with awards hands just these to `done`, success without them calls
// nobody, and anything else shows a tip and calls `onFailure`.
void onRechargeItems(const Value& poId, const Value& productId, Reply done, Callback<> onFailure)
{
    const auto answered = [done, onFailure](const Value& answer) {
        if (succeeded(answer) && answer.has("awards"))
            return done(answer["awards"]);
        if (succeeded(answer))
            return;
        TipLayer::code("2784");
        onFailure();
    };
    Http::post(ACT_QVRECHARGE_PAY_CODE, Value::map({{"poId", poId}, {"productId", productId}}),
               {.reply = withSession(answered)});
}

void onRequestHonorStoreBuyHandle(int64_t itemId, int64_t itemNum, Reply done)
{
    // An answer that is no map is taken for an error code and shown. Nothing is displayed or
    // renewed on success, so that is left to `done`.
    const auto answered = [done](const Value& answer) {
        if (!answer.isMap())
            TipLayer::playErrorCode(answer);
        else if (succeeded(answer))
            done(answer);
    };
    Http::post(ACT_HONOR_SHOP_BUY_CODE, Value::map({{"itemId", itemId}, {"itemNum", itemNum}}),
               {.reply = withSession(answered)});
}

} // namespace qv::RpcCode
