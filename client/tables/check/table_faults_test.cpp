/*
 * Alters one row or cell of the real tables at a time and expects the check of one table to report
 * it. A case gives the table, the path to the cell, its new JSON and how the first fault must
 * begin. The reader hands out the altered table and passes other names through to the data folder,
 * so the change is judged beside its real neighbours. The cases therefore rest on the rows in that
 * folder: when those change, a case may need another row or value.
 */
#include "client/tables/check/table_faults.h"

#include "base/places.h"
#include "client/tables/check/data_check.h"
#include "engine/store/files.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

/// `path` leads through maps; nothing removes what stands at its end.
Value changed(Value map, std::string_view path, const Value& cell)
{
    // Without a slash this is npos, and substr(0, npos) then takes the whole path as the key.
    const size_t slash = path.find('/');
    const std::string_view key = path.substr(0, slash);
    // Maps are rebuilt from the inside out: for "10117/numTileX" and 3, a copy of row 10117 gets
    // its numTileX set to 3 and is put back under its key. A key that itself holds a slash can't
    // be reached.
    map.set(key, slash == std::string_view::npos ? cell : changed(map[key], path.substr(slash + 1), cell));
    return map;
}

} // namespace

TEST_CASE("a cell that is sound by itself but breaks a rule between rows or tables is reported")
{
    // The fault may name another row than the changed one: with null for row 11002 of build, row
    // 11001 is reported. Cells are JSON, so a text brings its own quotes.
    const struct {
        const char* table;
        const char* path;
        const char* cell;
        const char* fault;           // its beginning
        // Example: row 59201 of item is changed, but the check of soldier finds it, at soldier row
        // 20101.
        const char* judge = nullptr; // the table whose rule it is, when another
    } cases[] = {
        {"build", "11002", "null", R"(build, row 11001, "faction")"},
        {"build", "10117/numTileX", "3", R"(build, row 10017, "faction")"},
        {"build", "12001/numTileY", "5", R"(build, row 12001, "numTileX")"},
        {"build", "10001/menu", "[32,16]", R"(build, row 10001, "menu")"},
        {"build", "10009/growth/yield_key", "null", R"(build, row 10009, "growth.yield_key")"},
        {"build", "10002/growth/proWood", "[1,2]", R"(build, row 10002, "growth.proWood")"},
        {"build", "10005/growth/upgradePrice", "9000000", R"(build, row 10005, "growth.upgradePrice")"},
        {"build", "10009/growth/heroLevel", "[1,1,3,4,5,6,7,8,9,10,11,12]",
         R"(build, row 10009, "growth.heroLevel")"},
        {"build", "10019/items", "[56002]", R"(build, row 10019, "growth.productItems")"},
        {"build", "10122/growth/buildExp", "0", R"(build, row 10122, "growth")", "guide"},
        {"buildNumLimit", "3/b10004", "-1", R"(build, row 10004, "cd")", "build"},
        {"buildNumLimit", "1/b10013", "5", R"(buildNumLimit, row 1, "b10013")"},
        {"buildLevelLimit", "5/b10002", "2", R"(buildLevelLimit, row 5, "b10002")"},
        {"action_build", "10801", "null", "action_build, row 10801: is missing"},
        {"action_build", "10209/growth/index", "2", R"(action_build, row 10209, "growth.index")"},
        {"expandLand", "9/pos", "[6,24]", R"(expandLand, row 9, "pos": should be 0, 24)"},
        {"playerLevel", "3/exp", "1300", R"(playerLevel, row 3, "sumexp")"},
        {"playerLevel", "8/desc", R"("1104")", R"(playerLevel, row 8, "desc")"},
        {"head", "3/name", R"("head4")", R"(head, row 3, "name")"},
        {"system", "train_box", "null", "system, row train_box: is missing"},
        {"system", "coin_credits_range/value_array", "[1,6]", "system, row coin_range"},
        {"system", "hero_reborn_sandglass/value_array", "[50017]", "system, row hero_reborn_sandglass"},
        {"system", "Welcome_Loading/value_array", R"(["welcome_0"])", "system, row Welcome_Loading"},
        {"sysoption", "sellItemir", R"("much")", "sysoption, row sellItemir"},
        {"item", "50083", "null", "item, row 50083: is missing"},
        {"item", "59949/name", R"("item_59953")", R"(item, row 59949, "name")"},
        {"item", "59951/need_key_num", "0", R"(item, row 59951, "need_key_num")"},
        {"item", "50017/nation_contact", "140001", R"(item, row 50017, "nation_contact")"},
        {"item", "59201/nation_contact", "140002", R"(soldier, row 20101, "item")", "soldier"},
        {"item", "50046/source", "[]", R"(itemMake, row 59200, "items")", "itemMake"},
        {"vipGift", "71002/describe1", R"("gift_71002")", R"(vipGift, row 71002, "describe1")"},
        {"emblemCompose", "58001/51001", "9000", "emblemCompose, row 58001: its chances"},
        {"emblemCompose", "58001/needNum", "0", R"(emblemCompose, row 58001, "needNum")"},
        {"soldier", "21000/tile", "[2,2]", R"(soldier, row 21000, "tile")"},
        {"soldier", "20002/dType", "6", R"(soldier, row 20002, "dType")"},
        {"soldier", "20001/item", "0", R"(soldier, row 20001, "item")"},
        {"soldier", "20002/growth/base_hp", "[1]", R"(soldier, row 20002, "growth")"},
        {"soldier", "20107/attack_area", "[0,0,2,2]", R"(soldier, row 20107, "attack_area")"},
        {"soldier", "20211", "null", R"(soldier, row 20001, "nation_contact": 130010)"},
        {"action", "20317", "null", "soldier, row 20317: has no row in action", "soldier"},
        {"heroVoice", "20005", "null", "soldier, row 20005: has no row in heroVoice", "soldier"},
        {"hero", "41001/hide", "0", R"(hero, row 41001, "item")"},
        {"skill", "31000/needName", "[]", R"(skill, row 31000, "needName")"},
        {"status", "63003/span", "[]", "status, "},
        {"armyGuide", "4/slevel", "{}", R"(armyGuide, row 4, "army")"},
        {"guide", "6/nextStep", "1", "guide, "},
        {"guide", "8/bid", R"(["10018_0","10118_1","10218_0"])", R"(guide, row 8, "bid": entry 2)"},
        {"guide", "7/type", "2", R"(guide, row 8, "step")"},
        {"task", "11004/info", R"("task_i_11001")", R"(task, row 11004, "info")"},
        {"seasonAwardHero", "2/40306", "[]", R"(seasonAwardHero, row 2, "40306")"},
        {"rewardTaskLevel", "3/weight_num1", "1", "rewardTaskLevel, row 3: its weights"},
        {"trainingCamp", "60/leave", "8", R"(trainingCamp, row 60, "leave")"},
        {"train", "7", "null", "train, row 8"},
    };
    const Files files({dataFolder(), {}, {}});
    for (const auto& c : cases) {
        // All cases run in one test, so this is what tells a failing one from the rest.
        CAPTURE(std::string(c.fault));
        const auto read = [&](std::string_view name) -> Result<std::string> {
            // The whole name must match: in a case for "item", the table "itemMake" still comes
            // unchanged.
            if (name != concat("configs/", c.table))
                return files.read(name);
            // Precondition: the file can be read, and it and the cell are valid JSON, as all three
            // results are dereferenced at once.
            return writeJson(changed(*parseJson(*files.read(name)), c.path, *parseJson(c.cell)));
        };
        // Folders are listed as they stand on disk, since a case changes contents and never adds
        // or removes a file.
        const DataCheck check({read, [&](std::string_view folder) { return files.list(folder); }});
        // New for each case, because checks append to it and the comparison below takes its first
        // entry.
        TableFaults faults;
        // Only the check of the judge runs, or of the changed table when there is none, so a fault
        // from another table can't stand in for the expected one. A name that fits no table type
        // leaves the list empty.
        for (const TableType& type : tableTypes())
            if (type.name == (c.judge ? c.judge : c.table))
                type.check(faults);
        // Ends the test before all()[0] would read from an empty list; the cases after this one
        // are then not tried.
        REQUIRE_FALSE(faults.all().empty());
        // Compares as many characters as the case gives: for "guide, " the first seven, whatever
        // follows. One change may cause several faults, and the expected one must be the first
        // that the check adds.
        CHECK(faults.all()[0].substr(0, std::string_view(c.fault).size()) == c.fault);
    }
}
