#pragma once

#include "client/tables/cell_reader.h"

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// In place of a column's name, for tables whose rows are no records: the row itself.
constexpr std::string_view wholeRow = "";
/// In place of a column's name: all that are not described, as a map, such as one for each hero.
constexpr std::string_view otherColumns = "*";

/// How a member stands in a table: "list of number".
template <class T>
std::string shapeOf();

/// The columns of a table, or of a record within one, described once for the loader, the checker and the
/// documentation. The member's type gives the form: PerLevel<int>, std::vector<std::string>, Awards, a struct
/// that describes itself.
template <class Record>
class Columns
{
public:
    template <class Member>
    Rule& number(std::string_view name, Member Record::*member, double lowest, double highest)
    {
        return add(name, member, {.kind = Rule::Kind::Number, .lowest = lowest, .highest = highest});
    }
    /// 0 or 1.
    template <class Member>
    Rule& flag(std::string_view name, Member Record::*member)
    {
        return number(name, member, 0, 1);
    }
    /// A text that no player sees.
    template <class Member>
    Rule& text(std::string_view name, Member Record::*member)
    {
        return add(name, member, {.kind = Rule::Kind::Text});
    }
    template <class Member>
    Rule& word(std::string_view name, Member Record::*member, std::vector<std::string> words)
    {
        return add(name, member, {.kind = Rule::Kind::Word, .names = std::move(words)});
    }
    /// The id of a row in one of these tables, as a number or a text.
    template <class Member>
    Rule& link(std::string_view name, Member Record::*member, std::vector<std::string> tables)
    {
        return add(name, member, {.kind = Rule::Kind::Link, .names = std::move(tables)});
    }
    template <class Member>
    Rule& link(std::string_view name, Member Record::*member, const char* table)
    {
        return link(name, member, std::vector<std::string>{table});
    }
    /// The key of a text that exists in every language.
    template <class Member>
    Rule& languageKey(std::string_view name, Member Record::*member)
    {
        return add(name, member, {.kind = Rule::Kind::LanguageKey});
    }
    /// Pictures that the code shows for this column; "{}" stands for what the cell holds.
    template <class Member>
    Rule& picture(std::string_view name, Member Record::*member, std::vector<std::string> files)
    {
        return add(name, member, {.kind = Rule::Kind::Picture, .names = std::move(files)});
    }
    template <class Member>
    Rule& sound(std::string_view name, Member Record::*member, std::vector<std::string> files)
    {
        return add(name, member, {.kind = Rule::Kind::Sound, .names = std::move(files)});
    }
    /// One that moves, such as "Tutor".
    template <class Member>
    Rule& figure(std::string_view name, Member Record::*member)
    {
        return picture(name, member, {"hs/{}"});
    }
    /// An effect of the battle, by its name without an ending. It need not be made yet.
    template <class Member>
    Rule& file(std::string_view name, Member Record::*member)
    {
        return picture(name, member, {});
    }
    /// An item id or the word of a resource.
    template <class Member>
    Rule& thing(std::string_view name, Member Record::*member)
    {
        return add(name, member, {.kind = Rule::Kind::Thing});
    }
    /// Pairs (thing, count).
    template <class Member>
    Rule& awards(std::string_view name, Member Record::*member, double fewest, double most)
    {
        return add(name, member, {.kind = Rule::Kind::Award, .lowest = fewest, .highest = most});
    }
    template <Described Member>
    Rule& record(std::string_view name, Member Record::*member)
    {
        return add(name, member, {});
    }
    /// A record for each entry of a list or map.
    template <class Member>
    Rule& records(std::string_view name, Member Record::*member)
    {
        return add(name, member, {});
    }
    /// Anything; what it may hold is left to Row::check.
    Rule& any(std::string_view name, Value Record::*member) { return add(name, member, {}); }
    /// The record stands in the table as a list, its columns in this order. Those at its end that may be
    /// empty may also be missing.
    void inOrder() { inOrder_ = true; }
    /// Columns for the server, which no code here reads.
    void unread(std::initializer_list<std::string_view> names) { unread_.insert(names.begin(), names.end()); }

    void read(const Value& value, Record& out, CellReader& cells) const
    {
        if (columns_.size() == 1 && columns_[0].name == wholeRow)
            return columns_[0].read(value, out, columns_[0].rule, cells);
        if (inOrder_)
            return readInOrder(value, out, cells);
        if (!value.isMap())
            return cells.fault(writeJson(value) + " is no record");
        for (const Column& column : columns_)
            if (column.name == otherColumns)
                column.read(others(value), out, column.rule, cells);
            else
                cells.inside(column.name, [&] { readColumn(column, value[column.name], out, cells); });
        if (cells.seeks() && !has(otherColumns))
            for (const Value::Entry& entry : value.entries())
                if (!unread_.contains(entry.key) && !has(entry.key))
                    cells.inside(entry.key, [&] { cells.fault("no such column is described"); });
    }

