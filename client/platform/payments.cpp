/*
 * Starts payments in the stores' and the maker's SDKs and follows each until a reply comes or
 * patience runs out. The `...StartPay` functions differ in the arguments their SDK expects and
 * meet in `pay`, which notes the order in `Payments` and in `OpenOrders` before the phone is
 * asked. Orders that stay open are taken up again by `dealWithUncompleted`, which
 * `awaitUncompleted` repeats.
 */
#include "base/text.h"
#include "client/channel/rpc_account.h"
#include "client/platform/open_orders.h"
#include "client/platform/platform.h"
#include "client/platform/rpc_orders.h"
#include "client/platform/store.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/session.h"
#include "client/tables/current.h"
#include "client/tables/rows/base_price_row.h"
#include "engine/engine.h"
#include "engine/host/host.h"
#include "engine/scene/timer.h"

#include <vector>

namespace qv::JniUtil
{

using namespace HostBridge;

namespace
{

// Decides two things below: such orders are not put into `OpenOrders`, and `dealWithUncompleted`
// asks the store for them instead.
bool isHuawei() { return isAndroid() && CHANNEL_ID() == "HUAWEI"; }

/// Those of which the store has said nothing yet. While there is one, `payData` is set.
class Payments
{
public:
    Payments()
    {
        GameEvent::addEventListener(GameEvent::APP_ENTER_FOREGROUND_EVENT,
                                    withSession([this] { playerIsBack(); }));
    }
    /// He has just tapped a price, and its store may still be opening.
    bool isOpening() const
    {
        // Only the newest payment matters. Begun at second 100, it blocks further taps until 110;
        // if the player comes back to the game sooner, its `patience` runs and the next tap is
        // accepted at once.
        constexpr double longestWay = 10;
        return !open_.empty() && !open_.back().patience.running() &&
               theClock().now() < open_.back().since + longestWay;
    }
    void begin(const Value& orderId, const OnPayReply& onReply)
    {
        open_.push_back({.orderId = orderId, .onReply = onReply, .since = theClock().now()});
        note();
    }
    // May be called for an order that has already gone, as when a reply follows after patience ran
    // out; then nothing is erased.
    void end(const Value& orderId)
    {
        std::erase_if(open_, [&](const Payment& payment) { return payment.orderId == orderId; });
        note();
    }

private:
    struct Payment {
        Value orderId;
        OnPayReply onReply;
        double since;
        Timer patience;
    };
    /// The store's screen has gone. Its reply mostly comes at once, or never.
    void playerIsBack()
    {
        constexpr double patience = 60;
        // A payment that is already being waited for keeps its first deadline, however often the
        // player leaves and returns. The callback holds copies of id and `onReply`, because `end`
        // removes the payment they came from. Giving up sends an empty reply and does not take the
        // order out of `OpenOrders`, so it can still be claimed.
        for (Payment& payment : open_)
            if (!payment.patience.running())
                payment.patience = after(patience, [this, id = payment.orderId, onReply = payment.onReply] {
                    end(id);
                    onReply({});
                });
    }
    void note() const
    {
        // Names the newest open order. With A and B open, the end of B brings A back, and the end
        // of both leaves an empty value.
        payData() = open_.empty() ? Value() : Value::map({{"orderId", open_.back().orderId}});
    }

