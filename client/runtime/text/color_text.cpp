/*
 * Turns colour texts, six hexadecimal digits or decimal parts between commas, into a Color, and
 * reads bad input as 0 instead of failing.
 */
#include "client/runtime/text/color_text.h"

#include "base/text.h"

#include <cctype>

namespace qv
{

namespace
{
constexpr size_t hexLength = 6;

size_t hexDigit(char sign)
{
    constexpr std::string_view digits = "0123456789abcdef";
    // The cast keeps std::tolower defined for bytes above 127, which are negative where char is
    // signed.
    const size_t place = digits.find(static_cast<char>(std::tolower(static_cast<unsigned char>(sign))));
    return place == digits.npos ? 0 : place;
}
} // namespace

Color Color16ToC3b(std::string_view text)
{
    if (text.size() != hexLength)
        return {0, 0, 0};
    const auto byte = [text](size_t at) {
        return static_cast<uint8_t>(16 * hexDigit(text[at]) + hexDigit(text[at + 1]));
    };
    return {byte(0), byte(2), byte(4)};
}

Color Color16ToC4b(std::string_view text)
{
    if (text.size() == hexLength)
        return Color16ToC3b(text);
    std::vector<std::string> parts = split(text, ',');
    // Missing parts become empty strings and extra ones are dropped, so the three reads below stay
    // in range: "92,54" gives 92, 54, 0.
    parts.resize(3);
    const auto byte = [&parts](size_t at) {
        return static_cast<uint8_t>(std::clamp<int64_t>(Value(parts[at]).toInt(), 0, 255));
    };
    return {byte(0), byte(1), byte(2)};
}

} // namespace qv
