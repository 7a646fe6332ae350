#pragma once

#include <cstddef>
#include <vector>

namespace qv
{

constexpr float soundRate = 44100; // samples a second

/// A sound by itself, in mono.
using Samples = std::vector<float>;

inline size_t samplesIn(float seconds) { return static_cast<size_t>(seconds * soundRate); }

/// Where a sound stands among others.
struct Cue {
    float at = 0; // seconds
    float loudness = 1;
    float side = 0;        // -1: left, 1: right
    float distance = 0.2f; // 0: beside the ear, 1: only its echo arrives
};

/// A sound file in the making: sounds in a room.
class Take
{
public:
    void add(const Samples& sound, const Cue& cue = {});
    /// How long an echo can be heard. Chests and coins sound in small rooms, music in a hall.
    void setRoom(float seconds) { room_ = seconds; }
    /// 1 is an effect that wants to be noticed.
    void setLoudness(float loudness) { loudness_ = loudness; }
    /// Lifts what lies above some 3 kHz by this many times itself. Of music, a phone plays little else.
    void setBrilliance(float more) { brilliance_ = more; }
    /// What still rings dies away, so that all is over by then.
    void endAfter(float seconds) { end_ = samplesIn(seconds); }
    /// From there it goes on at the beginning, where what still rings is heard.
    void loopAfter(float seconds);

    /// Left and right in turn. Nothing is left in it: music is large.
    std::vector<float> finish();

private:
    struct Ears {
        Samples left, right, echo;
    };
    static void echo(Ears& ears, float seconds, bool loops);

    Ears ears_;
    float room_ = 0.5f;
    float loudness_ = 1;
    float brilliance_ = 0;
    size_t end_ = 0;  // samples; 0: when it has died away
    size_t loop_ = 0; // samples; 0: it ends
};

} // namespace qv
