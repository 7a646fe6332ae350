/*
 * Draws the bars and framed plates for the top of the fight, all on one sheet. Bars and clock are
 * slices, so their corners keep their shape while the middle stretches; the two heads have a fixed
 * size.
 */
#include "art/book.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

/// A city's hit points: dark enough for white digits.
void cityBar(Sheet& sheet, const std::string& name, Color light, Color dark)
{
    Drawing& d = sheet.addSlice(name, {36, 24}, {11, 11, 11, 11});
    d.fill(box({0, 0, 36, 24}, 10), Brush::down(0, 24, {light, dark}));
    d.fill(box({3, 1.5f, 30, 9}, 6), Brush::down(1.5f, 10.5f, {rgb(0xFFFFFF, 0.5f), rgb(0xFFFFFF, 0.1f)}));
}

/// A plate in a golden rim.
void plate(Drawing& d, Size size, Color light, Color dark)
{
    // Five boxes, one inside the other. Each radius is 18 less the inset, as in 18 - 7.5 = 10.5,
    // which keeps the rims even round the corners.
    const Rect outer{0, 0, size.width, size.height};
    d.fill(box(outer, 18), theme::woodEdge);
    d.fill(box(grown(outer, -2.5f), 15.5f),
           Brush::down(2, size.height - 2, {theme::gold[0], theme::gold[2], theme::gold[3]}));
    d.fill(box(grown(outer, -6), 12), theme::woodEdge);
    d.fill(box(grown(outer, -7.5f), 10.5f), Brush::down(7, size.height - 7, {light, dark}));
    d.innerShadow(box(grown(outer, -7.5f), 10.5f), rgb(0x0B0508, 0.55f), 5, {0, 2});
}

const Chapter battleBars([](Book& book) {
    book.draw("fight_top", [](Sheet& sheet) {
        cityBar(sheet, "fight_top_hp_atk.png", rgb(0x4DB4FF), rgb(0x1B5FD0));
        cityBar(sheet, "fight_top_hp_def.png", rgb(0xFF6A55), rgb(0xB81E24));
        cityBar(sheet, "fight_top_hp_lost.png", rgb(0xFFF6D0), rgb(0xF2C860));
        // plate draws for the size it is told, so each size is named once here and given to both
        // the sheet and plate.
        constexpr Size head{84, 84}, clock{64, 72};
        plate(sheet.add("fight_top_head_atk.png", head), head, rgb(0x63B4F2), rgb(0x1F4F9E));
        plate(sheet.add("fight_top_head_def.png", head), head, rgb(0xF0735F), rgb(0x8E1C26));
        plate(sheet.addSlice("fight_top_clock.png", clock, {22, 30, 22, 30}), clock, rgb(0x9C6234),
              rgb(0x502B16));
    });
});

} // namespace

} // namespace qv
