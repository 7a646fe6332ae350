/*
 * Keeps the table of the effect classes that mark a unit, finds a class by its name and works out
 * how long a mark is held between its fades. The table is built at the first call of
 * statusLooks(), and findStatusLook() searches that same table. What both return points into it
 * and stays valid while the program runs.
 */
#include "client/tables/effects/status_looks.h"

#include <algorithm>

namespace qv
{

namespace
{

using enum StatusLook::Hold;
using enum MarkPart::Plays;
using enum MarkPart::Stands;

// Most rows are filled by position: name, number, hold, seconds, fadeIn, fadeOut, parts; and in a
// part figure, at, scale, speed. So {"skl015", {0, -100}, 1, 2} has scale 1 and speed 2, and
// moving a member in either struct would shift these values. Names must be unique, since the
// search stops at the first match.
std::vector<StatusLook> allLooks()
{
    // Factors for units of 1 x 1, 2 x 1 and 2 x 2 tiles, multiplied with the scale of a part. With
    // scale 1.33, `weakened` gives 1.33 * 0.5 = 0.665 on the smallest unit, and a squash of 0.988
    // / 1.33 brings the height to 0.988 * 0.5 = 0.494.
    constexpr std::array<float, 3> weakened{0.5f, 0.65f, 0.8f}, healed{0.3f, 0.5f, 0.7f};
    return {
        // They fade in and out.
        {"stt028", 1028, atLeast, 1, 0.4, 0.4, {{"dizziness", {}, 0.8f}}},
        {"fanji", 2015, atLeast, 7, 0.4, 0.4, {{"skl015", {0, -100}, 1, 2}}},
        {"stt104", 1028, atLeast, 1, 0.4, 0.4, {{"stt104", {}, 1, 2}}},
        {"stt065", 1065, atLeast, 1.6, 0.2, 0.2, {{"poisoning"}}},
        {"stt067", 1067, fixed, 1.6, 0.2, 0.2, {{"stt067"}}},
        {"stt069",
         1069,
         atLeast,
         4.6,
         0.2,
         0.2,
         {{"stt069", {0, -70}},
          {.figure = "anim_plus", .at = {0, -70}, .scale = 0.5f, .plays = once, .after = 0.2}}},
        {"stt072", 1072, atLeast, 1.6, 0.2, 0.2, {{.figure = "anim_smash", .plays = once}}},
        {"stt073", 1073, atLeast, 1.6, 0.2, 0.2, {{"stt085", {}, 1.2f}}},
        {"buffNiuQiChongTian", 1069, atLeast, 3.6, 0.2, 0.2, {{"wild_rage", {0, -45}, 0.4f}}},

        // They only fade out.
        {"stt101", 2101, atLeast, 1.8, 0, 0.2, {{"stt101", {0, -90}}}},
        {"stt330", 2330, atLeast, 1, 0, 0.2, {{"stt330"}}},
        {"stt333", 2330, atLeast, 1, 0, 0.2, {{"stt333"}}},
        {"anim_bleed", 2341, atLeast, 1, 0, 0.2, {{"anim_bleed", {}, 0.5f}}},

        // They are there, and gone.
        {"anim_Reduce", 1068, period, 3, 0, 0, {{.figure = "anim_Reduce", .scale = 0.5f, .bob = 5}}},
        {"anim_decline", 1067, period, 3, 0, 0, {{"anim_decline", {}, 0.5f}}},
        {"anim_chaofeng", 2067, period, 4, 0, 0, {{"animqvB_chaofeng"}}},
        {"anim_qunfang", 1068, period, 3, 0, 0, {{"fight_skill_def_add.png", {0, 14}, 0.4f}}},
        {"stt318", 1318, period, 4, 0, 0, {{.figure = "stt318", .at = {0, 15}, .scale = 0.5f, .bob = 10}}},
        {"stt319", 1066, period, 4, 0, 0, {{.figure = "anim_Charm", .scale = 0.5f, .bob = 10}}},
        {"shengminghuifu", 1028, atLeast, 2, 0, 0, {{"stt118"}}},
        {"xingchenzn1", 1067, fixed, 1.8, 0, 0, {{.figure = "starfall", .lasts = 1}}},
        {"xingchenzn2", 1066, fixed, 2, 0, 0, {{"stt066"}}},
        {"xingchenzn3", 1068, fixed, 1.8, 0, 0, {{.figure = "stt068", .speed = 0.7f, .lasts = 1}}},

        // They play once in each period.
        {"anim_retard", 1066, played, 0, 0, 0, {{.figure = "anim_retard", .scale = 0.5f, .plays = once}}},
        {"BuffAnYanZhiTong",
         2114,
         played,
         0,
         0,
         0,
         {{.figure = "stt114", .plays = once, .bySize = {1, 1, 1.5f}}}},
        {"BuffAnYanZhiTongBlood",
         2113,
         played,
         0,
         0,
         0,
         {{.figure = "stt113", .plays = once, .bySize = {0.5f, 0.5f, 0.6f}}}},
        {"anyanzhitong", 2113, played, 0, 0, 0, {{.figure = "stt113_1", .plays = once}}},
        {"stt329", 1072, played, 0, 0, 0, {{.figure = "stt329", .at = {0, 150}, .plays = once}}},
        {"feitengzhixue",
         2113,
         played,
         0,
         0,
         0,
         {{.figure = "stt111", .plays = once}, {.figure = "stt110", .plays = once}}},

        // Of scrolls.
        {"BuffHpAdd",
         0,
         played,
         0,
         0,
         0,
         {{.figure = "anim_qv_zl_cure",
           .at = {10, 25},
           .plays = onceAtFirst,
           .stands = atFeet,
           .bySize = {0.7f, 0.85f, 1}},
          {.figure = "anim_qv_zl_Fpoint", .plays = once, .stands = atFeet}}},
        {"BuffHpSpeedReduce",
         0,
         atLeast,
         0,
         0.5,
         0.5,
         {{.figure = "anim_qv_xr_xhd",
           .at = {0, 5},
           .scale = 1.33f,
           .stands = underFeet,
           .squash = 0.988f / 1.33f,
           .bySize = weakened},
          {.figure = "anim_qv_xr_xhp", .at = {0, 33}, .scale = 0.9f, .stands = atFeet, .bySize = weakened}}},
        {"BuffSpeedAdd", 0, period, 0, 0, 0, {{.figure = "anim_qv_kb_buff", .bySize = {0.6f, 0.8f, 1}}}},
        {"BuffHpReduce", 0, played, 0, 0, 0, {{.figure = "anim_qv_sx_hy", .plays = once}}},
        {.name = "BuffHPReduceVibrate", .hold = fixed, .seconds = 2, .shakes = true},

        // Of a skill that heals.
        {"hp_up",
         2023,
         played,
         0,
         0,
         0,
         {{.figure = "skl023", .plays = once, .stands = atFeet, .bySize = healed},
          {.figure = "stt006", .plays = once, .stands = underFeet, .bySize = healed}}},
    };
}

} // namespace

// Takes the length of the status period in seconds and returns the time between the fades, which
// are not part of the result.
double StatusLook::holdFor(double span) const
{
    switch (hold) {
    case Hold::atLeast:
        // Fade-in is taken off twice, once for each fade; rows that fade in have a fade-out of the
        // same length. For "stt028" a span of 5 gives 5 - 0.8 = 4.2, and a span of 1 gives 0.2, so
        // its minimum of 1 holds. Rows without a fade-in are held for the full span and fade out
        // after it.
        return std::max(seconds, span - 2 * fadeIn);
    case Hold::period:
        // A span of 0 or less counts as no period: "anim_Reduce" is held for 6 seconds at a span
        // of 6, and for its own 3 at a span of 0.
        return span > 0 ? span : seconds;
    default:
        // Both `fixed` and `played` end here, and the span does not matter to them. The `played`
        // rows carry 0 seconds, so their real length has to come from their parts.
        return seconds;
    }
}

std::span<const StatusLook> statusLooks()
{
    // Must stay static: the span returned here and the pointers from findStatusLook() refer to its
    // elements.
    static const std::vector<StatusLook> all = allLooks();
    return all;
}

const StatusLook* findStatusLook(std::string_view name)
{
    const std::span<const StatusLook> all = statusLooks();
    // Compares the exact spelling, case included. Every row has a name, so an empty one finds
    // nothing.
    const auto found = std::ranges::find(all, name, &StatusLook::name);
    return found == all.end() ? nullptr : &*found;
}

} // namespace qv
