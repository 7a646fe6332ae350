/*
 * Checks both answers about the player against logins of different shape and age.
 */
#include "client/runtime/device/jni_util.h"

#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "whose play time is limited")
{
    // Numbers as text count too, and 18 is the first age without limits. An `auth` of 2 lifts the
    // limits, yet is not certified.
    const struct {
        const char *store, *login;
        bool limited, certified;
    } cases[] = {
        {"", "null", true, false},
        {"", "[1, 30]", true, false},
        {"", R"({"auth": 0, "age": 30})", true, false},
        {"", R"({"auth": 1, "age": 17})", true, true},
        {"", R"({"auth": "1", "age": "18"})", false, true},
        {"", R"({"auth": 2, "age": 30})", false, false},
        {"MI", "null", false, false},
    };
    for (const auto& each : cases) {
        CAPTURE(each.login);
        startUp().CHANNEL_ID = each.store;
        JniUtil::userData() = *parseJson(each.login);
        CHECK(IsAntiAddiction() == each.limited);
        CHECK(IsAnth() == each.certified);
    }
}
