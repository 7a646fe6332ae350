/*
 * Joins the groups of tables into one list, sorted by name, whatever order the groups come in.
 */
#include "client/tables/rows/table_type.h"

#include <algorithm>

namespace qv
{

const std::vector<TableType>& tableTypes()
{
    // Built at the first call and kept until the program ends, so the returned reference stays
    // valid.
    static const std::vector<TableType> types = [] {
        std::vector<TableType> all;
        for (const auto& some : {cityTables(), guildTables(), itemTables(), progressTables(), unitTables()})
            all.insert(all.end(), some.begin(), some.end());
        std::sort(all.begin(), all.end(),
                  [](const TableType& a, const TableType& b) { return a.name < b.name; });
        return all;
    }();
    return types;
}

} // namespace qv
