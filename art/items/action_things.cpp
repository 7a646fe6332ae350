/*
 * Builds small menu pictures out of simple solids: locks, boots, tools, shields, and figures with
 * a sign beside them. Public functions add to the scene they are given and keep nothing between
 * calls. In these pictures x runs to the right, y towards the viewer and z up, so a larger y puts
 * a part in front. Many pictures reuse another motif inside a group that moves, shrinks or leans
 * it, and then set a sign before it. The unnamed namespace holds the shapes that several pictures
 * share.
 */
#include "art/figures/strokes.h"
#include "art/figures/wardrobe.h"
#include "art/items/kit.h"
#include "art/items/menu_things.h"

#include <cmath>
#include <numbers>

namespace qv::items::menu
{

namespace
{

const Material ink = smooth(rgb(0x3A2430)), steel = metal(rgb(0xC4D0E0)), stone = rock(rgb(0xD0CCD2));

/// An arrow that runs clockwise on a circle, from one angle to another; 0 is at the top.
Outline roundArrow(double from, double to)
{
    // The band is cut into 10 steps, which gives 11 points on either edge. With the 3 points of
    // the head, the outline has 25.
    constexpr int pieces = 10;
    constexpr double inner = 0.4, outer = 0.6;
    // Sine gives x and cosine gives the height, the reverse of the usual order. That puts 0
    // degrees at the top and makes growing angles run clockwise: 90 lands on the right.
    const auto at = [](double radius, double degrees) {
        const double angle = degrees * std::numbers::pi / 180;
        return Point{static_cast<float>(radius * std::sin(angle)),
                     static_cast<float>(radius * std::cos(angle))};
    };
    // The outline goes along the outer edge, round the head and back along the inner edge, so that
    // it closes without crossing itself. `to` must be larger than `from`, since the head is put
    // beyond `to` in the clockwise sense.
    Outline arrow;
    for (int i = 0; i <= pieces; ++i)
        arrow.push_back(at(outer, from + (to - from) * i / pieces));
    // The barbs stand 0.15 beyond either edge of the band, at radius 0.75 and 0.25. The tip lies
    // 38 degrees past `to`, so a caller has to leave at least that much of the circle free.
    arrow.insert(arrow.end(), {at(outer + 0.15, to), at(0.5, to + 38), at(inner - 0.15, to)});
    for (int i = pieces; i >= 0; --i)
        arrow.push_back(at(inner, from + (to - from) * i / pieces));
    return arrow;
}

/// Two arrows around something: it changes.
void changing(Scene& s, const Material& material, const std::function<void()>& what)
{
    // The arrows start half a turn apart. One spans 25 to 137 with its tip at 175, the other 205
    // to 317 with its tip at 355, so a gap of 30 degrees is left before each tail.
    for (const double from : {25.0, 205.0})
        s.plate({0, 0, 0}, roundArrow(from, from + 112), 0.2, 0.08, material);
    // Runs once, after the arrows. An empty std::function would throw here, so a caller with
    // nothing to put in the middle passes a lambda that does nothing.
    what();
}

// `raised` lifts the top and the right end of the bow, while the left end stays in the body. The
// body ends at 0.14: at 0 both ends sit in it at 0.05, at 0.26 the right one hangs free at 0.31.
void padlock(Scene& s, double raised)
{
    s.box({0, 0, -0.52}, {0.84, 0.34, 0.66}, gold).round(0.09f);
    s.ball({0, 0.17, -0.14}, 0.1f, ink);
    s.box({0, 0.17, -0.36}, {0.09, 0.06, 0.2}, ink);
    const double high = 0.62 + raised;
    bent(s, {Vec(-0.25, 0, 0.05), {-0.27, 0, high}, {0.27, 0, high}, {0.25, 0, 0.05 + raised}}, 0.085, 0.085,
         steel);
}

// The toe points to the right, so the feathers lean to the left, behind the heel. Both pictures of
// boots place this one and differ in colour.
void boot(Scene& s, const Place& at, const Material& skin)
{
    s.group(at, [&] {
        s.melt(0.08f, [&] {
            s.limb({-0.12, 0, 0.42}, {-0.1, 0, -0.28}, 0.2f, 0.17f, skin);
            s.limb({-0.08, 0, -0.3}, {0.36, 0, -0.36}, 0.18f, 0.14f, skin);
        });
        s.box({0.12, 0, -0.55}, {0.76, 0.32, 0.1}, smooth(rgb(0x5A3020))).round(0.04f);
        s.cone({-0.12, 0, 0.36}, 0.25f, 0.27f, 0.16f, gold).round(0.04f);
        // The first entry spells out std::pair, from which the others take their type; a list of
        // bare braces would not compile. The feathers get shorter the further they lean.
        for (const auto& [lean, length] : {std::pair{-38.0f, 0.86}, {-62.0f, 0.74}, {-86.0f, 0.56}})
            feather(s, Place(-0.1, 0.2, -0.06).lean(lean), length, white);
    });
}

void smallTower(Scene& s)
{
    // Moved to the left, to make room for the sign that towerLeft and towerRelieved put at the
    // lower right.
    s.group(Place(-0.14, 0, 0), [&] { tower(s); });
}

} // namespace

void clock(Scene& s, const Material& rim)
{
    disc(s, {0, 0, 0}, 0.5, 0.16, white);
    hoop(s, {0, 0.05, 0}, 0.5, 0.095, rim);
    // The hands show four o'clock: one points straight up, the shorter one to 0.2, -0.1, which is
    // about 117 degrees clockwise from the top. Both lie at y 0.13, in front of the dial.
    s.limb({0, 0.13, 0}, {0, 0.13, 0.29}, 0.055f, 0.045f, ink);
    s.limb({0, 0.13, 0}, {0.2, 0.13, -0.1}, 0.055f, 0.045f, ink);
    s.limb({0, 0, 0.6}, {0, 0, 0.66}, 0.09f, 0.09f, rim);
}

void clockDone(Scene& s)
{
    clock(s, gold);
    s.group(Place(0.3, 0.3, -0.3).scale(0.7f), [&] { tick(s); });
}

void wingedBoot(Scene& s) { boot(s, {0, 0, 0}, smooth(rgb(0xD83A2C), 0.4f)); }

void wingedBoots(Scene& s)
{
    boot(s, Place(-0.2, -0.4, 0.3), smooth(rgb(0x2F6FD8), 0.4f));
    boot(s, Place(0.16, 0.1, -0.08), smooth(rgb(0xD83A2C), 0.4f));
}

void cageWithHead(Scene& s)
{
    head(s, Place(0, 0, -0.02).scale(1.25f), {.face = {.smile = -0.9f, .brows = -14}, .hairdo = shortHair});
    // The two rims fill -0.44 to -0.34 and 0.4 to 0.5. The bars run from -0.36 to 0.42 and so
    // reach 0.02 into both.
    for (const double z : {-0.44, 0.4})
        s.cone({0, 0, z}, 0.48f, 0.48f, 0.1f, gold).round(0.03f);
    s.cone({0, 0, 0.48}, 0.42f, 0.08f, 0.16f, iron);
    hoop(s, {0, 0, 0.72}, 0.08, 0.035, gold);
    // The sine of these angles is positive, so the bars stand on the front half of the circle;
    // none is built behind the head. At 90 degrees the foot is at y 0.43, at 5 and 175 it is
    // almost level with the middle.
    for (const double angle : {5.0, 48.0, 90.0, 132.0, 175.0}) {
        const double turned = angle * std::numbers::pi / 180;
        const Vec foot{0.43 * std::cos(turned), 0.43 * std::sin(turned), -0.36};
        s.limb(foot, foot + Vec(0, 0, 0.78), 0.04f, 0.04f, steel);
    }
}

void openPadlock(Scene& s) { padlock(s, 0.26); }
void closedPadlock(Scene& s) { padlock(s, 0); }

void cuffs(Scene& s)
{
    // Whatever differs between left and right is multiplied by `side`, so the two cuffs mirror
    // each other. The last links stop at x 0.16 on either side, and brokenChain puts its splinters
    // into that gap.
    onBothSides([&](int side) {
        hoop(s, {side * 0.38, 0, -0.18}, 0.27, 0.1, steel);
        s.box({side * 0.38, 0.05, -0.56}, {0.2, 0.26, 0.18}, gold).round(0.03f);
        hoop(s, {side * 0.3, 0, 0.22}, 0.1, 0.05, iron);
        s.ring({side * 0.16, 0, 0.36}, 0.1f, 0.05f, iron).lean(side * 35.0f);
    });
}

void brokenChain(Scene& s)
{
    cuffs(s);
    // The splinters fan out: the outer two lean away by 30 degrees and start at 0.5, a little
    // below the middle one at 0.56.
    for (const auto& [x, lean] : {std::pair{-0.2, -30.0f}, {0.0, 0.0f}, {0.2, 30.0f}})
        s.block({x, 0, 0.56 - std::abs(x) * 0.3}, {0.12, 0.08, 0.32}, {0.02f, 0.02f},
                smooth(rgb(0xFFC81E), 0.6f))
            .lean(lean);
}

void grabbingGlove(Scene& s)
{
    const Material skin = smooth(rgb(0xC07A3C), 0.25f);
    s.group(Place(0, 0, 0).lean(-16), [&] {
        s.melt(0.05f, [&] {
            s.ball({0, 0, -0.06}, {0.33, 0.18, 0.3}, skin);
            s.limb({-0.26, 0.04, -0.12}, {-0.5, 0.2, 0.16}, 0.11f, 0.09f, skin);
            s.limb({-0.5, 0.2, 0.16}, {-0.42, 0.34, 0.32}, 0.09f, 0.08f, skin);
        });
        for (int i = 0; i < 4; ++i) {
            // The second finger is the longest: the heights come to 0.40, 0.45, 0.42 and 0.37. The
            // factor 1.25 below spreads the fingers towards their bend, where they turn to the
            // viewer.
            const double x = -0.21 + i * 0.15, high = 0.46 - 0.05 * std::abs(i - 1.2);
            // A melt for each finger, apart from that of the palm and thumb, so that neighbouring
            // fingers do not share one.
            s.melt(0.02f, [&] {
                s.limb({x, 0.04, 0.12}, {x * 1.25, 0.06, high}, 0.088f, 0.08f, skin);
                s.limb({x * 1.25, 0.06, high}, {x * 1.25, 0.3, high - 0.02}, 0.08f, 0.07f, skin);
            });
        }
        s.cone({0, 0, -0.62}, 0.34f, 0.25f, 0.3f, red).round(0.04f);
        s.ring({0, 0, -0.33}, 0.25f, 0.05f, gold);
    });
}

void spyglass(Scene& s)
{
    s.group(Place(-0.04, 0, -0.04).lean(52), [&] {
        s.cone({0, 0, -0.72}, 0.12f, 0.12f, 0.44f, gold);
        s.cone({0, 0, -0.32}, 0.17f, 0.17f, 0.46f, leather);
        s.cone({0, 0, 0.1}, 0.21f, 0.25f, 0.5f, smooth(rgb(0x7A3A22), 0.4f));
        // The tubes overlap by 0.04, for example from -0.32 to -0.28. A ring near each joint, 0.01
        // wider than the tube below or around it, covers the step.
        for (const auto& [z, radius] : {std::pair{-0.7, 0.13f}, {-0.3, 0.18f}, {0.12, 0.22f}, {0.6, 0.26f}})
            s.ring({0, 0, z}, radius, 0.05f, gold);
    });
}

void torch(Scene& s)
{
    s.group(Place(0, 0, 0).lean(14), [&] {
        s.limb({0, 0, -0.7}, {0, 0, 0}, 0.075f, 0.1f, brownWood);
        s.cone({0, 0, -0.1}, 0.13f, 0.2f, 0.2f, iron).round(0.03f);
    });
    // Outside the leaning group, so the flame stays upright. The group turns about the origin,
    // which keeps the head of the torch under it.
    flame(s, {0, 0.02, 0.04}, 0.76, rgb(0xFF6A1A), rgb(0xFFE070));
}

void goldKey(Scene& s) { key(s, gold, smooth(rgb(0xE8304A), 0.8f)); }

void towerShield(Scene& s)
{
    shield(s, gold, red);
    s.group(Place(0, 0.16, -0.06).scale(0.5f), [&] { tower(s); });
}

void twoShields(Scene& s)
{
    // The first shield stands behind, at y -0.14, and leans the other way, so that it shows past
    // the front one. The heart belongs to the front group and leans with its shield.
    s.group(Place(0.2, -0.14, 0.14).lean(14), [&] { shield(s, gold, red); });
    s.group(Place(-0.14, 0.1, -0.06).lean(-8), [&] {
        shield(s, silver, green);
        heart(s, {0, 0.16, 0}, 0.5, white);
    });
}

void towerLeft(Scene& s)
{
    smallTower(s);
    s.group(Place(0.26, 0.5, -0.22).scale(0.62f), [&] {
        // Only the right half of the arrow is listed, from the shaft to the tip on the axis;
        // mirrored adds the left. It is drawn pointing up, and the lean of 90 turns it to the
        // right, away from the tower.
        s.plate({0, 0, 0}, mirrored({{0.2f, -0.5f}, {0.2f, 0}, {0.5f, 0}, {0, 0.52f}}), 0.24, 0.1, red)
            .lean(90);
    });
}

void towerRelieved(Scene& s)
{
    smallTower(s);
    // The arrows serve as the sign here, with nothing between them, hence the empty lambda.
    s.group(Place(0.26, 0.5, -0.22).scale(0.56f), [&] { changing(s, green, [] {}); });
}

void kingUp(Scene& s)
{
    king(s);
    s.group(Place(0.24, 0.4, -0.16).scale(0.36f), [&] { arrowUp(s); });
}

void heroBust(Scene& s)
{
    s.cast(metal(rgb(0xF2B632)), [&] {
        head(s, Place(0, 0, 0.02).scale(1.3f),
             {.face = {.smile = 0.3f}, .hairdo = shortHair, .hat = wingedHelmet});
        s.cone({0, 0, -0.3}, 0.34f, 0.14f, 0.22f, gold).round(0.06f);
    });
    // The plinth is added after the cast, with a stone of its own. The upper slab ends at -0.29
    // and the bust starts at -0.3, so they overlap by 0.01; the slabs do the same.
    s.box({0, 0, -0.42}, {0.66, 0.5, 0.13}, stone).round(0.02f);
    s.box({0, 0, -0.54}, {0.8, 0.6, 0.13}, stone).round(0.02f);
}

void kingReplaced(Scene& s)
{
    changing(s, green, [&] { s.group(Place(0, 0.1, 0).scale(1.1f), [&] { king(s); }); });
}

void soldierReplaced(Scene& s)
{
    changing(s, blue, [&] { s.group(Place(0, 0.1, 0).scale(1.1f), [&] { soldier(s); }); });
}

void wingedHeart(Scene& s)
{
    // The feathers sit at y -0.1 and the heart at 0.08, so their roots vanish behind it. The lean
    // goes from 30 to 98 degrees, where the lowest feather hangs slightly below level.
    onBothSides([&](int side) {
        for (const auto& [lean, length] :
             {std::pair{30.0f, 0.86}, {52.0f, 0.84}, {74.0f, 0.74}, {98.0f, 0.58}})
            feather(s, Place(side * 0.1, -0.1, -0.08).lean(side * lean), length, white);
    });
    heart(s, {0, 0.08, -0.04}, 0.78, smooth(rgb(0xF0304A), 0.7f));
}

void horn(Scene& s)
{
    const Curve curve{Vec(-0.56, 0, 0.34), {-0.5, 0, -0.5}, {0.2, 0, -0.56}, {0.46, 0, 0.2}};
    bent(s, curve, 0.07, 0.24, smooth(rgb(0xF4E4BC), 0.5f));
    // Starts at the last point of the curve and has to move with it. The lean of 18 follows the
    // line between the last two points, which is about 19 degrees off upright. The rim starts with
    // 0.24, the thickness the horn ends with.
    s.group(Place(0.46, 0, 0.2).lean(18), [&] {
        s.cone({0, 0, -0.06}, 0.24f, 0.31f, 0.24f, gold).round(0.03f);
        // A dark disc that stands 0.02 above the rim but is narrower than it, so the horn looks
        // open.
        s.cone({0, 0, 0.17}, 0.24f, 0.24f, 0.03f, smooth(rgb(0x6A3A1E)));
    });
    s.ball({-0.56, 0, 0.38}, 0.1f, gold);
    s.limb({-0.5, 0.06, 0.12}, {0.3, 0.06, 0.42}, 0.035f, 0.035f, red);
}

void handshake(Scene& s)
{
    const Material near = smooth(rgb(0xF6C69A), 0.2f), far = smooth(rgb(0xB87A48), 0.2f);
    s.group(Place(0, 0, 0).lean(-14), [&] {
        s.melt(0.05f, [&] { // comes from the right, behind
            s.limb({0.46, -0.04, 0}, {0.02, -0.04, 0.03}, 0.19f, 0.22f, far);
            s.limb({0.12, 0, 0.16}, {-0.16, 0.06, 0.36}, 0.1f, 0.08f, far);
        });
        s.melt(0.04f, [&] {
            s.limb({-0.46, 0, 0}, {-0.08, 0.04, 0.02}, 0.19f, 0.21f, near);
            s.limb({-0.12, 0.06, 0.14}, {0.14, 0.14, 0.34}, 0.1f, 0.08f, near);
        });
        // Four fingers, 0.125 apart, close over the back of the other hand. They are kept out of
        // the melts above, which leaves them distinct.
        for (int i = 0; i < 4; ++i)
            s.limb({0, 0.17, 0.16 - 0.125 * i}, {0.25 - 0.02 * i, 0.15, 0.12 - 0.125 * i}, 0.075f, 0.068f,
                   near);
    });
    onBothSides([&](int side) {
        // The sleeves are outside the group that leans by -14, so they repeat its effect by hand:
        // a point 0.5 from the middle moves up or down by 0.5 * sin(14), about 0.12, and the same
        // 14 degrees are taken off the lean. Change one and the other must follow.
        s.group(Place(side * 0.5, 0, side * 0.12).lean(side * 90.0f - 14), [&] {
            s.cone({0, 0, -0.05}, 0.24f, 0.28f, 0.14f, white).round(0.03f);
            s.cone({0, 0, 0.08}, 0.26f, 0.3f, 0.3f, side < 0 ? blue : red).round(0.03f);
        });
    });
}

void warning(Scene& s)
{
    s.ball({0, 0, 0}, {0.56, 0.16, 0.56}, red);
    hoop(s, {0, 0, 0}, 0.55, 0.07, white);
    // The front of the flattened ball lies at y 0.16, so the strokes of the mark are half sunk
    // into it and half in front.
    s.limb({0, 0.16, 0.28}, {0, 0.16, -0.02}, 0.1f, 0.07f, white);
    s.ball({0, 0.16, -0.28}, 0.095f, white);
}

void openBook(Scene& s)
{
    leaningBack(s, [&] {
        onBothSides([&](int side) {
            // Outer edges come towards the viewer. A cover is 0.72 wide; turned by 20 degrees, its
            // half spans about 0.34, a little more than the offset of 0.32, so the two halves meet
            // in the middle without a slit.
            s.group(Place(side * 0.32, 0, -0.4).turn(side * 20.0f), [&] {
                s.box({0, -0.06, -0.05}, {0.72, 0.08, 0.92}, blue).round(0.03f);
                s.box({0, 0.02, 0}, {0.64, 0.13, 0.82}, white).round(0.04f);
                // The front of the page lies at 0.02 + 0.13 / 2 = 0.085. Lines of text are centred
                // there and stand out by 0.015.
                for (const double z : {0.6, 0.45, 0.3})
                    s.box({0, 0.085, z}, {0.42, 0.03, 0.055}, smooth(rgb(0xA8845C)));
            });
        });
        s.box({0.06, 0.12, -0.44}, {0.1, 0.05, 0.5}, red);
    });
}

void anvilAndHammer(Scene& s)
{
    const Material dark = metal(rgb(0x6E7C94));
    s.block({0, 0, -0.6}, {0.74, 0.46, 0.2}, {0.5f, 0.34f}, dark);
    s.box({0, 0, -0.44}, {0.4, 0.32, 0.28}, dark).round(0.05f);
    s.box({-0.08, 0, -0.2}, {0.84, 0.42, 0.26}, dark).round(0.04f);
    s.limb({0.3, 0, -0.08}, {0.66, 0, -0.02}, 0.12f, 0.03f, dark);
    s.group(Place(0.02, 0.1, 0.2).lean(-52), [&] {
        s.limb({0, 0, 0}, {0, 0, 0.74}, 0.07f, 0.06f, wood(rgb(0xC98442)));
        s.box({0, 0, -0.12}, {0.52, 0.28, 0.26}, steel).round(0.05f);
    });
    star(s, {0.3, 0.3, 0.12}, 0.22, 0.08, glow(rgb(0xFFD23E)), 4);
}

void brew(Scene& s)
{
    flask(s, rgb(0x9A48E0), [&] { star(s, {0, 0, 0}, 0.22, 0.06, glow(rgb(0xFFF0A8)), 4); });
}

void sandglass(Scene& s) { hourglass(s, gold, rgb(0xFFB83A)); }

void wallRow(Scene& s)
{
    // The blocks are as wide as their distance, 0.44, so they form one wall. The battlements are
    // 0.26 wide, which leaves openings of 0.18, and start 0.02 below the top of the wall.
    for (const int i : {-1, 0, 1}) {
        s.box({i * 0.44, 0, -0.36}, {0.44, 0.34, 0.5}, brick(rgb(0xD0CCD2)).withSize(1.2f));
        s.box({i * 0.44, 0, 0.12}, {0.26, 0.36, 0.22}, stone).round(0.02f);
    }
}

void turnedWall(Scene& s)
{
    s.plate({0, 0, 0}, roundArrow(40, 300), 0.2, 0.08, green);
    // The wall has to fit inside the arrow, whose barb comes in to radius 0.25. Its lower corners
    // are about 0.23 from the middle.
    s.box({0, 0, -0.16}, {0.34, 0.3, 0.24}, brick(rgb(0xD0CCD2)).withSize(1.2f));
    s.box({0, 0, 0.06}, {0.2, 0.3, 0.13}, stone);
}

void magnifier(Scene& s)
{
    s.group(Place(0, 0, 0).lean(-42), [&] {
        disc(s, {0, -0.02, 0.2}, 0.38, 0.08, smooth(rgb(0xA8E2FF), 0.9f));
        hoop(s, {0, 0, 0.2}, 0.4, 0.08, gold);
        s.limb({0, 0, -0.26}, {0, 0, -0.8}, 0.09f, 0.11f, brownWood);
        s.ring({0, 0, -0.26}, 0.09f, 0.05f, gold);
        s.ball({-0.14, 0.05, 0.34}, {0.06, 0.03, 0.12}, glow(rgb(0xFFFFFF))).lean(40);
    });
}

void target(Scene& s)
{
    s.group(Place(0, 0, 0).turn(-14), [&] {
        // The discs share one centre, so the smaller ones must be thicker to show in front: 0.10,
        // 0.16, 0.22 and 0.284. With equal thickness their faces would coincide.
        for (const auto& [radius, isRed] : {std::pair{0.6, true}, {0.45, false}, {0.3, true}, {0.14, false}})
            disc(s, {0, 0, 0}, radius, 0.34 - radius * 0.4, isRed ? red : white).round(0.01f);
        s.limb({0, 0.1, 0}, {0.42, 0.8, 0.3}, 0.045f, 0.045f, brownWood);
        s.ball({0.42, 0.8, 0.3}, 0.1f, blue);
    });
}

void bowAndArrow(Scene& s)
{
    s.group(Place(0, 0, 0).lean(-38), [&] {
        // Both the bow and the string use these two ends, so they stay joined. The string is drawn
        // back to x -0.46, where the arrow begins.
        const Vec upper{-0.18, 0, 0.66}, lower{-0.18, 0, -0.66};
        bent(s, {upper, {0.5, 0, 0.42}, {0.5, 0, -0.42}, lower}, 0.075, 0.075, smooth(rgb(0xB0622C), 0.4f));
        for (const Vec end : {upper, lower})
            s.limb(end, {-0.46, 0, 0}, 0.022f, 0.022f, white);
        s.limb({-0.46, 0.05, 0}, {0.6, 0.05, 0}, 0.045f, 0.045f, wood(rgb(0xE0B070)));
        s.block({0.56, 0.05, 0}, {0.26, 0.1, 0.3}, {0, 0.04f}, steel).lean(90);
        s.box({-0.42, 0.05, -0.11}, {0.2, 0.06, 0.22}, red);
    });
}

void pencil(Scene& s)
{
    s.group(Place(0, 0, 0).lean(42), [&] {
        // From here the parts continue each other: the shaft fills -0.3 to 0.46, the band and the
        // rubber sit above. Below, the bare wood narrows to 0.05 at -0.56, exactly where the lead
        // starts with that radius.
        s.cone({0, 0, -0.3}, 0.15f, 0.15f, 0.76f, smooth(rgb(0xFFC021), 0.5f));
        s.cone({0, 0, 0.46}, 0.155f, 0.155f, 0.1f, steel);
        s.cone({0, 0, 0.55}, 0.15f, 0.13f, 0.16f, smooth(rgb(0xF0708A), 0.4f)).round(0.05f);
        s.cone({0, 0, -0.56}, 0.05f, 0.15f, 0.27f, smooth(rgb(0xF2D2A0)));
        s.cone({0, 0, -0.68}, 0.005f, 0.05f, 0.12f, ink);
    });
}

} // namespace qv::items::menu
