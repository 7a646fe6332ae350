/*
 * Checks the lookup of stored robot names against damaged and sound store contents, and the making
 * of new ones.
 */
#include "client/runtime/values/robot_names.h"

#include "base/text.h"
#include "engine/store/key_value_store.h"
#include "tests/process_fixture.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "a robot has the name that a battle gave it")
{
    // The last of these is sound JSON but names only 813, so 812 must get the common text too.
    for (const char* damaged : {"", "[]", "{", R"({"813":"Ann"})"}) {
        theStore().setText("matchine_name", damaged);
        CHECK(ConfigHelp::getNPCName(812) == ConfigHelp::getNPCName("none"));
    }
    const std::string name = ConfigHelp::getMatchineName();
    CHECK(codePoints(name).size() == 3);
    CHECK(ConfigHelp::getMatchineName() != name);
    theStore().setText("matchine_name", writeJson(Value::map({{"812", name}})));
    CHECK(ConfigHelp::getNPCName(812) == name);
    // Ids are looked up as text, so number and text find the same entry.
    CHECK(ConfigHelp::getNPCName("812") == name);
}
