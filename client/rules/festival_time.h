#pragma once

#include <cstdint>

namespace qv
{

/// Between two server times.
struct FestivalWindow {
    int64_t start = 0;
    int64_t end = 0;

    bool contains(int64_t time) const { return start <= time && time <= end; }
};

/// The festival comes every year, from 13 to 28 January. That of the year in which `time` lies.
FestivalWindow festivalAround(int64_t time);

} // namespace qv
