/*
 * Reckons what a workshop job costs in materials, resources and diamonds. getNeedMaterial is the
 * base: it multiplies the price of one unit and sets it beside what the player holds, and
 * firstShortage returns the first gap in that order.
 */
#include "client/works/crafting/craft_needs.h"

#include "client/player/game_user.h"
#include "client/rules/crafting_price.h"
#include "client/rules/prices.h"
#include "client/tables/current.h"
#include "client/tables/rows/item_make_row.h"

#include <algorithm>

namespace qv
{

std::vector<CraftNeed> getNeedMaterial(int64_t itemId, int64_t count)
{
    // An item without a recipe gets an empty price, so it needs nothing and firstShortage finds no
    // gap.
    const Upgrade unit = craftingOf(itemId).value_or(Upgrade{});
    std::vector<CraftNeed> needs;
    for (const Award& part : unit.price)
        needs.push_back({part.thing, part.count * count, ownPlayer().getItemNum(part.thing)});
    // Coin, ore, wood, hide becomes ore, hide, coin, wood: the partition is stable, so both groups
    // keep the recipe's order.
    std::ranges::stable_partition(needs, std::not_fn(&CraftNeed::isResource));
    return needs;
}

std::optional<CraftNeed> firstShortage(int64_t itemId, int64_t count)
{
    for (const CraftNeed& need : getNeedMaterial(itemId, count))
        if (!need.isEnough())
            return need;
    return {};
}

int64_t jobLimitOf(int64_t itemId)
{
    const ItemMakeRow* recipe = tableOf<ItemMakeRow>().find(itemId);
    return recipe ? recipe->numLimit : 0;
}

bool makesSoldierItems(const BuildItemModel& workshop) { return workshop.getBuildJob() == "soldierItem"; }

int64_t jobItemOf(const BuildItemModel& workshop) { return workshop.getction()["itemId"].toInt(); }

int64_t finishPriceOf(const BuildItemModel& workshop)
{
    return workshop.isMake() ? craftingFinishPrice(workshop.getConfig(), workshop.getMakeSurplusTime()) : 0;
}

} // namespace qv
