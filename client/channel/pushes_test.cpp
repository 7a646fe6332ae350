/*
 * Sends pushes over the test server's socket and checks the events they raise and the commands
 * they cause. The first test takes every push along three ways, alone and in both kinds of batch,
 * and expects the same result from each. The second fixes the order between data callbacks, the
 * events these raise, and the views' events.
 */
#include "client/channel/codec/command_codes.h"
#include "tests/socket_fixture.h"

using namespace qv;
using namespace GameEvent;

TEST_CASE_FIXTURE(SocketFixture, "pushes raise their events and ask for what has changed")
{
    accept();
    listen({EVENT_CHANGE_FRIEND, EVENT_TO_REFRESH_TIME, EVENT_TASK_CHANGE, EVENT_UPDATE_NEW_SIGN,
            EVENT_KICKED_OUT_OF_THE_COUNTRY, EVENT_COUNTRY_SOCKET_CLOSE_COUNTRY_LAYER,
            GAME_QV_SERVER_TO_CLIENT_SEASON_REFRESH, EVENT_SEASON_CHANGE_AWARD, "SOCKET_ID_20",
            "SOCKET_ID_22"});
    // A refreshType of 0 means that no command may leave. Events are written with their data and a
    // space after each.
    const struct {
        int id;
        const char* data;
        int refreshType;
        std::string events;
    } cases[] = {
        {2, "0", 0, ""},
        {2, "[0]", 0, ""},
        {2, "[3]", 3, ""},
        {2, "6", 6, concat(GAME_QV_SERVER_TO_CLIENT_SEASON_REFRESH, " ", EVENT_SEASON_CHANGE_AWARD, " ")},
        {8, "1", 1, ""},
        {8, "4", 4, concat(EVENT_CHANGE_FRIEND, R"({"data_":4} )")},
        {14, "[3]", 0, concat(EVENT_TASK_CHANGE, R"({"data_":[3]} )")},
        {20, R"({"msg":"hi"})", 0, R"(SOCKET_ID_20{"data":{"msg":"hi"}} )"},
        {22, "[5,2]", 0, R"(SOCKET_ID_22{"data":[5,2]} )"},
        {26, "{}", 0, concat(EVENT_UPDATE_NEW_SIGN, R"({"data_":{}} )")},
        {30, "9", 0,
         concat(EVENT_KICKED_OUT_OF_THE_COUNTRY, " ", EVENT_COUNTRY_SOCKET_CLOSE_COUNTRY_LAYER,
                R"({"data_":9} )")},
        {34, "{}", 8, concat(EVENT_TO_REFRESH_TIME, R"({"isToTime":true} )")},
    };
    for (const auto& each : cases)
        for (const int road : {each.id, PushId::batch, PushId::together}) {
            CAPTURE(concat(each.id, " ", each.data, " by ", road));
            push(road, road == each.id ? each.data : concat("[[", each.id, ",", each.data, "]]"));
            run(0.2);
            // For push 8 with data 4 this is the refresh command with {"type":4}.
            const std::string refresh =
                concat(ACT_REQUEST_UPDATE_USERDATA_CODE, R"({"type":)", each.refreshType, "}");
            CHECK(takeCommands() == (each.refreshType ? refresh : ""));
            // Emptying the log while reading it keeps one case's events out of the next.
            CHECK(std::exchange(log, {}) == each.events);
        }
}

TEST_CASE_FIXTURE(SocketFixture, "screens hear of a push when its data is stored")
{
    accept();
    listen({"stored", EVENT_UPDATE_NEW_SIGN});
    // Raises its event before it writes to the log, yet the log is expected to begin with
    // "storing": events raised inside a data callback reach their listeners after it has finished.
    const auto store = [this] {
        dispatchEvent("stored");
        log += "storing ";
    };
    socketModel().registerDataCallback(PushId::newSigns, withSession(store));
    push(PushId::newSigns, "1");
    run(0.2);
    CHECK(log == concat("storing stored ", EVENT_UPDATE_NEW_SIGN, R"({"data_":1} )"));
}
