/*
 * Makes the pictures of a tower that is climbed storey by storey: one storey with two rooms, a
 * badge for each difficulty and a gem for each of three qualities. The storey mixes two
 * techniques: its wall and ledge are painted flat, and the rooms are scenes in space, seen by one
 * camera and set onto the painting. Badges and gems are flat drawings that take their colours from
 * the theme.
 */
#include "art/buildings/builder.h"
#include "art/noise.h"
#include "art/signs/glyph.h"
#include "art/theme/colors.h"

#include <cmath>

namespace qv
{

namespace
{

constexpr Size storey{900, 190};
constexpr float ledge = 22; // on which the garrison stands

/// Courses of stone blocks, every second one moved by half a block.
Color stoneAt(Point at)
{
    // The point (100, 40) is in row 1, which is moved by 37, so x is 137 and the column 1. The
    // nearest edge of that block is 148 - 137 = 11 away, and the point shows plain stone.
    constexpr float course = 28, block = 74;
    const int row = static_cast<int>(std::floor(at.y / course));
    const float x = at.x + (row % 2 == 0 ? 0 : block / 2);
    const int column = static_cast<int>(std::floor(x / block));
    const float joint = std::min(
        std::min(x - block * static_cast<float>(column), block * static_cast<float>(column + 1) - x),
        std::min(at.y - course * static_cast<float>(row), course * static_cast<float>(row + 1) - at.y));
    // The hash gives a whole block one shade, the clouds vary it from point to point.
    const float tint = 0.35f + 0.4f * hashed(column, row, 5) + 0.25f * clouds(at.x / 24, at.y / 24, 7, 3);
    const Color stone = mix(rgb(0x8C8499), rgb(0xC3BACB), tint);
    // Up to 1.6 from the edge lies mortar, up to 3.4 a lighter rim that makes the block stand out.
    return joint < 1.6f ? rgb(0x655C74) : mix(stone, rgb(0xE6DEEA), joint < 3.4f ? 0.3f : 0);
}

void drawStorey(Drawing& d)
{
    const Rect wall{12, 0, storey.width - 24, storey.height};
    // The wall runs 18 units in behind each tower, so no gap can show. The floor comes last and
    // covers the foot of both.
    d.paint(box(wall), stoneAt);
    // Round towers at both ends.
    for (const float x : {0.f, storey.width - 30})
        d.fill(box({x, 0, 30, storey.height}),
               Brush::along({x, 0}, {x + 30, 0}, {rgb(0x6E6580), rgb(0xD6CEDD), rgb(0x7A7189)}));
    const Rect floor{0, storey.height - ledge, storey.width, ledge};
    d.fill(box(floor, 4), Brush::down(floor.y, floor.y + ledge, {theme::wood[0], theme::wood[2]}));
    d.stroke(line({{0, floor.y}, {storey.width, floor.y}}), 2.5f, theme::gold[1]);
}

const Material timber = wood(rgb(0x8A5632)), gilt = metal(rgb(0xF2B632)), flame = glow(rgb(0xFFB030));

// `at` is the lower end of the shaft. The shaft leans 0.12 towards the viewer, and cup and flames
// all sit over its upper end, so they have to move with it.
void torch(Scene& s, Vec at)
{
    s.limb(at, at + Vec(0, 0.12, 0.2), 0.03f, 0.045f, timber);
    s.ring(at + Vec(0, 0.12, 0.2), 0.05f, 0.018f, gilt);
    s.ball(at + Vec(0, 0.12, 0.27), {0.06, 0.06, 0.09}, flame);
    s.limb(at + Vec(0, 0.12, 0.3), at + Vec(0.01, 0.12, 0.44), 0.045f, 0.004f, glow(rgb(0xFFE58A)));
}

/// Open towards the viewer; the figures and the treasure stand on its carpet.
void room(Scene& s, double wide, const Color& carpet)
{
    // The back wall is at y = 0 and the front at y = `deep`; x is 0 in the middle.
    constexpr double high = 1.42, deep = 1;
    Builder b(s, Nation::Human);
    s.box({0, 0, 0}, {wide, 0.1, high - 0.34}, brick(rgb(0x9A8092)).withSize(0.8f));
    s.box({0, deep / 2, 0}, {wide, deep, 0.05}, plank(rgb(0xB57A48)).withSize(0.7f).lying());
    // A room wider than 2 counts as large: 3.3 leaves a rug of 2.2 and gets windows, 1.42 leaves
    // one of 1.06 and gets none.
    const double rug = wide > 2 ? wide - 1.1 : wide - 0.36;
    s.box({0, deep * 0.52, 0.05}, {rug, 0.74, 0.025}, cloth(carpet)).round(0.01f);
    // Both sides are mirrored by the sign. In the large room the torches hang at 1.41 from the
    // middle, clear of the windows, which end at 0.78 + 0.18 = 0.96.
    for (const int side : {-1, 1}) {
        s.box({side * (rug / 2 - 0.07), deep * 0.52, 0.06}, {0.05, 0.74, 0.025}, gilt).round(0.01f);
        s.box({side * wide / 2, deep, 0}, {0.13, 0.13, high}, timber).round(0.03f);
        torch(s, {side * (wide / 2 - 0.24), 0.06, 0.5});
    }
    // Longer than the room by the thickness of one post, so it ends flush with the outer faces of
    // both.
    s.box({0, deep, high - 0.13}, {wide + 0.13, 0.15, 0.15}, timber).round(0.03f);
    if (wide > 2)
        for (const double x : {-0.78, 0.0, 0.78})
            b.window(Place(x, 0.06, 0.42), 0.36, 0.5);
}

Recipe storeyWithRooms()
{
    const Camera fromTheFront{.turn = 90,
                              .elevation = 15,
                              .unit = 100,
                              .outline = 1.4f,
                              .shadow = 0,
                              .sun = {-0.3, 0.7, 0.65},
                              .exposure = 1.05f};
    const auto built = [&](double wide, Color carpet, Point foot) {
        // The inner function copies width and carpet, because the scene is built after this one
        // has returned.
        return Recipe({}, [=](Scene& s) { room(s, wide, carpet); }).standing(fromTheFront, foot);
    };
    // 190 - 22 - 24 = 144.
    const float floor = storey.height - ledge - 24; // their front reaches lower
    return {storey,
            drawStorey,
            {built(3.3, rgb(0xC9303A), {342, floor}), built(1.42, rgb(0x3F6FC8), {594, floor})}};
}

struct Difficulty {
    const char *name, *sign;
    const Alloy& alloy;
    const theme::Steps& color;
};
// The names become parts of the file names. The recipes refer to these entries, so the table must
// not move into a function.
const Difficulty difficulties[] = {{"jiandan", "oak-leaf", alloys::jade, theme::green},
                                   {"zhongdeng", "checked-shield", alloys::steel, theme::blue},
                                   {"kunnan", "death-skull", alloys::bone, theme::red}};

void drawDifficulty(Drawing& d, const Difficulty& one)
{
    // Rims of 5 and 9 stay visible around the face. The sign fits in it: its corners are 40 *
    // 1.41, about 57, from the middle, and the face has 60.
    d.fill(circle({80, 80}, 74), one.color.edge);
    d.fill(circle({80, 80}, 69), theme::gold[2]);
    d.fill(circle({80, 80}, 60), Brush::round({62, 56}, 90, {one.color.shine, one.color.top, one.color.lip}));
    cast(d, one.sign, {40, 40, 80, 80}, one.alloy);
}

/// A cut stone in the colour of a relic's quality.
void drawGem(Drawing& d, const theme::Steps& color)
{
    const Path stone = polygon({{12, 4}, {32, 4}, {42, 18}, {22, 42}, {2, 18}});
    d.fill(stone, Brush::down(4, 42, {color.shine, color.top, color.lip}));
    // The upper facet, a veil of white over the gradient. The outline follows it and tidies the
    // upper border they share.
    d.fill(polygon({{12, 4}, {32, 4}, {29, 17}, {15, 17}}), rgb(0xFFFFFF, 0.45f));
    d.stroke(stone, 2.5f, color.edge);
}

const Chapter heroTown([](Book& book) {
    book.add("shilianta", "shilianta_storey.png", storeyWithRooms());
    for (const Difficulty& one : difficulties)
        book.add("shilianta", std::string("shilianta_difficulty_") + one.name + ".png",
                 {{160, 160}, [&one](Drawing& d) { drawDifficulty(d, one); }});
    constexpr const theme::Steps* gems[] = {&theme::green, &theme::blue, &theme::violet};
    // The quality is the number in the file name and starts at 2, hence the shift into the table.
    // The recipe copies the pointer, not a reference to the local table.
    for (int quality = 2; quality <= 4; ++quality)
        book.add("shilianta", "relic_gem_" + std::to_string(quality) + ".png",
                 {{44, 46}, [color = gems[quality - 2]](Drawing& d) { drawGem(d, *color); }});
});

} // namespace

} // namespace qv
