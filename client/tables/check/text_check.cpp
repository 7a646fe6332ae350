/*
 * Compares English texts with their translations by what the code needs in them, not by their
 * words. One scan collects the directives of a text in order, and its markers and colour tags with
 * their counts; a translation passes when both agree. The walk over the files gathers faults and
 * goes on, while a single translation reports just the first thing wrong with it. Counting the
 * arguments of a text uses the same scan, so both agree on what a directive is.
 */
#include "client/tables/check/text_check.h"

#include "base/text.h"
#include "client/tables/config_help.h"

#include <algorithm>
#include <set>

namespace qv
{

namespace
{

constexpr std::string_view digits = "0123456789";
constexpr std::string_view letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";

/// What a translation must keep.
struct Structure {
    // Each directive ends in one space and holds none within, so directivesIn can count the
    // spaces.
    std::string directives;                // in their order: "%s %d "
    // These are views into the scanned text, which must outlive the Structure.
    std::multiset<std::string_view> marks; // markers and colour tags, in any
};

/// The part of a text from its first character through the first that is not in `between`, when that is one
/// of `last`; else empty.
std::string_view run(std::string_view text, const std::string& between, std::string_view last)
{
    // The search starts behind the opening sign, which need not be in `between`. In "#value1#" it
    // stops at index 7, a '#', and all eight characters are returned; in "#1 #value1#" it stops at
    // the space, so the result is empty.
    const size_t end = text.find_first_not_of(between, 1);
    const bool ends = end != std::string_view::npos && last.find(text[end]) != std::string_view::npos;
    return ends ? text.substr(0, end + 1) : std::string_view();
}

Structure structureOf(std::string_view text)
{
    const std::string name = concat(digits, letters);
    Structure found;
    for (size_t i = 0; i < text.size(); ++i) {
        const std::string_view rest = text.substr(i);
        std::string_view mark;
        if (rest.starts_with("%%")) {
            // Skips the second sign too, or "%%d" would be read as a directive.
            ++i;
        } else if (rest[0] == '%') {
            // In "50% silver" the sign belongs to the number, or to the marker of one.
            if (i == 0 || concat(digits, "#").find(text[i - 1]) == std::string::npos)
                if (const std::string_view directive = run(rest, "-+ #.0123456789", letters);
                    !directive.empty())
                    found.directives += replaceAll(std::string(directive), " ", "") + " ";
        } else if (rest[0] == '#') {
            // A '#' that closes no name gives an empty run; the scan then goes on with the next
            // character.
            mark = run(rest, name, "#");
        } else if (rest.starts_with("[color") || rest.starts_with("[/color")) {
            mark = run(rest, name + "/=", "]");
        }
        if (!mark.empty()) {
            found.marks.insert(mark);
            // With the loop's own step this lands just behind the mark, so its closing '#' can't
            // open another: "#a#b#" holds only "#a#".
            i += mark.size() - 1;
        }
    }
    return found;
}

} // namespace

std::string translationFault(std::string_view englishText, std::string_view translatedText)
{
    const Structure english = structureOf(englishText);
    const Structure translated = structureOf(translatedText);
    // Order counts, since arguments are filled by position: "%s %d " and "%d %s " differ.
    if (english.directives != translated.directives)
        return concat("has the directives ", writeJson(translated.directives), ", the English text ",
                      writeJson(english.directives));
    // Counts are compared, so a marker that English has twice and the translation once is missing.
    // The second loop finds the surplus.
    for (const std::string_view mark : english.marks)
        if (translated.marks.count(mark) < english.marks.count(mark))
            return concat("marker ", mark, " is missing");
    for (const std::string_view mark : translated.marks)
        if (english.marks.count(mark) < translated.marks.count(mark))
            return concat("marker ", mark, " is not in the English text");
    return {};
}

size_t directivesIn(std::string_view text)
{
    const std::string directives = structureOf(text).directives;
    return static_cast<size_t>(std::count(directives.begin(), directives.end(), ' '));
}

std::vector<std::string> textFaults(const TableFiles& files)
{
    std::vector<std::string> faults;
    const auto read = [&](std::string_view language, const std::string& file) {
        const std::string name = concat("texts/", language, "/", file);
        const Result<std::string> text = files.read(name);
        const Result<Value> texts = text ? parseJson(*text) : Result<Value>(text.failure());
        if (!texts)
            faults.push_back(concat(name, ": ", texts.error()));
        // A file that can't be read or parsed adds one fault and then counts as empty. For a
        // translation, its English keys are then reported as missing too.
        return texts.valueOr(Value::map());
    };
    // English keys met so far. Those of "update" never enter, so that file may repeat keys of the
    // others.
    std::set<std::string> seen;
    for (const std::string& file : files.list("texts/en")) {
        // Drops an empty fault, so the result of translationFault can be passed on as it is.
        const auto add = [&](std::string_view language, const std::string& key, const std::string& fault) {
            if (!fault.empty())
                faults.push_back(concat(language, "/", file, ", \"", key, "\": ", fault));
        };
        const Value english = read("en", file);
        for (const auto& [key, text] : english.entries()) {
            if (file != "update" && !seen.insert(key).second) // the updater reads no other
                add("en", key, "is also in another file");
            // Names of languages stand in their own script and are exempt, as in getTipStr.
            if (ConfigHelp::checkEnText(text.textView()) && !key.starts_with("language_"))
                add("en", key, "has a character that marks it as untranslated");
        }
        for (const char* language : {"cn", "tw", "ar"}) {
            const Value texts = read(language, file);
            // An entry that is no text counts as missing.
            for (const auto& [key, text] : english.entries())
                add(language, key,
                    texts[key].isText() ? translationFault(text.textView(), texts[key].textView())
                                        : "is missing");
            for (const auto& [key, text] : texts.entries())
                if (!english.has(key))
                    add(language, key, "is not among the English texts");
        }
    }
    return faults;
}

} // namespace qv
