/*
 * Checks that restarts leave nothing behind. The first test restarts twice and looks at the
 * session: its login, clock, listeners and services. The second plays a hundred rounds with
 * varying things left open, and compares a count of living objects after each round with the count
 * after the first.
 */
#include "client/runtime/start/restart.h"

#include "app/driver/driver.h"
#include "app/game_run.h"
#include "base/text.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/assets/skeleton.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "engine/census.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "restarts end at the login, with one clock and one of each service")
{
    startUp().PRODUCT_MODE = false; // no server to ask
    process.start();
    wait(0.1);
    int ticks = 0;
    // The listener is tied to the running scene, so it should go with that scene; the answer is
    // the number of services in the session.
    const auto listen = [&] {
        GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {getRunningScene(), [&] { ++ticks; }});
        return session().count();
    };
    const size_t services = listen();

    for (int i = 0; i < 2; ++i) {
        globals().AUTH_KEY = "key";
        SET_SERVER_TIME("1000");
        reStartGame();
        // Must be refused while the restart is under way, or the main scene would take the place
        // of the update scene.
        app()->enterQvMainScene(); // the answer to a login came in the same step
        // One step lets the update scene enter, which ends the old session; the application is not
        // made again until the hand-over.
        theEngine().step(0);
        CHECK(app() == nullptr);
        CHECK(AUTH_KEY().empty());
        wait(5); // the health notice
        REQUIRE(runningView());
        CHECK(runningView()->getName() == "LoginScene");
        // The old session was set to 1000, so a small time shows that the clock began anew.
        CHECK(SERVERTIME() < 10);
        CHECK(listen() == services);
        ticks = 0;
        wait(3);
        // One tick a second for 3 seconds; a clock or listener left over from the round before
        // would push the count higher.
        CHECK(ticks == 3);
    }
}

TEST_CASE("after 100 restarts as much is alive as after the first")
{
    GameRun run({.drive = true, .stepsPerSecond = 4}); // most of the time goes by before the health notice
    Driver player(run);
    const auto play = [&](std::initializer_list<const char*> orders) {
        for (const char* order : orders) {
            const Value answer = player.order(order);
            REQUIRE_MESSAGE(answer["ok"].toBool(), order, " ", answer["error"].toText());
        }
    };
    // Listeners are counted both as objects and in the register of GameEvent, so a leak in either
    // one shows.
    const auto census = [] {
        return concat("nodes ", Counted<Living::Node>::count(), ", listeners ",
                      Counted<Living::Listener>::count(), " and ", GameEvent::listenerCount(), ", timers ",
                      Counted<Living::Timer>::count(), " and ", Counted<Living::Action>::count(),
                      ", textures ", Counted<Living::Texture>::count(), ", services ", session().count());
    };
    play({"until btn_login", "tap bg_login/btn_register", "wait 1", "tap bg_register/account_box",
          "type Lena", "key enter", "type open sesame", "key enter", "wait 1"});

    std::string afterFirst;
    for (int round = 0; round < 100; ++round) {
        CAPTURE(round);
        play({R"(server {"login": {"have_role": 1}})"});
        // Holds for 0, 11, 22 and so on to 99, ten rounds in all; the others restart from the
        // login page.
        const bool logsIn = round % 11 == 0; // the first and the last among them
        if (logsIn) {
            play({"tap btn_login", "until GameWorldController"});
            runningView()->addToPopList(Skeleton_getAvatar("Soldier001"));
            play({R"(server {"delay": [5008, 2]})", "pause 10", "wait 0.5"}); // its answer comes too late
        }
        // Leaves a dialog with a running timeout and a toast behind, so that the restart has to
        // clear them too.
        if (round % 3 == 0) {
            AlertYesNo::create({.msg = "Open"})->onSetTimeOutHandle(60, {});
            TipLayer::play("A toast");
            play({"key back"});
        }
        // In rounds 11, 33, 55, 77 and 99 a long pause has to bring the game back to the login by
        // itself, without reStartGame().
        if (logsIn && round % 2 == 1)
            play({"pause 301"});
        else
            reStartGame();
        // The census is taken at the same point of each round, with the old pages gone and the
        // login shown again.
        play({"gone ttf_login_name", "gone MainScene", "until btn_login", "wait 0.5"});
        // The measure is taken after one full round, so what is loaded once and kept does not
        // count as a leak.
        if (round == 0)
            afterFirst = census();
        REQUIRE(census() == afterFirst);
    }
    CHECK(takeLoggedErrors() == std::vector<std::string>{});
}
