/*
 * Plays the way from the login scene to the city as a player would, with text orders to a driver
 * on a complete game run. The first test follows one password through registration and login and
 * compares the plain key-value store with the credential store at each stage. The second goes the
 * same way once per language and demands that nothing was logged as an error. An order that fails
 * is reported with its own text and error, and the run goes on to the next.
 */
#include "app/driver/driver.h"
#include "app/game_run.h"
#include "base/log.h"
#include "base/text.h"
#include "engine/store/credential_store.h"
#include "engine/store/key_value_store.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE("passwords are kept in the safe place alone, and only after a login")
{
    GameRun run({.drive = true});
    Driver player(run);
    // An account and its password lie in the plain store before the first order runs, so the game
    // finds them at its start and has to move the password.
    theStore().setText("openid", "Lena");
    theStore().setText("password", "from an earlier version");
    const auto play = [&](std::initializer_list<const char*> orders) {
        for (const char* order : orders) {
            const Value answer = player.order(order);
            CHECK_MESSAGE(answer["ok"].toBool(), order, " ", answer["error"].toText());
        }
    };
    // Gives an empty text when the read hands over no password, so `empty()` below means that
    // nothing is kept for the account.
    const auto kept = [](const char* account) {
        std::string password;
        theCredentials().read(account, [&](const std::string& found) { password = found; });
        return password;
    };
    play({"until btn_login", R"(server {"login": {"have_role": 1}})"});
    CHECK(kept("Lena") == "from an earlier version");
    CHECK_FALSE(theStore().has("password"));

    play({"tap bg_login/btn_register", "wait 1", "tap bg_register/account_box", "type Omar", "key enter",
          "type open sesame", "key enter", "until \"Register succeeded!\""});
    // Registering alone keeps nothing: Omar's password may appear only once the login after it has
    // succeeded.
    CHECK(kept("Omar").empty());
    play({"wait 1", "tap btn_login", "until GameWorldController", "gone LoadingView"});
    CHECK(theStore().text("openid") == "Omar");
    CHECK(kept("Omar") == "open sesame");
    CHECK_FALSE(theStore().has("password"));
}

TEST_CASE("the road from the start to the city lacks nothing in any language")
{
    const std::pair<const char*, const char*> players[] = {
        {"en", "Aldermoor"}, {"cn", "霜叶城主"}, {"tw", "霜葉城主"}, {"ar", "أمير Quorvale 25"}};
    for (const auto& [language, name] : players) {
        CAPTURE(language);
        // Each language gets a run of its own, so no account or setting of the one before helps it
        // along.
        GameRun run({.drive = true, .language = language});
        Driver player(run);
        player.order(R"(server {"login": {"have_role": 1}})");
        for (const std::string& order :
             {std::string("until btn_login"), std::string("tap bg_login/btn_register"), std::string("wait 1"),
              std::string("tap bg_register/account_box"), concat("type ", name), std::string("key enter"),
              std::string("type open sesame"), std::string("key enter"), std::string("wait 1"),
              std::string("tap btn_login"), std::string("until GameWorldController"),
              std::string("gone LoadingView"), concat("expect user name \"", name, "\"")}) {
            const Value answer = player.order(order);
            CHECK_MESSAGE(answer["ok"].toBool(), order, " ", answer["error"].toText());
        }
        // Every order can succeed although something was missing on the way, so the log has to be
        // empty as well.
        CHECK(takeLoggedErrors() == std::vector<std::string>{});
    }
}
