/*
 * Builds the clothes and armour of the figures from balls, cones, rings and drapes in a scene. A
 * garment function reads measures and colours from the look, which it leaves unchanged, and adds
 * shapes. The garments of the trunk first build a body, in cloth, skin or metal, and put skirts,
 * strips or a belt over it; collars, capes, wings and shoulder pieces add to a body that is
 * already there. Lengths are in the measures of the trunk, with x to the front, y to the sides and
 * z up from the hips.
 */
#include "art/figures/strokes.h"
#include "art/figures/wardrobe.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

const Material bone = smooth(rgb(0xF1E2C0), 0.25f);

// The lower ball makes the waist and chest, the upper one the shoulders. Depth and breadth follow
// `wide` but heights do not, so belts and collars at fixed heights fit stout and slim figures.
void trunk(Scene& s, const Look& l, const Material& material)
{
    const double w = l.wide;
    s.melt(0.05f, [&] {
        s.ball({0, 0, 0.13}, {0.12 * w, 0.14 * w, 0.12}, material);
        s.ball({0, 0, 0.2}, {0.1 * w, 0.15 * w, 0.07}, material);
    });
}

void belt(Scene& s, const Look& l)
{
    const float w = l.wide;
    s.ring({0, 0, 0.055}, 0.125f * w, 0.02f, leatherOf(l));
    s.box({0.14 * w, 0, 0.035}, {0.025, 0.055, 0.045}, trimOf(l)).round(0.01f);
}

/// A skirt of pieces that hang from the belt.
void strips(Scene& s, const Look& l, int count, const std::function<void(int)>& strip)
{
    // Half a step is added so that no piece hangs at the front middle, under the buckle: 9 pieces
    // stand at 20, 60 and so on to 340 degrees. The inner group moves out to the hips, and its
    // lean swings the lower ends away from the legs. `strip` then draws around its own origin,
    // with x outward.
    for (int i = 0; i < count; ++i)
        s.group(Place(0, 0, 0.04).turn(360.0f * (static_cast<float>(i) + 0.5f) / static_cast<float>(count)),
                [&] { s.group(Place(0.118 * l.wide, 0, 0).lean(-16), [&] { strip(i); }); });
}

// Silk and skin are melted in two separate groups, so that a clear edge stays between them. The
// trim of the neckline then follows that edge.
void bodice(Scene& s, const Look& l)
{
    const double w = l.wide;
    const Material silk = smooth(l.cloth, 0.15f);
    s.melt(0.04f, [&] {
        s.ball({0, 0, 0.11}, {0.074 * w, 0.084 * w, 0.1}, silk);
        s.ball({0.018, 0, 0.165}, {0.085 * w, 0.112 * w, 0.055}, silk);
    });
    s.melt(0.03f, [&] {
        s.limb({0, -0.11 * w, 0.205}, {0, 0.11 * w, 0.205}, 0.035f, 0.035f, skinOf(l));
        s.ball({0.01, 0, 0.2}, {0.072 * w, 0.09 * w, 0.04}, skinOf(l));
        s.limb({0.005, 0, 0.22}, {0.015, 0, 0.28}, 0.04f, 0.04f, skinOf(l));
    });
    onBothSides([&](int side) { // the neckline
        // Both halves start from the same point at y = 0, so they meet in the middle without a
        // gap.
        bent(s,
             {Vec(0.104 * w, 0, 0.172),
              {0.1 * w, side * 0.07 * w, 0.2},
              {0.06 * w, side * 0.11 * w, 0.2},
              {0, side * 0.12 * w, 0.21}},
             0.01, 0.01, trimOf(l));
    });
    s.ball({0.108 * w, 0, 0.17}, {0.012, 0.018, 0.023}, smooth(l.light, 0.9f));
    s.ring({0, 0, 0.068}, static_cast<float>(0.083 * w), 0.016f, trimOf(l));
}

/// From the hips, in the measures of the trunk.
double toGround(const Look& l) { return 0.25 * l.legs / l.trunk; }

/// With a hem of trim.
void hemmed(Scene& s, const Look& l, Vec at, Drape drape, const Material& material)
{
    // The cloth comes first, with the measures as given. `drape` is a copy, so the changes that
    // make the hem don't reach the caller.
    s.drape(at, drape, material);
    // `from` is a share of the length, and the hem takes the last 0.03: for a length of 0.15 it
    // starts at 0.8. This must be worked out before the length grows.
    drape.from = 1 - 0.03 / drape.length;
    // Thicker and slightly longer than the cloth, so that the hem stands out from it instead of
    // sharing its surface.
    drape.thick += 0.008;
    drape.length += 0.003;
    s.drape(at, drape, trimOf(l));
}

