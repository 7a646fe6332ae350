/*
 * Drives a whole HomeView over a scene and a city that do nothing but record, and checks what the
 * player would see and what goes to the server. HudFixture enters the scene first and then adds
 * the HUD, whose city callbacks append to the log that the tests compare. Pushes, replies and
 * changed records bring in news, tick() makes the HUD look at it, and the waits let locks and
 * dialogs run their course. Many tests are one story, in which each step builds on the state that
 * the last one left.
 */
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_change.h"
#include "client/hud/home_view.h"
#include "client/hud/hud.h"
#include "client/hud/work_suggestions.h"
#include "client/kit/alert_notices.h"
#include "client/runtime/screen/scene_base.h"
#include "engine/input/input.h"
#include "engine/layout/find_below.h"
#include "engine/store/key_value_store.h"
#include "tests/feature_fixture.h"

#include <doctest/doctest.h>

using namespace qv;
using namespace qv::GameEvent;

namespace
{

// A test sets isInBattle to make the HUD believe that a fight covers the city.
struct QuietScene : SceneBase {
    bool isInFightView() const override { return isInBattle; }
    bool isInBattle = false;
};

/// The sample player's HUD over a city that only writes down what it is asked.
struct HudFixture : FeatureFixture {
    HudFixture()
    {
        app()->enterScene([] { return create<QuietScene>(); });
        wait(0.1);
        // Each entry in the log ends with a space, which is why the expected strings do too.
        const HomeView::City city{
            .menu_click = [this](std::string_view name, int, const MapId&) { log += concat(name, " "); },
            .makeBar =
                [this](const MapId& id, const std::vector<int>&) {
                    log += concat("bar:", id.text(), " ");
                    return create<Node>();
                },
            .harvest = [this](const MapId& id) { log += concat("harvest:", id.text(), " "); }};
        hud = scene().add(create<HomeView>(city, UID()));
    }

    // The cast is unchecked and holds only because the constructor entered a QuietScene; a test
    // that enters another kind of scene must not call this.
    static QuietScene& scene() { return static_cast<QuietScene&>(*runningView()); }
    /// Empty while it is hidden.
    std::string badge(std::string_view button) const
    {
        const Node& tip = hud->params().child(concat(button, "/tip_num"));
        return tip.visible() ? findBelow(tip, "bg/ttf")->shownText() : "";
    }
    static NodeRef dialog(std::string_view className)
    {
        // With several dialogs of one class the first child wins; without any, the reference is
        // empty and tests as false.
        for (const auto& child : scene().children())
            if (child->className() == className)
                return child;
        return {};
    }
    /// Whether there was such a dialog.
    bool closeDialog(std::string_view className)
    {
        // The first wait lets a dialog that is due come up, and the second lets it go, so that the
        // next search doesn't find it again.
        wait(1);
        const NodeRef open = dialog(className);
        const bool isOpen = static_cast<bool>(open);
        if (isOpen)
            open.as<PopUpBaseMask>()->onClose();
        wait(1);
        return isOpen;
    }
    static void tick() { dispatchEvent(UPDATE_SERVERTIME); }
    /// His record, fetched anew.
    void renew(std::string_view record)
    {
        // Replies answer what was asked earlier, so open questions are cleared away first;
        // otherwise the record could go to one of them instead of renewCity.
        while (sent() != "") // the HUD's own questions
            reply("{}");
        RpcCode::renewCity({});
        reply(record);
        tick();
    }

    Ref<HomeView> hud;
};

} // namespace

