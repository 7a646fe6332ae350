#include "client/channel/codec/command_codes.h"
#include "client/player/game_user.h"
#include "client/social/social.h"
#include "tests/game_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(GameFixture, "the first new name is free, the next one costs diamonds")
{
    const int64_t diamonds = ownPlayer().getCredits();
    const auto rename = [&](std::string_view name, std::string_view button) {
        play({"tap name_bg", "until ChangeNameView", "tap input_bg", "key ctrl+a", concat("type ", name),
              concat("tap ", button), "gone ChangeNameView", "gone Loading"});
    };
    play({"open profile", "until name_bg", "tap edit_sign", "until ChangeSignView", "wait 0.5", "key back",
          "gone ChangeSignView"});
    rename("Osric", "btn_sure");
    CHECK(ownPlayer().getCredits() == diamonds);
    rename("Maud", "btn_pay");
    CHECK(ownPlayer().getCredits() == diamonds - 80);
    CHECK(ownPlayer().getName() == "Maud");
    CHECK(textOf("name_bg/ttf_name") == "Maud");
}

TEST_CASE_FIXTURE(GameFixture, "a second portrait has to wait for the first one's answer")
{
    play({"open profile", "until head", "tap head", "until ChangeHeadView", "wait 0.5",
          R"(server {"delay": [5001, 1]})", "tap card#3", "tap card#4", "until \"One moment, please.\"",
          "wait 1.5"});
    CHECK(sent(ACT_CHANGE_HEAD_BATTLE).size() == 1);
    CHECK(count("select") == 1);
    CHECK(ownPlayer().getPortrait() != "head0");
}

TEST_CASE_FIXTURE(GameFixture, "a name that has meanwhile got a price is not paid for unseen")
{
    int64_t price = 0;
    std::vector<std::string> names;
    openNameChange({.current = "Oak",
                    .price = [&] { return price; },
                    .prompt = 3250,
                    .send = [&](const std::string& name, const RpcCode::Reply&) { names.push_back(name); }});
    play({"until ChangeNameView", "wait 0.5"});
    price = 80;
    play({"tap btn_sure", "tap btn_pay", "wait 1"}); // a double tap
    CHECK(names.empty());
    play({"tap btn_pay"});
    CHECK(names.size() == 1);
}
