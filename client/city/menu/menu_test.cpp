/*
 * Checks the menu of a building from the list of its codes to the presses on the bar. The first
 * test compares getBuildMenu with expected codes for many states; the others put windows on the
 * scene and drive them with scripted steps of waits, taps, server answers and expectations. They
 * share the own player's record that the fixture provides, so within a test the order of the
 * changes matters. The scripted waits give windows and answers time to arrive before the next
 * step.
 */
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_city.h"
#include "client/city/menu/action_bar.h"
#include "client/city/menu/build_menu.h"
#include "client/city/menu/hud_routes.h"
#include "client/city/menu/menu_actions.h"
#include "client/city/menu/menu_button.h"
#include "client/guide/guide.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/session/globals.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

// As JSON text a whole list compares in one CHECK, its order included: info, upgrade and harvest
// read "[32,2,11]".
std::string textOfCodes(const MenuCodes& codes)
{
    return writeJson(Value::list(Value::Items(codes.begin(), codes.end())));
}

/// "NOW" stands for the server's time, "LATER" for an hour after it.
Value json(std::string text)
{
    // Both words are replaced before parsing, since they are not JSON by themselves. The clock is
    // read at each call: at 1000, NOW becomes 1000 and LATER 4600.
    text = replaceAll(replaceAll(text, "NOW", concat(SERVERTIME())), "LATER", concat(SERVERTIME() + 3600));
    return *parseJson(text);
}

} // namespace

TEST_CASE_FIXTURE(GameFixture, "a building offers what can be done with it now")
{
    // A start at the present moment with 50000 to go keeps the building busy for as long as the
    // case runs.
    const char* busy = R"({"build_start_time": NOW, "build_cd": 50000})";
    const char* boosted = R"({"speed_time": NOW, "speed_duration": 60})";
    // The running boost and the hourglass in stock are separate things: the first brings the
    // countdown 40, the second the button 53.
    const char* workersBoosted =
        R"({"worker_speed_time": NOW, "worker_speed_cd": 60, "items": {"50004": 1}})";
    const struct {
        const char* name;
        const char* building;
        const char* row;
        const char* player;
        const char* codes;
    } cases[] = {
        {"a low sawmill", "10002_0", R"({"level": 4})", "{}", "[32,2,11]"},
        {"the only one of its level", "10002_0", R"({"level": 5})", "{}", "[32,35,2,11]"},
        {"one of two", "10002_0", R"({"level": 9})", "{}", "[32,35,36,2,11]"},
        {"sped up at its limit", "10002_0", R"({"level": 15, "speed_time": NOW, "speed_duration": 9})", "{}",
         "[32,40,11]"},
        {"being upgraded", "10002_0", busy, "{}", "[32,10]"},
        {"with an hourglass at hand", "10002_0", busy, R"({"items": {"50004": 1}})", "[32,53,10]"},
        {"and one that runs", "10002_0", busy, workersBoosted, "[32,40,53,10]"},
        {"a plot likewise", "12000_10", busy, workersBoosted, "[40,53,10]"},
        {"a plot that is cleared", "12000_10", "{}", "{}", "[]"},
        {"a chest", "12003_0", "{}", "{}", "[59]"},
        {"a chest whose time is up", "12003_0", R"({"build_start_time": 5, "build_cd": 5})", "{}", "[]"},
        {"a sped-up barracks", "10004_0", boosted, R"({"items": {"50000": 1}})", "[32,40,52,2,7]"},
        {"a workshop and its hourglass", "10019_0", "{}", R"({"items": {"50001": 1}})", "[32,52,2,39]"},
        {"a ruined guild hall", "10030_0", R"({"action": {"locked": 1}})", "{}", "[45]"},
        {"a busy guild hall", "10030_0",
         R"({"action": {"locked": 0}, "build_start_time": NOW, "build_cd": 9})", "{}", "[32,10,44]"},
        {"an empty altar", "10005_7", "{}", "{}", "[32,57]"},
        {"a dead hero", "10005_7", "{}",
         R"({"heroes": [{"hid": 40306, "level": 1, "bid": "10005_7", "end_time": LATER}]})", "[32,43,8,58]"},
        {"a hero on guard", "10005_7", "{}",
         R"({"heroes": [{"hid": 40306, "level": 1, "bid": "10005_7", "state": 1}]})", "[32,56,8,58]"},
        {"an empty cage", "11001_1", "{}", "{}", "[32,17]"},
        {"a busy main city", "10009_0", busy, "{}", "[32,10,3]"},
        {"an occupied one", "10009_0", "{}", R"({"owner_id": 1001, "is_revolt": 1})", "[32,2,13,12,3]"},
    };
    GameUser& me = ownPlayer();
    for (const auto& one : cases) {
        CAPTURE(std::string(one.name));
        const MapId id(one.building);
        Value row = json(one.row);
        // The ids are derived from the case's map id, so a row has to name only the state that
        // matters.
        row.set("cid", id.buildingId());
        row.set("map_id", id.value());
        me.buildings[id] = std::make_shared<BuildItemModel>(row);
        // Takes back the items and the builders' boost of the case before. Without it the 50004 of
        // the plot would give the busy guild hall an unexpected 53. Other fields are not reset
        // here, so a case that sets them can affect those after it.
        me.update(json(R"({"items": {"50017": 1}, "worker_speed_cd": 0})"));
        me.update(json(one.player));
        CHECK(textOfCodes(getBuildMenu(id)) == one.codes);
    }

    // In this guide the barracks offers training alone, and another building nothing.
    guideController().setStep(16);
    guideController().reset(GuideType::openBarracks);
    CHECK(textOfCodes(getBuildMenu(MapId("10004_0"))) == "[7]");
    CHECK(getBuildMenu(MapId("10013_0")).empty());
    // With a visited player set, the result is empty even though a code is handed in.
    globals().VISIT_UID = "1001";
    CHECK(getBuildMenu(MapId("10009_0"), {32}).empty());
    globals().VISIT_UID.clear();
}

