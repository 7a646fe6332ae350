// The festival's turntable. All its parts have their middle in common.

#include "art/items/kit.h"
#include "art/signs/glyph.h"
#include "art/theme/colors.h"

#include <cmath>
#include <numbers>

namespace qv::items
{

namespace
{

constexpr int sectors = 8;
// The unit ties the rim, built in scene units, to the face, drawn in picture units: the inner gold
// hoop at 1.045 comes out at 240, which is the radius of the face. Change one and the other has to
// follow.
constexpr float side = 600, unit = 230; // of the picture; of the scene, in design units

const Material snow = smooth(rgb(0xF7FAFF), 0.2f);

/// Seen straight from the front.
Camera facing(float width)
{
    return {.turn = 90,
            .elevation = 0,
            .unit = unit,
            .size = {width, width},
            .outline = 3,
            .shadow = 0,
            .sun = {-0.45, 0.6, 0.75},
            .exposure = 1.08f};
}

Point onCircle(Point middle, float radius, float turn) // of a whole round, from the top
{
    // The picture's y axis points down, hence the minus: turn 0 is the top and turns run
    // clockwise. Around (300, 300) with radius 240, a turn of 0.25 gives (540, 300).
    const float angle = turn * 2 * std::numbers::pi_v<float>;
    return middle + Point{std::sin(angle), -std::cos(angle)} * radius;
}

Path sector(Point middle, float from, float to, float turn, float width)
{
    // The outline runs along the outer arc and back along the inner one, so that it does not cross
    // itself. It is centred on turn rather than starting there. With from = 0 the inner arc
    // shrinks to the middle and leaves a wedge. For an eighth of the circle, sixteen straight
    // steps stay within 0.1 of the true arc.
    constexpr int steps = 16;
    std::vector<Point> corners;
    for (int i = 0; i <= steps; ++i)
        corners.push_back(onCircle(middle, to, turn + width * (static_cast<float>(i) / steps - 0.5f)));
    for (int i = steps; i >= 0; --i)
        corners.push_back(onCircle(middle, from, turn + width * (static_cast<float>(i) / steps - 0.5f)));
    return polygon(corners);
}

/// Eight sectors of ice, two colours in turn, each with a flake of snow and a place for its prize.
void face(Drawing& d)
{
    constexpr Point middle{side / 2, side / 2};
    constexpr float radius = 240, prizeAt = 168;
    d.fill(circle(middle, radius), theme::woodEdge);
    for (int i = 0; i < sectors; ++i) {
        const float turn = static_cast<float>(i) / sectors;
        const Path field = sector(middle, 0, radius, turn, 1.0f / sectors);
        // The two colours meet properly all round because the number of sectors is even.
        const std::vector<Color> ice = i % 2 ? std::vector{rgb(0xFFFFFF), rgb(0xC4E4FF), rgb(0x78B4EE)}
                                             : std::vector{rgb(0x6AB4F8), rgb(0x2F6FD0), rgb(0x1B3F96)};
        d.fill(field, Brush::round(middle, radius, ice));
        const Point place = onCircle(middle, prizeAt, turn);
        // The corners of the snowflake reach over the sector's edges, so drawing is kept inside
        // the field. The pale circle fits anyway: the edges are about 64 from its middle and its
        // radius is 58.
        d.inside(field, [&] {
            d.fill(glyph("snowflake-2", {place.x - 62, place.y - 62, 124, 124}), rgb(0xFFFFFF, 0.28f));
            d.fill(circle(place, 58), Brush::round(place, 58, {rgb(0xFFFFFF, 0.5f), rgb(0xFFFFFF, 0)}));
        });
    }
    // The spokes need a loop of their own after the fields, or the next field would cover half of
    // a spoke. The half step puts them on the borders, since sectors are centred on i / 8.
    for (int i = 0; i < sectors; ++i) {
        const Point edge = onCircle(middle, radius, (static_cast<float>(i) + 0.5f) / sectors);
        d.stroke(line({middle, edge}), 9, theme::gold[4]);
        d.stroke(line({middle, edge}), 5, theme::gold[1]);
        d.stroke(line({middle + Point{-1, -1}, edge + Point{-1, -1}}), 1.6f, theme::gold[0]);
    }
    d.innerShadow(circle(middle, radius), rgb(0x0A1438, 0.75f), 22, {0, 8});
}

/// A band of red enamel between two of gold, with lamps on it, and snow that has fallen on the top.
void rim(Scene& s)
{
    hoop(s, {0, -0.02, 0}, 1.13, 0.085, smooth(rgb(0xC81E34), 0.7f));
    hoop(s, {0, 0.02, 0}, 1.045, 0.035, gold);
    hoop(s, {0, 0, 0}, 1.215, 0.045, gold);
    constexpr int lamps = 24;
    around(s, {0, 0, 0}, lamps, [&](int lamp) {
        s.ball({0, 0.09, 1.13}, 0.042f, lamp % 2 ? glow(rgb(0xFFE27A)) : glow(rgb(0xFFFFFF)));
    });
    s.melt(0.05f, [&] {
        // The lumps are about 0.125 apart and 0.11 wide to either side, so they overlap and melt
        // into one drift that thins towards its ends. The remainder keeps the sign of i, so the
        // two sides differ: i = 5 is 0.059 thick, i = -5 is 0.031.
        for (int i = -6; i <= 6; ++i) {
            const double angle = i * 0.1, thick = 0.085 - 0.008 * std::abs(i) + 0.014 * (i % 2);
            s.ball({std::sin(angle) * 1.25, 0.03, std::cos(angle) * 1.25}, {0.11, 0.1, thick}, snow);
        }
    });
}

void pointer(Scene& s)
{
    // Half of the arrow is given and then mirrored. Its foot at 0.2 lies within the disc of radius
    // 0.34, which hides the join.
    s.plate({0, 0, 0}, mirrored({{0, 0.2f}, {0.12f, 0.2f}, {0.09f, 0.38f}, {0.16f, 0.38f}, {0, 0.56f}}), 0.12,
            0.06, gold);
    disc(s, {0, 0.04, 0}, 0.34, 0.14, gold).round(0.05f);
    disc(s, {0, 0.1, 0}, 0.27, 0.1, smooth(rgb(0xC81E34), 0.7f));
    star(s, {0, 0.18, 0}, 0.2, 0.1, gold);
}

/// Lies over a sector, as light.
void light(Drawing& d)
{
    constexpr Point middle{side / 2, side / 2};
    // Drawn for the sector at the top, with the face's middle and picture size, so that it fits
    // when laid over it. The inner end at 74 lies within the pointer's disc, which reaches 78.
    const Path field = sector(middle, 74, 238, 0, 1.0f / sectors);
    d.fill(field, Brush::round(middle, 238, {{0.3f, rgb(0xFFD060, 0.25f)}, {1, rgb(0xFFE9A0, 0.85f)}}));
    d.stroke(field, 5, rgb(0xFFF6D0, 0.9f));
}

void button(Drawing& d)
{
    constexpr Point middle{78, 78};
    // The second circle, 2 lower, gives the button a thicker lower edge; it is also why the
    // picture is 158 high but 156 wide.
    d.fill(both(circle(middle, 76), circle(middle + Point{0, 2}, 76)), theme::woodEdge);
    d.fill(circle(middle, 72), Brush::down(6, 150, {theme::gold[0], theme::gold[1], theme::gold[3]}));
    d.fill(circle(middle, 62), theme::green.edge);
    d.fill(circle(middle + Point{0, 2}, 59), theme::green.lip);
    // The cap sits 4 above the lip, which leaves a strip of the lip in view at the bottom, from
    // 134 to 139.
    d.fill(circle(middle + Point{0, -2}, 58), Brush::down(20, 134,
                                                          {mix(theme::green.top, theme::green.shine, 0.4f),
                                                           theme::green.top, theme::green.bottom}));
    d.inside(circle(middle + Point{0, -2}, 58), [&] {
        d.fill(circle(middle + Point{0, -52}, 74),
               Brush::down(18, 78, {rgb(0xFFFFFF, 0.5f), rgb(0xFFFFFF, 0.06f)}));
    });
}

const Chapter turntable([](Book& book) {
    const std::string sheet = "activity_festival";
    book.add(sheet, "festival_wheel.png", {facing(side), rim, face});
    book.add(sheet, "festival_pointer.png", {facing(320), pointer});
    book.add(sheet, "festival_light.png", {{side, side}, light});
    book.add(sheet, "festival_spin.png", {{156, 158}, button});
});

} // namespace

} // namespace qv::items
