/*
 * Drives a box with simulated touches and checks its pictures, its selection, its callbacks and
 * its place on the screen. The fixture puts a box of 100 by 100 under the scene, and `tap` presses
 * its middle, so a case need only vary the parameters or the finger's path. `calls` counts the
 * callbacks over a whole test, across all its boxes.
 */
#include "client/kit/widgets/check_box_ex.h"

#include "engine/input/input.h"
#include "tests/engine_fixture.h"

using namespace qv;

namespace
{

using Box = CheckBoxEx;
constexpr Point inside{150, 150};
const Box::Image plain{"list_row.png", Rect{20, 20, 8, 8}, {100, 100}};

// `addBox` overwrites `normal` and `onChange`, so a test's own values for these two are lost.
struct BoxFixture : EngineFixture {
    int calls = 0;

    /// From (100, 100) to (200, 200).
    Box& addBox(Box::Params params = {.selected = Box::Image{"check_box_on.png"}})
    {
        params.normal = plain;
        params.onChange = [this](Box&) { ++calls; };
        // The node in between makes the scene the parent's parent of the box, in whose coordinates
        // `setClickRect` is tested.
        Box& box = scene().add(create<Node>()).add(create<Box>(params));
        box.setPosition(100, 100);
        return box;
    }
    static void tap(Point wander = {})
    {
        theInput().press(0, inside);
        theInput().move(0, inside + wander);
        theInput().release(0, inside + wander);
    }
};

/// Its pictures and figures, from back to front.
std::string looks(const Box& box)
{
    std::string all;
    for (const auto& child : box.children()) {
        const auto* sprite = dynamic_cast<const Sprite*>(child.get());
        all += (sprite ? sprite->picture() : std::string(child->kind())) + " ";
    }
    return all;
}

} // namespace

TEST_CASE_FIXTURE(BoxFixture, "each look comes with a tap, once, and goes when the screen says so")
{
    const std::pair<Box::Look, const char*> cases[] = {
        {Box::Image{"check_box_on.png"}, "check_box_on.png "},
        {Box::Border{{"star.png"}}, "list_row.png star.png "},
        {Box::Animation{"anim_rewards"}, "list_row.png figure "},
        {Box::Animation{""}, "list_row.png "},
    };
    for (const auto& [look, selected] : cases) {
        CAPTURE(selected);
        Box& box = addBox({.selected = look, .dark = true});
        tap();
        // The second tap is accepted too, and must not lay a second look over the first.
        tap();
        CHECK(looks(box) == selected);
        CHECK(box.children().front()->grey() != Grey::None);
        box.setDefault();
        CHECK(looks(box) == "list_row.png ");
        // The next box takes the same place, and touches pass through a box, so one left here
        // would get them as well.
        box.remove();
    }

    Box& box = addBox({.selected = Box::Border{{"star.png"}}});
    // Not selected yet, so the new picture comes without the border; after `setSelected` the
    // border has to survive the change.
    box.changeEnabled({"tab.png"});
    CHECK(looks(box) == "tab.png ");
    box.setSelected();
    box.changeEnabled({"tab_chosen.png"});
    CHECK(looks(box) == "tab_chosen.png star.png ");
}

TEST_CASE_FIXTURE(BoxFixture, "a finger may wander 10 units along the box's axis")
{
    const struct {
        Box::Axis axis;
        Point wander;
        bool selects;
    } cases[] = {
        {Box::Axis::Vertical, {300, 10}, true},   {Box::Axis::Vertical, {0, -11}, false},
        {Box::Axis::Horizontal, {10, 300}, true}, {Box::Axis::Horizontal, {11, 0}, false},
        {Box::Axis::Both, {6, 8}, true},          {Box::Axis::Both, {8, 8}, false},
    };
    for (const auto& one : cases) {
        CAPTURE(one.wander.x);
        CAPTURE(one.wander.y);
        Box& box = addBox({.selected = plain, .axis = one.axis});
        tap(one.wander);
        CHECK(box.isClicked() == one.selects);
        box.remove();
    }
}

TEST_CASE_FIXTURE(BoxFixture,
                  "a selected box calls back again until told not to; a disabled one does nothing")
{
    Box& box = addBox();
    // Selected without notice, so the tap that follows is already a repeat, and still calls back.
    box.setSelected(false);
    CHECK(calls == 0);
    tap();
    CHECK(calls == 1);
    box.closeRepeatResponse();
    tap();
    CHECK(calls == 1);

    box.setEnabled(false).setDefault();
    CHECK(box.isClicked());
    box.setEnabled(true).setDefault();
    // The box was deselected while enabled, so neither this call nor the tap may select it again.
    box.setEnabled(false).setSelected();
    tap();
    CHECK(!box.isClicked());
    box.setEnabled(true);
    tap();
    CHECK(calls == 2);
}

TEST_CASE_FIXTURE(BoxFixture, "a press counts within its rectangles, and shrinks the box around its middle")
{
    Box& box = addBox().setIsScale(0.5f);
    // The finger comes down at x 150: outside a rectangle that ends at 140, inside one that ends
    // at 160. The click rectangle then does the same with y.
    box.setTouchRect({0, 0, 140, 720});
    tap();
    box.setTouchRect({0, 0, 160, 720});
    box.setClickRect({0, 0, 1280, 140});
    tap();
    box.setClickRect({0, 0, 1280, 160});

    theInput().press(0, inside);
    // Half of 100 is 50, around the middle at (150, 150). Cancelling must restore the place
    // without counting as a tap.
    CHECK(box.worldBox() == Rect{125, 125, 50, 50});
    theInput().cancel(0);
    CHECK(box.worldBox() == Rect{100, 100, 100, 100});
    CHECK(box.position() == Point{100, 100});
    CHECK(calls == 0);
    tap();
    CHECK(calls == 1);
}
