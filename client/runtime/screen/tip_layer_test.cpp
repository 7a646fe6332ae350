/*
 * Shows toasts in the fixture's running scene, lets its time run with wait(), and judges them by
 * what others can see: the band under its tag, the boxes of its children, and the callbacks that
 * ran. The waits are cut close to the 4 s of a toast, so a change of that time breaks these cases.
 */
#include "client/runtime/screen/tip_layer.h"

#include "client/kit/alert_yes_no.h"
#include "engine/input/input.h"
#include "engine/text/label.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "a toast lasts 4 s, unless the next one takes its place")
{
    // Collects the callbacks in the order they ran; "never " would turn up if a replaced toast
    // still called its `onDone`.
    std::string heard;
    const auto say = [&heard](const char* word) { return [&heard, word] { heard += word; }; };
    TipLayer::play("Not enough wood", {}, 22, say("shown "), say("never "));
    CHECK(heard == "shown ");
    wait(1);
    TipLayer::play("Not enough coin", {}, 22, {}, say("done "));
    int bands = 0;
    for (const auto& child : scene().children())
        bands += child->tag() == TipLayer::bandTag;
    CHECK(bands == 1);
    // 4.9 s after the first toast but 3.9 s after the second: the band must have outlived the
    // first one's time. Another 0.2 s makes 4.1 s and ends it.
    wait(3.9);
    CHECK(heard == "shown ");
    CHECK(scene().childByTag(TipLayer::bandTag));
    wait(0.2);
    CHECK(heard == "shown done ");
    CHECK_FALSE(scene().childByTag(TipLayer::bandTag));
}

TEST_CASE_FIXTURE(ProcessFixture, "a toast keeps touches from the screen for a moment, and long ones wrap")
{
    int touches = 0;
    scene().listen(TouchListener{.began = [&](const Touch&) { return ++touches > 0; }});
    const auto touch = [] {
        theInput().press(0, {10, 10});
        theInput().release(0, {10, 10});
    };
    std::string text;
    for (int i = 0; i < 100; ++i)
        text += "many words ";
    TipLayer::play2(text);
    const Node& band = *scene().childByTag(TipLayer::bandTag);
    CHECK(band.height() > 100);
    for (const auto& part : band.children())
        CHECK(part->width() < scene().width());
    // No time has passed since the toast appeared, so the scene's listener must not hear this
    // touch; 0.3 s later the same touch gets through while the toast still stands.
    touch();
    CHECK(touches == 0);
    wait(0.3);
    touch();
    CHECK(touches == 1);
}

namespace
{
// The plate's box in world coordinates; needs a toast on the scene.
Rect plateOn(const Node& scene)
{
    return scene.childByTag(TipLayer::bandTag)->children().front()->childByName("plate")->worldBox();
}
} // namespace

TEST_CASE_FIXTURE(ProcessFixture, "a toast makes way for dialogs that open, and runs its course")
{
    bool done = false;
    TipLayer::play("Not enough wood", {}, 22, {}, [&done] { done = true; });
    // Two dialogs, so that the second one meets a toast that has moved already and must not push
    // it past 720.
    AlertYesNo::create({.msg = "Buy some?"});
    AlertYesNo::create({.msg = "Really?"});
    wait(0.5);
    CHECK(plateOn(scene()).y > 640);
    CHECK(plateOn(scene()).top() < 720);
    // 0.5 + 3.6 = 4.1 s in all: moving away neither restarts nor cuts short the toast's time.
    wait(3.6);
    CHECK(done);

    TipLayer::play("Not enough diamonds"); // an answer to what the player did in the dialog
    wait(0.5);
    CHECK(plateOn(scene()).contains(theStage().center()));
}

TEST_CASE_FIXTURE(ProcessFixture, "a toast with a picture stands in the middle as a whole")
{
    const auto plateWith = [this](std::string_view picture) {
        TipLayer::playWithPictures("", picture, "+12");
        wait(0.3);
        return plateOn(scene());
    };
    // The picture that does not exist gives the width of the text alone; both plates must be
    // centred at 640, so a picture widens the plate evenly to both sides.
    const Rect without = plateWith("nobody_has_this.png"), with = plateWith("btn_close.png");
    CHECK(with.width > without.width);
    CHECK(with.center().x == doctest::Approx(640));
    CHECK(without.center().x == doctest::Approx(640));
}
