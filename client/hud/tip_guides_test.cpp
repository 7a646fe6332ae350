/*
 * Plays the sample game "grown" with the player's state set so that a hint falls due, then follows
 * the hint. Each test waits for the words, taps the button they belong to and checks that the
 * matching guide sign is complete. In the last two tests the tap must also open the view it leads
 * to.
 */
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"
#include "tests/game_fixture.h"

using namespace qv;

TEST_CASE("hints beside buttons come when they are due, one at a time, and once each")
{
    GameFixture game("grown");
    GameUser& me = ownPlayer();
    me.guide_info = Value::map();
    me.activity_awards.clear(); // an award of the season waits
    struct {
        const char *words, *button, *sign;
    } const hints[] = {
        {"Your soldiers have grown stronger. Try them out!", "btn_battle", "1027"},
        {"A new hero! See what they can do in battle.", "btn_battle", "1026"},
        {"A season reward is waiting for you!", "btn_season", "1022"},
    };
    // The hero hint is on the screen before the soldier hint falls due, so the soldier hint has to
    // displace it. The loop then expects the soldiers, the hero again and last the season.
    me.haveNewHeroIsGuide = true;
    game.play({concat("until \"", hints[1].words, "\" 10")});
    me.soldierUpLvIsGuide = true; // takes its place for a while
    for (const auto& [words, button, sign] : hints) {
        CAPTURE(words);
        const std::string hint = concat("\"", words, "\"");
        // The back key leaves what the tap opened, so that the next button can be reached.
        game.play({concat("until ", hint, " 10"), "wait 0.5", concat("tap ", button), "wait 1", "key back",
                   concat("gone ", hint, " 3")});
        CHECK(me.isGuideSignComplete(sign));
    }
}

TEST_CASE("a gift of the shop is pointed at, and the press leads there")
{
    GameFixture game("grown");
    ownPlayer().setGuideSign(GameUser::SHOPFREEGUIDESIGN, 0); // sample players have seen all guides
    ownPlayer().setShopSignApply({.isFree = true});
    game.play({R"(until "Something is free today!" 10)", "wait 0.5", "tap btn_shop", "until ShopView",
               "wait 1", "key back", "gone ShopView"});
    CHECK(ownPlayer().isGuideSignComplete(GameUser::SHOPFREEGUIDESIGN));
}

TEST_CASE("a defence that earns no keys leads to where it is set up")
{
    GameFixture game("grown");
    ownPlayer().setGuideSign(GameUser::ARRAYNOPRODUCTGUIDESIGN, 0);
    ownPlayer().setDefendProduce({});
    game.play({R"(until "Your defence can earn keys. See how!" 10)", "wait 0.5", "tap btn_array",
               "until HoleOverlay 5"});
    CHECK(ownPlayer().isGuideSignComplete(GameUser::ARRAYNOPRODUCTGUIDESIGN));
}
