/*
 * Sends armies, slots and maps keyed by text through the conversions and compares the results as
 * JSON, so that one table of texts covers lists, maps and nested entries. Small helpers parse what
 * the server would send, convert it and spell out the client's map.
 */
#include "client/runtime/values/army_data.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

// The text has to be valid JSON, as the result is used without a test.
Value json(const char* text) { return *parseJson(text); }

template <class Map>
std::string spelled(const Map& byNumber)
{
    // JSON keys are texts, so each number is written as one before it goes into the object.
    Value map = Value::map();
    for (const auto& [number, entry] : byNumber)
        map.set(std::to_string(number), entry);
    return writeJson(map);
}

// value() throws when nothing was sent, so the case of no army is checked on its own at the end.
std::string army(const char* sent) { return spelled(onDataHandle(json(sent)).value()); }
std::string slots(const char* sent) { return spelled(GlobalDefBuildData(json(sent))); }

} // namespace

TEST_CASE("armies between the server's form and the client's")
{
    const struct {
        const char* name;
        // The conversions run while the table is built, so an exception in one of them ends the
        // test before the first comparison.
        std::string got, wanted;
    } cases[] = {
        {"empty cells go", army(R"([0, 40001, 0, [], "0"])"), R"({"1":40001})"},
        {"a soldier of the guild", army("[[20001, 3]]"), R"({"0":[20001,3]})"},
        {"an empty army as a text", army(R"("")"), "{}"},
        {"cells are found by position alone", army(R"({"1": 40001})"), "{}"},

        {"gaps are filled", writeJson(checkList({{1, json("[20001, 3]")}, {3, 40001}})),
         "[0,[20001,3],0,40001]"},
        {"no army to send", writeJson(checkList({})), "[]"},

        {"slots count from 0", slots("[7, 0, 0, 0, 0, 0, 9]"),
         R"({"0":7,"1":0,"2":0,"3":0,"4":0,"5":0,"6":9})"},
        {"a building in slot 0", slots(R"({"0": 7, "3": 9})"), R"({"0":7,"3":9})"},
        {"a building in slot 8", slots(R"({"1": 7, "8": 9})"), R"({"1":7,"8":9})"},
        {"empty slots decide nothing", slots(R"({"2": 0, "8": 0})"), R"({"1":0,"7":0})"},
        {"no slots", slots("null"), "{}"},

        {"keys become numbers", spelled(checkDataHandle(json(R"({"10": 3, "9": 1})"))), R"({"9":1,"10":3})"},
        {"a text has no keys", spelled(checkDataHandle("")), "{}"},
    };
    for (const auto& each : cases) {
        CAPTURE(std::string(each.name));
        CHECK(each.got == each.wanted);
    }
    CHECK(!onDataHandle({}));
    // 81 units are one more than the grid has cells. The last is dropped on the way in, so 80 come
    // back.
    CHECK(checkList(onDataHandle(Value::list(Value::Items(81, 20001))).value()).size() == 80);
}
