/*
 * Turns a row type into a plain record of function pointers, so that code can handle tables
 * without knowing their rows. The template fills the record, and the functions declared below it
 * return such records by group, for tableTypes() to join.
 */
#pragma once

#include "client/tables/rows/table_types.h"

namespace qv
{

/// Compiles slowly; that is why the tables are listed in several files.
template <class Row>
TableType tableType()
{
    TableType made{Row::table,
                   [](const Value& table, CellReader& cells) { const Table<Row> read(table, cells); },
                   [](TableStore& store) { store.rows<Row>(); },
                   [](const std::string& prefix) { return columnsOf<Row>().documentation(prefix); },
                   nullptr,
                   nullptr};
    // A row type without a fitting check still compiles and keeps nullptr, so callers must test
    // the pointer. A check with other parameters would be passed over silently in the same way.
    if constexpr (requires(TableFaults & faults) { Row::check(faults); })
        made.check = Row::check;
    if constexpr (requires(Curves & curves) { Row::curves(curves); })
        made.curves = Row::curves;
    return made;
}

std::vector<TableType> cityTables();
std::vector<TableType> guildTables();
std::vector<TableType> itemTables();
std::vector<TableType> progressTables();
std::vector<TableType> unitTables();

} // namespace qv
