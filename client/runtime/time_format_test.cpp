/*
 * Checks durations in the long and the short form, and that a server time gives the same text on
 * either side of now.
 */
#include "client/runtime/time_format.h"

#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "durations in the largest fitting units, without those of 0")
{
    // 90061 is 86400 + 3600 + 60 + 1, so its last second falls outside the three units.
    const struct {
        int64_t seconds;
        const char* text;
        const char* shortForm;
    } cases[] = {
        {-5, "", ""},        {59, "59s", "59s"},           {3600, "1h", "1h"}, {3661, "1h 1m 1s", "1h 1m"},
        {86400, "1d", "1d"}, {90061, "1d 1h 1m", "1d 1h"},
    };
    for (const auto& each : cases) {
        CAPTURE(each.seconds);
        CHECK(GlobalTimeFormat(each.seconds, {.isDuration = true}) == each.text);
        CHECK(GlobalTimeFormat(each.seconds, {.shortForm = true, .isDuration = true}) == each.shortForm);
    }
    // With the clock at 1000, both 940 and 1060 lie 60 seconds away.
    SET_SERVER_TIME(1000);
    CHECK(GlobalTimeFormat(940) == "1m"); // before or after now
    CHECK(GlobalTimeFormat(1060) == "1m");
}
