/*
 * Keeps a set of goods for each player under secret.heroTown.shop, drawn at random from the table,
 * and sells each of them once for vouchers. heroTownShop draws the first set when there is none; a
 * paid refresh replaces it.
 */
#include "server/shop/hero_town_shop.h"

#include "client/tables/current.h"
#include "client/tables/rows/trial_item_row.h"
#include "server/shop/delivery.h"

namespace qv::server
{

namespace
{

constexpr int goodsInShop = 8;
constexpr int64_t refreshPrice = 50; // diamonds

const Value& shopOf(const Player& player) { return player.secret("heroTown")["shop"]; }

void layOut(Call& call, int64_t refreshed)
{
    std::vector<HeroTownShopRow> all(tableOf<HeroTownShopRow>().begin(), tableOf<HeroTownShopRow>().end());
    Value goods = Value::list();
    // A chosen row leaves the copy, so no row comes twice, and a table with fewer than 8 rows
    // gives a shorter list.
    while (goods.size() < goodsInShop && !all.empty()) {
        const auto chosen = all.begin() + call.random().whole(0, std::ssize(all) - 1);
        goods.push(
            Value::map({{"itemId", chosen->number}, {"itemNum", 1}, {"price", chosen->price}, {"isBuy", 0}}));
        all.erase(chosen);
    }
    call.me().setIn({"secret", "heroTown", "shop"}, Value::map({{"goods", goods}, {"refreshed", refreshed}}));
}

} // namespace

Value heroTownShop(Call& call)
{
    if (shopOf(call.me()).isNone())
        layOut(call, 0);
    const Value& shop = shopOf(call.me());
    return Value::map({{"shop_goods", shop["goods"]}, {"credits_refresh", shop["refreshed"]}});
}

Value buyInHeroTown(Call& call)
{
    Player& me = call.me();
    Value::Items goods = shopOf(me)["goods"].items();
    // The client counts from 1, the vector from 0. This refers into a copy of the goods, so the
    // mark set below reaches the player only through setIn.
    Value& chosen = goods[static_cast<size_t>(call.number("index", 1, std::ssize(goods)) - 1)];
    require(chosen["isBuy"] == 0);
    me.pay("voucher_num", chosen["price"].toInt());
    const Awards bought{{chosen["itemId"], chosen["itemNum"].toInt()}};
    chosen.set("isBuy", 1);
    me.setIn({"secret", "heroTown", "shop", "goods"}, Value::list(goods));
    return deliver(call, bought, Source::bought);
}

Value refreshHeroTownShop(Call& call)
{
    require(!shopOf(call.me()).isNone());
    call.me().pay("credits", refreshPrice);
    // The old count is read before layOut replaces the whole map, so it goes on from 0 to 1, 2 and
    // so on.
    layOut(call, shopOf(call.me())["refreshed"].toInt() + 1);
    return done({{"trial_shop", heroTownShop(call)}});
}

} // namespace qv::server
