#pragma once

#include <cstdint>
#include <string_view>

namespace qv
{

/// What a technology of a guild gives at a level; at one that it does not have, what it gives from the start.
double technologyEffectAt(std::string_view id, int64_t level);

} // namespace qv
