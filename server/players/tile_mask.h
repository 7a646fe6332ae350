#pragma once

#include "client/rules/ground.h"

#include <algorithm>

namespace qv::server
{

/// The free tiles of a city as bits: planning one asks a hundred thousand times, too often for a Ground.
class TileMask
{
public:
    explicit TileMask(const std::vector<int64_t>& plots)
    {
        for (int64_t plot = 1; plot <= plotCount; ++plot)
            if (std::ranges::count(plots, plot) == 0)
                take(plotFootprint(plot));
    }

    bool isFree(const Footprint& area) const
    {
        if (area.x < 0 || area.y < 0 || area.x + area.width > Ground::side ||
            area.y + area.height > Ground::side)
            return false;
        for (int y = area.y; y < area.y + area.height; ++y)
            if (rows_[y] & bitsOf(area.x, area.x + area.width))
                return false;
        return true;
    }

    /// As far as it lies on the ground.
    void take(const Footprint& area)
    {
        for (int y = std::max(area.y, 0); y < std::min(area.y + area.height, Ground::side); ++y)
            rows_[y] |= bitsOf(std::max(area.x, 0), area.x + area.width);
    }

private:
    static uint64_t bitsOf(int from, int to) { return (uint64_t{1} << to) - (uint64_t{1} << from); }

    uint64_t rows_[Ground::side] = {};
};

} // namespace qv::server
