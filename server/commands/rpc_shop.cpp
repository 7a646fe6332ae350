// The shop: what it offers, buying it for diamonds, keys or money, and the presents that belong to it.

#include "client/channel/codec/command_codes.h"
#include "client/tables/item_ids.h"
#include "server/goals/deeds.h"
#include "server/guild/gifts.h"
#include "server/shop/delivery.h"
#include "server/shop/goods.h"
#include "server/shop/vip_cards.h"

namespace qv::server
{

namespace
{

/// Whatever it is, it must be on offer now.
const Value& findIn(const Value& offers, std::string_view field, const Value& wanted)
{
    // The first test keeps a request without the field from matching an offer that lacks it too.
    // The comparison is by text, so 7 and "7" are the same. The result points into `offers`, which
    // the caller must therefore keep.
    for (const Value& offer : offers.items())
        if (!wanted.isNone() && offer[field].toText() == wanted.toText())
            return offer;
    refuse(Refused::outOfDate);
}

Value buyGift(Call& call)
{
    Player& me = call.me();
    const Value offers = goodsFor(me)["gift"];
    const Value& offer = findIn(offers, "id", call["giftId"]);
    // An offer with a list is a choice of cards. Each card has its own price and is ordered for
    // money, one at a time.
    if (offer.has("giftList")) {
        const Value& card = findIn(offer["giftList"], "itemId", call["itemId"]);
        return openOrder(me, {card["price"], card["pay_product_id"], {{card["itemId"], 1}}, {}});
    }
    // Names the offer in the order. The purchase for diamonds is counted directly below, while an
    // order for money only takes this mark along.
    const Value mark = Value::list({"gift", offer["id"]});
    if (offer.has("num_limit")) {
        const int64_t level = me.getMainCityBuildLevel();
        // Both ends of the range belong to it: with limits 5 and 10, a main building of level 5 or
        // 10 may buy and one of level 11 may not.
        require(level >= offer["level_limit"][0].toInt() && level <= offer["level_limit"][1].toInt(),
                Refused::levelTooLow);
        // With a limit of 3 the third purchase still passes, since `buyNum` is then 2.
        require(offer["buyNum"].toInt() < offer["num_limit"].toInt(), Refused::tooMany);
    }
    const Awards items = awardsOf(offer["items"]);
    // Any method other than diamonds opens an order, and no goods are delivered here.
    if (offer["method"] != "credits")
        return openOrder(me, {offer["price"], offer["pay_product_id"], items, mark});
    me.pay("credits", offer["price"].toInt());
    countPurchase(me, "gift", offer["id"].toInt());
    bringGift(call, me, GiftKind::rare);
    return deliver(call, items, Source::bought);
}

Value buyDaily(Call& call)
{
    Player& me = call.me();
    const Value section = goodsFor(me)["dailyGift"];
    // The offers lie two levels deep, in slots that each hold a list, so `findIn` cannot search
    // them in one go.
    for (const Value& slot : section["dailyGift"].items())
        for (const Value& offer : slot.items())
            if (offer["id"].toInt() == call["giftId"].toInt()) {
                require(offer["isBuy"].toInt() == 0, Refused::tooMany);
                me.pay("credits", offer["price"].toInt());
                countPurchase(me, "dailyGift", offer["id"].toInt());
                // Reports the purchase to the goals, under the name of the daily gifts.
                did(me, "shop_buy", 1, "daily_gift");
                return deliver(call, {{offer["itemId"], offer["itemNum"].toInt()}}, Source::bought);
            }
    refuse(Refused::outOfDate);
}

/// One for keys, as far as he has enough, else for diamonds; ten for nine times the diamonds.
Value buyChests(Call& call)
{
    Player& me = call.me();
    const Value offers = goodsFor(me)["boxes"];
    const Value& offer = findIn(offers, "itemId", call["itemId"]);
    // Only exactly 10 buys ten. Any other number, or none, buys a single chest.
    const bool isTen = call["itemNum"].toInt() == 10;
    const char* keys = offer["itemId"] == BoxOfGoldId ? "box_key_gold" : "box_key_purple";
    // Keys do not count for ten: at a price of 100 he pays 900 diamonds, however many keys he has.
    if (isTen)
        me.pay("credits", 9 * offer["price"].toInt());
    else if (me.count(keys) >= offer["need_key_num"].toInt())
        me.pay(keys, offer["need_key_num"].toInt());
    else
        me.pay("credits", offer["price"].toInt());
    return deliver(call, {{offer["itemId"], isTen ? 10 : 1}}, Source::bought);
}

Value buy(Call& call)
{
    if (call["shop_type"] == "gift")
        return buyGift(call);
    if (call["shop_type"] == "dailyGift")
        return buyDaily(call);
    // The last kind left; any other text is refused and does not fall through to the chests.
    require(call["shop_type"] == "boxes");
    return buyChests(call);
}

Value buyPersonalOffer(Call& call)
{
    Player& me = call.me();
    // Held in a local value, because `offer` points into it until the end of the function.
    const Value offers = me["player_gift_cart"];
    const Value& offer = findIn(offers, "id", call["giftId"]);
    // The offer is over as soon as its end is reached.
    require(offer["end_time"].toInt() > call.now());
    const Awards items = awardsOf(offer["items"]);
    // For money the offer stays in his list for now. Its mark with `personalOffer` and the id goes
    // into the order.
    if (offer["method"] != "credits")
        return openOrder(
            me, {offer["price"], offer["pay_product_id"], items, Value::list({personalOffer, offer["id"]})});
    me.pay("credits", offer["price"].toInt());
    // Taken out of his list when paid, so the same offer cannot be bought again with diamonds.
    removePersonalOffer(me, offer["id"].toInt());
    return deliver(call, items, Source::bought);
}

Value buyDiamonds(Call& call)
{
    const Value packs = goodsFor(call.me())["recharge"]["credits"];
    const Value& pack = findIn(packs, "product_id", call["product_id"]);
    // A pack of 60 with 6 extra is ordered as one award of 66 diamonds.
    return openOrder(call.me(), {pack["price"],
                                 pack["pay_product_id"],
                                 {{"credits", pack["num"].toInt() + pack["extra_num"].toInt()}},
                                 {}});
}

Value look(Call& call)
{
    markSeen(call.me(), call.number("giftId", 1, 999'999));
    return done();
}

Value takeFirstRecharge(Call& call)
{
    Player& me = call.me();
    require(me["first_recharge"]["state"].toInt() > 0);
    // Read before the field is emptied in the next step, which would take the awards away with it.
    const Awards awards = awardsOf(me["first_recharge"]["awards"]["awards"]);
    // An empty map has no state above 0, so a second request fails at the check above.
    me.set("first_recharge", Value::map());
    return deliver(call, awards, Source::bought);
}

// The text of the transaction is limited to 64 before it is used to look for an order.
Value claim(Call& call) { return claimOrder(call, call.text("transaction", 64)); }

} // namespace

void addShop(Handlers& handlers)
{
    // Ended VIP cards are cleared as a catch-up and not by a command of the shop.
    handlers.catchUps.push_back(endVipCards);
    handlers.commands.insert({
        {ACT_SHOP_GET_DATA_CODE, [](Call& call) { return goodsFor(call.me()); }},
        {ACT_SHOP_OPEN_CODE, look},
        {ACT_SHOP_BUY_CODE, buy},
        {ACT_SHOP_BUY_PAY_REWARD_CODE, claim},
        {ACT_PLAYETGIFTCART_RECEIVE, buyPersonalOffer},
        {ACT_DIAMOND_RECHARGE_CODE, buyDiamonds},
        {ACT_FIRST_CHARGE_RECEIVE, takeFirstRecharge},
    });
}

} // namespace qv::server
