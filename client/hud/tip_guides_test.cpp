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
        {"An award of the season is waiting for you!", "btn_season", "1022"},
    };
    me.haveNewHeroIsGuide = true;
    game.play({concat("until \"", hints[1].words, "\" 10")});
    me.soldierUpLvIsGuide = true; // takes its place for a while
    for (const auto& [words, button, sign] : hints) {
        CAPTURE(words);
        const std::string hint = concat("\"", words, "\"");
        game.play({concat("until ", hint, " 10"), "wait 0.5", concat("tap ", button), "wait 1", "key back",
                   concat("gone ", hint, " 3")});
        CHECK(me.isGuideSignComplete(sign));
    }
}
