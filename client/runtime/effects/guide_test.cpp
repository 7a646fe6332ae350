/*
 * Checks the tutorial's signs and its speech bubble by their geometry in the running scene. Arrows
 * are judged by the direction from their tip to their picture, frames and bubbles by the distances
 * between their boxes. Timelines are checked as well: what plays by itself, and what waits for its
 * caller.
 */
#include "client/kit/tutor.h"
#include "client/runtime/effects/guide_signs.h"
#include "engine/text/label.h"
#include "tests/process_fixture.h"

using namespace qv;
using doctest::Approx;

namespace
{
// Long enough to need several lines, which the checks of height rely on.
const std::string speech =
    "Welcome, leader! This is all that is left of the old realm. Small, but with a view!";
}

TEST_CASE_FIXTURE(ProcessFixture, "the arrow keeps pointing at its place from the side that was asked for")
{
    struct Case {
        const char* name;
        ArrowDirection direction;
        float rotation;
        Point side;
    };
    // `side` is the unit vector from the tip to the middle of the picture. An arrow that points
    // down has its picture above, at {0, 1}. The third row passes 180 degrees to show that Left
    // ignores them.
    const Case cases[] = {
        {"down", ArrowDirection::Under, 0, {0, 1}},
        {"turned upward", ArrowDirection::Under, 180, {0, -1}},
        {"to the left, which is not turned", ArrowDirection::Left, 180, {0.707f, 0.707f}},
        {"to the right", ArrowDirection::Right, 0, {-0.707f, 0.707f}},
    };
    for (const Case& one : cases) {
        CAPTURE(one.name);
        LoadedLayout arrow = guideArrowAction(true, one.direction, one.rotation);
        arrow.addTo(scene());
        const Node& sign = arrow.child("sign");
        for (int step = 0; step < 60; ++step) {
            wait(1.0 / 30);
            // The arrow stands at the origin of the scene, so the middle in world coordinates is
            // also the way from the tip. Divided by its length, it keeps the direction only, and
            // bobbing along that line does not disturb the check.
            const Point middle = sign.toWorld(sign.area().center());
            REQUIRE((middle * (1 / middle.distance({}))).distance(one.side) < 0.01);
        }
        CHECK(arrow.timeline().playing());
    }
    CHECK_FALSE(guideArrowAction(false).timeline().playing());
    CHECK_FALSE(guideButtonLight().timeline().playing());
}

TEST_CASE_FIXTURE(ProcessFixture, "halo and tutor move for ever, and the text box grows with its words")
{
    const Figure& halo = scene().add(addGuideAperture(0.8f));
    const auto tutor = NodeRef(scene().add(addOtherGuider(true)).children().front()).as<Figure>();
    wait(5);
    CHECK(halo.playing() == "qv_dl");
    CHECK(tutor->playing() == "stop");
    // Opposite signs with the same amount: the figure is mirrored, but not distorted.
    CHECK(tutor->scaleX() == -tutor->scaleY());

    const auto brief = addGuideKuang("Tap here"), wordy = addGuideKuang(speech, Align::Center);
    CHECK(wordy->width() == 240);
    CHECK(wordy->height() > brief->height() + 60);
    CHECK(wordy->childByName("ttf")->box().y == Approx(20));
}

TEST_CASE_FIXTURE(ProcessFixture, "a speech bubble holds its words and its button, and points at the tutor")
{
    for (const bool right : {false, true})
        for (const bool withButton : {false, true}) {
            CAPTURE(right);
            CAPTURE(withButton);
            // Four bubbles cover the options in pairs: the right one is also the narrow one, and
            // the one with a button also plays its intro.
            GuideDialogOptions options{
                .right = right, .text = speech, .playIntro = withButton, .narrow = right};
            if (withButton)
                options.buttonText = "Go on";
            LoadedLayout bubble = addOtherGuideDialog(options);
            bubble.addTo(scene());
            const Node &body = bubble.child("img_text_bg"), &text = bubble.child("ttf");
            CHECK(body.shown() == withButton);
            // Without the intro the body stays hidden until "ani1" is played.
            if (!withButton)
                bubble.timeline().play("ani1");
            wait(1);

            const Rect box = body.worldBox(), tail = bubble.child("tail").worldBox();
            CHECK(box.width == Approx(right ? 250 : 450));
            // The words have 30 above them. Below them the body leaves 30 as well, or 110 when the
            // button needs room.
            CHECK(box.height == Approx(text.height() + (withButton ? 140 : 60)));
            CHECK(box.top() - text.worldBox().top() == Approx(30));
            // The bubble's origin is the edge next to the tutor, and the middle of the tail lies 9
            // beyond it.
            CHECK((right ? box.right() : box.x) == Approx(0));
            CHECK(tail.center().x == Approx(right ? 9 : -9));
            CHECK(bubble.child("btn").shown() == withButton);
            CHECK(bubble.child("btn_ttf").shownText() == (withButton ? "Go on" : ""));

            bubble.timeline().play("ani2");
            wait(0.3);
            CHECK_FALSE(body.shown());
        }
}
