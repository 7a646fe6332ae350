/*
 * Plays the naming dialog against a scripted server, through taps, keys and refusals, and looks at
 * the field, the requests and the player's record.
 */
#include "client/channel/codec/command_codes.h"
#include "client/player/game_user.h"
#include "tests/game_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(GameFixture, "the city's name is asked for until the server takes one")
{
    play({R"(server {"set": {"is_name": 0}})", "open city_name", "wait 0.5", "tap 5 5", "tap input_bg",
          "key ctrl+a", "key backspace", "key enter", "wait 0.5", "expect sent ACT_SET_NAME_BATTLE 0"});
    // The server refuses once; the second tap sends the same text and closes the dialog. Of the 29
    // characters typed, the field keeps the first 20.
    play({"tap input_bg", "type Twenty letters stand, no more",
          R"(server {"fail": ["ACT_SET_NAME_BATTLE", "fcec0331"]})", "tap btn_sure",
          "until \"Another city already has this name.\"", "wait 0.5", "tap btn_sure", "gone input_bg 2"});
    CHECK(ownPlayer().getName() == "Twenty letters stand");
}

TEST_CASE_FIXTURE(GameFixture, "a proposed name that is taken makes way for others, later with a number")
{
    play({R"(server {"set": {"is_name": 0}})", "open city_name", "wait 0.5"});
    std::string last;
    for (int refusal = 0; refusal < 3; ++refusal) {
        // exchange returns the text of the round before while storing the present one, so
        // neighbouring proposals are compared.
        CHECK(std::exchange(last, textOf("input_bg")) != textOf("input_bg"));
        play({R"(server {"fail": ["ACT_SET_NAME_BATTLE", "fcec0331"]})", "tap btn_sure", "wait 0.5"});
    }
    CHECK(textOf("input_bg").find_first_of("0123456789") != std::string::npos);
}
