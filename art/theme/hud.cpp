/*
 * Draws the pieces of the main screen: the ground for amounts, a plus button, level badges, large
 * menu buttons and the frame behind an action. They are stacked from dark outer shapes to lighter
 * inner ones, with glows and rims laid on last. `drawHud` adds its pictures to the sheet `common`,
 * and the same badge and button shapes are used again with other colours. The frame goes to a
 * sheet of its own, as a single picture of fixed size.
 */
#include "art/book.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

/// What a resource's amount stands on: dark, so that white digits are read on any ground.
void resourceBar(Sheet& sheet)
{
    constexpr float width = 60, height = 40;
    Drawing& d = sheet.addSlice("hud_bar.png", {width, height}, {20, 19, 20, 19});
    const Rect outer{0, 0, width, height};
    d.fill(box(outer, 14), rgb(0x1D0F16, 0.92f));
    d.fill(box(grown(outer, -2.5f), 11.5f), Brush::down(3, height - 3, {rgb(0x2D1B26), rgb(0x4A313D)}));
    d.innerShadow(box(grown(outer, -2.5f), 11.5f), rgb(0x0B0508, 0.8f), 6, {0, 3});
    // Clear down to 18 and brightest at the bottom, so the rim catches light just along the lower
    // half and the shadow above stays dark.
    d.stroke(box(grown(outer, -3.2f), 11), 1,
             Brush::down(18, height, {rgb(0xFFE3B8, 0), rgb(0xFFE3B8, 0.28f)}));
}

void plusButton(Sheet& sheet)
{
    Drawing& d = sheet.add("hud_plus.png", {38, 40});
    const Point middle{19, 18.5f};
    // Two circles 3 apart make the button look thick. The lower one ends at 18.5 + 3 + 18 = 39.5,
    // within the height of 40.
    d.fill(both(circle(middle, 18), circle(middle + Point{0, 3}, 18)), theme::green.edge);
    d.fill(circle(middle, 15.5f), Brush::down(3, 35, {theme::green.top, theme::green.bottom}));
    d.stroke(circle(middle, 14.6f), 1.6f,
             Brush::down(3, 30, {theme::green.shine, faded(theme::green.shine, 0.1f)}));
    const Path plus = both(line({middle + Point{-7, 0}, middle + Point{7, 0}}),
                           line({middle + Point{0, -7}, middle + Point{0, 7}}));
    d.stroke(plus, 8.5f, theme::green.edge);
    d.stroke(plus, 5, rgb(0xFFFFFF));
}

/// Round, for a level.
void levelBadge(Sheet& sheet, const std::string& name, const theme::Steps& colors)
{
    Drawing& d = sheet.add(name, {46, 46});
    const Point middle{23, 23};
    // The rings are what the next, smaller disc leaves free: 2.5 of dark, 3.5 of gold and 1.5 of
    // the edge colour around a face of radius 15.
    d.fill(circle(middle, 22.5f), theme::woodEdge);
    d.fill(circle(middle, 20), Brush::down(3, 43, {theme::gold[0], theme::gold[1], theme::gold[3]}));
    d.fill(circle(middle, 16.5f), colors.edge);
    d.fill(circle(middle, 15), Brush::down(8, 38, {colors.top, colors.bottom, colors.lip}));
    // A light colour in place of a dark one turns the shadow into a gleam below the upper rim.
    d.innerShadow(circle(middle, 15), faded(colors.shine, 0.8f), 3, {0, 2});
}

/// A large one with room for a picture and a word below it.
void menuButton(Sheet& sheet, const std::string& name, const theme::Steps& colors)
{
    constexpr float width = 84, height = 88, lip = 6, radius = 18;
    Drawing& d = sheet.addSlice(name, {width, height}, {24, 36, 24, 30});
    const Rect outer{0, 0, width, height};
    d.fill(box(outer, radius), colors.edge);
    d.fill(box(grown(outer, -3), radius - 3), colors.lip);
    // The lip is what the face leaves bare: the face ends at 3 + 76 = 79, the lip at 85 and the
    // edge at 88.
    const Rect face{3, 3, width - 6, height - 6 - lip};
    const Path front = box(face, radius - 3);
    d.fill(front, Brush::down(face.y, face.top(),
                              {mix(colors.top, colors.shine, 0.35f), colors.top, colors.bottom}));
    d.inside(front, [&] {
        // The light of a lamp behind the picture.
        const Point middle{width / 2, height * 0.42f};
        // This box has square corners, so it relies on the clip to `front`. The glow is clear at
        // 42 from its middle, half of the width, and fades out before it could show a border at
        // the sides.
        d.fill(box(face),
               Brush::round(middle, width * 0.5f, {faded(colors.shine, 0.75f), faded(colors.shine, 0)}));
        // It ends at 21.5, above the upper margin of 36, and so keeps its height when the button
        // is stretched.
        d.fill(box({face.x + 4, face.y + 3.5f, face.width - 8, 15}, radius - 8),
               Brush::down(face.y + 3, face.y + 19, {rgb(0xFFFFFF, 0.5f), rgb(0xFFFFFF, 0.08f)}));
        d.stroke(box(grown(face, -1), radius - 4), 2,
                 Brush::down(face.y, face.top(), {colors.shine, faded(colors.shine, 0.25f)}));
    });
}

/// Behind the sign of an action; the game tints it grey when it cannot be taken.
void actionFrame(Drawing& d)
{
    // The size given to `book.add` for this picture must be the same, as the drawing is not asked
    // for its own.
    constexpr float side = 118;
    const Rect outer{2, 2, side - 4, side - 4};
    d.fill(box(outer, 26), theme::woodEdge);
    d.fill(box(grown(outer, -3), 23),
           Brush::down(4, side - 4, {theme::gold[0], theme::gold[1], theme::gold[3]}));
    const Path field = box(grown(outer, -8), 18);
    // The light sits at 49.6, above the true middle of 59, to agree with the shadow that falls
    // from the upper rim.
    d.fill(field, Brush::round({side / 2, side * 0.42f}, side * 0.62f,
                               {rgb(0x6FA4D8), rgb(0x3A6AA8), rgb(0x1D3C6E)}));
    d.innerShadow(field, rgb(0x0B1730, 0.75f), 9, {0, 4});
}

void drawHud(Sheet& sheet)
{
    resourceBar(sheet);
    plusButton(sheet);
    levelBadge(sheet, "hud_level.png", theme::blue);
    levelBadge(sheet, "level_up_level_bg_reward.png", theme::red);
    menuButton(sheet, "hud_btn_blue.png", theme::blue);
    menuButton(sheet, "hud_btn_green.png", theme::green);
    menuButton(sheet, "hud_btn_gold.png", theme::golden);
    menuButton(sheet, "hud_btn_red.png", theme::red);
}

const Chapter hud([](Book& book) {
    book.draw("common", drawHud);
    book.add("com_btn_icon", "com_h_menu_kuang_5.png", {{118, 118}, actionFrame});
});

} // namespace

} // namespace qv
