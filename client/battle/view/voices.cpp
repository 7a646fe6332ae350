#include "client/battle/view/voices.h"

#include "client/rules/row_or_blank.h"
#include "client/runtime/sound/sound.h"
#include "client/tables/rows/hero_voice_row.h"

namespace qv
{

using battle::Clip;

namespace
{

constexpr double gap = 0.12; // seconds

std::string in(std::string_view folder, const std::string& name)
{
    return name.empty() ? "" : concat(folder, name);
}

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

std::string blowOf(int id) { return in("soldier/attack/", rowOrBlank<HeroVoiceRow>(id).attacked); }

} // namespace

void Voices::begins(int unitId, Clip clip, double now) { play(voiceOf(unitId, clip), now); }

void Voices::lands(int unitId, double now) { play(blowOf(unitId), now); }

void Voices::play(const std::string& sound, double now)
{
    if (sound.empty())
        return;
    const auto [last, isFirst] = lastHeard_.try_emplace(sound, now);
    if (!isFirst && now - last->second < gap)
        return;
    last->second = now;
    playSound(sound);
}

std::set<std::string> voicesOf(int unitId)
{
    std::set<std::string> all{blowOf(unitId)};
    for (const Clip clip : {Clip::attack, Clip::dying, Clip::skill1, Clip::skill2, Clip::skill3, Clip::walk})
        all.insert(voiceOf(unitId, clip));
    all.erase("");
    return all;
}

std::string itemVoiceOf(int skillId) { return in("item/skill/", rowOrBlank<HeroVoiceRow>(skillId).skill1); }

} // namespace qv
