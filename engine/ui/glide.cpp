/*
 * Moves one coordinate by exact solutions of its motion, not by small increments, so the length of
 * a step does not bend the path. step() hands its seconds to the current motion, which answers
 * what it left over, and goes on until none remain or all is at rest. Within one step a slide may
 * meet an end and become a spring, and a spring pushed back inward becomes a slide.
 */
#include "engine/ui/glide.h"

#include "engine/scene/tolerance.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

// Friction, as of something heavy that floats and touches the ground a little: v' = -drag v - scrape.
constexpr double drag = 1.8;       // per second
constexpr double scrape = 120;     // units per second squared: it stops soon instead of creeping
constexpr double stiffness = 13;   // of the band, per second
constexpr double chasing = 18;     // per second
constexpr double invisible = 0.25; // units
constexpr double fastest = 8000;   // units per second
constexpr double bandShare = 0.55; // how far the band gives way at first

// Solves the friction equation for a speed of 0 or more. Past the moment of standing still it
// turns negative, so slide() stops there.
double slowed(double speed, double seconds)
{
    return (speed + scrape / drag) * std::exp(-drag * seconds) - scrape / drag;
}

double way(double speed, double seconds)
{
    return (speed + scrape / drag) / drag * (1 - std::exp(-drag * seconds)) - scrape / drag * seconds;
}

} // namespace

void Glide::setRange(double range, double view)
{
    range_ = std::max(0.0, range);
    // At least 1, as hold() and pull() divide by it.
    view_ = std::max(1.0, view);
}

double Glide::nearestRest() const { return std::clamp(place_, 0.0, range_); }

void Glide::rest(double place)
{
    place_ = place;
    speed_ = 0;
    motion_ = Motion::None;
}

void Glide::hold(double pull)
{
    // nearestRest() reads place_, so the pull has to be put there first.
    rest(pull);
    const double end = nearestRest();
    const double beyond = std::abs(pull - end);
    // Gives way less and less, never by a whole view: with a view of 550, a pull of 1000 beyond
    // the end stretches it by 275.
    const double stretched = bounces_ ? view_ * (1 - 1 / (beyond * bandShare / view_ + 1)) : 0;
    place_ = end + std::copysign(stretched, pull - end);
}

double Glide::pull() const
{
    const double end = nearestRest();
    // The inverse of hold(): 275 gives 1000 again. At a whole view it would divide by 0.
    const double stretched = std::min(std::abs(place_ - end), view_ * 0.99);
    return end + std::copysign(view_ / bandShare * (1 / (1 - stretched / view_) - 1), place_ - end);
}

void Glide::release(double speed)
{
    const double beyond = place_ - nearestRest();
    // Speed that leads further out is dropped; the band draws it back from where it is.
    speed_ = beyond * speed > 0 ? 0 : std::clamp(speed, -fastest, fastest);
    motion_ = beyond != 0 ? Motion::Spring : speed_ != 0 ? Motion::Slide : Motion::None;
}

void Glide::send(double place, double seconds, Easing easing)
{
    if (seconds <= 0) {
        rest(place);
        return;
    }
    from_ = place_;
    to_ = place;
    since_ = 0;
    duration_ = seconds;
    easing_ = easing;
    motion_ = Motion::Sent;
}

void Glide::chase(double place)
{
    to_ = std::clamp(place, 0.0, range_);
    motion_ = Motion::Chase;
}

void Glide::shift(double by)
{
    place_ += by;
    from_ += by;
    to_ += by;
}

double Glide::target() const
{
    return motion_ == Motion::Sent || motion_ == Motion::Chase ? to_ : nearestRest();
}

void Glide::step(double seconds)
{
    while (seconds > 0 && !resting())
        seconds = motion_ == Motion::Slide    ? slide(seconds)
                  : motion_ == Motion::Spring ? spring(seconds)
                                              : goOn(seconds);
}

double Glide::slide(double seconds)
{
    const double direction = speed_ < 0 ? -1 : 1;
    const double speed = std::abs(speed_);
    // From 1000 units per second this is ln(16) / 1.8, about 1.54 seconds.
    const double untilStill = std::log1p(speed * drag / scrape) / drag;
    const double end = direction < 0 ? 0 : range_;
    const double room = direction * (end - place_);
    if (room < 0) { // the content has become shorter
        motion_ = Motion::Spring;
        return seconds;
    }
    double time = std::min(seconds, untilStill);
    if (way(speed, time) < room) {
        if (time == untilStill)
            rest(place_ + direction * way(speed, time));
        else {
            place_ += direction * way(speed, time);
            speed_ = direction * slowed(speed, time);
        }
        return seconds - time;
    }
    // The way grows with time until it stands still, so halving closes in on the moment. The end
    // is always reached by the later of the two.
    double before = 0; // the moment at which it reaches its end lies between the two
    while (time - before > 1e-9) {
        const double middle = (before + time) / 2;
        (way(speed, middle) < room ? before : time) = middle;
    }
    rest(end);
    if (bounces_) {
        speed_ = direction * slowed(speed, time);
        motion_ = Motion::Spring;
    }
    return seconds - time;
}

/// Draws it back without swinging. One that was pushed back hard leaves the band and slides on.
double Glide::spring(double seconds)
{
    const double end = nearestRest();
    const double beyond = place_ - end;
    // The distance is (beyond + push * t) * exp(-stiffness * t), which crosses the end only if
    // both differ in sign: 10 beyond at a speed of -230 gives a push of -100 and leaves after 0.1
    // seconds. Otherwise the moment is put past this step.
    const double push = speed_ + stiffness * beyond;
    const double leaves = beyond * push < 0 ? -beyond / push : seconds + 1;
    const double time = std::min(seconds, leaves);
    const double left = std::exp(-stiffness * time);
    place_ = end + (beyond + push * time) * left;
    speed_ = (push - stiffness * (beyond + push * time)) * left;
    if (time == leaves) {
        place_ = end;
        motion_ = Motion::Slide;
    } else if (std::abs(place_ - end) < invisible && std::abs(speed_) < invisible * stiffness) {
        // Being near is not enough: a bounce begins right at the end, but with speed.
        rest(end);
    }
    return seconds - time;
}

double Glide::goOn(double seconds)
{
    if (motion_ == Motion::Chase) {
        place_ = to_ + (place_ - to_) * std::exp(-chasing * seconds);
        if (std::abs(place_ - to_) < invisible)
            arrive();
        return 0;
    }
    since_ += seconds;
    // The tolerance lets it arrive although a sum of many steps falls a little short.
    if (since_ < duration_ - tolerance)
        place_ = from_ + (to_ - from_) * easing_(static_cast<float>(since_ / duration_));
    else
        arrive();
    return 0;
}

/// The content may have become shorter on the way.
void Glide::arrive()
{
    // release() looks at the place just set, and starts the spring if that lies beyond the range.
    rest(to_);
    release(0);
}

} // namespace qv
