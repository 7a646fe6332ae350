#pragma once

#include "base/id.h"
#include "base/value.h"
#include "client/tables/award.h"
#include "client/tables/per_level.h"
#include "client/tables/rule.h"

#include <array>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace qv
{

template <class Record>
class Columns;
template <class Record>
const Columns<Record>& columnsOf();

/// A struct that describes its own columns.
template <class T>
concept Described = requires(Columns<T>& columns)
{
    T::describe(columns);
};

/// A step to a cell: the name of a row or column, or the number of an entry, from 1.
struct CellStep {
    std::string_view name;
    size_t entry = 0;
};

/// Turns the cells of a table into members of its rows, and notes each cell that breaks its rule. Such a cell
/// reads as empty: tables also come from updates.
class CellReader
{
public:
    /// Whether what a cell refers to exists: a row, a text, a file. Answers what is wrong, or nothing.
    using Seek = std::function<std::string(const Rule& rule, std::string_view name)>;

    /// Hears of each cell and list before it is judged.
    using Watch = std::function<void(const std::vector<CellStep>& path, const Rule& rule)>;

    /// Without `seek` only the cells themselves are judged.
    explicit CellReader(std::string_view table, Seek seek = {}, Watch watch = {})
        : table_(table), seek_(std::move(seek)), watch_(std::move(watch))
    {
    }

    template <class T>
    void read(const Value& value, T& out, const Rule& rule)
    {
        if constexpr (Described<T>)
            columnsOf<T>().read(value, out, *this);
        else if constexpr (std::is_same_v<T, bool>)
            out = whole(value, rule) != 0;
        else if constexpr (std::is_integral_v<T>)
            out = static_cast<T>(whole(value, rule));
        else if constexpr (std::is_floating_point_v<T>)
            out = static_cast<T>(real(value, rule));
        else
            readAs(value, out, rule);
    }

    /// Runs `action` with the row, column or entry as a part of the place that faults name.
    template <class Action>
    void inside(std::string_view name, const Action& action)
    {
        path_.push_back({name, 0});
        action();
        path_.pop_back();
    }
    template <class Action>
    void inside(size_t entry, const Action& action)
    {
        path_.push_back({{}, entry});
        action();
        path_.pop_back();
    }

    /// Whether it is a list of that length.
    bool isList(const Value& value, size_t fewest, size_t most);

    bool seeks() const { return seek_ != nullptr; }
    void fault(std::string_view text);
    const std::vector<std::string>& faults() const { return faults_; }

private:
    void readAs(const Value& value, Value& out, const Rule&) { out = value; }
    void readAs(const Value& value, std::string& out, const Rule& rule);
    void readAs(const Value& value, Award& out, const Rule& rule);
    template <class Tag>
    void readAs(const Value& value, Id<Tag>& out, const Rule& rule)
    {
        out = Id<Tag>(whole(value, rule));
    }
    template <class T>
    void readAs(const Value& value, std::vector<T>& out, const Rule& rule)
    {
        if (!isList(value, rule.fewest, rule.most))
            return;
        Rule each = rule; // the length is that of the outermost list
        each.entries(0, std::numeric_limits<size_t>::max());
        out.resize(value.size());
        for (size_t i = 0; i < out.size(); ++i)
            inside(i + 1, [&] { read(value[i], out[i], each); });
    }
    template <class T, size_t count>
    void readAs(const Value& value, std::array<T, count>& out, const Rule& rule)
    {
        if (!isList(value, count, count))
            return;
        for (size_t i = 0; i < count; ++i)
            inside(i + 1, [&] { read(value[i], out[i], rule); });
    }
    template <class T>
    void readAs(const Value& value, PerLevel<T>& out, const Rule& rule)
    {
        if (value.isList()) {
            std::vector<T> entries;
            readAs(value, entries, rule);
            out = PerLevel<T>(std::move(entries));
        } else {
            T same{};
            read(value, same, rule);
            out = PerLevel<T>(std::move(same));
        }
    }
    template <class T>
    void readAs(const Value& value, std::map<std::string, T, std::less<>>& out, const Rule& rule)
    {
        if (!value.isMap() && !(value.isList() && value.empty()))
            return fault(writeJson(value) + " is no map");
        for (const Value::Entry& entry : value.entries())
            inside(entry.key, [&] {
                checkKey(entry.key, rule);
                read(entry.value, out[entry.key], rule);
            });
    }

    int64_t whole(const Value& value, const Rule& rule);
    double real(const Value& value, const Rule& rule);
    bool accepts(const Value& value, const Rule& rule);
    void checkKey(std::string_view key, const Rule& rule);
    bool exists(const Rule& rule, std::string_view name);

    std::string_view table_;
    Seek seek_;
    Watch watch_;
    std::vector<CellStep> path_; // row, column, and what lies in it
    std::vector<std::string> faults_;
};

/// "build, row 10001, "maxLevel": 0 is outside 1..60"
std::string faultAt(std::string_view table, std::string_view row, std::string_view column,
                    std::string_view text);

} // namespace qv
