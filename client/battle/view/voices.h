#pragma once

#include "base/random.h"
#include "client/battle/rules/clips.h"

#include <deque>
#include <map>
#include <set>
#include <string>

namespace qv
{

/// What units are heard to do. Eighty swords at once would be a hiss, so the same sound keeps a gap, and when
/// many soldiers strike, some are left out.
class Voices
{
public:
    /// `now`: seconds, by any clock that runs on.
    void begins(int unitId, battle::Clip clip, double now);
    void lands(int unitId, double now);

private:
    void play(int unitId, const std::string& sound, double gap, double now);

    struct Heard {
        double silentUntil;
        int recording = 0; // the last one
    };
    std::map<std::string, Heard> heard_;
    std::deque<double> begun_; // the latest ones
    Random random_;            // of its own: what is heard changes nothing else
};

/// All that this kind of unit can be heard with, as playSound() takes them.
std::set<std::string> voicesOf(int unitId);
/// What the use of a potion or scroll sounds like; may be empty.
std::string itemVoiceOf(int skillId);

} // namespace qv
