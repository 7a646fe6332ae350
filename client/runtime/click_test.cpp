/*
 * Tests the ways to register a click by sending presses, moves and releases to the input and
 * counting the handler's calls. The fixture supplies the counter, a node of 100 by 100 and a tap;
 * time passes through wait, for both the pause between clicks and the press animation depend on
 * it. The first test holds for all four variants, the later ones for what sets them apart.
 */
#include "client/runtime/click.h"

#include "engine/input/input.h"
#include "tests/process_fixture.h"

using namespace qv;

namespace
{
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

/// At rest, with its corner where it was.
bool looksAsBefore(const Node& node)
{
    // The box is compared as well, since the scale alone would not reveal a node that has shifted.
    return node.scale() == 1 && node.color() == Color() && node.worldBox() == Rect{100, 100, 100, 100};
}
} // namespace

TEST_CASE_FIXTURE(ClickFixture, "each variant clicks once in 0.2 s, and not when the finger leaves")
{
    using Register = void (*)(NodeRef, ClickHandler);
    const std::pair<const char*, Register> variants[] = {
        {"standard", [](NodeRef n, ClickHandler c) { addClickEventListenerNew(n, c); }},
        {"plain", [](NodeRef n, ClickHandler c) { addClickEventListener(n, c); }},
        {"tint", [](NodeRef n, ClickHandler c) { addClickEventListenerChangeColor(n, c); }},
        {"list", [](NodeRef n, ClickHandler c) { addClickEventListenerAndMoveCancel(n, c); }},
    };
    for (const auto& [name, registerClick] : variants) {
        CAPTURE(name);
        clicks = 0;
        Node& node = addNode();
        registerClick(node, count);
        tap();
        // The second tap comes 0.15 s after the first and is dropped. The third comes 0.35 s after
        // the first and counts.
        wait(0.15);
        tap();
        CHECK(clicks == 1);
        wait(0.2);
        tap();
        CHECK(clicks == 2);

        wait(0.3);
        theInput().press(0, inside);
        wait(0.1);
        // The node shrinks while it is held, in each variant.
        CHECK(node.scale() < 1);
        // The release happens outside, so there is no click, yet the node must return to rest.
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
        // Gone before the next variant puts its node in the same place.
        node.remove();
        wait(0.3);
    }
}

TEST_CASE_FIXTURE(ClickFixture, "the plain variant leaves alone what the screen changed since")
{
    Node& node = addNode();
    // With scaling off, a tap has to keep the grey and the 0.9 that were set after registering.
    addClickEventListener(node, count, {.scaleOnPress = false});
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
        // The size at rest must not be taken from the shrunken node. The new handler also replaces
        // the old one: the second tap adds 1, not 2.
        addClickEventListenerNew(node, count); // in the middle of its own animation
    });
    // The finger is away for 0.2 s, but it is the place of the release that counts.
    theInput().press(0, inside);
    theInput().move(0, outside);
    wait(0.2);
    theInput().move(0, inside);
    theInput().release(0, inside);
    CHECK(clicks == 1);
    wait(0.3);
    CHECK(looksAsBefore(node));
    tap();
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
    // The first finger holds the lock, so this tap on the other item is refused.
    theInput().press(1, {350, 150});
    theInput().release(1, {350, 150});
    // Moved by 30 the finger is still on the node, but this is already a drag, and coming back
    // does not undo it.
    theInput().move(0, {180, 150});
    theInput().move(0, inside);
    theInput().release(0, inside);
    CHECK(clicks == 0);

    // The lock of a forgotten press opens after 2 s, but not that of a newer one.
    wait(1);
    // This press is 1 s younger than the first and is never released. At 2.5 s the first one's 2 s
    // are over, but this lock holds until 3 s and the other item is refused; at 3.5 s it is free.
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
    // The item lies over the button, but its list ends at y 140. A tap at y 150 therefore passes
    // to the button, and one at y 130 reaches the item.
    addClickEventListenerAndMoveCancel(item, count, {.clipRect = Rect{0, 0, 1280, 140}});
    tap(); // the item is clipped there
    CHECK(clicks == 1);
    wait(0.3);
    // Now the button refuses and the item is still clipped at y 150, so the next tap counts
    // nowhere.
    button.data<ClickFields>().isTouched = false;
    item.data<ClickFields>().isTouched = false; // lists do not ask
    tap();
    CHECK(clicks == 1);
    tap({150, 130});
    CHECK(clicks == 2);
    wait(0.3);
    // Unlike isTouched, this flag stops an item of a list too.
    item.data<ClickFields>().isProhibit = true;
    tap({150, 130});
    CHECK(clicks == 2);
}
