/*
 * Computes the colour of ground materials at single points, out of noise and cell patterns, and
 * paints whole drawings with them. The materials keep no state beyond constant colours; a caller's
 * function picks and mixes them, and paintGround runs it for each pixel. Large shapes are measured
 * in tiles and fine grain in screen points, hence the two positions that several functions take.
 * Ragged edges come from a distance, positive inside, that noise shifts a little.
 */
#include "art/nature/soil.h"

#include "art/cores.h"
#include "art/noise.h"

#include <algorithm>

namespace qv
{

// The top byte is not masked, so `hex` must not exceed 0xFFFFFF. 0x82B640 gives about 0.51, 0.71,
// 0.25.
Vec tone(uint32_t hex) { return Vec((hex >> 16) / 255.0, (hex >> 8 & 0xFF) / 255.0, (hex & 0xFF) / 255.0); }

// With `from` above `to` it falls instead: eased(2.5, 1.8, x) is 1 up to 1.8 and 0 from 2.5 on.
// The two must differ, as their difference is the divisor.
float eased(float from, float to, float x)
{
    const float t = std::clamp((x - from) / (to - from), 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

Vec grassAt(Point place, Point fine, float wild)
{
    static const Vec dark = tone(0x82B640), light = tone(0xA4CE52), wood = tone(0x5F9A38),
                     moss = tone(0x7DAF42);
    // The map is shown enlarged, which smears all grain. So the grass is calm, with shapes that stay shapes.
    const float patch = eased(0.3f, 0.7f, clouds(place.x / 4.5f, place.y / 4.5f, 211, 3));
    Vec color = mix(mix(dark, light, patch), mix(wood, moss, patch), wild);
    // A chequerboard of squares 2 tiles wide. floor keeps it regular below 0, where a plain cast
    // would make the squares around 0 twice as wide.
    const bool odd =
        (static_cast<int>(std::floor(place.x / 2)) + static_cast<int>(std::floor(place.y / 2))) & 1;
    const float clover = eased(0.6f, 0.615f, clouds(place.x / 1.3f, place.y / 1.3f, 223, 3));
    color = color * (1 - 0.04f * clover + (odd ? 0.016f : -0.016f) * (1 - wild));

    constexpr float apart = 30;
    const Cell cell = cellAt(fine.x / apart, fine.y / apart, 227);
    // Screen y grows downwards, so a seed below the point means that the point is above the foot.
    const float side = -cell.toSeedX * apart, up = cell.toSeedY * apart; // from the foot of what grows here
    if (cell.chance < 0.4f && up > -0.5f && up < 8) {                    // three blades that part and taper
        const float blade = std::min({std::abs(side), std::abs(side - 0.5f * up - 1.8f) + 0.3f,
                                      std::abs(side + 0.5f * up + 1.8f) + 0.3f});
        // 1.5 at the foot and about 0 at a height of 8, where the blade ends. The outer blades
        // start 1.8 aside, lean out by half their height and are 0.3 thinner to each side.
        const float half = 1.5f - 0.19f * up;
        color = mix(color, color * Vec(0.78, 0.87, 0.8), eased(half + 0.35f, half - 0.35f, blade));
    } else if (cell.chance > 0.9f && clouds(place.x / 7, place.y / 7, 229, 2) > 0.48f) {
        static const Vec petals[] = {tone(0xFFFFFF), tone(0xFFE25A), tone(0xFFB6D8)};
        // 2.99 instead of 3 keeps the index at 2 when the noise is 1. The noise changes slowly, so
        // neighbouring flowers mostly share a colour.
        const Vec& petal = petals[static_cast<size_t>(noise(place.x / 9, place.y / 9, 233) * 2.99f)];
        color = mix(color, petal, eased(2.5f, 1.8f, std::hypot(side, up * 1.3f)));
    }
    return color;
}

Layer pavingAt(Point place, const std::function<float(Point)>& inside)
{
    static const Vec flag = tone(0xDCC8A2), joint = tone(0xA68B62), earth = tone(0xB59A68);
    constexpr float size = 0.36f;
    const float worn = inside(place) + 0.16f * (noise(place.x * 3, place.y * 3, 239) - 0.5f);
    if (worn < -0.5f)
        return {earth, 0};
    const Cell cell = cellAt(place.x / size, place.y / size, 241);
    const Layer ground{mix(earth, joint, 0.5f), 0.75f * eased(-0.22f, 0.12f, worn)};
    // Tested at the seed of the cell, not at the point, so a stone gets one answer as a whole and
    // is not cut.
    if (inside(place + Point{cell.toSeedX, cell.toSeedY} * size) < 0)
        return ground;
    const float edge = cell.fromEdge(), stone = eased(0.025f, 0.085f, edge);
    // Light comes from the upper left of the screen.
    const float across = cell.toSeedX - cell.toSeedY, down = (cell.toSeedX + cell.toSeedY) / 2;
    // Positive on the upper left of a stone, where the seed lies to the right and below, and 0
    // from 0.24 off the edge on. This makes the rim look rounded and the top flat.
    const float slope = (across * 0.6f + down * 1.3f) * (1 - eased(0.05f, 0.24f, edge));
    const float rough = noise(place.x * 13, place.y * 13, 251) - 0.5f;
    const Vec color = flag * (0.92f + 0.15f * cell.chance + 0.3f * slope + 0.06f * rough);
    return {mix(mix(earth, joint, 0.5f), color, stone), std::max(stone, ground.cover)};
}

Layer earthAt(Point place, Point fine, const std::function<float(Point)>& inside)
{
    static const Vec light = tone(0xE0C488), damp = tone(0xC4A066), worn = tone(0xB4BC58);
    const float blades = noise(fine.x / 5, fine.y / 13, 283) - 0.5f;
    const float in =
        inside(place) + 0.42f * (clouds(place.x * 1.5f, place.y * 1.5f, 287, 2) - 0.5f) + 0.2f * blades;
    const float dry = eased(0, 0.45f, in) * (0.5f + 0.5f * noise(place.x * 2, place.y * 2, 289));
    const float bare = eased(-0.02f, 0.03f, in);
    const Vec color = mix(worn, mix(damp, light, dry), bare);
    const Layer flags = pavingAt(place, [&](Point stone) {
        return std::min(inside(stone) - 0.2f, 2 * noise(stone.x * 1.4f, stone.y * 1.4f, 293) - 1.2f);
    });
    // pavingAt covers its joints with at most 0.75, so a start at 0.76 lets the stones through and
    // keeps the earth between them.
    return {mix(color, flags.color, eased(0.76f, 1, flags.cover) * bare),
            std::max(bare, 0.6f * eased(-0.25f, 0, in))};
}

Layer waterAt(Point place, Point fine, float deep)
{
    static const Vec sand = tone(0xEBD7A0), wet = tone(0xC9AE74), shallow = tone(0x7FDCE2),
                     middle = tone(0x46B4DA), depth = tone(0x2C8FC6), foam = tone(0xF2FDFF);
    const float wavy = deep + 0.3f * (clouds(place.x / 1.6f, place.y / 1.6f, 257, 2) - 0.5f);
    if (wavy < -0.75f)
        return {sand, 0};
    if (wavy < 0) {
        const float grain = noise(fine.x / 1.5f, fine.y / 1.5f, 263) - 0.5f;
        return {mix(sand, wet, eased(-0.22f, 0, wavy)) * (1 + 0.07f * grain), eased(-0.75f, -0.5f, wavy)};
    }
    Vec color = mix(mix(shallow, middle, eased(0.05f, 0.9f, wavy)), depth, eased(0.7f, 3, wavy));
    const float streak = clouds(fine.x / 34, fine.y / 5.5f, 269, 2);
    color = mix(color, foam, 0.4f * eased(0.67f, 0.74f, streak) * eased(0.3f, 0.8f, wavy));
    color = color * (0.97f + 0.08f * noise(fine.x / 60, fine.y / 14, 271));
    // Foam is a thin line around wavy 0.1: full up to 0.07 from it, gone at 0.13. The streaks add
    // to that distance and so make it narrower in places.
    return {mix(color, foam, 0.85f * eased(0.13f, 0.07f, std::abs(wavy - 0.1f) + 0.05f * streak)), 1};
}

namespace
{

const Vec earth = tone(0xA97C4C), furrow = tone(0x7E5734);

/// How much of a field's ground is seen at its ragged edge.
float fieldEdge(Point place, float inside)
{
    return eased(-0.2f, 0.1f, inside + 0.3f * (noise(place.x * 1.5f, place.y * 1.5f, 277) - 0.5f));
}

/// From the middle of the nearest of `often` rows in each tile, -0.5 to 0.5.
float fromRow(float across, float often) { return across * often - std::round(across * often); }

} // namespace

Layer wheatAt(Point place, Point fine, float inside)
{
    static const Vec ripe = tone(0xF0CB58), shade = tone(0xBF8E2C);
    const float row = std::abs(fromRow(place.y, 1.4f)) * 2;
    const float ears = noise(fine.x / 1.3f, fine.y / 3.6f, 281);
    const Vec grain = mix(ripe, shade, 0.75f * eased(0.3f, 1, row) + 0.5f * (ears - 0.5f));
    return {mix(earth, grain, eased(0.25f, 0.4f, inside)), fieldEdge(place, inside)};
}

Layer cabbagesAt(Point place, const std::function<float(Point)>& inside)
{
    static const Vec leaves = tone(0x7CC04A), heart = tone(0xC4E888), under = tone(0x3F7A30);
    // 1.25 is 1.5 / 1.2. It makes up for the different distances of rows and columns, so the heads
    // are round in tiles.
    const float x = fromRow(place.x, 1.5f), y = fromRow(place.y, 1.2f), out = std::hypot(x, y * 1.25f);
    const Vec soil = mix(earth, furrow, eased(0.25f, 0.5f, std::abs(y)));
    const float lit = (x + y) * 1.3f; // from the upper corner
    const Vec head =
        mix(mix(leaves, under, std::clamp(0.35f + lit, 0.0f, 1.0f)), heart, eased(0.2f, 0.08f, out));
    // Steps back to the middle of the head, so that it is decided as a whole. For place.x 1, x is
    // -0.5 and the middle is at 1.33.
    const bool grows = inside(place - Point{x / 1.5f, y / 1.2f}) > 0.5f;
    return {mix(soil, head, grows ? eased(0.37f, 0.3f, out) : 0), fieldEdge(place, inside(place))};
}

void paintGround(Drawing& drawing, const std::function<Layer(Point at)>& layerAt)
{
    const int height = drawing.pixelHeight(), width = drawing.pixelWidth();
    const float unit = 1 / drawing.scale();
    // layerAt runs on several cores at once, so it must not change shared state. Each call here
    // writes a row of its own.
    onAllCores(height, [&](int y) {
        uint32_t* row = drawing.row(y);
        for (int x = 0; x < width; ++x) {
            const auto [color, cover] =
                layerAt({(static_cast<float>(x) + 0.5f) * unit, (static_cast<float>(y) + 0.5f) * unit});
            const auto byte = [](float part) {
                return static_cast<uint32_t>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
            };
            // Colours are stored multiplied by their cover: white at half cover becomes
            // 0x80808080.
            row[x] = byte(cover) << 24 | byte(color.x * cover) << 16 | byte(color.y * cover) << 8 |
                     byte(color.z * cover);
        }
    });
}

} // namespace qv
