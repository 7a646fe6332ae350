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
/// Whether what a player sees as one character begins there, or the text ends: not at a letter's marks, nor
/// within a flag or another emoji of several characters.
bool startsCharacter(std::u32string_view text, size_t at);

} // namespace qv
