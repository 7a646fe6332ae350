/*
 * Runs ScrollView through simulated fingers, wheel turns and calls, and compares places and
 * notices. Notices and presses of nodes in the content are written as short words into notes, in
 * the order in which they come. The last test draws for real and looks at single pixels instead.
 */
#include "engine/ui/scroll_view.h"

#include "engine/draw/shapes.h"
#include "tests/drawing_fixture.h"
#include "tests/scroll_fixture.h"

#include <map>

using namespace qv;

namespace
{

/// 300 high, before a content of 1500.
struct ListFixture : ScrollFixture {
    ListFixture()
    {
        // With the corner as anchor and the view at the origin, touch points are points of the
        // view as well, with y upwards.
        view.setAnchor(0, 0);
        view.setContentSize({200, 1500});
        noteNotices(view);
    }
    float scrolled() { return view.scrolled().y; }

    ScrollView& view = scene().add(create<ScrollView>(ScrollWays::Vertical, Size{200, 300}));
};

} // namespace

TEST_CASE_FIXTURE(ListFixture,
                  "a content goes on when it is let go, and ends at one place however long the steps are")
{
    struct Push {
        const char* name;
        float from, to;
        double seconds;
        const char* notices;
    };
    // Upward drags scroll on and downward ones pull the start below its end. The last row moves 3
    // units, less than the 10 that start a scroll, so nothing is noted.
    const Push pushes[] = {{"softly", 50, 150, 0.3, "began ended "},
                           {"hard, to the end", 20, 280, 0.1, "began end bounced ended "},
                           {"beyond the start", 280, 20, 0.3, "began bounced ended "},
                           {"and held there", 100, 103, 0.3, ""}};
    for (const Push& push : pushes) {
        CAPTURE(push.name);
        std::map<double, float> ends;
        for (const double steps : {10, 30, 60}) {
            CAPTURE(steps);
            step = 1 / steps;
            view.scrollTo({});
            // The jump back to the start may be noted too and is not part of the push.
            notes.clear();
            drag({100, push.from}, {100, push.to}, push.seconds);
            const float letGo = scrolled();
            rest();
            CHECK(notes == push.notices);
            ends[steps] = scrolled();
            // Upward pushes must carry on by more than 30 after the finger has left.
            if (push.to > push.from + 10)
                CHECK(scrolled() > letGo + 30);
        }
        CHECK(ends[10] == doctest::Approx(ends[30]).epsilon(0.001));
        CHECK(ends[60] == doctest::Approx(ends[30]).epsilon(0.001));
    }
}

TEST_CASE_FIXTURE(ListFixture, "under a finger the content follows, and less and less beyond its ends")
{
    drag({100, 50}, {100, 150}, 0.3, false);
    CHECK(scrolled() == doctest::Approx(90)); // all but what a tap may tremble
    // The finger is now 100 below where it started, and less the 10 units the pull is -110. The
    // next move makes it -210, but the place must grow by less than the first time.
    theInput().move(0, {100, -50});
    const float once = -scrolled();
    theInput().move(0, {100, -150});
    CHECK(once > 20);
    CHECK(-scrolled() > once);
    CHECK(-scrolled() < 2 * once);
    view.setBounces(false);
    // Without bounces the same pull shows nothing beyond the start.
    theInput().move(0, {100, -250});
    CHECK(scrolled() == 0);
}

