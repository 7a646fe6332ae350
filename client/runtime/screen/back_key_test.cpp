/*
 * Drives the game by written orders until something lies in front, sends the back key once, and
 * counts nodes by name to see what closed.
 */
#include "tests/game_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(GameFixture, "the back key closes what lies in front, and nothing else")
{
    const struct {
        std::vector<std::string_view> opens;
        std::string_view front, behind;
    } cases[] = {
        {{"tap btn_group", "wait 0.3"}, "btn_rank", "btn_group"},
        {{"open hero_altar", "wait 1", "tap ShareNodeView/btn", "wait 0.2"}, "btn_share_1", "HeroAltarView"},
        {{"open hero_town_season", "wait 0.2"}, "HeroTownRefreshGuide", "btn_battle"},
    };
    for (const auto& [opens, front, behind] : cases) {
        CAPTURE(front);
        for (const std::string_view order : opens)
            ask(order);
        // Proves that the orders did open it; otherwise the count of 0 after the key would mean
        // nothing.
        CHECK(count(front) == 1);
        play({"key back", "wait 0.5"});
        CHECK(count(front) == 0);
        CHECK(count(behind) == 1);
        CHECK(count("AlertYesNo") == 0); // whether to leave the game
    }
}
