#pragma once

#include <cstddef>
#include <cstdint>

namespace qv
{

/// In characters.
inline constexpr size_t longestPlayerName = 20, longestSignature = 50;

/// In diamonds: the first new name is free.
constexpr int64_t renamePrice(int64_t renamesSoFar) { return renamesSoFar == 0 ? 0 : 80; }

} // namespace qv
