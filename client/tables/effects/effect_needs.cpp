/*
 * Collects the names of the figures, pictures and sounds that table rows lead to, in sets that
 * drop duplicates. A plain name goes straight into the set, while the name of an effect class is
 * looked up among the cast or status looks and stands for the figures of its parts. Adding only
 * inserts, so rows may come in any order and more than once.
 */
#include "client/tables/effects/effect_needs.h"

#include "base/random.h"
#include "client/tables/current.h"
#include "client/tables/effects/cast_looks.h"
#include "client/tables/effects/status_looks.h"
#include "client/tables/rows/action_row.h"
#include "client/tables/rows/skill_row.h"
#include "client/tables/rows/status_row.h"

namespace qv
{

EffectNeeds::EffectNeeds()
{
    using namespace effect;
    for (const std::string_view name : {gateDust, ruin, fallDust, criticalHit, guardAura, cityFire,
                                        summonGate, aimMarker, thrownWeapon, areaMark})
        addFigure(name);
}

void EffectNeeds::add(const ActionRow& row)
{
    const Projectile& shot = row.aVisual2;
    // Such a shot names its picture without the ending, and isPicture goes by the ending: with
    // kind 2 and no timeline, "arrow" is collected as "arrow.png".
    const bool isStill = !shot.isTimeline && (shot.kind == 1 || shot.kind == 2 || shot.kind == 4);
    addFigure(isStill ? shot.name + ".png" : shot.name);
    addFigures({row.aVisual1.onUnit, row.aVisual1.onFloor, row.aVisual3.name, row.aVisual3_under.name,
                row.dyingAction});
    for (const auto* names :
         {&row.skill_timeline_1, &row.skill_timeline_2, &row.skill_timeline_3, &row.needname})
        addFigures(*names);
    for (const SkillEffect* own : {&row.skill1, &row.skill2, &row.skill3}) {
        addFigures({own->onUnit, own->onFloor, own->underUnit});
        addCastClass(own->view);
    }
}

void EffectNeeds::add(const SkillRow& row)
{
    addFigures(row.needName);
    // Under these conditions the name must be a cast class, and one that is none lands in
    // unknownClasses_. Otherwise it is taken as a figure without a lookup.
    if (row.zuhe == 1 || row.zuhe == 3 || row.visual1 == "range1")
        addCastClass(row.visual1);
    else
        addFigure(row.visual1);
    // Here the lookup itself decides, so a name that is no status class counts as a figure and is
    // not reported as unknown.
    if (findStatusLook(row.visual2))
        addStatusClass(row.visual2);
    else
        addFigure(row.visual2);
}

void EffectNeeds::add(const StatusRow& row)
{
    addFigures(row.needName);
    addFigures(row.timelineName);
    for (const std::string& name : row.className)
        addStatusClass(name);
}

void EffectNeeds::addAll()
{
    for (const ActionRow& row : tableOf<ActionRow>())
        add(row);
    for (const SkillRow& row : tableOf<SkillRow>())
        add(row);
    for (const StatusRow& row : tableOf<StatusRow>())
        add(row);
    for (const CastLook& look : castLooks())
        addCastClass(look.name);
    for (const StatusLook& look : statusLooks())
        addStatusClass(look.name);
}

void EffectNeeds::addFigure(std::string_view name)
{
    if (!name.empty())
        names_.emplace(name);
}

void EffectNeeds::addFigures(const std::vector<std::string>& names)
{
    for (const std::string& name : names)
        addFigure(name);
}

void EffectNeeds::addCastClass(std::string_view name)
{
    if (const CastLook* look = findCastLook(name)) {
        // CastPlace holds a reference to a Random and cannot be made without one. Its other fields
        // keep their defaults, so parts are composed for an attacker at x = 0.
        Random anyChance;
        addFigure(look->bit);
        sounds_.emplace(look->element.sound);
        for (const EffectPart& part : look->allParts({.random = anyChance}))
            addFigure(part.figure);
    } else if (!name.empty()) {
        // An empty name means that the row has no class, which is no error.
        unknownClasses_.emplace(name);
    }
}

void EffectNeeds::addStatusClass(std::string_view name)
{
    if (const StatusLook* look = findStatusLook(name)) {
        for (const MarkPart& part : look->parts)
            addFigure(part.figure);
    } else if (!name.empty()) {
        unknownClasses_.emplace(name);
    }
}

} // namespace qv
