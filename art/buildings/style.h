#pragma once

#include "art/solid/material.h"

namespace qv
{

enum class Nation { Human, Elf, Orc };
inline constexpr Nation allNations[] = {Nation::Human, Nation::Elf, Nation::Orc};

/// What a nation builds with at one stage.
struct Style {
    Material wall;   // of houses
    Material strong; // of towers and forts: timber first, then stone
    Material stone, beam, roof, ridge, door, trim, cloth, light, paving;
};

/// Stage 1 is timber and thatch, 2 has plaster and shingles, 3 stone and tiles, 4 gilded tips and 5 gold on
/// every edge.
Style styleOf(Nation nation, int stage);

inline const Material gold = smooth(rgb(0xF8A814), 0.75f), steel = smooth(rgb(0xC3D0E0), 0.7f),
                      iron = smooth(rgb(0x5C6478), 0.55f), bone = smooth(rgb(0xEEDBB0), 0.35f),
                      bark = wood(rgb(0x96602F)), dark = smooth(rgb(0x2A1B20));

} // namespace qv
