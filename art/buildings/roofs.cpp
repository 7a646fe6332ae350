/*
 * Builds the roofs, each from an outline chosen by nation. roof() joins the points of a
 * cross-section with slope(), which turns to bundles() when the cover is thatch, then fills the
 * gable with wall and lets gableEnd() dress both ends of the ridge. cap() stacks cones along an
 * outline for round roofs, and dome() lays ribs over a ball. Pieces overlap on purpose, so that no
 * gaps show between them.
 */
#include "art/buildings/builder.h"

#include "art/noise.h"

#include <numbers>

namespace qv
{

namespace
{

/// Half of a roof's outline from its ridge to its eaves, in parts of half its width and of its height.
using Profile = std::vector<Point>;
// The first point must have x = 0, since roof() takes it as the ridge for both sides. An x above 1
// overhangs the wall and a y below 0 hangs under its top: on a roof 2 wide and 1 high, the gable's
// eaves are 1.2 from the middle and 0.12 down.
const Profile gable{{0, 1}, {0.36f, 0.58f}, {0.78f, 0.17f}, {1.2f, -0.12f}},
    pointedArch{{0, 1.2f}, {0.2f, 0.88f}, {0.62f, 0.62f}, {0.92f, 0.26f}, {1.03f, 0.02f}, {1.22f, -0.1f}},
    vault{{0, 0.86f}, {0.42f, 0.77f}, {0.78f, 0.52f}, {1.02f, 0.18f}, {1.14f, -0.14f}};

/// The same for round roofs, from the eaves to the tip.
const Profile flared{{1, 0}, {0.68f, 0.24f}, {0.02f, 1}},
    bell{{1, 0}, {0.8f, 0.09f}, {0.72f, 0.26f}, {0.52f, 0.45f}, {0.22f, 0.66f}, {0.02f, 1}},
    tent{{1, 0}, {0.74f, 0.42f}, {0.14f, 0.92f}};

/// Thatch between two points of a cross-section, `deep` along y.
void bundles(Scene& s, Vec high, Vec low, double deep, const Material& straw)
{
    // A depth of 1.66 gives 8 bundles, and even a short roof gets 3.
    const int count = std::max(3, static_cast<int>(deep / 0.19));
    for (int i = 0; i < count; ++i) {
        // The height goes into the chance so that the courses of one roof differ. Its two sides
        // share their heights and so fray alike.
        const float chance = hashed(i, static_cast<int>(low.z * 50), 19);
        const Vec along{0, ((i + 0.5) / count - 0.5) * (deep - 0.1), 0};
        s.limb(high + along, mix(high, low, 0.92f + 0.2f * chance) + along + Vec(0, 0, 0.05), 0.1, 0.13,
               straw.withColor(mix(straw.color, rgb(0x8A5A20), 0.25f * chance)));
    }
}

/// A sloping board between two points of a cross-section, `deep` along y.
void slope(Scene& s, Vec high, Vec low, double deep, double thick, const Material& cover)
{
    const Vec way = low - high;
    // The angle is measured downwards from the level, whichever side the board is on; the sign of
    // way.x then picks the side to lean to. A drop of 0.42 over 0.36 is about 49 degrees, laid at
    // 46.
    const float angle = std::atan2(-way.z, std::abs(way.x)) * 180 / std::numbers::pi_v<float>;
    if (cover.pattern == Material::Pattern::Fur)
        return bundles(s, high, low, deep, cover);
    s.box(mix(high, low, 0.5f), {length(way) + thick * 0.7, deep, thick}, cover)
        .lean((way.x > 0 ? 1.0f : -1.0f) * (angle - 3)) // each laps over the next
        .round(static_cast<float>(thick * 0.4));
}

} // namespace

void Builder::roof(Vec at, Vec size)
{
    const Profile& profile = pick(gable, pointedArch, vault);
    // The cover reaches 0.13 beyond the wall at each end, while the wall below the roof keeps to
    // size.y.
    const double end = size.y / 2 + 0.13, thick = 0.12;
    const auto point = [&](size_t i, int side, double y = 0) {
        return at + Vec(side * profile[i].x * size.x / 2, y, profile[i].y * size.z);
    };
    // Ribs run along both ends; a long orc roof gets a third in the middle.
    std::vector<double> ribs{-end, end};
    if (nation == Nation::Orc && size.y > 1.2)
        ribs.push_back(0);
    for (size_t i = 1; i < profile.size(); ++i) {
        for (const int side : {-1, 1}) {
            slope(s, point(i - 1, side), point(i, side), 2 * end, thick, style.roof);
            const Vec lift{side * 0.04, 0, 0.06};
            for (const double y : ribs)
                s.limb(point(i - 1, side, y) + lift, point(i, side, y) + lift, 0.085, 0.085, style.ridge);
        }
        // The wall under this part of the outline. Clamping to 0 and 1 keeps it from following the
        // eaves outwards and down: the gable's last block goes from full width at 0 to 0.78 at
        // 0.17. The last point but one must lie above 0, or the block would have a negative
        // height.
        const float low = std::max(profile[i].y, 0.0f), high = profile[i - 1].y;
        s.block(at + Vec(0, 0, low * size.z),
                {std::min(profile[i].x, 1.0f) * size.x, size.y, (high - low) * size.z},
                {std::min(profile[i - 1].x, 1.0f) * size.x, size.y}, style.wall);
    }
    const Vec lift{0, 0, 0.1};
    s.limb(point(0, 1, -end) + lift, point(0, 1, end) + lift, 0.095, 0.095, style.ridge);
    for (const int side : {-1, 1})
        gableEnd(point(0, 1, side * end) + lift, size.z, side);
}

void Builder::gableEnd(Vec at, double height, int end)
{
    // Ornaments shrink with a roof lower than 1 but do not grow with a higher one. `end` is -1 or
    // 1 and points outwards along y.
    const float size = static_cast<float>(std::min(height, 1.0));
    if (nation == Nation::Elf) {
        horn(s, at, at + Vec(0, end * 0.36, 0.02) * size, at + Vec(0, end * 0.26, 0.5) * size, 0.09,
             style.ridge);
    } else if (nation == Nation::Orc) {
        for (const int side : {-1, 1})
            horn(s, at + Vec(side * 0.15, 0, -0.03), at + Vec(side * 0.6, end * 0.08, 0.1) * size,
                 at + Vec(side * 0.5, end * 0.1, 0.6) * size, 0.11, bone);
    } else if (stage >= 4) {
        finial(at, 0.9);
    }
}

void Builder::shed(const Place& at, Vec size, double high)
{
    s.group(at, [&] {
        for (const int x : {-1, 1})
            for (const int y : {-1, 1})
                pillar({x * (size.x / 2 - 0.1), y * (size.y / 2 - 0.1), 0}, 0.11, high);
        roof({0, 0, high}, size);
    });
}

void Builder::finial(Vec at, double size)
{
    // Elves have golden trim at stage 5 only, so the stage is asked here to gild their tips from
    // stage 4.
    const Material& tip = stage >= 4 ? gold : style.trim;
    s.group(Place(at).scale(static_cast<float>(size)), [&] {
        s.ball({0, 0, 0.08}, 0.11, tip);
        s.limb({0, 0, 0.1}, {0, 0, 0.42}, 0.05, 0.015, tip);
    });
}

void Builder::cap(Vec at, double radius, double high)
{
    // These outlines run upwards, so each cone starts where the one before ended.
    const Profile& profile = pick(flared, bell, tent);
    for (size_t i = 1; i < profile.size(); ++i)
        s.cone(at + Vec(0, 0, profile[i - 1].y * high), radius * profile[i - 1].x, radius * profile[i].x,
               (profile[i].y - profile[i - 1].y) * high, style.roof)
            .round(0.005f);
    s.ring(at + Vec(0, 0, 0.02), radius * 0.97, 0.04 + radius * 0.03, style.ridge);
    if (nation != Nation::Orc)
        return finial(at + Vec(0, 0, high * 0.93), 0.6 + radius * 0.5);
    for (const double angle : {0, 90, 180, 270}) // tusks hold the hide
        horn(s, at + around(radius * 0.9, angle), at + around(radius * 1.35, angle, radius * 0.12),
             at + around(radius * 1.25, angle, radius * 0.7), 0.04 + radius * 0.08, bone);
    // The negative radius carries each pole across the middle. They meet at about 0.95 of the
    // height, just above the tent's open top at 0.92, and spread again above it.
    for (const double angle : {15, 135, 255})
        s.limb(at + around(radius * 0.12, angle, high * 0.8), at + around(-radius * 0.22, angle, high * 1.22),
               0.055, 0.04, style.beam);
}

void Builder::dome(Vec at, double radius)
{
    const double high = radius * pick(0.95, 1.05, 0.85);
    s.ball(at, {radius, radius, high}, style.roof);
    s.ring(at, radius, 0.09, style.ridge);
    for (const double angle : {15, 75, 135, 195, 255, 315})
        for (int step = 0; step < 6; ++step) {
            // Point i of a quarter circle, squeezed to the dome's height: 0 is on the rim and 6,
            // at 90 degrees, on the top. All ribs meet there.
            const auto rib = [&](int i) {
                const Vec part = around(1, i * 15.0);
                return at + around(radius * part.x, angle, high * part.y);
            };
            s.limb(rib(step), rib(step + 1), 0.05, 0.05, style.ridge);
        }
    if (nation == Nation::Elf)
        s.cone(at + Vec(0, 0, high * 0.85), radius * 0.45, 0.03, radius * 0.55, style.roof);
    // The elves' cone ends at about 1.44 for a radius of 1. Raising their finial to 1.05 + 0.33 =
    // 1.38 sets it into that tip instead of burying it.
    if (nation != Nation::Orc)
        return finial(at + Vec(0, 0, high + pick(0.0, radius * 0.33, 0.0)), 1.2);
    for (const int side : {-1, 1}) {
        const Vec out = Vec(side, -side, 0) * static_cast<float>(radius * 0.7);
        horn(s, at + out * 0.6f + Vec(0, 0, high * 0.7), at + out * 1.25f + Vec(0, 0, high * 0.95),
             at + out * 0.9f + Vec(0, 0, high * 1.65), radius * 0.15, bone);
    }
}

} // namespace qv