/// Down to the ground: one of the second colour, and over it one that is open in front.
void skirts(Scene& s, const Look& l, double waist, double wide, double open)
{
    // The skirts hang from 0.07 and so end just above the ground: with legs and trunk of 1 the
    // length is 0.25 + 0.065 = 0.315, and 0.07 - 0.315 is -0.245.
    const double length = toGround(l) + 0.065;
    // A plain cone, narrower than both drapes, fills the inside, so that one sees cloth and not
    // the legs between the folds.
    s.cone({0, 0, 0.1 - length}, static_cast<float>(wide - 0.05), static_cast<float>(waist - 0.02),
           static_cast<float>(length - 0.04), secondOf(l));
    s.drape({0, 0, 0.07},
            {.top = waist - 0.012, .bottom = wide - 0.028, .length = length, .folds = 13, .deep = 0.012},
            smooth(l.second));
    // This one is 0.02 shorter than the skirt below it, which therefore shows under the hem as
    // well as through the gap of `open` degrees.
    hemmed(s, l, {0, 0, 0.07},
           {.top = waist,
            .bottom = wide,
            .length = length - 0.02,
            .around = 360 - open,
            .folds = 9,
            .deep = 0.016},
           smooth(l.cloth, 0.15f));
}

} // namespace

void tunic(Scene& s, const Look& l)
{
    const float w = l.wide;
    trunk(s, l, clothOf(l));
    s.cone({0, 0, -0.06}, 0.172f * w, 0.115f * w, 0.17f, clothOf(l)).round(0.03f);
    // The ring has a radius of 0.164 where the cone has about 0.168, so it lies partly sunk in the
    // cloth.
    s.ring({0, 0, -0.048}, 0.164f * w, 0.014f, trimOf(l));
    belt(s, l);
}

void robe(Scene& s, const Look& l)
{
    trunk(s, l, clothOf(l));
    skirts(s, l, 0.115 * l.wide, 0.21 * l.wide, 44);
    belt(s, l);
}

void gown(Scene& s, const Look& l)
{
    bodice(s, l);
    // The hem widens with the length, so that long legs don't make the gown a tube: with 0.25 to
    // the ground it is 0.235 of the width, with 0.35 it is 0.277.
    skirts(s, l, 0.082 * l.wide, (0.13 + 0.42 * toGround(l)) * l.wide, 70);
}

void shortDress(Scene& s, const Look& l)
{
    bodice(s, l);
    // The skirt ends about 0.08 below the hips, so they get a cover of their own under it.
    s.ball({0, 0, 0.01}, {0.09 * l.wide, 0.11 * l.wide, 0.06}, leatherOf(l));
    hemmed(s, l, {0, 0, 0.07},
           {.top = 0.08 * l.wide, .bottom = 0.165 * l.wide, .length = 0.15, .folds = 9, .deep = 0.012},
           smooth(l.cloth, 0.15f));
}

void leafSkirt(Scene& s, const Look& l)
{
    trunk(s, l, clothOf(l));
    s.cone({0, 0, -0.05}, 0.14f * l.wide, 0.11f * l.wide, 0.14f, clothOf(l)).round(0.03f);
    // The greens alternate, but as 9 is odd the two leaves beside the front gap, 0 and 8, are both
    // of the darker one.
    strips(s, l, 9, [&](int i) {
        const Color green = i % 2 ? rgb(0x5AA83C) : rgb(0x3F8F3A);
        s.ball({0.012, 0, -0.045}, {0.016, 0.046, 0.08}, smooth(green, 0.25f));
        s.limb({0.026, 0, 0.02}, {0.024, 0, -0.11}, 0.006f, 0.003f, smooth(rgb(0xB9E07A)));
    });
    belt(s, l);
}

