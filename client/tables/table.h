#pragma once

#include "base/error.h"
#include "base/text.h"
#include "client/tables/columns.h"

#include <charconv>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace qv
{

class TableFaults; // for a row's check, see check/table_faults.h
class Curves;      // for its curves, see check/curves.h

/// The base of every row.
struct TableRow {
    std::string key;    // "10001", "time_range"
    int64_t number = 0; // the key as a number: an id or a level; 0 for the name of a setting
};

/// All rows of a table, ascending by their number. `Row` is a TableRow that names its table and describes its
/// columns.
template <class Row>
class Table
{
public:
    Table(const Value& table, CellReader& cells)
    {
        rows_.reserve(table.size());
        for (const Value::Entry& entry : table.entries()) {
            Row& row = rows_.emplace_back();
            row.key = entry.key;
            row.number = Value(entry.key).toInt();
            cells.inside(row.key, [&] { columnsOf<Row>().read(entry.value, row, cells); });
        }
        std::stable_sort(rows_.begin(), rows_.end(),
                         [](const Row& a, const Row& b) { return a.number < b.number; });
        for (const Row& row : rows_)
            byKey_.emplace(row.key, &row);
    }
    Table(const Table&) = delete;

    /// Nothing when there is no such row.
    const Row* find(std::string_view key) const
    {
        const auto found = byKey_.find(key);
        return found == byKey_.end() ? nullptr : found->second;
    }
    const Row* find(int64_t number) const
    {
        char text[24];
        return find(std::string_view(text, std::to_chars(text, text + sizeof text, number).ptr));
    }

    /// For rows that must be there.
    const Row& at(int64_t number) const
    {
        const Row* row = find(number);
        if (!row)
            ensure(false, concat(Row::table, " has no row ", number));
        return *row;
    }

    auto begin() const { return rows_.begin(); }
    auto end() const { return rows_.end(); }
    size_t size() const { return rows_.size(); }

private:
    std::vector<Row> rows_;
    std::unordered_map<std::string_view, const Row*> byKey_;
};

} // namespace qv
