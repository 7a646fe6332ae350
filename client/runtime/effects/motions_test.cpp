/*
 * Checks motions by looking at a node at chosen moments: at the peak of a round, at its end, or
 * just before and after a motion is over. The waits therefore follow from the durations of the
 * motions and must change with them. Presses and drags go through the input, as a finger's would.
 */
#include "client/runtime/effects/motions.h"

#include "client/runtime/effects/battle_numbers.h"
#include "client/runtime/screen/click.h"
#include "engine/input/input.h"
#include "tests/process_fixture.h"

using namespace qv;
using doctest::Approx;

TEST_CASE_FIXTURE(ProcessFixture, "motions that draw the eye repeat, and one takes the place of the other")
{
    struct Case {
        const char* name;
        void (*start)(NodeRef);
        double peakAt, round;
        float peak;
    };
    // `peakAt` and `round` are sums of the motion's parts. The chest peaks after 0.2 + 0.1 + 0.2 =
    // 0.5 s and repeats after 0.5 + 0.2 + 2 = 2.7 s.
    const Case cases[] = {
        {"button", GlobalBtnJump, 0.2, 1, 1.1f},
        {"chest", boxCanOpen, 0.5, 2.7, 1.1f},
        {"item", [](NodeRef node) { startBreathing(node); }, 0.4, 0.9, 1.05f},
    };
    // Shared by all rows: each motion must replace the one before, or the scales would not fit.
    Node& node = scene().add(create<Node>());
    for (const Case& one : cases) {
        CAPTURE(one.name);
        one.start(node);
        // Looks at the third round, which shows that the motion repeats.
        wait(2 * one.round + one.peakAt);
        CHECK(node.scale() == Approx(one.peak));
        wait(one.round - one.peakAt);
        CHECK(node.scale() == Approx(1));
        one.start({});
    }
}

TEST_CASE_FIXTURE(ProcessFixture, "an item goes on breathing after a drag, but not after a tap")
{
    Node& item = scene().add(create<Node>());
    item.setSize(200, 200);
    Node& mask = item.add(create<Node>());
    addClickEventListenerAndMoveCancel(item, {});
    startBreathing(item, mask);
    // Also checks that the mask is in step with its item each time it is asked.
    const auto breathes = [&] {
        CHECK(mask.visible() == item.hasAction(breatheTag));
        CHECK(mask.hasAction(breatheMaskTag) == item.hasAction(breatheTag));
        return item.hasAction(breatheTag);
    };
    theInput().press(0, {50, 50});
    CHECK_FALSE(breathes());
    // Moving 40 aside makes it a drag, so the release brings the breathing back.
    theInput().move(0, {90, 50});
    theInput().release(0, {90, 50});
    CHECK(breathes());
    wait(0.5);
    theInput().press(0, {50, 50});
    theInput().release(0, {50, 50});
    wait(0.5);
    CHECK_FALSE(breathes());
    CHECK(item.scale() == Approx(1));
}

TEST_CASE_FIXTURE(ProcessFixture, "a layout's timeline stops at its end, unless it shall loop on")
{
    Node &rewound = scene().add(create<Node>()), &looping = scene().add(create<Node>());
    // Loops by request, yet must stand still after its first end, because rewinding is the
    // default.
    PlayTimelineByLayout(rewound, "obtain/anim_qv_coin", Loop::Yes);
    PlayTimelineByLayout(looping, "obtain/anim_qv_coin", Loop::Yes, false);
    PlayTimelineByLayout({}, "obtain/anim_qv_coin");
    wait(0.1);
    CHECK(rewound.scale() > 1.3);
    wait(0.4);
    CHECK(rewound.scale() == 1);
    CHECK(looping.scale() > 1.3);
}

TEST_CASE_FIXTURE(ProcessFixture, "a battle number rises and goes, or comes back to be shown again")
{
    struct Case {
        const char* name;
        void (*start)(NodeRef, FloatEnd);
        int steps; // of 1/30 s
        float rise;
    };
    const Case cases[] = {
        {"damage", GlobalDoDropAction, 28, 65},
        {"healing", GlobalBattleAddBloodAction, 31, 60},
        {"poison", GlobalBattlePoisondAction, 30, 55},
    };
    Node& reused = scene().add(create<Node>());
    for (const Case& one : cases) {
        CAPTURE(one.name);
        // The reference turns empty when its node is gone, which is how the end without a function
        // is seen.
        const NodeRef once = scene().add(create<Node>());
        int ends = 0;
        // The row before left the node at the height it had risen to.
        reused.setPosition(0, 0);
        one.start(once, {});
        one.start(reused, [&](Node& node) { ends += &node == &reused; });
        wait(10.0 / 30);
        CHECK(reused.opacity() == 255);
        CHECK(reused.scale() > 0.9);
        // Ends one step before the motion does: for damage 10 + 17 = 27 of 28 steps. The next wait
        // of two steps passes the end.
        wait((one.steps - 11) / 30.0);
        CHECK((once && ends == 0));
        wait(2.0 / 30);
        CHECK((!once && ends == 1));
        CHECK(reused.position().distance({0, one.rise}) < 0.01);
    }
}
