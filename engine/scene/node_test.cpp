/*
 * Drives nodes and scenes through a running engine and checks drawing order, coordinates, removal,
 * detaching and scene changes. Noting nodes append their entering, leaving and destruction to one
 * shared list, so a test can compare a whole order of events at once. Hooks set on such a node
 * change the tree in the middle of entering or leaving. Removed nodes are destroyed only once a
 * step has run, so the tests that expect "gone" let time pass first.
 */
#include "tests/engine_fixture.h"

#include <doctest/doctest.h>

#include <string>
#include <vector>

using namespace qv;

namespace
{

// A struct of its own, so that it can stand before EngineFixture among the bases: they are
// destroyed in reverse order.
struct Notes {
    std::vector<std::string> notes;
};
/// The notes outlive the engine, whose end brings the last ones.
struct NotingFixture : Notes, EngineFixture {
};

/// A node or scene that writes down what happens to it.
template <class Base>
class Noting : public Base
{
public:
    Noting(std::string name, std::vector<std::string>& notes) : notes_(notes)
    {
        this->setName(std::move(name));
    }
    // Runs before the base class lets go of the children, so a parent's "gone" comes before its
    // child's.
    ~Noting() override { note("gone"); }
    void onEnter() override
    {
        // Written before the hook runs, so "in" stands ahead of whatever the hook causes.
        note("in");
        if (whenEntering)
            whenEntering();
    }
    void onExit() override
    {
        note("out");
        if (whenLeaving)
            whenLeaving();
    }

    std::function<void()> whenEntering, whenLeaving;

private:
    void note(const std::string& what) { notes_.push_back(this->name() + " " + what); }
    std::vector<std::string>& notes_;
};

std::string namesOf(const Node& parent)
{
    std::string names;
    for (const auto& child : parent.children())
        names += child->name();
    return names;
}

void checkPoint(Point is, Point expected)
{
    CHECK(is.x == doctest::Approx(expected.x));
    CHECK(is.y == doctest::Approx(expected.y));
}

using Witness = Noting<Node>;

} // namespace

TEST_CASE_FIXTURE(EngineFixture, "children are drawn by z, equal ones in the order of adding")
{
    for (const auto& [name, z] :
         std::vector<std::pair<std::string, int>>{{"a", 0}, {"b", 2}, {"c", 0}, {"d", -1}})
        scene().add(create<Node>(), z).setName(name);
    CHECK(namesOf(scene()) == "dacb");
    scene().childByName("a")->setZ(2);
    // Both a and b are at 2 now; setZ() keeps the order of adding, so a comes first.
    CHECK(namesOf(scene()) == "dcab");
    scene().childByName("a")->setZ(0);
    CHECK(namesOf(scene()) == "dacb");
}

TEST_CASE_FIXTURE(EngineFixture, "a node's coordinates start at the lower left corner of its size")
{
    Node& parent = scene().add(create<Node>());
    parent.setPosition(100, 50);
    parent.setScale(2);
    Node& node = parent.add(create<Node>());
    node.setSize(40, 20);
    node.setAnchor(0.5f, 0.5f);
    node.setPosition(30, 30);
    // The anchor lies at (20, 10) in the node, so its corner is at (10, 20) in the parent; doubled
    // and moved by (100, 50) that is (120, 90).
    checkPoint(node.toWorld({0, 0}), {120, 90});

    node.setRotation(90); // clockwise: the left edge points up
    // This point is 20 left of the anchor; turned, it is 20 above it: (30, 50) in the parent,
    // (160, 150) on the screen.
    checkPoint(node.toWorld({0, 10}), {160, 150});
    checkPoint(node.toLocal({160, 150}), {0, 10});

    node.setRotation(0);
    node.setScale(-1, 1); // mirrored
    // Mirroring turns about the anchor: the corner goes from 20 left of it to 20 right, while the
    // box stays where it was.
    checkPoint(node.toWorld({0, 0}), {200, 90});
    CHECK(node.worldBox() == Rect{120, 90, 80, 40});
}

