#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace qv
{

struct TimeFormat {
    bool ago = false;
    bool shortForm = false;  // two units instead of three
    bool isDuration = false; // `t` is a number of seconds, not a server time
};
/// How far a server time lies from now, in the units of the language: "1d 3h 20m". Units of 0 are left out.
std::string GlobalTimeFormat(int64_t t, const TimeFormat& format = {});

/// A text followed by the colon of the language.
std::string colonLink(std::string_view text);

} // namespace qv
