/*
 * Pins down how the text getters differ on missing keys, on markers and on untranslated English.
 * Texts come from a fixture, so no real language file decides the outcome. The marker cases run as
 * a table of getter, text, parameters and expected result, each with a fixture of its own.
 */
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "tests/tables_fixture.h"

#include <doctest/doctest.h>

using namespace qv;
using namespace qv::ConfigHelp;

TEST_CASE("texts are found by number or name, and a missing key shows in the way its callers expect")
{
    const TablesFixture texts(
        {}, Value::map({{"1103", "Register succeeded!"}, {"item_50017", "Axe"}, {"7", "城"}}));
    CHECK(getTipStr(1103) == "Register succeeded!");
    CHECK(getTipStr("1103") == "Register succeeded!");
    CHECK(getTipStr("none") == "");
    CHECK(getTipStr(7) == "7城");
    // The same text now comes without its key in front, as only English marks untranslated texts.
    // The getters called below don't look at the language.
    tables().setLanguage("ar");
    CHECK(getTipStr(7) == "城");

    CHECK(getConfigText("item_50017") == "Axe");
    CHECK(getConfigText("item_1") == "item_1");
    // 1103 has a text here, yet a numeric key comes back as itself.
    CHECK(getConfigText(1103) == "1103");
    CHECK(getConfigText() == "");
    CHECK(getLangStr("none", Value::map()) == "none");
    CHECK(getAssistMsgStr(99) == "99");
    CHECK(getCurSkillLangStr("none") == "none");
}

TEST_CASE("markers are filled")
{
    const Value one = Value::map({{"value1", 5}});
    const Value both = Value::map({{"value1", 5}, {"value2", "7%"}});
    // Each value looks like a marker or the name of one, so a second search of the result would
    // change it.
    const Value tricky = Value::map({{"value1", "#value2#"}, {"value2", "value1"}});
    const char* pattern = "a #value1#, #value2#";
    const char* skill = "Learn [color=ffffff]Fire #value1#[/color] now [x]";
    struct {
        // A pointer carries no default arguments, so params is passed in each call.
        std::string (*function)(const Value&, const Value&);
        const char* text;
        Value params;
        const char* expected;
    } cases[] = {
        {getLangStr, pattern, {}, "a #value1#, #value2#"},
        {getLangStr, pattern, both, "a 5, 7%"},
        {getLangStr, pattern, one, "a 5, value2"},
        {getLangStr, pattern, tricky, "a #value2#, value1"}, // values are not searched again
        {getAssistMsgStr, pattern, {}, "a #value1#, #value2#"},
        {getAssistMsgStr, pattern, both, "a 5, 7"},
        {getAssistMsgStr, pattern, one, "a 5, #value2#"},
        {getAssistMsgStr, pattern, tricky, "a #value2#, value1"},
        {getAssistMsgStr, "no. #1 #value1#", one, "no. #1 5"},
        {getCurSkillLangStr, skill, one, "[color=5c361e]Fire 5[/color] now [x]"},
        {getCurSkillLangStr, "no bracket", one, ""},
    };
    for (const auto& c : cases) {
        CAPTURE(c.text);
        CAPTURE(c.expected);
        // Made anew for each case, with its text under the one key that the call asks for.
        const TablesFixture texts({}, Value::map({{"key", c.text}}));
        CHECK(c.function("key", c.params) == c.expected);
    }
}

TEST_CASE("English texts are told from untranslated ones")
{
    // The letters beyond ASCII here take two bytes in UTF-8 and must pass.
    CHECK_FALSE(checkEnText("Español, العربية, Ελληνικά"));
    // The full-width colon is U+FF1A, three bytes, though the word before it is plain English.
    CHECK(checkEnText("Name："));
    // Four bytes, the longest form.
    CHECK(checkEnText("😀"));
    CHECK_FALSE(checkEnText(""));
}