TEST_CASE_FIXTURE(GameFixture, "the bar keeps its prices true, and says why a grey button does nothing")
{
    const auto showBar = [&](const char* building) {
        // The codes are worked out when the bar is made, so a building must be in its intended
        // state before this is called.
        const NodeRef bar =
            showOnScene(create<HomeBottomEjectBtnView>(MapId(building), getBuildMenu(MapId(building))));
        bar->setPosition(640, 0);
        play({"wait 0.5"});
        return bar;
    };
    // The tower is below level 6, so the press leads to the question about its upgrade instead of
    // the reform. The back key closes that before the bar is removed.
    const NodeRef tower = showBar("10022_0");
    play({"tap btn_reform", "until \"Upgrade your Guard Tower to level 6 first.\"", "key back",
          "gone AlertYesNo"});
    tower->remove();

    // The 62 seconds put the price just above a step: after the half second in showBar it is still
    // 2, and 3 seconds later, with less than a minute left, it must have dropped to 1 without the
    // bar being reopened.
    ownPlayer()
        .getBuildByBid(MapId("10017_0"))
        ->onUpdata(json(R"({"build_start_time": NOW, "build_cd": 62})"));
    showBar("10017_0");
    CHECK(textOf("btn_speed_up_all/button/badge/num") == "2");
    play({"wait 3"});
    CHECK(textOf("btn_speed_up_all/button/badge/num") == "1");
}

TEST_CASE_FIXTURE(GameFixture, "a plot is bought with whatever has to be bought first, and once")
{
    RpcCode::onBuildUpdateHandle(MapId("10003_1"), {});
    play({"wait 0.2", R"(server {"set": {"coin": 600, "worker_line_num": 1}})", "player again"});

    // Two calls without a pause between them must leave a single window, which the count below
    // checks.
    extendLand(10);
    extendLand(10);
    play({"wait 0.4"});
    CHECK(count("btn_extend_now") == 1);
    // The player has 600 coins and lacks 400. These are added first, then the server refuses the
    // extension, and the 1000 coins still there show that the refusal took nothing. The second
    // press succeeds: the coins fall to 0 and the first work line holds the new plot.
    play({"tap btn_extend_now", "wait 0.4", "tap btn_sure", "until \"+400\"", "wait 0.4",
          R"(server {"fail": ["ACT_EXPAND_NOW_CODE", "fcec0304"]})", "tap btn_sure",
          "until \"All your builders are busy.\"", "wait 0.4", "expect user coin 1000", "tap btn_extend_now",
          "gone btn_extend_now 1", "expect user coin 0", "expect user worker_line.0 12000_10",
          "expect mirror"});

    // The two requests counted are the refused and the successful one of the first plot; this
    // press must not add a third.
    extendLand(20);
    play({"wait 0.4", "tap btn_extend_now", "wait 0.2", "expect sent ACT_EXPAND_NOW_CODE 2"}); // none is left
}

TEST_CASE_FIXTURE(GameFixture, "the button of the formations collects waiting keys first")
{
    int64_t collected = 0;
    hudHints().onGetKeyCartoon = withSession([&](int64_t keys) { collected += keys; });
    // Read before the first press, because collecting changes both numbers.
    const int64_t waiting = ownPlayer().getBoxKeyAvailable(), keys = ownPlayer().getBoxKey();
    // With no keys waiting, the checks below would prove nothing, so the test stops here.
    REQUIRE(waiting > 0);
    // The first press collects; the second finds nothing waiting and must not send the request
    // again.
    for (int press = 0; press < 2; ++press) {
        menu_click("array");
        play({"wait 0.2"});
    }
    CHECK(sent(ACT_YIELD_KEY_CODE).size() == 1);
    CHECK(collected == waiting);
    CHECK(ownPlayer().getBoxKey() == keys + waiting);
}
