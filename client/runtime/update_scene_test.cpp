/*
 * Starts the program three times on one device folder, to check that an update with a broken file
 * can be followed by another one and leaves no errors behind.
 */
#include "app/driver/driver.h"
#include "app/game_run.h"
#include "base/log.h"
#include "tests/temp_folder.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE("a broken hot update is mended by the next one")
{
    const TempFolder device;
    // Each call is a new run on the same folder, so what one update stored is there for the next.
    // It returns the number of errors logged.
    const auto start = [&device](const char* update) {
        GameRun run({.drive = true, .home = device.path()});
        Driver player(run);
        player.order(std::string("server ") + update);
        CHECK(player.order("until btn_login")["ok"].toBool());
        return takeLoggedErrors().size();
    };
    CHECK(start(R"({"update": {"version": "2.0.0", "files": {
        "layout/quorvale/update/Layer_Update_View.json": "{", "configs/system.json": "{}"}}})") == 0);
    // The errors show up one start later, yet the login button still appears.
    CHECK(start(R"({"update": {"version": "3.0.0", "files": {}}})") > 0);
    CHECK(start(R"({"version": {"ret": 0}})") == 0);
}
