/*
 * Turns values into text with tab-indented, bracketed keys, and offers small helpers for quoting,
 * table paths and hex digits. The dump calls itself for nested records, and each call ends its own
 * line, so the caller only puts the key in front.
 */
#include "client/runtime/values/source_text.h"

#include "base/text.h"
#include "engine/store/files.h"

#include <bitset>

namespace qv
{

namespace
{

/// No text can end its own quotes or its line.
std::string inQuotes(std::string_view text)
{
    // Backslashes are doubled first; afterwards this would also double the ones that charEscape
    // puts before quotes.
    const std::string escaped = charEscape(replaceAll(std::string(text), "\\", "\\\\"));
    return concat("\"", replaceAll(replaceAll(escaped, "\n", "\\n"), "\r", "\\r"), "\"");
}

std::string keyText(const std::string& key)
{
    // A key that reads as a JSON number stays bare, so 12 gives [12] but a1 gives ["a1"].
    const Result<Value> number = parseJson(key);
    return number && number->isNumber() ? key : inQuotes(key);
}

} // namespace

std::string charEscape(std::string_view text)
{
    return replaceAll(replaceAll(std::string(text), "\"", "\\\""), "'", "\\'");
}

std::string dumpToStr(const Value& value, int depth)
{
    if (value.isNone())
        return {};
    if (!value.isList() && !value.isMap())
        return concat(value.isText() ? inQuotes(value.textView()) : value.toText(), ",\n");

    const std::string indent(static_cast<size_t>(depth), '\t');
    std::string out = "{\n";
    // An entry of none is left out, yet the positions still count it: a list of 5, none, 7 gives
    // [1] and [3].
    const auto write = [&](const std::string& key, const Value& entry) {
        if (!entry.isNone())
            out += concat(indent, "\t[", keyText(key), "] = ", dumpToStr(entry, depth + 1));
    };
    for (size_t i = 0; i < value.items().size(); ++i)
        write(std::to_string(i + 1), value[i]);
    for (const Value::Entry& entry : value.entries())
        write(entry.key, entry.value);
    return concat(out, indent, depth == 0 ? "}\n" : "},\n");
}

std::string absolutePath(std::string_view modulePath)
{
    std::string home = theFiles().roots().home.string();
    home.erase(home.find_last_not_of("/\\") + 1);
    // The dot put in front becomes the slash after the folder: "a.b" turns into ".a.b" and then
    // "/a/b".
    return concat(home, replaceAll(concat(".", modulePath), ".", "/"), ".json");
}

std::string hex2bin(char digit)
{
    const size_t number = std::string_view("0123456789ABCDEF").find(digit);
    return number == std::string_view::npos ? "" : std::bitset<4>(number).to_string();
}

} // namespace qv
