/*
 * Reads the two titles of a guild level as language keys; its numbers, such as "gjexp" and "step",
 * are declared as unread.
 */
#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A level of guilds.
struct SociatyLevelRow : TableRow {
    static constexpr const char* table = "sociatyLevel";

    std::string gjtx; // titles
    std::string sltx;

    static void describe(Columns<SociatyLevelRow>& c)
    {
        c.languageKey("gjtx", &SociatyLevelRow::gjtx);
        c.languageKey("sltx", &SociatyLevelRow::sltx);
        c.unread({"gjlevel", "renshu", "def_num", "gjexp", "gjnextexp", "step"});
    }
};

} // namespace qv
