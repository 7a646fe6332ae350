// Using what lies in the pack, and buying coins and wood.

#include "client/channel/codec/command_codes.h"
#include "client/rules/bundles.h"
#include "client/rules/speed_up.h"
#include "client/tables/config_items.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/diamond_prices.h"
#include "client/tables/rows/item_row.h"
#include "server/city/production.h"
#include "server/goals/deeds.h"

#include <algorithm>

namespace qv::server
{

namespace
{

// Bounds the ids and amounts that a client may send. Two numbers of this size multiply to 10^18,
// which still fits into an int64_t.
constexpr int64_t mostAtOnce = 1'000'000'000;

// An id without a row and a row of another type are refused alike, so that nothing but a pack is
// opened as a pack and nothing but a card is used as a card.
const ItemRow& itemOf(const Call& call, std::string_view field, std::string_view type)
{
    const ItemRow* item = tableOf<ItemRow>().find(call.number(field, 1, mostAtOnce));
    require(item && item->itemType == type);
    return *item;
}

Value buy(Player& me, std::string_view resource, int64_t amount)
{
    const int64_t price = getDiamondsByNeedTime(static_cast<double>(amount), resource);
    require(amount <= me.roomFor(resource), Refused::storeFull);
    // The amount of a bundle is worked out and does not come through `call.number`, so its lower
    // bound has to be checked here. 0 would pass the check for room above.
    require(amount > 0 && price != notForSale);
    me.pay("credits", price);
    me.give(resource, amount);
    return done();
}

Value buyCoin(Call& call) { return buy(call.me(), "coin", call.number("coin", 1, mostAtOnce)); }
Value buyWood(Call& call) { return buy(call.me(), "wood", call.number("wood", 1, mostAtOnce)); }

Value buyBundle(Call& call)
{
    const auto bundle = std::ranges::find(allBundles(), call["itemId"].textView(), &Bundle::itemId);
    require(bundle != allBundles().end());
    Player& me = call.me();
    const int64_t held = me.count(bundle->resource);
    // The second argument is what the store holds when it is full. With 1000 coins held and room
    // for 9000 that is 10000, and a bundle of half the store then buys 5000.
    return buy(me, bundle->resource, bundle->amount(held, held + me.roomFor(bundle->resource)));
}

/// What the stores cannot hold is lost, but only with the player's `confirm`.
Value openPacks(Call& call)
{
    Player& me = call.me();
    const ItemRow& pack = itemOf(call, "itemId", "pack");
    const int64_t packs = call.number("itemNum", 1, mostAtOnce);
    require(packs <= me.count(call["itemId"]), Refused::lacksItems);
    // A copy, because the loop multiplies the counts in place and the row of the table must keep
    // those of a single pack.
    Awards content = pack.items;
    for (auto& [thing, count] : content) {
        count *= packs;
        const bool isStored = thing == "coin" || thing == "wood";
        // Three packs of 500 coins need room for 1500. This returns before anything is paid, so he
        // keeps his packs while he is asked; the answer names the first store that is too small,
        // as "max_coin" or "max_wood".
        if (isStored && count > me.roomFor(thing.textView()) && call["confirm"].toInt() != 1)
            return done({{"max", "max_" + thing.toText()}});
    }
    me.pay(call["itemId"], packs);
    const Gain gain = me.give(content);
    return done({{"awards", gain.awards}, {"awardLimit", gain.awardLimit}});
}

/// A card of a status that still holds makes it last longer.
Value useCard(Call& call)
{
    Player& me = call.me();
    const ItemRow& card = itemOf(call, "status_id", "exp");
    const Value status = ConfigHelp::getItemConfig(call["status_id"])["buff_id"];
    me.pay(call["status_id"], 1);
    Value buffs = Value::list(); // of [status, level, end]
    int64_t from = call.now();
    // The entry of the same status is left out of the new list and lives on only through its end,
    // so the card adds no second entry for it. An end that has already passed loses to the present
    // time.
    for (const Value& buff : me["buff"].items())
        if (buff[0].toInt() == status.toInt())
            from = std::max(from, buff[2].toInt());
        else
            buffs.push(buff);
    // Two cards of 7200 seconds used at the same moment T give one entry that ends at T + 14400.
    buffs.push(Value::list({status, 1, from + card.hot}));
    me.set("buff", buffs);
    return done({{"buff", buffs}});
}

// Runs as a catch-up, for any player and not only the caller. An end equal to the present time
// counts as over, and the list is written only if something was dropped.
void endCards(Call&, Player& player)
{
    Value::Items buffs = player["buff"].items();
    if (std::erase_if(buffs, [&](const Value& buff) { return buff[2].toInt() <= player.now(); }) > 0)
        player.set("buff", Value::list(buffs));
}

Value useHourglass(Call& call)
{
    Player& me = call.me();
    const int64_t hourglass = call.number("itemId", 1, mostAtOnce);
    std::vector<Building> served = me.buildings();
    // One hourglass serves all buildings of its kind together. Those without a finished level are
    // left out.
    std::erase_if(served, [&](const Building& building) {
        return hourglassOf(building.row()) != hourglass || building.finishedLevel() == 0;
    });
    // Comes before the payment, so that an hourglass with nothing to speed up is not spent.
    require(!served.empty(), Refused::busy);
    me.pay(hourglass, 1);
    did(me, "hourglass");
    for (const Building& building : served)
        speedUpProduction(building, ConfigHelp::getHourglassEffect(hourglass).seconds);
    return done({{"buildings", rowsOf(served)}});
}

/// The kinds in his pack at which he has not looked yet.
void countNewKinds(Player& player)
{
    const Value held = player["items"];
    // A sign may outlast the things it stands for, so a kind counts only while he still holds some
    // of it.
    const auto isNew = [&held](const Value::Entry& sign) {
        return sign.value.toInt() > 0 && held[sign.key].toInt() > 0;
    };
    player.setIn({"new_sign", "pack_sign"}, std::ranges::count_if(player["items_sign"].entries(), isNew));
}

} // namespace

void addItems(Handlers& handlers)
{
    handlers.catchUps.push_back(endCards);
    handlers.afterwards.push_back(countNewKinds);
    handlers.commands.insert({
        {ACT_BUY_COIN_CODE, buyCoin},
        {ACT_BUY_WOOD_CODE, buyWood},
        {ACT_BUY_COIN_OR_WOOD_CODE, buyBundle},
        {ACT_USE_ITEMS_BAG_CODE, openPacks},
        {ACT_USE_EXP_CARD_CODE, useCard},
        {RpcCode::ACT_USE_HOURGLASS, useHourglass},
    });
}

} // namespace qv::server
