#include "client/tables/rows/table_types.h"

// A line for each table, here and below; Git joins what several people add.
#include "client/tables/rows/hero_change_row.h"
#include "client/tables/rows/soldier_level_limit_row.h"
#include "client/tables/rows/sysoption_row.h"
#include "client/tables/rows/system_row.h"

namespace qv
{

namespace
{

template <class Row>
TableType type()
{
    TableType made{Row::table,
                   [](const Value& table, CellReader& cells) { const Table<Row> read(table, cells); },
                   [](TableStore& store) { store.rows<Row>(); },
                   [](const std::string& prefix) { return columnsOf<Row>().documentation(prefix); },
                   nullptr,
                   nullptr};
    if constexpr (requires(TableFaults & faults) { Row::check(faults); })
        made.check = Row::check;
    if constexpr (requires(Curves & curves) { Row::curves(curves); })
        made.curves = Row::curves;
    return made;
}

} // namespace

const std::vector<TableType>& tableTypes()
{
    static const std::vector<TableType> types{
        type<HeroChangeRow>(),
        type<SoldierLevelLimitRow>(),
        type<SysoptionRow>(),
        type<SystemRow>(),
    };
    return types;
}

} // namespace qv
