#pragma once

#include "engine/scene/action.h"

namespace qv
{

/// How a content moves along one axis: under a finger, pushed by it until friction stops it, sent to a place.
/// At its ends it goes on as on a rubber band. It ends at the same place however long the steps are.
class Glide
{
public:
    /// Where it rests, between 0 and `range`. `view`: how much of it is seen, which the band stretches along.
    void setRange(double range, double view);
    /// Without the band it stops dead at its ends.
    void setBounces(bool bounces) { bounces_ = bounces; }
    bool bounces() const { return bounces_; }
    double range() const { return range_; }

    double place() const { return place_; }
    /// Units a second.
    double speed() const { return speed_; }
    bool resting() const { return motion_ == Motion::None; }
    /// Moved by what was pushed or let go, not sent.
    bool free() const { return motion_ == Motion::Slide || motion_ == Motion::Spring; }
    bool springing() const { return motion_ == Motion::Spring; }

    /// Follows a finger that would have drawn it to `pull` if there were no ends.
    void hold(double pull);
    /// The pull that holds it where it is.
    double pull() const;
    /// Lets it go, with the finger's speed.
    void release(double speed);
    /// At once when `seconds` is 0.
    void send(double place, double seconds, Easing easing);
    /// Hurries after a place that may change again at once, such as the wheel's.
    void chase(double place);
    /// What it moves got longer before its place: all goes on from there.
    void shift(double by);
    /// Where it was sent, or is.
    double target() const;

    void step(double seconds);

private:
    enum class Motion { None, Slide, Spring, Sent, Chase };

    /// Each answers the seconds that it did not need.
    double slide(double seconds);
    double spring(double seconds);
    double goOn(double seconds);
    double nearestRest() const;
    void rest(double place);
    void arrive();

    Motion motion_ = Motion::None;
    double place_ = 0, speed_ = 0;
    double range_ = 0, view_ = 1;
    bool bounces_ = true;
    // of what was sent
    double from_ = 0, to_ = 0, since_ = 0, duration_ = 0;
    Easing easing_ = ease::linear;
};

} // namespace qv
