#include "client/platform/rpc_orders.h"

#include "client/channel/codec/command_codes.h"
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

struct Claim {
    int command;
    Value order;
    RpcCode::Reply done;
    bool isAsked = true; // by the player, just now: an old one is claimed without a word until it comes
};

void send(const Claim& claim, int tryNumber = 1);

/// The store may take hours. However many have asked for the same order, one of them goes on.
void askInAMinute(Claim claim)
{
    struct Late {
        std::vector<Value> orders;
    };
    constexpr double pause = 60;
    if (std::ranges::count(session().get<Late>().orders, claim.order) > 0)
        return;
    session().get<Late>().orders.push_back(claim.order);
    claim.isAsked = false;
    session().get<Waits>().add(pause, [claim] {
        std::erase(session().get<Late>().orders, claim.order);
        send(claim, mostTries);
    });
}

bool isOpen(const Value& order) { return !order.has("transaction") || OpenOrders::has(order["transaction"]); }

void take(const Claim& claim, const Value& answer)
{
    OpenOrders::forget(claim.order["transaction"]);
    claim.done(answer);
    takeGoods(answer);
    if (claim.order.has("productId"))
        JniUtil::noticePurchaseOrder(claim.order["productId"]);
    GameEvent::dispatchEvent(GameEvent::EVENT_SHOP_BUY_SUCCESS);
    showAwardsAndBoxAwards(answer);
}

/// Whatever goes wrong, it is paid: only an answer about the order itself ends the claim for good.
void send(const Claim& claim, int tryNumber)
{
    const auto tryAgain = [=] {
        if (tryNumber < mostTries)
            return send(claim, tryNumber + 1);
        if (claim.isAsked)
            TipLayer::play(ConfigHelp::getTipStr("pay_not_confirmed"));
        askInAMinute(claim);
    };
    const auto answered = [=](const Value& answer) {
        if (answer.has("ret") && checkint(answer["ret"]) == 0)
            tryAgain();
        else
            take(claim, answer);
    };
    const auto isUnknown = std::make_shared<bool>(false);
    const auto refused = [=](const std::string& code) {
        constexpr std::string_view noSuchOrder = "fcec0370";
        *isUnknown = code == noSuchOrder;
        if (!*isUnknown)
            return;
        OpenOrders::forget(claim.order["transaction"]);
        if (claim.isAsked)
            TipLayer::playErrorCode(code);
    };
    const auto ended = [=](Http::End end) {
        const bool hasFailed = end == Http::End::NoConnection || end == Http::End::Refused;
        if (hasFailed && !*isUnknown && isOpen(claim.order))
            tryAgain();
    };
    session().get<Waits>().add(tryNumber, [=] {
        if (isOpen(claim.order)) // else another claim was faster
            Http::post(claim.command, claim.order,
                       {.reply = withSession(answered),
                        .onError = withSession(refused),
                        .onEnd = withSession(ended),
                        .showLoading = claim.isAsked,
                        .tellsLoss = false,
                        .isAlertPiao = true});
    });
}

} // namespace

void RpcCode::rewardShopItem(const Value& orderId, Reply done)
{
    if (orderId.isNone())
        return;
    OpenOrders::remember(orderId);
    send({ACT_SHOP_BUY_PAY_REWARD_CODE, Value::map({{"transaction", orderId}}), std::move(done)});
}

void RpcCode::claimOpenOrders()
{
    for (const Value& orderId : OpenOrders::all())
        send({ACT_SHOP_BUY_PAY_REWARD_CODE, Value::map({{"transaction", orderId}}), {}, false});
}

void RpcCode::rewardShopItemHuawei(const Value& productId, const Value& purchaseToken, Reply done)
{
    if (!productId.isNone())
        send({ACT_HUAWEI_SHOP_BUY_PAY_REWARD_CODE,
              Value::map({{"productId", productId}, {"purchaseToken", purchaseToken}}), std::move(done)});
}

} // namespace qv
