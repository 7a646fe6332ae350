/*
 * Draws what lies in a shop chest. The level of the main city picks the column of chances, a
 * weighted draw picks a kind, and then either coin and wood are paid out or one item of that kind
 * is picked from the item table. kindOf sorts the items into kinds, and countOf says how many of
 * the item a card holds.
 */
#include "server/shop/chests.h"

#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/item_row.h"
#include "server/draw_by_weight.h"

namespace qv::server
{

namespace
{

// Makes whole weights of them: 0.05 becomes 500, and anything below 0.00005 rounds to 0.
constexpr double parts = 10'000; // of the chances, which are fractions

/// As the table of the chances numbers them.
enum Kind { Riches = 1, Brews, Metals, Battle, Soldiers, RareSoldiers, Books, Heroes, Legends, Hourglasses };

// The last letter of the quality decides, and an empty quality counts as 'e'. Materials are told
// by sortType before itemType is looked at. What fits nowhere is Riches, which drawShopChest pays
// in coin and wood, so such items are not drawn.
Kind kindOf(const ItemRow& item)
{
    const char quality = item.quality.empty() ? 'e' : item.quality.back();
    const bool isRare = quality == 'a' || quality == 'b' || quality == 's';
    if (item.sortType == "material1" || item.sortType == "material2")
        return item.sortType == "material1" ? Metals : Brews;
    if (item.itemType == "soldier")
        return isRare ? RareSoldiers : Soldiers;
    if (item.itemType == "hero")
        return quality == 's' ? Legends : Heroes;
    if (item.itemType == "skill")
        return Books;
    if (item.itemType == "sandglass")
        return Hourglasses;
    return item.itemType == "batuse" ? Battle : Riches;
}

// Divisions round down. At level 10 that makes 14 metals, 8 soldiers, 4 rare soldiers or 2 books.
int64_t countOf(Kind kind, int64_t level)
{
    switch (kind) {
    case Brews:
    case Metals:
        return 4 + level;
    case Soldiers:
        return 3 + level / 2;
    case Battle:
    case RareSoldiers:
        return 2 + level / 4;
    default:
        return 1 + level / 8;
    }
}

} // namespace

bool isShopChest(const Value& thing)
{
    return thing.toInt() == BoxOfGoldId || thing.toInt() == BoxOfPurpleId; // also the key of a map
}

int64_t cardsInShopChest(const Value& chest) { return chest.toInt() == BoxOfGoldId ? 3 : 1; }

Awards drawShopChest(const Player& player, int64_t chest, Random& luck)
{
    const int64_t level = player.getMainCityBuildLevel();
    const Value chances = ConfigHelp::probabilityShowByBoxId(chest);
    const auto weightOf = [column = std::to_string(level)](const Value::Entry& kind) {
        return std::llround(kind.value[column].toReal() * parts);
    };
    const auto kind = static_cast<Kind>(checkint(drawByWeight(chances.entries(), luck, weightOf).key));
    if (kind == Riches) { // the shop asks about the price of a golden chest for as much
        // At level 10 this is 10,000 + 125,000 = 135,000 of each. One card thus becomes two
        // awards.
        const int64_t each = 10'000 + 1250 * level * level;
        return {{"coin", each}, {"wood", each}};
    }

    std::vector<int64_t> items;
    for (const ItemRow& item : tableOf<ItemRow>()) {
        // The nation is in the hundreds and thousands of classify: 30201 gives 302, then 2. Only
        // soldiers are bound to one.
        const bool isForeign = item.itemType == "soldier" && item.classify / 100 % 100 != player.nation();
        if (item.backpack && !isForeign && kindOf(item) == kind)
            items.push_back(item.number);
    }
    return {{luck.pick(items), countOf(kind, level)}};
}

} // namespace qv::server
