/*
 * Runs each case on a node of its own: a finger presses the middle, may slide off, goes up, and
 * the calls of tapped and held are compared with the case.
 */
#include "engine/input/hold.h"

#include "engine/input/input.h"
#include "tests/engine_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(EngineFixture,
                  "A tap counts once, a finger that stays counts on, one that slid off no more")
{
    struct Case {
        std::string name;
        double every, before, after; // seconds until the finger slides off, and until it goes
        int taps, holds;
    };
    const Case cases[] = {
        {"tap", 0.1, 0.2, 0, 1, 0},      {"counting", 0.1, 1, 0, 0, 6},      {"once", 0, 1, 0, 0, 1},
        {"slid off", 0.1, 0.2, 1, 0, 0}, {"slid off late", 0.1, 1, 1, 0, 6},
    };
    for (const Case& c : cases) {
        CAPTURE(c.name);
        auto& node = scene().add(create<Node>());
        node.setSize(100, 100);
        int taps = 0, holds = 0;
        listenForHold(node, {.tapped = [&] { ++taps; }, .held = [&] { ++holds; }, .every = c.every});
        theInput().press(0, {50, 50});
        wait(c.before);
        // x = 150 lies beyond the node's width of 100. The release below is back at 50, inside
        // again, and still must not count as a tap after the slide.
        if (c.after > 0)
            theInput().move(0, {150, 50});
        wait(c.after);
        theInput().release(0, {50, 50});
        wait(0.5);
        CHECK(taps == c.taps);
        CHECK(holds == c.holds);
        node.remove();
    }
}
