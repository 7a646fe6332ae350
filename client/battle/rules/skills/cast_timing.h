#pragma once

#include "base/geometry.h"
#include "client/battle/rules/side.h"

namespace qv
{
struct SkillRow;
}

/// When and where a cast hits. The rules and the effects both read it here, so that a blow lands when it is
/// seen to. Points and areas are those of the field; `side` is the one that casts.
namespace qv::battle
{

/// What the clock of a cast shows when it begins. The two moments below are on that clock.
inline constexpr double castClockStart = 1;
/// Seconds, and the skill's `delay`, until a hero's effect is launched.
inline constexpr double launchEvery = 2;
/// The share of a summon's `delay` after which its gates show.
inline constexpr double gatesOpenAt = 5.0 / 6;

/// What a line skill covers while it lasts.
struct LinePath {
    int columns = 0; // 0: up to the far edge of the field
    int rows = 0;
    double lifetime = 1; // seconds from the launch; one that travels also ends at the edge of the field
    double speed = 0;    // pixels a second, towards the enemy
    double rests = 0;    // seconds before it sets off
};

/// Seconds from the launch of its effect until the units feel it.
double hitDelay(const SkillRow& skill);

LinePath linePath(const SkillRow& skill);
/// Where the effect of a line skill stands, `age` seconds after its launch at `from`.
Point linePosition(const LinePath& path, Point from, Side side, double age);
/// What it covers while it stands at `point`.
Rect lineArea(const SkillRow& skill, Point point, Side side);

/// All that a cast aimed at `point` reaches, in whole rows: of a line skill its whole way. A unit that
/// touches it is hit. Without width and height for a skill that has no area.
Rect castArea(const SkillRow& skill, Point point, Side side);

} // namespace qv::battle
