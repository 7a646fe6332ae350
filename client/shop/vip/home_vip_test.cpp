/*
 * Plays the benefits dialogs with a player whose record the test sets on the server. The cases
 * cover which pages are there, what a slave is told, and the reminder of a card that ends. own()
 * changes the server's fields, asks for the player's record and waits for it, so it has to run
 * before the state it sets is looked at.
 */
#include "client/channel/rpc_account.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"
#include "client/shop/shop.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{
struct BenefitsGame : GameFixture {
    void own(std::string_view fields)
    {
        // Takes the inside of a JSON object, without its braces.
        play({concat("server {\"set\": {", fields, "}}")});
        RpcCode::getUsersInfo(false);
        play({"wait 1.2"});
    }
    std::string title() { return textOf("HomeVipView/ttf_title"); }
};
// A moment so many seconds from now, as text to put into the JSON.
std::string in(int64_t seconds) { return concat(SERVERTIME() + seconds); }
} // namespace

TEST_CASE_FIXTURE(BenefitsGame, "each page is there only while it has something to tell")
{
    // He has no experience cards, so that page is not listed and the dialog falls back to its
    // first page, the shield.
    openBenefits("exp");
    play({"wait 0.5"});
    CHECK(title() == "Your shield");
    CHECK(textOf("ttf_release_time") == "Your city has no shield");
    play({"key back", "wait 0.3"});

    own(concat(R"("protected_time": )", in(7000), R"(, "vip1": {"vip_end": )", in(2000),
               R"(}, "vip": {"vip_end": )", in(90'000), R"(}, "buff": [[62006, 1, )", in(600), "]]"));
    play({"tap btn_hs_vip", "wait 0.5"});
    CHECK(title() == "VIP cards");
    CHECK(count("sign_vip_title") == 2);
    // A drag to the left turns one page on, from the cards to the shield, which follows them.
    play({"drag 900 300 300 300 0.2", "wait 0.6"});
    CHECK(title() == "Your shield");
    play({"expect text Your shield lasts 1h", "key back", "wait 0.3", "tap btn_hs_exp_card", "wait 0.5"});
    CHECK(title() == "Experience scrolls");
    play({"expect text Extra experience: 50%"});
}

TEST_CASE_FIXTURE(BenefitsGame, "whoever serves sees when he is free, also when he holds slaves himself")
{
    // He has both a master and a slave of his own; the page of his servitude takes precedence.
    own(concat(R"("owner_id": "1005", "my_slave": {"begin_time": )", in(0), R"(, "end_time": )", in(3600),
               R"(}, "player_slave.slave": [{"uid": "1007", "begin_time": )", in(0), R"(, "end_time": )",
               in(3600), "}, {}, {}, {}]"));
    openBenefits("slave");
    play({"wait 0.5"});
    CHECK(title() == "Your captivity");
    // Part of the 3600 seconds has gone by, so 59 whole minutes are left.
    play({"expect text You are free again in 59m"});
}

TEST_CASE_FIXTURE(BenefitsGame, "he is reminded once of a card that ends, and led to new ones")
{
    // With 700 seconds left nothing shows during the first 60, and the reminder has to come within
    // the next 60. The wait of 600 then outlasts the card, and after closing no second reminder
    // may appear.
    own(concat(R"("vip": {"vip_end": )", in(700), "}"));
    play({"wait 60"});
    CHECK(count("HomeVipDisView") == 0);
    play({"until HomeVipDisView 60", "wait 600", "expect text Not active", "tap btn_vip_sure",
          "gone HomeVipDisView 2", "wait 1", "key back", "wait 1", "key back", "wait 60"});
    CHECK(count("HomeVipDisView") == 0);
}
