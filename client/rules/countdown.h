#pragma once

#include "base/value.h"
#include "client/rules/speed_up.h"

namespace qv
{

/// The work of a work line on one object of the map: construction, upgrade, clearing a plot, opening a chest.
/// Its members are the fields of the server's row.
struct Countdown {
    int64_t build_start_time = 0;
    int64_t build_cd = 0;                  // its whole length
    int64_t build_speed_time_complete = 0; // seconds of speed-ups that have ended
    int64_t build_end_time = 0;            // as the server reckoned it; 0 when it did not say
    SpeedUp earlier;                       // "build_last_speed_time" and "build_last_speed_cd"

    /// Takes the fields that a row has, under all the names that buildings, plots and chests give them.
    /// A new start forgets what sped up the work before.
    void take(const Value& row);

    /// `workLine`: the player's latest speed-up of his work lines.
    int64_t secondsLeft(int64_t now, const SpeedUp& workLine) const;
    /// The moment at which nothing is left, unless another speed-up comes.
    int64_t end(const SpeedUp& workLine) const;
    /// Keeps what a speed-up has gained, before a new one takes its place.
    void credit(const SpeedUp& workLine, int64_t now);
};

} // namespace qv
