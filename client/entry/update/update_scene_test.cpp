#include "app/driver/driver.h"
#include "app/game_run.h"
#include "base/log.h"
#include "server/stand_in.h"
#include "tests/temp_folder.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE("a broken hot update is mended by the next one")
{
    const TempFolder device;
    // Each call is a new run on the same folder, so the files of one update are still there at the
    // next start.
    const auto start = [&device](const char* update) {
        GameRun run({.drive = true, .home = device.path()});
        Driver player(run);
        player.order(std::string("server ") + update);
        CHECK(player.order("until btn_login")["ok"].toBool());
        return takeLoggedErrors().size();
    };
    // No errors yet: the main view was built before the broken files arrived. They show at the
    // second start, which still gets its update through.
    CHECK(start(R"({"update": {"version": "2.0.0", "files": {
        "layout/quorvale/update/Layer_Update_View.json": "{", "configs/system.json": "{}"}}})") == 0);
    CHECK(start(R"({"update": {"version": "3.0.0", "files": {}}})") > 0);
    CHECK(start(R"({"version": {"ret": 0}})") == 0);
}

TEST_CASE("the log server hears of the start and the end of an update")
{
    GameRun run({.drive = true});
    Driver player(run);
    player.order(R"(server {"update": {"version": "2.0.0", "files": {}}})");
    CHECK(player.order("until btn_login")["ok"].toBool());
    run.wait(0.1);
    const auto& logs = run.server()->logs();
    // REQUIRE ends the case here, before an entry that is not there would be read.
    REQUIRE(logs.size() == 2);
    CHECK(logs[0]["data"] == *parseJson(R"({"event_type": "start", "before_version": "1.0.0",
        "after_version": "", "imei": "", "interval": 0})"));
    CHECK(logs[1]["data"] == *parseJson(R"({"event_type": "end", "before_version": "1.0.0",
        "after_version": "2.0.0", "imei": "", "interval": 0})"));
}
