#include "tests/game_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(GameFixture, "the attack report lists the ten newest attacks, and sums only those")
{
    play({"open attack_report_many", "wait 0.5"});
    CHECK(textOf("cup_num") == "-63");
    CHECK(textOf("star_num") == "+6");
    CHECK(count(R"("2h 31m ago")") == 1);
    play({"wheel 500 300 -40", "until ttf_more 3"});
}
