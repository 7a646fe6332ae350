/*
 * Checks the three ways of fitting a label to a box with numbers worked out by hand. `begin` sets
 * box and label back to known sizes, so the cases do not depend on each other. The marquee is
 * checked by letting time pass and reading where the label's edges are.
 */
#include "client/kit/layout_format.h"

#include "engine/text/label.h"
#include "tests/engine_fixture.h"

using namespace qv;
using doctest::Approx;

namespace
{
// The scene owns both nodes and the members only refer to them; `box` is declared first because
// `label` is added to it.
struct FitFixture : EngineFixture {
    Node& box = scene().add(create<Node>());
    Label& label = box.add(create<Label>("", 20));

    /// A label of that width at the left end of a box of 200.
    void begin(float labelWidth)
    {
        box.setSize(200, 30);
        label.setFontSize(20);
        label.setArea({labelWidth, 30});
        label.setAnchor(0, 0);
        label.setPosition(0, 0);
    }
};
} // namespace

TEST_CASE_FIXTURE(FitFixture, "a text that is too wide gets a smaller font, but one that can be read")
{
    // 250 in 200 gives 16 - 1 = 15, and 200 in 110 gives 11 - 1 = 10. At 5000 the sum falls below
    // zero, so the lower limit of 8 holds.
    const struct {
        const char* name;
        float labelWidth;
        bool boxed;
        float font;
    } cases[] = {
        {"as wide as the box", 200, true, 20},
        {"a quarter wider", 250, true, 15},
        {"wider than the width given in place of a box", 200, false, 10},
        {"endless", 5000, true, 8},
    };
    for (const auto& one : cases) {
        CAPTURE(one.name);
        begin(one.labelWidth);
        // The width of 110 is passed in the boxed cases too, which shows that the box's width
        // takes precedence.
        LayoutFormat::autoScaleText(one.boxed ? &box : nullptr, label, {.width = 110});
        CHECK(label.fontSize() == one.font);
    }
}

TEST_CASE_FIXTURE(FitFixture, "a box may grow around its text instead")
{
    begin(250);
    LayoutFormat::autoScaleText(box, label, {.widen = true});
    CHECK(box.size() == Size{262, 30});
    CHECK(label.box() == Rect{6, 0, 250, 30});
    CHECK(label.fontSize() == 20);

    // The box is 262 wide by now and the label would fit, so both are set back before the second
    // way is tried.
    begin(250);
    LayoutFormat::autoScaleSpecialText(box, label, true);
    CHECK(box.size() == Size{262, 30});
    CHECK(label.box().center().x == 0);
}

TEST_CASE_FIXTURE(FitFixture, "a marquee shows both ends of its text in turn, until the text fits")
{
    begin(200);
    LayoutFormat::horseRaceLampTTF(label, box);
    CHECK(!label.hasActions());

    begin(201); // 7 units take a whole second
    LayoutFormat::horseRaceLampTTF(label, box);
    wait(0.5);
    // Starts at 3 and covers half of its 7 units: 3 - 3.5 = -0.5.
    CHECK(label.box().x == Approx(-0.5));

    label.setArea({300, 30}); // 106 units in 2.1 s; the earlier run does not add to it
    LayoutFormat::horseRaceLampTTF(label, box);
    // One round lasts 2.1 + 0.4 + 0.4 = 2.9 s, the sum of the four waits. The checks fall at the
    // end of the run, within the first pause, after the jump back and at the start of the next
    // round.
    for (int round = 0; round < 3; ++round) {
        CHECK(label.box().x == Approx(3).epsilon(0.001));
        wait(2.1);
        CHECK(label.box().right() == Approx(197));
        wait(0.3);
        CHECK(label.box().right() == Approx(197));
        wait(0.2);
        CHECK(label.box().x == Approx(3).epsilon(0.001));
        wait(0.3);
    }

    wait(1);
    label.setArea({100, 30});
    LayoutFormat::horseRaceLampTTF(label, box);
    wait(1);
    // The label is back at the x of 0 and the left anchor it had before the first run, not at the
    // run's start of 3.
    CHECK(label.box() == Rect{0, 0, 100, 30});
}
