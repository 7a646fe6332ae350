/*
 * Plays touches against the click variants and counts how often the handler runs. The fixture puts
 * nodes of 100 by 100 at the same spot, so a later node lies in front of an earlier one, and
 * several tests rely on that to see which of them gets a tap. Time passes only through wait(),
 * which lets animations finish and guards expire between steps. Many checks run over a table, with
 * a fresh node for each row.
 */
#include "client/runtime/screen/click.h"

#include "client/runtime/screen/second_tap.h"
#include "engine/audio/audio.h"
#include "engine/input/input.h"
#include "tests/process_fixture.h"

using namespace qv;

namespace
{
// The middle of a node from addNode(), and a point well away from it.
constexpr Point inside{150, 150}, outside{500, 500};

struct ClickFixture : ProcessFixture {
    int clicks = 0;
    ClickHandler count = [this](Node&) { ++clicks; };

    /// From (100, 100) to (200, 200).
    Node& addNode()
    {
        Node& node = scene().add(create<Node>());
        node.setPosition(100, 100);
        node.setSize(100, 100);
        return node;
    }
    void tap(Point at = inside)
    {
        theInput().press(0, at);
        theInput().release(0, at);
    }
};

using Register = void (*)(NodeRef, ClickHandler);
// Later tables pick the standard variant by index 0 and the plain one by index 1, so the order has
// to stay.
const std::pair<const char*, Register> variants[] = {
    {"standard", [](NodeRef n, ClickHandler c) { addClickEventListenerNew(n, c); }},
    {"plain", [](NodeRef n, ClickHandler c) { addClickEventListener(n, c); }},
    {"tint", [](NodeRef n, ClickHandler c) { addClickEventListenerChangeColor(n, c); }},
    {"list", [](NodeRef n, ClickHandler c) { addClickEventListenerAndMoveCancel(n, c); }},
};

/// At rest, with its corner where it was.
bool looksAsBefore(const Node& node)
{
    // The box is compared as well because the newer variants move the anchor to the middle, which
    // must not shift the node on the screen.
    return node.scale() == 1 && node.color() == Color() && node.worldBox() == Rect{100, 100, 100, 100};
}
} // namespace

TEST_CASE_FIXTURE(ClickFixture, "each variant clicks once in 0.2 s, and not when the finger leaves")
{
    for (const auto& [name, registerClick] : variants) {
        CAPTURE(name);
        clicks = 0;
        Node& node = addNode();
        registerClick(node, count);
        tap();
        // The second tap falls within the 0.2 s guard and is dropped. The third comes 0.35 s after
        // the one that counted, so it counts again.
        wait(0.15);
        tap();
        CHECK(clicks == 1);
        wait(0.2);
        tap();
        CHECK(clicks == 2);

        wait(0.3);
        theInput().press(0, inside);
        wait(0.1);
        // Holds for all variants: the plain ones shrink at once, and the newer ones are at or near
        // the end of their 0.1 s animation.
        CHECK(node.scale() < 1);
        theInput().move(0, outside);
        theInput().release(0, outside);
        wait(0.3);
        CHECK(looksAsBefore(node));

        theInput().press(0, inside);
        theInput().cancel(0);
        wait(0.3);
        CHECK(looksAsBefore(node));
        CHECK(clicks == 2);
        tap(); // nothing is left of the cancelled touch
        CHECK(clicks == 3);
        node.remove();
        // The next variant's node appears at the same place, where a tap noted less than about
        // half a second ago would still hold back its first click.
        wait(0.6);
    }
}

TEST_CASE_FIXTURE(ClickFixture, "the plain variant leaves alone what the screen changed since")
{
    Node& node = addNode();
    addClickEventListener(node, count, {.scaleOnPress = false});
    // Changed after the registration, so a press that wrote back the registered scale of 1 or the
    // old colour would show.
    node.setColor({150, 150, 150});
    node.setScale(0.9f);
    tap();
    CHECK(clicks == 1);
    CHECK(node.color() == Color{150, 150, 150});
    CHECK(node.scale() == 0.9f);
}

TEST_CASE_FIXTURE(ClickFixture, "the standard variant forgives sliding off and back, and registering anew")
{
    Node& node = addNode();
    addClickEventListenerNew(node, [&](Node&) {
        ++clicks;
        addClickEventListenerNew(node, count); // in the middle of its own animation
    });
    theInput().press(0, inside);
    theInput().move(0, outside);
    // Long enough for the bounce after sliding off to finish; the release back inside has to click
    // all the same.
    wait(0.2);
    theInput().move(0, inside);
    theInput().release(0, inside);
    CHECK(clicks == 1);
    wait(0.3);
    CHECK(looksAsBefore(node));
    tap();
    // One more, not two: the new registration has replaced the first handler, which would have
    // counted too.
    CHECK(clicks == 2);
}

