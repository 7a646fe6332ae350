/*
 * Draws small marks for cards, a glow to put around a card, a puzzle piece and a wheel of rays,
 * all for the sheet `common`. Most marks share `disc` as their ground and get a white sign from
 * `strokeMark`, with points that `through` moves from the origin to `middle`. `drawMarks` runs the
 * whole set once the book calls it with a sheet.
 */
#include "art/book.h"
#include "art/sheet.h"
#include "art/signs/glyph.h"
#include "art/theme/colors.h"

#include <cmath>
#include <numbers>

namespace qv
{

namespace
{

constexpr Point middle{20, 20};

/// A small round button or mark; its sign is drawn around `middle`.
Drawing& disc(Sheet& sheet, const std::string& name, const theme::Steps& colors)
{
    Drawing& d = sheet.add(name, {40, 42});
    d.fill(both(circle(middle, 19), circle(middle + Point{0, 2.5f}, 19)), colors.edge);
    d.fill(circle(middle, 16.5f), Brush::down(3, 37, {colors.top, colors.bottom}));
    d.stroke(circle(middle, 15.6f), 1.6f, Brush::down(3, 32, {colors.shine, faded(colors.shine, 0.1f)}));
    return d;
}

Path through(std::vector<Point> points)
{
    // `points` is a copy, so the caller's own list is left as it was; {-7, 0} becomes {13, 20}.
    for (Point& point : points)
        point = point + middle;
    return line(points);
}

void strokeMark(Sheet& sheet, const std::string& name, const theme::Steps& colors, const Path& sign,
                float width = 5)
{
    Drawing& d = disc(sheet, name, colors);
    d.stroke(sign, width + 3.5f, colors.edge);
    d.stroke(sign, width, rgb(0xFFFFFF));
}

/// Around the card that is chosen.
void light(Sheet& sheet)
{
    Drawing& d = sheet.addSlice("node_icon_light.png", {72, 72}, {32, 32, 32, 32});
    const Path rim = box({10, 10, 52, 52}, 16);
    d.shadow(rim, theme::gold[1], 7);
    d.shadow(rim, theme::gold[2], 4);
    d.stroke(rim, 5, theme::gold[0]);
    // The glow also fills the inside, so this must come last. The stroke of 5 reaches 2.5 inward
    // from 10, hence the hole begins at 12.5 and its radius is 16 - 2.5.
    d.erase(box({12.5f, 12.5f, 47, 47}, 13.5f));
}

/// A piece of a puzzle.
void fragmentMark(Sheet& sheet)
{
    Drawing& d = sheet.add("icon_fragment.png", {36, 36});
    // Apart from `d`, so that the notch is cut before the silhouette is taken and the dark edge
    // follows it. Both need the same scale to match.
    Drawing piece({36, 36}, d.scale());
    piece.fill(both(box({4, 11, 21, 21}, 3), both(circle({14.5f, 8}, 4.6f), circle({28, 21.5f}, 4.6f))),
               Brush::down(4, 32, {theme::gold[0], theme::gold[2]}));
    piece.erase(circle({14.5f, 29}, 4));
    d.silhouette(piece, 2, theme::woodEdge);
    d.draw(piece);
}

/// Turns behind a thing that is shown by itself.
void rays(Sheet& sheet)
{
    constexpr int count = 12;
    // Half of an even share: 12 rays and 12 gaps of 15 degrees each. The straight outer ends do
    // not show, because the brush is clear at `radius`.
    constexpr float radius = 110, step = std::numbers::pi_v<float> / count;
    const Point center{radius, radius};
    const auto rim = [&](int i) {
        return center +
               Point{std::cos(step * static_cast<float>(i)), std::sin(step * static_cast<float>(i))} * radius;
    };
    Drawing& d = sheet.add("item_rays.png", {2 * radius, 2 * radius});
    for (int ray = 0; ray < count; ++ray)
        d.fill(polygon({center, rim(2 * ray), rim(2 * ray + 1)}),
               Brush::round(center, radius, {rgb(0xFFFBE0, 0.9f), rgb(0xFFF3B8, 0.55f), rgb(0xFFF3B8, 0)}));
    d.fill(circle(center, 70), Brush::round(center, 70, {rgb(0xFFFFFF, 0.8f), rgb(0xFFF3B8, 0)}));
}

void drawMarks(Sheet& sheet)
{
    const Path minus = through({{-7, 0}, {7, 0}});
    strokeMark(sheet, "node_icon_reduce.png", theme::red, minus);
    strokeMark(sheet, "node_icon_details.png", theme::blue,
               both(through({{0, -1}, {0, 8}}), through({{0, -8}, {0, -7.9f}})));
    // Thinner than the usual 5: the chevrons lie about 6.4 apart across their lines, so 3.6 leaves
    // 2.8 of dark between them instead of 1.4.
    strokeMark(sheet, "node_icon_icon_1.png", theme::green,
               both(through({{-7, -1}, {0, -8}, {7, -1}}), through({{-7, 8}, {0, 1}, {7, 8}})), 3.6f);
    strokeMark(sheet, "node_icon_icon_2.png", theme::red, through({{3, -10}, {-5, 1}, {5, -1}, {-3, 10}}),
               3.6f);
    strokeMark(sheet, "node_icon_can_make.png", theme::green, through({{-7, 1}, {-2, 6}, {8, -6}}));
    cast(disc(sheet, "qv_fw_sign_send.png", theme::blue), "crown", {9, 8, 22, 22}, alloys::gold);
    light(sheet);
    fragmentMark(sheet);
    rays(sheet);
}

const Chapter cardMarks([](Book& book) { book.draw("common", drawMarks); });

} // namespace

} // namespace qv
