/*
 * Checks what a player has at given steps of the tutorial, which steps are kept, and that gifts
 * and hurried works cost him nothing. Each newcomer starts from the sample profile of one step and
 * moves on by reporting others. The commands read the step from the profile, so a report has to
 * come before whatever depends on it.
 */
#include "server/refusal.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;

namespace
{

// Starts from the profile named after the step, such as step-18.
struct Newcomer : ServerFixture {
    explicit Newcomer(int64_t step) : ServerFixture(concat("step-", step)) {}

    void report(int64_t step) { ask(RpcCode::ACT_GUIDE_NEXT_CODE, concat(R"({"step": )", step, "}")); }
};

} // namespace

TEST_CASE("at each step, a newcomer owns what the tutorial has brought him")
{
    // Several rows follow one thing through the steps: building 10017_0 has level 0 at step 4, 60
    // as its build_cd at step 5 and level 1 at step 7.
    struct {
        int64_t step;
        const char* path;
        int64_t value;
    } const cases[] = {{0, "buildings.10004_0.level", 1},
                       {0, "coin", 4000},
                       {0, "is_name", 0},
                       {4, "buildings.10017_0.level", 0},
                       {5, "buildings.10017_0.build_cd", 60},
                       {7, "buildings.10017_0.level", 1},
                       {18, "soldiers.20001", 0},
                       {20, "soldiers.20001", 20},
                       {20, "soldiers.20005", 0},
                       {21, "soldiers.20005", 16},
                       {28, "is_name", 1},
                       {35, "buildings.10009_0.level", 2}};
    for (const auto& [step, path, value] : cases) {
        // Each row makes a newcomer of its own, so no row depends on another.
        CAPTURE(step);
        CAPTURE(path);
        CHECK(Newcomer(step).number(path) == value);
    }
}

TEST_CASE("only steps of the tutorial are kept, and whoever has finished it stays so")
{
    Newcomer newcomer(4);
    // 60 is not a step of the tutorial, so it is refused and the guide stays where it was.
    CHECK(newcomer.refusalOf(RpcCode::ACT_GUIDE_NEXT_CODE, R"({"step": 60})") ==
          std::string(Refused::outOfDate));
    newcomer.report(300);
    CHECK(newcomer.number("guide") == 300);
    // Steps are not ordered by their numbers: 300 is still within the tutorial, and 50 finishes
    // it. The report of 37 is therefore answered but not kept.
    newcomer.report(50);
    newcomer.report(37);
    CHECK(newcomer.number("guide") == 50);
}

TEST_CASE("each gift of the tutorial is given once, at its step")
{
    Newcomer newcomer(18);
    // Step 18 brings no gift, so asking for one is refused.
    CHECK(newcomer.refusalOf(ACT_GUIDE_ADD_SOLDIERS) == std::string(Refused::outOfDate));
    const int64_t coins = newcomer.number("coin");
    // Each gift is asked for twice, as if the answer had been lost. The return to 20 gives nothing
    // either, because the gift of step 30 has been noted and 20 is below it. So 16 archers and 450
    // coins come once.
    for (const int64_t step : {20, 30, 20}) {
        newcomer.report(step);
        newcomer.ask(ACT_GUIDE_ADD_SOLDIERS);
        newcomer.ask(ACT_GUIDE_ADD_SOLDIERS);
    }
    CHECK(newcomer.number("soldiers.20005") == 16);
    CHECK(newcomer.number("coin") == coins + 450);
}

TEST_CASE("the tutor pays for the works that she teaches")
{
    for (const int64_t step : {5, 9, 13, 35}) {
        CAPTURE(step);
        Newcomer newcomer(step);
        const int64_t diamonds = newcomer.number("credits");
        // There must be a work under way, or finishing it for nothing would prove nothing.
        CHECK_FALSE(newcomer.me("worker_line").empty());
        newcomer.ask(ACT_CLEAN_ONE_WORK_LINE_CODE);
        CHECK(newcomer.me("worker_line").empty());
        CHECK(newcomer.number("credits") == diamonds);
    }

    Newcomer recruit(18);
    // Trains soldiers, completes them at once and tells how many diamonds that took.
    const auto spentOn = [&](int soldiers) {
        const int64_t diamonds = recruit.number("credits");
        recruit.ask(ACT_CREATE_SOLDIER_CODE,
                    concat(R"({"bid": "10004_0", "soldierList": [[20001, )", soldiers, "]]}"));
        recruit.ask(ACT_ITEM_MAKE_COMPLETION_CODE, R"({"bid": "10004_0"})");
        return diamonds - recruit.number("credits");
    };
    // The first 5 and the next 15 make up the 20 soldiers of the tutorial and are free; the
    // twenty-first has its price.
    CHECK(spentOn(5) == 0);
    CHECK(spentOn(15) == 0);
    CHECK(spentOn(1) > 0);
    CHECK(recruit.number("soldiers.20001") == 21);
}
