#include "engine/text/reading_order.h"

#include "engine/text/font_chain.h"

#include <algorithm>

#include <fribidi.h>

namespace qv
{

namespace
{

/// "86 / 120" is one figure: what there is stands in front of what there can be, also within Arabic. Without
/// spaces around the slash that is the rule anyway.
void joinPairs(std::u32string_view text, std::vector<FriBidiCharType>& types)
{
    const auto isNumber = [&](size_t i) { return i < types.size() && FRIBIDI_IS_NUMBER(types[i]); };
    const auto isUnit = [&](size_t i) { return types[i] == FRIBIDI_TYPE_LTR || types[i] == FRIBIDI_TYPE_ET; };
    for (size_t slash = text.find(U'/'); slash != text.npos; slash = text.find(U'/', slash + 1)) {
        size_t before = slash, after = slash + 1;
        while (before > 0 && text[before - 1] == ' ')
            --before;
        while (after < text.size() && text[after] == ' ')
            ++after;
        size_t number = before; // "1.2K", "86%"
        while (number > 0 && isUnit(number - 1))
            --number;
        if (number > 0 && isNumber(number - 1) && isNumber(after))
            std::fill(types.begin() + before, types.begin() + after, FRIBIDI_TYPE_EN);
    }
}

} // namespace

ReadingOrder readingOrder(std::u32string_view paragraph)
{
    const bool arabic = textLanguage() == "ar";
    ReadingOrder order;
    order.levels.resize(paragraph.size());
    // U+0590 begins the scripts that run from right to left.
    const bool plain = std::all_of(paragraph.begin(), paragraph.end(), [](char32_t c) { return c < 0x590; });
    if (paragraph.empty() || (plain && !arabic))
        return order;

    const auto* text = reinterpret_cast<const FriBidiChar*>(paragraph.data());
    const auto length = static_cast<FriBidiStrIndex>(paragraph.size());
    std::vector<FriBidiCharType> types(paragraph.size());
    std::vector<FriBidiBracketType> brackets(paragraph.size());
    fribidi_get_bidi_types(text, length, types.data());
    // Signs that open and close a part of another direction have no effect: FriBidi hangs or crashes on some
    // that do not match, and a player's name could turn round what stands beside it.
    for (FriBidiCharType& type : types)
        if (FRIBIDI_IS_EXPLICIT(type) || FRIBIDI_IS_ISOLATE(type))
            type = FRIBIDI_TYPE_BN;
    fribidi_get_bracket_types(text, length, types.data(), brackets.data());
    // A sign belongs to its number: "-12" must not become "12-".
    for (size_t i = 0; i + 1 < types.size(); ++i)
        if (types[i] == FRIBIDI_TYPE_ES && types[i + 1] == FRIBIDI_TYPE_EN &&
            (i == 0 || types[i - 1] != FRIBIDI_TYPE_EN))
            types[i] = FRIBIDI_TYPE_EN;
    for (size_t i = 1; i < types.size(); ++i) // and so does "%"
        if (paragraph[i] == '%' && FRIBIDI_IS_NUMBER(types[i - 1]))
            types[i] = types[i - 1];
    joinPairs(paragraph, types);

    // The first letter decides, but an Arabic sentence may begin with a Latin name.
    const bool hasRightToLeft = std::any_of(types.begin(), types.end(), [](FriBidiCharType type) {
        return FRIBIDI_IS_LETTER(type) && FRIBIDI_IS_RTL(type);
    });
    FriBidiParType base = FRIBIDI_PAR_WLTR;
    if (arabic)
        base = hasRightToLeft ? FRIBIDI_PAR_RTL : FRIBIDI_PAR_WRTL;
    std::vector<FriBidiLevel> levels(paragraph.size());
    if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), length, &base, levels.data()))
        return order;
    std::copy(levels.begin(), levels.end(), order.levels.begin());
    order.rightToLeft = FRIBIDI_IS_RTL(base);
    return order;
}

} // namespace qv
