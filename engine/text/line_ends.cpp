#include "engine/text/font_chain.h"
#include "engine/text/reading_order.h"

#include <linebreak.h>

namespace qv
{

std::vector<bool> lineEnds(std::u32string_view paragraph)
{
    static const bool ready = (init_linebreak(), true);
    (void)ready;
    // The rules differ by language in their quotation marks.
    const std::string& language = textLanguage();
    const char* rules = language == "cn" || language == "tw" ? "zh" : language.c_str();
    std::vector<char> breaks(paragraph.size());
    set_linebreaks_utf32(reinterpret_cast<const utf32_t*>(paragraph.data()), paragraph.size(), rules,
                         breaks.data());
    std::vector<bool> ends(paragraph.size());
    for (size_t i = 0; i < ends.size(); ++i)
        ends[i] = breaks[i] == LINEBREAK_ALLOWBREAK || breaks[i] == LINEBREAK_MUSTBREAK;
    return ends;
}

} // namespace qv
