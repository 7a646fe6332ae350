/*
 * Zooms a scrolling view by scaling its content and moving the scroll place along, so that a
 * chosen point stays put. A flight from lookAt() goes first in update(); otherwise the zoom eases
 * towards wanted_ once no finger is down. Fingers set the zoom directly in follow(), measured from
 * what grip() recorded.
 */
#include "engine/ui/zoom_view.h"

#include <cmath>

namespace qv
{

namespace
{

constexpr float nearerByNotch = 1.18f; // with a notch of the wheel
constexpr double hurry = 16;           // towards the zoom that is asked for, per second
constexpr float resistance = 0.35f;    // beyond the limits, as an exponent
constexpr float unseenZoom = 0.0005f;  // as a share of the zoom

} // namespace

ZoomView::ZoomView(Size size) : ScrollView(ScrollWays::Both, size) { setBar(false); }

void ZoomView::setZoomLimits(float least, float most)
{
    // Zooms are divided by each other and raised to powers, so zero must stay out.
    ensure(least > 0 && least <= most, "a map cannot be zoomed within these limits");
    least_ = least;
    most_ = most;
    setZoom(zoom());
}

void ZoomView::setZoom(float zoom)
{
    flight_.reset();
    // Without this, update() would ease back to the old goal.
    wanted_ = within(zoom);
    zoomAround(wanted_, {width() / 2, height() / 2});
    show();
}

void ZoomView::lookAt(Point inContent, float zoom, double seconds, Easing easing)
{
    const float to = within(zoom);
    // Centres the point, then keeps the view inside the content: 2000 of 4000 at zoom 1 in a view
    // of 800 gives 1600, within 0 to 3200.
    const auto place = [to](float point, float length, float view) {
        return std::clamp(point * to - view / 2, 0.0f, std::max(0.0f, length * to - view));
    };
    const Size map = content().size();
    flight_ = Flight{
        .from = scrolled(),
        .to = {place(inContent.x, map.width, width()), place(map.height - inContent.y, map.height, height())},
        .zoomFrom = this->zoom(),
        .zoomTo = to,
        .duration = seconds,
        .easing = easing};
    wanted_ = to;
    if (seconds > 0)
        begin();
    else
        fly(0);
}

/// Along a line on which one point of the screen stays in its place while the zoom changes.
void ZoomView::fly(double seconds)
{
    Flight& flight = *flight_;
    flight.since += seconds;
    // The tolerance absorbs rounding in the summed steps. A duration of 0 arrives at once and is
    // never divided by.
    const bool arrived = flight.since >= flight.duration - 0.001;
    const float time = arrived ? 1 : flight.easing(static_cast<float>(flight.since / flight.duration));
    const float zoom =
        arrived ? flight.zoomTo : flight.zoomFrom * std::pow(flight.zoomTo / flight.zoomFrom, time);
    const float change = flight.zoomTo - flight.zoomFrom;
    // The place follows the zoom, not the time: from 1 to 4, half the time gives zoom 2 and a
    // third of the way. With hardly a change of zoom this would divide by almost nothing, so time
    // serves instead.
    const float share = std::abs(change) < unseenZoom ? time : (zoom - flight.zoomFrom) / change;
    const Point at = flight.from + (flight.to - flight.from) * share;
    // flight refers into flight_, so it must not be used from here on.
    if (arrived)
        flight_.reset();
    content().setScale(zoom);
    measure();
    x_.send(at.x, 0, ease::linear);
    y_.send(at.y, 0, ease::linear);
    show();
}

void ZoomView::zoomAround(float zoom, Point at)
{
    // Must come before setScale(), which changes what zoom() answers.
    const float factor = zoom / this->zoom();
    content().setScale(zoom);
    shift((scrolled() + at) * factor - at - scrolled());
    measure();
}

void ZoomView::update(double seconds)
{
    if (flight_) {
        fly(seconds);
    } else if (fingers().empty() && wanted_ != zoom()) {
        // The remaining ratio shrinks alike however time is cut into steps: from 1 towards 2, 0.1
        // seconds lead to about 1.74.
        const float left = std::pow(zoom() / wanted_, static_cast<float>(std::exp(-hurry * seconds)));
        zoomAround(std::abs(left - 1) < unseenZoom ? wanted_ : wanted_ * left, around_);
    }
    ScrollView::update(seconds);
}

void ZoomView::forgetGoal()
{
    flight_.reset();
    // Beyond a limit the goal is that limit, so the zoom still returns.
    wanted_ = within(zoom());
}

// --- fingers and wheel ---------------------------------------------------------------------------

float ZoomView::spread() const
{
    // One finger gives 1 at the grip and after it, which leaves the zoom alone.
    return fingers().size() > 1 ? std::max(1.0f, fingers()[0].at.distance(fingers()[1].at)) : 1;
}

void ZoomView::grip()
{
    ScrollView::grip();
    gripZoom_ = zoom();
    gripSpread_ = spread();
    if (!fingers().empty())
        forgetGoal();
}

void ZoomView::follow()
{
    const auto yield = [this](float zoom, float exponent) {
        const float limit = within(zoom);
        return limit * std::pow(zoom / limit, exponent);
    };
    // Undoes the resistance already in the gripped zoom, so a new grip beyond a limit does not
    // jump.
    const float pulled = yield(gripZoom_, 1 / resistance) * spread() / gripSpread_;
    const float zoom = x_.bounces() ? yield(pulled, resistance) : within(pulled);
    content().setScale(zoom);
    measure();
    around_ = middle();
    wanted_ = within(zoom);
    const Point pull = (gripPull_ + gripAt_) * (zoom / gripZoom_) - around_;
    x_.hold(pull.x);
    y_.hold(pull.y);
}

bool ZoomView::turned(Point by, Point at)
{
    if (by.y == 0)
        return false;
    // Builds on the goal, so quick notches add up: two ask for 1.18 * 1.18.
    const float wanted = within(wanted_ * std::pow(nearerByNotch, by.y));
    stopScrolling();
    around_ = fromCorner(at);
    wanted_ = wanted;
    begin();
    return true;
}

} // namespace qv
