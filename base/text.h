#pragma once

#include "base/value.h"

#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// All parts as one text: concat("row ", 5, " of ", name).
template <class... Parts>
std::string concat(const Parts&... parts)
{
    std::string out;
    (out.append(Value(parts).toText()), ...);
    return out;
}

/// Fills the directives of a text from the language tables: %s, "% s", %d, %.2f and the like, %%.
/// Never fails: a missing argument prints nothing, a surplus one is ignored, an unknown directive stays
/// as it is. Arguments are never scanned for directives.
std::string formatText(std::string_view pattern, const std::vector<Value>& arguments);
template <class... Arguments>
std::string formatText(std::string_view pattern, const Arguments&... arguments)
{
    return formatText(pattern, std::vector<Value>{Value(arguments)...});
}

std::vector<std::string> split(std::string_view text, char separator);
std::string replaceAll(std::string text, std::string_view what, std::string_view with);

/// "a/b-1.png" yes; "../a", "/a", "a//b", "a\\b" no.
bool isSafeRelativePath(std::string_view path);

/// The code points of a UTF-8 text; a broken byte becomes U+FFFD.
std::u32string codePoints(std::string_view utf8);
std::string toUtf8(std::u32string_view codePoints);
bool isUtf8(std::string_view text);

/// 1234567 -> "1,234,567"
std::string withThousands(int64_t number);

} // namespace qv
