/*
 * Plays the entries and the top bar against the game fixture. Scripts given to play() tap and wait
 * as a player would, and the checks look at what was sent, what is shown and how often callbacks
 * ran.
 */
#include "client/battle/battle.h"
#include "client/battle/host/fighter_view_base.h"
#include "client/battle/hud/hp_bar.h"
#include "client/battle/models/set_fight_world.h"
#include "client/channel/codec/command_codes.h"
#include "client/guide/models/guide_controller.h"
#include "client/player/game_user.h"
#include "tests/game_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(GameFixture, "only friends duel, and a duel costs neither of them anything")
{
    friendPK("1001");
    play({R"(until "You can only spar with friends and members of your guild.")",
          R"(server {"set": {"friends": [1001]}})"});
    CHECK_FALSE(battleHost());

    // The same call as before now passes, because the friendship is known to the client.
    ownPlayer().addToFriend(1001);
    // Taken before the duel and compared after it, to show that giving up cost no soldiers.
    const Value soldiers = ask("user soldiers")["value"];
    friendPK("1001");
    play({"until btn_start", "wait 1.5", "tap btn_start", R"(until "3:22")", "tap btn_back", "until btn_sure",
          "wait 0.4", "tap btn_sure", "until ttf_click", "tap 640 200", "gone FighterViewBase", "wait 1",
          "expect mirror"});
    CHECK(sent(RpcCode::ACT_START).at(0)["status"] == TYPE_PK);
    CHECK(sent(RpcCode::ACT_START).at(0)["uid"] == "1001");
    CHECK(ask("user soldiers")["value"] == soldiers);
}

TEST_CASE_FIXTURE(GameFixture,
                  "a free city has nobody to revolt against, but the tutorial's revolt needs no server")
{
    onAntiFight();
    play({R"(until "Your city is free already.")", "gone LoadingView"});
    CHECK_FALSE(battleHost());

    // Puts the guide into the step that onAntiFight() asks for, so the same call now opens a
    // battle without any ACT_START.
    guideController().setStep(170);
    guideController().reset(GuideType::pressRevolt);
    onAntiFight();
    play({"until GuideFightWorld", "wait 3", "expect sent ACT_START 0"});
    CHECK(count("btn_back") == 0);
}

TEST_CASE_FIXTURE(GameFixture,
                  "the top bar: glory, a locked way back, and a countdown that cannot be jumped over")
{
    // The full health is 2,200, a tenth above the 2,000 given, as the buff adds to it; half of
    // that is the 1,100 expected below.
    const Opponent glorious{.cityHp = 2000, .buffs = {{slaveOwnerBuff, {slaveOwnerBuff, 1}}}};
    HpBar& bar =
        runningView()->add(create<HpBar>(std::make_shared<setFightWorld>(TYPE_OCCUPY, glorious)), 50);
    bar.setDefHp(50);
    CHECK(textOf("head_bg2/hp_bar_bg/ttf") == "1,100");

    int backs = 0;
    bar.onBack = {bar, [&] { ++backs; }};
    // Three tries to go back, one of them at once and the others after a wait, must give a single
    // call.
    play({"key back", "wait 2.1", "key back", "wait 1", "tap btn_back"});
    CHECK(backs == 1);

    // Seconds are cut, not rounded, and the form of the text changes between 31 and 30.
    for (const auto& [seconds, text] : {std::pair{31.9, "0:31"}, {30.9, "30"}}) {
        bar.showTimeLeft(seconds);
        CHECK(textOf("release_time/ttf_time") == text);
    }

    int overs = 0;
    bar.setTime(4, {bar, [&] { ++overs; }});
    // The frames reach 2.5, 5 and 7.5 seconds, so the end at 4 falls between two of them. It must
    // still be noticed, and not again in the third.
    for (int frame = 0; frame < 3; ++frame)
        bar.tickEmbattle(2.5);
    CHECK(overs == 1);
}
