#pragma once

#include "base/places.h"
#include "client/tables/current.h"
#include "client/tables/table_store.h"
#include "engine/store/files.h"

#include <string_view>

namespace qv
{

/// The current tables while it lives: small ones, {"build": {"10001": {...}}}, and texts that are the same in
/// every language.
class TablesFixture
{
public:
    explicit TablesFixture(const Value& tables, const Value& texts = Value::map())
        : store_({[=](std::string_view name) -> Result<std::string> {
                      constexpr std::string_view folder = "configs/";
                      const bool isTable = name.starts_with(folder);
                      const Value& found = isTable ? tables[name.substr(folder.size())] : texts;
                      return found.isNone() ? Result<std::string>(fail("no such table")) : writeJson(found);
                  },
                  [](std::string_view) { return std::vector<std::string>{"kit"}; }})
    {
        setCurrentTables(&store_);
    }
    ~TablesFixture() { setCurrentTables(nullptr); }
    TablesFixture(const TablesFixture&) = delete;

private:
    TableStore store_;
};

/// The same with the tables and texts that ship.
class ShippedTables
{
public:
    ShippedTables() { setCurrentTables(&store_); }
    ~ShippedTables() { setCurrentTables(nullptr); }
    ShippedTables(const ShippedTables&) = delete;

private:
    Files files_{{dataFolder(), {}, {}}};
    TableStore store_{{[this](std::string_view name) { return files_.read(name); },
                       [this](std::string_view folder) { return files_.list(folder); }}};
};

} // namespace qv
