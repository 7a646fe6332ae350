#pragma once

#include "art/buildings/builder.h"

namespace qv
{

/// Of a picture behind a screen, which shows the middle 1280 x 720, and more of the sides on wider devices.
inline constexpr Size wholeScreen{1600, 900};

/// The light and the colours of a country.
struct Land {
    struct Slope {
        Color sunny, shady, mist; // mist lies at its foot
    };
    std::vector<Brush::Stop> sky; // downward
    Point sun;
    Color glow, cloudTint, water;
    Slope rock, far, near, front;
    float peaks, trees; // how high the mountains are, and the woods of the near hill
    float flowers;      // how many tufts of grass have one, from 0 to 1
    int seed;
};

/// People live in a morning, elves below the moon, orcs in a red evening.
const Land& landOf(Nation nation);

/// A heap of soft balls on a flat base, lit from the sun's side.
void cloud(Drawing& d, const Land& land, Point middle, float size, int seed, float opacity);

/// Fills `wholeScreen`. Far things stand at about 680 from the top, near ones below 740.
void drawLandscape(Drawing& d, const Land& land);

} // namespace qv
