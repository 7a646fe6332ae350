#pragma once

#include "client/tables/table.h"
#include "client/tables/table_store.h"

#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// What the checker and the documentation need of a table, whatever its rows are.
struct TableType {
    std::string_view name;
    void (*read)(const Value& table, CellReader& cells);
    void (*load)(TableStore& store);
    std::string (*columns)(const std::string& prefix);
    void (*check)(TableFaults& faults); // nullptr without rules of its own
    void (*curves)(Curves& curves);     // nullptr without figures that grow
};

/// Every table that ships.
const std::vector<TableType>& tableTypes();

} // namespace qv
