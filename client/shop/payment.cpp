/*
 * Pays an opened order in the store that matches the build's channel and then claims the goods
 * from the server. payInStore() picks the store and starts it, and claimPaid() turns the store's
 * reply into an end, a claim or a wait. On a desktop the player confirms a played purchase first.
 */
#include "client/shop/payment.h"

#include "base/text.h"
#include "client/kit/alert_yes_no.h"
#include "client/platform/platform.h"
#include "client/platform/rpc_orders.h"
#include "client/runtime/device/host_bridge.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/start/start_up.h"
#include "client/tables/config_help.h"
#include "engine/host/host.h"

#include <algorithm>

namespace qv
{

namespace
{

using namespace JniUtil;
using ConfigHelp::getTipStr;

struct Store {
    std::string_view channel;
    void (*pay)(const PayOrder&, OnPayReply);
};
constexpr Store stores[] = {
    {"", sdkStartPay},          {"MI", miStartPay}, {"OPPO", oppoStartPay},     {"VIVO", vivoStartPay},
    {"HUAWEI", huaweiStartPay}, {"UC", ucStartPay}, {"GUOPAN", guopanStartPay},
};

PayOrder readOrder(const Value& order, const std::string& name)
{
    // On this channel the name, description and signature all come from the order, so that they
    // match; elsewhere the caller's name serves as both texts, and the signature is under "sign".
    const bool isVivo = CHANNEL_ID() == "VIVO"; // it wants the words that are in the signature
    return {.orderId = order["trade_no"],
            .price = order["price"],
            .productId = order["productId"],
            .name = isVivo ? order["productName"] : Value(name),
            .desc = isVivo ? order["productDesc"] : Value(name),
            .notifyUrl = order["notifyUrl"],
            .serverId = order["serverId"],
            .extend = order["extend"],
            .signature = order[isVivo ? "signature" : "sign"]};
}

/// Only a clear "not paid" ends the purchase: of anything else, the server may hear later that it was paid.
void claimPaid(const Value& orderId, const Value& reply, const RpcCode::Reply& done)
{
    const bool isHuawei = CHANNEL_ID() == "HUAWEI";
    // The one case in which nothing is claimed or awaited afterwards.
    if (HostBridge::failed(reply))
        return TipLayer::play(getTipStr("shop_pay_ended"));
    // Huawei purchases are claimed by product and purchase token, the others by the order id in
    // the store's reply.
    if (HostBridge::succeeded(reply))
        return isHuawei ? RpcCode::rewardShopItemHuawei(reply["productId"], reply["purchaseToken"], done)
                        : RpcCode::rewardShopItem(reply["orderId"], done);
    // An empty reply is waited for silently; one that is neither success nor failure also tells
    // the player that the payment is not confirmed yet.
    if (!reply.isNone())
        TipLayer::play(getTipStr("pay_not_confirmed"));
    if (isHuawei)
        awaitUncompleted();
    else
        RpcCode::awaitShopItem(orderId, done);
}

} // namespace

void payInStore(const Value& order, const std::string& name, RpcCode::Reply done)
{
    const auto store = std::ranges::find(stores, CHANNEL_ID(), &Store::channel);
    // With no store for this channel, the player gets a tip and `done` is not called.
    if (store == std::end(stores))
        return TipLayer::play(getTipStr("shop_no_store"));
    // Holds copies of the order and of `done`, as it may run only after the confirmation, when
    // this function has long returned. The order id is copied once more for the reply, which comes
    // later still.
    const auto pay = [store, order = readOrder(order, name), done] {
        store->pay(order, withSession([id = order.orderId, done](const Value& reply) {
                       claimPaid(id, reply, done);
                   }));
    };
    if (!theHost().isDesktop())
        return pay();
    // Where there is no store, the game plays one, which takes no money.
    AlertYesNo::confirm(
        {.msg = formatText(getTipStr("shop_play_store"), name, formatText("$%.2f", order["price"].toReal())),
         .ttf_title = getTipStr("shop_play_store_title")},
        withSession(pay));
}

} // namespace qv
