/*
 * Sorts the server's shop record into what each tab shows, and derives the signs on the tabs from
 * it. The constructor does all the reading; afterwards the lists are only looked at, except that
 * the keys held are asked of the player anew each time. Sections, gifts and slots that don't apply
 * are left out here, so views needn't filter them again.
 */
#include "client/shop/models/shop_data.h"

#include "client/player/game_user.h"
#include "client/rules/figure.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/values/records.h"
#include "client/tables/item_ids.h"

#include <algorithm>

namespace qv
{

namespace
{

/// Up to the third by how they push, behind it by their age.
auto orderOf(const Value& offer)
{
    // Pairs compare by type first: type 2 with pushOrder 7 gives (2, 7) and stands before any
    // offer of type 5, which is ordered by gift_id.
    const int64_t type = figureOf(offer["typeOrder"]);
    return std::pair(type, figureOf(offer[type <= 3 ? "pushOrder" : "gift_id"]));
}

ShopGoods readGoods(const Value& offer)
{
    return {.id = figureOf(offer["id"]),
            .item = offer["itemId"],
            .count = figureOf(offer["itemNum"]),
            .price = figureOf(offer["price"]),
            .priceBefore = figureOf(offer["original_price"]),
            .isBought = figureOf(offer["isBuy"]) == 1};
}

DailySlot readSlot(const Value& slot)
{
    DailySlot read{.cityLevel = figureOf(slot["cityLevel"])};
    for (const Value& offer : slot.items())
        read.goods.push_back(readGoods(offer));
    return read;
}

} // namespace

const ShopGoods& DailySlot::shown() const
{
    // With both bought, the first is shown again. A slot may be kept for its city level alone and
    // have no goods; at() throws for such a slot, so check before asking.
    const bool isSecond = goods.size() > 1 && goods[0].isBought && !goods[1].isBought;
    return goods.at(isSecond ? 1 : 0);
}

// Any chest but the gold one counts as purple. keysHeld makes the same choice, so a new kind needs
// both changed.
std::string ChestOffer::keys() const { return chest == BoxOfGoldId ? "box_key_gold" : "box_key_purple"; }

int64_t ChestOffer::keysHeld() const
{
    return chest == BoxOfGoldId ? ownPlayer().getGoldBoxKey() : ownPlayer().getPurpleBoxKey();
}

ShopData::ShopData(const Value& record, int64_t mainCity)
{
    for (const std::string_view section : shopSections)
        if (isTableAndNums(record[section]) && !(section == "boxes" && CHANNEL_ID() == "UC"))
            sections_.push_back(section);

    Value::Items offers = record["gift"].items();
    // Stable, so offers with equal keys keep the order in which the server sent them.
    std::ranges::stable_sort(offers, {}, orderOf);
    for (const Value& offer : offers) {
        // Set aside without asking whether it is open; if there are several, the last one stays.
        if (figureOf(offer["gift_type"]) == ShopOffer::VipCards)
            vipCards = offer;
        else if (const ShopOffer read = readShopOffer(offer, mainCity); read.isOpenTo(mainCity))
            gifts.push_back(read);
    }
    const Value& day = record["dailyGift"];
    for (const Value& slot : day["dailyGift"].items())
        if (const DailySlot read = readSlot(slot); read.cityLevel > 0 || !read.goods.empty())
            daily.push_back(read);
    resetTime = figureOf(day["dailyGiftResetTime"]);
    workerPrice = figureOf(day["worlLine"]["credits"]);
    workerCity = figureOf(day["worlLine"]["mainCityLevelLimit"]);
    // Each chest needs at least one key, even if the record says 0, because openable() divides by
    // that number: 25 keys at 10 each open 2.
    for (const Value& chest : record["boxes"].items())
        chests.push_back({.chest = figureOf(chest["itemId"]),
                          .price = figureOf(chest["price"]),
                          .keysNeeded = std::max<int64_t>(figureOf(chest["need_key_num"]), 1)});
    for (const Value& pack : record["recharge"]["credits"].items())
        packs.push_back({.productId = pack["product_id"].toText(),
                         .diamonds = figureOf(pack["num"]),
                         .extra = figureOf(pack["extra_num"]),
                         .tag = figureOf(pack["tag_type"]),
                         .price = moneyPriceOf(pack)});
}

// Goes by position, not by price: the first goods of the first slot stand for the free gift.
bool ShopData::hasFreeGift() const
{
    return !daily.empty() && !daily[0].goods.empty() && !daily[0].goods[0].isBought;
}

int64_t ShopData::openableChests() const
{
    int64_t count = 0;
    for (const ChestOffer& chest : chests)
        count += chest.openable();
    return count;
}

// Chests give their number rather than a word, so three that can be opened make the sign 3; false
// means no sign.
Value ShopData::signs() const
{
    const bool isNew = std::ranges::any_of(gifts, &ShopOffer::isNew);
    const int64_t openable = openableChests();
    return Value::map({{"gift", isNew ? Value("new") : Value(false)},
                       {"dailyGift", hasFreeGift() ? Value("free") : Value(false)},
                       {"boxes", openable > 0 ? Value(openable) : Value(false)}});
}

} // namespace qv
