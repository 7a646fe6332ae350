#pragma once

#include "client/player/record/part.h"
#include "client/rules/item_model.h"

#include <map>

namespace qv::record
{

/// The items in the pack, and which of them are new.
class Pack : public Part<Pack>
{
public:
    using Items = std::map<int64_t, ItemModel>;

    const Items& getItems() const { return items_; }
    /// Of an item, or of "coin", "wood" or "credits".
    int64_t getItemNum(const Value& id) const;
    int64_t getResurrectionHourglassNum() const;
    /// A page of the pack ("emblem", "item", "material", "debris"), or a `sortType` of the table.
    Items getItemBySortType(std::string_view group) const;
    /// An `itemType` of the table; "batuse" stands for all but "item", "hero" and "skill".
    Items getItemByType(std::string_view type) const;

    /// Counts by item: the whole pack, without an event.
    void updateItem(const Value& counts);
    /// Counts by item: only those that changed.
    void refreshItem(const Value& counts);

    /// How many of each item are new.
    const std::map<int64_t, int64_t>& getPackSignApply() const { return items_sign_; }
    void setPackSignApply(const Value& counts);
    void addPackSignNew(const Value& counts);
    /// The player has looked at it.
    void setItemsOld(int64_t id);
    /// 0 for an item that he no longer has.
    int64_t getIsItemsNew(int64_t id) const;
    int64_t getNewPackSignNum() const;
    /// Kinds, not pieces.
    int64_t getNewPackSignNumByType(std::string_view group) const;

private:
    Items items_;
    std::map<int64_t, int64_t> items_sign_;
};

} // namespace qv::record
