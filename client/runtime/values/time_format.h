#pragma once

#include <cstdint>
#include <string>

/// Durations, countdowns and dates as screens show them. All numbers are seconds.
namespace qv
{

struct TimeFormat {
    bool ago = false;
    bool shortForm = false;  // two units instead of three
    bool isDuration = false; // `t` is a number of seconds, not a server time
};
/// How far a server time lies from now, before or after, in the units of the language: "1d 3h 20m". Units of
/// 0 are left out.
std::string GlobalTimeFormat(int64_t t, const TimeFormat& format = {});
/// The same in its largest unit alone, up to years: "3mo ago".
std::string GlobalAgoTimeFormat(int64_t t);

/// "01:05", from an hour on "1:02:05"; never below "00:00".
std::string GlobalTimeMinSec(int64_t seconds);
/// "01:01:01", from a day on "1d 01:01:01"; a minus sign stays in front.
std::string timeFormatNumber(int64_t seconds);
/// "02:05", "100:05"; never below "00:00".
std::string serverFormatNumber(int64_t seconds);
/// The same, but empty below 0.
std::string serverFormatNumber6(int64_t seconds);
/// "2:05"; empty below 0.
std::string serverFormatNumber7(int64_t seconds);

/// A moment in the device's time zone, by a pattern of strftime.
std::string localTimeText(int64_t timestamp, const char* pattern);
/// "2026/03/07 09:05"
std::string serverFormatNumber3(int64_t timestamp);
/// "03/07 09:05"
std::string serverFormatNumber5(int64_t timestamp);

} // namespace qv
