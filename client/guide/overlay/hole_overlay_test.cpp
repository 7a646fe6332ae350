/*
 * Drives real presses and releases through an overlay above a button and compares what is heard,
 * in order. The log gets "b" and "e" from the button and "!" when the step ends, so one string
 * shows both what passed through and when the overlay finished. cover() and swipe() wait between
 * their steps, because the overlay follows its target and leaves in updates.
 */
#include "client/guide/models/hole_step.h"
#include "engine/input/input.h"
#include "tests/process_fixture.h"

using namespace qv;

namespace
{

/// A button with an overlay above it. The button notes the touches that begin and end on it, the overlay its
/// end.
class HoleFixture : public ProcessFixture
{
public:
    HoleFixture()
    {
        button.setPosition(200, 100);
        button.setSize(100, 50);
        button.listen(TouchListener{.began =
                                        [this](const Touch& touch) {
                                            const bool isHit = button.worldBox().contains(touch.at);
                                            log += isHit ? "b" : "";
                                            return isHit;
                                        },
                                    .ended = [this](const Touch&) { log += "e"; }});
    }

    NodeRef cover(HoleStep step)
    {
        // Replaces whatever callback the step had, so that every end shows up in the log.
        step.onTouched = withSession([this] { log += "!"; });
        const NodeRef overlay = showHole(std::move(step), scene());
        wait(0.1);
        return overlay;
    }
    /// What is heard of a finger that goes from one place to another.
    std::string swipe(Point from, Point to)
    {
        log.clear();
        theInput().press(0, from);
        theInput().move(0, to);
        // Lets updates pass while the finger is down, when the hole must hold still.
        wait(0.1);
        theInput().release(0, to);
        wait(0.1);
        return log;
    }

    Node& button = scene().add(create<Node>());
    std::string log;
};

// The button spans 200 to 300 by 100 to 150. The first two points lie in it, about 42.7 apart,
// which is more than the slop of 25 used below.
constexpr Point inside{250, 125}, alsoInside{290, 140}, outside{600, 400};

} // namespace

TEST_CASE_FIXTURE(HoleFixture, "each kind of overlay decides what a finger reaches and what ends it")
{
    using enum HoleStep::Touch;
    const struct {
        const char* name;
        HoleStep step;
        const char *tap, *dragWithin, *fromOutside, *toOutside, *beside;
    } cases[] = {
        {"the control takes the tap, and hears of its end last",
         {.touch = throughHole},
         "b!e",
         "b!e",
         "",
         "be",
         ""},
        {"a drag is no tap", {.touch = throughHole, .slop = 25}, "b!e", "be", "", "be", ""},
        {"a touch counts that only ends there",
         {.touch = throughHole, .endsFromOutside = true},
         "b!e",
         "b!e",
         "!",
         "be",
         ""},
        {"the control takes nothing", {.touch = holeOnly}, "!", "!", "!", "", ""},
        {"any touch", {.touch = anywhere}, "!", "!", "!", "!", "!"},
        {"an explanation", {.touch = explains}, "b!e", "b!e", "!", "b!e", "!"},
        {"a button of its own", {.touch = buttonOnly}, "", "", "", "", ""},
        {"a frame", {.touch = none}, "be", "be", "", "be", ""},
    };
    for (const auto& c : cases) {
        CAPTURE(std::string(c.name));
        const auto heard = [&](Point from, Point to) {
            // The table is constant and cover() consumes its step, so every run works on a copy.
            HoleStep step = c.step;
            step.target = button;
            const NodeRef overlay = cover(std::move(step));
            const std::string result = swipe(from, to);
            // The reference must be empty exactly when the end was heard. An overlay that is left
            // over is removed, or it would cover the button in the next run.
            CHECK(static_cast<bool>(overlay) == (result.find('!') == std::string::npos));
            if (overlay)
                overlay->remove();
            return result;
        };
        CHECK(heard(inside, inside) == c.tap);
        CHECK(heard(inside, alsoInside) == c.dragWithin);
        CHECK(heard(outside, inside) == c.fromOutside);
        CHECK(heard(inside, outside) == c.toOutside);
        CHECK(heard(outside, outside) == c.beside);
    }
}

TEST_CASE_FIXTURE(HoleFixture,
                  "a second finger reaches nothing either, and a missed tap leaves the overlay closed")
{
    cover({.target = button});
    // The button hears both ends of the drag, but a release outside the hole does not finish the
    // step.
    CHECK(swipe(inside, outside) == "be");
    log.clear();
    theInput().press(0, outside);
    theInput().press(1, {700, 400});
    // Placed behind everything and taking any touch, this node would note a finger that the
    // overlay let through.
    Node& behind = scene().add(create<Node>(), -1);
    behind.listen(TouchListener{.began = [this](const Touch&) {
        log += "?";
        return true;
    }});
    theInput().press(2, {710, 400});
    CHECK(log.empty());
    theInput().cancelAll();
}

TEST_CASE_FIXTURE(HoleFixture, "the hole goes with its target, at the size that a player sees")
{
    Node& bar = scene().add(create<Node>());
    bar.setScale(0.5f);
    Node& card = bar.add(create<Node>());
    card.setSize(200, 100);
    cover({.target = card, .grow = {10, 20}, .shift = {0, 5}});
    // At half scale the card is seen as 100 x 50 around (50, 25). Growth makes it 110 x 70, the
    // shift moves the centre to (50, 30), and the corner comes to (-5, -5).
    CHECK(shownHole() == Rect{-5, -5, 110, 70});
    bar.setPosition(300, 200);
    wait(0.1);
    CHECK(shownHole() == Rect{295, 195, 110, 70});

    bar.setVisible(false); // nothing to be seen: nothing may be kept away
    wait(0.1);
    CHECK_FALSE(shownHole());
    // The overlay still exists, but without a hole it passes the tap on and does not count it.
    CHECK(swipe(inside, inside) == "be");
}

TEST_CASE_FIXTURE(HoleFixture, "an overlay whose target goes goes as well, without having been followed")
{
    const NodeRef card = scene().add(create<Node>());
    card->setSize(200, 100);
    const NodeRef overlay = cover({.target = card});
    card->remove();
    wait(0.1);
    CHECK_FALSE(overlay);
    CHECK(log.empty());
    // A removed target is refused at once, while a step that any touch ends needs none.
    CHECK_FALSE(makeHole({.target = card}));
    CHECK(makeHole({.touch = HoleStep::Touch::anywhere}));
}

TEST_CASE_FIXTURE(HoleFixture, "within a row only its button ends the step, and some steps end by themselves")
{
    Node& claim = button.add(create<Node>());
    // In the screen's coordinates this is 280 to 300 by 120 to 140, so (250, 125) misses it and
    // (290, 130) hits it.
    claim.setPosition(80, 20);
    claim.setSize(20, 20);
    const NodeRef overlay = cover({.target = button, .endsOn = claim});
    CHECK(swipe(inside, inside) == "be");
    CHECK(swipe({290, 130}, {290, 130}) == "b!e");
    CHECK_FALSE(overlay);

    log.clear();
    cover({.target = button, .touch = HoleStep::Touch::explains, .endsAfter = 2});
    // With the 0.1 s spent in cover() this makes 1.6 s, still short of 2; the next wait brings it
    // to 2.1 s.
    wait(1.5);
    CHECK(log.empty());
    wait(0.5);
    CHECK(log == "!");
}
