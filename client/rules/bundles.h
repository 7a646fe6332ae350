#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace qv
{

/// Coins or wood for diamonds, as a share of what the player's stores hold.
struct Bundle {
    std::string_view itemId, resource;
    int percent; // 100: as much as fills them

    /// Of full stores the whole limit, which then does not fit.
    int64_t amount(int64_t held, int64_t limit) const;
};

std::span<const Bundle> allBundles();

} // namespace qv