    /// A line for each column.
    std::string documentation(const std::string& prefix = {}) const
    {
        std::string out;
        for (const Column& column : columns_) {
            const std::string name = prefix + std::string(column.name);
            out += "  " + name + (name.size() < 24 ? std::string(24 - name.size(), ' ') : " ") +
                   column.shape() + column.rule.text() + "\n" + column.inner(name + ".");
        }
        for (const std::string_view name : unread_)
            out += "  " + prefix + std::string(name) + " (for the server)\n";
        return out;
    }

private:
    struct Column {
        std::string_view name;
        Rule rule;
        std::function<void(const Value&, Record&, const Rule&, CellReader&)> read;
        std::string (*shape)();
        std::string (*inner)(const std::string& prefix);
    };

    template <class Member>
    Rule& add(std::string_view name, Member Record::*member, Rule rule)
    {
        columns_.push_back({name, std::move(rule),
                            [member](const Value& value, Record& out, const Rule& is, CellReader& cells) {
                                cells.read(value, out.*member, is);
                            },
                            shapeOf<Member>, innerColumns<Member>});
        return columns_.back().rule;
    }

    template <class Member>
    static std::string innerColumns(const std::string& prefix)
    {
        if constexpr (Described<Member>)
            return columnsOf<Member>().documentation(prefix);
        else if constexpr (requires { typename Member::mapped_type; })
            return innerColumns<typename Member::mapped_type>(prefix);
        else if constexpr (requires { typename Member::value_type; })
            return innerColumns<typename Member::value_type>(prefix);
        else
            return {};
    }

    void readInOrder(const Value& value, Record& out, CellReader& cells) const
    {
        size_t fewest = columns_.size();
        while (fewest > 0 && columns_[fewest - 1].rule.maybeEmpty)
            --fewest;
        if (!cells.isList(value, fewest, columns_.size()))
            return;
        for (size_t i = 0; i < columns_.size(); ++i)
            cells.inside(i + 1, [&] { readColumn(columns_[i], value[i], out, cells); });
    }

    static void readColumn(const Column& column, const Value& value, Record& out, CellReader& cells)
    {
        const bool isEmpty = value.isNone() || (value.isNumber() ? value.toReal() == 0 : value.empty());
        if (isEmpty && column.rule.maybeEmpty)
            return;
        if (value.isNone())
            return cells.fault("is missing");
        column.read(value, out, column.rule, cells);
    }

    Value others(const Value& record) const
    {
        Value undescribed = Value::map();
        for (const Value::Entry& entry : record.entries())
            if (!unread_.contains(entry.key) && !has(entry.key))
                undescribed.set(entry.key, entry.value);
        return undescribed;
    }

    bool has(std::string_view name) const
    {
        return std::any_of(columns_.begin(), columns_.end(),
                           [&](const Column& column) { return column.name == name; });
    }

    std::vector<Column> columns_;
    std::set<std::string_view> unread_;
    bool inOrder_ = false;
};

template <class Record>
const Columns<Record>& columnsOf()
{
    static const Columns<Record> columns = [] {
        Columns<Record> made;
        Record::describe(made);
        return made;
    }();
    return columns;
}

template <class T>
struct ShapeName {
    static std::string text()
    {
        return Described<T> ? "record" : std::is_arithmetic_v<T> ? "number" : "text";
    }
};
template <>
struct ShapeName<Value> {
    static std::string text() { return "anything"; }
};
template <>
struct ShapeName<Award> {
    static std::string text() { return "(thing, count)"; }
};
template <class T>
struct ShapeName<std::vector<T>> {
    static std::string text() { return "list of " + ShapeName<T>::text(); }
};
template <class T, size_t count>
struct ShapeName<std::array<T, count>> {
    static std::string text() { return std::to_string(count) + " x " + ShapeName<T>::text(); }
};
template <class T>
struct ShapeName<PerLevel<T>> {
    static std::string text()
    {
        std::string shape = ShapeName<T>::text();
        return shape.append(", or one for each level"); // g++ 12 warns of operator+ here
    }
};
template <class T>
struct ShapeName<std::map<std::string, T, std::less<>>> {
    static std::string text() { return "map to " + ShapeName<T>::text(); }
};
template <class T>
std::string shapeOf()
{
    return ShapeName<T>::text();
}

} // namespace qv