void furKilt(Scene& s, const Look& l)
{
    const double w = l.wide;
    s.melt(0.03f, [&] {
        s.ball({0, 0, 0.11}, {0.115 * w, 0.13 * w, 0.11}, skinOf(l));
        for (const int side : {-1, 1})
            s.ball({0.06 * w, side * 0.062 * w, 0.175}, {0.07 * w, 0.078 * w, 0.055}, skinOf(l));
        s.ball({-0.02, 0, 0.2}, {0.1 * w, 0.155 * w, 0.07}, skinOf(l));
    });
    s.melt(0.02f, [&] {
        s.cone({0, 0, -0.05}, 0.15f * l.wide, 0.12f * l.wide, 0.12f, fur(l.leather).withSize(0.6f))
            .round(0.03f);
        // The strands reach down 0.1, 0.12 and 0.14 in turn, for a ragged edge. As 9 is a multiple
        // of 3, the pattern closes around the body without a break.
        strips(s, l, 9, [&](int i) {
            s.limb({0.01, 0, 0}, {0.016, 0, -0.1 - 0.02 * (i % 3)}, 0.036f, 0.01f,
                   fur(l.leather).withSize(0.6f));
        });
    });
    s.ring({0, 0, 0.055}, 0.126f * l.wide, 0.022f, clothOf(l));
    s.melt(0.008f, [&] { // a small skull for a buckle
        s.ball({0.142 * w, 0, 0.062}, {0.025, 0.034, 0.03}, bone);
        s.ball({0.15 * w, 0, 0.035}, {0.018, 0.02, 0.016}, bone);
    });
    // Kept out of the melt, or the dark sockets would run into the bone. Set 0.02 ahead of the
    // skull's middle, they just break through its surface, which lies at 0.025.
    for (const int side : {-1, 1})
        s.ball({0.142 * w + 0.02, side * 0.013, 0.062}, {0.008, 0.009, 0.01}, smooth(rgb(0x2A1B20)));
}

void breastplate(Scene& s, const Look& l)
{
    const double w = l.wide;
    s.melt(0.03f, [&] {
        s.ball({0.014, 0, 0.15}, {0.122 * w, 0.142 * w, 0.095}, metalOf(l));
        s.ball({0.04, 0, 0.175}, {0.11 * w, 0.125 * w, 0.06}, metalOf(l));
    });
    s.ring({0.01, 0, 0.228}, 0.095f * l.wide, 0.018f, trimOf(l));
    s.limb({0.136 * w, 0, 0.11}, {0.146 * w, 0, 0.195}, 0.009f, 0.009f, trimOf(l));
    strips(s, l, 8, [&](int) { s.box({0.02, 0, -0.1}, {0.022, 0.09 * w, 0.1}, metalOf(l)).round(0.01f); });
}

void belts(Scene& s, const Look& l)
{
    const double w = l.wide;
    onBothSides([&](int side) {
        bent(s,
             {Vec(0.04 * w, side * 0.12 * w, 0.255),
              {0.16 * w, side * 0.08 * w, 0.22},
              {0.16 * w, -side * 0.04 * w, 0.12},
              {0.08 * w, -side * 0.1 * w, 0.07}},
             0.016, 0.016, leatherOf(l));
    });
    // The straps are mirror images in y, so they cross at y = 0, and this plate covers the
    // crossing.
    s.ball({0.14 * w + 0.008, 0, 0.155}, {0.014, 0.03, 0.03}, trimOf(l));
}

void furCollar(Scene& s, const Look& l)
{
    // Sixteen steps would close the ring. Those at -22.5, 0 and 22.5 degrees are left out, so the
    // collar is open for 45 degrees to both sides of the throat.
    for (int i = 2; i <= 14; ++i)
        s.group(Place(0, 0, 0.245).turn(22.5f * static_cast<float>(i)), [&] {
            const double w = l.wide;
            tuft(s, {Vec(0.07 * w, 0, 0), {0.11 * w, 0, 0.03}, {0.15 * w, 0, 0}, {0.165 * w, 0, -0.055}},
                 0.036, smooth(l.second));
        });
}

void leafCollar(Scene& s, const Look& l)
{
    // Ten steps of 36 degrees close the ring, and as 10 is even the two greens alternate all the
    // way round.
    for (int i = 0; i < 10; ++i)
        s.group(Place(0, 0, 0.225).turn(36.0f * static_cast<float>(i)), [&] {
            s.group(Place(0.105 * l.wide, 0, 0).lean(-48), [&] {
                s.ball({0, 0, -0.03}, {0.014, 0.036, 0.05},
                       smooth(i % 2 ? rgb(0x5AA83C) : rgb(0x7CC24A), 0.25f));
            });
        });
}

void boneNecklace(Scene& s, const Look& l)
{
    // The seven pieces fan out from -72 to 72 degrees. The middle one hangs lowest, to -0.065, and
    // the outermost end at -0.047.
    for (int i = -3; i <= 3; ++i)
        s.group(Place(0.01, 0, 0.225).turn(24.0f * static_cast<float>(i)), [&] {
            const double out = 0.135 * l.wide;
            s.ball({out - 0.005, 0, 0.0}, 0.017f, smooth(l.trim, 0.2f));
            s.limb({out + 0.008, 0, -0.01}, {out + 0.018, 0, -0.065 + 0.006 * std::abs(i)}, 0.014f, 0.003f,
                   bone);
        });
}

