/*
 * Tests what a player may call himself and show of himself, and two further commands about his
 * account: the reward for a certified name and the login through a store. Refusals are compared by
 * their reason where it matters and otherwise only with the empty text that stands for success.
 * The case about names runs down one purse of 100 diamonds, so its steps cannot be reordered.
 */
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;

TEST_CASE_FIXTURE(ServerFixture, "the first new name is free, each further one costs diamonds")
{
    const auto rename = [&](const Value& name, int command = ACT_CHANGE_NAME_BATTLE) {
        return refusalOf(command, writeJson(Value::map({{"name", name}})));
    };
    set("credits", 100);
    // Empty, a leading space, a line break, a mark that turns the direction of writing, 21
    // characters, and a number instead of a text.
    for (const Value& name : Value::Items{"", " Berta", "a\nb", "Ber\u202Eta", std::string(21, 'x'), 7})
        CHECK(rename(name) == Refused::badName);
    Value neighbour;
    game.run(uid, [&](Call& call) { neighbour = call.lookAt("1001"); });
    CHECK(rename(neighbour["name"]) == Refused::nameTaken);
    CHECK(rename("Berta", ACT_SET_NAME_BATTLE) == Refused::outOfDate); // he has one

    // The first new name is free, the same name again changes nothing and does not count, and the
    // third step costs 80. It also shows that a single Chinese character is a valid name.
    for (const auto& [name, left] : {std::pair{"Berta", 100}, {"Berta", 100}, {"城", 20}}) {
        CHECK(rename(name) == "");
        CHECK(me("name") == name);
        CHECK(number("credits") == left);
    }
    // The 20 diamonds left do not pay for the next one.
    CHECK(rename("Carl") == Refused::lacksDiamonds);

    set("is_name", 0);
    CHECK(rename("Carl", ACT_SET_NAME_BATTLE) == "");
    CHECK(rename("Dora", ACT_SET_NAME_BATTLE) == Refused::outOfDate);
}

TEST_CASE_FIXTURE(ServerFixture, "a player's page shows what he chose, and nothing private")
{
    CHECK(refusalOf(ACT_CHANGE_HEAD_BATTLE, R"({"portrait": "../head5"})") != "");
    // One character more than the 50 that the test takes as the longest signature.
    CHECK(refusalOf(ACT_CHANGE_SIGN_BATTLE, concat(R"({"signature": ")", std::string(51, 'x'), R"("})")) !=
          "");
    ask(ACT_CHANGE_HEAD_BATTLE, R"({"portrait": "head5"})");
    ask(ACT_CHANGE_SIGN_BATTLE, R"({"signature": "Hello"})");
    const Value page = ask(ACT_PLAYERINFO_CODE, R"({"uid": 100001})");
    // The count of renames is sent as 0, although he has made none.
    CHECK(concat(page["portrait"], page["signature"], page["name_change_num"]) == "head5Hello0");
    CHECK(page["training"] == 93);
    CHECK_FALSE(page.has("credits"));
    CHECK(refusalOf(ACT_PLAYERINFO_CODE, R"({"uid": 5})") == Refused::noSuchPlayer);
}

TEST_CASE_FIXTURE(ServerFixture, "a certified name is rewarded once")
{
    const int64_t before = number("credits");
    CHECK(refusalOf(ACT_REAL_NAME_CERTIFICATION_CODE, R"({"data": {"result": 0}})") != "");
    // Both calls succeed, but only the first brings an award, so the 10 diamonds below are given
    // once.
    for (const bool isFirst : {true, false})
        CHECK(ask(ACT_REAL_NAME_CERTIFICATION_CODE, R"({"data": {"result": 1}})").has("awards") == isFirst);
    CHECK(number("credits") == before + 10);
}

TEST_CASE_FIXTURE(ServerFixture, "a store's player finds his city again, and nobody else does")
{
    // Starts the numbers of new players after the fixture's own, so that no new city gets his.
    game.run("", [](Call& call) { call.shared("next player") = 100002; }); // the fixture's has no account
    const char* reply = R"({"data": {"uid": 7, "token": "t"}})";
    const Value first = ask(ACT_UC_LOGIN_CALLBACK_CODE, reply);
    CHECK(first.has("auth_key"));
    CHECK(ask(ACT_UC_LOGIN_CALLBACK_CODE, reply)["uid"] == first["uid"]);
    // The same number at another store is another person, so the store belongs to the identity.
    CHECK(ask(ACT_MI_LOGIN_CALLBACK_CODE, reply)["uid"] != first["uid"]);
    // A known number with another token gets an error and not the city.
    CHECK(ask(ACT_UC_LOGIN_CALLBACK_CODE, R"({"data": {"uid": 7, "token": "x"}})").has("errorCode"));
    CHECK(ask(ACT_UC_LOGIN_CALLBACK_CODE, R"({"data": {}})")["result"] == 0);
}
