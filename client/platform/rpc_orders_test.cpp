/*
 * Plays the server by hand against the claims: wait() moves time on, happened() yields and clears
 * what was recorded, and reply() answers the request. The waits follow the claims' own rhythm of
 * 1, 2 and 3 s and then 60 s, so a change there must be carried over here.
 */
#include "client/platform/rpc_orders.h"

#include "client/channel/codec/command_codes.h"
#include "client/platform/open_orders.h"
#include "engine/store/key_value_store.h"
#include "tests/navigation_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(NavigationFixture, "a paid order is claimed until the server has it, in any scene")
{
    const std::string claim = concat("send(", ACT_SHOP_BUY_PAY_REWARD_CODE, R"(,{"transaction":"T1"}))");
    // Entering a scene may leave records of its own; happened() throws them away, so that the next
    // check sees the request alone.
    const auto changeScene = [this] {
        app()->enterScene([] { return create<SceneBase>(); });
        happened();
    };
    RpcCode::rewardShopItem("T1");
    changeScene();
    wait(1);
    CHECK(happened() == claim);
    reply(R"({"ret": 0})"); // the store has not told yet
    changeScene();
    wait(2);
    CHECK(happened() == claim);
    reply(R"({"ret": 1, "worker_line_num": 4})");
    CHECK(ownPlayer().getWorkerLineNum() == 4);
    // Longer than the 3 s that a third try would wait.
    wait(4);
    CHECK(happened() == "");
}

TEST_CASE_FIXTURE(NavigationFixture, "a payment that the store confirms late is delivered while he plays")
{
    const auto storeIsSilent = [this](double pause) {
        wait(pause);
        CHECK(happened() != "");
        reply(R"({"ret": 0})");
    };
    RpcCode::rewardShopItem("T1");
    for (const double pause : {1, 2, 3})
        storeIsSilent(pause);
    RpcCode::claimOpenOrders(); // he comes back to the city: that asks no oftener
    for (const double pause : {1, 2, 3})
        storeIsSilent(pause);
    happened();
    storeIsSilent(60);
    wait(10);
    CHECK(happened() == "");
    // 10 and 53 s make 63, just past the pause of 60.
    wait(53);
    CHECK(happened() != "");
    reply(R"({"ret": 1, "worker_line_num": 4})");
    CHECK(ownPlayer().getWorkerLineNum() == 4);
    // More than two pauses, so a claim still alive would have asked again.
    wait(130);
    CHECK(happened() == "");
}

TEST_CASE_FIXTURE(NavigationFixture,
                  "a paid order is forgotten only when it is delivered, unknown, or not paid after a week")
{
    constexpr int64_t week = 7 * 86400;
    const struct {
        const char* answer;
        bool staysOpen, staysOpenAfterAWeek;
    } cases[] = {{R"({"errorCode": "fcec0300"})", true, true},
                 {R"({"errorCode": "fcec0101"})", true, false},
                 {R"("fcec0101")", true, false},
                 {"true", true, false},
                 {R"({"ret": 0})", true, false},
                 {R"({"errorCode": "fcec0370"})", false, false},
                 {R"({"ret": 1})", false, false}};
    // A minute to each side of a week leaves room for the second that passes before the answer.
    for (const auto& each : cases)
        for (const int64_t age : {week - 60, week + 60}) {
            CAPTURE(std::string(each.answer));
            CAPTURE(age);
            // Each round needs an order of its own, for the claims remember what was delivered and
            // would not ask for it again.
            const Value id = concat(age, each.answer);
            theStore().setText(concat("open orders of ", UID()),
                               writeJson(Value::list({Value::list({id, SERVERTIME() - age})})));
            RpcCode::claimOpenOrders();
            CHECK(OpenOrders::has(id)); // however old it is: the server has not been asked
            wait(1);
            CHECK(happened() != "");
            reply(each.answer);
            CHECK(OpenOrders::has(id) == (age < week ? each.staysOpen : each.staysOpenAfterAWeek));
            // With the order forgotten, the next try finds it closed and ends without a request,
            // so nothing is carried into the next round.
            OpenOrders::forget(id);
            wait(4);
            CHECK(happened() == "");
        }
}

TEST_CASE_FIXTURE(NavigationFixture, "an order is delivered once, however often the store tells of it")
{
    RpcCode::rewardShopItem("T1");
    wait(1);
    CHECK(happened() != "");
    // The first request is still unanswered, so this adds no second one.
    RpcCode::rewardShopItem("T1");
    RpcCode::claimOpenOrders();
    wait(2);
    CHECK(happened() == "");
    reply(R"({"ret": 1, "awards": {"credits": 60}})");
    RpcCode::rewardShopItem("T1");
    wait(4);
    CHECK(happened() == "");
    CHECK(shown("rewards").size() == 1);
    CHECK(OpenOrders::all().empty());
}
