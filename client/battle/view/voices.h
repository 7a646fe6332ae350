#pragma once

#include "client/battle/rules/clips.h"

#include <map>
#include <set>
#include <string>

namespace qv
{

/// What units are heard to do. Eighty swords at once would be a hiss, so the same sound keeps a gap.
class Voices
{
public:
    /// `now`: seconds, by any clock that runs on.
    void begins(int unitId, battle::Clip clip, double now);
    void lands(int unitId, double now);

private:
    void play(const std::string& sound, double now);

    std::map<std::string, double> lastHeard_;
};

/// All that this kind of unit can be heard with, as playSound() takes them.
std::set<std::string> voicesOf(int unitId);
/// What the use of a potion or scroll sounds like; may be empty.
std::string itemVoiceOf(int skillId);

} // namespace qv
