#include "engine/text/font_chain.h"
#include "engine/text/reading_order.h"

#include <algorithm>
#include <linebreak.h>
#include <string>

namespace qv
{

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
        text.begin(), text.end(), [](char32_t c) { return c == 0xffff || (c >= 0x1f1e6 && c <= 0x1f1ff); },
        U'A');
    std::vector<char> breaks(text.size());
    set_linebreaks_utf32(reinterpret_cast<const utf32_t*>(text.data()), text.size(), rules, breaks.data());
    std::vector<bool> ends(paragraph.size());
    for (size_t i = 0; i < ends.size(); ++i)
        ends[i] = breaks[i] == LINEBREAK_ALLOWBREAK || breaks[i] == LINEBREAK_MUSTBREAK;
    return ends;
}

} // namespace qv
