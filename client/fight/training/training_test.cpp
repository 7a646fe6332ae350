/*
 * Plays through the training hall with scripts that tap nodes by name, and checks texts, requests
 * and the player's data. `FirstStage` wins a battle in its constructor, so the cases built on it
 * begin at the open prizes. Two of the others stand apart: one tests the chest timer without any
 * screen, one starts from the hub for a sweep. Where an answer is to fail or get lost, the server
 * is told before the tap that sends the request.
 */
#include "client/channel/codec/command_codes.h"
#include "client/fight/fight.h"
#include "client/player/game_user.h"
#include "client/rules/training_boxes.h"
#include "client/tables/config_help.h"
#include "tests/game_fixture.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

/// A beginner who has just won the first stage, and looks at its prizes.
struct FirstStage : GameFixture {
    FirstStage() : GameFixture("new", {.stepsPerSecond = 10})
    {
        // The 30 diamonds pay for one prize of 18 but not for two. Stage 2 is tapped first to see
        // that a locked flag only gives the tip.
        play({R"(server {"set": {"credits": 30}})",
              "tap btn_battle",
              "until btn_search",
              "wait 0.6",
              "tap btn_title_2",
              "until stage_1",
              "wait 1",
              "tap stage_2/flag",
              "expect text Win stage 1 first.",
              "wait 3",
              "tap stage_1/flag",
              "wait 0.6",
              "tap btn_go",
              "until btn_start",
              "wait 1.5",
              "tap btn_start",
              "until ttf_click 220",
              "tap 640 100",
              "until btn_goon",
              "wait 1.5"});
    }
};

} // namespace

TEST_CASE("a chest has one remaining time, which the guild's help shortens")
{
    using State = TrainingBoxes::State;
    TrainingBoxes boxes({});
    // There is room for three chests, so the fourth is refused.
    CHECK((boxes.add(1) && boxes.add(2) && boxes.add(3) && !boxes.add(4)));
    boxes.unlock(1, 1000);
    boxes.assist_time = 300;

    // Read back from the data, so the check also covers that the help is stored. The end at 1000
    // less 300 of help is 700: at 699 one second is left, at 700 the chest is ready.
    TrainingBoxes read(boxes.data());
    CHECK(read.secondsLeft(699) == 1);
    CHECK(read.stateOf(1, 699) == State::unlocking);
    CHECK(read.stateOf(1, 700) == State::ready);

    // The end is now 2000 and the clock 700, which leaves 1300. If the old help still counted, it
    // would be 1000.
    read.unlock(0, 2000); // without that help, and the earlier one stays ready
    CHECK(read.secondsLeft(700) == 1300);
    CHECK(read.stateOf(1, 700) == State::ready);
}

TEST_CASE_FIXTURE(FirstStage,
                  "prizes are picked as far as the diamonds go; stars and chest come with the victory")
{
    // The second pick would bring the sum to 36, so a question comes up and is declined. One prize
    // is bought, and 30 - 18 leaves 12.
    play({"tap ck_bg#1", "tap ck_bg#2", "until AlertYesNo", "wait 0.6", "key back", "wait 0.6",
          "tap btn_goon", "gone FighterViewBase", "expect user credits 12"});
    CHECK(sent(ACT_TRAIN_BUY_ITEMS).at(0)["items"].size() == 1);
    // The header still shows the old total after the battle has closed; it changes two seconds
    // later, which the wait of 2.5 covers.
    CHECK(textOf("node_star/ttf").starts_with("0/"));
    play({"wait 2.5"});
    CHECK(textOf("node_star/ttf").starts_with(ownPlayer().getTraining()["stage_info"]["1"].toText() + "/"));

    play({"tap btn_boxt", "wait 0.6", "tap item_1/btn", "until item_1/btn_pay", "wait 0.5", "gone Loading",
          "tap item_1/btn_pay", "wait 0.6", "tap btn_sure", "until CommonGemBoxView", "expect mirror"});
}

TEST_CASE_FIXTURE(FirstStage, "a refused purchase of prizes says so")
{
    // After a refusal the result panel must close all the same, and the diamonds stay at 30.
    play({R"(server {"fail": ["ACT_TRAIN_BUY_ITEMS", "fcec0303"]})", "tap ck_bg#1", "tap btn_goon",
          "gone FighterViewBase"});
    play({"expect text " + ConfigHelp::getTipStr("fcec0303"), "expect user credits 30", "expect mirror"});
}

TEST_CASE_FIXTURE(FirstStage, "what he paid for is his, also when the answer is lost")
{
    // Loses the answer to one command. The command is named before the taps, and the long wait
    // lasts until the dialog about the lost answer is there to be confirmed.
    const auto lose = [&](const std::string& command, std::initializer_list<std::string> taps) {
        play({concat(R"(server {"lose": ")", command, R"("})")});
        for (const std::string& tap : taps)
            play({"tap " + tap, "wait 0.6"});
        play({"wait 37", "tap AlertYesNo/bg/btn_sure", "wait 0.5"});
    };
    // Each step needs the one before to have counted on the server: the prize leaves 12 diamonds,
    // finishing the chest costs one more and leaves 11, and the emptied slot proves that the
    // reward was taken.
    lose("ACT_TRAIN_BUY_ITEMS", {"ck_bg#1", "btn_goon"});
    play({"gone FighterViewBase", "expect user credits 12", "tap btn_boxt", "wait 0.6"});
    lose("ACT_TRAIN_BOX_UNLOCL", {"item_1/btn"});
    lose("ACT_TRAIN_BOX_COMPLETE", {"item_1/btn_pay", "btn_sure"});
    play({"expect user credits 11"});
    lose("ACT_TRAIN_BOX_REWARD", {"item_1/btn"});
    CHECK(textOf("item_1/ttf_name") == "Empty");
    play({"expect mirror"});
}

TEST_CASE_FIXTURE(GameFixture,
                  "a sweep shows in the purses, and one whose answer is lost in the next question")
{
    // Starting from no coins, the purse can match at the end only if it shows what the sweeps
    // brought.
    play({R"(server {"set": {"coin": 0, "items.50106": 2}})"});
    openPlayHub(PlayTab::training);
    // The answer to the first sweep is lost, yet the next question must already count it as 1/35.
    play({"wait 1",
          "tap stage_32/flag",
          "wait 0.6",
          "tap btn_go",
          "until btn_saodang",
          "wait 1.5",
          "tap btn_saodang",
          "wait 0.6",
          R"(server {"lose": "ACT_START_SAODANG_CODE"})",
          "tap btn_sure",
          R"(until AlertYesNo 40)",
          "wait 0.5",
          "tap btn_sure",
          "wait 0.5",
          "tap btn_saodang",
          R"(until "Sweeps today: 1/35")",
          "wait 1",
          "tap btn_sure",
          "until btn_goon",
          "tap btn_goon",
          "gone FighterViewBase",
          "wait 2"});
    std::string shown = textOf("PlayInterfaceView/label_coin");
    // The label groups its digits with commas, the player's number has none.
    std::erase(shown, ',');
    CHECK(shown == concat(ownPlayer().getCoin()));
}
