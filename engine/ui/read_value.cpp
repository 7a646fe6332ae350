/*
 * Turns loosely typed values into texts, numbers, colours, points and insets, with one overload
 * for each target type. The overloads check the whole value before they write, so a failed read
 * leaves the target as it was.
 */
#include "engine/ui/read_value.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace qv
{

namespace
{

/// Nothing on a screen is larger than this: a slip in a file is an error and fills no memory.
constexpr double largest = 100'000;

// The bound holds for both signs, and NaN fails the comparison too.
bool isMeasure(const Value& value) { return value.isNumber() && std::abs(value.toReal()) <= largest; }

bool isListOf(const Value& value, size_t count)
{
    return value.size() == count && std::all_of(value.items().begin(), value.items().end(), isMeasure);
}

float number(const Value& value) { return static_cast<float>(value.toReal()); }

} // namespace

bool readValue(const Value& from, std::string& to)
{
    if (from.isText())
        to = from.textView();
    return from.isText();
}

bool readValue(const Value& from, float& to)
{
    if (isMeasure(from))
        to = number(from);
    return isMeasure(from);
}

bool readValue(const Value& from, Color& to)
{
    std::string text(from.textView());
    // "#" and six digits: the alpha is added as opaque, so both forms go through the same parsing.
    if (text.size() == 7)
        text += "ff";
    uint32_t rgba = 0;
    const char* end = text.data() + text.size();
    // The length is tested first, so text[0] exists. Eight hex digits just fill 32 bits, and a
    // stray character stops the parser before the end.
    if (text.size() != 9 || text[0] != '#' || std::from_chars(text.data() + 1, end, rgba, 16).ptr != end)
        return false;
    // The highest byte is red: "#5c361e" becomes 5c361eff, that is 92, 54, 30 and 255.
    to = {static_cast<uint8_t>(rgba >> 24), static_cast<uint8_t>(rgba >> 16), static_cast<uint8_t>(rgba >> 8),
          static_cast<uint8_t>(rgba)};
    return true;
}

bool readValue(const Value& from, Point& to)
{
    if (!isListOf(from, 2))
        return false;
    to = {number(from[0]), number(from[1])};
    return true;
}

bool readValue(const Value& from, Insets& to)
{
    if (isMeasure(from)) {
        to = {number(from), number(from), number(from), number(from)};
        return true;
    }
    if (!isListOf(from, 4))
        return false;
    to = {number(from[0]), number(from[1]), number(from[2]), number(from[3])};
    return true;
}

} // namespace qv
