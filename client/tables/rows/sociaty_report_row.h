#pragma once

#include "client/tables/table.h"

namespace qv
{

/// What a guild is told about its members and wars.
struct SociatyReportRow : TableRow {
    static constexpr const char* table = "sociatyReport";

    std::string content;

    static void describe(Columns<SociatyReportRow>& c)
    {
        c.languageKey("content", &SociatyReportRow::content).orEmpty();
        c.unread({"color", "sign", "warType"});
    }
};

} // namespace qv
