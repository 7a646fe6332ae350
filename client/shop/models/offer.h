#pragma once

#include "base/value.h"
#include "client/tables/award.h"

#include <string>

namespace qv
{

/// A price in real money.
struct MoneyPrice {
    std::string currency; // its sign
    double amount = 0;
};
/// As the store of this build tells it, once it has; else as the offer does.
MoneyPrice moneyPriceOf(const Value& offer);

/// A pack of things, as the shop or the HUD offers it.
struct ShopOffer {
    enum Kind { VipCards = 1, Builder = 4 }; // all others are plain packs

    int64_t id = 0, kind = 0;
    std::string name, slogan; // a slogan has "#value1#" where it can be parted
    Awards items;
    int64_t bought = 0, limit = 0;           // how often
    int64_t lowestCity = 0, highestCity = 0; // 0: any
    int64_t endTime = -1;                    // -1: never
    bool isForDiamonds = false;
    int64_t diamonds = 0, diamondsBefore = 0;
    MoneyPrice money;
    int64_t discount = 0; // so many times its worth
    bool isNew = false;
    int64_t guildGift = 0; // which the whole guild gets

    bool hasEnded() const;
    /// The player can still buy it, at the level of his main city.
    bool isOpenTo(int64_t mainCity) const;
};
/// `mainCity`: some names tell its level.
ShopOffer readShopOffer(const Value& record, int64_t mainCity);

} // namespace qv
