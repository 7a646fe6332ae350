#pragma once

#include "base/text.h"
#include "client/tables/current.h"

#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// What a table's own check finds: rules between its rows, or between it and other tables.
class TableFaults
{
public:
    template <class Row>
    void add(const Row& row, std::string_view column, std::string_view text)
    {
        all_.push_back(faultAt(Row::table, row.key, column, text));
    }

    /// For tables that are walked by number: the keys count from `first` without a gap.
    template <class Row>
    void expectLevels(int64_t first)
    {
        for (const Row& row : tableOf<Row>())
            if (const int64_t expected = first++; row.key != std::to_string(expected))
                return add(row, "", concat("row ", expected, " should come here"));
    }

    const std::vector<std::string>& all() const { return all_; }

private:
    std::vector<std::string> all_;
};

} // namespace qv
