/*
 * Plays the part of the window: presses, moves, points and types through theInput(), and compares
 * what the listeners heard, in order, with a string of short notes. TouchFixture provides nodes
 * and listeners that write these notes. The cases cover the order of nodes, swallowing, several
 * fingers, callbacks that change the scene in the middle of a touch, the mouse pointer and the
 * focus of a text field.
 */
#include "engine/input/input.h"
#include "tests/engine_fixture.h"

#include <doctest/doctest.h>

#include <string>
#include <vector>

using namespace qv;

namespace
{

// A base of its own, named before EngineFixture: bases are destroyed in reverse order, so the
// string outlives the engine and callbacks that run while that goes down can still write to it.
struct Notes {
    std::string notes;
};

/// Nodes that write down each call of their listeners: "a?" declined, "a+" taken, "a~" moved, "a-" ended,
/// "a!" cancelled. They cover the square from (0, 0) to (100, 100).
struct TouchFixture : Notes, EngineFixture {
    Node& add(Node& parent, int z = 0)
    {
        Node& node = parent.add(create<Node>(), z);
        node.setSize(100, 100);
        return node;
    }
    ListenerId listen(Node& node, char name, bool takes = true, TouchListener listener = {})
    {
        const auto note = [this, name](char what) { notes += {name, what, ' '}; };
        // Input does not check the area, so the listener does. Outside the node it declines and
        // notes "?" even when takes is true.
        listener.began = [=, &node](const Touch& touch) {
            const bool taken = takes && node.area().contains(node.toLocal(touch.at));
            note(taken ? '+' : '?');
            return taken;
        };
        listener.moved = [=](const Touch&) { note('~'); };
        listener.ended = [=](const Touch&) { note('-'); };
        listener.cancelled = [=](const Touch&) { note('!'); };
        return node.listen(std::move(listener));
    }
};

class ClipBox : public Node
{
public:
    // Hides whatever its children have outside its area, the box itself excepted.
    bool clips(Point local) const override { return !area().contains(local); }
};

} // namespace

TEST_CASE_FIXTURE(TouchFixture, "the front-most node hears of a touch first")
{
    Node& back = add(scene());
    Node& front = add(scene());
    ListenerId id;
    // Stays empty where nobody may hear of the touch.
    const char* expected = "";
    SUBCASE("what it takes goes no further")
    {
        listen(back, 'b');
        listen(front, 'f');
        expected = "f+ f~ f- ";
    }
    SUBCASE("what it declines does")
    {
        listen(back, 'b');
        listen(front, 'f', false);
        expected = "f? b+ b~ b- ";
    }
    SUBCASE("without swallowing both have it")
    {
        listen(back, 'b');
        listen(front, 'f', true, {.swallow = false});
        expected = "f+ b+ f~ b~ f- b- ";
    }
    // f swallows, which keeps the touch from b but not from g, as g listens at the same node.
    SUBCASE("all listeners of one node have it")
    {
        listen(back, 'b');
        listen(front, 'f');
        listen(front, 'g');
        expected = "f+ g+ f~ g~ f- g- ";
    }
    // z orders siblings among themselves: b has 9, yet comes last, because its parent lies behind
    // front. As all decline, the whole order shows.
    SUBCASE("children lie before their parent, those below 0 behind it")
    {
        listen(front, 'f', false);
        listen(add(front, -1), 'u', false);
        listen(add(front, 1), 'o', false);
        listen(add(front), 'c', false);
        listen(add(back, 9), 'b', false);
        expected = "o? c? f? u? b? ";
    }
    // w hears in spite of its hidden parent. It does not swallow, so b behind it has the touch as
    // well.
    SUBCASE("hidden nodes hear of none, unless they ask to")
    {
        listen(back, 'b');
        listen(add(front), 'f', true);
        listen(add(front), 'w', true, {.swallow = false, .whenHidden = true});
        front.setVisible(false);
        expected = "w+ b+ w~ b~ w- b- ";
    }
    SUBCASE("nor do nodes of no size, wherever the finger is")
    {
        listen(front, 'f');
        front.setScale(0);
    }
    SUBCASE("nor those that are clipped away under the finger")
    {
        Node& box = scene().add(create<ClipBox>());
        box.setSize(100, 20);
        listen(add(box), 'c');
        listen(box, 'x');
        listen(front, 'f');
        // The finger at y = 50 is now 10 below the top of the box, inside its height of 20.
        box.setPosition(0, 40);
        expected = "c+ c~ c- ";
        SUBCASE("")
        {
            // Now y = 50 lies below the box's 20. The child is clipped away and not asked; the box
            // itself is asked, declines, and the touch goes on to f.
            box.setPosition(0, 0);
            expected = "x? f+ f~ f- ";
        }
    }
    SUBCASE("a listener may choose while it takes a touch whether that goes on")
    {
        listen(back, 'b');
        // id is captured by reference, because it gets its value after the listener is made, but
        // before the press below.
        id = front.listen(TouchListener{.began = [&](const Touch&) {
            front.setSwallow(id, false);
            return true;
        }});
        expected = "b+ b~ b- ";
    }
    theInput().press(0, {50, 50});
    // Far outside all nodes: those that took the touch follow the finger wherever it goes.
    theInput().move(0, {500, 50});
    theInput().release(0, {500, 50});
    CHECK(notes == expected);
}

