#pragma once

#include "client/battle/rules/unit.h"
#include "client/rules/skill_model.h"

/// Where a cast goes and whom it would hit. Asking changes nothing.
namespace qv::battle
{

class Battle;
class Field;

struct Aim {
    Rect area;                // castArea(); none for a summon
    std::vector<int> marked;  // serials of those who stand in it and can be hit
    std::vector<Point> gates; // where the feet of summoned soldiers will be
};

/// `side`: the one that casts.
Aim aim(const Field& field, const SkillModel& skill, Side side, Point point);

/// It is alive, of the army at which the skill is meant, and no wall or building that the skill spares.
bool canHit(const SkillRow& skill, Side side, const Unit& unit);
bool hasTargetKind(const SkillRow& skill, int kind);
/// Kinds of a skill's `target`.
inline constexpr int targetFlyers = 1, targetBuildings = 2, targetHeroes = 3, targetAll = 4;

/// A little less than its tiles, so that an area does not catch the neighbours.
Rect footprint(const Unit& unit);
/// One for each of `count` soldiers; at the edge of the field they share a row.
std::vector<int> summonRows(const UnitConfig& soldier, int count, Point point);

/// Where a hero casts when nobody aims for him: into the crowd, and soldiers into the emptiest rows.
Point automaticPoint(const Battle& battle, const SkillRow& skill, const Unit& caster);

} // namespace qv::battle
