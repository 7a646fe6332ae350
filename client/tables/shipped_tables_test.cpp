/*
 * Runs against the real data folder, through the same store and helpers that the client uses, so a
 * broken system table or a changed setting shows up here.
 */
#include "base/places.h"
#include "client/tables/config_help.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/table_store.h"
#include "engine/store/files.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE("the shipped files load, and every setting is a number or a list")
{
    Files files({dataFolder(), {}, {}});
    TableStore store({[&](std::string_view name) { return files.read(name); },
                      [&](std::string_view folder) { return files.list(folder); }});
    // ConfigHelp asks the current store, so it must be set first, and taken back before the local
    // store ends.
    setCurrentTables(&store);
    for (const Value::Entry& row : store.requireConfig("system").entries()) {
        CAPTURE(row.key);
        const Value& setting = ConfigHelp::getSystemConfig(row.key);
        // The second parentheses are needed, as doctest cannot take an || apart.
        CHECK((setting.isNumber() || setting.isList()));
    }
    CHECK(ConfigHelp::getSystemConfig("produce_battle_item") == 40);
    CHECK(ConfigHelp::getSystemConfig("time_range").size() == 5);
    // An unknown name gives the whole table, just as no name does.
    CHECK(ConfigHelp::getSystemConfig("no such setting").size() == 45);
    CHECK(ConfigHelp::getSystemConfig().size() == 45);
    CHECK(ConfigHelp::getTipStr(1104) == "Account");
    setCurrentTables(nullptr);
}
