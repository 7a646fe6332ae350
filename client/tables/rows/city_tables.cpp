/*
 * Gathers the row types about the city and its player into one list of TableType, each made by
 * tableType from the type alone. The rows themselves say how they are read and checked.
 */
#include "client/tables/rows/action_build_row.h"
#include "client/tables/rows/base_price_row.h"
#include "client/tables/rows/build_level_limit_row.h"
#include "client/tables/rows/build_num_limit_row.h"
#include "client/tables/rows/build_row.h"
#include "client/tables/rows/expand_land_row.h"
#include "client/tables/rows/head_row.h"
#include "client/tables/rows/main_build_level_limit_row.h"
#include "client/tables/rows/map_box_pos_row.h"
#include "client/tables/rows/player_level_gift_row.h"
#include "client/tables/rows/player_level_row.h"
#include "client/tables/rows/sysoption_row.h"
#include "client/tables/rows/system_row.h"
#include "client/tables/rows/table_type.h"

namespace qv
{

// A new row type needs its header above and an entry here. The entries follow the alphabet, as the
// headers mostly do, which makes a missing one easy to spot.
std::vector<TableType> cityTables()
{
    return {
        // clang-format off
        tableType<ActionBuildRow>(),
        tableType<BasePriceRow>(),
        tableType<BuildLevelLimitRow>(),
        tableType<BuildNumLimitRow>(),
        tableType<BuildRow>(),
        tableType<ExpandLandRow>(),
        tableType<HeadRow>(),
        tableType<MainBuildLevelLimitRow>(),
        tableType<MapBoxPosRow>(),
        tableType<PlayerLevelGiftRow>(),
        tableType<PlayerLevelRow>(),
        tableType<SysoptionRow>(),
        tableType<SystemRow>(),
        // clang-format on
    };
}

} // namespace qv
