#pragma once

#include "base/value.h"
#include "client/runtime/events/callback.h"

#include <string_view>
#include <vector>

namespace qv
{

/// A place where an item can be had.
struct ItemSource {
    std::string_view key; // in the `source` of its row
    std::string_view label, picture;
    /// Leads there. `onCrafting`: before a workshop opens.
    void (*go)(int64_t item, const Callback<>& onCrafting);
    bool leadsAway = true; // false: it only says something
};

/// In the order of its row, as far as they are known.
std::vector<const ItemSource*> sourcesOf(int64_t item);

} // namespace qv
