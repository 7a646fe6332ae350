/*
 * Works out which picture sheets and sounds a battle may need, and describes how a unit is to be
 * drawn. assetsOf() first builds a roster from the units on the field, the troops and summons they
 * can bring, and those the caller expects; each entry then adds its sheet and voices, and skills
 * and scenery add theirs. Sets drop the duplicates before the result is copied into vectors.
 */
#include "client/battle/view/battle_assets.h"

#include "client/battle/effects/effects.h"
#include "client/battle/rules/field.h"
#include "client/battle/view/voices.h"
#include "client/player/building_looks.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/skill_row.h"
#include "engine/draw/pictures.h"

#include <set>

namespace qv
{

namespace
{

/// Ids of soldiers and heroes, each with whether it is the player's.
using Roster = std::set<std::pair<int, bool>>;

void addSummons(Roster& roster, int skillId, bool isMine)
{
    const SkillRow& skill = rowOrBlank<SkillRow>(skillId);
    if (!skill.isSummon())
        return;
    // A summon can differ from level to level, so each level is entered; with three levels that
    // name two different ids, the roster gains two entries. A skill without levels still gets one
    // pass, for level 1.
    for (size_t level = 1; level <= std::max<size_t>(skill.skillup.newItem.levels(), 1); ++level)
        roster.emplace(skill.skillup.newItem.at(static_cast<int64_t>(level)), isMine);
}

Roster rosterOf(const battle::Field& field, const FieldView::Expected& expected)
{
    Roster roster;
    for (const battle::Unit* unit : field.units()) {
        roster.emplace(unit->id, unit->isMine);
        for (const int skill : rowOrBlank<HeroRow>(unit->id).skills)
            addSummons(roster, skill, unit->isMine);
        for (const Award& troop :
             atLevel(rowOrBlank<BuildRow>(unit->buildId).growth.dispatchSoldier, unit->level))
            roster.emplace(static_cast<int>(troop.thing.toInt()), unit->isMine);
    }
    // Expected skills are entered as the player's own, whichever side they will be used on.
    for (const int skill : expected.skills)
        addSummons(roster, skill, true);
    for (const int id : expected.mySoldiers)
        roster.emplace(id, true);
    for (const int id : expected.theirSoldiers)
        roster.emplace(id, false);
    return roster;
}

int ownNationOf(const battle::Field& field) { return field.city(field.playerSide()).nation; }

} // namespace

UnitLook lookOf(const battle::Unit& unit, const battle::Field& field)
{
    return {.id = unit.id,
            .level = unit.level,
            .award = unit.trueAward == battle::Side::attacker,
            .isMine = unit.isMine,
            .icon = unit.isDefBuild() ? BuildingLooks(unit.buildId, unit.level).getDefBuildIcon() : "",
            .ownNation = ownNationOf(field)};
}

BattleAssets assetsOf(const battle::Field& field, const FieldPlace& place,
                      const FieldView::Expected& expected)
{
    std::set<std::string> sheets{"fight_world", "numbers"}, sounds{"build/building_destroy"};
    std::set<int> ids;
    // An id that fights on both sides comes twice, because its figure may depend on the side;
    // `ids` holds it once.
    for (const auto& [id, isMine] : rosterOf(field, expected)) {
        ids.insert(id);
        const std::string figure = figureOf({.id = id, .isMine = isMine, .ownNation = ownNationOf(field)});
        // A figure without a picture entry adds no sheet, but its voices are still collected.
        if (const Value& made = thePictures().figure(figure); !made.isNone())
            sheets.insert(made["sheet"].toText());
        sounds.merge(voicesOf(id));
    }
    const std::set<int> skills(expected.skills.begin(), expected.skills.end());
    sounds.merge(effectSounds(ids, skills));
    for (const int skill : skills)
        sounds.insert(itemVoiceOf(skill));
    // Lookups may add an empty name for a missing sound. It is removed once, after the last
    // insertion; nothing happens if there is none.
    sounds.erase("");
    for (const auto& more : {FieldScenery::sheetsOf(place), effectSheets(ids, skills)})
        sheets.insert(more.begin(), more.end());
    return {{sheets.begin(), sheets.end()}, {sounds.begin(), sounds.end()}};
}

} // namespace qv
