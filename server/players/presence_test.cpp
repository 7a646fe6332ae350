/*
 * Moves the fixture's clock and sends plain commands to see that days and playing time are counted
 * without a login. The fixture starts at the beginning of a day, so that hours of play stay within
 * it.
 */
#include "base/time_spans.h"
#include "client/channel/codec/socket_ids.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;

namespace
{

struct PresenceFixture : ServerFixture {
    PresenceFixture() { wait(day - clock.deviceTime() % day); }

    /// Sends something every ten minutes. Answers the notices that the server has pushed.
    std::vector<int64_t> play(int64_t seconds)
    {
        std::vector<int64_t> notices;
        // Ten minutes is below the longest pause that still counts as playing, so each round adds
        // in full.
        for (; seconds > 0; seconds -= 10 * minute) {
            for (const Outgoing& push : wait(10 * minute))
                if (push.id == PushId::onlineTime)
                    notices.push_back(push.data[1].toInt());
            ask(ACT_REFRESH_SERVER_TIME);
        }
        return notices;
    }
    int64_t toldAtLogin()
    {
        const Value record = ask(ACT_GET_USER_INFO_CODE, R"({"userId": ["100001"], "type": 0})")[0];
        return record["anti_addiction"]["total_online_time"].toInt();
    }
};

} // namespace

TEST_CASE_FIXTURE(PresenceFixture, "a day counts on which he plays on, without a login")
{
    ask(ACT_REFRESH_SERVER_TIME);
    const int64_t days = number("con_login_num");
    wait(day);
    ask(ACT_REFRESH_SERVER_TIME);
    CHECK(number("con_login_num") == days + 1);
    // A day left out breaks the row, and the count begins again at 1.
    wait(2 * day);
    ask(ACT_REFRESH_SERVER_TIME);
    CHECK(number("con_login_num") == 1);
}

TEST_CASE_FIXTURE(PresenceFixture, "the time played in a day is counted, and long play brings a notice")
{
    ask(ACT_REFRESH_SERVER_TIME);
    // Three hours exactly do not exceed the first limit.
    CHECK(play(3 * hour).empty());
    wait(4 * hour); // he has left
    CHECK(toldAtLogin() == 3 * hour);
    // The sum goes on from three hours: the first command passes that limit, and a later one
    // passes five hours. Each notice comes once.
    CHECK(play(3 * hour) == std::vector<int64_t>{1, 2});
    wait(day);
    CHECK(toldAtLogin() == 0);
}