TEST_CASE_FIXTURE(TouchFixture, "a listener follows one finger, further ones pass it by")
{
    Node& back = add(scene());
    Node& front = add(scene());
    listen(back, 'b', true, {.allFingers = true});
    listen(front, 'f');
    // f takes finger 1 and is busy, so fingers 2 and 3 pass on to b, which follows every finger.
    theInput().press(1, {10, 10});
    theInput().press(2, {20, 20});
    theInput().press(3, {30, 30});
    CHECK(theInput().takenBy(1).get() == &front);
    CHECK(theInput().takenBy(2).get() == &back);
    theInput().move(2, {21, 20});
    // The release frees f, which therefore takes finger 1 again.
    theInput().release(1, {10, 10});
    theInput().press(1, {10, 10});
    CHECK(notes == "f+ b+ b+ b~ f- f+ ");
    theInput().cancelAll();
    // The fingers are cancelled in the order of their numbers: f loses 1, then b loses 2 and 3.
    CHECK(notes == "f+ b+ b+ b~ f- f+ f! b! b! ");
}

TEST_CASE_FIXTURE(TouchFixture, "a touch ends once for each that took it, whatever the callbacks do")
{
    Node& back = add(scene());
    Node& front = add(scene());
    std::unique_ptr<Node> held;
    // What the front listener does when it is called. It is captured by reference and filled in by
    // the subcases, after the press. The front listener writes no notes itself; those of b show
    // the effect.
    std::function<void()> deed;
    front.listen(TouchListener{.began = [](const Touch&) { return true; },
                               .moved = [&](const Touch&) { deed(); },
                               .ended = [&](const Touch&) { deed(); },
                               .swallow = false});
    const ListenerId id = listen(back, 'b');
    theInput().press(0, {50, 50});
    SUBCASE("remove a node that has it too")
    {
        // The front listener hears of the release first. b leaves the scene before its turn comes
        // and is cancelled instead of ended.
        deed = [&] { back.remove(); };
        theInput().release(0, {50, 50});
        CHECK(notes == "b+ b! ");
    }
    SUBCASE("take one off")
    {
        // held keeps the node alive; leaving the scene is enough to cancel its touch.
        deed = [&] { held = back.detach(); };
        theInput().move(0, {60, 50});
        CHECK(notes == "b+ b! ");
    }
    SUBCASE("end a listener, which asked for no more")
    {
        // Unlike a removed node, a listener that was taken off hears of no cancelling.
        deed = [&] { back.unlisten(id); };
        theInput().move(0, {60, 50});
        CHECK(notes == "b+ ");
    }
    SUBCASE("cancel all")
    {
        deed = [] { theInput().cancelAll(); };
        theInput().move(0, {60, 50});
        CHECK(notes == "b+ b! ");
    }
    SUBCASE("fail")
    {
        // The error is logged, and b still hears its ending.
        deed = [] { ensure(false, "a slip"); };
        theInput().release(0, {50, 50});
        CHECK(notes == "b+ b- ");
        CHECK(takeLoggedErrors().size() == 1);
    }
    SUBCASE("change the scene")
    {
        theStage().replaceScene(create<Scene>());
        engine.step(0.1);
        CHECK(notes == "b+ b! ");
    }
    // One more release, which may find the touch over already. Each note has three characters, so
    // 6 allow for one "b+" and one ending.
    theInput().release(0, {60, 50});
    CHECK(notes.size() <= 6);
}

