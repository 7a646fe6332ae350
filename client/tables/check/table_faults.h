#pragma once

#include "base/text.h"
#include "client/tables/check/text_check.h"
#include "client/tables/config_help.h"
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

    /// For rows that the code asks for by their key.
    template <class Row>
    void expectRows(std::initializer_list<Value> keys)
    {
        for (const Value& key : keys)
            if (!tableOf<Row>().find(key.toText()))
                all_.push_back(faultAt(Row::table, key.toText(), "", "is missing, and the game asks for it"));
    }

    /// The text that a column names has as many directives as the code fills.
    template <class Row>
    void expectDirectives(const Row& row, std::string_view column, const std::string& key, size_t count)
    {
        if (const size_t found = directivesIn(ConfigHelp::getConfigText(key)); found != count)
            add(row, column, concat("the text ", key, " has ", found, " directives, the game fills ", count));
    }

    /// For tables that are walked by number: the keys count from `first` without a gap.
    template <class Row>
    void expectLevels(int64_t first)
    {
        for (const Row& row : tableOf<Row>())
            if (const int64_t expected = first++; row.key != std::to_string(expected))
                return add(row, "", concat("row ", expected, " should come here"));
    }

    /// What the `caps` of a level allow, the next level allows too; -1 is no limit.
    template <class Row>
    void expectRisingCaps()
    {
        const Row* below = nullptr;
        for (const Row& row : tableOf<Row>()) {
            for (const auto& [thing, cap] : row.caps) {
                const auto before = below ? below->caps.find(thing) : row.caps.end();
                if (below && before != below->caps.end() && cap != -1 &&
                    (before->second == -1 || before->second > cap))
                    add(row, thing, concat("falls from ", before->second, " to ", cap));
            }
            below = &row;
        }
    }

    const std::vector<std::string>& all() const { return all_; }

private:
    std::vector<std::string> all_;
};

} // namespace qv
