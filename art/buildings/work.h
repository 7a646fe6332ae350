#pragma once

#include "art/buildings/builder.h"

namespace qv
{

// What moves on a building while it works is a figure that lies on its picture. So the two must agree on
// where these things are, in all stages, and nothing of the picture may stand before them.

/// Of the lumber camp: its bench with a log, and its blade, which turns by one tooth from `spin` 0 to 1.
void sawBench(Scene& s, const Place& at, float spin = 0);
Place sawPlace(int stage);

inline constexpr Vec mineMouth{-0.35, 0.3, 0};    // rails run from here along y
inline constexpr Vec drillDummy{1.4, 0.75, 0};    // of the barracks
inline constexpr Vec cauldronFoot{0.72, 0.78, 0}; // of the magic workshop
inline constexpr double cauldronHeight = 1.12;
inline constexpr Vec grindstoneFoot{1.05, 1.1, 0}; // of the armoury
inline constexpr Vec forgeAnvil{0.95, 1.0, 0};
inline constexpr double forgeAnvilSize = 2.6;
inline constexpr Vec cottageFlue{-0.6, -0.6, 2.3};

/// A wheel on a trestle; from `spin` 0 to 1 its crank goes round once.
void grindstone(Scene& s, float spin = 0);

} // namespace qv
