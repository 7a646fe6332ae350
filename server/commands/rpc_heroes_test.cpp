/*
 * Checks the refusals and costs around heroes, the infirmary and the training of soldiers through
 * the commands a client would send. The hero cases share a fixture with a known set of heroes and
 * altars; the others start from the plain one. Conditions such as levels, wood or missing items
 * are written into the player first, and then the reply or the changed numbers are compared. Where
 * time matters, wait moves the clock before the next look.
 */
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;
using namespace qv::RpcCode;

namespace
{

/// One hero in the defence, one asleep, one on a bounty; the third altar is empty.
struct Altars : ServerFixture {
    // The numbers matter to the cases: 40001 stands in the second cell of the defence, 40306 is
    // missing so that it can be summoned, and the end of the bounty lies ahead, which keeps 40101
    // away.
    Altars() : ServerFixture("full")
    {
        set("heroes", *parseJson(R"([
            {"hid": 40001, "level": 4, "state": 1, "bid": "10005_0", "skill": {"30001": 2}},
            {"hid": 40003, "level": 1, "state": 3, "bid": "", "skill": {}},
            {"hid": 40101, "level": 1, "state": 2, "bid": "10005_1", "end_time": 1800000000, "skill": {}}])"));
        set("defence_army", Value::list({20001, 40001}));
    }
};

} // namespace

TEST_CASE_FIXTURE(Altars, "what the rules of heroes do not allow is refused")
{
    set("items.51101", 0);
    // Rows without a refusal of their own expect outOfDate; the others name the exact reason, so a
    // command refused for something else fails the check.
    const struct {
        const char* why;
        int command;
        const char* data;
        std::string_view refusal = Refused::outOfDate;
    } cases[] = {
        {"summoned twice", ACT_HEROLVUP_CODE, R"({"heroId": 40001, "status": 0})"},
        {"raised before he is summoned", ACT_HEROLVUP_CODE, R"({"heroId": 40306, "status": 1})"},
        {"hidden", ACT_HEROLVUP_CODE, R"({"heroId": 41001, "status": 0})"},
        {"onto a taken altar", ACT_HEROLVUP_CODE, R"({"heroId": 40306, "status": 0, "bid": "10005_0"})"},
        {"no emblems", ACT_HEROLVUP_CODE, R"({"heroId": 40101, "status": 1})", Refused::lacksItems},
        {"awake already", ACT_HERO_AWAKEN_CODE, R"({"hid": 40001, "bid": "10005_2"})"},
        {"no altar", ACT_HERO_AWAKEN_CODE, R"({"hid": 40003, "bid": "10009_0"})"},
        {"its hero is away", ACT_HERO_AWAKEN_CODE, R"({"hid": 40003, "bid": "10005_1"})", Refused::busy},
        {"another's skill", ACT_HERO_SKILLS_LEVEL_UP_CODE, R"({"hid": 40001, "sid": 30004})"},
        {"hero too low", ACT_HERO_SKILLS_LEVEL_UP_CODE, R"({"hid": 40001, "sid": 30001})",
         Refused::levelTooLow},
    };
    for (const auto& wrong : cases) {
        // Shows which row was being tried when a check fails.
        CAPTURE(std::string(wrong.why));
        CHECK(refusalOf(wrong.command, wrong.data) == std::string(wrong.refusal));
    }
    set("buildings.10009_0.level", 1);
    set("heroes", *parseJson(R"([{"hid": 40001, "level": 20, "state": 3}])"));
    // At city level 1, a hero of level 20 is already past what the city allows, so the raise fails
    // on the level before any price is asked.
    CHECK(refusalOf(ACT_HEROLVUP_CODE, R"({"heroId": 40001, "status": 1})") ==
          std::string(Refused::levelTooLow));
}

TEST_CASE_FIXTURE(Altars, "a replaced hero leaves the defence, and changes cost more until the next day")
{
    const int64_t diamonds = number("credits");
    const auto put = [&](int hero) {
        ask(ACT_HERO_AWAKEN_CODE, concat(R"({"bid": "10005_0", "hid": )", hero, "}"));
    };
    // Takes the altar from 40001, who falls asleep and leaves a 0 in his cell of the defence.
    put(40003);
    CHECK(me("defence_army") == Value::list({20001, 0}));
    put(40001);
    put(40003);
    // Three changes cost nothing, 10 and 30, which makes 40 in all.
    CHECK(number("credits") == diamonds - 10 - 30);
    // Exactly the period, so the fourth change is the first of a new count: it is free, and the
    // number stands at 1.
    wait(24 * 3600);
    put(40001);
    CHECK(number("credits") == diamonds - 10 - 30);
    CHECK(number("hero_change_num") == 1);
}

TEST_CASE_FIXTURE(ServerFixture, "the infirmary heals only who lies there, and by itself once there is wood")
{
    // Six soldiers of 20001 lie there, as the healing below shows, so 7 is one too many. A
    // negative number and a kind that is not there are refused as well, for both commands.
    for (const int command : {CURE_SOLDIER_BTN_COOE, CURE_SOLDIER_DELETE_COOE})
        for (const char* list : {R"({"20001": 7})", R"({"20001": -1})", R"({"20009": 1})"})
            CHECK(refusalOf(command, concat(R"({"soldierList": )", list, "}")) ==
                  std::string(Refused::outOfDate));
    set("wood", 0);
    CHECK(refusalOf(CURE_SOLDIER_SELF_COOE, R"({"isAuto": 1})") == std::string(Refused::lacksWood));

    const int64_t idle = number("soldiers.20001");
    set("medical_building_action.auto", 1);
    // Without wood the automatic healing does nothing, and the number of idle soldiers stays the
    // same.
    wait(1);
    CHECK(number("soldiers.20001") == idle);
    set("wood", 1000);
    // Once there is wood, the next second heals all six and empties the infirmary.
    wait(1);
    CHECK(number("soldiers.20001") == idle + 6);
    CHECK(me("medical_building_action.soldier").empty());
}

TEST_CASE_FIXTURE(ServerFixture, "soldiers grow only as far as barracks and academy allow")
{
    set("soldier_level.20001", 24);
    // Both soldiers are known to this barracks but held back by a level, unlike 20101 below, which
    // is refused as outOfDate.
    for (const int soldier : {20001, 20007})
        CHECK(refusalOf(ACT_SOLDIER_UPGRADE_CODE, concat(R"({"bid": "10012_0", "sid": )", soldier, "}")) ==
              std::string(Refused::levelTooLow));
    CHECK(refusalOf(ACT_SOLDIER_UPGRADE_CODE, R"({"bid": "10012_0", "sid": 20101})") ==
          std::string(Refused::outOfDate));
    set("buildings.10022_0.level", 5);
    CHECK(refusalOf(CHANGE_SOLDIERS_COOE, R"({"bid": "10022_0"})") == std::string(Refused::levelTooLow));
}
