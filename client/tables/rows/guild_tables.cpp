/*
 * Gathers the row types of the guild tables into one list of TableType; a further guild table
 * needs its include above and its own entry in guildTables to be part of it.
 */
#include "client/tables/rows/sociaty_build_row.h"
#include "client/tables/rows/sociaty_fane_row.h"
#include "client/tables/rows/sociaty_level_row.h"
#include "client/tables/rows/sociaty_report_row.h"
#include "client/tables/rows/sociaty_technology_row.h"
#include "client/tables/rows/table_type.h"

namespace qv
{

std::vector<TableType> guildTables()
{
    return {
        // clang-format off
        tableType<SociatyBuildRow>(),
        tableType<SociatyFaneRow>(),
        tableType<SociatyLevelRow>(),
        tableType<SociatyReportRow>(),
        tableType<SociatyTechnologyRow>(),
        // clang-format on
    };
}

} // namespace qv
