#include "client/platform/rpc_orders.h"

#include "client/channel/codec/command_codes.h"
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
