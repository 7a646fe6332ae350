/*
 * Counts, measures, cuts and groups UTF-8 text by whole characters. Except for cutText(), which
 * looks at the bytes in place, the functions decode the whole text first.
 */
#include "client/runtime/values/characters.h"

#include "base/text.h"

#include <algorithm>

namespace qv
{

int utfLength(std::string_view text) { return static_cast<int>(codePoints(text).size()); }

int getUTFLen(std::string_view text)
{
    int width = 0;
    for (const char32_t character : codePoints(text))
        width += character < 0x80 ? 1 : 2;
    return width;
}

std::vector<std::string> stringToTable(std::string_view text)
{
    std::vector<std::string> characters;
    for (const char32_t character : codePoints(text))
        characters.push_back(toUtf8({&character, 1}));
    return characters;
}

ReducedText reduceText(std::string_view text, int count)
{
    const std::u32string characters = codePoints(text);
    // Raised to 1 before the cast, since a negative count would otherwise turn into a huge one.
    const auto wanted = static_cast<size_t>(std::max(count, 1));
    return {toUtf8(characters.substr(0, wanted)), characters.size() >= wanted};
}

std::string_view cutText(std::string_view text, size_t bytes)
{
    // Bytes of the form 10xxxxxx continue a character, so the cut moves back to where that
    // character starts: "城" has three bytes, and cutting it at 2 leaves nothing. The result points
    // into `text` and must not outlive it.
    while (bytes > 0 && bytes < text.size() && (text[bytes] & 0xC0) == 0x80)
        --bytes;
    return text.substr(0, bytes);
}

CharacterRuns textSplitEmoji(std::string_view text)
{
    CharacterRuns split;
    for (const std::string& character : stringToTable(text)) {
        const bool isEmoji = character.size() == 4;
        // A run always holds at least one character here, because one is added right after the run
        // is made. "aé" gives two runs, both plain, as the characters take one and two bytes.
        if (split.runs.empty() || split.runs.back().data.back().size() != character.size())
            split.runs.push_back({isEmoji ? CharacterRun::emoji : CharacterRun::plain});
        split.runs.back().str += character;
        split.runs.back().data.push_back(character);
        split.hasEmoji |= isEmoji;
    }
    return split;
}

} // namespace qv
