/*
 * Checks that repeated restarts land in the login scene without doubling clocks or services, and
 * that a reported cut-out is turned from device pixels into design units.
 */
#include "client/runtime/restart.h"

#include "client/runtime/scene_base.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "restarts end at the login, with one clock and one of each service")
{
    startUp().PRODUCT_MODE = false; // no server to ask
    process.start();
    wait(0.1);
    int ticks = 0;
    const auto listen = [&] {
        GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, [&](const Event&) { ++ticks; });
        return session().count();
    };
    const size_t services = listen();

    for (int i = 0; i < 2; ++i) {
        globals().AUTH_KEY = "key";
        // A stale time that the restart must drop; SERVERTIME() below 10 shows afterwards that the
        // clock began anew.
        SET_SERVER_TIME("1000");
        reStartGame();
        app()->enterQvMainScene(); // the answer to a login came in the same step
        theEngine().step(0);
        CHECK(app() == nullptr);
        CHECK(AUTH_KEY().empty());
        wait(5); // the health notice
        REQUIRE(runningView());
        CHECK(runningView()->getName() == "LoginScene");
        CHECK(SERVERTIME() < 10);
        CHECK(listen() == services);
        ticks = 0;
        wait(3);
        // A second clock, or a listener that outlived the restart, would push this above one tick
        // a second.
        CHECK(ticks == 3);
    }
}

TEST_CASE_FIXTURE(ProcessFixture, "how wide the display's cut-out is")
{
    theStage().setFrameSize({2340, 1080});
    auto& phone = static_cast<RecordingHost&>(theHost());
    // The frame is 2340 wide, so 88 pixels become 88 * 1280 / 2340, about 48.1 units. The ios row
    // expects the left 44 although the right reports 88.
    const struct {
        const char* platform;
        Value report; // pixels of the device
        float width;  // design units
    } cases[] = {
        {"android", {}, 0},
        {"android", Value::map({{"left", 0}, {"right", 88}}), 88 * 1280 / 2340.f},
        {"ios", Value::map({{"left", 44}, {"right", 88}}), 44 * 1280 / 2340.f},
        {"windows", {}, 50 * 1280 / 2340.f},
    };
    for (const auto& each : cases) {
        phone.platformName = each.platform;
        phone.cutoutReport = each.report;
        GlobalCheckLiuHai();
        CHECK(GlobalLiuHaiW() == doctest::Approx(each.width));
    }
}
