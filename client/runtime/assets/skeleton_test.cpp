/*
 * Tests on a running scene how one clip leads to another, how long the pictures of figures stay,
 * and how often repeated actions run. Time passes through wait; afterwards the tests look at what
 * plays, at the number of living textures or at where a node has got to.
 */
#include "client/runtime/assets/skeleton.h"

#include "client/runtime/assets/act.h"
#include "engine/census.h"
#include "engine/ui/theme.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "a figure plays one clip, says so, and goes on with another")
{
    std::string ended;
    const auto note = [&](const std::string& clip) { ended += clip; };
    const Skeleton::NextClip walk{.playName = "walk", .isLoop = true, .tag = 1};
    Figure& both = scene().add(Skeleton::Skeleton_getAction(
        {.fileName = "Soldier001", .playName = "attack", .callback = note, .completePlay = walk}));
    Figure& none =
        scene().add(Skeleton::Skeleton_getAction({.fileName = "Soldier001", .completePlay = walk}));
    // Declared before it is assigned, so that the callback can capture it. That callback removes
    // its own figure, and the next clip must then not be started.
    NodeRef leaving;
    leaving = scene().add(Skeleton::Skeleton_getAction({.fileName = "Soldier001",
                                                        .playName = "attack",
                                                        .callback = [&](const auto&) { leaving->remove(); },
                                                        .completePlay = walk}));
    CHECK(both.playing() == "attack");
    // A request without playName drops its completePlay, so even a clip started by hand leads to
    // nothing on track 1.
    none.play("attack");
    wait(5);
    CHECK(ended == "attack");
    CHECK(both.playing(1) == "walk");
    CHECK(none.playing(1) == "");
    CHECK_FALSE(leaving);
}

TEST_CASE_FIXTURE(ProcessFixture,
                  "the pictures of a figure go with the last of its kind, or with who asked for them")
{
    theTheme(); // whose sheets stay
    const auto textures = Counted<Living::Texture>::count;
    const size_t before = textures();
    {
        // Two figures of one name share a texture: there is one more than before, and it outlives
        // the first figure.
        auto one = Skeleton_getAvatar("Soldier001"), other = Skeleton_getAvatar("Soldier001");
        one.reset();
        CHECK(textures() == before + 1);
    }
    CHECK(textures() == before);
    {
        Node screen;
        // No figure is made here, so the screen alone keeps the texture; the unknown name adds
        // none.
        CHECK(getSkeleton(screen, "Soldier001")["clips"][0]["name"] == "stop");
        CHECK(getSkeleton(screen, "Nobody").isNone());
        CHECK(textures() == before + 1);
    }
    CHECK(textures() == before);
}

TEST_CASE_FIXTURE(EngineFixture, "shorthands repeat for ever unless they are told how often")
{
    Node &twice = scene().add(create<Node>()), &always = scene().add(create<Node>());
    // One hop lasts 1 s: half a second to move by 10 and turn by 5, then half a second of rest.
    const auto hop = [] {
        return act::sequence(act::spawn(act::bounceout(act::moveby(0.5, 10, 0)), act::rotateby(0.5, 5)),
                             act::delaytime(0.5));
    };
    twice.run(act::_repeat(hop(), 2));
    always.run(act::_repeat(hop()));
    // At 4.8 s the fifth hop has moved and is resting, which gives 5 * 10 and 5 * 5; the other
    // node stopped at 2 * 10.
    wait(4.8);
    CHECK(twice.position().x == doctest::Approx(20));
    CHECK(always.position().x == doctest::Approx(50));
    CHECK(always.rotation() == doctest::Approx(25));
}
