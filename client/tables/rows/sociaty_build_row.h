/*
 * Reads the texts of a guild building: two names that must be keys of the language and a
 * description that may be empty.
 */
#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A building that a guild owns together.
struct SociatyBuildRow : TableRow {
    static constexpr const char* table = "sociatyBuild";

    std::string gbname;
    std::string gbtext;
    std::string des;

    static void describe(Columns<SociatyBuildRow>& c)
    {
        c.languageKey("gbname", &SociatyBuildRow::gbname);
        c.languageKey("gbtext", &SociatyBuildRow::gbtext);
        c.languageKey("des", &SociatyBuildRow::des).orEmpty();
        // Columns of the table that have no field here; a new field for one also means taking its
        // name off this list.
        c.unread({"kqlv", "maxlv", "sort", "up_need", "up_need_v", "donate", "up_soldier", "up_pop",
                  "up_cdef", "up_lv", "up_cf", "up_flag", "flag_time", "time_py", "time_sl", "time_nh",
                  "time_ry"});
    }
};

} // namespace qv
