/*
 * Moves a content behind a clipped window by fingers, wheel or call. Two glides, x_ and y_, hold
 * the true place; show() derives the content's position, the bars and the notices from them, and
 * update() steps them while something moves or a bar fades. A touch goes from began() through
 * moved(), where it may start to draw the content, to ended(), which hands the finger's speed to
 * release(). Ranges come from measure(), which has to run before a place is clamped or a wheel
 * turn is judged.
 */
#include "engine/ui/scroll_view.h"

#include "engine/draw/canvas.h"
#include "engine/draw/sprite.h"
#include "engine/engine.h"
#include "engine/guard.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"

#include <algorithm>
#include <utility>

namespace qv
{

namespace
{

// Units of the screen.
constexpr float drawsAfter = 10; // a tap may tremble so much
constexpr float takesAfter = 25; // from then on it is no tap for what lies in the content
constexpr float notch = 90;      // of the wheel
constexpr float barWidth = 7, barMargin = 3, shortestBar = 36;

constexpr double fast = 150;       // units per second: one who touches such a content wants to stop it
constexpr double speedTime = 0.1;  // seconds over which a finger's speed is taken
constexpr double stillTime = 0.05; // after so long without a move the finger rests
constexpr double barStays = 0.8, barFades = 0.3;

} // namespace

ScrollView::ScrollView(ScrollWays ways, Size size) : ways_(ways), content_(&add(std::make_unique<Node>()))
{
    setAnchor(0.5f, 0.5f);
    for (Sprite*& bar : bars_) {
        bar = &add(std::make_unique<Sprite>("scroll_bar.png"), 1);
        bar->setAnchor(0, 0);
        bar->setVisible(false);
    }
    listener_ = listen(TouchListener{.began = [this](const Touch& touch) { return began(touch); },
                                     .moved = [this](const Touch& touch) { moved(touch); },
                                     .ended = [this](const Touch& touch) { ended(touch, false); },
                                     .cancelled = [this](const Touch& touch) { ended(touch, true); },
                                     .allFingers = true,
                                     .overhears = true});
    // While a finger is down the wheel is refused, so the two do not pull at the same glides.
    listen(WheelListener{[this](Point by, Point at) {
        return touchable_ && fingers_.empty() && !clips(toLocal(at)) && turned(by, at);
    }});
    // Comes last, since a change of size leads to measure() and show(), which need the content and
    // both bars.
    setSize(size);
}

// --- place ---------------------------------------------------------------------------------------

void ScrollView::setContentSize(Size size)
{
    content_->setSize(size);
    measure();
    show();
}

void ScrollView::sizeChanged()
{
    measure();
    show();
}

void ScrollView::setWays(ScrollWays ways)
{
    ways_ = ways;
    measure();
}

void ScrollView::measure()
{
    // The scale counts: a content 1500 high in a view of 300 has a range of 1200, at scale 2 one
    // of 2700. The way that is not allowed gets 0.
    const Size shown{content_->width() * content_->scaleX(), content_->height() * content_->scaleY()};
    x_.setRange(ways_ == ScrollWays::Vertical ? 0 : shown.width - width(), width());
    y_.setRange(ways_ == ScrollWays::Horizontal ? 0 : shown.height - height(), height());
    // A place under a finger or in motion is left alone. One at rest at 1200 goes to 400 when the
    // content shrinks from 1500 to 700 in a view of 300.
    if (!drawn_)
        for (Glide* way : {&x_, &y_})
            if (way->resting()) // there may be less of it now
                way->send(std::clamp(way->place(), 0.0, way->range()), 0, ease::linear);
}

Point ScrollView::scrolled() const
{
    return {static_cast<float>(x_.place()), static_cast<float>(y_.place())};
}

Point ScrollView::furthest() const
{
    return {static_cast<float>(x_.range()), static_cast<float>(y_.range())};
}

void ScrollView::shift(Point by)
{
    x_.shift(by.x);
    y_.shift(by.y);
    // follow() reckons from gripPull_; without this the next move of the finger would undo the
    // shift.
    gripPull_ = gripPull_ + by;
}

void ScrollView::scrollTo(Point scrolled, double seconds, Easing easing)
{
    forgetGoal();
    measure();
    x_.send(std::clamp<double>(scrolled.x, 0, x_.range()), seconds, easing);
    y_.send(std::clamp<double>(scrolled.y, 0, y_.range()), seconds, easing);
    if (seconds > 0)
        begin();
    else
        show();
    // A finger that is still down goes on from the new place instead of pulling the content back
    // to the old one.
    grip();
}

Point ScrollView::percent() const
{
    const auto share = [](const Glide& way) {
        // Beyond an end the place lies outside the range, so the share is cut to 0 or 100.
        return way.range() > 0 ? static_cast<float>(std::clamp(way.place() / way.range(), 0.0, 1.0) * 100)
                               : 0;
    };
    return {share(x_), share(y_)};
}

void ScrollView::scrollToPercent(Point percent, double seconds, Easing easing)
{
    // furthest() is read for the arguments before scrollTo() measures by itself, so the ranges
    // must be fresh here already.
    measure();
    scrollTo({furthest().x * percent.x / 100, furthest().y * percent.y / 100}, seconds, easing);
}

/// Puts the content where it belongs now.
void ScrollView::show()
{
    const float scale = content_->scale();
    // y counts upwards while scrolling counts down from the top: height 300, content 1500 and 600
    // scrolled give 300 - 1500 + 600 = -600.
    Point at{-scrolled().x, height() - content_->height() * scale + scrolled().y};
    if (scale == 1) { // pictures and texts stay sharp between whole pixels
        const float pixels = theStage().pixelsPerUnit();
        // At 2 pixels per unit 10.3 becomes 10.5. The glides keep the exact place, so rounding
        // does not add up over a slow move.
        at = {std::round(at.x * pixels) / pixels, std::round(at.y * pixels) / pixels};
    }
    // Compares the scrolled place, not the position: a new height moves the content without
    // counting as a scroll. The notices wait until the content is placed, so listeners see the new
    // state.
    const bool moved = std::exchange(shown_, scrolled()) != scrolled();
    content_->setPosition(at);
    showBars();
    viewChanged();
    if (moved) {
        notify(ScrollNotice::Moved);
        noticeEnds();
    }
}

void ScrollView::showBars()
{
    const auto placeBar = [&](Sprite& bar, const Glide& way, float view) {
        bar.setVisible(barShown_ && barTime_ > 0 && way.range() > 0);
        // Full until the last 0.3 seconds, then falling: with 0.15 left it is about half.
        bar.setOpacity(static_cast<float>(255 * std::min(1.0, barTime_ / barFades)));
        const float room = view - 2 * barMargin;
        const float rest = static_cast<float>(std::clamp(way.place(), 0.0, way.range()));
        const float beyond = std::abs(static_cast<float>(way.place()) - rest);
        const float range = std::max(1.0f, static_cast<float>(way.range()));
        // The bar is to its room as the view is to the content: for 300 of 1500 it is 294 * 300 /
        // 1500 = 58.8. Pulled 20 beyond an end it shrinks to 38.8, and it stops at its own width.
        const float length = std::max(shortestBar, room * view / (range + view)) - beyond;
        const float shown = std::max(barWidth, length);
        // The start follows from the shortened length, so at the far end the bar shrinks against
        // that end.
        return std::pair(barMargin + rest / range * (room - shown), shown);
    };
    const auto [x, barLength] = placeBar(*bars_[0], x_, width());
    bars_[0]->setPosition(x, barMargin);
    bars_[0]->setSize(barLength, barWidth);
    const auto [y, barHeight] = placeBar(*bars_[1], y_, height());
    // placeBar() measures from the top here, and positions count from the bottom.
    bars_[1]->setPosition(width() - barMargin - barWidth, height() - y - barHeight);
    bars_[1]->setSize(barWidth, barHeight);
}

void ScrollView::setBar(bool shown)
{
    barShown_ = shown;
    showBars();
}

void ScrollView::setBounces(bool bounces)
{
    x_.setBounces(bounces);
    y_.setBounces(bounces);
}

void ScrollView::beforeChildren(Canvas& canvas) { canvas.pushClip(area()); }

void ScrollView::afterChildren(Canvas& canvas) { canvas.popClip(); }

// --- time ----------------------------------------------------------------------------------------

/// The bar shows at first that there is more.
void ScrollView::onEnter()
{
    barTime_ = barStays + barFades;
    setUpdating(true);
}

void ScrollView::begin()
{
    setUpdating(true);
    // Began is told once for a whole move, also when a drag goes over into a glide.
    if (!std::exchange(moving_, true))
        notify(ScrollNotice::Began);
}

void ScrollView::update(double seconds)
{
    x_.step(seconds);
    y_.step(seconds);
    // Counts down from when the move ends; until then it is kept full.
    barTime_ = moving_ ? barStays + barFades : barTime_ - seconds;
    show();
    const bool bounces = x_.springing() || y_.springing();
    // For bools "less" means from false to true, so a bounce is told when it starts and not at
    // each step.
    if (std::exchange(bouncing_, bounces) < bounces)
        notify(ScrollNotice::Bounced);
    // A finger that holds the content still keeps the move open; Ended waits until it has left.
    if (moving_ && x_.resting() && y_.resting() && fingers_.empty() && !stillMoves()) {
        // Cleared before the notice: a listener that scrolls on sets it anew through begin(), and
        // the last line then keeps the updates running.
        moving_ = false;
        notify(ScrollNotice::Ended);
    }
    setUpdating(moving_ || barTime_ > 0);
}

void ScrollView::notify(ScrollNotice notice)
{
    const auto listener = onScroll_; // it may put another in its place
    if (listener)
        guard("scrolling", [&] { listener(notice); });
}

void ScrollView::noticeEnds()
{
    // One axis speaks for the view: the upright one if it has a way to go, else the other.
    const Glide& way = y_.range() > 0 ? y_ : x_;
    // Half a unit of tolerance: with a range of 1200 the end counts from 1199.5 on. A notice comes
    // on arrival and again only after the place has left that zone.
    const bool atStart = way.place() <= 0.5, atEnd = way.place() >= way.range() - 0.5;
    if (std::exchange(atStart_, atStart) < atStart)
        notify(ScrollNotice::ReachedStart);
    if (std::exchange(atEnd_, atEnd) < atEnd)
        notify(ScrollNotice::ReachedEnd);
}

// --- fingers -------------------------------------------------------------------------------------

Point ScrollView::fromCorner(Point screen) const
{
    const Point local = toLocal(screen);
    return {local.x, height() - local.y};
}

Point ScrollView::middle() const
{
    Point sum;
    for (const Finger& finger : fingers_)
        sum = sum + finger.at;
    return fingers_.empty() ? sum : sum * (1 / static_cast<float>(fingers_.size()));
}

void ScrollView::setTouchable(bool touchable)
{
    if (std::exchange(touchable_, touchable) == touchable)
        return;
    // Lets go without speed. The fingers stay listed and are still tracked, and the new grip lets
    // them go on from where they are if it is switched back within the touch.
    if (!touchable && drawn_)
        letGo({});
    grip();
}

bool ScrollView::began(const Touch& touch)
{
    if (clips(toLocal(touch.at)))
        return false;
    // Set anew for each touch, so changes of either flag reach the next finger.
    Node::setSwallow(listener_, touchable_ && swallow_);
    measure();
    fingers_.push_back({touch.finger, fromCorner(touch.at)});
    if (fingers_.size() == 1)
        taken_ = waited_ = false;
    if (!touchable_)
        return true;
    // Has to be read before hold() below takes the glides over.
    const bool caught = std::hypot(x_.speed(), y_.speed()) > fast;
    if (drawn_ || x_.free() || y_.free()) {
        // Holding a glide at its own pull stops it where it is.
        x_.hold(x_.pull());
        y_.hold(y_.pull());
    }
    grip();
    if (drawn_ || caught || drawsAtOnce()) {
        for (const Finger& finger : std::vector<Finger>(fingers_)) // whoever hears of it may end the touch
            drawBy(finger.number);
        // The claim may have failed; then what lies in the content keeps its touch.
        if (drawn_)
            takeFromContent();
    }
    return true;
}

// Fixes the finger middle and the pull from which further moves are reckoned. Needed whenever
// fingers come or go: a second one at 200 beside one at 100 shifts the middle to 150, and the
// content would jump by 50. The samples restart too, so that this jump does not count as speed,
// and one sample is there for fingerSpeed() to read.
void ScrollView::grip()
{
    gripAt_ = middle();
    gripPull_ = {static_cast<float>(x_.pull()), static_cast<float>(y_.pull())};
    samples_ = {{theClock().now(), gripAt_}};
}

void ScrollView::moved(const Touch& touch)
{
    const auto finger = std::find_if(fingers_.begin(), fingers_.end(),
                                     [&](const Finger& one) { return one.number == touch.finger; });
    if (finger == fingers_.end())
        return;
    finger->at = fromCorner(touch.at);
    const double now = theClock().now();
    // Keeps 0.2 seconds, twice what the speed is taken over, so the list stays short in a long
    // touch.
    std::erase_if(samples_, [&](const Sample& sample) { return sample.time < now - 2 * speedTime; });
    samples_.push_back({now, middle()});
    if (!touchable_ || (!drawn_ && !startsToDraw(touch)))
        return;
    // Between 10 and 25 units the content already follows while the press in it still lives.
    if (!taken_ && touch.at.distance(touch.start) > takesAfter)
        takeFromContent();
    follow();
    show();
}

void ScrollView::follow()
{
    // Reckoned from the grip and not from the last move, so no error builds up. A finger that goes
    // up by 30 from a pull of 100 gives 130.
    const Point by = middle() - gripAt_;
    if (x_.range() > 0)
        x_.hold(gripPull_.x - by.x);
    if (y_.range() > 0)
        y_.hold(gripPull_.y - by.y);
}

bool ScrollView::startsToDraw(const Touch& touch)
{
    const Point by = middle() - gripAt_;
    // A direction without range does not count towards the 10 units.
    const Point along{x_.range() > 0 ? by.x : 0, y_.range() > 0 ? by.y : 0};
    const float way = std::hypot(along.x, along.y);
    if (way < drawsAfter)
        return false;
    const auto canGo = [](const Glide& glide, float by) {
        // A finger that goes left or up needs something left towards the end, one that goes right
        // or down needs something before the start.
        return by < 0 ? glide.place() < glide.range() : by > 0 && glide.place() > 0;
    };
    // The move must lie within 45 degrees of a way that scrolls: upright only, 20 across and 30 up
    // passes with 1800 against 1300, while 30 across and 20 up fails with 800.
    const bool wanted =
        way * way * 2 >= by.x * by.x + by.y * by.y && (canGo(x_, along.x) || canGo(y_, along.y));
    // The first unsuitable move is left to a view around this one. If the finger is still free at
    // the next move, this view tries for it after all.
    if (!wanted && !std::exchange(waited_, true))
        return false;
    drawBy(touch.finger);
    // Takes the 10 units of trembling off the way, so a drag of 100 scrolls by 90.
    if (drawn_)
        gripAt_ = gripAt_ + along * (drawsAfter / way); // it starts from where it is, without a jump
    return drawn_;
}

/// Fingers draw the content from now on, if no other view has this one.
void ScrollView::drawBy(int finger)
{
    // On failure drawn_ stays as it was, which is what the callers look at.
    if (!theInput().claim(finger, *this))
        return;
    drawn_ = true;
    x_.hold(x_.pull());
    y_.hold(y_.pull());
    // A scroll by call may have run on since grip(), and the old pull would throw the content
    // back.
    gripPull_ = {static_cast<float>(x_.pull()), static_cast<float>(y_.pull())};
    begin();
}

void ScrollView::takeFromContent()
{
    taken_ = true;
    theInput().cancelWithin(*content_);
}

void ScrollView::ended(const Touch& touch, bool cancelled)
{
    std::erase_if(fingers_, [&](const Finger& finger) { return finger.number == touch.finger; });
    // Those that are left take a new grip, as the middle has changed.
    if (!fingers_.empty()) {
        grip();
        return;
    }
    // A cancelled touch, or one that stayed a tap, gives no speed, but it still lets go so that
    // the content can settle.
    if (touchable_)
        letGo(drawn_ && taken_ && !cancelled ? fingerSpeed() : Point{});
}

void ScrollView::letGo(Point speed)
{
    // Cleared first, so that a measure() called from release() clamps again.
    drawn_ = false;
    release(speed);
}

void ScrollView::release(Point speed)
{
    // A glide that is still under way keeps its course. The sign turns because a finger that goes
    // right scrolls back to the left.
    if (x_.resting())
        x_.release(x_.range() > 0 ? -speed.x : 0);
    if (y_.resting())
        y_.release(y_.range() > 0 ? -speed.y : 0);
    if (!x_.resting() || !y_.resting())
        begin();
}

Point ScrollView::fingerSpeed() const
{
    const Sample& last = samples_.back();
    const double now = theClock().now();
    // A finger that rested pulls the window on to now: after 0.06 seconds only the moves of the
    // 0.04 before its last one count, over the longer time, and after more than 0.1 none do.
    const double end = now - last.time > stillTime ? now : last.time;
    const auto first = std::find_if(samples_.begin(), samples_.end(), [&](const Sample& sample) {
        return sample.time > end - speedTime - 0.001;
    });
    // Too little time would make a huge speed out of a tiny move.
    if (first == samples_.end() || end - first->time < 0.001)
        return {};
    return (last.at - first->at) * static_cast<float>(1 / (end - first->time));
}

bool ScrollView::turned(Point by, Point)
{
    measure();
    const Point way{by.x * notch, -by.y * notch};
    const bool sideways = x_.range() > 0 && way.x != 0, upright = y_.range() > 0 && way.y != 0;
    // Adds to the target and not to the place, so quick notches add up: two of them go 180 even if
    // the first is still running.
    if (sideways)
        x_.chase(x_.target() + way.x);
    if (upright)
        y_.chase(y_.target() + way.y);
    if (sideways || upright)
        begin();
    // Answers false if the turn has no way to go here, as with an upright turn over a strip that
    // scrolls sideways.
    return sideways || upright;
}

} // namespace qv
