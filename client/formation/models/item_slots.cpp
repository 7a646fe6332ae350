/*
 * Keeps four slots in which potions own 0 and 1 and scrolls 2 and 3, so a pair is known from its
 * first slot. The chosen slot decides which item a full pair gives up. Places are looked up by id
 * alone, while use and stock are judged by isSame, which tells twins apart.
 */
#include "client/formation/models/item_slots.h"

#include <algorithm>

namespace qv::formation
{

namespace
{
size_t firstSlotFor(const BattleItem& item) { return item.isPotion ? 0 : 2; }
} // namespace

std::optional<size_t> ItemSlots::slotOf(int64_t itemId) const
{
    for (size_t slot = 0; slot < count; ++slot)
        if (slots_[slot] && slots_[slot]->id == itemId)
            return slot;
    return {};
}

void ItemSlots::put(const BattleItem& item)
{
    if (slotOf(item.id))
        return;
    const size_t first = firstSlotFor(item);
    const size_t second = first + 1;
    // With one slot free, that one is chosen. Otherwise a choice inside the pair stands, else its
    // first slot is taken: a scroll put while 1 is chosen goes to 2.
    if (slots_[first].has_value() != slots_[second].has_value())
        chosen_ = slots_[first] ? second : first;
    else if (chosen_ != second)
        chosen_ = first;
    slots_[chosen_] = item;
}

void ItemSlots::append(const BattleItem& item)
{
    const size_t first = firstSlotFor(item);
    const size_t slot = slots_[first] ? first + 1 : first;
    if (!slots_[slot] && !slotOf(item.id))
        slots_[slot] = item;
}

void ItemSlots::empty(size_t slot)
{
    slots_.at(slot).reset();
    chosen_ = slot;
}

void ItemSlots::restock(const std::vector<BattleItem>& items)
{
    for (std::optional<BattleItem>& slot : slots_) {
        const auto isHeld = [&slot](const BattleItem& item) { return slot && slot->isSame(item); };
        // An empty slot matches nothing and so stays empty.
        const auto fresh = std::ranges::find_if(items, isHeld);
        slot = fresh == items.end() ? std::nullopt : std::optional(*fresh);
    }
}

int64_t ItemSlots::left(const BattleItem& item) const
{
    // With 5 owned and 2 uses, 3 are left; a twin in the slot takes nothing off.
    return std::max<int64_t>(item.owned - (isInUse(item) ? item.uses : 0), 0);
}

bool ItemSlots::isInUse(const BattleItem& item) const
{
    const std::optional<size_t> slot = slotOf(item.id);
    return slot && slots_[*slot]->isSame(item);
}

} // namespace qv::formation
