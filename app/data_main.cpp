// What ./check data runs: checks the tables and texts of a data folder, or prints what they hold.

#include "base/places.h"
#include "base/text.h"
#include "client/tables/check/curves.h"
#include "client/tables/check/data_check.h"
#include "engine/store/files.h"

#include <cstdio>

namespace
{

using namespace qv;

int printFaults(DataCheck& check, bool withEffects)
{
    const std::vector<std::string> faults = check.faults();
    for (const std::string& fault : faults)
        std::puts(fault.c_str());
    if (!faults.empty())
        return 1;
    if (withEffects)
        for (const std::string& effect : check.unmadeEffects())
            std::puts(effect.c_str());
    std::puts(concat(tableTypes().size(), " tables; ", check.unmadeEffects().size(),
                     " effects of the battle are not made yet")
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
    const Value made = parseJson(files.read("quorvale_sd/manifest").valueOr("")).valueOr({});
    DataCheck check({[&](std::string_view name) { return files.read(name); },
                     [&](std::string_view name) { return files.list(name); }},
                    made);
    if (order.empty() || order == "--pictures") {
        if (made.has("sheets"))
            return printFaults(check, !order.empty());
        std::puts("no pictures and sounds are made");
        return 1;
    }
    if (order == "--columns")
        return printColumns(table);
    if (order == "--curves")
        return printCurves();
    std::fprintf(stderr, "usage: %s [DIR] [--pictures | --curves | --columns [TABLE]]\n", arguments[0]);
    return 2;
}
