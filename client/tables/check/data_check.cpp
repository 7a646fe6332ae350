/*
 * Checks the shipped tables and texts in stages, where a stage with faults keeps later ones from
 * running on data they cannot rely on. First come files that cannot be read or have no row type,
 * then texts and the cells of each table, then rules between tables and what effects need. Cells
 * are judged by a CellReader, which calls back into the seek functions here to learn whether a
 * row, text, picture or sound exists. Those functions answer with an empty string when nothing is
 * wrong.
 */
#include "client/tables/check/data_check.h"

#include "base/text.h"
#include "client/tables/check/table_faults.h"
#include "client/tables/check/text_check.h"
#include "client/tables/effects/effect_needs.h"
#include "client/tables/item_ids.h"

#include <algorithm>

namespace qv
{

// The files are copied into files_ before the parameter is moved into store_. This relies on
// files_ being declared ahead of store_ in the class.
DataCheck::DataCheck(TableFiles files, const Value& made) : files_(files), store_(std::move(files))
{
    for (const std::string& name : files_.list("configs"))
        shipped_.insert(name);
    // A picture is known by its full key and by what follows the last slash, so "elf/axe.png" is
    // also found as "axe.png". Without a slash, rfind gives npos, adding 1 wraps to 0, and the
    // whole key is kept.
    for (const Value::Entry& sheet : made["sheets"].entries())
        for (const Value::Entry& picture : sheet.value["pictures"].entries()) {
            pictures_.insert(picture.key);
            pictures_.insert(
                picture.key.substr(picture.key.rfind('/') + 1)); // nations have folders of their own
        }
    // Figures share the set with pictures; the "hs/" prefix keeps the two apart, and
    // effectFaults() looks them up with it.
    for (const Value::Entry& figure : made["figures"].entries())
        pictures_.insert("hs/" + figure.key);
    for (const Value& sound : made["sounds"].items())
        sounds_.insert(sound.toText());
    setCurrentTables(&store_);
}

// The body runs before store_ is destroyed, so the current tables never point at a dead store. It
// resets whichever store is current, so the lives of two checks must not overlap.
DataCheck::~DataCheck() { setCurrentTables(nullptr); }

std::vector<std::string> DataCheck::faults()
{
    std::vector<std::string> all = fileFaults();
    if (!all.empty())
        return all; // links need every table
    all = textFaults(files_);
    for (const TableType& type : tableTypes()) {
        // The faults of all tables are gathered before stopping, so one run shows them all.
        const std::vector<std::string> some = faultsOf(type, store_.requireConfig(type.name));
        all.insert(all.end(), some.begin(), some.end());
    }
    if (!all.empty())
        return all; // rules between tables need sound ones

    TableFaults between;
    for (const TableType& type : tableTypes())
        if (type.check)
            type.check(between);
    all = between.all();
    std::ranges::move(effectFaults(), std::back_inserter(all));
    return all;
}

std::vector<std::string> DataCheck::effectFaults() const
{
    EffectNeeds needs;
    needs.addAll();
    std::vector<std::string> all;
    for (const std::string& name : needs.unknownClasses())
        all.push_back(concat("effects: there is no class ", name, ", see client/tables/effects"));
    // A name that is no picture is taken for a figure and sought under "hs/". With an empty
    // picture set nothing is reported.
    for (const std::string& name : needs.names())
        if (!pictures_.empty() && !pictures_.contains(isPicture(name) ? name : "hs/" + name))
            all.push_back(concat("effects: ", name, " is not made, see art/effects"));
    // The pattern "{}" is replaced whole, so the effect's sound is sought under exactly its own
    // name.
    for (const std::string& sound : needs.sounds())
        if (const std::string fault = seekSound({"{}"}, sound); !fault.empty())
            all.push_back("effects: " + fault);
    return all;
}

std::vector<std::string> DataCheck::fileFaults() const
{
    std::vector<std::string> all;
    // Starts with all shipped tables, and the loop crosses out those that a row type describes.
    // What is left has no type. If a shipped name can't be crossed out again, two types claim it.
    std::set<std::string> undescribed = shipped_;
    for (const TableType& type : tableTypes()) {
        const std::string name(type.name);
        if (shipped_.contains(name) && undescribed.erase(name) == 0)
            all.push_back(name + ": stands twice in rows/*_tables.cpp"); // Git joins lines
        const Result<std::string> text = files_.read("configs/" + name);
        // A failed read is passed on as a failed parse, so the condition below covers both, and
        // table.error() tells which it was.
        const Result<Value> table = text ? parseJson(*text) : Result<Value>(text.failure());
        if (!table || !table->isMap() || table->empty())
            all.push_back(concat(name, ": ", table ? "is no map with rows" : table.error()));
    }
    for (const std::string& name : undescribed)
        all.push_back(name + ": no row type describes this table, see client/tables/README.md");
    return all;
}

std::vector<std::string> DataCheck::faultsOf(const TableType& type, const Value& table)
{
    CellReader cells(type.name, [this](const Rule& rule, std::string_view name) { return seek(rule, name); });
    type.read(table, cells);
    return cells.faults();
}

std::string DataCheck::seek(const Rule& rule, std::string_view name)
{
    // Kinds that refer to nothing outside the cell end in the default and pass.
    switch (rule.kind) {
    case Rule::Kind::Link:
        return seekRow(rule.names, name);
    case Rule::Kind::Thing:
    case Rule::Kind::Award:
        return seekThing(name);
    case Rule::Kind::LanguageKey:
        return store_.requireLanguageConfig().has(name) ? "" : concat("no text is called ", name);
    case Rule::Kind::Picture:
        return seekPicture(rule.names, name);
    case Rule::Kind::Sound:
        return seekSound(rule.names, name);
    default:
        return {};
    }
}

std::string DataCheck::seekRow(const std::vector<std::string>& tables, std::string_view id)
{
    // One table holding the row is enough. The shipped_ test comes first so that the store is not
    // asked for a table that does not ship. The names are gathered for the fault, as in "5 is no
    // row of vipGift or gift".
    std::string names;
    for (const std::string& table : tables) {
        if (shipped_.contains(table) && store_.requireConfig(table).has(id))
            return {};
        names += (names.empty() ? "" : " or ") + table;
    }
    return concat(id, " is no row of ", names);
}

std::string DataCheck::seekThing(std::string_view name)
{
    if (SPECIAL_MATCHING(name) != 0)
        return {};
    // The type of an item is its number without the last four digits: 71000 gives 7.
    const int64_t type = Value(name).toInt() / 10000;
    if (type == ITEM_VIP)
        return seekRow({"vipGift", "gift"}, name);
    if (const std::string_view table = tableOfItemType(type); !table.empty())
        return seekRow({std::string(table)}, name);
    if (type != ITEM_SOLDIER_NATION && type != ITEM_SOLDIER_EMBLEM_NATION)
        return concat(name, " is neither an item nor a resource");

    // Things of these two types are not found by row key. Their number stands in the
    // nation_contact cell of some row, so the rows are searched one by one.
    const std::string table = type == ITEM_SOLDIER_NATION ? "soldier" : "item";
    const std::vector<Value::Entry>& rows = store_.requireConfig(table).entries();
    const bool found = std::any_of(rows.begin(), rows.end(), [&](const Value::Entry& row) {
        return row.value["nation_contact"].toText() == name;
    });
    return found ? "" : concat(name, " is the nation_contact of no row of ", table);
}

std::string DataCheck::seekPicture(const std::vector<std::string>& patterns, std::string_view name)
{
    if (pictures_.empty())
        return {};
    // Unlike sounds, a picture has to exist for every pattern, and the first one missing is
    // reported. With "icon_{}.png", the name "axe" needs "icon_axe.png".
    for (const std::string& pattern : patterns)
        if (const std::string file = replaceAll(pattern, "{}", name); !pictures_.contains(file))
            return "there is no picture " + file;
    return {};
}

/// One of the patterns is enough: heroes and soldiers share a column.
std::string DataCheck::seekSound(const std::vector<std::string>& patterns, std::string_view name) const
{
    const bool found = std::any_of(patterns.begin(), patterns.end(), [&](const std::string& pattern) {
        return sounds_.contains(replaceAll(pattern, "{}", name));
    });
    // Without a list of sounds, nothing is reported as missing.
    return sounds_.empty() || found ? "" : concat("no sound ", name, " has been built");
}

} // namespace qv
