#pragma once

#include <cstdint>
#include <string_view>

namespace qv
{

struct BuildRow;

/// A stretch of server time in which something runs faster. All zero: none.
struct SpeedUp {
    int64_t start = 0;
    int64_t seconds = 0;

    int64_t end() const { return start + seconds; }
    int64_t secondsLeft(int64_t now) const;
    bool runs(int64_t now) const { return secondsLeft(now) > 0; }
    /// How much of it lies between two moments.
    int64_t secondsWithin(int64_t from, int64_t to) const;
};

// Hourglasses: the items that buy a speed-up. ConfigHelp::getHourglassEffect tells how long and how strong.
inline constexpr int64_t trainingHourglass = 50000;
inline constexpr int64_t battleItemHourglass = 50001;
inline constexpr int64_t soldierItemHourglass = 50002;
inline constexpr int64_t workLineHourglass = 50004;

inline constexpr int trainingPromoteMultiple = 4; // speed of a sped-up barracks

// Technologies of a guild whose effect is added to a speed.
inline constexpr std::string_view trainingTechnology = "102";
inline constexpr std::string_view craftingTechnology = "103";

/// The one for what a barracks or workshop makes; 0 for any other building.
int64_t hourglassOf(const BuildRow& building);
/// How many seconds each sped-up second counts; at least 1.
int64_t hourglassFactor(int64_t hourglass);

/// The first whole second from `from` on at which `isDone(second)` holds, which it must at `latest` and ever
/// after its first time.
template <class Test>
int64_t firstSecond(int64_t from, int64_t latest, const Test& isDone)
{
    while (from < latest) {
        const int64_t middle = from + (latest - from) / 2;
        if (isDone(middle))
            latest = middle;
        else
            from = middle + 1;
    }
    return from;
}

} // namespace qv
