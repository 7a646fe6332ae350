#include "client/platform/rpc_orders.h"

#include "client/platform/platform.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "engine/scene/timer.h"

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

void claim(int command, const Value& order, const RpcCode::Reply& done, int tryNumber = 1)
{
    const auto tryAgain = [=] {
        if (tryNumber < mostTries)
            claim(command, order, done, tryNumber + 1);
    };
    const auto ended = [=](Http::End end) {
        if (end == Http::End::NoConnection) // it is paid all the same
            tryAgain();
    };
    const auto answered = [=](const Value& answer) {
        if (answer.has("ret") && checkint(answer["ret"]) == 0)
            return tryAgain();
        done(answer);
        takeGoods(answer);
        if (order.has("productId"))
            JniUtil::noticePurchaseOrder(order["productId"]);
        GameEvent::dispatchEvent(GameEvent::EVENT_SHOP_BUY_SUCCESS);
        showAwardsAndBoxAwards(answer);
    };
    session().get<Waits>().add(tryNumber, [=] {
        Http::post(command, order, {.apply = answered, .onEnd = withSession(ended), .isAlertPiao = true});
    });
}

} // namespace

void RpcCode::rewardShopItem(const Value& orderId, Reply done)
{
    if (!orderId.isNone())
        claim(ACT_SHOP_BUY_PAY_REWARD_CODE, Value::map({{"transaction", orderId}}), done);
}

void RpcCode::rewardShopItemHuawei(const Value& productId, const Value& purchaseToken, Reply done)
{
    if (!productId.isNone())
        claim(ACT_HUAWEI_SHOP_BUY_PAY_REWARD_CODE,
              Value::map({{"productId", productId}, {"purchaseToken", purchaseToken}}), done);
}

} // namespace qv
