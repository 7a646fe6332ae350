/*
 * Turns rows of the tables into prices, durations and experience for a single step. The overloads
 * for buildings, soldiers, heroes and skills read the entry at `level + 1`, the level being
 * bought, while crafting and land look up a row by id and may find none. Prices for these steps
 * pass through withoutZeros, so a caller can go through the parts without meeting an empty one.
 * Refunds, speed-ups and revival are worked out by formulas of their own.
 */
#include "client/rules/prices.h"

#include "client/tables/current.h"
#include "client/tables/diamond_prices.h"
#include "client/tables/rows/build_row.h"
#include "client/tables/rows/expand_land_row.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/item_make_row.h"
#include "client/tables/rows/soldier_row.h"

#include <algorithm>

namespace qv
{
namespace
{

// Takes its own copy, so the lists in the tables stay as they are. A price of nothing but zeros
// becomes an empty list.
Awards withoutZeros(Awards price)
{
    std::erase_if(price, [](const Award& part) { return part.count <= 0; });
    return price;
}

} // namespace

Upgrade upgradeOf(const BuildRow& building, int64_t level)
{
    const auto next = [&](const PerLevel<int64_t>& figure) { return figure.at(level + 1, Outside::Nothing); };
    const BuildRow::Growth& growth = building.growth;
    const Awards price{{"coin", next(growth.upgradePrice)},
                       {"wood", next(growth.upgradeWood)},
                       {"credits", level == 0 ? building.credits : 0}};
    return {withoutZeros(price), next(growth.buildCd), next(growth.buildExp)};
}

Upgrade upgradeOf(const SoldierRow& soldier, int64_t level)
{
    return {.price = withoutZeros(atLevel(soldier.growth.up_need, level + 1, Outside::Nothing)),
            .exp = atLevel(soldier.growth.exp, level + 1, Outside::Nothing)};
}

Upgrade upgradeOf(const HeroRow& hero, int64_t level)
{
    return {.price = withoutZeros(atLevel(hero.growth.need, level + 1, Outside::Nothing)),
            .exp = atLevel(hero.growth.exp, level + 1, Outside::Nothing)};
}

Upgrade skillUpgradeOf(const HeroRow& hero, int place, int64_t level)
{
    // Any place other than 1 reads the second skill's prices; the experience comes from one list
    // for both.
    const std::vector<Awards>& prices = place == 1 ? hero.skill_up.skill1 : hero.skill_up.skill2;
    return {.price = withoutZeros(atLevel(prices, level + 1, Outside::Nothing)),
            .exp = atLevel(hero.skill_up.exp, level + 1, Outside::Nothing)};
}

std::optional<Upgrade> craftingOf(int64_t itemId)
{
    const ItemMakeRow* recipe = tableOf<ItemMakeRow>().find(itemId);
    if (!recipe)
        return {};
    // Coins and wood come first, then the recipe's items in their order. Crafting gives no
    // experience, so `exp` stays 0.
    Awards price{{"coin", recipe->coin}, {"wood", recipe->wood}};
    price.insert(price.end(), recipe->items.begin(), recipe->items.end());
    return Upgrade{withoutZeros(price), recipe->makeTime};
}

std::optional<Upgrade> expansionOf(int64_t plot)
{
    const ExpandLandRow* land = tableOf<ExpandLandRow>().find(plot);
    if (!land)
        return {};
    // A plot is paid in one currency: with a coin price above 0, its wood price is ignored.
    const Award price = land->coin > 0 ? Award{"coin", land->coin} : Award{"wood", land->wood};
    return Upgrade{withoutZeros({price}), land->expandCd, land->exp};
}

Award refundOf(const BuildRow& building, int64_t count)
{
    constexpr int64_t coinsForDiamond = 100;
    // The refund rests on the price of level 1, whatever was spent on later levels.
    const int64_t wood = building.growth.upgradeWood.at(1);
    const int64_t coins =
        building.credits > 0 ? building.credits * coinsForDiamond : building.growth.upgradePrice.at(1);
    const double share = tables().getConfig("sysoption", "sellItemir").toReal();
    // The fraction is cut off once, after multiplying by the count: with a share of 0.25, three
    // buildings of 50 wood bring 37, not three times 12.
    return {wood > 0 ? "wood" : "coin",
            static_cast<int64_t>(share * static_cast<double>((wood > 0 ? wood : coins) * count))};
}

int64_t speedUpPriceOf(const BuildRow& building, int64_t level)
{
    // A mine or sawmill at level 3 costs 4 diamonds; a barracks pays the price of 3600 seconds at
    // any level.
    if (building.buildtype == "collect")
        return level + 1;
    return building.buildtype == "soldier" ? getDiamondsByNeedTime(3600, "TrainingSpeed") : 0;
}

// Ten minutes at level 1 and three more per further level: level 5 takes 22 minutes, 1320 seconds.
int64_t reviveSecondsOf(int64_t level) { return (10 + (level - 1) * 3) * 60; }

} // namespace qv
