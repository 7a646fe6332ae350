/*
 * Turns a server time into the festival window of its calendar year, both ends at 11:00 UTC; a
 * time in December gives a window already past.
 */
#include "client/rules/festival_time.h"

#include <chrono>

namespace qv
{

namespace date = std::chrono;

FestivalWindow festivalAround(int64_t time)
{
    const date::sys_seconds now{date::seconds(time)};
    const date::year year = date::year_month_day(date::floor<date::days>(now)).year();
    const auto eleven = [year](unsigned day) -> int64_t {
        const date::sys_seconds morning = date::sys_days(year / date::January / day) + date::hours(11);
        return morning.time_since_epoch().count();
    };
    return {eleven(13), eleven(28)};
}

} // namespace qv
