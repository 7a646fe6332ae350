/*
 * Checks cells of tables against rules, reads them as numbers, texts or awards, and collects the
 * faults found. The readers go through accepts() or isList(), which report a fault with its place
 * and let the reader go on with a harmless value, so that one pass can find many faults. Two
 * optional hooks take part: one looks up whether a name exists, the other is told of each rule as
 * it is applied. The path says where reading stands, and its first step is the row.
 */
#include "client/tables/cell_reader.h"

#include "base/text.h"

#include <cmath>

namespace qv
{

namespace
{

// Text counts when it holds digits and dots alone: "12" and "1.5" do, "-3" and "1e5" do not.
bool holdsNumber(const Value& value)
{
    return value.isNumber() || (value.isText() && !value.empty() &&
                                value.textView().find_first_not_of("0123456789.") == std::string_view::npos);
}

std::string rangeText(double lowest, double highest) { return concat(lowest, "..", highest); }

std::string joined(const std::vector<std::string>& names, std::string_view separator)
{
    std::string out;
    for (const std::string& name : names)
        out.append(out.empty() ? "" : separator).append(name);
    return out;
}

} // namespace

// The text is written as a continuation, beginning with a space, colon or comma; kinds without a
// limit add nothing at first.
std::string Rule::text() const
{
    std::string out;
    switch (kind) {
    case Kind::Any:
    case Kind::Text:
        break;
    case Kind::Number:
    case Kind::Award:
        out = " " + rangeText(lowest, highest);
        break;
    case Kind::Word:
        out = ": " + joined(names, ", ");
        break;
    case Kind::Link:
        out = ", id in " + joined(names, " or ");
        break;
    case Kind::Thing:
        out = ", item or resource";
        break;
    case Kind::LanguageKey:
        out = ", key of a text";
        break;
    case Kind::Picture:
    case Kind::Sound:
        if (names.empty())
            out = ", name of a file";
        else
            out = (kind == Kind::Picture ? ", picture " : ", sound ") + joined(names, ", ");
        break;
    }
    if (!keyTable.empty())
        out += ", by id in " + keyTable;
    // An exact number is told as such, 2 and 2 giving ", 2 entries". Otherwise the lower bound
    // alone is told, and nothing if it is 0.
    if (fewest == most)
        out += concat(", ", most, " entries");
    else if (fewest > 0)
        out += concat(", at least ", fewest, " entries");
    return out + (maybeEmpty ? ", or empty" : "");
}

std::string faultAt(std::string_view table, std::string_view row, std::string_view column,
                    std::string_view text)
{
    std::string out = concat(table, ", row ", row);
    if (!column.empty())
        out += concat(", \"", column, "\"");
    return concat(out, ": ", text);
}

void CellReader::fault(std::string_view text)
{
    std::string column;
    std::string entries;
    // The first step is the row, named apart. Named steps join into the column and unnamed ones
    // into the entry: row 7, "cost", entries 2 and 0 give: row 7, "cost": entry 2.0.
    for (size_t i = 1; i < path_.size(); ++i) {
        if (!path_[i].name.empty())
            column.append(column.empty() ? "" : ".").append(path_[i].name);
        else
            entries += concat(entries.empty() ? "entry " : ".", path_[i].entry);
    }
    faults_.push_back(faultAt(table_, path_.empty() ? "" : path_[0].name, column,
                              entries.empty() ? std::string(text) : concat(entries, ": ", text)));
}

bool CellReader::exists(const Rule& rule, std::string_view name)
{
    // The hook answers with what is wrong, or empty when the name is found. Without a hook every
    // name passes.
    const std::string wrong = seek_ ? seek_(rule, name) : "";
    if (!wrong.empty())
        fault(wrong);
    return wrong.empty();
}

bool CellReader::accepts(const Value& value, const Rule& rule)
{
    // Records the fault and returns false, so that `test || refuse(...)` reports just when the
    // test fails.
    const auto refuse = [&](std::string_view why) {
        fault(writeJson(value) + std::string(why));
        return false;
    };
    // Told before the checks, so it hears of the rule for refused values too.
    if (watch_)
        watch_(path_, rule);
    switch (rule.kind) {
    case Rule::Kind::Any:
        return true;
    case Rule::Kind::Number:
    case Rule::Kind::Award:
        if (!value.isNumber() && !(rule.maybeText && holdsNumber(value)))
            return refuse(" is no number");
        // Both bounds belong to the range. Asking for "not inside" instead of "outside" also
        // refuses NaN, for which every such comparison is false.
        if (!(value.toReal() >= rule.lowest && value.toReal() <= rule.highest))
            return refuse(" is outside " + rangeText(rule.lowest, rule.highest));
        return true;
    case Rule::Kind::Text:
        return value.isText() || refuse(" is no text");
    case Rule::Kind::Word:
        return (value.isText() &&
                std::find(rule.names.begin(), rule.names.end(), value.textView()) != rule.names.end()) ||
               refuse(" is none of " + joined(rule.names, ", "));
    case Rule::Kind::Link:
    case Rule::Kind::Thing:
        if (!value.isText() && !value.isNumber())
            return refuse(" is no id");
        // Looked up as text, so that an id may stand in the table as a number or as a word.
        return exists(rule, value.toText());
    case Rule::Kind::LanguageKey:
        if (!value.isText() && !value.isNumber())
            return refuse(" is no key of a text");
        return exists(rule, value.toText());
    case Rule::Kind::Picture:
    case Rule::Kind::Sound:
        if (rule.maybeEmpty && value == "") // an entry of a list
            return true;
        // Names in tables become files, and tables can come from updates.
        if (!value.isText() || !isSafeRelativePath(value.textView()))
            return refuse(" is no name of a file");
        return exists(rule, value.textView());
    }
    // Each case above returns; this is left for a kind that none of them names.
    return false;
}

// Gives 0 for whatever is refused, so the fault alone tells that from a real 0.
int64_t CellReader::whole(const Value& value, const Rule& rule)
{
    if (!accepts(value, rule))
        return 0;
    // A rule may let through words or fractions, so this is asked apart: 3 passes, 2.5 is a fault.
    if (!holdsNumber(value) || value.toReal() != std::floor(value.toReal())) {
        fault(writeJson(value) + " is no whole number");
        return 0;
    }
    return value.toInt();
}

double CellReader::real(const Value& value, const Rule& rule)
{
    return accepts(value, rule) ? value.toReal() : 0;
}

// A refused value leaves `out` as it was.
void CellReader::readAs(const Value& value, std::string& out, const Rule& rule)
{
    if (accepts(value, rule))
        out = value.toText();
}

// An award is a list of exactly two, the thing and its count, as in ["coin", 50]. The rule's range
// holds for the count. An unknown thing leaves `out` untouched; a refused count still sets the
// thing, with 0 of it.
void CellReader::readAs(const Value& value, Award& out, const Rule& rule)
{
    if (!isList(value, 2, 2))
        return;
    if (!value[0].isText() && !value[0].isNumber())
        return fault(writeJson(value[0]) + " is no thing");
    if (exists(rule, value[0].toText()))
        out = {value[0], whole(value[1], rule)};
}

bool CellReader::isList(const Value& value, size_t fewest, size_t most)
{
    // The hook gets the bounds as a rule of their own, apart from the rule for the entries.
    if (watch_)
        watch_(path_, {.fewest = fewest, .most = most});
    if (!value.isList()) {
        fault(writeJson(value) + " is no list");
        return false;
    }
    if (value.size() >= fewest && value.size() <= most)
        return true;
    fault(concat("has ", value.size(), " entries, ",
                 value.size() < fewest ? concat("fewer than ", fewest) : concat("more than ", most)));
    return false;
}

void CellReader::checkKey(std::string_view key, const Rule& rule)
{
    if (rule.keyTable.empty())
        return;
    // A leading "b" is no part of the id: "b12" is looked up as "12".
    if (key.starts_with('b'))
        key.remove_prefix(1);
    exists({.kind = Rule::Kind::Link, .names = {rule.keyTable}}, key);
}

} // namespace qv
