#pragma once

#include "engine/scene/player.h"

#include <string>
#include <vector>

namespace qv
{

/// Something with a name that happens when a frame is reached.
struct FrameEvent {
    int frame;
    std::string name;
};

/// Where something stands that plays from frame to frame. It halts at each event and each end, so that its
/// owner can call out there; what the callback starts then gets the time that is left.
class Playhead
{
public:
    /// The end of a loop is also its start.
    enum class Halt { None, Event, End };

    /// `events` in the order of their frames; they must stay. Plays one frame at least.
    void start(const std::vector<FrameEvent>& events, double framesPerSecond, int from, int to, Loop loop);
    void stop() { playing_ = false; }
    /// Jumps to the last frame, whose event and end come next.
    void finish();
    bool playing() const { return playing_; }
    double frame() const { return frame_; }

    /// Whether it was started in this very step, and so gets its first time in the next one.
    bool waits() const;
    /// Goes on to the next event or end, at most as far as the seconds reach, and takes from them what it
    /// used.
    Halt advance(double& seconds);
    /// After Halt::Event.
    const std::string& event() const { return (*events_)[next_ - 1].name; }

private:
    void rewind();
    void jumpTo(int frame, int firstEvent);

    const std::vector<FrameEvent>* events_ = nullptr;
    size_t next_ = 0; // event
    double framesPerSecond_ = 1;
    int from_ = 0, to_ = 0;
    double frame_ = 0;
    double since_ = 0;
    bool playing_ = false;
    bool loops_ = false;
};

} // namespace qv
