#pragma once

#include "base/value.h"

#include <string_view>

/// Sounds by the numbers that screens use, under the player's sound settings.
namespace qv::SoundTypeQV
{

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