TEST_CASE_FIXTURE(ListFixture, "what is pressed in the content keeps a touch only as long as it is a tap")
{
    // At rest the content starts 1200 below the view, so a height of 1250 in it is 50 on the
    // screen.
    Node& button = addNoting(view.content(), 'b', {50, 1250});
    view.onScroll(nullptr);
    // 20 units already scroll, but stay under the 25 at which the press is taken away; the 30 of
    // the next drag go past it.
    drag({100, 100}, {100, 120}, 0.3);
    CHECK(notes == "b+ b- ");
    drag({100, 100}, {100, 130}, 0.3);
    CHECK(notes == "b+ b- b+ b! ");

    view.scrollTo({});
    notes.clear();
    // Starts to the left of the button, so that this push is not noted.
    drag({20, 200}, {20, 270}, 0.1);
    wait(0.2);
    const float place = scrolled();
    const Point pressed = button.toWorld({50, 50});
    // The content is fast enough here to be caught: the button hears the press and at once its
    // cancelling.
    drag(pressed, pressed, 0.1); // stops it, and presses nothing
    CHECK(notes == "b+ b! ");
    rest();
    CHECK(scrolled() == doctest::Approx(place).epsilon(0.01));
}

TEST_CASE_FIXTURE(ListFixture, "touches outside the view reach nothing in its content")
{
    addNoting(view.content(), 'b', {50, 1150});
    // The button reaches beyond the lower edge of the view, so both fingers are over it, but the
    // second is outside the view.
    theInput().press(0, {100, 20});
    theInput().press(1, {100, -20});
    CHECK(notes == "b+ ");
}

TEST_CASE_FIXTURE(ListFixture, "places are told and set in units and in percent, at once or in time")
{
    view.scrollToPercent({0, 50});
    // Half of 1500 - 300.
    CHECK(scrolled() == 600);
    CHECK(view.content().position().y == -600);
    // Far beyond the end, so it is cut to 1200.
    view.scrollTo({0, 5000}, 0.2);
    wait(0.1);
    CHECK(view.percent().y > 60);
    CHECK(view.percent().y < 100);
    wait(0.1);
    CHECK(view.percent().y == 100);
    view.setContentSize({200, 700});
    // It stood at 1200, and now 700 - 300 is the furthest.
    CHECK(scrolled() == 400);
    view.setContentSize({200, 100});
    CHECK(view.percent().y == 0);
    // A content smaller than its view hangs from the top: 300 - 100.
    CHECK(view.content().position().y == 200); // at the top
}

TEST_CASE_FIXTURE(ListFixture, "the wheel turns the view under the pointer; one that goes sideways too")
{
    ScrollView& strip = view.content().add(create<ScrollView>(ScrollWays::Horizontal, Size{200, 100}));
    // The anchor is in its middle, so it takes up 100 to 200 on the screen.
    strip.setPosition(100, 1350);
    strip.setContentSize({900, 100});
    const auto turn = [&](Point by) {
        // 195 is over the strip before and after the outer view scrolls by 90, which lifts the
        // strip to 190 to 290.
        theInput().hover().pointAt({100, 195});
        theInput().hover().turnWheel(by);
        wait(1);
    };
    turn({1, 0});
    CHECK(strip.scrolled().x == 90);
    // The strip has no upright way, so the turn goes to the view around it.
    turn({0, -1});
    CHECK(scrolled() == 90);
    view.setTouchable(false);
    // With the outer view out of play the same upright turn moves the strip sideways by one notch.
    turn({0, -1});
    CHECK(strip.scrolled().x == 180);
    CHECK(scrolled() == 90);
}

TEST_CASE_FIXTURE(Drawing, "nothing of the content is drawn outside the view")
{
    ScrollView& view = put(scene(), create<ScrollView>(ScrollWays::Vertical, Size{20, 10}), {10, 10});
    view.setContentSize({20, 50});
    // Larger than the view on all four sides: scrolled by 20 it covers 0 to 40 across and -10 to
    // 35 up, while the view shows 10 to 30 and 10 to 20.
    put(view.content(), create<ColorBox>(red, Size{40, 45}), {-10, 0});
    view.scrollTo({0, 20});
    draw();
    // Pairs on both sides of each edge: the last pixel inside is red, the next one outside stays
    // black.
    const Spot spots[] = {{9, 15, black},  {10, 10, red},  {29, 19, red},
                          {30, 15, black}, {15, 9, black}, {15, 20, black}};
    checkSpots(spots);
}
