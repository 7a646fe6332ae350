/*
 * Drives the server's clock and the choice of language through the global functions, with the
 * device's clock, store and language set by hand.
 */
#include "client/runtime/session/globals.h"

#include "engine/store/key_value_store.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "the server's clock follows its answers, and the device's clock in between")
{
    startUp().PRODUCT_MODE = false; // no server to ask
    process.start();
    SET_SERVER_TIME("1000");
    wait(3);
    CHECK(SERVERTIME() == 1003);
    // 1003 + 500 away + 1 waited = 1504: the tick adds the distance on the device's clock.
    theClock().setDeviceTime(theClock().deviceTimeExact() + 500); // the application was away
    wait(1);
    CHECK(SERVERTIME() == 1504);
    // A step back is followed as well: 1504 - 60 + 1 = 1445.
    theClock().setDeviceTime(theClock().deviceTimeExact() - 60); // set back by the player
    wait(1);
    CHECK(SERVERTIME() == 1445);
    SET_SERVER_TIME({});
    CHECK(SERVERTIME() == 0);
    SET_SERVER_TIME(1e300);
    wait(2); // counts on without an overflow
}

TEST_CASE_FIXTURE(ProcessFixture, "the language is the player's choice, else the device's if it is on offer")
{
    auto& phone = static_cast<RecordingHost&>(theHost());
    const struct {
        const char* stored;
        const char* device;
        const char* expected;
    } cases[] = {
        {"", "tw", "tw"},   {"", "fr", "en"},   {"", "ar", "en"},
        {"cn", "en", "cn"}, {"ar", "en", "ar"}, {"../x", "cn", "cn"},
    };
    // "ar" counts when stored but not as the device's language; "../x" is no language, so the
    // device decides.
    for (const auto& each : cases) {
        CAPTURE(each.stored);
        CAPTURE(each.device);
        theStore().setText("default_lang", each.stored);
        phone.languageCode = each.device;
        // The choice is made when a session's tables are built, hence a new session for each case.
        process.renewSession();
        CHECK(LANGUAGE() == each.expected);
    }
    CHECK(LANG_PATH("logo") == "language/cn/logo");
}
