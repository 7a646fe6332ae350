/*
 * Compares the caps on buildings with the buildings and plots that other tables hold.
 */
#include "client/tables/rows/build_num_limit_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/rows/build_row.h"
#include "client/tables/rows/expand_land_row.h"

namespace qv
{

void BuildNumLimitRow::check(TableFaults& faults)
{
    faults.expectLevels<BuildNumLimitRow>(1);
    faults.expectRisingCaps<BuildNumLimitRow>();
    faults.expectRows<BuildNumLimitRow>({BuildRow::highestMain});
    // Plots are no building, so no BuildRow would bring this key in.
    std::set<std::string> known{"expandLand"};
    // The versions of one building for the three nations share a key, which the set holds once:
    // 10017, 10117 and 10217 all give b10017.
    for (const BuildRow& building : tableOf<BuildRow>())
        known.insert(building.limitKey());
    for (const BuildNumLimitRow& row : tableOf<BuildNumLimitRow>()) {
        for (const auto& [building, cap] : row.caps)
            if (!known.contains(building))
                faults.add(row, building, "no building is counted under this name");
        const auto plots = row.caps.find("expandLand");
        if (plots == row.caps.end() || plots->second > static_cast<int>(tableOf<ExpandLandRow>().size()))
            faults.add(row, "expandLand", "should be a number of plots that the map has");
    }
}

} // namespace qv
