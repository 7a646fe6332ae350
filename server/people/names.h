#pragma once

#include <algorithm>
#include <cctype>
#include <string_view>

namespace qv::server
{

/// Whether `word` stands in `name`, in capitals or not.
inline bool isInName(std::string_view name, std::string_view word)
{
    const auto small = [](unsigned char letter) { return std::tolower(letter); };
    return word.empty() || !std::ranges::search(name, word, {}, small, small).empty();
}

} // namespace qv::server