TEST_CASE_FIXTURE(TouchFixture, "what dies with a listener may end touches")
{
    // Cancels all touches from its destructor, which runs when the last copy of the listener's
    // function goes. unlisten() thus calls back into Input while it is at work, and the other
    // listener must get its one cancelling.
    struct Screen {
        ~Screen() { theInput().cancelAll(); }
    };
    const ListenerId id = scene().listen(
        TouchListener{.began = [screen = std::make_shared<Screen>()](const Touch&) { return true; }});
    listen(scene(), 's');
    theInput().press(0, {50, 50});
    scene().unlisten(id);
    theInput().release(0, {50, 50});
    CHECK(notes == "s+ s! ");
}

TEST_CASE_FIXTURE(TouchFixture, "nodes hear that the mouse pointer came and went")
{
    const auto light = [this](Node& node, char name) {
        node.listen(HoverListener{.came =
                                      [this, name] {
                                          notes += {name, '+', ' '};
                                      },
                                  .went =
                                      [this, name] {
                                          notes += {name, '-', ' '};
                                      }});
    };
    Node& row = add(scene());
    Node& button = add(row);
    Node& other = add(scene());
    other.setPosition(200, 0);
    light(row, 'r');
    light(button, 'b');
    light(other, 'o');
    // Takes the notes away with each call, so every check sees what came since the last one.
    const auto heard = [this] {
        engine.step(0.03);
        return std::exchange(notes, {});
    };
    theInput().hover().pointAt({50, 50});
    // The child hears before its parent, and both hear.
    CHECK(heard() == "b+ r+ ");
    CHECK(heard() == "");
    // The button now begins at x = 60 and the pointer rests at 50, still over the row, which hears
    // nothing.
    button.setPosition(60, 0); // from under a pointer that rests
    CHECK(heard() == "b- ");

    theInput().press(0, {50, 50});
    theInput().hover().pointAt({250, 50});
    CHECK(heard() == ""); // dragging lights up nothing
    theInput().release(0, {250, 50});
    CHECK(heard() == "r- o+ ");

    Node& overlay = add(scene());
    overlay.setPosition(200, 0);
    // Listening is enough to lie in front of other, even with no calls to make.
    overlay.listen(HoverListener{});
    CHECK(heard() == "o- ");
    overlay.remove();
    CHECK(heard() == "o+ ");
    other.remove();
    // Noted without a step, as the removal itself tells the listener. The notes are not emptied
    // here, so the next check begins with "o- " once more.
    CHECK(notes == "o- ");
    theInput().hover().pointAt({10, 10});
    CHECK(heard() == "o- r+ ");
    theInput().hover().leave();
    CHECK(heard() == "r- ");
}

TEST_CASE_FIXTURE(TouchFixture, "keys and typed text go to the text field, keys then to the front-most node")
{
    // Node and text input in one, so it is passed twice to focus(). It takes Enter and declines
    // other keys.
    struct Field : Node, TextInput {
        explicit Field(std::string& notes) : notes(notes) {}
        void typed(std::string_view text) override { notes.append(text); }
        void composing(std::string_view) override {}
        bool key(Key key) override { return key == Key::Enter; }
        void focusLost() override { notes += " lost "; }
        Rect caretBox() const override { return {}; }
        std::string& notes;
    };
    const auto answer = [&](Node& node, char name, bool takes) {
        node.listen(KeyListener{[this, name, takes](Key) {
            notes += name;
            return takes;
        }});
    };
    answer(scene(), 's', true);
    answer(add(scene()), 'a', true);
    answer(add(scene()), 'b', false);
    Node& hidden = add(scene());
    answer(hidden, 'h', true);
    hidden.setVisible(false);
    Field& field = scene().add(create<Field>(notes));
    theInput().focus(field, field);
    theInput().type("hey ");
    theInput().key(Key::Enter);
    theInput().key(Key::Back);
    // Enter ends at the field. Back is declined there, passes the hidden node by, is declined by b
    // and taken by a, so s is not asked.
    CHECK(notes == "hey ba");
    field.remove();
    CHECK(theInput().focused() == nullptr);
    theInput().type("gone");
    CHECK(notes == "hey ba lost ");
}
