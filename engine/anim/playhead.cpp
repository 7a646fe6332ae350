/*
 * Keeps a position in frames and the index of the next event, and moves both from halt to halt. An
 * owner calls advance again with the seconds left until it answers None; a loop rewinds within
 * advance, so the same seconds run on into the next round.
 */
#include "engine/anim/playhead.h"

#include "engine/engine.h"
#include "engine/scene/tolerance.h"

#include <algorithm>

namespace qv
{

void Playhead::start(const std::vector<FrameEvent>& events, double framesPerSecond, int from, int to,
                     Loop loop)
{
    events_ = &events;
    framesPerSecond_ = framesPerSecond;
    from_ = from;
    to_ = std::max(to, from + 1);
    loops_ = loop == Loop::Yes;
    since_ = theClock().now();
    playing_ = true;
    rewind();
}

void Playhead::finish()
{
    if (playing_)
        jumpTo(to_, to_);
}

/// Clips may meet at a frame: its events belong to the one that ends there.
void Playhead::rewind() { jumpTo(from_, from_ > 0 ? from_ + 1 : 0); }

void Playhead::jumpTo(int frame, int firstEvent)
{
    frame_ = frame;
    const auto next = std::find_if(events_->begin(), events_->end(), [firstEvent](const FrameEvent& event) {
        return event.frame >= firstEvent;
    });
    next_ = static_cast<size_t>(next - events_->begin());
}

bool Playhead::waits() const { return since_ >= theClock().now(); }

Playhead::Halt Playhead::advance(double& seconds)
{
    if (!playing_)
        return Halt::None;
    // An event on the last frame comes before the end, which the next call then reports with no
    // time needed.
    const bool hasEvent = next_ < events_->size() && (*events_)[next_].frame <= to_;
    const double goal = hasEvent ? (*events_)[next_].frame : to_;
    if (waits() && goal == from_)
        return Halt::None; // an event whose callback starts this anew would come for ever
    const double needed = (goal - frame_) / framesPerSecond_;
    // A step that falls short by no more than a rounding error counts as arrived; the max below
    // keeps the rest from turning negative.
    if (seconds < needed - tolerance) {
        frame_ += seconds * framesPerSecond_;
        seconds = 0;
        return Halt::None;
    }
    seconds = std::max(seconds - needed, 0.0);
    frame_ = goal;
    if (hasEvent) {
        ++next_;
        return Halt::Event;
    }
    if (loops_)
        rewind();
    else
        playing_ = false;
    return Halt::End;
}

} // namespace qv
