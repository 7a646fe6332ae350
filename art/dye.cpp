/*
 * Shifts chosen hues of a finished drawing pixel by pixel, while grey, dark and pale ones stay.
 * dyeOf() picks the turns by the folder of a sheet; apply() finds the hue of each pixel once and
 * passes its colour through the turns in order. Pixels stay premultiplied: no new channel exceeds
 * the highest old one, so none exceeds alpha.
 */
#include "art/dye.h"

#include "base/text.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace qv
{

namespace
{

using Channels = std::array<float, 3>; // red, green, blue

// Needs `high` above `low`. The result may be negative, down to -60, which the remainders later on
// allow for.
float hueOf(const Channels& color, float high, float low)
{
    const auto [red, green, blue] = color;
    const float span = high - low;
    if (high == red)
        return 60 * (green - blue) / span;
    return high == green ? 120 + 60 * (blue - red) / span : 240 + 60 * (red - green) / span;
}

// The reverse of hueOf(): hue 30 between 0 and 200 gives red 200, green 100 and blue 0, as green
// is 90 away and 2 - 90 / 60 = 0.5.
Channels withHue(float hue, float high, float low)
{
    const auto channel = [&](float own) {
        const float away = std::abs(std::remainder(hue - own, 360.0f));
        return low + (high - low) * std::clamp(2 - away / 60, 0.0f, 1.0f);
    };
    return {channel(0), channel(120), channel(240)};
}

uint32_t dyed(uint32_t pixel, const std::vector<Dye::Turn>& turns)
{
    constexpr float softEdge = 6, softPale = 0.12f; // so that no seam shows between dyed and undyed
    constexpr float darkest = 0.24f;                // outlines and shadows keep their colour
    const auto alpha = static_cast<float>(pixel >> 24);
    Channels color{static_cast<float>(pixel >> 16 & 0xFF), static_cast<float>(pixel >> 8 & 0xFF),
                   static_cast<float>(pixel & 0xFF)};
    const auto [low, high] = std::minmax({color[0], color[1], color[2]});
    if (high == low || high < darkest * alpha)
        return pixel;
    const float hue = hueOf(color, high, low), saturation = (high - low) / high;
    for (const Dye::Turn& turn : turns) {
        // The shortest way round the circle: hue 10 is 18 away from 352, not -342.
        const float off = std::remainder(hue - turn.from, 360.0f);
        // Fades over the last 6 degrees: with a reach of 26, a hue that is 24 off gets a third.
        const float share = std::clamp((turn.reach - std::abs(off)) / softEdge, 0.0f, 1.0f) *
                            std::clamp((saturation - turn.palest) / softPale, 0.0f, 1.0f);
        // A quarter of the distance is kept, so shades still differ a little: hue 210 under a turn
        // from 222 to 2 ends at -1.
        const Channels other = withHue(turn.to + off / 4, high, low * 0.8f);
        for (size_t i = 0; i < color.size(); ++i)
            color[i] += (other[i] - color[i]) * share;
    }
    const auto byte = [&](size_t i) { return static_cast<uint32_t>(color[i] + 0.5f); };
    return (pixel & 0xFF000000) | byte(0) << 16 | byte(1) << 8 | byte(2);
}

} // namespace

void Dye::apply(Drawing& drawing) const
{
    if (turns.empty())
        return;
    for (int y = 0; y < drawing.pixelHeight(); ++y) {
        uint32_t* row = drawing.row(y);
        std::transform(row, row + drawing.pixelWidth(), row,
                       [this](uint32_t pixel) { return dyed(pixel, turns); });
    }
}

std::string Dye::fingerprint() const
{
    std::string text;
    for (const Turn& turn : turns)
        text += concat(" dye ", turn.from, " ", turn.reach, " ", turn.to, " ", turn.palest);
    return text;
}

Dye dyeOf(const std::string& sheet)
{
    if (sheet.starts_with("hs/red/")) // blue turns red, violet crimson, and green as in autumn
        return {{{222, 26, 2, 0.36f}, {270, 30, 350, 0.22f}, {130, 52, 6, 0.25f}}};
    // Orcs wear little, so their skin turns too. Their leather is nearly red, and must stay.
    if (sheet.starts_with("hs/violet/"))
        return {{{352, 26, 276, 0.45f}, {290, 42, 255, 0.25f}, {88, 38, 20, 0.2f}}};
    return {};
}

} // namespace qv
