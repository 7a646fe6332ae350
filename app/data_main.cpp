// What ./check data runs: checks the tables and texts of a data folder, or prints what they hold.

#include "base/places.h"
#include "base/text.h"
#include "client/tables/check/curves.h"
#include "client/tables/check/data_check.h"
#include "client/tables/check/figure_check.h"
#include "client/tables/config_help.h"
#include "client/tables/effects/effect_needs.h"
#include "engine/store/files.h"

#include <cstdio>

namespace
{

using namespace qv;

/// A "key" stands on a node, or beside a piece as "ttf_title.key".
void findUnknownKeys(const Value& node, const std::string& layout, std::vector<std::string>& faults)
{
    // The dot belongs to the ending, so "ttf_title.key" is looked at and a property such as
    // "monkey" is not.
    for (const auto& [property, value] : node.entries())
        if ((property == "key" || property.ends_with(".key")) && ConfigHelp::getTipStr(value).empty())
            faults.push_back(concat(layout, ": there is no text ", value));
    for (const Value& child : node["children"].items())
        findUnknownKeys(child, layout, faults);
}

// The result is the exit code: 1 as soon as there is a fault, and then no effects are made or
// listed.
int printFaults(DataCheck& check, const Value& made, const std::filesystem::path& folder, bool withEffects)
{
    std::vector<std::string> faults = check.faults();
    // Clips are looked for only when the check itself finds nothing, so mending its faults may
    // bring new ones to light.
    if (faults.empty())
        faults = missingClips(made["figures"]);
    std::error_code none; // a folder of tables alone has no layouts
    // Given an error code, the iterator turns a missing folder into an empty walk; without one it
    // would throw.
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder / "layouts", none))
        if (file.is_regular_file())
            findUnknownKeys(parseJson(readFile(file).valueOr("")).valueOr({}),
                            std::filesystem::relative(file, folder).string(), faults);
    for (const std::string& fault : faults)
        std::puts(fault.c_str());
    if (!faults.empty())
        return 1;
    EffectNeeds effects;
    effects.addAll();
    if (withEffects)
        for (const std::string& name : effects.names())
            std::puts(name.c_str());
    std::puts(concat(tableTypes().size(), " tables; all ", effects.names().size(),
                     " effects of the battle are made")
                  .c_str());
    return 0;
}

int printColumns(std::string_view table)
{
    for (const TableType& type : tableTypes())
        if (table.empty() || type.name == table)
            std::puts(concat(type.name, "\n", type.columns("")).c_str());
    return 0;
}

int printCurves()
{
    Curves curves;
    // The curves of all tables are gathered first, then printed as one text.
    for (const TableType& type : tableTypes())
        if (type.curves)
            type.curves(curves);
    std::fputs(curves.text().c_str(), stdout);
    return 0;
}

} // namespace

int main(int count, char** arguments)
{
    std::string folder = dataFolder();
    std::string order;
    std::string table;
    // A word names the folder unless --columns was the last order before it. So "data --columns
    // units" sets the folder to data and the table to units, while a folder written after
    // --columns would be taken for the table.
    for (int i = 1; i < count; ++i) {
        const std::string_view argument = arguments[i];
        if (argument.starts_with("--")) {
            order = argument;
        } else if (order == "--columns") {
            table = argument;
        } else {
            folder = argument;
        }
    }
    const Files files({folder, artFolder(), {}});
    // A manifest that is absent or cannot be parsed becomes an empty value, which has no sheets
    // and so ends in the message below.
    const Value made = parseJson(files.read("quorvale_sd/manifest").valueOr("")).valueOr({});
    // Both functions hold files by reference, so it has to live as long as the check.
    DataCheck check({[&](std::string_view name) { return files.read(name); },
                     [&](std::string_view name) { return files.list(name); }},
                    made);
    // No order and --pictures run the same check; the second also prints the names of the effects.
    if (order.empty() || order == "--pictures") {
        if (made.has("sheets"))
            return printFaults(check, made, folder, !order.empty());
        std::puts("no pictures and sounds are made");
        return 1;
    }
    if (order == "--columns")
        return printColumns(table);
    if (order == "--curves")
        return printCurves();
    // 2 tells a wrong call from the 1 that stands for faults in the data.
    std::fprintf(stderr, "usage: %s [DIR] [--pictures | --curves | --columns [TABLE]]\n", arguments[0]);
    return 2;
}
