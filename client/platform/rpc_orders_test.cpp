#include "client/platform/rpc_orders.h"

#include "client/channel/codec/command_codes.h"
#include "client/platform/open_orders.h"
#include "tests/navigation_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(NavigationFixture, "a paid order is claimed until the server has it, in any scene")
{
    const std::string claim = concat("send(", ACT_SHOP_BUY_PAY_REWARD_CODE, R"(,{"transaction":"T1"}))");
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
    wait(53);
    CHECK(happened() != "");
    reply(R"({"ret": 1, "worker_line_num": 4})");
    CHECK(ownPlayer().getWorkerLineNum() == 4);
    wait(130);
    CHECK(happened() == "");
}

TEST_CASE_FIXTURE(NavigationFixture,
                  "a paid order is forgotten only when it is delivered, unknown, or a week old")
{
    const auto isClaimedNextTime = [this] {
        happened();
        RpcCode::claimOpenOrders();
        wait(1);
        return !happened().empty();
    };
    const struct {
        const char* answer;
        bool isOpen;
    } cases[] = {{R"({"errorCode": "fcec0300"})", true},
                 {R"({"errorCode": "fcec0370"})", false},
                 {R"({"ret": 1})", false}};
    for (const auto& each : cases) {
        CAPTURE(each.answer);
        RpcCode::rewardShopItem("T1");
        for (const double pause : {1, 2, 3}) {
            wait(pause);
            if (!happened().empty())
                reply(each.answer);
        }
        CHECK(isClaimedNextTime() == each.isOpen);
        if (each.isOpen)
            reply(R"({"ret": 1})");
    }
    OpenOrders::remember("T2");
    SET_SERVER_TIME(SERVERTIME() + 8 * 86400);
    CHECK_FALSE(isClaimedNextTime());
}