TEST_CASE_FIXTURE(NotingFixture, "a removed node leaves at once and is destroyed after the step")
{
    Node& parent = scene().add(create<Witness>("parent", notes));
    Ref<Witness> child = parent.add(create<Witness>("child", notes));
    parent.after(0, [&] {
        int& kept = parent.data<int>();
        parent.remove();
        kept = 1; // its data lives as long as its memory
        CHECK(!child);
        notes.push_back("removed");
        CHECK_THROWS_AS(child->remove(), BrokenPromise);
    });
    wait(0.1);
    CHECK(notes == std::vector<std::string>{"parent in", "child in", "child out", "parent out", "removed",
                                            "parent gone", "child gone"});
}

TEST_CASE_FIXTURE(NotingFixture, "a node may remove itself while its scene enters")
{
    auto group = create<Node>();
    Witness& hasty = group->add(create<Witness>("hasty", notes));
    hasty.whenEntering = [&] { hasty.remove(); };
    group->add(create<Witness>("next", notes));
    scene().add(std::move(group));
    // No "hasty gone" yet, since no step has run. The next sibling must still enter although the
    // list of children shrank during the walk.
    CHECK(notes == std::vector<std::string>{"hasty in", "hasty out", "next in"});
}

TEST_CASE_FIXTURE(NotingFixture, "a node may be taken elsewhere while its parent leaves")
{
    Node& shelter = scene().add(create<Node>());
    Node& above = scene().add(create<Node>());
    Ref<Witness> parent = above.add(create<Witness>("parent", notes));
    Witness& first = parent->add(create<Witness>("first", notes));
    Witness& second = parent->add(create<Witness>("second", notes));
    // The test case starts anew for each subcase, with a fresh tree.
    SUBCASE("a sibling")
    {
        // The second child leaves and enters the shelter before its old parent's onExit; the
        // removal must not take it out again.
        first.whenLeaving = [&] { shelter.add(second.detach()); };
        parent->remove();
        CHECK(second.running());
        CHECK(notes == std::vector<std::string>{"parent in", "first in", "second in", "first out",
                                                "second out", "second in", "parent out"});
    }
    SUBCASE("the parent itself")
    {
        // The outer remove() has to notice that its node now lives elsewhere, and leave it alive
        // there.
        first.whenLeaving = [&] { shelter.add(parent->detach()); };
        parent->remove();
        REQUIRE(parent);
        CHECK(parent->parent() == &shelter);
        CHECK((parent->running() && first.running() && second.running()));
    }
    SUBCASE("but not when it dies with what is above it")
    {
        // The node dies while detach() is still under way, so nothing is left to hand back.
        first.whenLeaving = [&] { above.remove(); };
        CHECK(parent->detach() == nullptr);
        CHECK(!parent);
    }
    // In the second subcase the nodes are still running and leave only after the locals captured
    // by the hook are gone. In the others the removed node still has its memory, as no step has
    // run.
    first.whenLeaving = nullptr;
}

TEST_CASE_FIXTURE(NotingFixture, "a detached node lives on and enters again elsewhere")
{
    Ref<Witness> node = scene().add(create<Witness>("it", notes));
    int calls = 0;
    node->every(0.1, [&] { ++calls; });
    wait(0.2);
    std::unique_ptr<Node> held = node->detach();
    wait(1); // its actions stand still
    CHECK(calls == 2);
    CHECK(node->parent() == nullptr);
    scene().add(create<Node>()).add(std::move(held));
    wait(0.2);
    CHECK(calls == 4);
    CHECK(notes == std::vector<std::string>{"it in", "it out", "it in"});
}

TEST_CASE_FIXTURE(NotingFixture, "scenes change at the end of a step, the old one goes first")
{
    const auto replace = [&](const char* name) {
        theStage().replaceScene(create<Noting<Scene>>(name, notes));
    };
    replace("first");
    engine.step(0.1);
    Ref<Scene> first = theStage().scene();
    first->after(0, [&] {
        replace("skipped");
        replace("second");
        // Replacing only queues. The skipped scene is pushed out before it ever enters, so it
        // writes nothing but "gone".
        CHECK(theStage().scene() == first.get());
        CHECK(theStage().nextScene()->name() == "second");
    });
    engine.step(0.1);
    CHECK(!first);
    CHECK(notes ==
          std::vector<std::string>{"first in", "first out", "skipped gone", "first gone", "second in"});
}
