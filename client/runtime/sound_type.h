#pragma once

/// Sounds by the numbers that screens use.
namespace qv::SoundTypeQV
{

/// Numbers without a sound are silent. 61, the end of a training, is not played over a battle or a window.
void QUORVALE_EFFECT(int id, bool loop = false);
/// 1: battle, 2: loading.
void QUORVALE_MUSIC(int number, bool loop = true);

} // namespace qv::SoundTypeQV
