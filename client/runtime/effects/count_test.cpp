/*
 * Runs counts on a label in simulated time and compares what the label shows with tables. One
 * fixture steps the engine until the label has no actions left and keeps each new text. The rows
 * of the first test share a label, so their order matters: each begins where the one before ended.
 */
#include "client/runtime/effects/count.h"

#include "tests/engine_fixture.h"

using namespace qv;

namespace
{
struct CountFixture : EngineFixture {
    Label& label = scene().add(create<Label>("?"));
    double seconds = 0;

    /// All that the label shows until it rests.
    std::vector<std::string> watch()
    {
        // Far finer than the quickest pace in the table, 0.066 s for 11 texts, so none slips by
        // between two looks.
        constexpr double step = 0.0005;
        std::vector<std::string> shown;
        std::string last = label.text();
        for (seconds = 0; label.hasActions(); seconds += step) {
            engine.step(step);
            if (label.text() != last)
                shown.push_back(last = label.text());
        }
        return shown;
    }
};
} // namespace

TEST_CASE_FIXTURE(CountFixture, "a number counts in at most 30 steps, and never beyond its goal")
{
    struct Case {
        const char* name;
        int64_t to; // from that of the row before
        size_t steps;
        const char *first, *lastButOne, *last;
        double seconds;
    };
    // The stride is a 30th of the way, rounded down. From 21 to 100 it is 79 / 30 = 2, so the 29th
    // text is 79 and the last one leaps to 100. From 100 to 0 it is -4, which arrives after 25
    // texts.
    const Case cases[] = {
        {"the first use begins at 0", 5, 6, "0", "4", "5", 0.21},
        {"a few, slowly", 10, 5, "6", "9", "10", 0.15},
        {"more than ten, quickly", 21, 11, "11", "20", "21", 0.066},
        {"strides are rounded down", 100, 30, "23", "79", "100", 0.465},
        {"an emptied purse never shows a debt", 0, 25, "96", "4", "0", 0.465},
        {"large", 3'000'000'000, 30, "100,000,000", "2,900,000,000", "3,000,000,000", 0.465},
        {"below 0 where that is the goal", -30, 30, "2,899,999,999", "99,999,971", "-30", 0.465},
    };
    for (const Case& one : cases) {
        CAPTURE(one.name);
        CHECK(numChangeEffect(label, one.to));
        const auto shown = watch();
        REQUIRE(shown.size() == one.steps);
        CHECK(shown.front() == one.first);
        CHECK(shown.end()[-2] == one.lastButOne);
        CHECK(shown.back() == one.last);
        CHECK(std::abs(seconds - one.seconds) < 0.002);
    }
}

TEST_CASE_FIXTURE(CountFixture, "a count takes the place of an earlier one, and tells of its end once")
{
    std::string ends;
    Node& unit = label.add(create<Node>());
    unit.setName("ttf");
    numChangeEffect(label, 900, {.onEnd = [&] { ends += "first "; }});
    wait(0.1);
    const CountOptions options{
        .prefix = "+", .suffix = "/9", .plain = true, .reposition = true, .onEnd = [&] {
            ends += "second ";
        }};
    numChangeEffect(label, 1200, options);
    // Compared with the goal, not with the number in sight: the count to 1200 is still running
    // here.
    CHECK_FALSE(numChangeEffect(label, 1200, {.onEnd = [&] { ends += "same "; }}));
    wait(1);
    CHECK(label.text() == "+1200/9");
    CHECK(unit.position().x == label.width() + 2);
    CHECK(ends == "second ");
}
