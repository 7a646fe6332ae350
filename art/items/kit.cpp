/*
 * Supplies the parts that the item pictures are made of, and two functions that enter a picture in
 * the book. Solids such as boxes, blocks and cones stand on their base and point up z, so things
 * that face the viewer are built upright and then tilted or leaned. Most builders work in a group
 * at the given place and derive their measures from one size. Larger things reuse smaller ones:
 * coinFacing is a disc, a hoop and a star.
 */
#include "art/items/kit.h"

#include <cmath>
#include <numbers>

namespace qv::items
{

namespace
{

constexpr Size side{96, 96};

} // namespace

void addItem(Book& book, const std::string& name, std::function<void(Scene&)> build)
{
    Camera camera = itemCamera(side);
    camera.turn = 78;
    camera.elevation = 14;
    // The function is moved on into the recipe. Callers give it copies or statics and no
    // references to their locals, so it can outlive the chapter that made it.
    book.add("item", name + ".png", {camera, std::move(build)});
}

void addCornerItem(Book& book, const std::string& name, std::function<void(Scene&)> build)
{
    book.add("item", name + ".png", {itemCamera(side), std::move(build)});
}

Solid& disc(Scene& s, Vec middle, double radius, double thick, const Material& material)
{
    const float wide = static_cast<float>(radius);
    // A tilt of 90 turns the cone's axis from z to y around its base. Starting half a thickness
    // back therefore centres it: 0.06 thick at y -0.06 spans -0.09 to -0.03.
    return s.cone(middle - Vec(0, thick / 2, 0), wide, wide, static_cast<float>(thick), material).tilt(90);
}

Solid& hoop(Scene& s, Vec middle, double radius, double thick, const Material& material)
{
    return s.ring(middle, static_cast<float>(radius), static_cast<float>(thick), material).tilt(90);
}

void shieldPlate(Scene& s, double wide, double high, double y, const Material& material)
{
    // The width at which the middle piece ends and the tip begins, so the sides meet. With high 1
    // the box covers 0 to 0.45, the middle piece 0.035 down to -0.3, and the tip -0.29 down to
    // -0.58.
    const float half = static_cast<float>(wide * 0.72);
    s.box({0, y, 0}, {wide, 0.12, high * 0.45}, material).round(0.03f);
    // Sharp, and each begun within the one above it: round edges would show as seams.
    s.block({0, y, 0.035}, {wide, 0.12, high * 0.31 + 0.025}, {half, 0.12f}, material)
        .lean(180)
        .round(0.001f);
    s.block({0, y, 0.02 - high * 0.31}, {half, 0.12, high * 0.29}, {0, 0.12f}, material)
        .lean(180)
        .round(0.001f);
}

void around(Scene& s, Vec middle, int count, const std::function<void(int)>& add, float start)
{
    // Inside the group, add draws as if upright at the origin. With count 6 the leans are 0, 60
    // and so on to 300. A count of 0 adds nothing and never reaches the division. The index is
    // captured by reference, so group must run the function before the loop goes on.
    for (int i = 0; i < count; ++i)
        s.group(Place(middle).lean(start + 360.0f * static_cast<float>(i) / static_cast<float>(count)),
                [&] { add(i); });
}

void star(Scene& s, Vec middle, double radius, double thick, const Material& material, int points)
{
    if (points == 5) { // cut, with sharp ridges
        Outline outline;
        // Ten corners, 36 degrees apart, starting at the top: even ones lie on the full radius,
        // odd ones at 0.46 of it.
        for (int i = 0; i < 10; ++i) {
            const float out = static_cast<float>(radius) * (i % 2 == 0 ? 1.0f : 0.46f),
                        turn = static_cast<float>(i) * std::numbers::pi_v<float> / 5;
            outline.push_back({std::sin(turn) * out, std::cos(turn) * out});
        }
        s.plate(middle, outline, thick, radius * 0.37, material);
        return;
    }
    // Other counts get one block per point, which narrows outwards to an edge; with four points
    // the blocks are slimmer.
    const double wide = points == 4 ? 0.3 : 0.5;
    around(s, middle, points, [&](int) {
        s.block({0, 0, 0}, {radius * wide, thick, radius}, {0, static_cast<float>(thick * 0.2)}, material);
    });
}

void heart(Scene& s, Vec middle, double size, const Material& material)
{
    // Two limbs start side by side as the lobes and meet in one tip. With size 1 the heart reaches
    // from about -0.46 to 0.47, so size is roughly its height.
    s.melt(size * 0.2, [&] {
        for (const int half : {-1, 1})
            s.limb(middle + Vec(half * size * 0.24, 0, size * 0.2), middle + Vec(0, 0, -size * 0.4),
                   static_cast<float>(size * 0.27), static_cast<float>(size * 0.06), material);
    });
}

void ribbon(Scene& s, Vec knot, double size, const Material& material)
{
    for (const int half : {-1, 1}) {
        s.ball(knot + Vec(half * size * 0.42, 0, size * 0.16), {size * 0.4, size * 0.16, size * 0.22},
               material)
            .lean(half * -18.0f);
        s.box(knot + Vec(half * size * 0.12, 0, -size * 0.1), {size * 0.2, size * 0.07, size * 0.7}, material)
            .lean(180 - half * 24.0f);
    }
    s.ball(knot, {size * 0.15, size * 0.17, size * 0.15}, material);
}

void present(Scene& s, const Material& wrapping, const Material& band)
{
    s.box({0, 0, 0}, {1, 1, 0.74}, wrapping).round(0.03f);
    s.box({0, 0, 0.7}, {1.1, 1.1, 0.22}, wrapping).round(0.03f);
    // The bands are slightly larger than the box and the lid they cross, 1.03 to 1 and 1.14 to
    // 1.1, so that they lie on the surface.
    s.box({0, 0, 0}, {0.2, 1.03, 0.94}, band);
    s.box({0, 0, 0}, {1.03, 0.2, 0.94}, band);
    s.box({0, 0, 0.69}, {0.2, 1.14, 0.25}, band);
    s.box({0, 0, 0.69}, {1.14, 0.2, 0.25}, band);
    s.group(Place(0, 0, 1.06).turn(-56), [&] { ribbon(s, {0, 0, 0}, 0.72, band); });
}

void brilliant(Scene& s, const Place& at, double radius, const Material& material)
{
    const float wide = static_cast<float>(radius);
    s.group(at, [&] {
        s.cone({0, 0, 0}, 0, wide, wide * 0.95f, material).round(0.004f);
        // Begins where the lower cone ends, at the same width. A radius of 0.5 gives a girdle at
        // 0.475 and a top at about 0.655.
        s.cone({0, 0, radius * 0.95}, wide, wide * 0.6f, wide * 0.36f, material).round(0.004f);
    });
}

// Positive tilts turn the top towards the viewer, as in disc, so the negative one turns it away.
void leaningBack(Scene& s, const std::function<void()>& add) { s.group(Place(0, 0, 0).tilt(-24), add); }

void coinFacing(Scene& s, Vec middle, double radius, const Material& material)
{
    // The face is mixed half with a dark orange, so that the rim and the star, which keep the
    // coin's own material, stand out. Both are moved forward almost to the front of the disc.
    disc(s, middle, radius, radius * 0.22, smooth(mix(material.color, rgb(0xC87000), 0.5f)));
    hoop(s, middle + Vec(0, radius * 0.1, 0), radius * 0.9, radius * 0.09, material);
    star(s, middle + Vec(0, radius * 0.1, 0), radius * 0.56, radius * 0.24, material);
}

void coinLying(Scene& s, const Place& at, double radius, const Material& material)
{
    const float wide = static_cast<float>(radius);
    s.group(at, [&] {
        s.cone({0, 0, 0}, wide, wide, wide * 0.24f, material);
        s.ring({0, 0, radius * 0.24}, wide * 0.86f, wide * 0.07f, material);
    });
}

void sword(Scene& s, const Place& at, double length, const Material& blade, const Material& hilt)
{
    // Each measure follows from length. The tip is at 0.76 of it above the guard and the pommel is
    // centred 0.25 below, so a sword of 1.1 reaches about 0.84 up.
    const double wide = length * 0.15;
    s.group(at, [&] {
        s.box({0, 0, 0}, {wide, wide * 0.3, length * 0.6}, blade);
        s.block({0, 0, length * 0.6}, {wide, wide * 0.3, length * 0.16}, {0, 0}, blade);
        // Narrower than the blade but thicker, 0.4 to 0.3 of the width, so the darker strip shows
        // on its face.
        s.box({0, 0.01, 0}, {wide * 0.22, wide * 0.4, length * 0.52}, blade.withColor(rgb(0x8794A6)));
        s.box({0, 0, -length * 0.05}, {wide * 2.9, wide * 0.6, length * 0.065}, hilt).round(0.03f);
        s.limb({0, 0, -length * 0.05}, {0, 0, -length * 0.22}, static_cast<float>(wide * 0.24),
               static_cast<float>(wide * 0.22), leather);
        s.ball({0, 0, -length * 0.25}, static_cast<float>(wide * 0.42), hilt);
    });
}

void feather(Scene& s, const Place& at, double length, const Material& vane)
{
    s.group(at, [&] {
        s.melt(length * 0.04, [&] {
            s.ball({0, 0, length * 0.6}, {length * 0.15, length * 0.04, length * 0.42}, vane);
            // The second ball is lower and off to one side, which makes the vane uneven. Both
            // begin at about 0.17 of the length, leaving the quill bare below.
            s.ball({length * 0.05, 0, length * 0.45}, {length * 0.15, length * 0.035, length * 0.28}, vane);
        });
        s.limb({0, 0.02, 0}, {0, 0.04, length * 0.95}, static_cast<float>(length * 0.028),
               static_cast<float>(length * 0.012), smooth(rgb(0xF8F0DC)));
    });
}

void bolt(Scene& s, Vec at, double size, const Material& material)
{
    s.group(Place(at).scale(static_cast<float>(size)), [&] {
        s.block({0.05, 0, -0.05}, {0.3, 0.1, 0.6}, {0.14f, 0.1f}, material).lean(24);
        // The first piece given a half turn around the middle, 204 being 24 and 180, but closing
        // to a point. Their overlap makes the kink.
        s.block({-0.05, 0, 0.05}, {0.3, 0.1, 0.6}, {0, 0.1f}, material).lean(204);
    });
}

void flame(Scene& s, Vec at, double size, Color outside, Color inside)
{
    // A ball that rests on the height of at, and a limb from its middle to a thin tip. The tip's x
    // is 1.6 times the foot's, so side tongues bend outwards.
    const auto tongue = [&](double x, double y, double wide, double high, Color color) {
        s.melt(size * 0.12, [&] {
            s.ball(at + Vec(x, y, wide), static_cast<float>(wide), glow(color));
            s.limb(at + Vec(x, y, wide), at + Vec(x * 1.6, y, high), static_cast<float>(wide * 0.75), 0.01f,
                   glow(color));
        });
    };
    tongue(0, 0, size * 0.3, size, outside);
    tongue(-size * 0.2, 0, size * 0.17, size * 0.66, outside);
    tongue(size * 0.2, 0, size * 0.17, size * 0.72, outside);
    // At 0.22 of the size forward, this tongue breaks through the main one, whose radius is 0.3;
    // further back it would be hidden.
    tongue(0, size * 0.22, size * 0.17, size * 0.56, inside);
}

} // namespace qv::items
