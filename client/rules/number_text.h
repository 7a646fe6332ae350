#pragma once

#include <charconv>
#include <cmath>
#include <string>

namespace qv
{

/// As short as it can be, without the dust of binary fractions: 0.07 x 100 gives "7".
inline std::string numberText(double number)
{
    char text[32];
    return {text, std::to_chars(text, text + sizeof text, number, std::chars_format::general, 14).ptr};
}

inline double toTwoDecimals(double number) { return std::round(number * 100) / 100; }

} // namespace qv
