#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace qv
{

/// In which order the characters of a paragraph are seen.
struct ReadingOrder {
    bool rightToLeft = false;    // the paragraph as a whole
    std::vector<uint8_t> levels; // of each character; odd ones run from right to left
};

ReadingOrder readingOrder(std::u32string_view paragraph);

/// For each character whether a line may end after it.
std::vector<bool> lineEnds(std::u32string_view paragraph);

} // namespace qv
