#pragma once

#include "client/formation/models/formation_stock.h"

#include <array>
#include <optional>

namespace qv::formation
{

/// The battle items of an attack: two potions, then two scrolls. An id stands in one slot at most.
class ItemSlots
{
public:
    static constexpr size_t count = 4;

    const std::optional<BattleItem>& operator[](size_t slot) const { return slots_.at(slot); }
    /// Of that id, lent or his own.
    std::optional<size_t> slotOf(int64_t itemId) const;
    /// The slot that gives way when both of a kind are filled.
    size_t chosen() const { return chosen_; }
    void choose(size_t slot) { chosen_ = slot; }

    /// Into a free slot of its kind, else in place of another. That slot is chosen then.
    void put(const BattleItem& item);
    /// Only into a free slot of its kind, and the choice stays.
    void append(const BattleItem& item);
    /// That slot is chosen then.
    void empty(size_t slot);
    void clear() { slots_ = {}; }
    /// Takes the new counts, and lets go of what is no longer there.
    void restock(const std::vector<BattleItem>& items);

    /// What stays in the pack.
    int64_t left(const BattleItem& item) const;
    bool isInUse(const BattleItem& item) const;
    /// Its twin, lent or his own, is in use.
    bool isLocked(const BattleItem& item) const { return slotOf(item.id) && !isInUse(item); }

private:
    std::array<std::optional<BattleItem>, count> slots_;
    size_t chosen_ = 0;
};

} // namespace qv::formation
