/*
 * Checks what becomes of the short guides when something comes between. Each ShortGuide tells
 * which player and record make a guide due, how it is reached and with which words it begins.
 * Interrupted sends that record, enters the game anew, and its begins() answers whether the words
 * come. The cases then restart the game, take away the target, put a question in front or open a
 * battle, and look at the holes, windows and counters that remain.
 */
#include "base/text.h"
#include "client/battle/battle.h"
#include "client/battle/host/fighter_view_base.h"
#include "client/guide/models/hole_signs.h"
#include "client/guide/models/hole_step.h"
#include "client/kit/alert_yes_no.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

// `due` is the inside of a JSON object without its braces, as the fixture puts them around it. The
// orders in `way` are played one by one whenever begins() is called.
struct ShortGuide {
    const char* player;
    const char* due;   // in the server's record
    const char* words; // with which it begins, by their key
    std::vector<const char*> way;
    bool comesBack = false; // until he has followed it
};

// clang-format off
const ShortGuide purpleChest{
    .player = "new",
    .due = R"("box_key_purple": 100, "guide_info.1010": 0, "trainingCamp.campTask.11": [1, 2])",
    .words = "box_yindao_1000", .comesBack = true};
// 100 keys are just enough: checkNewcomerGuides compares with >=.
const ShortGuide goldenChest{
    .player = "new", .due = R"("box_key_gold": 100, "guide_info.1018": 0)",
    .words = "yindao_1004", .comesBack = true};
const ShortGuide keysOfDefence{
    .player = "grown", .due = R"("guide_info.1023": 0, "defend_produce": {})",
    .words = "yindao_1027", .comesBack = true};
const ShortGuide skills{
    .player = "full", .due = R"("guide_info": {})",
    .words = "hero_skill_1002", .way = {"open hero_skill"}, .comesBack = true};
// It does not come back, because startGuildGuide sends its sign before the first words are said.
const ShortGuide guildHall{
    .player = "full",
    .due = R"("trainingCamp": {"campTask": {}, "campTaskAwards": {}, "endTime": 1768003200},
              "guide_info.1011": 0, "secret.deeds.donate": 0)",
    .words = "state_yindao_1000",
    .way = {"tap btn_new_player_task", "until img_btn_day_4", "wait 0.5", "tap img_btn_day_4", "wait 0.5",
            "tap \"Go\""}};
const ShortGuide activities{
    .player = "grown", .due = R"("guide_info.1001": 0)", .words = "activity_1002", .way = {"tap btn_battle"}};
const ShortGuide summonersTrial{
    .player = "full", .due = R"("guide_info.1028": 0)", .words = "fight_active_guide",
    .way = {"open battle_summoner_trial", "until btn_start"}};
// The second number of task 11 is its state. Here it is 1, done but not yet rewarded, which leads
// to the board; the purple chest's guide has 2, for which the reward has been taken.
const ShortGuide soldiers{ // beside a hint that waits for its turn
    .player = "grown",
    .due = R"("buildings.10009_0.level": 3, "guide_info.1010": 0, "guide_info.1023": 0, "defend_produce": {},
              "trainingCamp": {"campTask": {"11": [1, 1]}, "campTaskAwards": {}, "endTime": 1768003200})",
    .words = "yindao_1007"};
// clang-format on

struct Interrupted : GameFixture {
    explicit Interrupted(const ShortGuide& guide) : GameFixture(guide.player), guide(guide)
    {
        // With the activities' record this becomes server {"set": {"guide_info.1001": 0}}. It has
        // to come before the restart, which enters the game with the changed record.
        play({concat(R"(server {"set": {)", guide.due, "}}")});
        restart();
    }

    void restart() { play({"player again", "gone LoadingView", "wait 1"}); }
    bool begins()
    {
        for (const char* order : guide.way)
            play({order});
        const std::string words = split(ConfigHelp::getTipStr(guide.words), '%')[0]; // then come names
        // Asks the driver directly and reads its answer, since missing words are a result here and
        // not yet a failure.
        const auto isSaid = [&] { return driver.order(concat("expect text ", words))["ok"].toBool(); };
        // Looks up to ten times, half a second apart, so words that stay away cost about five
        // seconds.
        for (int looks = 0; looks < 10 && !isSaid(); ++looks)
            play({"wait 0.5"});
        return isSaid();
    }

    // A reference, so the guide has to outlive the fixture.
    const ShortGuide& guide;
};

} // namespace

TEST_CASE("a short guide that was broken off comes back, or is over for good")
{
    // The braces make a list of copies, which lasts as long as the loop and so longer than each
    // fixture.
    for (const ShortGuide& guide :
         {purpleChest, goldenChest, keysOfDefence, skills, guildHall, activities, summonersTrial}) {
        CAPTURE(std::string(guide.words));
        Interrupted game(guide);
        CHECK(game.begins());
        game.restart();
        // The way is played a second time, so it has to work from a fresh start as well. For a
        // guide that is over, begins() has to use up its looks.
        CHECK(game.begins() == guide.comesBack);
    }
}