void sunTabard(Scene& s, const Look& l)
{
    s.box({0.13 * l.wide, 0, 0.07}, {0.035, 0.13, 0.14}, secondOf(l)).round(0.015f).lean(6);
    s.group(Place(0.158 * l.wide, 0, 0.15), [&] {
        s.ball({0, 0, 0}, {0.012, 0.026, 0.026}, trimOf(l));
        for (int i = 0; i < 8; ++i) {
            // 0.7854 is an eighth of a round in radians. The rays lie in the plane that faces
            // forward and start at 0.034, clear of the disc's edge at 0.026.
            const float at = 0.7854f * static_cast<float>(i);
            const Vec way(0, std::cos(at), std::sin(at));
            s.limb(way * 0.034f, way * 0.052f, 0.007f, 0.004f, trimOf(l));
        }
    });
}

void apron(Scene& s, const Look& l)
{
    s.melt(0.02f, [&] {
        s.box({0.125 * l.wide, 0, 0.04}, {0.05, 0.16, 0.16}, leatherOf(l)).round(0.02f);
        s.box({0.145 * l.wide, 0, -0.1}, {0.05, 0.21, 0.15}, leatherOf(l)).round(0.02f).lean(-10);
    });
    s.ring({0, 0, 0.06}, 0.135f * l.wide, 0.014f, smooth(rgb(0x4A2E1C)));
}

void cape(Scene& s, const Look& l)
{
    // Hung from 0.245, the cape stays clear of the ground: with 0.25 to the ground it is 0.44 long
    // and ends near -0.195.
    const double w = l.wide, length = toGround(l) + 0.19;
    const Color color = l.mantle;
    // Wind swings the whole drape about the shoulders: at a wind of 1 the lean grows from 7 to 10
    // degrees, which carries the hem further back.
    s.group(Place(-0.015, 0, 0.245).lean(7 + 3 * l.wind).tilt(-7 - 1.5f * l.wind), [&] {
        Drape drape{.top = 0.125 * w,
                    .bottom = 0.1 * w + 0.46 * length,
                    .length = length,
                    .around = 176,
                    .folds = 11,
                    .deep = 0.024};
        hemmed(s, l, {0, 0, 0}, drape, smooth(color, 0.15f));
    });
}

void royalCape(Scene& s, const Look& l)
{
    cape(s, l);
    furCollar(s, l);
}

void quiver(Scene& s, const Look& l)
{
    s.group(Place(-0.17 * l.wide, -0.03, 0.06).tilt(26).lean(-8), [&] {
        s.cone({0, 0, -0.08}, 0.045f, 0.055f, 0.26f, leatherOf(l)).round(0.012f);
        s.ring({0, 0, 0.165}, 0.054f, 0.012f, trimOf(l));
        // The arrows stand in a slanting row: x goes from 0.025 to -0.005 as y goes from -0.025 to
        // 0.025. The shafts start inside the case, whose mouth is at 0.18.
        for (const double y : {-0.025, 0.0, 0.025}) {
            s.limb({0.01 - y * 0.6, y, 0.1}, {0.01 - y * 0.6, y, 0.28}, 0.007f, 0.007f,
                   smooth(rgb(0xC99A62)));
            s.ball({0.01 - y * 0.6, y, 0.27}, {0.008, 0.022, 0.04}, secondOf(l));
        }
    });
    s.limb({0.09 * l.wide, 0.1 * l.wide, 0.22}, {0.12 * l.wide, -0.08 * l.wide, 0.075}, 0.015f, 0.015f,
           leatherOf(l));
}

void wings(Scene& s, const Look& l)
{
    // `side` is a factor of the offset, the turn and both tilts, which makes the wings a mirrored
    // pair; the shapes inside keep y at 0 and need no sign.
    for (const int side : {-1, 1})
        s.group(Place(-0.1, side * 0.05, 0.17).turn(side * 38), [&] {
            const Material film = smooth(mix(l.light, rgb(0xFFFFFF), 0.45f), 0.8f), rim = trimOf(l);
            s.group(Place(0, 0, 0).tilt(side * 52), [&] {
                s.ball({-0.02, 0, 0.22}, {0.012, 0.095, 0.2}, film);
                s.limb({-0.012, 0, 0.03}, {-0.012, 0, 0.36}, 0.009f, 0.004f, rim);
                s.ball({-0.005, 0, 0.29}, {0.012, 0.04, 0.055}, glow(l.light));
            });
            s.group(Place(0, 0, -0.01).tilt(side * 112), [&] {
                s.ball({-0.02, 0, 0.15}, {0.012, 0.07, 0.135}, film);
                s.ball({-0.005, 0, 0.19}, {0.012, 0.03, 0.038}, smooth(l.cloth, 0.5f));
            });
        });
}

