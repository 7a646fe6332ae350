/*
 * Plays one player who asks for friends, opens their chests, steals soldiers and looks himself up
 * in the rankings. What the client would send goes through ask() and refusalOf(), while order()
 * works on the world directly, for things that others would do. Within a test each step builds on
 * the state left by the one before, so the order of the checks matters.
 */
#include "server/people/friends.h"
#include "server/people/stealing.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;
using namespace qv::RpcCode;

namespace
{

struct FriendsFixture : ServerFixture {
    // An ask() declared here hides those of the base by name, so the using-declaration below
    // brings them back. This one reads a single number out of the answer.
    int64_t ask(int command, std::string_view json, std::string_view field)
    {
        return ServerFixture::ask(command, json)[field].toInt();
    }
    using ServerFixture::ask;
    // An empty text from run() means that nothing was refused; anything else ends the test at
    // once.
    void order(const std::function<void(Call&)>& work) { REQUIRE(game.run(uid, work) == ""); }
};

} // namespace

TEST_CASE_FIXTURE(FriendsFixture, "a request tells in which state it finds the two")
{
    const std::string_view pip = R"({"uid": "1001"})";
    CHECK(refusalOf(ACT_SOCIAL_APPLY_FRIEND_CODE, R"({"uid": "100001"})") != "");
    CHECK(refusalOf(ACT_SOCIAL_APPLY_FRIEND_CODE, R"({"uid": "77"})") == Refused::noSuchPlayer);
    CHECK(refusalOf(ACT_SOCIAL_AGREE_CODE, pip) != ""); // he has not asked
    CHECK(ask(ACT_SOCIAL_APPLY_FRIEND_CODE, pip, "state") == 1);
    // Puts a request of the resident into the caller's own list, so the same command now answers 0
    // where it answered 1 before.
    order([](Call& call) { addFriendRequest(call, call.me(), "1001"); });
    CHECK(number("new_sign.friend_sign") == 1);
    CHECK(ask(ACT_SOCIAL_APPLY_FRIEND_CODE, pip, "state") == 0);
    CHECK(ask(ACT_SOCIAL_AGREE_CODE, pip)["friend"].size() == 1);
    // The sign goes out once the only waiting request is agreed to.
    CHECK(number("new_sign.friend_sign") == 0);
    CHECK(ask(ACT_SOCIAL_APPLY_FRIEND_CODE, pip, "state") == 2);
    CHECK(ask(ACT_SOCIAL_DELETE_FRIEND_CODE, pip)["friend"].empty());
    // They have parted already, and only a friend can be removed.
    CHECK(refusalOf(ACT_SOCIAL_DELETE_FRIEND_CODE, pip) != "");
}

TEST_CASE_FIXTURE(FriendsFixture, "friends give a chest and soldiers once a day")
{
    // Six friends are one more than the chests of a day, so the limit and not the number of
    // friends decides below.
    order([](Call& call) {
        for (const char* resident : {"1020", "1021", "1022", "1023", "1024", "1025"})
            befriend(call, call.me(), resident);
    });
    CHECK(refusalOf(ACT_FRIEND_BOX_CODE, R"({"uid": "1001"})") != ""); // no friend
    CHECK(ask(ACT_FRIEND_BOX_CODE, R"({"uid": "1020"})")["friendBoxList"].size() == 1);
    CHECK(refusalOf(ACT_FRIEND_BOX_CODE, R"({"uid": "1020"})") != "");
    CHECK(ask(ACT_FRIEND_BOX_CODE)["boxAwards"]["59953"].size() == 4); // of five a day
    // One friend still has a chest, but the five of the day are used up.
    CHECK(refusalOf(ACT_FRIEND_BOX_CODE) != "");

    set("soldiers", Value::map());
    // Each entry of the list is a pair of soldier and count, so [0][0] is whom to steal and [0][1]
    // how many come.
    const Value city = ask(ACT_GET_USER_INFO_CODE, R"({"userId": ["1020"], "type": 1})")[0];
    REQUIRE(!city["beStolenSoldierList"].empty());
    const Value soldier = city["beStolenSoldierList"][0][0];
    const std::string theft = concat(R"({"uid": "1020", "sid": )", soldier, "}");
    CHECK(ask(ACT_STEAL_SOLDIER_CODE, theft)["awards"][soldier.toText()] ==
          city["beStolenSoldierList"][0][1]);
    // The soldiers were emptied above, so the whole stock equals the loot.
    CHECK(number("soldiers." + soldier.toText()) == city["beStolenSoldierList"][0][1]);
    CHECK(refusalOf(ACT_STEAL_SOLDIER_CODE, theft) != "");

    wait(24 * 3600);
    // A day later the count starts again, and five of the six chests open.
    CHECK(ask(ACT_FRIEND_BOX_CODE)["boxAwards"]["59953"].size() == 5);
}

TEST_CASE_FIXTURE(FriendsFixture, "two players become friends, and part, on both sides")
{
    game.run("", [](Call& call) {
        call.addPlayer(makePlayer("100002", sampleProfile("grown", "elf").value(), call.now()));
    });
    // The request is sent twice, and the checks below still find a single one with the other
    // player.
    CHECK(ask(ACT_SOCIAL_APPLY_FRIEND_CODE, R"({"uid": "100002"})", "state") == 1);
    ask(ACT_SOCIAL_APPLY_FRIEND_CODE, R"({"uid": "100002"})");
    // Fetches the record anew at each use, so that later checks see later changes.
    const auto other = [&] { return game.world().record("100002"); };
    CHECK(other()["secret"]["friend_requests"].size() == 1);
    CHECK(other()["new_sign"]["friend_sign"] == 1);
    // The second player is the one who agrees, yet both lists must change.
    REQUIRE(game.run("100002", [&](Call& call) { befriend(call, call.me(), uid); }) == "");
    CHECK(me("friends") == Value::list({"100002"}));
    CHECK(other()["friends"] == Value::list({uid}));
    ask(ACT_SOCIAL_DELETE_FRIEND_CODE, R"({"uid": "100002"})");
    CHECK(me("friends").empty());
    CHECK(other()["friends"].empty());
}

TEST_CASE_FIXTURE(FriendsFixture, "each ranking tells the caller his place")
{
    const Value players = ask(ACT_RANK_DATE_CODE);
    const int64_t place = players["myInfo"]["myIndex"].toInt();
    REQUIRE(place > 1);
    // Places count from 1 and rows from 0, so place 5 is found in row 4. The check above asks for
    // a place below the first, so somebody stands ahead of the caller.
    CHECK(players["ranking"][static_cast<size_t>(place - 1)]["uid"] == uid);
    CHECK(players["ranking"][0]["trophy_num"].toInt() >= players["ranking"][1]["trophy_num"].toInt());
    set("player_slave.hero_trophy", Value::map());
    const Value byHero = ask(ACT_RANK_HERO_DATE_CODE, R"({"hid": 40001})");
    CHECK(!byHero["ranking"].empty());
    CHECK(byHero["myInfo"]["myIndex"] == -1); // he has won nothing with this hero
    CHECK(ask(ACT_COUNTRY_RANK_DATE_CODE)["ranking"].size() >= 6);
}
