/*
 * Tests the event bus by what is heard: listeners append their word to one string, events are
 * raised, and the string shows both who was called and in which order. A listener comes with an
 * owner, a node or some other lifetime, and falls silent when that owner ends or its node is not
 * in the running scene. The cases cover order, changes during a dispatch, lost owners, errors and
 * held events.
 */
#include "tests/process_fixture.h"

using namespace qv;
using GameEvent::addCustomEventListener;
using GameEvent::addEventListener;
using GameEvent::dispatchEvent;

namespace
{
/// Writes down who was called, in order.
struct BusFixture : ProcessFixture {
    std::string heard;
    GameEvent::Listener say(std::string word, Owner owner = sessionLifetime())
    {
        return {owner, [this, word] { heard += word + " "; }};
    }
};
} // namespace

TEST_CASE_FIXTURE(BusFixture,
                  "screens hear an event in the order of drawing, then models, then the global listener")
{
    Node& front = scene().add(create<Node>(), 5);
    Node& back = scene().add(create<Node>());
    Node& behindBack = back.add(create<Node>(), -1);
    const auto outside = create<Node>(); // of the running scene
    auto model = std::make_optional<Lifetime>();
    // Its owner ends at the emplace() below, which puts a new Lifetime into the same optional, so
    // "gone" must stay unheard.
    addEventListener("tick", say("gone", *model));
    model.emplace();
    addEventListener("tick", say("model", *model));
    addCustomEventListener("tick", say("replaced"));
    addCustomEventListener("tick", say("global"));
    addEventListener("tick", say("front", front));
    addEventListener("tick", say("back", back));
    addEventListener("tick", say("behind", behindBack));
    addEventListener("tick", say("outside", outside));

    dispatchEvent("tick", "no map");
    // behindBack has z -1 under back, so it is drawn, and called, before its own parent.
    CHECK(heard == "behind back front model global ");
}

TEST_CASE_FIXTURE(BusFixture, "listeners may come, go and die while an event is on its way")
{
    Node& first = scene().add(create<Node>());
    Node& second = scene().add(create<Node>());
    Node& third = scene().add(create<Node>());
    const auto ofFirst = [&](const Event& event) {
        heard += "first ";
        // The closure runs on after its registration is gone, so the bus must keep it alive until
        // it returns.
        GameEvent::removeAllEventListeners(first); // this one
        second.remove();
        addEventListener("tick", say("new", third));
        if (event["again"].toBool())
            dispatchEvent("tick");
    };
    addEventListener("tick", {first, ofFirst});
    addEventListener("tick", say("second", second));
    addEventListener("tick", say("third", third));
    addCustomEventListener("tick", withSession([&] {
                               heard += "global ";
                               GameEvent::removeCustomEventListener("tick");
                           }));

    dispatchEvent("tick", Value::map({{"again", true}}));
    // The outer round calls first, which drops itself and second, adds "new" and raises the event
    // again. That inner round hears third, new and global, and global removes itself. Back in the
    // outer round only third is left: "new" came too late for it.
    CHECK(heard == "first third new global third ");
    CHECK(GameEvent::listenerCount() == 2);
    GameEvent::removeAllEventListenersToRestart();
    CHECK(GameEvent::listenerCount() == 0);
}

TEST_CASE_FIXTURE(BusFixture,
                  "a view that has gone gets no listener, and the running scene none in its place")
{
    Node& view = scene().add(create<Node>());
    view.remove();
    addEventListener("tick", say("gone", view));
    addEventListener("tick", say("scene", scene()));
    wait(0.1);
    dispatchEvent("tick");
    CHECK(heard == "scene ");
}

TEST_CASE_FIXTURE(BusFixture, "an error in one listener is reported and costs the others nothing")
{
    // A scene's listener is called before the global one, so the throw happens while another
    // listener is still waiting.
    addEventListener("tick", {scene(), [] { throw BrokenPromise("oops"); }});
    addCustomEventListener("tick", say("global"));
    dispatchEvent("tick");
    CHECK(heard == "global ");
    CHECK(takeLoggedErrors().size() == 1);
}

TEST_CASE_FIXTURE(BusFixture, "held events are raised by the outermost change, also by one that fails")
{
    addEventListener("a", say("a"));
    addEventListener("b", say("b"));
    CHECK_THROWS(GameEvent::raiseAfter([&] {
        dispatchEvent("b");
        GameEvent::raiseAfter([] { dispatchEvent("a"); });
        dispatchEvent("b");
        heard += "changed ";
        throw BrokenPromise("oops");
    }));
    dispatchEvent("a");
    // Held events keep their order and repeats are not merged: b, a, b come after "changed", since
    // the inner raiseAfter leaves its a to the outer one. The last a is heard at once, as nothing
    // is held any more.
    CHECK(heard == "changed b a b a ");
}
