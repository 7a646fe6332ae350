/*
 * Spells a span of seconds as up to two or three neighbouring units with localized names, and puts
 * the colon of the language behind a text. The span is either given directly or measured from the
 * server clock in both directions. Units are then taken off from the largest down, each leaving
 * its remainder to the next.
 */
#include "client/runtime/time_format.h"

#include "base/text.h"
#include "client/runtime/globals.h"
#include "client/tables/config_help.h"

#include <cstdlib>

namespace qv
{

std::string GlobalTimeFormat(int64_t t, const TimeFormat& format)
{
    t = std::max<int64_t>(t, 0);
    const int64_t seconds = format.isDuration ? t : std::abs(SERVERTIME() - t);
    struct Unit {
        const char* text;
        int64_t seconds;
    };
    constexpr Unit units[] = {
        {"time_day", 86400}, {"time_hour", 3600}, {"time_minute", 60}, {"time_second", 1}};

    // The largest unit that fits, but no smaller one than the format has room for, and those that follow it.
    const int count = format.shortForm ? 2 : 3;
    // In the short form this stops at minutes at the latest, so 59 seconds give 0 minutes, which
    // are left out, and then "59s".
    int first = 0;
    while (first < 4 - count && seconds < units[first].seconds)
        ++first;
    const std::string_view gap = LANGUAGE() == "cn" || LANGUAGE() == "tw" ? "" : " ";
    std::string out;
    int64_t left = seconds;
    // Starts at the days even when `first` is further on, which adds nothing, since the units
    // skipped above are larger than the span.
    for (int i = 0; i < first + count; ++i) {
        const int64_t amount = left / units[i].seconds;
        left %= units[i].seconds;
        if (amount > 0)
            out += concat(out.empty() ? "" : gap, formatText(ConfigHelp::getTipStr(units[i].text), amount));
    }
    return format.ago ? formatText(ConfigHelp::getTipStr("time_ago"), out) : out;
}

std::string colonLink(std::string_view text) { return concat(text, ConfigHelp::getTipStr(3180)); }

} // namespace qv
