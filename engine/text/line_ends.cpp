#include "engine/text/face.h"
#include "engine/text/font_chain.h"
#include "engine/text/reading_order.h"

#include <algorithm>
#include <linebreak.h>
#include <string>

namespace qv
{

namespace
{

/// Two of them are a flag.
bool isFlagLetter(char32_t c) { return c >= 0x1f1e6 && c <= 0x1f1ff; }

} // namespace

std::vector<bool> lineEnds(std::u32string_view paragraph)
{
    static const bool ready = (init_linebreak(), true);
    (void)ready;
    // The rules differ by language in their quotation marks.
    const std::string& language = textLanguage();
    const char* rules = language == "cn" || language == "tw" ? "zh" : language.c_str();
    // The library ends the program when it meets the letters that flags are made of, or U+FFFF.
    std::u32string text(paragraph);
    std::replace_if(
        text.begin(), text.end(), [](char32_t c) { return c == 0xffff || isFlagLetter(c); }, U'A');
    std::vector<char> breaks(text.size());
    set_linebreaks_utf32(reinterpret_cast<const utf32_t*>(text.data()), text.size(), rules, breaks.data());
    std::vector<bool> ends(paragraph.size());
    for (size_t i = 0; i < ends.size(); ++i)
        ends[i] = (breaks[i] == LINEBREAK_ALLOWBREAK || breaks[i] == LINEBREAK_MUSTBREAK) &&
                  startsCharacter(paragraph, i + 1);
    return ends;
}

bool startsCharacter(std::u32string_view text, size_t at)
{
    if (at == 0 || at >= text.size())
        return true;
    const char32_t c = text[at];
    const bool isSkinTone = c >= 0x1f3fb && c <= 0x1f3ff;
    const bool isJoined =
        text[at - 1] == 0x200d && c >= 0x2190; // to the emoji before; letters only look joined
    if (belongsToPrevious(c) || isSkinTone || isJoined)
        return false;
    size_t letters = 0;
    while (isFlagLetter(c) && letters < at && isFlagLetter(text[at - letters - 1]))
        ++letters;
    return letters % 2 == 0;
}

} // namespace qv
