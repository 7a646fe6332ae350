/*
 * Turns runs of UTF-8 and things into one string of code points and lets Composer break and place
 * it. The layOut() for a plain text wraps it in one run and calls the other. If more lines come
 * out than maxLines allows, layOutBeginning() searches for the longest beginning that fits
 * together with "…", composing each trial anew.
 */
#include "engine/text/text_layout.h"

#include "base/text.h"
#include "engine/text/composer.h"
#include "engine/text/face.h"
#include "engine/text/font_chain.h"

namespace qv
{

namespace
{

constexpr char32_t thingSign = 0xfffc; // stands in the text for something that is no letter

/// Line ends of all kinds become \n, and no sign that controls something shows as a box.
std::u32string readable(std::string_view utf8)
{
    std::u32string text = codePoints(utf8);
    // One character replaces one, so the indexes in a layout still fit codePoints() of the source.
    // "\r" becomes the invisible U+2060, which leaves "\r\n" as a single line end.
    for (char32_t& c : text)
        if (c == '\t')
            c = ' ';
        else if (c == 0x2028 || c == 0x2029)
            c = '\n';
        else if ((c < ' ' && c != '\n') || (c >= 0x7f && c < 0xa0))
            c = 0x2060;
    return text;
}

/// The beginning of a text, with a sign that there is more.
RunText shortened(const RunText& text, size_t length)
{
    // The cut may not split a character, nor leave a space before the sign: "Holds the " becomes
    // "Holds the…".
    while (length > 0 && (!startsCharacter(text.characters, length) || text.characters[length - 1] == ' ' ||
                          text.characters[length - 1] == '\n'))
        --length;
    RunText cut{text.characters.substr(0, length), text.runs};
    cut.runs.resize(text.runAt(length > 0 ? length - 1 : 0) + 1);
    if (cut.runs.back().thing) // the sign needs a font
        cut.runs.push_back({0, cut.runs.back().fonts, cut.runs.back().size, {}});
    cut.characters += U'…';
    // Ends beyond the cut move back to it, and the last run then gets one more to cover the sign.
    for (RunText::Run& run : cut.runs)
        run.end = std::min(run.end, length);
    cut.runs.back().end = length + 1;
    return cut;
}

/// As much of the text as has room in the lines that it may have.
TextLayout layOutBeginning(const RunText& text, const TextFormat& format, size_t longest)
{
    size_t length = 0;
    TextLayout best = Composer(shortened(text, 0), format).compose();
    // `length` is the longest that fitted so far, or 0 for the sign alone. Rounding up ensures
    // progress: between 3 and 4 it tries 4, where rounding down would try 3 for ever.
    while (length < longest) {
        const size_t tried = (length + longest + 1) / 2;
        const RunText beginning = shortened(text, tried);
        TextLayout layout = Composer(beginning, format).compose();
        if (layout.lines.size() <= static_cast<size_t>(format.maxLines)) {
            best = std::move(layout);
            length = tried;
        } else {
            longest = tried - 1;
        }
    }
    return best;
}

} // namespace

std::span<const TextLayout::Cluster> TextLayout::clustersOf(size_t line) const
{
    const size_t start = line > 0 ? lines[line - 1].clusterEnd : 0;
    return std::span(clusters).subspan(start, lines[line].clusterEnd - start);
}

std::vector<TextLayout::Stretch> TextLayout::stretches() const
{
    std::vector<Stretch> all;
    for (size_t i = 0; i < lines.size(); ++i)
        for (const Cluster& cluster : clustersOf(i)) {
            // Lines are told apart by address, and each stretch refers to its line, so the layout
            // must outlive the result.
            if (all.empty() || &all.back().line != &lines[i] || all.back().run != cluster.run)
                all.push_back({lines[i], cluster.run, cluster.left, 0, cluster.size});
            all.back().width += cluster.width;
        }
    return all;
}

TextLayout layOut(std::string_view text, const TextFormat& format)
{
    const TextRun run{text, format.font, format.size, {}};
    return layOut(std::span(&run, 1), format);
}

TextLayout layOut(std::span<const TextRun> runs, const TextFormat& format)
{
    RunText text;
    for (const TextRun& run : runs) {
        text.characters += run.thing ? std::u32string(1, thingSign) : readable(run.text);
        text.runs.push_back({text.characters.size(), &fontChain(run.font), run.size, run.thing});
    }
    if (text.characters.empty())
        return {};
    TextLayout layout = Composer(text, format).compose();
    const auto most = static_cast<size_t>(std::max(format.maxLines, 0));
    // The end of the last allowed line bounds the search, as the sign only takes room away.
    if (most > 0 && layout.lines.size() > most)
        return layOutBeginning(text, format, layout.lines[most - 1].end);
    return layout;
}

} // namespace qv
