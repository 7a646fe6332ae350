/*
 * Turns payments into delivered goods by asking the server for an order until it gives a final
 * answer. The public functions lead to Claims::begin(), which keeps one claim per order in the
 * session; from there askSoon() sets a timer, send() posts the request, and its end leads back to
 * askSoon() as long as the claim is in `open_`. take() books a delivery and end() drops a claim.
 * Orders with a `transaction` are also noted in OpenOrders, and one that vanishes there is given
 * up before its next request.
 */
#include "client/platform/rpc_orders.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/platform/open_orders.h"
#include "client/platform/platform.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"
#include "engine/scene/timer.h"

#include <algorithm>
#include <vector>

namespace qv
{

namespace
{

constexpr int mostTries = 3;
constexpr double pause = 60; // the store may take hours

void takeGoods(const Value& answer)
{
    const auto player = playerOf(UID());
    if (!player)
        return;
    if (answer.has("buff"))
        player->initBuff(answer["buff"]);
    Value goods = Value::map();
    for (const char* field : {"box_key_gold", "box_key_purple", "worker_line_num", "first_recharge"})
        if (answer.has(field))
            goods.set(field, answer[field]);
    player->update(goods);
}

/// What the player has paid, each order once, however many ask for it: at first soon, then once a minute.
/// They outlast every scene.
class Claims
{
public:
    /// `isAsked`: by the player, just now; an old one is claimed without a word until it comes.
    void begin(int command, const Value& order, const RpcCode::Reply& done, bool isAsked);

private:
    struct Claim {
        int command;
        Value order;
        RpcCode::Reply done;
        bool isAsked = false;
        int tries = 0;
        // While true, begin() sets no timer, so an order has one request under way at a time.
        bool isOnItsWay = false;
        Timer next;
    };
    using Shared = std::shared_ptr<Claim>;

    void askSoon(const Shared& claim);
    void send(const Shared& claim);
    void take(const Shared& claim, const Value& answer);
    void end(const Shared& claim);

    std::vector<Shared> open_;
    std::vector<Value> delivered_; // the store may still tell of them
};

// An order known by product and token has no `transaction` to look up, and counts as open until
// its claim ends.
bool isOpen(const Value& order) { return !order.has("transaction") || OpenOrders::has(order["transaction"]); }

void Claims::begin(int command, const Value& order, const RpcCode::Reply& done, bool isAsked)
{
    if (std::ranges::count(delivered_, order) > 0)
        return;
    if (order.has("transaction"))
        OpenOrders::remember(order["transaction"]);
    auto known = std::ranges::find(open_, order, &Claim::order);
    if (known == open_.end())
        known = open_.insert(known, std::make_shared<Claim>(command, order));
    const Shared claim = *known;
    // An order claimed again without a callback keeps the one that is already waiting.
    if (done)
        claim->done = done;
    claim->isAsked |= isAsked;
    // Back to quick asking, after 1, 2 and 3 s, even if the claim was down to once a minute.
    claim->tries = 0;
    if (!claim->isOnItsWay)
        askSoon(claim);
}

void Claims::askSoon(const Shared& claim)
{
    // `tries` of 0, 1 and 2 give waits of 1, 2 and 3 s. At 3 it stays, the waits become 60 s, and
    // exchange() keeps the tip from showing again each minute.
    const bool isLate = claim->tries == mostTries;
    if (isLate && std::exchange(claim->isAsked, false))
        TipLayer::play(ConfigHelp::getTipStr("pay_not_confirmed"));
    if (!isLate)
        ++claim->tries;
    // The timer belongs to the claim, so a shared pointer in its callback would keep the claim
    // alive in a circle. With a weak one, a claim that has ended can go, together with its timer.
    claim->next = after(isLate ? pause : claim->tries, [this, waiting = std::weak_ptr(claim)] {
        if (const Shared due = waiting.lock())
            send(due);
    });
}

/// Whatever goes wrong, it is paid: only an answer about the order itself ends the claim for good.
void Claims::send(const Shared& claim)
{
    if (!isOpen(claim->order)) // the store has said meanwhile that it was not paid
        return end(claim);
    const auto answered = [=, this](const Value& answer) {
        // {"ret": 0}, or anything but a map, is no delivery: the order is forgotten only if old. A
        // map without `ret` counts as delivered.
        if (!answer.isMap() || (answer.has("ret") && checkint(answer["ret"]) == 0))
            OpenOrders::forgetIfOld(claim->order["transaction"]);
        else
            take(claim, answer);
    };
    const auto refused = [=, this](const std::string& code) {
        constexpr std::string_view noSuchOrder = "fcec0370";
        if (code == noSuchOrder) {
            OpenOrders::forget(claim->order["transaction"]);
            // The closure has its own pointer to the claim, so `isAsked` can still be read after
            // end().
            end(claim);
            if (claim->isAsked)
                TipLayer::playErrorCode(code);
        } else if (code != Http::serverFault && code != Http::loginHasEnded) {
            // A server fault or an ended login does not get here: these say nothing about the
            // order, however old it is.
            OpenOrders::forgetIfOld(claim->order["transaction"]);
        }
    };
    const auto ended = [=, this] {
        claim->isOnItsWay = false;
        if (std::ranges::count(open_, claim) > 0)
            askSoon(claim);
    };
    claim->isOnItsWay = true;
    Http::post(claim->command, claim->order,
               {.reply = withSession(answered),
                .onError = withSession(refused),
                .onEnd = withSession(ended),
                .showLoading = claim->isAsked,
                .tellsLoss = false,
                .isAlertPiao = true});
}

void Claims::take(const Shared& claim, const Value& answer)
{
    // The bookkeeping comes before done(): if the callback or a listener claims the same order
    // again, begin() finds it in `delivered_` and returns.
    OpenOrders::forget(claim->order["transaction"]);
    delivered_.push_back(claim->order);
    end(claim);
    claim->done(answer);
    takeGoods(answer);
    if (claim->order.has("productId"))
        JniUtil::noticePurchaseOrder(claim->order["productId"]);
    GameEvent::dispatchEvent(GameEvent::EVENT_SHOP_BUY_SUCCESS);
    showAwardsAfterBattle(answer);
}

void Claims::end(const Shared& claim) { std::erase(open_, claim); }

void claimOrder(const Value& orderId, const RpcCode::Reply& done, bool isAsked)
{
    if (!orderId.isNone())
        session().get<Claims>().begin(ACT_SHOP_BUY_PAY_REWARD_CODE, Value::map({{"transaction", orderId}}),
                                      done, isAsked);
}

} // namespace

void RpcCode::rewardShopItem(const Value& orderId, Reply done) { claimOrder(orderId, done, true); }

void RpcCode::awaitShopItem(const Value& orderId, Reply done) { claimOrder(orderId, done, false); }

void RpcCode::claimOpenOrders()
{
    for (const Value& orderId : OpenOrders::all())
        awaitShopItem(orderId);
}

void RpcCode::rewardShopItemHuawei(const Value& productId, const Value& purchaseToken, Reply done)
{
    // Product and token together make up the order, so the same product bought again with a new
    // token is a claim of its own.
    if (!productId.isNone())
        session().get<Claims>().begin(
            ACT_HUAWEI_SHOP_BUY_PAY_REWARD_CODE,
            Value::map({{"productId", productId}, {"purchaseToken", purchaseToken}}), done,
            static_cast<bool>(done));
}

} // namespace qv
