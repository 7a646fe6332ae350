#pragma once

#include "client/channel/rpc_code.h"

/// Claims what the player has paid in a store. The store tells the server by itself, which may take a moment:
/// so they ask up to three times, after 1, 2 and 3 s, and then without a word once a minute. `done` hears of
/// the delivery before it is shown.
namespace qv::RpcCode
{

void rewardShopItem(const Value& orderId, Reply done = {});
/// The same without a word, for an order of which the store has not told clearly whether it is paid.
void awaitShopItem(const Value& orderId, Reply done = {});
/// What was paid and has not been delivered yet, perhaps before the last start.
void claimOpenOrders();
/// Without a word, too, unless somebody waits for it.
void rewardShopItemHuawei(const Value& productId, const Value& purchaseToken, Reply done = {});

} // namespace qv::RpcCode
