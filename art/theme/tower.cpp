/*
 * Paints a tower in layers from back to front: wall, window, trim, roof. All sizes but the heights
 * of wall and roof are shares of `width`, and y grows downwards, so the tower rises from `foot`
 * towards smaller y. Its tip lies `height` + `roof` + 0.05 of the width above the foot.
 */
#include "art/theme/tower.h"

namespace qv
{

void drawTower(Drawing& d, Point foot, float width, float height, float roof, const TowerColors& colors)
{
    const float left = foot.x - width / 2, right = left + width, top = foot.y - height, over = width * 0.17f;
    d.fill(
        polygon({{left, foot.y}, {left + width * 0.05f, top}, {right - width * 0.05f, top}, {right, foot.y}}),
        Brush::along({left, 0}, {right, 0},
                     {colors.wallLight, colors.wallLight, mix(colors.wallLight, colors.wallDark, 0.55f),
                      colors.wallDark}));
    // The radius is half the window's width, so its ends are round. It reaches 0.74 of the width
    // below the wall's top, so a shorter wall would not hold it.
    d.fill(box({foot.x - width * 0.11f, top + width * 0.32f, width * 0.22f, width * 0.42f}, width * 0.11f),
           colors.window);
    d.fill(box({left - over * 0.5f, top - width * 0.08f, width + over, width * 0.2f}, width * 0.06f),
           Brush::along({left, 0}, {right, 0},
                        {mix(colors.trim, rgb(0xFFFFFF), 0.4f), colors.trim,
                         mix(colors.trim, colors.wallDark, 0.6f)}));
    const Path hat = [=](cairo_t* cr) {
        const float eaves = top - width * 0.05f;
        cairo_move_to(cr, left - over, eaves);
        cairo_curve_to(cr, left + width * 0.2f, eaves - roof * 0.35f, foot.x - width * 0.08f,
                       eaves - roof * 0.7f, foot.x, eaves - roof);
        cairo_curve_to(cr, foot.x + width * 0.08f, eaves - roof * 0.7f, right - width * 0.2f,
                       eaves - roof * 0.35f, right + over, eaves);
        // The lower edge bows down over the trim, so the roof must come last. For a width of 100
        // the eaves lie 5 above the wall's top and the bow dips 2.5 below it.
        cairo_curve_to(cr, right - width * 0.2f, eaves + width * 0.1f, left + width * 0.2f,
                       eaves + width * 0.1f, left - over, eaves);
    };
    d.fill(hat, Brush::along({left - over, 0}, {right + over, 0},
                             {{0, mix(colors.roofLight, colors.roofDark, 0.35f)},
                              {0.3f, colors.roofLight},
                              {0.62f, mix(colors.roofLight, colors.roofDark, 0.55f)},
                              {1, colors.roofDark}}));
}

} // namespace qv
