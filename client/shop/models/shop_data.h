#pragma once

#include "client/shop/models/offer.h"

#include <array>
#include <optional>
#include <string_view>
#include <vector>

namespace qv
{

/// Something of which the shop sells one kind.
struct ShopGoods {
    int64_t id = 0; // of the offer
    Value item;
    int64_t count = 0;
    int64_t price = 0, priceBefore = 0; // in diamonds; 0: free
    bool isBought = false;
};

/// One place on the table of the day.
struct DailySlot {
    int64_t cityLevel = 0;        // locked until the main city has it
    std::vector<ShopGoods> goods; // one or two

    /// Of two the second, once the first is bought.
    const ShopGoods& shown() const;
};

struct ChestOffer {
    int64_t chest = 0, price = 0;
    int64_t keysNeeded = 1;

    /// "box_key_gold" or "box_key_purple".
    std::string keys() const;
    int64_t keysHeld() const;
    /// How many his keys open.
    int64_t openable() const { return keysHeld() / keysNeeded; }
};

/// Keys of a chest with which the tutorial leads to it.
inline constexpr int64_t keysForGuide = 100;

struct DiamondPack {
    std::string productId;
    int64_t diamonds = 0, extra = 0;
    int64_t tag = 0; // 1 the most popular, 2 the best value
    MoneyPrice price;
};

/// The tabs of the shop, by their sections' names.
inline constexpr std::array<std::string_view, 5> shopSections = {"gift", "dailyGift", "boxes", "recharge",
                                                                 "resource"};

/// What the server offers, as the player's record holds it.
class ShopData
{
public:
    explicit ShopData(const Value& record, int64_t mainCity);

    /// In the order of the tabs.
    const std::vector<std::string_view>& sections() const { return sections_; }

    std::vector<ShopOffer> gifts;  // as they stand; those that are closed to him are not among them
    std::optional<Value> vipCards; // the offer with both of them
    std::vector<DailySlot> daily;
    int64_t resetTime = 0;                   // of the table of the day
    int64_t workerPrice = 0, workerCity = 0; // price 0: he has all
    std::vector<ChestOffer> chests;
    std::vector<DiamondPack> packs;
    bool hasFreeGift() const;
    int64_t openableChests() const;

    /// By section "new", "free" or a count of chests, else false.
    Value signs() const;

private:
    std::vector<std::string_view> sections_;
};

} // namespace qv
