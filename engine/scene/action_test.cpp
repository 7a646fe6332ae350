/*
 * Runs actions on nodes in a test scene, lets time pass in steps and compares what the nodes show
 * afterwards. Callbacks write into counters and strings, which tell what ran, when and how often.
 * The cases cover end times that do not depend on the step length, values halfway and at the end,
 * time scales, movements that overlap, callbacks that interfere with their own action, and the
 * easing curves by themselves.
 */
#include "tests/engine_fixture.h"

#include <doctest/doctest.h>

#include <memory>
#include <string>
#include <vector>

using namespace qv;
using namespace qv::action;

TEST_CASE("actions end alike, whatever the step")
{
    for (const double step : {1.0 / 10, 1.0 / 30, 1.0 / 60}) {
        CAPTURE(step);
        EngineFixture fixture;
        Node& node = fixture.scene().add(create<Node>());
        std::vector<int> calls; // in hundredths of a second
        const auto note = [&] { calls.push_back(static_cast<int>(theClock().now() * 100 + 0.5)); };
        int ticks = 0;
        // Only the sums are whole numbers of steps: 0.7, 1.4 and 1.5 s.
        node.run(sequence(delay(0.05), moveTo(0.33, {100, 40}), moveBy(0.32, {-30, 7}, ease::backOut),
                          call(note), repeat(rotateBy(0.07, 15), 10), call(note), fadeTo(0.1, 50),
                          call(note)));
        // The longer of the two, 0.45 s, and the delay of 0.05 s make 0.5 s, just when visible()
        // is checked.
        node.run(
            sequence(together(scaleTo(0.45, 2, 3), tintTo(0.25, {10, 20, 30, 255})), delay(0.05), hide()));
        node.every(0.01, [&] { ++ticks; });
        fixture.wait(0.5, step);
        // 0.5 s hold 50 rounds of 0.01 s. With steps of 0.1 s, ten of them must fit into one step.
        CHECK(ticks == 50);
        CHECK(!node.visible());
        fixture.wait(1.0, step);
        // 0.05 + 0.33 + 0.32 s make 0.7; ten turns of 0.07 s add 0.7, and the fade 0.1.
        CHECK(calls == std::vector<int>{70, 140, 150});
        // From (0, 0) by way of (100, 40), then back by 30 and on by 7.
        CHECK(node.position() == Point{70, 47});
        CHECK(node.rotation() == doctest::Approx(150));
        CHECK(node.opacity() == 50);
        CHECK(node.scaleX() == 2);
        CHECK(node.scaleY() == 3);
        CHECK(node.color() == Color{10, 20, 30, 255});
    }
}

TEST_CASE_FIXTURE(EngineFixture, "actions lead from where their node is to where it shall be")
{
    // Each row has an action, the number to watch and what that number must be at two moments. The
    // rows run one after another in the same scene, each on a node of its own.
    struct {
        std::string_view name;
        Action action;
        std::function<float(const Node&)> value;
        // The curve is at (20 + 3 * 120 + 3 * 120 + 20) / 8 = 95 halfway. The cubic easing has
        // gone 0.5 to the power of 3, or 0.125 of 100, from 10 to 22.5. The tint by -300 ends at 0
        // and runs evenly from 255 to there, so it shows 128 halfway and not 105. A negative delay
        // gives no time away: the move after it is at 60, as if it had just begun.
        float halfWay, atEnd; // after 0.5 and 1 s; the node starts at (10, 20)
    } cases[] = {
        {"a curve", moveOnCurve(1, {10, 120}, {110, 120}, {110, 20}),
         [](const Node& n) { return n.position().y; }, 95, 20},
        {"a darker tint", tintBy(1, -100, -40, 0), [](const Node& n) { return n.color().r; }, 205, 155},
        {"a tint beyond the darkest", tintBy(1, -300, 0, 0), [](const Node& n) { return n.color().r; }, 128,
         0},
        {"a colour at once", tint({1, 2, 3}), [](const Node& n) { return n.color().g; }, 2, 2},
        {"a running number", vary(1, 20, 80, [this](float now) { scene().setTag(static_cast<int>(now)); }),
         [](const Node& n) { return n.parent()->tag(); }, 50, 80},
        {"another easing", eased(sequence(moveBy(1, {100, 0})), ease::in(3)),
         [](const Node& n) { return n.position().x; }, 22.5f, 110},
        {"a time that is past", sequence(delay(-3), moveBy(1, {100, 0})),
         [](const Node& n) { return n.position().x; }, 60, 110},
    };
    // Not const, because run() takes the action out of the row.
    for (auto& c : cases) {
        CAPTURE(c.name);
        Node& node = scene().add(create<Node>());
        node.setPosition(10, 20);
        node.run(std::move(c.action));
        wait(0.5);
        CHECK(c.value(node) == doctest::Approx(c.halfWay).epsilon(0.001));
        wait(0.5);
        CHECK(c.value(node) == doctest::Approx(c.atEnd).epsilon(0.001));
    }
}

