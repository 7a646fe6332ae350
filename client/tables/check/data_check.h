#pragma once

#include "client/tables/rows/table_types.h"
#include "client/tables/table_store.h"

#include <set>
#include <string>
#include <vector>

namespace qv
{

/// Checks tables and texts before they ship. Its store is the current one while it lives.
class DataCheck
{
public:
    /// `made` is the manifest of pictures and sounds; nobody asks whether those exist that it does not list.
    explicit DataCheck(TableFiles files, const Value& made = {});
    ~DataCheck();
    DataCheck(const DataCheck&) = delete;

    /// Everything that is wrong, a line for each fault: `build, row 10001, "maxLevel": 0 is outside 1..60`.
    std::vector<std::string> faults();
    /// Only what the descriptions of its columns forbid in this table.
    std::vector<std::string> faultsOf(const TableType& type, const Value& table);

private:
    /// Tables that cannot be read or that no row type describes.
    std::vector<std::string> fileFaults() const;
    /// What rows, effect classes and the code of the battle will show, and is not made.
    std::vector<std::string> effectFaults() const;
    std::string seek(const Rule& rule, std::string_view name);
    std::string seekRow(const std::vector<std::string>& tables, std::string_view id);
    std::string seekThing(std::string_view name);
    std::string seekPicture(const std::vector<std::string>& patterns, std::string_view name);
    std::string seekSound(const std::vector<std::string>& patterns, std::string_view name) const;

    TableFiles files_;
    TableStore store_;
    std::set<std::string> shipped_;
    std::set<std::string, std::less<>> pictures_, sounds_;
};

} // namespace qv
