/*
 * Builds what the shop shows a player, section by section, from the tables and his own record, and
 * counts what he buys. Sections are worked out anew for the current time on each call. What is
 * stored lies under secret.shop: for each offer bought a pair [period, times], and under seen the
 * period in which a pack was last looked at. Both are compared with the present period when read,
 * so they lapse by themselves. Personal offers work differently: they are copied into
 * player_gift_cart with their times and stay there until removed.
 */
#include "server/shop/goods.h"

#include "base/time_spans.h"
#include "client/rules/bundles.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/base_price_row.h"
#include "client/tables/rows/gift_row.h"
#include "client/tables/rows/gift_shop_row.h"
#include "client/tables/rows/vip_gift_row.h"
#include "server/city/work.h"

#include <algorithm>

namespace qv::server
{

namespace
{

// Rows of the gift table, from which these offers take their goods.
constexpr int64_t vipOffer = 70001, builderOffer = 70020, firstPurchase = 70021;
constexpr int64_t builderPrice = 11; // row of the prices

// For offers paid with money: both pairs of fields get the same amount and currency. Offers for
// credits set their price themselves.
void priceIn(Value& offer, const BasePriceRow& price)
{
    for (const char* field : {"price", "price_usd"})
        offer.set(field, price.price);
    for (const char* field : {"currency", "currency_usd"})
        offer.set(field, price.currency);
    offer.set("pay_product_id", price.product_id);
}

// The comparison is exact, so the amount must be the very number in the table; one that is off by
// a rounding finds no row. The first row that fits wins, and only products with "bundle" in their
// id count, so that another product at the same price is not taken.
const BasePriceRow& priceOf(double dollars)
{
    for (const BasePriceRow& row : tableOf<BasePriceRow>())
        if (row.price == dollars && row.product_id.find("bundle") != std::string::npos)
            return row;
    refuse(Refused::serverFault);
}

Value itemsOf(const Awards& awards)
{
    Value items = Value::list();
    for (const Award& award : awards)
        items.push(Value::list({award.thing, award.count}));
    return items;
}

// The fields that packs have in common. Callers overwrite some of them: packOffer puts the number
// of its shop row into id, while gift_id goes on naming the row of the gift table.
Value packOf(int64_t gift)
{
    const GiftRow& row = tableOf<GiftRow>().at(gift);
    return Value::map({{"id", gift},
                       {"gift_id", gift},
                       {"gift_type", row.gift_type},
                       {"name", concat("gift_", gift)},
                       {"slogan", "gift_slogan_value"},
                       {"items", itemsOf(row.items)},
                       {"typeOrder", 0},
                       {"pushOrder", row.gift_type},
                       {"isNew", 0}});
}

// One offer that holds both cards. Each card has its own price and product; the offer around them
// has none.
Value vipCardsOffer()
{
    Value cards = Value::list();
    for (const int64_t id : {ordinaryVipCard, superVipCard}) {
        const VipGiftRow& row = tableOf<VipGiftRow>().at(id);
        Value card = Value::map({{"itemId", id}, {"name", row.name}});
        priceIn(card, tableOf<BasePriceRow>().at(row.price_id));
        cards.push(card);
    }
    Value offer = packOf(vipOffer);
    offer.set("giftList", cards);
    return offer;
}

/// The offers of packs come back again and again; each time counts for itself.
struct Period {
    // The end is the first moment of the next period, no longer part of this one.
    int64_t number, end;
};
// Periods are counted from time zero, not from a purchase, so they turn for all players at once.
// With a duration_time of 24 and now at hour 50, the number is 50 / 24 = 2 and the end is hour 72.
// The duration must not be 0, as it divides.
Period periodOf(const GiftShopRow& row, int64_t now)
{
    const int64_t length = row.duration_time * hour;
    const int64_t number = now / length;
    return {number, (number + 1) * length};
}

Value packOffer(const Player& player, const GiftShopRow& row)
{
    Value offer = packOf(checkint(row.gift_id));
    const int64_t bought = timesBought(player, "gift", row.number);
    // What is stored is the number of a period, not a flag, so a pack counts as new again as soon
    // as its next period begins.
    const bool isNew = player.secret("shop")["seen"][row.key].toInt() != periodOf(row, player.now()).number;
    // Purchases and looks are recorded under this number, so it has to be the id that the client
    // sends back.
    offer.set("id", row.number);
    offer.set("slogan", row.slogan);
    offer.set("method", row.method);
    offer.set("buyNum", bought);
    offer.set("num_limit", row.num_limit);
    offer.set("level_limit", Value::list({row.level_limit.at(0), row.level_limit.at(1)}));
    offer.set("end_time", periodOf(row, player.now()).end);
    offer.set("sociaty_gift", Value::list());
    offer.set("typeOrder", row.typeOrder);
    offer.set("pushOrder", row.pushOrder);
    offer.set("isNew", isNew ? 1 : 0);
    // For credits the row's own price is sent, cut to a whole number. For money the row's price
    // only serves to find the product in the price table.
    if (row.method == "credits") {
        offer.set("price", static_cast<int64_t>(row.price));
        offer.set("price_tier", row.price_tier);
    } else {
        priceIn(offer, priceOf(row.price));
        offer.set("discount", 2);
    }
    return offer;
}

// The cards come first, then the worker while there is a next one to buy, then every row of the
// shop table. Rows are not filtered by level or by times bought: the limits go along as fields.
Value gifts(const Player& player)
{
    Value offers = Value::list({vipCardsOffer()});
    if (priceOfNextWorker(player)) {
        Value builder = packOf(builderOffer);
        priceIn(builder, tableOf<BasePriceRow>().at(builderPrice));
        offers.push(builder);
    }
    for (const GiftShopRow& row : tableOf<GiftShopRow>())
        offers.push(packOffer(player, row));
    return offers;
}

// The item is a Value because it may be a numeric id or the name of a player's field, such as
// box_key_purple. A before of 0 means that the goods have no earlier price.
struct DailyGoods {
    Value item;
    int64_t count, price, before = 0;
};
/// One place of the day's table. It shows two goods or one of several, by the day.
struct DailySlot {
    int64_t cityLevel;
    bool isPair;
    std::vector<DailyGoods> goods;
};

// Order matters here: the ids in dailyGoods are made from the place of a slot and of the goods in
// it, so moving an entry during a day ties purchases already counted to other goods. The first
// slot must stay the free one, since shopSign reads it as such.
std::vector<DailySlot> dailySlots()
{
    return {
        {1, false, {{50106, 1, 0}, {50068, 1, 0}, {"box_key_purple", 10, 0}}},
        {1, false, {{50075, 2, 40, 50}, {50076, 2, 40, 50}}},
        {1, false, {{50004, 1, 60, 80}, {50001, 1, 60, 80}, {50000, 1, 60, 80}}},
        {2, false, {{50106, 10, 80, 100}, {50110, 2, 90, 120}}},
        {3, true, {{59239, 3, 90}, {59240, 3, 120}}},
        {5, false, {{56201, 2, 50}, {56211, 3, 45}, {56212, 2, 50}}},
        {7, false, {{58000, 10, 150, 200}, {58012, 20, 120, 150}}},
        {9, true, {{59236, 2, 200}, {59237, 2, 260}}},
    };
}

Value dailyGoods(const Player& player)
{
    Value slots = Value::list();
    int64_t slotNumber = 0;
    for (const DailySlot& slot : dailySlots()) {
        ++slotNumber;
        // A slot that is still locked is a map with the level it needs, where an open one is a
        // list of offers. It keeps its place, so the slots after it do not move up.
        if (player.getMainCityBuildLevel() < slot.cityLevel) {
            slots.push(Value::map({{"cityLevel", slot.cityLevel}}));
            continue;
        }
        const size_t count = slot.goods.size();
        // On day 20000 a slot of three goods shows 20000 % 3 = 2, the third, and the loop below
        // runs once. A pair starts at 0 and runs through both.
        const size_t today = slot.isPair ? 0 : static_cast<size_t>(player.now() / day) % count;
        Value offers = Value::list();
        for (size_t i = today; i < (slot.isPair ? count : today + 1); ++i) {
            const DailyGoods& goods = slot.goods[i];
            // The third goods of slot 3 get 100 * 3 + 2 = 302. The ids stay distinct as long as no
            // slot has more than 100 goods.
            const int64_t id = 100 * slotNumber + static_cast<int64_t>(i);
            offers.push(Value::map({{"id", id},
                                    {"itemId", goods.item},
                                    {"itemNum", goods.count},
                                    {"isBuy", timesBought(player, "dailyGift", id) > 0 ? 1 : 0},
                                    {"price", goods.price},
                                    {"original_price", goods.before},
                                    {"currency", "credits"}}));
        }
        slots.push(offers);
    }
    // The reset is the start of the next day, the same moment at which periodOf moves on and the
    // day's purchases stop counting.
    Value section =
        Value::map({{"dailyGift", slots}, {"dailyGiftResetTime", (player.now() / day + 1) * day}});
    // Left out when there is no price for a next worker. The level is only told here, not compared
    // with the player's.
    if (const auto price = priceOfNextWorker(player))
        section.set("worlLine", Value::map({{"credits", *price},
                                            {"currency", "credits"},
                                            {"mainCityLevelLimit", levelForWorker}}));
    return section;
}

Value chests()
{
    Value offers = Value::list();
    // The number of keys comes from the same configuration by which shopSign divides, so the badge
    // and the offer agree on what a chest needs.
    for (const auto& [chest, price] : {std::pair{BoxOfPurpleId, 180}, {BoxOfGoldId, 100}})
        offers.push(Value::map({{"itemId", chest},
                                {"need_key_num", ConfigHelp::getItemConfigNeedKeyNum(chest)},
                                {"price", price},
                                {"currency", "credits"}}));
    return offers;
}

Value diamondPacks()
{
    struct Pack {
        int64_t price; // row of the prices
        int64_t num, extra;
        int tag = 0; // 1 the most popular, 2 the best value
    };
    Value packs = Value::list();
    // The extra is sent beside num and is not contained in it. Its share grows with the pack: 16
    // on 320 is 5 %, 210 on 1400 is 15 %, 1875 on 7500 is 25 %.
    for (const Pack& pack : {Pack{1, 60, 0}, Pack{2, 320, 16}, Pack{3, 680, 68, 1}, Pack{4, 1400, 210},
                             Pack{5, 3600, 720}, Pack{6, 7500, 1875, 2}}) {
        const BasePriceRow& price = tableOf<BasePriceRow>().at(pack.price);
        Value offer = Value::map({{"num", pack.num},
                                  {"extra_num", pack.extra},
                                  {"tag_type", pack.tag},
                                  {"product_id", price.product_id}});
        priceIn(offer, price);
        packs.push(offer);
    }
    return Value::map({{"credits", packs}});
}

Value resourceBundles()
{
    Value offers = Value::list();
    // A bundle goes out with its currency but without a price.
    for (const Bundle& bundle : allBundles())
        offers.push(
            Value::map({{"itemId", bundle.itemId}, {"itemType", bundle.resource}, {"currency", "credits"}}));
    return offers;
}

/// For which time purchases of a section are counted.
int64_t periodOf(std::string_view section, int64_t offer, int64_t now)
{
    // Outside the packs, purchases count for one day.
    if (section != "gift")
        return now / day;
    // A pack without a row in the shop table is in period 0 for good, so its count never lapses.
    const GiftShopRow* row = tableOf<GiftShopRow>().find(offer);
    return row ? periodOf(*row, now).number : 0;
}

} // namespace

// A count from another period is worth 0: a stored [5, 2] answers 2 in period 5 and 0 in period 6.
int64_t timesBought(const Player& player, std::string_view section, int64_t offer)
{
    const Value& bought = player.secret("shop")[section][std::to_string(offer)]; // [period, times]
    return bought[0].toInt() == periodOf(section, offer, player.now()) ? bought[1].toInt() : 0;
}

// Builds on timesBought, so a lapsed count starts again: [5, 2] becomes [5, 3] in period 5, but
// [6, 1] in period 6. The old pair is overwritten.
void countPurchase(Player& player, std::string_view section, int64_t offer)
{
    player.setIn(
        {"secret", "shop", std::string(section), std::to_string(offer)},
        Value::list({periodOf(section, offer, player.now()), timesBought(player, section, offer) + 1}));
}

// The looks lie beside the sections in the same map, so no section may be named "seen".
void markSeen(Player& player, int64_t offer)
{
    player.setIn({"secret", "shop", "seen", std::to_string(offer)}, periodOf("gift", offer, player.now()));
}

// For packs and daily goods the keys here are also the section names under which their purchases
// are counted.
Value goodsFor(const Player& player)
{
    return Value::map({{"gift", gifts(player)},
                       {"dailyGift", dailyGoods(player)},
                       {"boxes", chests()},
                       {"recharge", diamondPacks()},
                       {"resource", resourceBundles()}});
}

Value personalOffers(const Player& player)
{
    Value heroes = packOf(70003), keys = packOf(70012);
    priceIn(heroes, priceOf(4.99));
    heroes.set("method", "money");
    heroes.set("discount", 2);
    heroes.set("slogan", "gift_slogan_rare");
    keys.set("method", "credits");
    keys.set("price", 160);
    keys.set("price_tier", 320);
    Value offers = Value::list();
    // The loop goes by pointer so that the fields land in the two offers themselves. The keys come
    // first, and addPersonalOffer hands them out in this order. The times run from this call, so a
    // copy in the cart keeps those of the day it was added.
    for (Value* offer : {&keys, &heroes}) {
        offer->set("giftId", (*offer)["id"]);
        offer->set("buyNum", 0);
        offer->set("num_limit", 1);
        offer->set("begin_time", player.now());
        offer->set("end_time", player.now() + 3 * day);
        offers.push(*offer);
    }
    return offers;
}

Value shopSign(const Player& player)
{
    // Each sort is divided by itself, so keys left over from one do not help with the other. If a
    // chest took 10 keys, 19 of one sort and 9 of the other would open one chest, not two.
    const int64_t chests =
        player["box_key_purple"].toInt() / ConfigHelp::getItemConfigNeedKeyNum(BoxOfPurpleId) +
        player["box_key_gold"].toInt() / ConfigHelp::getItemConfigNeedKeyNum(BoxOfGoldId);
    if (chests > 0)
        return Value::map({{"num", chests}});
    // Chests that can be opened take precedence; only without them does the badge tell of the
    // day's free goods, the first offer in the first slot.
    const Value gift = dailyGoods(player)["dailyGift"][0][0];
    return gift["isBuy"] == 0 ? Value::map({{"free", 1}}) : Value::map();
}

// Adds at most one offer for each call, the first whose id is not in the cart. The end time is not
// looked at: an offer that has run out still blocks its successor until it is removed.
int64_t addPersonalOffer(Player& player)
{
    Value cart = player["player_gift_cart"];
    const Value offers = personalOffers(player);
    for (const Value& offer : offers.items()) {
        const auto isIt = [&offer](const Value& each) { return each["id"] == offer["id"]; };
        if (std::ranges::any_of(cart.items(), isIt))
            continue;
        cart.push(offer);
        player.set("player_gift_cart", cart);
        return offer["id"].toInt();
    }
    return 0;
}

// The cart is rebuilt without this id; if the id is not there, the contents stay the same.
void removePersonalOffer(Player& player, int64_t offer)
{
    Value left = Value::list();
    for (const Value& each : player["player_gift_cart"].items())
        if (each["id"].toInt() != offer)
            left.push(each);
    player.set("player_gift_cart", left);
}

Value firstRecharge()
{
    const Awards& awards = tableOf<GiftRow>().at(firstPurchase).items;
    return Value::map(
        {{"state", 0},
         {"awards", Value::map({{"awards", itemsOf(awards)}, {"level_limit", Value::list({2, 99})}})}});
}

} // namespace qv::server
