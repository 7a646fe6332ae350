/*
 * Plays results through their screens with written orders and checks how they end. The fixture
 * notes the fields of each closing event and counts the calls of onClosing, and show() clears both
 * before it opens a result. The tests follow the types of battle to their exits, the sums of the
 * loot, the removal of a shared card, the silence of a replay about prisoners, and the late
 * results.
 */
#include "client/battle/result/battle_result.h"

#include "client/battle/models/set_fight_world.h"
#include "client/battle/result/late_results.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/scene_base.h"
#include "client/tables/config_help.h"
#include "tests/game_fixture.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

struct Results : GameFixture {
    Results()
    {
        // Registered once for the fixture, so the length of `exits` tells how often a result has
        // closed since the last show().
        GameEvent::addEventListener(GameEvent::EVENT_FIGHT_CLOSE, withSession([this](const Event& event) {
                                        exits.push_back(event.fields);
                                    }));
    }
    void show(BattleType type, bool isWin, std::string_view answer, bool invalid = false)
    {
        // One fixture serves many cases, so what the case before has left must go first.
        exits.clear();
        closings = 0;
        showBattleResult(*getRunningScene(), {.world = std::make_shared<setFightWorld>(type),
                                              .isWin = isWin,
                                              .invalid = invalid,
                                              .answer = *parseJson(answer),
                                              .onClosing = withSession([this] { ++closings; })});
    }

    std::vector<Value> exits;
    int closings = 0;
};

} // namespace

TEST_CASE_FIXTURE(Results, "each type of battle leads through its screens, and closes once")
{
    // The orders are played in turn, and the last must close the result. `tip` is a key for
    // getTipStr(), and an empty one means that no message is expected. The invalid revolt still
    // waits for its tap, while the invalid occupation goes by itself within 3 seconds. In the
    // cases with no_bed_num, a tap on the notice must close the result with "infirmary" as the way
    // to go.
    const struct {
        const char* name;
        BattleType type;
        bool isWin, invalid;
        std::vector<std::string> orders;
        std::string gotoModel, tip, answer = "{}";
    } cases[] = {
        {"lost occupation",
         TYPE_OCCUPY,
         false,
         false,
         {"until atk", "wait 1", "tap btn_goon", "wait 1", "tap btn_goon"}},
        {"invalid occupation", TYPE_OCCUPY, false, true, {"wait 3"}},
        {"replay", TYPE_REPLAY, true, false, {"wait 1", "tap btn_goon", "wait 0.6", "key back"}},
        {"revolt, tapped too early first",
         TYPE_RESIST,
         false,
         true,
         {"tap 640 100", "until ttf_click", "tap 640 100"},
         "",
         "3467"},
        {"the tutorial's lost city", TYPE_GUIDE_BATTLE, false, false, {"until btn_goon", "tap btn_goon"}},
        {"lost activity",
         TYPE_ACTIVE_2,
         false,
         false,
         {"until ttf_click", "tap 640 100", "wait 1", "tap way_3"},
         "makeItem"},
        {"a raid whose wounded found no bed",
         TYPE_OCCUPY,
         true,
         false,
         {"until atk", "wait 1", "tap btn_goon",
          "until \"19 soldiers died: no bed was free. Heal the others.\"", "wait 1", "tap beds"},
         "infirmary",
         "",
         R"({"no_bed_num": 19})"},
        {"a revolt likewise",
         TYPE_RESIST,
         true,
         false,
         {"until \"One soldier died: no bed was free. Heal the others.\"", "wait 1", "tap beds"},
         "infirmary",
         "3464",
         R"({"no_bed_num": 1})"},
    };
    for (const auto& one : cases) {
        INFO(std::string(one.name));
        show(one.type, one.isWin, one.answer, one.invalid);
        for (const std::string& order : one.orders) {
            // Looked at before each order, so a screen that closes too early fails here and not at
            // the end.
            CHECK(exits.empty());
            play({order});
        }
        // REQUIRE and not CHECK, because the lines below read exits[0].
        REQUIRE(exits.size() == 1);
        CHECK(closings == 1);
        CHECK(exits[0]["gotoModel"].textView() == one.gotoModel);
        CHECK(exits[0]["tip_msg"].textView() == (one.tip.empty() ? "" : ConfigHelp::getTipStr(one.tip)));
    }
}

TEST_CASE_FIXTURE(
    Results, "the loot shows its base first and is never below nothing; a shared card goes with the result")
{
    // 500 coins with a bonus of 200 show +300 first and +500 in the end. Wood of 40 with a bonus
    // of 90 would have a base of -50, which must be shown as nothing; its total stays +40.
    show(TYPE_OCCUPY, true,
         R"({"starNum": 2, "awards": {"coin": 500, "coin_add": 200, "wood": 40, "wood_add": 90}})");
    play({"until atk"});
    play({"wait 1", "tap btn_goon", "until \"+300\"", "until \"+500\"", "until \"+40\"", "expect text +200"});
    CHECK(count("\"-50\"") == 0);

    // Counted while the result is open, so one child fewer means that the result has gone and has
    // left neither card nor toast. The waits outlast the 0.2 seconds before the picture and the
    // 2.2 before the toast.
    const size_t before = getRunningScene()->children().size();
    play({"tap share/btn", "tap btn_share_1", "wait 1", "tap btn_goon", "wait 5"}); // the toast goes too
    CHECK(getRunningScene()->children().size() == before - 1);
}

TEST_CASE_FIXTURE(Results, "a replay does not guess why its winner took no prisoner")
{
    // Both rounds get the same victory without a prisoner, so the type alone makes the difference:
    // the occupation must have its slave_work line, the replay none.
    for (const BattleType type : {TYPE_OCCUPY, TYPE_REPLAY}) {
        showBattleResult(*getRunningScene(), {.world = std::make_shared<setFightWorld>(type),
                                              .isWin = true,
                                              .tookPrisoner = false,
                                              .answer = *parseJson(R"({"awards": {"coin": 5}})")});
        play({"until btn_goon", "wait 1", "tap btn_goon", "wait 1"});
        CHECK(count("slave_work") == (type == TYPE_OCCUPY));
        // Closes the loot, so that the next round does not find the nodes of this one.
        play({"tap btn_goon", "wait 1"});
    }
}

TEST_CASE_FIXTURE(Results, "what a battle has brought is told after a restart")
{
    // One case for each way of telling: a reward window for the vouchers, a message about lost
    // trophies, and the words of a revolt, whose answer holds no awards at all.
    const struct {
        std::string_view about, answer, title, news;
    } cases[] = {
        {R"({"name": "Hero Town", "isWin": true})", R"({"trial_coin": 30})", "Victory: Hero Town", "x30"},
        {R"({"name": "Mira", "isWin": false})", R"({"awards": {"trophy": -14}})", "Defeat: Mira",
         "lost 14 trophies"},
        {R"({"name": "Mira", "isWin": true, "isRevolt": true})", R"({"1": "1001"})", "Victory: Mira",
         "The revolt has won."},
    };
    for (const auto& [about, answer, title, news] : cases) {
        // A new store for each case, so showNext() can find no other result than the one just
        // taken.
        LateResults results;
        results.take(*parseJson(about), *parseJson(answer));
        results.showNext();
        // Title and news must both be on the screen. The back key then closes the window before
        // the next case opens its own.
        play({"wait 1", concat("expect text ", title), concat("expect text ", news), "key back", "wait 1"});
    }
}
