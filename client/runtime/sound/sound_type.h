#pragma once

#include "base/value.h"

#include <string_view>

/// Sounds by the numbers that screens use, under the player's sound settings.
namespace qv::SoundTypeQV
{

/// Names for the numbers of effects.
enum Effect : int {
    // clang-format off
    sec1 = 1, sec2, sec3, sec4, sec5, sec6, sec7, sec8, sec9, sec10, sec11, sec12, sec13,
    sec14, sec15, sec16, sec17, sec18, sec19, sec20, sec21, sec22, sec23, sec24, sec25, sec26,
    sec27, sec28, sec29, sec30, sec31, sec32, sec33, sec34, sec35, sec36, sec37, sec38, sec39,
    sec40, sec41, sec42, sec43, sec44, sec45, sec46, sec47, sec48, sec49, sec50, sec51, sec52,
    sec53, sec54, sec55, sec56, sec57, sec58, sec59, sec60, sec61, sec62, sec63, sec64,
    // clang-format on
};

/// Numbers without a sound are silent. 61, the end of a training, is not played over a battle or a window.
void QUORVALE_EFFECT(int id, bool loop = false);
void EFFECT(int id, bool loop = false);
void QUORVALE_EFFECT_BY_STR(std::string_view stem, bool loop = false);
/// 1: battle, 2: loading.
void QUORVALE_MUSIC(int number, bool loop = true);
/// The voice of a unit's or battle item's skill, if it has one.
void ITEM_SKILL_SOUND(const Value& id, bool loop = false);
/// `stem`: with its folder, such as "hero/skill/40001_skill_voice".
void playSound(std::string_view stem, bool loop = false);

} // namespace qv::SoundTypeQV
