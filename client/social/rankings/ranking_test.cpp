/*
 * Checks the ranking of friends on plain data, and the own row in the running game. The first test
 * turns a ranking into one line of text, so that places, order and trophies are compared at once.
 */
#include "client/social/rankings/ranking.h"

#include "tests/game_fixture.h"

using namespace qv;

namespace
{

std::string shown(const Ranking<RankedPlayer>& ranking)
{
    std::string rows;
    for (const RankedPlayer& entry : ranking.entries)
        rows += concat(entry.rank, ":", entry.player.uid, "=", entry.player.trophies, " ");
    return rows + (ranking.own ? concat("own ", ranking.own->rank) : "no own");
}

} // namespace

TEST_CASE("friends are ranked by trophies, or by those of a hero whom they have")
{
    const Value rows = *parseJson(R"([
        {"uid": 7, "trophy_num": 30, "hero_trophy": {"40001": 0}},
        {"uid": 12, "trophy_num": 50, "hero_trophy": {"40001": 9}},
        {"uid": 9, "trophy_num": 30, "hero_trophy": {"40003": 4}},
        {"uid": 8, "trophy_num": 20, "hero_trophy": {"40001": 9}}])");
    // 9 and 7 tie at 30, and the higher uid wins.
    CHECK(shown(rankFriends(rows, 0, "7")) == "1:12=50 2:9=30 3:7=30 4:8=20 own 3");
    // 9 has no entry for this hero, so he drops out and takes the own entry with him; 7 stays with
    // 0.
    CHECK(shown(rankFriends(rows, 40001, "9")) == "1:12=9 2:8=9 3:7=0 no own");
}

TEST_CASE_FIXTURE(GameFixture, "the own place is in sight once, wherever the list is scrolled to")
{
    play({"open rankings", "until own"});
    for (const char* scrolled : {"wheel 800 300 0", "wheel 800 300 -75", "wheel 800 300 -200"}) {
        play({scrolled, "wait 2"});
        CHECK(count("own") == 1);
    }
    play({"tap btn_2", "wait 1"});
    CHECK(count("own") == 1);
}
