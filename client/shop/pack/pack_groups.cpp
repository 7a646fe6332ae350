/*
 * Sorts the player's items of one pack page into titled groups, by quality or by kind.
 * emptyGroups() lays out every possible group in display order and groupOf() computes an item's
 * index in that same order, so the two must change together. Groups left empty are dropped at the
 * end.
 */
#include "client/shop/pack/pack_groups.h"

#include "base/text.h"
#include "client/player/game_user.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr std::string_view qualities = "sabcde"; // of 1 to 6, as their texts are called

struct Kind {
    std::string_view sort, title;
};
// The order here is the order on the screen, and groupOf() uses the position as the group's index.
constexpr Kind kinds[] = {{"hero", "2968"},      {"soldier", "2969"},   {"skill", "2970"},
                          {"material1", "2992"}, {"material2", "2993"}, {"debris_1", "1310"},
                          {"debris_2", "2967"}};

std::vector<PackGroup> emptyGroups(bool byKind)
{
    std::vector<PackGroup> groups;
    if (byKind)
        for (const Kind& kind : kinds)
            groups.push_back({.title = getTipStr(kind.title)});
    else
        for (int quality = std::ssize(qualities); quality > 0; --quality)
            groups.push_back({.title = getTipStr(concat("quality_name_", qualities.substr(quality - 1, 1))),
                              .quality = quality});
    return groups;
}

size_t groupOf(const ItemModel& item, bool byKind)
{
    // An unknown sort type yields the end position, 7, which is past the last group, so the caller
    // skips the item.
    if (byKind)
        return static_cast<size_t>(std::ranges::find(kinds, item.getSortType(), &Kind::sort) - kinds);
    // Quality 6 gives index 0 and quality 1 gives 5. A quality of 0 gives 6, and 7 wraps to a huge
    // number; both fall outside the groups and are skipped.
    return qualities.size() - static_cast<size_t>(item.getQuality());
}

} // namespace

std::vector<PackGroup> packGroups(const PackPage& page, bool byKind)
{
    std::vector<ItemModel> items;
    for (const auto& [id, item] : ownPlayer().getItemBySortType(page.name))
        if (item.getSortId() > 0)
            items.push_back(item);
    // Sorting once before the split leaves each group sorted too, and items with equal sort ids
    // keep their order.
    std::ranges::stable_sort(items, {}, &ItemModel::getSortId);

    std::vector<PackGroup> groups = emptyGroups(byKind);
    for (const ItemModel& item : items)
        if (const size_t group = groupOf(item, byKind); group < groups.size())
            groups[group].items.push_back(item);
    // Only after the items are in place, since groupOf() counts on every group still being there.
    std::erase_if(groups, [](const PackGroup& group) { return group.items.empty(); });
    return groups;
}

bool isFragment(int64_t item)
{
    // The id without its last three digits is its class: 58001 / 1000 is 58. A true result also
    // promises callers a need above zero, which they can divide by.
    return item / 1000 == ITEM_FRAGMENT && ConfigHelp::getFragmentNeedNum(item) > 0;
}

} // namespace qv
