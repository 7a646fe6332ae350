/*
 * Plays the bounties through the game's screens against a server whose state is set by hand. The
 * first two tests open dialogs by their sample names, so the tasks defined there decide what is
 * expected; the last one lets the player come back to a changed state.
 */
#include "client/channel/rpc_account.h"
#include "client/modes/models/reward_offer_model.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"
#include "tests/game_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(GameFixture, "a fallen hero is revived from the card of a bounty, and can go then")
{
    // Looked up afresh on each call, so that the checks see the hero as he is after the server's
    // answers.
    const auto heroOfAltar = [] { return ownPlayer().getBuildByType("hero").at(0)->getHero(); };
    // The hero is down for another 600 seconds, and there are none of item 50003.
    play({concat(R"(server {"set": {"items.50003": 0, "heroes": [{"hid": )", heroOfAltar()->getId(),
                 R"(, "level": 30, "state": 0, "bid": ")", heroOfAltar()->getBid().text(),
                 R"(", "end_time": )", SERVERTIME() + 600, "}]}}")});
    RpcCode::getUsersInfo(false);
    play({"wait 0.3", "open bounty_heroes", "wait 1", R"(tap "Revive")", "wait 0.5", "tap btn_sure",
          R"(gone "Revive" 2)", "wait 0.5"});
    CHECK(heroOfAltar()->checkIsLive());
    // The bounty needs two heroes, so two places are empty; choosing the revived one leaves one.
    CHECK(count("img_add") == 2);
    play({"tap 676 474", "wait 0.5"});
    CHECK(count("img_add") == 1);
}

TEST_CASE_FIXTURE(GameFixture, "nobody is chosen for a bounty that a new day has taken off the board")
{
    play({"open bounty_soldiers", "wait 2"});
    CHECK(count("RewardOfferSelectView") == 1);
    // The board is emptied behind the open dialog, which has to notice this by itself.
    RewardOfferModel::getInstance().setTaskInfo(Value::map());
    play({"gone RewardOfferSelectView 2", "expect text no longer on the board"});
}

TEST_CASE_FIXTURE(GameFixture, "who comes back sees in the city that a bounty was finished meanwhile")
{
    // One of the two tasks is in state 2, hence the "1" below. The reset time lies far ahead, so
    // that the day does not end first.
    play({R"(server {"set": {"secret.bounties.resetTime": 9999999999, "secret.bounties.tasks": {
              "1": {"quality": 5, "task_type": 2, "task_state": 2}, "2": {"quality": 5, "task_type": 2}}}})",
          "player again", "until btn_battle/tip_num"});
    CHECK(textOf("btn_battle/tip_num/ttf") == "1");
}
