/*
 * Hands out goods and keeps the orders by which they are bought. openOrder stores the goods in the
 * player's secret record under a new number; claimOrder finds them there, has deliver hand them
 * out, and keeps the answer with the order. deliver sends each part one of three ways: plain
 * things go straight to the player, VIP cards are extended, and chests are opened at once.
 */
#include "server/shop/delivery.h"

#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/vip_gift_row.h"
#include "server/events/festival.h"
#include "server/goals/deeds.h"
#include "server/guild/gifts.h"
#include "server/shop/chests.h"
#include "server/shop/goods.h"
#include "server/shop/vip_cards.h"

#include <algorithm>
#include <iterator>

namespace qv::server
{

namespace
{

void addCounts(Value& sum, const Value& counts)
{
    // A thing not yet in the sum counts as 0, so coin 100 and coin 50 make 150.
    for (const auto& [thing, count] : counts.entries())
        sum.set(thing, sum[thing].toInt() + count.toInt());
}

bool isPlain(const Value& thing) { return !isShopChest(thing) && !tableOf<VipGiftRow>().find(thing.toInt()); }

/// Who has no hero finds what calls one of his nation in his first golden chest: there he is taught to.
Awards emblemsOfFirstHero(const Player& me)
{
    if (!me["heroes"].empty())
        return {};
    for (const HeroRow& hero : tableOf<HeroRow>())
        if (hero.faction == me.nation() && !hero.hide)
            return me.count(hero.item) == 0 ? Awards{hero.growth.need.front().front()} : Awards();
    return {};
}

void countOrder(Player& me, const Value& mark)
{
    // The mark is a pair of kind and number. An order whose mark is no list is not counted as a
    // purchase.
    if (mark[0] == personalOffer)
        removePersonalOffer(me, mark[1].toInt());
    else if (mark.isList())
        countPurchase(me, mark[0].textView(), mark[1].toInt());
    if (me["first_recharge"].has("state"))
        me.setIn({"first_recharge", "state"}, 1);
}

} // namespace

Awards awardsOf(const Value& pairs)
{
    Awards awards;
    for (const Value& pair : pairs.items())
        awards.push_back({pair[0], pair[1].toInt()});
    return awards;
}

Value deliver(Call& call, const Awards& awards, Source source)
{
    Player& me = call.me();
    Awards plain;
    // The loop below applies the same two tests to the rest, so no part is given twice or left
    // out.
    std::ranges::copy_if(awards, std::back_inserter(plain), isPlain, &Award::thing);
    const Gain gain = me.give(plain, source);
    Value answer = done(), given = gain.awards;
    for (const Award& part : awards) {
        if (tableOf<VipGiftRow>().find(part.thing.toInt())) {
            addCounts(given, extendVipCard(call, part.thing.toInt()).awards);
        } else if (isShopChest(part.thing)) {
            for (int64_t opened = 0; opened < part.count; ++opened) {
                Awards cards = part.thing.toInt() == BoxOfGoldId ? emblemsOfFirstHero(me) : Awards();
                // An emblem takes the place of one card, leaving two draws in a golden chest.
                // Cards are counted apart from the size of the list, because one draw can add two
                // awards.
                for (int64_t card = std::ssize(cards); card < cardsInShopChest(part.thing); ++card)
                    std::ranges::move(drawShopChest(me, part.thing.toInt(), call.random()),
                                      std::back_inserter(cards));
                // Given before the next chest is opened, so that the check for the first hero sees
                // what this one brought.
                tellChest(answer, part.thing, me.give(cards, Source::bought));
            }
            did(me, "openbox", part.count, part.thing.toText());
        }
    }
    if (!given.empty()) {
        answer.set("awards", given);
        answer.set("awardLimit", gain.awardLimit);
    }
    return answer;
}

// Adds one entry to each of the three lists for every chest opened, even an empty one, so equal
// positions speak of the same chest. Two golden chests give two entries under one key.
void tellChest(Value& answer, const Value& chest, const Gain& held)
{
    const std::pair<const char*, const Value&> parts[] = {
        {"boxAwards", held.awards}, {"boxAwardLimit", held.awardLimit}, {"boxAwardNew", held.news}};
    for (const auto& [field, part] : parts) {
        Value chests = answer.has(field) ? answer[field] : Value::map();
        Value ofKind = chests[chest.toText()];
        ofKind.push(part);
        chests.set(chest.toText(), ofKind);
        answer.set(field, chests);
    }
}

Value openOrder(Player& player, const Order& order)
{
    // With two orders on record the next number ends in 3. Numbers stay unique only as long as
    // orders are kept after they are claimed.
    const std::string number = concat("Q", player.uid(), "-", player.secret("orders").size() + 1);
    Value goods = Value::list();
    for (const Award& part : order.goods)
        goods.push(Value::list({part.thing, part.count}));
    player.setIn({"secret", "orders", number},
                 Value::map({{"goods", goods}, {"mark", order.mark}, {"time", player.now()}}));
    return done({{"is_pay", 1},
                 {"trade_no", number},
                 {"price", order.price},
                 {"productId", order.productId},
                 {"serverId", "1"},
                 {"extend", ""},
                 {"notifyUrl", ""}});
}

// There is no store that could tell of a payment: the client's word is taken, unless a test says otherwise.
Value claimOrder(Call& call, const std::string& tradeNumber)
{
    Player& me = call.me();
    const Value order = me.secret("orders")[tradeNumber];
    require(order.isMap(), Refused::noSuchOrder);
    if (me.secret("unpaid").toBool())
        return Value::map({{"ret", 0}});
    // A repeated claim gets the stored answer again and no second delivery.
    if (order.has("answer"))
        return order["answer"];
    const Value answer = deliver(call, awardsOf(order["goods"]), Source::bought);
    countOrder(me, order["mark"]);
    // Goes by the time the order was opened, not by that of the claim.
    noteFestivalRecharge(me, order["time"].toInt());
    bringGift(call, me, GiftKind::rare);
    // Marks the order as claimed. A refusal before this drops all changes of the call, so the
    // order can be claimed again.
    me.setIn({"secret", "orders", tradeNumber, "answer"}, answer);
    return answer;
}

} // namespace qv::server