void darkWings(Scene& s, const Look& l)
{
    const Material bones = smooth(rgb(0x3A2A30), 0.4f);
    // Skin and bones are both made from these points, so a change to the wrist or a tip moves them
    // together.
    const Point wrist{0.2f, 0.33f}, tips[] = {{0.56f, 0.25f}, {0.47f, -0.03f}, {0.28f, -0.17f}};
    const Outline skin = curved({{0, 0},
                                 {0, 0},
                                 wrist,
                                 wrist,
                                 {0.42f, 0.36f},
                                 tips[0],
                                 tips[0],
                                 {0.41f, 0.15f},
                                 tips[1],
                                 tips[1],
                                 {0.31f, 0.0f},
                                 tips[2],
                                 tips[2],
                                 {0.15f, -0.04f}});
    onBothSides([&](int side) {
        // The last 12 has no `side`, so without wind the wings turn by 24 and 0 degrees.
        facingForward(s, Place(-0.12, side * 0.05, 0.2).turn(side * (12 + 4 * l.wind) + 12), [&] {
            const auto at = [&](Point p) { return Vec(side * p.x, -0.008, p.y); };
            s.plate({0, 0, 0}, toSide(side, skin), 0.014, 0, smooth(l.mantle, 0.25f));
            s.limb({0, 0, 0}, at(wrist), 0.03f, 0.022f, bones);
            for (const Point tip : tips) {
                const Vec bow = at((wrist + tip) * 0.5f + Point{0.04f, 0.05f});
                bent(s, {at(wrist), bow, bow, at(tip)}, 0.018, 0.005, bones);
            }
            s.limb(at(wrist), at(wrist + Point{-0.03f, 0.09f}), 0.02f, 0.002f, trimOf(l));
        });
    });
}

// The shoulder pieces are built around their own origin and take only colours and materials from
// the look, so their place and scale must come from the caller.
void plateShoulder(Scene& s, const Look& l)
{
    s.ball({0, 0, 0.012}, {0.074, 0.074, 0.062}, metalOf(l));
    s.ring({0, 0, -0.012}, 0.069f, 0.012f, trimOf(l));
}

void spikedShoulder(Scene& s, const Look& l)
{
    s.ball({0, 0, 0.012}, {0.08, 0.08, 0.066}, metalOf(l));
    s.limb({0, 0, 0.06}, {-0.01, 0, 0.15}, 0.03f, 0.003f, bone);
    for (const int side : {-1, 1})
        s.limb({0, side * 0.05, 0.04}, {0, side * 0.1, 0.1}, 0.022f, 0.003f, bone);
}

void leafShoulder(Scene& s, const Look& l)
{
    for (const int i : {0, 1, 2})
        s.ball({0, 0, 0.03 - 0.03 * i}, {0.066 - 0.003 * i, 0.066 - 0.003 * i, 0.028},
               smooth(i == 1 ? rgb(0x7CC24A) : rgb(0x4E9B3A), 0.3f));
    s.ball({0, 0, 0.058}, 0.014f, trimOf(l));
}

void furShoulder(Scene& s, const Look& l)
{
    s.melt(0.02f, [&] {
        s.ball({0, 0, 0.02}, {0.07, 0.07, 0.05}, fur(l.second).withSize(0.6f));
        for (int i = 0; i < 7; ++i)
            s.group(Place(0, 0, 0).turn(51.4f * static_cast<float>(i)), [&] {
                s.limb({0.045, 0, 0.01}, {0.075, 0, -0.05}, 0.03f, 0.008f, fur(l.second).withSize(0.6f));
            });
    });
}

void puffedShoulder(Scene& s, const Look& l)
{
    s.ball({0, 0, -0.008}, {0.054, 0.054, 0.05}, smooth(l.second));
}

void metalBracer(Scene& s, const Look& l)
{
    // Lengths follow `reach` and radii follow `arms`. At a reach of 1 the cuff runs from -0.08 to
    // -0.01, with the trim near its upper end at -0.015.
    const double low = -0.08 * l.reach;
    s.cone({0, 0, low}, 0.046f * l.arms, 0.052f * l.arms, 0.07f * l.reach, metalOf(l)).round(0.012f);
    s.ring({0, 0, low + 0.065 * l.reach}, 0.05f * l.arms, 0.009f, trimOf(l));
}

} // namespace qv