TEST_CASE_FIXTURE(HudFixture, "the HUD's buttons share one lock, and some have a condition")
{
    const auto press = [&](const char* name, int code = 0) {
        // The press goes through the shared lock, while a direct call of menu_click further down
        // skips it and tests the condition alone.
        hud->setButtonInterval([&] { hud->menu_click(name, code); });
        return heard();
    };
    CHECK(press("shop") == "shop ");
    wait(0.1);
    CHECK(press("mail") == "");
    // The lock still holds 0.1 seconds after the first press and has to be open after 0.25.
    wait(0.15);
    CHECK(press("mail") == "mail ");

    // A main city of level 2 refuses the hero button and level 3 lets it through. The wait of 0.3
    // makes sure that it isn't the lock that refuses.
    for (const auto& [mainCity, passed] : {std::pair{2, ""}, {3, "hero "}}) {
        setCity({idle("10009_0", mainCity)});
        wait(0.3);
        CHECK(press("hero") == passed);
    }

    constexpr int occupy = 21;
    // While the player's shield lasts, this code is refused without reaching the city; two hours
    // after the sample time the same call gets through.
    hud->menu_click("build_menu", occupy);
    CHECK(heard() == "");
    SET_SERVER_TIME(sampleTime + 7200); // the shield has ended
    hud->menu_click("build_menu", occupy);
    CHECK(heard() == "build_menu ");
}

TEST_CASE_FIXTURE(HudFixture, "one action bar is open at a time, and what is ready is collected instead")
{
    const MapId city("10009_0"), barracks("10004_0"), sawmill("10002_0"), plot("12000_4");
    listen({GAME_QV_FUNC_EVENT_ADAPTER});

    hud->event_adapter(CityCommand::OpenMenu, city);
    const NodeRef first = hud->buildMenu();
    // Neither asking again for the same building nor closing the bar of another one may touch the
    // open bar, so the city is asked for a single bar.
    hud->event_adapter(CityCommand::OpenMenu, city);
    hud->closeBuildMenu(barracks);
    CHECK(heard() == "bar:10009_0 ");
    CHECK(first);

    hud->event_adapter(CityCommand::OpenMenu, plot);
    // The reference turns false when its node is gone, which shows that the first bar was removed
    // and not just covered.
    CHECK_FALSE(first);
    hud->closeBuildMenu(plot);
    CHECK(heard() == "bar:12000_4 ");
    CHECK_FALSE(hud->buildMenu());

    // The sawmill has something ready, so the plain command harvests and makes no bar. The second
    // command leaves the harvest out and opens the bar for the same building.
    hud->event_adapter(CityCommand::OpenMenu, sawmill);
    CHECK(heard() == "harvest:10002_0 ");
    hud->event_adapter(CityCommand::OpenMenuNoHarvest, sawmill);
    CHECK(heard() == "bar:10002_0 ");

    hud->closeBuildMenu(sawmill); // asks for its usual buttons
    CHECK(lastFields["bid"] == "10002_0");
}

TEST_CASE_FIXTURE(HudFixture, "badges follow the server's pushes")
{
    CHECK(badge("btn_mail") == "3");
    push(PushId::newSigns, R"({"mail_sign": 120, "friend_sign": 4, "sociaty_applicant": 2})");
    // Figures above 99 are cut to "99+", so 120 does not appear in full.
    CHECK(badge("btn_mail") == "99+");
    CHECK(badge("btn_friends") == "4");
    CHECK(badge("btn_contact") == "2");
    // This push names one sign only. Its 0 hides that badge, and the friends' 4 has to survive.
    push(PushId::newSigns, R"({"sociaty_applicant": 0})");
    CHECK(badge("btn_contact") == "");
    CHECK(badge("btn_friends") == "4");

    const int64_t tasks = checkint(badge("btn_task"));
    // Kind 2 goes to the level tasks. The count is compared with the one read before, so the test
    // doesn't depend on how many tasks the sample player has.
    push(PushId::tasks, R"([2, {"6": [1, 2]}])");
    CHECK(checkint(badge("btn_task")) == tasks - 1);

    CHECK(badge("btn_chat") == "3");
    push(PushId::guildChat, R"([1002, "Ida", 3, 0, "", "hello", 1, 4])");
    CHECK(badge("btn_chat") == "4");
    dispatchEvent(EVENT_COUNTRY_CHAT_CHANGE); // as when he leaves the guild
    // The event only makes the HUD draw again; a badge that counted events would show 5 here.
    CHECK(badge("btn_chat") == "4");
}

