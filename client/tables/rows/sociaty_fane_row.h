/*
 * Reads the name and the text of a shrine, both of them language keys, and declares its award
 * column as unread.
 */
#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A shrine of guilds.
struct SociatyFaneRow : TableRow {
    static constexpr const char* table = "sociatyFane";

    std::string sl_name;
    std::string sl_text;

    static void describe(Columns<SociatyFaneRow>& c)
    {
        c.languageKey("sl_name", &SociatyFaneRow::sl_name);
        c.languageKey("sl_text", &SociatyFaneRow::sl_text);
        c.unread({"sl_award"});
    }
};

} // namespace qv
