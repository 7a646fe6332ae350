/*
 * Loses the answers to purchases, items, renaming and friends' gifts, and checks that the record
 * still ends as the server has it. The expected numbers also show that a command was carried out
 * once, not twice and not left out.
 */
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_items.h"

#include "client/channel/rpc_account.h"
#include "client/channel/rpc_friends.h"
#include "client/channel/rpc_profile.h"
#include "client/channel/rpc_slaves.h"
#include "client/player/game_user.h"
#include "tests/game_fixture.h"

using namespace qv;
using namespace qv::RpcCode;

TEST_CASE_FIXTURE(GameFixture, "what a command has changed is known also when its answer is lost")
{
    // Each case names the command whose answer is lost, the call that sends it and the value
    // expected at the end. From 1000 coins a purchase of 100 must give 1100; 1200 would mean that
    // it was done twice. Likewise one of two items must remain.
    const struct {
        const char* command;
        std::function<void()> ask;
        const char* then;
    } cases[] = {
        {"ACT_BUY_COIN_CODE", [] { onRequestBuyCoinHandle(100, {}); }, "expect user coin 1100"},
        {"ACT_BUY_WOOD_CODE", [] { onRequestBuyMoodForSoldiersHandle(100, {}); }, "expect user wood 1100"},
        {"ACT_USE_ITEMS_BAG_CODE", [] { onRequestPackUseHandle(true, 50068, 1, {}); },
         "expect user items.50068 1"},
        {"ACT_USE_EXP_CARD_CODE", [] { onRequestPackUseHandle(false, 50077, 1, {}); },
         "expect user items.50077 1"},
        {"ACT_USE_HOURGLASS", [] { onUseHourglass(50000, {}); }, "expect user items.50000 1"},
        {"ACT_CHANGE_NAME_BATTLE", [] { onChangeNameClickHandle("Berta", {}); }, "expect user name Berta"},
    };
    for (const auto& one : cases) {
        CAPTURE(std::string(one.command));
        // The stock is set again for each case, so none depends on what the cases before it have
        // spent.
        play({R"(server {"set": {"coin": 1000, "wood": 1000, "credits": 9000, "items.50068": 2,
                                 "items.50077": 2, "items.50000": 2}})",
              concat(R"(server {"lose": ")", one.command, R"("})")});
        one.ask();
        play({"wait 37", one.then});
        // CHECK notes a mismatch and goes on, so the remaining commands are still tried.
        CHECK(driver.order("expect mirror")["ok"].toBool());
    }
}

TEST_CASE_FIXTURE(GameFixture, "a friend gives his chest and his soldiers once, also when the answer is lost")
{
    // Starts with one friend and no soldiers, so that any soldier found at the end must have come
    // from him.
    play({R"(server {"set": {"friends": [1020], "soldiers": {}}})"});
    int64_t soldier = 0;
    // Takes the id of the first soldier that the visited city offers; it stays 0 if the visit is
    // not answered, which the REQUIRE below catches.
    const auto seen = [&](const Value& cities) { soldier = cities[0]["beStolenSoldierList"][0][0].toInt(); };
    constexpr int visit = 1;
    RpcCode_getUsersInfo({"1020"}, visit, {.reply = withSession(seen)});
    play({"wait 0.3", R"(server {"lose": "ACT_FRIEND_BOX_CODE"})"});
    REQUIRE(soldier > 0);

    onFriendBoxCode("1020");
    play({"wait 37", "expect mirror"});
    // Exactly 1: the chest was counted although its answer was lost, and not counted again
    // afterwards.
    CHECK(ownPlayer().friendBoxData.cur_num == 1);
    play({R"(server {"lose": "ACT_STEAL_SOLDIER_CODE"})"});
    onStealSoldierCode("1020", soldier, {});
    play({"wait 37", "expect mirror"});
    CHECK(ownPlayer().getSoldierNum(soldier) > 0);
    CHECK(ownPlayer().steal_soldiers_population > 0);
}