TEST_CASE("a short guide that finds nothing to point at leaves the game free")
{
    // `before` brings the target on screen, where it is hidden; `after` takes the guide to the
    // step that would point at it. `way` is an order that has to get through afterwards, and
    // `waiting` counts the overlays that may remain.
    const struct {
        const ShortGuide& guide;
        const char *before, *target, *after, *way;
        size_t waiting = 0; // in its window; one of the city would hold back the notices
    } cases[] = {{purpleChest, "wait 0.5", "btn_shop", "tap 900 600", "tap btn_battle"},
                 {keysOfDefence, "tap btn_array", "btn_edit", "wait 1", "tap btn_atk", 1},
                 {activities, "tap btn_battle", "btn_title_1", "wait 1", "tap btn_title_2"},
                 {guildHall, "tap 900 600", "10030_0", "wait 0.1", "tap btn_battle"},
                 {soldiers, "tap btn_new_player_task", "btn_award", "wait 1", "key back"},
                 {skills, "wait 0.1", "img_energy_bg", "wait 0.1", "tap btn_close"}};
    for (const auto& [guide, before, target, after, way, waiting] : cases) {
        CAPTURE(std::string(guide.words));
        Interrupted game(guide);
        // The activities' guide begins with the very tap that is its `before`, so starting it here
        // would leave no time to hide the target. The addresses can be compared because the cases
        // hold references to the guides above.
        if (&guide != &activities)
            CHECK(game.begins());
        game.play({before, concat("until ", target)});
        findOnScreen(target)->setVisible(false);
        game.play({after, "wait 0.1"});
        CHECK(game.count("HoleOverlay") == waiting);
        game.play({way});
    }
}

TEST_CASE("a guide whose target has gone keeps its counter, and the city's notices and hints go on")
{
    {
        Interrupted game(soldiers);
        CHECK(game.begins());
        game.play({"tap btn_new_player_task", "until btn_award", "wait 0.5", "key back"});
        game.play({concat("until \"", ConfigHelp::getTipStr(keysOfDefence.words), "\" 8")});
        // Nobody touched the hole, so the counter was not moved on to 2.
        CHECK(ownPlayer().newPlayerSoldierUpGuideStep == 1);
    }
    Interrupted game(skills);
    CHECK(game.begins());
    // Removes the window directly instead of pressing its close button, so the guide loses its
    // target without a touch.
    findOnScreen([](const Node& node) { return node.className() == "SkillUpView"; })->remove();
    game.play({"wait 0.1"});
    CHECK(runningView()->isNotPop());
    CHECK(game.begins());
}

TEST_CASE("a guide within a window waits until the question in front of it is answered")
{
    const std::pair<const ShortGuide&, const char*> cases[] = {{activities, "tap btn_battle"},
                                                               {keysOfDefence, "tap btn_array"}};
    for (const auto& [guide, way] : cases) {
        CAPTURE(std::string(guide.words));
        Interrupted game(guide);
        // A guide without a way begins in the city and has to be under way before its window
        // opens. The activities' guide begins with the tap below.
        if (guide.way.empty())
            CHECK(game.begins());
        game.play({way});
        // The question has to be there before the guide's hole shows, so nothing waits between the
        // tap and this.
        AlertYesNo::create({.msg = "?"});
        game.play({"wait 1"});
        CHECK_FALSE(shownHole());
        game.play({"tap btn_cancel", "wait 1"});
        CHECK(shownHole());
    }
}

TEST_CASE_FIXTURE(GameFixture, "no short guide begins over a battle, a question or another guide")
{
    play({"player new", R"(server {"set": {"buildings.10009_0.level": 3}})", "player again",
          "gone LoadingView", "wait 3"});
    GameUser& me = ownPlayer();
    // Kept so that nothing is due between the checks. The conditions below stay met all the while,
    // and emptying the signs is enough to make the guides due.
    const Value allSeen = me.guide_info;
    me.box_key_purple.set(100);
    me.box_key_gold.set(100);
    me.setTrainingCampTaskById(11, Value::list({1, 2}));
    me.haveNewHeroIsGuide = me.soldierUpLvIsGuide = true;
    me.setShopSignApply({.isFree = true});
    // Makes the guides due, gives them four seconds to begin, and takes the signs back before the
    // next screen change.
    const auto expectSilence = [&] {
        me.guide_info = Value::map({{"1017", 1}}); // now all are due
        play({"wait 4"});
        CHECK(count("HoleOverlay") == 0);
        CHECK_FALSE(me.tipGuideIsShow);
        me.guide_info = allSeen;
    };
    play({"key back", "until AlertYesNo"});
    expectSilence();
    play({"key back", "gone AlertYesNo", "open battle_tutorial", "until GuideFightWorld"});
    expectSilence();
    battleHost()->leave();
    play({"gone FighterViewBase"});
    me.guide_info = Value::map({{"1017", 1}});
    play({"until HoleOverlay 5", "wait 4"});
    // Several guides are due at once, yet one overlay may show.
    CHECK(count("HoleOverlay") == 1);
    CHECK_FALSE(me.tipGuideIsShow);
}
