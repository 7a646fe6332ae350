#pragma once

#include <optional>
#include <string_view>

namespace qv
{

/// The number of a command by its name in command_codes.h, for scripts: "ACT_BUY_COIN_CODE".
std::optional<int> commandNumber(std::string_view name);

} // namespace qv
