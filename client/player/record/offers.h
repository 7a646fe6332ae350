#pragma once

#include "client/player/record/part.h"
#include "client/rules/figure.h"

namespace qv::record
{

/// What the shop offers the player, and his two VIP cards.
class Offers : public Part<Offers>
{
public:
    /// Nothing outside the levels of the main city that it is meant for.
    Value getFirstRecharge() const;
    void setFirstRecharge(const Value& offer);
    /// A list of gift packs, each with an `end_time` or -1.
    const Value& getPlayerGiftCart() const { return player_gift_cart_; }
    void setPlayerGiftCart(const Value& packs);
    /// Counted from 0.
    void setPlayerGiftCartNullByIndex(size_t index);
    /// How many of both can be had now.
    int64_t getGiftBagTotalNum() const;

    const Value& getShopData() const { return shop_data_; }
    void setShopData(const Value& shop) { shop_data_ = shop; }
    /// The first product of rechargeConfig.
    std::string getRechargeId() const { return rechargeConfig["items"][0]["product_id"].toText(); }
    Value rechargeConfig;

    /// As the server sent them, with the seconds left as `cd`.
    Value getVipData() const;
    Value getVip1Data() const;
    void setVipData(const Value& card, bool silent = false);
    void setVip1Data(const Value& card, bool silent = false);
    /// When they end; 0 for one that he never had.
    int64_t getVipTime() const { return figureOf(vip_["vip_end"]); }
    int64_t getVip1Time() const { return figureOf(vip1_["vip_end"]); }
    /// Whether it ends within so many seconds, or has ended.
    bool isVipDisappearWithTime(int64_t seconds) const;
    bool isVip1DisappearWithTime(int64_t seconds) const;
    bool isOpenVip() const;

    Value vipAwards, vip1Awards; // of today; whoever shows them empties these

private:
    Value first_recharge_;
    Value player_gift_cart_;
    Value shop_data_;
    Value vip_, vip1_;
};

} // namespace qv::record
