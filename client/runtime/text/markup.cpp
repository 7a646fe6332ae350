/*
 * Turns a text with tags in square brackets into a flat list of styled runs, and makes typed text
 * harmless to that parser. parseMarkup takes the next opening tag, adds the plain text before it
 * and the words up to its closing tag, and goes on behind that. Both directions share one escape:
 * withoutMarkup puts a word joiner behind each "[", and parseMarkup removes it as it stores a run.
 */
#include "client/runtime/text/markup.h"

#include "base/text.h"
#include "client/runtime/text/color_text.h"

#include <cctype>

namespace qv
{

namespace
{
/// With a word joiner, which has no width, and which no name of a tag begins with.
constexpr std::string_view harmlessBracket = "[\u2060";
constexpr float largestSize = 200;

struct Tag {
    size_t start, end; // of "[" and behind "]"
    std::string_view name, attributes;
};

bool isName(std::string_view text)
{
    return !text.empty() &&
           std::ranges::all_of(text, [](unsigned char sign) { return std::isalnum(sign) || sign == '_'; });
}

std::optional<Tag> firstOpeningTag(std::string_view text)
{
    for (size_t start = text.find('['); start != text.npos; start = text.find('[', start + 1)) {
        // Looking for either bracket drops a candidate with another "[" inside: in "[[size=30]"
        // the first "[" stays text and the second opens the tag.
        const size_t end = text.find_first_of("[]", start + 1);
        if (end == text.npos || text[end] != ']')
            continue;
        const std::string_view attributes = text.substr(start + 1, end - start - 1);
        const size_t equals = attributes.find('=');
        // An escaped bracket fails here, since the bytes of the joiner are no letters, digits or
        // "_".
        if (equals != text.npos && isName(attributes.substr(0, equals)))
            return Tag{start, end + 1, attributes.substr(0, equals), attributes};
    }
    return {};
}

MarkupRun withAttributes(MarkupRun run, std::string_view attributes)
{
    for (const std::string& attribute : split(attributes, ' ')) {
        const std::vector<std::string> parts = split(attribute, '=');
        if (parts.size() < 2)
            continue;
        const std::string &key = parts[0], &value = parts[1];
        if (key == "color") {
            run.color = Color16ToC4b(value);
        } else if (key == "font") {
            run.font = value;
        } else if (key == "size") {
            // A size below 1, or a text that reads as 0, keeps the size of `plain`.
            if (const double size = Value(value).toReal(); size >= 1)
                run.size = static_cast<float>(std::min<double>(size, largestSize));
        } else {
            run.others[key] = value;
        }
    }
    return run;
}
} // namespace

std::vector<MarkupRun> parseMarkup(std::string_view text, const MarkupRun& plain)
{
    std::vector<MarkupRun> runs;
    const auto add = [&runs](MarkupRun run, std::string_view words) {
        run.text = replaceAll(std::string(words), harmlessBracket, "[");
        runs.push_back(std::move(run));
    };
    while (const std::optional<Tag> tag = firstOpeningTag(text)) {
        if (tag->start > 0)
            add(plain, text.substr(0, tag->start));
        // Only the view moves; the name and attributes of the tag still point into the caller's
        // characters.
        text.remove_prefix(tag->end);
        const std::string closing = concat("[/", tag->name, "]");
        // Without a closing tag find() gives npos, and the words are all that is left.
        const std::string_view words = text.substr(0, text.find(closing));
        add(withAttributes(plain, tag->attributes), words);
        // The minimum is for a tag that is not closed: there the sum lies beyond the end, and
        // remove_prefix must not go past it.
        text.remove_prefix(std::min(text.size(), words.size() + closing.size()));
    }
    if (!text.empty() || runs.empty())
        add(plain, text);
    return runs;
}

std::string withoutMarkup(std::string_view typed)
{
    return replaceAll(std::string(typed), "[", harmlessBracket);
}

} // namespace qv
