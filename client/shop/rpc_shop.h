#pragma once

#include "client/channel/rpc_code.h"

#include <string>

/// Buying in the shop. What was bought is shown by the command itself, also when the screen that asked is
/// gone; `done` hears of it when it is the player's, which takes a while when a store is paid first.
namespace qv::RpcCode
{

/// Renews the record's offers.
void getShopData(Reply done = {}, OnEnd onEnd = {});
/// For `changes`.
void renewShop(OnEnd onEnd);
/// The player has looked at an offer that was new.
void openShopItem(std::string_view shop_type, const Value& giftId, const Value& itemId, Reply done = {});

/// As the server names it.
struct ShopGoods {
    std::string shop_type; // the section: "gift", "dailyGift", "boxes"
    Value giftId, itemId;  // the offer, or what is sold where there are no offers
    int64_t itemNum = 0;   // ten chests at once
    std::string name;      // which the store shows, where it costs money
    /// The chest of the tutorial, "purpleBox" or "goldBox": the next hints follow it.
    std::string guide;
};
void buyShopItem(const ShopGoods& goods, Reply done);
/// One more, for diamonds.
void buyShopWorker(Reply done);
/// An offer for this player alone.
void buyShopItem2(const Value& giftId, const std::string& name, Reply done);
void openDiamondRcharge(const Value& product_id, const std::string& name, Reply done = {});
/// The present for the first purchase with money.
void FirstChargeReceive(Reply done);

// --- No screen asks these.
void payFail(const Value& report);
void onRechargeConfig(Reply done);
void onRechargeItems(const Value& poId, const Value& productId, Reply done, Callback<> onFailure);
void onRequestHonorStoreBuyHandle(int64_t itemId, int64_t itemNum, Reply done);

} // namespace qv::RpcCode
