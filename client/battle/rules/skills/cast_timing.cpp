/*
 * Works out when a skill's effect is felt and which part of the field it covers, from the skill's
 * row and a small table keyed by `visual1`. A line skill takes its path from the table or else
 * from its own area; that path is placed at a point, and stretched to the edge of the field if it
 * travels. No state is kept here, so the same input gives rules and effects the same answer.
 */
#include "client/battle/rules/skills/cast_timing.h"

#include "client/battle/rules/board.h"
#include "client/tables/rows/skill_row.h"

#include <algorithm>
#include <cmath>

namespace qv::battle
{
namespace
{

constexpr float fieldEnd = fieldWidth;
constexpr double scrollDelay = 0.5; // of every effect that lies on the field

struct EffectTiming {
    std::string_view effect;
    std::optional<double> delay = {}; // else the skill's `action_delay`
    std::optional<LinePath> line = {};
};

// An entry replaces only what it sets: without a delay hitDelay() uses its fallback, without a
// line linePath() uses the skill's own area. Inside a line, columns left out mean up to the far
// edge, and speed left out means it stays in place.
constexpr EffectTiming timings[] = {
    {"skl012", {}, LinePath{.rows = 6, .lifetime = 1.3}},
    {"skl019", {}, LinePath{.columns = 4, .rows = 3, .lifetime = 3, .speed = 1500}},
    {"skl020", 0.3, LinePath{.columns = 20, .rows = 2, .lifetime = 1.5}},
    {"skl024", 0.5},
    {"skl034", 0.5},
    {"skl045", {}, LinePath{.columns = 8, .rows = 6, .lifetime = 1.1}},
    {"sklActiveBoss", {}, LinePath{.columns = 20, .rows = 8, .lifetime = 1}},
    {"sklshuangdongzhihuan", 0.8},
    {"sklyanlong", {}, LinePath{.columns = 1, .rows = 3, .lifetime = 3, .speed = 1200, .rests = 0.8}},
    {"xkhaixiao", {}, LinePath{.rows = 9, .lifetime = 47.0 / 30}},
    {"hsqianjun", 0.5},
    {"zjjianta", 1},
    {"range1", {}, LinePath{.columns = 8, .rows = 6, .lifetime = 10}},
};

EffectTiming timingOf(const SkillRow& skill)
{
    const auto* found = std::ranges::find(timings, skill.visual1, &EffectTiming::effect);
    return found == std::end(timings) ? EffectTiming{} : *found;
}

/// The skill's `attack_area` in pixels, from the point that it is aimed at.
Rect ownArea(const SkillRow& skill)
{
    const std::vector<int>& cells = skill.attack_area;
    if (cells.size() < 4)
        return {};
    const auto pixels = [&](size_t entry, int cell) { return static_cast<float>(cells[entry] * cell); };
    return {pixels(0, gridCW), pixels(1, gridCH), pixels(2, gridCW), pixels(3, gridCH)};
}

/// Whoever only grazes an area is spared, and it covers as many rows wherever it is aimed.
Rect tightened(const Rect& area)
{
    // Snaps to a row boundary, forgiving a quarter of a row: a start at 2.8 rows becomes 3, one at
    // 2.7 becomes 2. With half a row taken off the height, two rows from row 3 end at 4.5 and so
    // touch rows 3 and 4 only.
    const float bottom = std::floor((area.y + gridCH / 4.0f) / gridCH) * gridCH;
    return {area.x + gridCW / 2.0f, bottom, std::max(0.0f, area.width - gridCW),
            std::max(0.0f, area.height - gridCH / 2.0f)};
}

} // namespace

double hitDelay(const SkillRow& skill)
{
    // With `zuhe` 0 the table is ignored and `action_delay` holds. With 3 the fallback is
    // scrollDelay, with other values `action_delay`.
    const std::optional<double> own = skill.zuhe == 0 ? std::nullopt : timingOf(skill).delay;
    return std::max(0.0, own.value_or(skill.zuhe == 3 ? scrollDelay : skill.action_delay));
}

LinePath linePath(const SkillRow& skill)
{
    const Rect own = ownArea(skill);
    return timingOf(skill).line.value_or(LinePath{.columns = static_cast<int>(own.width) / gridCW,
                                                  .rows = static_cast<int>(own.height) / gridCH});
}

Point linePosition(const LinePath& path, Point from, Side side, double age)
{
    // Until the rest is over the way is 0. With a rest of 0.8 and a speed of 1200, an age of 1.3
    // gives 0.5 * 1200 = 600 pixels.
    const auto way = static_cast<float>(std::max(0.0, age - path.rests) * path.speed);
    return {from.x + way * static_cast<float>(directionOf(side)), from.y};
}

Rect lineArea(const SkillRow& skill, Point point, Side side)
{
    const bool isAward = side == Side::attacker;
    const LinePath path = linePath(skill);
    const Rect own = ownArea(skill);
    // Negative when the point is within two columns of the edge; tightened() then makes the width
    // 0.
    const float toEdge = (isAward ? fieldEnd - point.x : point.x) - 2 * gridCW;
    const float width = path.columns > 0 ? static_cast<float>(path.columns * gridCW) : toEdge;
    const float left = point.x + own.x + (isAward ? 0 : 1 - width);
    return tightened({left, point.y + own.y, width, static_cast<float>(path.rows * gridCH)});
}

Rect castArea(const SkillRow& skill, Point point, Side side)
{
    const bool isAward = side == Side::attacker;
    if (skill.isLine) {
        Rect area = lineArea(skill, point, side);
        if (linePath(skill).speed > 0) {
            const float left = isAward ? area.x : std::min(0.0f, area.x);
            const float right = isAward ? std::max(fieldEnd, area.right()) : area.right();
            area = {left, area.y, right - left, area.height};
        }
        return area;
    }
    const Rect own = ownArea(skill);
    // The defender's area is mirrored at the point. With own.x 100 and width 200, a cast at 500
    // covers 600 to 800 for the attacker and 201 to 401 for the defender, before tightening.
    const float left = isAward ? point.x + own.x : point.x - own.width - own.x + 1;
    return tightened({left, point.y + own.y, own.width, own.height});
}

} // namespace qv::battle