TEST_CASE_FIXTURE(ClickFixture, "items of a list: one press at a time, and a drag is no click")
{
    Node& node = addNode();
    Node& other = addNode();
    other.setPosition(300, 100);
    addClickEventListenerAndMoveCancel(node, count);
    addClickEventListenerAndMoveCancel(other, count);

    theInput().press(0, inside);
    // Refused, because the first finger holds the lock of the list.
    theInput().press(1, {350, 150});
    theInput().release(1, {350, 150});
    // 30 points from the start makes this a drag, and coming back to the start does not undo it.
    theInput().move(0, {180, 150});
    theInput().move(0, inside);
    theInput().release(0, inside);
    CHECK(clicks == 0);

    // The lock of a forgotten press opens after 2 s, but not that of a newer one.
    wait(1);
    // This press comes 1 s after the first. The timer of the first fires at 2 s and must leave the
    // lock alone, so the other item is still refused at 2.5 s. The timer of this press fires at 3
    // s, and at 3.5 s the other item clicks.
    theInput().press(0, inside);
    wait(1.5);
    theInput().press(1, {350, 150});
    theInput().release(1, {350, 150});
    CHECK(clicks == 0);
    wait(1);
    theInput().press(1, {350, 150});
    theInput().release(1, {350, 150});
    CHECK(clicks == 1);
}

TEST_CASE_FIXTURE(ClickFixture,
                  "a press may be refused by the screen, or outside the list that shows the node")
{
    Node& button = addNode();
    Node& item = addNode();
    addClickEventListenerNew(button, count);
    addClickEventListenerAndMoveCancel(item, count, {.clipRect = Rect{0, 0, 1280, 140}});
    // The item in front refuses, as height 150 lies above its clip of 140, and the button behind
    // it takes the tap.
    tap(); // the item is clipped there
    CHECK(clicks == 1);
    wait(0.6);
    button.data<ClickFields>().isTouched = false;
    item.data<ClickFields>().isTouched = false; // lists do not ask
    tap();
    CHECK(clicks == 1);
    // Inside the clip the item clicks although its isTouched is false, while the button refuses
    // because of its own.
    tap({150, 130});
    CHECK(clicks == 2);
    wait(0.3);
    item.data<ClickFields>().isProhibit = true;
    tap({150, 130});
    CHECK(clicks == 2);
}

TEST_CASE_FIXTURE(ClickFixture,
                  "a tap sounds, also one that comes too soon, unless it was asked to be silent")
{
    const auto soundsOfTap = [this] {
        wait(0.15);
        // Empties the record, so that only the sounds of the next tap are returned.
        theAudio().takeStarted();
        tap();
        return theAudio().takeStarted();
    };
    for (const auto& [name, registerClick] : variants) {
        CAPTURE(name);
        clicks = 0;
        Node& node = addNode();
        registerClick(node, count);
        // The second tap comes 0.15 s after the first: it sounds like the first but is too soon to
        // count.
        for (int i = 0; i < 2; ++i)
            CHECK(soundsOfTap() == std::vector<std::string>{"quorvale_sd/sound/click.mp3"});
        CHECK(clicks == 1);
        node.remove();
        wait(0.5);
    }
    // From here the nodes stay. Each new one lies in front and swallows the tap, so those behind
    // it add no sound.
    addClickEventListenerNew(addNode(), count, {.sound = 0});
    CHECK(soundsOfTap().empty());
    addClickEventListener(addNode(), count, {.soundName = ""});
    CHECK(soundsOfTap().empty());
    addClickEventListenerNew(addNode(), count, {.sound = 27});
    CHECK(soundsOfTap() == std::vector<std::string>{"quorvale_sd/sound/click_first.mp3"});
}

