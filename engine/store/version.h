#pragma once

#include <optional>
#include <string_view>
#include <vector>

namespace qv
{

/// The numbers of "1.0.10", which compare as versions do. Nothing for any other kind of text.
std::optional<std::vector<int>> parseVersion(std::string_view text);

} // namespace qv
