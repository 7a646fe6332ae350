/*
 * Works out which picture sheets and sounds the effects of a battle need, from the ids of its
 * units and of its item skills. Both public functions gather the same needs from the action, hero,
 * skill and status tables, and differ only in what they take from them. An id that a table lacks
 * adds nothing.
 */
#include "client/battle/effects/effects.h"
#include "client/tables/current.h"
#include "client/tables/rows/action_row.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/skill_row.h"
#include "client/tables/rows/status_row.h"
#include "engine/draw/pictures.h"

namespace qv
{

namespace
{

void addSkill(EffectNeeds& needs, int id)
{
    const SkillRow* skill = tableOf<SkillRow>().find(id);
    if (!skill)
        return;
    needs.add(*skill);
    // Levels count from 1. A summoning skill also needs what the unit of each level shows.
    for (int level = 1; level <= std::ssize(skill->skillup.value) && skill->isSummon(); ++level)
        if (const ActionRow* summoned = tableOf<ActionRow>().find(skill->skillup.newItem.at(level)))
            needs.add(*summoned);
}

EffectNeeds needsOf(const std::set<int>& units, const std::set<int>& skills)
{
    EffectNeeds needs;
    for (const int unit : units) {
        if (const ActionRow* action = tableOf<ActionRow>().find(unit))
            needs.add(*action);
        // No `else` here: an id may have a row in both tables, and then both count.
        if (const HeroRow* hero = tableOf<HeroRow>().find(unit))
            for (const int skill : hero->skills)
                addSkill(needs, skill);
    }
    for (const int skill : skills)
        addSkill(needs, skill);
    // Statuses come from many sides, and their marks share a sheet.
    for (const StatusRow& status : tableOf<StatusRow>())
        needs.add(status);
    return needs;
}

} // namespace

std::set<std::string> effectSounds(const std::set<int>& units, const std::set<int>& skills)
{
    return needsOf(units, skills).sounds();
}

std::vector<std::string> effectSheets(const std::set<int>& units, const std::set<int>& skills)
{
    const EffectNeeds needs = needsOf(units, skills);
    // Many figures can share a sheet; the set keeps each sheet once.
    std::set<std::string> sheets{"fight_skill"}; // has all pictures
    for (const std::string& name : needs.names())
        if (const Value& figure = thePictures().figure(name); !figure.isNone())
            sheets.insert(figure["sheet"].toText());
    return {sheets.begin(), sheets.end()};
}

} // namespace qv
