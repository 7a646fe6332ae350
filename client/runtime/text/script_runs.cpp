/*
 * Cuts a text into consecutive runs of one script, in the order of the text, so that each can be
 * drawn in its own font.
 */
#include "client/runtime/text/script_runs.h"

#include "base/text.h"

namespace qv
{

namespace
{
Script scriptOf(char32_t character)
{
    // Digits and ASCII signs fall in this range too, so "长弓7" becomes two runs.
    if (character < 0x370) // Latin letters with all their accents
        return Script::English;
    const bool isChinese =
        (character >= 0x2e80 && character <= 0x9fff) || (character >= 0xff00 && character <= 0xffef);
    return isChinese ? Script::Chinese : Script::Other;
}
} // namespace

std::vector<ScriptRun> stringDivisionByLanguages(std::string_view text)
{
    std::vector<ScriptRun> runs;
    for (const char32_t character : codePoints(text)) {
        // A space stays with the run before it, so "Ömer 长弓" gives "Ömer " and "长弓"; at the very
        // start it opens an English run.
        if (runs.empty() || (character != ' ' && scriptOf(character) != runs.back().lng))
            runs.push_back({scriptOf(character)});
        runs.back().val += toUtf8({&character, 1});
    }
    return runs;
}

} // namespace qv
