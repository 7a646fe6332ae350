#include "base/text.h"
#include "client/platform/open_orders.h"
#include "client/platform/platform.h"
#include "client/platform/rpc_orders.h"
#include "client/platform/store.h"
#include "client/runtime/events/game_event.h"
#include "client/tables/current.h"
#include "client/tables/rows/base_price_row.h"
#include "engine/host/host.h"

namespace qv::JniUtil
{

using namespace HostBridge;

namespace
{

bool isHuawei() { return isAndroid() && CHANNEL_ID() == "HUAWEI"; }

/// `ask` calls the phone, and answers whether a reply will come. Until then `payData` is set.
void pay(const PayOrder& order, const OnPayReply& onReply, const std::function<bool(OnReply)>& ask)
{
    if (theHost().isDesktop())
        return onReply(Value::map({{"result", 1}, {"orderId", order.orderId}}));
    payData() = Value::map({{"orderId", order.orderId}});
    if (!isHuawei()) // it tells itself what was left
        OpenOrders::remember(order.orderId);
    const auto replied = [onReply, orderId = order.orderId](const Value& reply) {
        payData() = {};
        if (!succeeded(reply))
            OpenOrders::forget(orderId);
        onReply(reply);
    };
    if (!ask(withSession(replied))) {
        payData() = {};
        OpenOrders::forget(order.orderId);
    }
}

void payStore(const PayOrder& order, const OnPayReply& onReply, const std::vector<Value>& arguments,
              decltype(call)* how = call)
{
    pay(order, onReply, [&](OnReply replied) { return isAndroid() && how("startPay", arguments, replied); });
}

Value withEncodedToken(const Value& reply)
{
    return succeeded(reply) ? withEncoded(reply, "purchaseToken") : reply;
}

void takeProducts(const Value& reply)
{
    if (!succeeded(reply))
        return;
    for (Value product : reply["productList"].items()) {
        const std::string id = product["productId"].toText();
        product.erase("productId");
        startUp().IOS_PRODUCT_INFO.set(id, product);
    }
    startUp().IS_CHECK_PRODUCT_INFO_RETURN = true;
    GameEvent::dispatchEvent(GameEvent::Event_QV_CHECK_PRODUCT_INFO_RETURN, Value::map({{"isReturn", true}}));
}

} // namespace

void sdkStartPay(const PayOrder& o, OnPayReply onReply)
{
    if (isStoreBuild())
        return;
    pay(o, onReply, [&](OnReply replied) {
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

void dealWithUncompleted()
{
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
                          RpcCode::rewardShopItem(reply["orderId"]);
                  }));
}

void noticePurchaseOrder(const Value& productId)
{
    if (isHuawei())
        call("noticePurchaseOrder", {productId}, withSession([] {}));
}

void checkProductInfo()
{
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