    std::vector<Payment> open_;
};

Payments& payments() { return session().get<Payments>(); }

/// `ask` calls the phone, and answers whether a reply will come.
void pay(const PayOrder& order, const OnPayReply& onReply, const std::function<bool(OnReply)>& ask)
{
    // The desktop asks no store and answers at once with `result` 1, without noting the order
    // anywhere.
    if (theHost().isDesktop())
        return onReply(Value::map({{"result", 1}, {"orderId", order.orderId}}));
    if (payments().isOpening())
        return;
    // Both notes are made before the phone is called: the reply must find the payment, and the
    // order must be on the device should the game end in the store's screen.
    payments().begin(order.orderId, onReply);
    if (!isHuawei()) // it tells itself what was left
        OpenOrders::remember(order.orderId);
    // A failure is forgotten at once, while a success stays remembered, since paid does not yet
    // mean delivered. A reply that names no order gets the id of this one, so `onReply` can tell
    // which it concerns.
    const auto replied = [onReply, orderId = order.orderId](Value reply) {
        payments().end(orderId);
        if (failed(reply))
            OpenOrders::forget(orderId);
        if (!reply.has("orderId"))
            reply.set("orderId", orderId);
        onReply(reply);
    };
    // No reply will come if the phone was not called, so both notes are taken back here. Otherwise
    // this payment would block the next tap for ten seconds.
    if (!ask(withSession(replied))) {
        payments().end(order.orderId);
        OpenOrders::forget(order.orderId);
    }
}

void payStore(const PayOrder& order, const OnPayReply& onReply, const std::vector<Value>& arguments,
              decltype(call)* how = call)
{
    // Outside Android `how` is not called, and the false answer makes `pay` take the order back.
    pay(order, onReply, [&](OnReply replied) { return isAndroid() && how("startPay", arguments, replied); });
}

Value withEncodedToken(const Value& reply)
{
    // A reply that did not succeed passes unchanged.
    return succeeded(reply) ? withEncoded(reply, "purchaseToken") : reply;
}

void takeProducts(const Value& reply)
{
    if (!succeeded(reply))
        return;
    // A copy, since `productId` is taken out of it and becomes the key under which the rest is
    // stored.
    for (Value product : reply["productList"].items()) {
        const std::string id = product["productId"].toText();
        product.erase("productId");
        startUp().IOS_PRODUCT_INFO.set(id, product);
    }
    // The flag and the event follow once the products are stored, so whoever reacts to them finds
    // the list filled.
    startUp().IS_CHECK_PRODUCT_INFO_RETURN = true;
    GameEvent::dispatchEvent(GameEvent::Event_QV_CHECK_PRODUCT_INFO_RETURN, Value::map({{"isReturn", true}}));
}

} // namespace

void sdkStartPay(const PayOrder& o, OnPayReply onReply)
{
    if (isStoreBuild())
        return;
    pay(o, onReply, [&](OnReply replied) {
        // The order goes by position and by name. The price is text in the first form and a number
        // in the second.
        return callMaker(
            "startPay",
            {o.orderId, o.price.toText(), o.productId, o.serverId, o.name, o.desc, o.extend, o.notifyUrl},
            Value::map({{"orderId", o.orderId},
                        {"productId", o.productId},
                        {"notifyUrl", o.notifyUrl},
                        {"price", o.price.toReal()},
                        {"extend", o.extend}}),
            replied);
    });
}

void miStartPay(const PayOrder& o, OnPayReply onReply)
{
    payStore(o, onReply, {o.orderId, o.productId, concat(o.count)}, callAndStand);
}

void oppoStartPay(const PayOrder& o, OnPayReply onReply)
{
    payStore(o, onReply, {o.orderId, o.price.toText(), o.productId, o.name, o.desc, o.notifyUrl});
}

void vivoStartPay(const PayOrder& o, OnPayReply onReply)
{
    payStore(o, onReply,
             {o.orderId, o.price.toText(), o.productId, o.name, o.desc, o.notifyUrl, o.signature});
}

void huaweiStartPay(const PayOrder& o, OnPayReply onReply)
{
    // `pay` has already closed the payment and added the order id when this encodes the token, so
    // the caller's `onReply` gets the finished reply.
    payStore(o, withSession([onReply](const Value& reply) { onReply(withEncodedToken(reply)); }),
             {o.orderId, o.productId, concat(o.count)});
}

void ucStartPay(const PayOrder& o, OnPayReply onReply)
{
    payStore(o, onReply, {o.orderId, o.productId, o.price.toText(), o.notifyUrl, o.signature});
}

void guopanStartPay(const PayOrder& o, OnPayReply onReply)
{
    const Role role = currentRole();
    // The price goes with two decimals: 6 becomes "6.00".
    payStore(o, onReply,
             {o.orderId, formatText("%.2f", o.price.toReal()), o.productId, 1, o.name, o.desc, role.uid,
              role.name, "qv", roleServerName});
}

void lenovoStartPay(const PayOrder& o, OnPayReply onReply)
{
    payStore(o, onReply, {o.orderId, o.productId, o.price.toText()});
}

void r360StartPay(const PayOrder& o, OnPayReply onReply)
{
    const Role role = currentRole();
    payStore(o, onReply,
             {o.orderId, o.price.toText(), role.uid, role.name, o.name, o.productId.toText(), o.desc,
              o.notifyUrl});
}

void pellwickStartPay(const PayOrder& o, OnPayReply onReply)
{
    const Role role = currentRole();
    payStore(o, onReply,
             {o.orderId, o.price.toText(), o.productId, role.uid, role.name, roleServerId, roleServerName,
              o.name, o.desc});
}

// Certification and remembered orders are caught up on every platform; after that Huawei and iOS
// are asked what they still hold. Huawei's answer is rewarded by product and encoded token, that
// of iOS by order id.
void dealWithUncompleted()
{
    RpcCode::catchUpCertification();
    RpcCode::claimOpenOrders();
    if (isHuawei())
        call("orderCompensate", {}, withSession([](const Value& reply) {
                 if (succeeded(reply))
                     RpcCode::rewardShopItemHuawei(reply["productId"],
                                                   withEncodedToken(reply)["purchaseToken"]);
             }));
    else if (isIos())
        callMaker("dealWithUncompleted", {}, Value::map(), withSession([](const Value& reply) {
                      if (succeeded(reply))
                          RpcCode::awaitShopItem(reply["orderId"]);
                  }));
}

void awaitUncompleted()
{
    struct Waiting {
        Timer look;
    };
    constexpr double pause = 60;
    // The timer lives in the session, and a second call replaces it instead of adding another.
    session().get<Waiting>().look = every(pause, dealWithUncompleted);
}

void noticePurchaseOrder(const Value& productId)
{
    if (isHuawei())
        call("noticePurchaseOrder", {productId}, withSession([] {}));
}

void checkProductInfo()
{
    // Asks only while no product is known, so an answer with an empty list lets a later call try
    // again.
    if (!isIos() || startUp().IOS_PRODUCT_INFO.size() > 0)
        return;
    Value products = Value::list();
    for (const BasePriceRow& row : tableOf<BasePriceRow>())
        if (row.pay_channel == PAY_CHANNEL_ID())
            products.push(row.product_id);
    callMaker("checkProductInfo", {}, Value::map({{"productList", writeJson(products)}}),
              withSession(takeProducts));
}

} // namespace qv::JniUtil
