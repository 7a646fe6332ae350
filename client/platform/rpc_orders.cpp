#include "client/platform/rpc_orders.h"

#include "client/channel/codec/command_codes.h"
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
#include "engine/store/key_value_store.h"

#include <algorithm>
#include <vector>

namespace qv
{

namespace
{

constexpr int mostTries = 3;

/// They outlast every scene: what is waited for is paid.
class Waits
{
public:
    void add(double seconds, std::function<void()> callback)
    {
        std::erase_if(waits_, std::not_fn(&Timer::running));
        waits_.push_back(after(seconds, std::move(callback)));
    }

private:
    std::vector<Timer> waits_;
};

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

// An order of the maker's own software or of a store that keeps none is remembered on the device from its
// payment to its delivery, also when the game ends meanwhile.
std::string openOrdersKey() { return concat("open orders of ", UID()); }

Value::Items openOrders()
{
    const Result<Value> kept = parseJson(theStore().text(openOrdersKey(), "[]"));
    return kept ? kept->items() : Value::Items();
}

void keepOpen(Value::Items orders)
{
    theStore().setText(openOrdersKey(), writeJson(Value::list(std::move(orders))));
}

bool isOpen(const Value& order)
{
    const Value::Items orders = openOrders();
    return !order.has("transaction") || std::ranges::count(orders, order["transaction"]) > 0;
}

void remember(const Value& order)
{
    Value::Items orders = openOrders();
    if (!isOpen(order))
        orders.push_back(order["transaction"]);
    keepOpen(std::move(orders));
}

void forget(const Value& order)
{
    Value::Items orders = openOrders();
    std::erase(orders, order["transaction"]);
    keepOpen(std::move(orders));
}

void claim(int command, const Value& order, const RpcCode::Reply& done, int tryNumber = 1)
{
    const auto tryAgain = [=] {
        if (tryNumber < mostTries)
            claim(command, order, done, tryNumber + 1);
        else
            TipLayer::play(ConfigHelp::getTipStr("pay_not_confirmed"));
    };
    const auto ended = [=](Http::End end) {
        if (end == Http::End::NoConnection) // it is paid all the same
            tryAgain();
        else if (end == Http::End::Refused)
            forget(order);
    };
    const auto answered = [=](const Value& answer) {
        if (answer.has("ret") && checkint(answer["ret"]) == 0)
            return tryAgain();
        forget(order);
        done(answer);
        takeGoods(answer);
        if (order.has("productId"))
            JniUtil::noticePurchaseOrder(order["productId"]);
        GameEvent::dispatchEvent(GameEvent::EVENT_SHOP_BUY_SUCCESS);
        showAwardsAndBoxAwards(answer);
    };
    session().get<Waits>().add(tryNumber, [=] {
        if (isOpen(order)) // else another claim was faster
            Http::post(command, order, {.apply = answered, .onEnd = withSession(ended), .isAlertPiao = true});
    });
}

} // namespace

void RpcCode::rewardShopItem(const Value& orderId, Reply done)
{
    if (orderId.isNone())
        return;
    const Value order = Value::map({{"transaction", orderId}});
    remember(order);
    claim(ACT_SHOP_BUY_PAY_REWARD_CODE, order, done);
}

void RpcCode::claimOpenOrders()
{
    for (const Value& order : openOrders())
        rewardShopItem(order);
}

void RpcCode::rewardShopItemHuawei(const Value& productId, const Value& purchaseToken, Reply done)
{
    if (!productId.isNone())
        claim(ACT_HUAWEI_SHOP_BUY_PAY_REWARD_CODE,
              Value::map({{"productId", productId}, {"purchaseToken", purchaseToken}}), done);
}

} // namespace qv