TEST_CASE_FIXTURE(HudFixture, "status icons go when their time is up, and the others close the gap")
{
    // These are references to the nodes themselves, so the positions read after the tick are the
    // new ones.
    const Node &vip = hud->params().child("btn_hs_vip"), &shield = hud->params().child("btn_hs_protect_time");
    const float firstPlace = vip.position().x;
    CHECK(vip.visible());
    CHECK(shield.position().x > firstPlace);

    // One second past its end the VIP icon must go, and the shield moves to exactly the place that
    // it held.
    SET_SERVER_TIME(me().getVipTime() + 1);
    tick();
    CHECK_FALSE(vip.visible());
    CHECK(shield.position().x == firstPlace);
}

TEST_CASE_FIXTURE(HudFixture, "notices come one after the other, and a new level only after them")
{
    Callback<> closeReport;
    // This stands in for the report window and keeps its callback, so the test decides when the
    // report counts as closed.
    hudWindows().attackReport = [&](const Value&, Callback<> onClose) {
        log += "report ";
        closeReport = onClose;
    };
    // All three pieces of news are there before loading ends, so only the HUD's own order decides
    // which is shown first: maintenance, then the report, then the level.
    me().server_maintain = Value::map({{"state", 2}, {"end_time", sampleTime + 600}});
    me().newReports = json(R"([{"id": 1}])");
    me().is_level_upgrade = true;

    dispatchEvent(GAME_QV_EVENT_LOAD_CLOSE);
    wait(1);
    REQUIRE(dialog("AlertMaintainView"));
    CHECK(heard() == "");

    dialog("AlertMaintainView").as<PopUpBaseMask>()->onClose();
    wait(1);
    tick();
    CHECK(heard() == "report ");
    CHECK_FALSE(dialog("LevelUpView"));
    // The push arrives while the report is still open. The HUD asks for the new attacks after
    // that, which the last check finds at the end of what was sent.
    push(PushId::attacked, "{}");

    closeReport();
    wait(1);
    tick();
    CHECK(dialog("LevelUpView"));
    CHECK(sent().ends_with(concat(ACT_ATTACKER_DATE_CODE, "{}"))); // it came after the login
}

TEST_CASE_FIXTURE(HudFixture, "what a record tells besides his city is neither lost nor told twice")
{
    hudWindows().attackReport = [&](const Value& reports, const Callback<>& onClose) {
        log += concat("attacks:", reports.size(), " ");
        // Closing at once keeps the report from holding up what comes next.
        onClose();
    };
    me().newReports = json(R"([{"time": 5}])");
    dispatchEvent(GAME_QV_EVENT_LOAD_CLOSE);
    wait(1);
    CHECK(heard() == "attacks:1 ");

    const size_t buildings = me().buildings.size();
    // The same record comes twice. The attack of time 5 was told at the start, so the first round
    // tells 7 and 6, and the second tells nothing.
    for (const char* told : {"attacks:2 ", ""}) {
        renew(R"([{"newReports": [{"time": 7}, {"time": 6}, {"time": 5}], "vipAwards": {}}])");
        CHECK(heard() == told);
    }
    // This record has awards but no buildings, and the city that the player already has must stay
    // as it is.
    renew(R"([{"vipAwards": {"coin": 5}}])");
    CHECK(dialog("RewardView"));
    CHECK(me().buildings.size() == buildings); // the record held none
}

TEST_CASE_FIXTURE(HudFixture, "what a VIP card brings is told once a day, though the record keeps it")
{
    me().vipAwards = json(R"({"coin": 5})");
    dispatchEvent(GAME_QV_EVENT_LOAD_CLOSE);
    CHECK(closeDialog("RewardView"));
    // The order matters, as each case builds on those before. The award was told on day 0, so the
    // same card is silent, the other card speaks, and day 1 lets the first card speak once more,
    // but only once.
    const struct {
        const char* record;
        int day;
        bool isTold;
    } cases[] = {{R"([{"vipAwards": {"coin": 5}}])", 0, false},
                 {R"([{"vip1Awards": {"coin": 5}}])", 0, true}, // of the other card
                 {R"([{"vipAwards": {"coin": 5}}])", 1, true},
                 {R"([{"vipAwards": {"coin": 5}}])", 1, false}};
    for (const auto& one : cases) {
        // The difference of the pointers is the index of the case, which a failure then prints.
        CAPTURE(&one - cases);
        SET_SERVER_TIME(sampleTime + one.day * 86400);
        renew(one.record);
        CHECK(closeDialog("RewardView") == one.isTold);
    }
}