TEST_CASE_FIXTURE(EngineFixture, "time passes for a whole subtree as its scales say")
{
    Node& battle = scene().add(create<Node>());
    Node& soldier = battle.add(create<Node>());
    int ticks = 0;
    soldier.every(0.1, [&] { ++ticks; });
    soldier.run(moveBy(10, {100, 0}));

    battle.setTimeScale(4);
    soldier.setTimeScale(0.5f);
    // The scales multiply to 2, so 1.02 s are 2.04 s for the soldier: 20 ticks, and about 20 of
    // the 100 units. The extra 0.02 s keep the twentieth tick clear of rounding.
    wait(1.02);
    CHECK(ticks == 20);
    CHECK(soldier.position().x == doctest::Approx(20).epsilon(0.05));

    battle.setTimeScale(0);
    // Would reset the count if it ran. That ticks is still 20 after the wait shows that the
    // soldier stood still.
    soldier.after(0, [&] { ticks = 0; });
    auto held = soldier.detach(); // what comes back into a standing scene stands as well
    battle.add(std::move(held));
    wait(1);
    CHECK(ticks == 20);

    battle.setTimeScale(1);
    wait(0.1);
    // The waiting callback has now set the count to 0. The soldier has had only 0.05 s since then,
    // too little for two ticks.
    CHECK(ticks <= 1);
}

TEST_CASE_FIXTURE(EngineFixture, "movements along a way add up")
{
    Node& node = scene().add(create<Node>());
    // Both run at the same time, so each may add only its own share to the position. If one wrote
    // absolute places, it would wipe out what the other did.
    node.run(moveBy(0.5, {100, 0}));
    node.run(sequence(moveBy(0.1, {0, 8}), moveBy(0.1, {0, -8})));
    wait(0.6);
    CHECK(node.position().x == doctest::Approx(100));
    CHECK(node.position().y == doctest::Approx(0));
}

TEST_CASE_FIXTURE(EngineFixture, "an action's callback may stop, remove and start anything")
{
    // doctest runs the body anew for each SUBCASE, with a new fixture. Whatever the callback does,
    // the notes must read "another" at the end, and "never" must not appear in them.
    Ref<> node = scene().add(create<Node>());
    Ref<> other = scene().add(create<Node>());
    std::string notes;
    const auto note = [&](std::string_view what) { return call([&notes, what] { notes += what; }); };

    SUBCASE("stop its own action")
    {
        node->run(sequence(call([&] { node->stopActionsByTag(7); }), note("never")), 7);
        node->run(sequence(delay(0.1), note("another")));
    }
    SUBCASE("remove its own node")
    {
        node->run(sequence(call([&, text = std::string("another")] {
                               node->remove();
                               notes += text; // must not be destroyed while it runs
                           }),
                           note("never")));
        node->every(0.01, [&] { notes += "never"; });
    }
    SUBCASE("remove another node")
    {
        // Actions run in the order in which they were started, so `other` is gone before its own
        // turn comes in the same step.
        node->run(call([&] { other->remove(); }));
        other->run(note("never"));
        node->run(note("another"));
    }
    SUBCASE("start one, which waits for the next step")
    {
        node->after(0, [&] {
            for (int i = 0; i < 100; ++i) // the list grows while it is walked through
                other->after(0, [&] { notes = "another"; });
            notes = "first";
        });
        // A single step: the hundred new callbacks must not run in it, although they ask for no
        // delay.
        engine.step(0.1);
        CHECK(notes == "first");
    }
    SUBCASE("take its node off, and the sequence goes on when that comes back")
    {
        std::unique_ptr<Node> held;
        // `held` owns the node while it is out of the scene; its action waits with it, already
        // past the first call.
        node->run(sequence(call([&] { held = node->detach(); }), note("another")));
        wait(0.5);
        CHECK(notes == "");
        scene().add(std::move(held));
    }
    SUBCASE("fail, which costs that call alone")
    {
        node->run(sequence(call([] { throw BrokenPromise("a slip"); }), note("another")));
        wait(0.5);
        // The exception is logged once and ends neither the sequence nor the step.
        CHECK(takeLoggedErrors().size() == 1);
    }
    wait(0.5);
    CHECK(notes == "another");
}

TEST_CASE("easings lead from 0 to 1")
{
    struct {
        Easing easing;
        // At a quarter the symmetrical curves differ from the straight line; halfway they would
        // all give 0.5.
        float atQuarter;
    } const cases[] = {
        {ease::linear, 0.25f},         {ease::sineOut, 0.38268f},       {ease::sineInOut, 0.14645f},
        {ease::backOut, 0.81741f},     {ease::bounceIn, 0.02734f},      {ease::bounceOut, 0.47266f},
        {ease::bounceInOut, 0.11719f}, {ease::exponentialIn, 0.00552f}, {ease::exponentialOut, 0.82322f},
        {ease::in(9), 0.0000038f},     {ease::out(9), 0.92492f},
    };
    for (const auto& [easing, atQuarter] : cases) {
        // doctest adds 1 to the size of the numbers before it applies epsilon, so a tolerance
        // remains even around 0.
        CHECK(easing(0) == doctest::Approx(0).epsilon(1e-5));
        CHECK(easing(0.25f) == doctest::Approx(atQuarter).epsilon(1e-4));
        CHECK(easing(1) == doctest::Approx(1));
    }
}
