/*
 * Checks the bar's number, picture and shine through a run of values, then its size and the way
 * the shine follows it. The shine is the bar's one child here, so counting children tells whether
 * it is there.
 */
#include "client/kit/widgets/common_progress_view.h"

#include "client/runtime/effects/shine.h"
#include "tests/process_fixture.h"

#include <cmath>

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "a bar is finished and shines exactly while it is full")
{
    auto& bar = scene().add(CreateCommonProgressView({.width = 200, .height = 22}));
    // All steps act on the same bar, so their order matters: the second of two 100s must add no
    // second shine, and the 100 after one with `noShine` must add none at all.
    const struct {
        double given;
        bool noShine;
        float shown;
        size_t shines;
    } steps[] = {
        {2, false, 0, 0},     {2.5, false, 3, 0},          {150, false, 100, 1},   {100, false, 100, 1},
        {99, false, 99, 0},   {99.5, false, 100, 1},       {-5, false, 0, 0},      {100, true, 100, 0},
        {100, false, 100, 0}, {std::nan(""), false, 0, 0}, {1e300, false, 100, 1},
    };
    for (const auto& step : steps) {
        CAPTURE(step.given);
        bar.setPercentNew(step.given, step.noShine);
        CHECK(bar.percent() == step.shown);
        CHECK(bar.children().size() == step.shines);
        CHECK(bar.picture() ==
              (step.shown == 100 ? "common_progress_finish.png" : "common_progress_unfinish.png"));
    }
}

TEST_CASE_FIXTURE(ProcessFixture, "a bar takes the size of the node that it replaces, and may begin full")
{
    Node& old = scene().add(create<Node>());
    old.setSize(300, 18);
    // The given width wins over the old node's 300, while the missing height is taken from it.
    const auto bar = CreateCommonProgressView(
        {.oldNode = old, .width = 167, .percent = 100, .types = CommonProgressView::Types::currency_2});
    CHECK(bar->size() == Size{167, 18});
    CHECK(bar->picture() == "common_progress_cage_finish.png");
    CHECK(lightNode(*bar));
}

TEST_CASE_FIXTURE(ProcessFixture, "the shine of a full bar follows a size that comes later")
{
    const auto bar = CreateCommonProgressView({.percent = 100});
    bar->setSize(200, 20);
    // The shine lies 2 inside each edge: 200 by 20 leaves 196 by 16.
    CHECK(lightNode(*bar)->box() == Rect{2, 2, 196, 16});

    // Emptying drops the shine, and the silent refill brings none, so the new size must not create
    // one.
    bar->setPercentNew(0).setPercentNew(100, true).setSize(300, 20);
    CHECK_FALSE(lightNode(*bar));
}
