#include "client/tables/rows/expand_land_row.h"

#include "client/tables/check/table_faults.h"

namespace qv
{

void ExpandLandRow::check(TableFaults& faults)
{
    faults.expectLevels<ExpandLandRow>(1);
    // The editor of layouts computes where they lie: ring after ring, along one side and back along the
    // other.
    std::vector<std::array<int, 2>> places;
    for (int ring = 24; ring <= 42; ring += 6)
        for (int way = 0; way <= 2 * ring; way += 6)
            places.push_back({std::min(ring, 2 * ring - way), std::min(ring, way)});
    faults.expectRows<ExpandLandRow>({places.size()});
    for (const ExpandLandRow& row : tableOf<ExpandLandRow>()) {
        if ((row.coin > 0) == (row.wood > 0))
            faults.add(row, "coin", "a plot costs either coins or wood");
        if (const auto& place = atLevel(places, row.number); row.pos != place)
            faults.add(row, "pos", concat("should be ", place[0], ", ", place[1]));
    }
}

} // namespace qv