TEST_CASE_FIXTURE(HudFixture,
                  "an attack that he has confirmed is not told again, nor counted with later ones")
{
    int closed = 0;
    const auto tell = [&](const char* reports) {
        // This calls the real window that startHud put there. The result is the sum of trophies
        // shown, or an empty string when no dialog opened.
        hudWindows().attackReport(json(reports), withSession([&] { ++closed; }));
        wait(1);
        const NodeRef view = dialog("BeAttackedView");
        return view ? findBelow(*view, "cup_num")->shownText() : "";
    };
    const auto confirm = [] { dialog("BeAttackedView").as<PopUpBaseMask>()->onClose(); };
    constexpr const char* first = R"([{"time": 50, "trophy": -7}])";
    CHECK(tell(first) == "-7"); // and the game ends
    // Removing the view without onClose leaves the attack unconfirmed, as when the game ends, so
    // it must be told again.
    dialog("BeAttackedView")->remove();
    CHECK(tell(first) == "-7");
    confirm();
    CHECK(tell(first) == "");
    // One call came from confirming. The other came from the last tell, which had nothing to show
    // but must still report back, or whatever waits for it would never go on.
    CHECK(closed == 2);
    // Only the new attack counts; with the confirmed one the sum would be -3.
    CHECK(tell(R"([{"time": 60, "trophy": 4}, {"time": 50, "trophy": -7}])") == "+4");
    confirm();
    // Another one of the same second, and one that the server tells late.
    CHECK(tell(R"([{"time": 60, "trophy": 4}, {"time": 60, "trophy": 2, "player": {"name": "Mira"}}])") ==
          "+2");
    confirm();
    // Time 55 lies before the confirmed 60 and is still told, so remembering only the latest time
    // would not be enough.
    CHECK(tell(R"([{"time": 55, "trophy": 8}])") == "+8");
}

TEST_CASE_FIXTURE(HudFixture,
                  "of attacks that he confirmed long ago, or in an earlier version, none comes back")
{
    const auto tell = [&](int64_t first, int64_t last) {
        Value reports = Value::list();
        // One report for each second, both ends included, so 990 to 1001 makes twelve.
        for (int64_t time = first; time <= last; ++time)
            reports.push(Value::map({{"time", time}, {"trophy", 1}}));
        hudWindows().attackReport(reports, withSession([] {}));
        return closeDialog("BeAttackedView");
    };
    // A bare number in the store counts as having confirmed everything up to that time: 1000 is
    // silent and 1001 is told.
    theStore().setText(concat("attacks confirmed by ", UID()), "1000");
    CHECK_FALSE(tell(990, 1000));
    CHECK(tell(990, 1001));
    CHECK_FALSE(tell(990, 1001));
    // Here 299 attacks are new, from 1002 to 1300. Once they are confirmed, none of the 311 may
    // come back, however many have to be remembered.
    CHECK(tell(990, 1300));
    CHECK_FALSE(tell(990, 1300));
}

TEST_CASE_FIXTURE(HudFixture,
                  "announced maintenance waits for the end of a battle, one that has begun does not")
{
    int state = 2;
    // doctest runs the whole body once for each subcase, with a fresh fixture and its own state.
    SUBCASE("announced") {}
    SUBCASE("begun") { state = 1; }
    dispatchEvent(GAME_QV_EVENT_LOAD_CLOSE);
    scene().isInBattle = true;
    me().server_maintain = Value::map({{"state", state}, {"end_time", sampleTime + 600}});
    tick();
    // In battle only state 1 may open the alert. After the battle it has to be there in both runs.
    CHECK(static_cast<bool>(dialog("AlertMaintainView")) == (state == 1));
    scene().isInBattle = false;
    tick();
    CHECK(dialog("AlertMaintainView"));
}

