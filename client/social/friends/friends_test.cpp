#include "client/channel/codec/command_codes.h"
#include "client/player/game_user.h"
#include "tests/game_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(GameFixture, "who is asked leaves the list, and may become a friend after a while")
{
    play({"open friends_recommended", "until btn_add"});
    const size_t before = ownPlayer().getFriends().size();
    for (int i = 0; i < 4; ++i)
        play({"tap btn_add", "wait 0.5"});
    CHECK(sent(ACT_SOCIAL_APPLY_FRIEND_CODE).size() == 4);
    play({"wait 320"});
    CHECK(ownPlayer().getFriends().size() > before);
}

TEST_CASE_FIXTURE(GameFixture, "requests are accepted and refused, and each list follows")
{
    play({"open friends_requests", "until btn_sure"});
    const size_t before = ownPlayer().getFriends().size();
    play({"tap btn_sure", "wait 0.5", "tap btn_refuse_all", "until AlertYesNo", "tap btn_sure", "wait 0.5"});
    CHECK(count("btn_refuse_all") == 0);
    CHECK(ownPlayer().getNewfriendSign() == 0);
    CHECK(textOf("ttf_count") == concat(before + 1, "/", ownPlayer().getFriendMaxNum()));
    play({"tap btn_1", "wait 0.2"});
    CHECK(count("btn_visit") >= 4);
}

TEST_CASE_FIXTURE(GameFixture, "the chests of friends are opened once a day")
{
    play({"open friends", "until btn_visit"});
    CHECK(count("mark_chest") > 0);
    play({"tap btn_collect", "wait 1"});
    CHECK(ownPlayer().friendBoxData.left() == 0);
    CHECK(sent(ACT_FRIEND_BOX_CODE).size() == 1);
}

TEST_CASE_FIXTURE(GameFixture, "a friend who was never seen shows no time")
{
    play({"player new", R"(server {"set": {"secret.seen": 0}})"});
    const std::string friends = concat(R"(server {"set": {"friends": [)", UID(), "]}}");
    play({"player grown", friends, "player again", "open friends", "until btn_visit"});
    CHECK(count("btn_visit") == 1);
    CHECK(textOf("ttf_online") == "");
}
