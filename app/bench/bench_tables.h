#pragma once

#include "base/places.h"
#include "client/tables/current.h"
#include "client/tables/table_store.h"
#include "engine/store/files.h"

namespace qv
{

/// The shipped tables are the current ones while it lives.
class BenchTables
{
public:
    BenchTables() { setCurrentTables(&store_); }
    ~BenchTables() { setCurrentTables(nullptr); }

private:
    Files files_{{dataFolder(), {}, {}}};
    TableStore store_{{[this](std::string_view name) { return files_.read(name); },
                       [this](std::string_view folder) { return files_.list(folder); }}};
};

} // namespace qv
