/*
 * Checks the login of each store channel against a host that records the calls it gets and answers
 * them as the test decides. The first test compares the order of those calls at the first start
 * and after a restart, the second presses the login button while the automatic login is still
 * under way. The last one clears the cache after an update has replaced the login layout. All
 * build their run from the same options, which differ only in the channel.
 */
#include "app/driver/driver.h"
#include "app/game_run.h"
#include "client/runtime/start/restart.h"
#include "engine/host/recording_host.h"
#include "server/stand_in.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

Options buildOf(const char* store)
{
    Options options{.drive = true};
    options.phone = true;
    options.channel = store;
    return options;
}

} // namespace

TEST_CASE("each store's login opens once, and never before the agreement that it asks for")
{
    // The expected texts list the host calls in order, each followed by a space. "sdk" sets itself
    // up only at the first start, while "MI" and "UC" report the agreement again after a restart.
    // "YYB" calls nothing until its button is pressed.
    const struct {
        const char* channel;
        bool asksForAgreement;
        const char *atFirst, *afterRestart;
    } cases[] = {
        {"sdk", false, "initSDK showLogin ", "showLogin "},
        {"VIVO", false, "showLogin ", "showLogin "},
        {"HUAWEI", false, "showLogin ", "showLogin "},
        {"OPPO", true, "showLogin ", "showLogin "},
        {"MI", true, "onUserAgreed showLogin ", "onUserAgreed showLogin "},
        {"UC", true, "onUserAgreed showLogin ", "onUserAgreed showLogin "},
        {"YYB", false, "", ""},
    };
    for (const auto& each : cases) {
        CAPTURE(std::string(each.channel));
        GameRun run(buildOf(each.channel));
        Driver player(run);
        const auto play = [&](const char* order) {
            // A failed order ends the test here, since the later steps would start from the wrong
            // scene.
            REQUIRE_MESSAGE(player.order(order)["ok"].toBool(), std::string(order));
        };
        // An unchecked cast: it relies on the run having installed the recording host.
        auto& host = static_cast<RecordingHost&>(theHost());
        // Waits two seconds for calls that come by themselves, then takes the list and leaves an
        // empty one, so each question hears only of calls since the last.
        const auto called = [&] {
            play("wait 2");
            std::string methods;
            for (const RecordingHost::Call& call : std::exchange(host.calls, {}))
                methods += call.method + " ";
            return methods;
        };
        const Value signedIn = *parseJson(R"({"result": 1, "uid": 7, "token": "t"})");
        // The first answer to showLogin is 2 and not the 1 of a login, so the player stays on the
        // login scene and the restart can be watched from there.
        host.replies = {
            {"initSDK", signedIn}, {"onUserAgreed", signedIn}, {"showLogin", Value::map({{"result", 2}})}};

        play("until LoginScene");
        if (each.asksForAgreement) {
            // Nothing may reach the host before the agreement is given, not even the call that
            // reports it.
            CHECK(called() == "");
            play("tap btn_agree");
        }
        CHECK(called() == each.atFirst);

        reStartGame(false);
        // The old scene has to be gone first, or the next order would be content with it.
        play("gone LoginScene");
        play("until LoginScene");
        // The agreement button is not tapped again: a restart must remember the consent.
        CHECK(called() == each.afterRestart);

        // From now on the login succeeds, so one more press has to lead into the game.
        host.replies["showLogin"] = signedIn;
        if (std::string_view(each.channel) == "YYB") { // which has no command of its own
            play("tap btn_qq");
            CHECK(called() == "showLogin ");
        } else {
            play("tap btn_ios_login");
            play("until GuideWelcomeScene");
        }
    }
}

TEST_CASE("who presses the button before the automatic login is through is let in once")
{
    // The host has no answers prepared here, so its calls stay open until an order answers them.
    // For "sdk" a second answer of 0 follows the success, and still one login callback may be
    // sent. For "HUAWEI" the server's reply is delayed by 3 seconds and the test ends after 2,
    // while that reply is still due.
    const struct {
        const char* channel;
        std::initializer_list<const char*> orders;
    } cases[] = {
        {"sdk",
         {"wait 1", R"(host {"initSDK": {"result": 1}})", "wait 0.5", "tap btn_ios_login",
          R"(host {"showLogin": {"result": 1, "uid": 7, "token": "t"}})",
          R"(host {"showLogin": {"result": 0}})", "wait 2", "expect sent ACT_SDK_LOGIN_CALLBACK_CODE 1"}},
        {"HUAWEI",
         {"wait 0.3", R"(server {"delay": ["ACT_HUAWEI_LOGIN_CALLBACK_CODE", 3]})", "tap btn_ios_login",
          R"(host {"showLogin": {"result": 1, "uid": 7, "token": "t"}})", "wait 2"}},
        {"YYB",
         {"tap btn_qq", R"(host {"showLogin": {"result": 1, "uid": 7, "token": "t"}})", "wait 0.3",
          "expect text This version of the game cannot log you in."}},
    };
    for (const auto& each : cases) {
        CAPTURE(std::string(each.channel));
        GameRun run(buildOf(each.channel));
        Driver player(run);
        REQUIRE(player.order("until LoginScene")["ok"].toBool());
        for (const char* order : each.orders) {
            const Value answer = player.order(order);
            CHECK_MESSAGE(answer["ok"].toBool(), order, ": ", answer["error"].toText());
        }
        // No host call may be left without an answer; one would mean that the login had been
        // opened once too often.
        CHECK(player.order("host")["waiting"].empty());
    }
}

TEST_CASE("\"Clear cache\" also takes the layouts away that an update has brought")
{
    GameRun run(buildOf("sdk"));
    Driver player(run);
    // The layout of the update holds three buttons in one place and gives them no text. "Clear
    // cache" can therefore be found at the end only if the game's own layout is back.
    Value buttons = Value::list();
    for (const char* name : {"btn_user", "btn_ios_login", "btn_set"})
        buttons.push(Value::map({{"use", "button_blue"}, {"name", name}, {"at", Value::list({300, 300})}}));
    const Value files = Value::map(
        {{"layout/quorvale/login/Layer_Login_Store.json", writeJson(Value::map({{"children", buttons}}))}});
    // Ordered from the server before the first step, so the update is ready when the game starts.
    run.server()->order(Value::map({{"update", Value::map({{"version", "2.0.0"}, {"files", files}})}}));
    // The server's answer about the version is changed before the cache is cleared, so that the
    // restart does not fetch the same layout again.
    for (const char* order :
         {"until LoginScene", "wait 1", R"(host {"initSDK": {"result": 0}})",
          R"(server {"version": {"ret": 0}})", "tap btn_set", "until AlertYesNo", "wait 0.6", "tap btn_sure",
          "gone LoginScene", "until LoginScene", "expect text Clear cache"}) {
        const Value answer = player.order(order);
        CHECK_MESSAGE(answer["ok"].toBool(), order, ": ", answer["error"].toText());
    }
}
