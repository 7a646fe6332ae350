/*
 * Keeps two maps by item id: what the player owns and how many pieces of it are marked new. They
 * are filled separately, so a mark can outlive its item, and getIsItemsNew brings both together.
 * Items enter the pack through updateItem or refreshItem, which leave out ids that the item table
 * does not assign to the backpack.
 */
#include "client/player/record/pack.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/events/game_event_names.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "client/tables/rows/item_row.h"

#include <algorithm>

namespace qv::record
{

namespace
{
constexpr int64_t resurrectionHourglass = 50003;

bool belongsInPack(int64_t id)
{
    const ItemRow* row = tableOf<ItemRow>().find(id);
    return row && row->backpack;
}
} // namespace

int64_t Pack::getItemNum(const Value& id) const
{
    // These three are held by the user and not as items, so they must be caught before the id is
    // read as a number.
    if (id.textView() == "coin")
        return user().getCoin();
    if (id.textView() == "wood")
        return user().getWood();
    if (id.textView() == "credits")
        return user().getCredits();
    const auto found = items_.find(checkint(id));
    return found == items_.end() ? 0 : found->second.getItemNum();
}

int64_t Pack::getResurrectionHourglassNum() const { return getItemNum(resurrectionHourglass); }

Pack::Items Pack::getItemBySortType(std::string_view group) const
{
    Items chosen = items_;
    // An item stays if either its own group or the one in the table matches, which lets callers
    // ask by page or by `sortType`.
    std::erase_if(chosen, [group](const auto& item) {
        return item.second.getSortType() != group && ConfigHelp::getItemConfigSortType(item.first) != group;
    });
    return chosen;
}

Pack::Items Pack::getItemByType(std::string_view type) const
{
    Items chosen = items_;
    std::erase_if(chosen, [type](const auto& item) {
        const std::string_view own = item.second.getItemType();
        // This says what to drop: for "batuse" the three named types go, otherwise whatever
        // differs from the type.
        return type == "batuse" ? own == "item" || own == "hero" || own == "skill" : own != type;
    });
    return chosen;
}

void Pack::updateItem(const Value& counts)
{
    items_.clear();
    for (const auto& [id, count] : readCounts(counts))
        if (count > 0 && belongsInPack(id))
            items_.emplace(id, ItemModel(id, count));
    announceWithUid(GameEvent::EVENT_QV_ITEM_CHANGE);
}

void Pack::refreshItem(const Value& counts)
{
    const std::map<int64_t, int64_t> changed = readCounts(counts);
    bool isAnyNew = false;
    for (const auto& [id, count] : changed) {
        if (!belongsInPack(id))
            continue;
        // Has to be asked before try_emplace adds the id, or no item would ever look new.
        isAnyNew |= !items_.contains(id);
        // The count is the new total, not a difference: 3 held and 5 sent makes 5. An existing
        // item keeps its model and has its number set.
        if (count > 0)
            items_.try_emplace(id, id, count).first->second.setItemNum(count);
        else
            items_.erase(id);
    }
    if (isAnyNew)
        announceWithUid(GameEvent::EVENT_QV_BUY_NEW);
    if (!changed.empty())
        announceWithUid(GameEvent::EVENT_QV_ITEM_CHANGE);
}

void Pack::setPackSignApply(const Value& counts)
{
    // std::exchange hands back the old marks while the right side refers to the new ones. Equal
    // marks raise no event.
    if (std::exchange(items_sign_, readCounts(counts)) != items_sign_)
        announce(GameEvent::EVENT_UPDATE_NEW_SIGN);
}

void Pack::addPackSignNew(const Value& counts)
{
    // These counts are added to the marks: 2 and then 3 more make 5.
    for (const auto& [id, count] : readCounts(counts))
        items_sign_[id] += count;
}

void Pack::setItemsOld(int64_t id)
{
    if (items_sign_.empty())
        return;
    items_sign_[id] = 0;
    announce(GameEvent::EVENT_UPDATE_NEW_SIGN);
}

int64_t Pack::getIsItemsNew(int64_t id) const
{
    return items_.contains(id) ? std::max<int64_t>(entryOr(items_sign_, id), 0) : 0;
}

int64_t Pack::getNewPackSignNum() const
{
    int64_t sum = 0;
    for (const auto& [id, count] : items_sign_)
        sum += count;
    return sum;
}

int64_t Pack::getNewPackSignNumByType(std::string_view group) const
{
    // Five new pieces of one item count as 1, and an item that has left the pack counts as 0.
    return std::ranges::count_if(items_sign_, [&](const auto& sign) {
        return ConfigHelp::getItemConfigSortType(sign.first) == group && getIsItemsNew(sign.first) > 0;
    });
}

} // namespace qv::record