TEST_CASE_FIXTURE(ClickFixture, "the second half of a double tap does not reach what has just appeared there")
{
    // The rows mark the limits in time and distance: 0.45 s later and about 28 points away is
    // still held back, while 0.55 s later or 31 points away counts.
    const struct {
        const char* name;
        double later;
        Point at;
        int clicks;
    } cases[] = {
        {"in the same picture", 0, inside, 0},
        {"at once", 0.2, inside, 0},
        {"almost at once", 0.45, inside + Point{20, 20}, 0},
        {"after a moment", 0.55, inside, 1},
        {"elsewhere", 0.2, inside + Point{31, 0}, 1},
    };
    for (const auto& one : cases) {
        CAPTURE(one.name);
        clicks = 0;
        Node& behind = addNode();
        addClickEventListenerNew(behind, count);
        // Removes itself when clicked, so the second tap meets the node behind. That one has not
        // been clicked yet, which leaves only the second-tap guard to refuse it.
        addClickEventListenerNew(addNode(), [](Node& pressed) { pressed.remove(); });
        tap();
        wait(one.later);
        tap(one.at);
        CHECK(clicks == one.clicks);
        behind.remove();
        wait(1);
    }

    Node& list = addNode();
    Node& row = list.add(create<Node>());
    row.setSize(100, 100);
    addClickEventListenerNew(row, count);
    clicks = 0;
    tap();
    wait(2);
    // Taps on what the list contains are now held back for a moment, although the last one was 2 s
    // ago: 0.3 s later a tap is dropped, and 0.6 s later it counts.
    changeMeaning(list); // a late answer took the element away
    wait(0.3);
    tap();
    CHECK(clicks == 1);
    wait(0.3);
    tap();
    CHECK(clicks == 2);
}

TEST_CASE_FIXTURE(ClickFixture, "a node that is hidden, or goes while it is pressed, leaves taps to the next")
{
    for (const auto& [name, registerClick] : variants) {
        CAPTURE(name);
        clicks = 0;
        Node& behind = addNode();
        registerClick(behind, count);
        Node& parent = addNode();
        Node& node = parent.add(create<Node>());
        node.setSize(100, 100);
        registerClick(node, [](Node&) { FAIL_CHECK("the node in front was clicked"); });

        parent.setVisible(false);
        tap();
        CHECK(clicks == 1);
        parent.setVisible(true);
        wait(0.3);
        theInput().press(0, inside);
        // The press is still open when its node goes. The next tap has to reach the node behind at
        // once, which for the list variant also needs the lock to be free before its 2 seconds are
        // up.
        parent.remove();
        theInput().release(0, inside);
        tap();
        CHECK(clicks == 2);
        behind.remove();
        wait(0.6);
    }
}

TEST_CASE_FIXTURE(ClickFixture, "how a node looks while it is pressed")
{
    constexpr Color own{100, 200, 250};
    const struct {
        const char* name;
        Register registerClick;
        float scale; // of a node of scale 2
        Color colour;
    } cases[] = {
        {"standard", variants[0].second, 1.95f, {200, 200, 200}},
        {"darkened",
         [](NodeRef n, ClickHandler c) { addClickEventListenerNew(n, c, {.darkenOwnColour = true}); },
         1.95f,
         {78, 156, 196}},
        {"plain", variants[1].second, 1.9f, own},
        {"close button", addCloseButtonListener, 2, {175, 175, 175}},
        {"list",
         [](NodeRef n, ClickHandler c) { addClickEventListenerAndMoveCancel(n, c, {.pressScale = 0.8f}); },
         1.6f, own},
    };
    for (const auto& one : cases) {
        CAPTURE(one.name);
        Node& node = addNode();
        node.setScale(2);
        node.setColor(own);
        one.registerClick(node, count);
        // The middle of a node that covers 100 to 300 at scale 2.
        theInput().press(0, {200, 200});
        // Outlasts the press animation of 0.1 s. The standard variant settles at 2 - 0.05 = 1.95,
        // and the list variant at 2 * 0.8 = 1.6.
        wait(0.2);
        CHECK(node.scale() == doctest::Approx(one.scale));
        CHECK(node.color() == one.colour);
        theInput().release(0, {200, 200});
        wait(0.3);
        CHECK(node.worldBox() == Rect{100, 100, 200, 200});
        CHECK(node.color() == own);
        node.remove();
    }
}

