/*
 * Follows the chest, hero and guild guides step by step. The player's record is set so that a
 * guide is due, or its mask is asked for directly; then the tests wait for the words of each step
 * and tap its hole. They also look at the order in which counter, sign and control change.
 */
#include "client/guide/guide.h"
#include "client/guide/models/army_hints.h"
#include "client/guide/models/hole_step.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"
#include "tests/game_fixture.h"

#include <cmath>

using namespace qv;

namespace
{

struct SideFixture : GameFixture {
    SideFixture() : GameFixture("new") {}

    void untilSaid(const char* key)
    {
        // Waits for the whole text as the table has it, so it suits texts without places to fill
        // in. The half second more lets the step settle before a tap.
        play({concat("until \"", ConfigHelp::getTipStr(key), "\" 10"), "wait 0.5"});
    }
    void tapHole()
    {
        // Without a hole the test ends here, as there is no point to tap.
        const std::optional<Rect> hole = shownHole();
        REQUIRE(hole);
        play({concat("tap ", std::lround(hole->center().x), " ", std::lround(hole->center().y)), "wait 1"});
    }
};

} // namespace

TEST_CASE_FIXTURE(SideFixture, "enough keys lead from the city to the chest in the shop, purple ones first")
{
    constexpr int claimed = 2;
    GameUser& me = ownPlayer();
    me.box_key_purple.set(100);
    me.box_key_gold.set(100);
    for (const auto sign : {GameUser::PURPLEBOXGUIDESIGN, GameUser::GOLDBOXOPENSIGN})
        me.setGuideSign(sign, 0); // sample players have seen all guides
    // The reward of this task must have been taken, otherwise checkNewcomerGuides does not offer
    // the purple chest.
    me.setTrainingCampTaskById(11, Value::list({1, claimed}));
    untilSaid("box_yindao_1000");
    // The golden guide must not talk at the same time: the purple one is asked about first, and
    // the check returns with it.
    CHECK(count(concat("\"", ConfigHelp::getTipStr("yindao_1004"), "\"")) == 0);
    // The first step takes a touch anywhere, so this point needs no hole.
    play({"tap 900 600"});
    untilSaid("yindao_1009");
    tapHole();
    untilSaid("box_yindao_1002");
    tapHole();
    play({"until ShopViewBoxes", "wait 1"});
    CHECK(shownHole());
}

TEST_CASE_FIXTURE(SideFixture,
                  "a guide to a hero counts on before the control hears of its tap, and waits without one")
{
    GameUser& me = ownPlayer();
    me.newPlayerHeroSummonGuideStep = HeroGuide::hurryAltar;
    // The step has a menu code and gets no target, so sideMask looks for the menu's button, finds
    // none and gives no mask.
    CHECK_FALSE(showHeroGuideMask({}, HeroGuide::hurryAltar, {})); // no menu is open
    CHECK(me.newPlayerHeroSummonGuideStep == HeroGuide::hurryAltar);
    CHECK(runningView()->isNotPop()); // the city's notices go on

    int counted = 0;
    Node& button = runningView()->add(create<Node>());
    button.setPosition(600, 300);
    button.setSize(100, 60);
    // The button notes the counter at the moment when it hears of the tap, which shows what was
    // done first.
    button.listen(TouchListener{.began = [](const Touch&) { return true; },
                                .ended = [&](const Touch&) { counted = me.newPlayerHeroSummonGuideStep; }});
    // A given target spares the search for a menu button, so this step needs no open menu.
    REQUIRE(showHeroGuideMask(button, 6, {}));
    play({"wait 0.5"});
    tapHole();
    // 6 + 1: the mask's callback had already run when the button heard of the tap.
    CHECK(counted == 7);
    CHECK(runningView()->isNotPop());
}

TEST_CASE("a member of a guild is shown its hall and two buttons of its menu, once")
{
    GameFixture game("full");
    const auto say = [&](const char* key) {
        game.play({concat("until \"", ConfigHelp::getTipStr(key), "\" 10"), "wait 0.7"});
    };
    GameEvent::dispatchEvent(GameEvent::GAME_QV_COUNTRY_GUIDE);
    // The sign is set from the start, before a single step has been followed.
    CHECK(ownPlayer().isGuideSignComplete(GameUser::COUNTRYGUIDESIGN));
    say("state_yindao_1000");
    game.play({"tap 900 600"});
    say("state_yindao_1001");
    const Rect hall = shownHole().value();
    game.play({concat("tap ", std::lround(hall.center().x), " ", std::lround(hall.center().y))});
    say("state_yindao_1003");
    // Step 4 takes a touch anywhere, so a tap beside the menu's button leads on as well.
    game.play({"tap 900 600"});
    say("state_yindao_1005");
    CHECK(shownHole());
}
