/*
 * Splits seconds into units and writes them either in the words of the language or as digits
 * between colons. The worded forms choose neighbouring units from one table, ordered from largest
 * to smallest; the digit forms build on each other, the longer ones putting hours or days before
 * the minutes and seconds. Times relative to now are measured against the server's clock, whereas
 * dates use the device's time zone.
 */
#include "client/runtime/values/time_format.h"

#include "base/text.h"
#include "base/time_spans.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <ctime>
#include <span>

namespace qv
{

namespace
{

// Round lengths, not the calendar's: a year here has 360 days.
constexpr int64_t month = 30 * day, year = 12 * month;

struct Unit {
    const char* key;
    int64_t seconds;

    std::string text(int64_t amount) const { return formatText(ConfigHelp::getTipStr(key), amount); }
};
// The order matters: unitsFor drops units from the front, and GlobalTimeFormat takes the last four
// to start at days.
constexpr std::array units{Unit{"time_year", year}, Unit{"time_month", month},   Unit{"time_day", day},
                           Unit{"time_hour", hour}, Unit{"time_minute", minute}, Unit{"time_second", 1}};

/// `count` neighbours among the units: from the largest that fits, or else the smallest ones.
std::span<const Unit> unitsFor(int64_t seconds, size_t count, std::span<const Unit> among)
{
    // Stops while `count` units remain, so that first(count) stays in range. For 50 seconds and a
    // count of 3 this leaves hour, minute and second.
    while (among.size() > count && seconds < among.front().seconds)
        among = among.subspan(1);
    return among.first(count);
}

std::string ago(const std::string& duration)
{
    return formatText(ConfigHelp::getTipStr("time_ago"), duration);
}

std::string twoDigits(int64_t number) { return concat(number < 10 ? "0" : "", number); }

} // namespace

std::string GlobalTimeFormat(int64_t t, const TimeFormat& format)
{
    t = std::max<int64_t>(t, 0);
    int64_t left = format.isDuration ? t : std::abs(SERVERTIME() - t);
    // Something that happened just now counts as one second ago; with 0 no unit would be written.
    if (format.ago)
        left = std::max<int64_t>(left, 1);
    const std::string_view gap = LANGUAGE() == "cn" || LANGUAGE() == "tw" ? "" : " ";
    const auto upToDays = std::span(units).last(4);
    std::string out;
    // 100000 seconds give 1 day, 3 hours and 46 minutes, or in the short form 1 day and 3 hours.
    // The rest of 40 seconds is dropped.
    for (const Unit& unit : unitsFor(left, format.shortForm ? 2 : 3, upToDays)) {
        if (left >= unit.seconds)
            out += concat(out.empty() ? "" : gap, unit.text(left / unit.seconds));
        left %= unit.seconds;
    }
    return format.ago ? ago(out) : out;
}

std::string GlobalAgoTimeFormat(int64_t t)
{
    const int64_t seconds = std::abs(SERVERTIME() - t);
    const Unit& unit = unitsFor(seconds, 1, units).front();
    return ago(unit.text(seconds / unit.seconds));
}

std::string GlobalTimeMinSec(int64_t seconds)
{
    // 3725 seconds give "1:" and then the remaining 125 as "02:05".
    return concat(seconds >= hour ? concat(seconds / hour, ":") : "", serverFormatNumber(seconds % hour));
}

std::string timeFormatNumber(int64_t seconds)
{
    // The smallest int64_t has no positive counterpart, so it is raised by one before the sign is
    // turned.
    if (seconds < 0)
        return "-" + timeFormatNumber(-std::max(seconds, -INT64_MAX));
    // 90061 seconds are 1 day and 3661 over: hour "01", then 61 seconds as "01:01".
    return concat(seconds >= day ? concat(seconds / day, ConfigHelp::getTipStr(1716), " ") : "",
                  twoDigits(seconds % day / hour), ":", serverFormatNumber(seconds % hour));
}

std::string serverFormatNumber(int64_t seconds) { return serverFormatNumber6(std::max<int64_t>(seconds, 0)); }

std::string serverFormatNumber6(int64_t seconds)
{
    // Minutes are not carried into hours, so 6005 seconds give "100:05".
    return seconds < 0 ? "" : concat(twoDigits(seconds / minute), ":", twoDigits(seconds % minute));
}

std::string serverFormatNumber7(int64_t seconds)
{
    return seconds < 0 ? "" : concat(seconds / minute, ":", twoDigits(seconds % minute));
}

std::string localTimeText(int64_t timestamp, const char* pattern)
{
    const std::time_t moment = timestamp;
    std::tm local{};
    if (!localtime_r(&moment, &local))
        return {};
    char text[64];
    // strftime returns 0 when the result does not fit into the 64 characters with its end mark,
    // which makes the text empty.
    return {text, std::strftime(text, sizeof text, pattern, &local)};
}

std::string serverFormatNumber3(int64_t timestamp) { return localTimeText(timestamp, "%Y/%m/%d %H:%M"); }

std::string serverFormatNumber5(int64_t timestamp) { return localTimeText(timestamp, "%m/%d %H:%M"); }

} // namespace qv
