/*
 * Chooses the sound for what a unit does and keeps a crowd from becoming noise. begins() and
 * lands() look up a name by unit and clip, and play() drops it if the same sound was begun too
 * recently or too many sounds are starting. voicesOf() lists the names that those two can ask for,
 * so it must keep step with them.
 */
#include "client/battle/view/voices.h"

#include "client/rules/row_or_blank.h"
#include "client/runtime/sound/sound.h"
#include "client/tables/rows/hero_voice_row.h"

namespace qv
{

using battle::Clip;

namespace
{

constexpr double usualGap = 0.3, shoutGap = 4; // seconds
constexpr size_t mostInHalfASecond = 6;
constexpr int recordings = 3; // of each blow of a soldier

std::string in(std::string_view folder, const std::string& name)
{
    return name.empty() ? "" : concat(folder, name);
}

// A clip that gets a sound here must also stand in the list in voicesOf(). An empty name means
// silence.
std::string voiceOf(int id, Clip clip)
{
    const HeroVoiceRow& row = rowOrBlank<HeroVoiceRow>(id);
    if (!battle::isHeroId(id))
        return clip == Clip::attack ? in("soldier/attack/", row.attack) : "";
    switch (clip) {
    case Clip::attack:
        return in("hero/attack/", row.attack);
    case Clip::dying:
        return in("hero/dying/", row.death);
    case Clip::skill1:
        return in("hero/skill/", row.skill1);
    case Clip::skill2:
        return in("hero/skill/", row.skill2);
    case Clip::skill3:
        return in("hero/skill/", row.skill3);
    case Clip::walk:
        return id == battle::activeBossId ? "hero/move/41001_move" : "";
    default:
        return {};
    }
}

// Recording 0 has the bare name, 1 ends in "_2" and 2 in "_3".
std::string recordingOf(const std::string& sound, int number)
{
    return number == 0 ? sound : concat(sound, "_", number + 1);
}

bool hasRecordings(std::string_view sound) { return sound.starts_with("soldier/"); }

// Heroes' blows come from the soldiers' folder too, so they also have several recordings.
std::string blowOf(int id) { return in("soldier/attack/", rowOrBlank<HeroVoiceRow>(id).attacked); }

} // namespace

void Voices::begins(int unitId, Clip clip, double now)
{
    const bool shouts = clip == Clip::attack && battle::isHeroId(unitId);
    play(unitId, voiceOf(unitId, clip), shouts ? shoutGap : usualGap, now);
}

void Voices::lands(int unitId, double now) { play(unitId, blowOf(unitId), usualGap, now); }

void Voices::play(int unitId, const std::string& sound, double gap, double now)
{
    if (sound.empty())
        return;
    // Drops what began half a second ago or earlier; the times stand in order as long as `now`
    // never runs back.
    while (!begun_.empty() && now - begun_.front() >= 0.5)
        begun_.pop_front();
    Heard& heard = heard_.try_emplace(sound, Heard{now}).first->second;
    // The gap belongs to the sound, not to the unit, so soldiers who share one silence each other.
    // Heroes pass the limit of six, yet their sounds count towards it. What is refused leaves no
    // trace and does not prolong the silence.
    if (now < heard.silentUntil || (!battle::isHeroId(unitId) && begun_.size() >= mostInHalfASecond))
        return;
    heard.silentUntil = now + gap * (0.8 + 0.4 * random_.real()); // even gaps would tick
    begun_.push_back(now);
    if (hasRecordings(sound)) // never the same one twice running
        heard.recording = (heard.recording + static_cast<int>(random_.whole(1, recordings - 1))) % recordings;
    playSound(recordingOf(sound, heard.recording));
}

std::set<std::string> voicesOf(int unitId)
{
    std::set<std::string> all{blowOf(unitId)};
    for (const Clip clip : {Clip::attack, Clip::dying, Clip::skill1, Clip::skill2, Clip::skill3, Clip::walk})
        all.insert(voiceOf(unitId, clip));
    all.erase("");
    // Walks over a copy, or the names added here would be visited in turn and grow endings such as
    // "_2_2".
    for (const std::string& sound : std::set(all))
        for (int number = 1; number < recordings && hasRecordings(sound); ++number)
            all.insert(recordingOf(sound, number));
    return all;
}

std::string itemVoiceOf(int skillId) { return in("item/skill/", rowOrBlank<HeroVoiceRow>(skillId).skill1); }

} // namespace qv
