/*
 * Reckons how long a piece of work still takes once speed-ups are counted. take() merges the
 * server's rows into the fields, and secondsLeft() adds up the speed-ups that have ended and the
 * one passed in. credit() has to run while the old speed-up is still at hand, or its seconds are
 * lost to the sum.
 */
#include "client/rules/countdown.h"

#include "client/rules/figure.h"

namespace qv
{
namespace
{

/// Of several names the last one that the row has counts.
void takeField(int64_t& field, const Value& row, std::initializer_list<std::string_view> names)
{
    for (const std::string_view name : names)
        if (row.has(name))
            field = figureOf(row[name]);
}

} // namespace

void Countdown::take(const Value& row)
{
    int64_t start = build_start_time;
    takeField(start, row, {"build_start_time", "start_time"});
    // Must come before the other fields are read, or it would wipe what this same row brings. The
    // length survives, as a row may carry only a new start.
    if (start != build_start_time)
        *this = {.build_start_time = start, .build_cd = build_cd};

    takeField(build_cd, row, {"build_cd", "expand_cd", "box_cd"});
    takeField(build_speed_time_complete, row, {"build_speed_time_complete", "speed_time_complete"});
    if (row["end_time"].toInt() > 0)
        build_end_time = figureOf(row["end_time"]);
    takeField(build_end_time, row, {"build_end_time", "worker_speed_time"});
    takeField(earlier.start, row, {"build_last_speed_time"});
    takeField(earlier.seconds, row, {"build_last_speed_cd"});
}

int64_t Countdown::secondsLeft(int64_t now, const SpeedUp& workLine) const
{
    if (build_cd <= 0)
        return 0;
    int64_t spedUp = build_speed_time_complete + workLine.secondsWithin(build_start_time, now);
    // When both have the same start they are one speed-up, which must not count twice.
    if (earlier.start != 0 && earlier.start != workLine.start)
        spedUp += earlier.seconds;
    // Sped-up seconds have already passed once on the clock, so only the factor less one is extra.
    // At factor 2, 600 of them within 1000 seconds of a 3600-second work leave 2000.
    const int64_t gained = spedUp > 0 ? spedUp * (hourglassFactor(workLineHourglass) - 1) : 0;
    return std::max<int64_t>(build_start_time + build_cd - gained - now, 0);
}

int64_t Countdown::end(const SpeedUp& workLine) const
{
    return firstSecond(build_start_time, build_start_time + build_cd,
                       [&](int64_t second) { return secondsLeft(second, workLine) == 0; });
}

void Countdown::credit(const SpeedUp& workLine, int64_t now)
{
    build_speed_time_complete += workLine.secondsWithin(build_start_time, now);
}

} // namespace qv