TEST_CASE_FIXTURE(ClickFixture, "where a tap counts on a node that has grown to 300 by 300 since")
{
    static constexpr Rect large{-10, -10, 300, 300};
    const std::tuple<const char*, Register, int> cases[] = {
        {"as it was", variants[1].second, 0},
        {"measured anew",
         [](NodeRef n, ClickHandler c) { addClickEventListener(n, c, {.refreshRect = true}); }, 1},
        {"standard, measured anew",
         [](NodeRef n, ClickHandler c) { addClickEventListenerNew(n, c, {.refreshRect = true}); }, 1},
        {"standard, its own",
         [](NodeRef n, ClickHandler c) { addClickEventListenerNew(n, c, {.customRect = large}); }, 1},
        {"standard, clipped",
         [](NodeRef n, ClickHandler c) {
             // The anchor is in the middle here, so the grown node covers 0 to 300. Its point
             // (200, 200) lies at height 200 on the screen, above the clip's 100.
             addClickEventListenerNew(n, c, {.customRect = large, .clipRect = Rect{0, 0, 1280, 100}});
         },
         0},
        {"tint, its own",
         [](NodeRef n, ClickHandler c) { addClickEventListenerChangeColor(n, c, {.rect = large}); }, 1},
        {"list, its own",
         [](NodeRef n, ClickHandler c) {
             // Set before registering, as the list variant reads it only then.
             n->data<ClickFields>().spcial_rect = large;
             addClickEventListenerAndMoveCancel(n, c);
         },
         1},
    };
    for (const auto& [name, registerClick, expected] : cases) {
        CAPTURE(name);
        clicks = 0;
        Node& node = addNode();
        registerClick(node, count);
        node.setSize(300, 300);
        // This point lies outside the 100 by 100 measured at registration, but inside both the
        // grown node and the large rectangle.
        tap(node.toWorld({200, 200}));
        CHECK(clicks == expected);
        node.remove();
        wait(0.6);
    }
}

TEST_CASE_FIXTURE(ClickFixture, "the newer variants replace each other; the older ones share a node's guard")
{
    Node& node = addNode();
    addClickEventListenerNew(node, [](Node&) { FAIL_CHECK("the first handler was called"); }, {.sound = 27});
    addClickEventListenerAndMoveCancel(node, count);
    tap();
    // One sound shows that the first listener is gone; it would have played its own.
    CHECK(theAudio().takeStarted().size() == 1);
    CHECK(clicks == 1);

    Node& older = addNode();
    addClickEventListener(older, count, {.soundName = "click_first"});
    addClickEventListenerChangeColor(older, count);
    wait(0.6);
    tap();
    // Both listeners hear the tap and sound, but they share the node's clickedAt, so the handler
    // runs only once.
    CHECK(theAudio().takeStarted().size() == 2);
    CHECK(clicks == 2);
}

TEST_CASE_FIXTURE(ClickFixture, "an item of a list: 25 points of drag, its breathing, and what it lifts")
{
    const struct {
        const char* name;
        Point drag;
        bool cancelled;
        int clicks;
        bool breathesOn;
    } cases[] = {
        {"25 points", {15, 20}, false, 1, false},
        {"26 points", {10, 24}, false, 0, true},
        {"cancelled", {}, true, 0, true},
    };
    for (const auto& one : cases) {
        CAPTURE(one.name);
        clicks = 0;
        bool breathes = true;
        Node& lifted = addNode();
        Node& node = addNode();
        node.data<ClickFields>().breathe = [&](bool on) { breathes = on; };
        addClickEventListenerAndMoveCancel(node, count, {.liftNode = lifted});
        theInput().press(0, inside);
        wait(0.2);
        CHECK(!breathes);
        CHECK(lifted.position().y == doctest::Approx(120));
        theInput().move(0, inside + one.drag);
        if (one.cancelled)
            theInput().cancel(0);
        theInput().release(0, inside + one.drag);
        // Refused in each row, since isChange runs for another 0.1 s after the release. After a
        // drag or a cancel clickedAt would not stop it, because no click was noted.
        tap(); // while it springs back
        wait(0.2);
        CHECK(clicks == one.clicks);
        CHECK(breathes == one.breathesOn);
        CHECK(lifted.position().y == doctest::Approx(100));
        node.remove();
    }
}

TEST_CASE_FIXTURE(ClickFixture, "a prohibited item tells of each press on it, and of none beside it")
{
    int refusals = 0;
    Node& node = addNode();
    node.data<ClickFields>().isProhibit = true;
    addClickEventListenerAndMoveCancel(node, count, {.onProhibited = [&](Node&) { ++refusals; }});
    tap();
    // Told again without any wait, because a refusal never reaches the time guard in click().
    tap();
    // Not told, because the hit area is checked before isProhibit.
    tap(outside);
    CHECK(refusals == 2);
    CHECK(clicks == 0);
}