TEST_CASE_FIXTURE(HudFixture, "what chests held that opened out of sight is told once the city is bare")
{
    dispatchEvent(GAME_QV_EVENT_LOAD_CLOSE);
    wait(1);
    scene().isInBattle = true;
    // Two chests with 8 wood each are opened during the battle. They are told together in one
    // dialog, hence the "x16" below.
    for (const char* chest : {"7", "8"})
        push(PushId::baseValues, concat(R"({"type": "map_box", "baseData": {"map_box": {")", chest,
                                        R"(": {}}}, "data": {"awards": {"wood": 8}, "awardLimit": {}}})"));
    tick();
    CHECK_FALSE(dialog("RewardView"));
    scene().isInBattle = false;
    tick();
    const NodeRef found = dialog("RewardView");
    REQUIRE(found);
    CHECK(findBelow(*found, "num_ttf")->shownText() == "x16");
    found.as<PopUpBaseMask>()->onClose();
    wait(1);
    tick();
    // What was told must be forgotten, or each tick would open the dialog again.
    CHECK_FALSE(dialog("RewardView"));
}

TEST_CASE_FIXTURE(HudFixture, "the builders' list has what is worked on, and equal buildings in one row")
{
    setCity({idle("10009_0", 5), idle("10017_0", 9), idle("10018_0", 9), idle("10002_0", 1),
             idle("10002_1", 2), idle("10002_2", 1), idle("10003_0", 1), busy("10003_1", 2)});
    std::string rows;
    // Only the two kinds of building under test are kept, without the rows that suggest something
    // new to build, so other suggestions can't upset the comparison.
    for (const WorkRow& row : workRows())
        if (row.kind != WorkRow::Kind::build && (row.buildingId == 10002 || row.buildingId == 10003)) {
            rows += row.kind == WorkRow::Kind::working ? "|busy" : "|up";
            for (const MapId& building : row.buildings)
                rows += " " + building.text();
        }
    // 10002_0 and 10002_2 are both at level 1 and share a row, while 10002_1 at level 2 has its
    // own. 10003_1 is being worked on and so stays apart from its idle twin.
    CHECK(rows == "|busy 10003_1|up 10002_1|up 10002_0 10002_2|up 10003_0");
}

TEST_CASE_FIXTURE(HudFixture, "soldiers are stolen only between like cities, and within both limits")
{
    // Each refused case breaks one condition and leaves the others in order, so a failure points
    // to the rule at fault.
    const struct {
        const char* name;
        int mainCity;
        int64_t lost, taken;
        bool isSent;
    } cases[] = {{"too far ahead", 9, 0, 0, false},
                 {"robbed enough", 5, 9999, 0, false},
                 {"he has stolen enough", 5, 0, 9999, false},
                 {"allowed", 8, 0, 0, true}};
    load(R"({"soldiers": {}, "soldiers_product": {}, "defence_army": [], "medical_building_action": {}})");
    for (const auto& one : cases) {
        INFO(std::string(one.name));
        const auto host = std::make_shared<GameUser>();
        host->setUid("1002");
        host->initBuildings(Value::list({Value::list({idle("10009_0", one.mainCity)})}));
        host->setBeStolenSoldierList(json("[[20001, 5]]"));
        host->stolen_soldiers_population = one.lost;
        me().steal_soldiers_population = one.taken;
        // The visiting HUD is given only the uid, so the host must be registered first. Each round
        // replaces the host of the last one.
        app()->setObject("1002", host);
        HomeView& visit = scene().add(create<HomeView>(HomeView::City{}, "1002"));
        wait(0.5);
        const Point soldier = findBelow(visit, "cell")->worldBox().center();
        // Press and release at the same point make a tap on the first soldier.
        theInput().press(0, soldier);
        theInput().release(0, soldier);
        wait(0.2);
        // A refusal has to happen before anything goes to the server, so nothing at all may have
        // been sent.
        REQUIRE(sent().empty() != one.isSent);
        if (one.isSent) {
            reply(R"({"awards": {"20001": 3}, "steal_soldiers_population": 3, "soldier_stealing": 1})");
            // The player's own figure is taken from the reply, and the host's must have grown from
            // 0.
            CHECK(me().steal_soldiers_population == 3);
            CHECK(host->stolen_soldiers_population > 0);
        }
        // The view is removed so that the next round doesn't run with two visits on the scene.
        visit.remove();
    }
}
