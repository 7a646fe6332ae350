/*
 * Builds a page on which stars act without end: the upper part compares easings, each on a track
 * of its own, and the lower row loops sample actions and closes with a progress bar. Two tables
 * feed two loops, and in both an action is wrapped in a sequence with a pause and then in forever,
 * so the page needs no driving once it is made. Stars and tracks belong to the page, and the
 * references used while building stay good for as long as it lives.
 */
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "base/text.h"
#include "engine/draw/shapes.h"
#include "engine/draw/sprite.h"
#include "engine/ui/progress_bar.h"

#include <array>

namespace qv
{

using namespace action;

namespace
{

struct NamedEasing {
    const char* name;
    Easing easing;
};

void addEasing(Node& page, const NamedEasing& shown, Point at, float length)
{
    // The name's right edge sits on `at` and the track starts 40 further right, so names of
    // differing length all end at the same gap before their tracks.
    auto& name = page.add(codeName(shown.name));
    name.setAnchor(1, 0.5f);
    name.setPosition(at);
    auto& way = page.add(std::make_unique<ColorBox>(Color{28, 40, 52}, Size{length, 4}));
    way.setAnchor(0, 0.5f);
    way.setPosition(at + Point{40, 0});
    // The star is a child of the track, so its path runs in the track's own coordinates: from 0 to
    // `length`, at 2, half of the track's height of 4.
    auto& star = way.add(create<Sprite>("star.png"));
    star.setScale(0.7f);
    star.setPosition(0, 2);
    star.run(forever(sequence(moveTo(1.2, {length, 2}, shown.easing), delay(0.5),
                              moveTo(1.2, {0, 2}, shown.easing), delay(0.5))));
}

struct NamedAction {
    // A key for caption(), not the text to show.
    const char* caption;
    /// Begins and ends alike.
    Action (*make)(Node& star);
};

// A looped action has to undo itself, or the star would drift a little more on each round. So the
// tint adds back what it took away, and the curve is followed by a move home.
const NamedAction actions[] = {
    {"sample_curve",
     [](Node& star) {
         // Read when the action is made, so the star must already stand in its place by then.
         const Point from = star.position();
         return sequence(
             moveOnCurve(0.8, from + Point{-70, 130}, from + Point{110, 130}, from + Point{40, 0}),
             moveTo(0.4, from));
     }},
    {"sample_scale",
     [](Node&) { return sequence(scaleTo(0.5, 1.7f, 0.6f), scaleTo(0.5, 1, ease::backOut)); }},
    {"sample_rotate", [](Node&) { return rotateBy(1, 360); }},
    {"sample_fade", [](Node&) { return sequence(fadeOut(0.5), fadeIn(0.5)); }},
    {"sample_tint", [](Node&) { return sequence(tintBy(0.5, 0, -160, -255), tintBy(0.5, 0, 160, 255)); }},
    {"sample_blink", [](Node&) { return sequence(delay(0.3), hide(), delay(0.3), show()); }},
    {"sample_together",
     [](Node&) {
         // The two moves of 0.5 add up to the 1 of the rotation, so both halves of the pair end
         // together.
         return together(rotateBy(1, -180), sequence(moveBy(0.5, {0, 40}, ease::sineOut),
                                                     moveBy(0.5, {0, -40}, ease::bounceOut)));
     }},
};

} // namespace

/// Easings above, kinds of actions below.
std::unique_ptr<Node> actionsPage(Size size)
{
    auto page = std::make_unique<Node>();
    page->setSize(size);

    const std::array easings{
        NamedEasing{"linear", ease::linear},
        NamedEasing{"sineOut", ease::sineOut},
        NamedEasing{"sineInOut", ease::sineInOut},
        NamedEasing{"in(3)", ease::in(3)},
        NamedEasing{"out(3)", ease::out(3)},
        NamedEasing{"exponentialIn", ease::exponentialIn},
        NamedEasing{"exponentialOut", ease::exponentialOut},
        NamedEasing{"backOut", ease::backOut},
        NamedEasing{"bounceIn", ease::bounceIn},
        NamedEasing{"bounceOut", ease::bounceOut},
        NamedEasing{"bounceInOut", ease::bounceInOut},
    };
    constexpr size_t rows = 6;
    const float column = size.width / 2;
    // Fills the left column from the top, then the right one. With a width of 1280 a column is
    // 640, so entry 7 (7 / 6 = 1, 7 % 6 = 1) lands at x 810, 118 below the top, and its track is
    // 380 long.
    for (size_t i = 0; i < easings.size(); ++i)
        addEasing(*page, easings[i],
                  {column * static_cast<float>(i / rows) + 170,
                   size.height - 60 - 58 * static_cast<float>(i % rows)},
                  column - 260);

    // One place more than there are actions, for the bar. Seven actions on a width of 1280 give
    // places of 160, with stars at 80, 240 and so on, and the bar at 1200.
    const float place = size.width / (std::size(actions) + 1);
    float x = place / 2;
    // Takes x by reference, so it must be called before x moves on to the next place.
    const auto addName = [&](const char* key) { page->add(caption(key)).setPosition(x, 40); };
    for (const NamedAction& shown : actions) {
        auto& star = page->add(create<Sprite>("star.png"));
        star.setPosition(x, 110);
        star.run(forever(sequence(shown.make(star), delay(0.6))));
        addName(shown.caption);
        x += place;
    }
    // After the loop x already points to the last place, which is the one left free for the bar.
    auto& bar = page->add(create<ProgressBar>("bar_fill.png", Size{place - 30, 24}));
    bar.setPosition(x, 110);
    const auto fill = [&bar](float percent) { bar.setPercent(percent); };
    bar.run(forever(sequence(vary(1, 0, 100, fill, ease::sineInOut), delay(0.6))));
    addName("sample_number");
    return page;
}

} // namespace qv
