/*
 * Unrolls a story of five paragraphs beside an animated tutor, then offers a button that calls
 * onContinue_. The timing of the story is laid out at the start as delayed actions on the nodes; a
 * tap does not skip them but speeds them up. The button's actions also serve as the state: while
 * they run, the story is still being told.
 */
#include "client/entry/first_run/welcome_view.h"

#include "client/kit/layout_format.h"
#include "client/kit/quorvale_animate.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/sound/sound.h"
#include "client/runtime/start/restart.h"
#include "client/runtime/start/start_up.h"
#include "client/tables/config_help.h"
#include "engine/anim/figure.h"
#include "engine/layout/timeline.h"

#include <cmath>

namespace qv
{

using namespace action;

namespace
{

constexpr int paragraphCount = 5;
constexpr double secondsPerPoint = 0.03, pauseSeconds = 0.5;
constexpr float hurried = 60; // times faster: at once, to the eye

/// Grows from nothing to its height, with its words fixed to its upper edge.
Action unroll(Node& paragraph, double seconds)
{
    Node& words = *paragraph.childByName("ttf");
    const auto show = [&paragraph, &words](float height) {
        paragraph.setSize(paragraph.width(), height);
        words.setPosition(0, height);
    };
    // Runs when the action is built, not when it starts, so the paragraph stays rolled up during
    // the delay before it.
    show(0);
    return vary(seconds, 0, words.height() + 5, show);
}

} // namespace

WelcomeView::WelcomeView(Callback<> onContinue)
    : ui_(Layout::loadLayer("guide/Layer_Guide_Welcome")), onContinue_(std::move(onContinue))
{
    ui_.addTo(*this);
    LayoutFormat::cover(ui_.child("land"));
    LayoutFormat::isReStart(ui_.child("btn_change"));
    GlobalLiuHaiMove(ui_.child("btn_change"));
    ui_.onTap("btn_change", [] { reStartGame(false); });
    addTutor();
    unrollStory();
    ui_.timeline().play();
    // Takes the touch without swallowing it, so a tap can hurry the story and the buttons still
    // get theirs.
    listen(TouchListener{.began = [](const Touch&) { return true; },
                         .ended = [this](const Touch&) { tellTheRest(); },
                         .swallow = false});
}

void WelcomeView::setCovered(bool isCovered)
{
    ui_.setVisible("bg", !isCovered);
    ui_.timeline().play();
}

void WelcomeView::addTutor()
{
    Node& place = ui_.child("layout_guider");
    Figure& tutor = place.add(QuorvaleAnimate::playGuiderAni("Tutor"));
    tutor.setScale(IS_TABLET() ? 1.25f : GlobalIsLiuHai() ? 1.05f : 1);
    tutor.play(IS_TABLET() ? "stop2" : "stop", Loop::Yes);
}

// With words 100 high each paragraph takes 3 seconds; they start at 1, 4.5, 8, 11.5 and 15 and
// hang at 0, -130, -260, -390 and -540. The whole is then 640 long, and the story moves up by half
// of that to be centred on its place.
void WelcomeView::unrollStory()
{
    Node& story = ui_.child("scroll_content");
    float length = 0;
    double start = 1;
    for (int number = 1; number <= paragraphCount; ++number) {
        const bool isLast = number == paragraphCount;
        Ui paragraph = Layout::loadNode(isLast ? "guide/Node_Welcome_Call" : "guide/Node_Welcome_Paragraph");
        paragraph.setText("ttf", ConfigHelp::getTipStr(concat("guide_100", number)));
        const float height = paragraph.child("ttf").height();
        const double seconds = secondsPerPoint * std::ceil(height);

        length += number == 1 ? 0 : isLast ? 50 : 30;
        Node& panel = paragraph.addTo(story);
        panel.setPosition(0, -length);
        panel.run(sequence(delay(start), unroll(panel, seconds)));
        length += height;
        if (isLast)
            offerToContinue(start, seconds);
        start += seconds + pauseSeconds;
    }
    story.setPosition(story.position() + Point{0, length / 2});
}

void WelcomeView::tellTheRest()
{
    Node& button = ui_.child("img_btn_countinue");
    if (!button.hasActions()) // it is there, and all is told
        return;
    // Both are hurried alike, so the button still appears with the last paragraph: 18 seconds
    // shrink to 0.3.
    button.setTimeScale(hurried);
    ui_.child("scroll_content").setTimeScale(hurried);
}

void WelcomeView::offerToContinue(double after, double fadeSeconds)
{
    Node& button = ui_.child("img_btn_countinue");
    const auto goOn = [this](Node&) {
        playSound("click", false, true);
        onContinue_();
    };
    button.setOpacity(0);
    // The button gets its click listener only after the fade. Its time scale goes back to 1 first,
    // or its later actions would run 60 times too fast.
    button.run(sequence(delay(after), show(), fadeIn(fadeSeconds), call([&button, goOn] {
                            button.setTimeScale(1);
                            addClickEventListenerNew(button, goOn, {.sound = 0});
                        })));
}

} // namespace qv
