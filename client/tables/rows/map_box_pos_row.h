#pragma once

#include "client/tables/table.h"

namespace qv
{

/// The tile of a chest at the edge of the city map.
struct MapBoxPosRow : TableRow {
    static constexpr const char* table = "mapBoxPos";

    std::array<int, 2> pos{};

    static void describe(Columns<MapBoxPosRow>& c) { c.number("pos", &MapBoxPosRow::pos, -10, 60); }
};

} // namespace qv
