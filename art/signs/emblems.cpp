/*
 * Draws heraldic shields as nested fills of one outline, and sets a cast sign on them for the
 * coats of arms. The chapter enters two pictures for each nation, one of 64 by 72 and one of 32 by
 * 36. The shield without a sign can be drawn on its own, with a callback that paints on its field
 * before the shading goes over it.
 */
#include "art/signs/emblems.h"

#include "art/book.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

/// A coat of arms, `in` units smaller on all sides; a unit is one of the large one.
Path shield(float in)
{
    return [in](cairo_t* cr) {
        // The tip moves up faster than the sides move in, because the edges meet there at a slant.
        // With `in` at 7.6 the field runs from 9.6 to 54.4 across and ends at 70 - 9.12 = 60.88.
        const double left = 2 + in, right = 62 - in, top = 2 + in, bottom = 70 - in * 1.2;
        cairo_new_sub_path(cr);
        cairo_move_to(cr, left, top + 4);
        cairo_curve_to(cr, left + 12, top + 5, 26, top + 3, 32, top);
        cairo_curve_to(cr, 38, top + 3, right - 12, top + 5, right, top + 4);
        cairo_curve_to(cr, right + 1, 44, right - 8, 58, 32, bottom);
        cairo_curve_to(cr, left + 8, 58, left - 1, 44, left, top + 4);
        cairo_close_path(cr);
    };
}

const Chapter emblems([](Book& book) {
    for (const Heraldry& nation : heraldries) {
        const std::string name = std::string("nation_") + nation.name;
        book.add("common", name + ".png", {{64, 72}, [&nation](Drawing& d) { drawCoatOfArms(d, nation); }});
        book.add("common", name + "_small.png", {{32, 36}, [&nation](Drawing& d) {
                                                     cairo_scale(d.cairo(), 0.5, 0.5);
                                                     drawCoatOfArms(d, nation);
                                                 }});
    }
});

} // namespace

void drawShield(Drawing& d, Color cloth, Color deep, const std::function<void()>& onField)
{
    d.shadow(shield(0), rgb(0x140810, 0.5f), 4, {0, 2});
    // From the outside in: 2.6 of dark wood, 3.8 of gold, 1.2 of wood, then the field. Each fill
    // covers the middle of the one before.
    d.fill(shield(0), theme::woodEdge);
    d.fill(shield(2.6f), Brush::down(4, 68, {theme::gold[0], theme::gold[1], theme::gold[3]}));
    d.fill(shield(6.4f), theme::woodEdge);
    const Path field = shield(7.6f);
    d.fill(field, Brush::down(8, 64, {cloth, mix(cloth, deep, 0.4f), deep}));
    // An empty function would throw if called.
    if (onField)
        d.inside(field, onField);
    // Over the division too, so that its right half is shaded like the cloth.
    d.inside(field, [&] { d.fill(box({32, 0, 40, 80}), rgb(0x0B0508, 0.16f)); });
}

void drawCoatOfArms(Drawing& d, const Heraldry& nation)
{
    drawShield(d, nation.cloth, nation.deep);
    cast(d, nation.glyph, {15, 15, 34, 34}, nation.alloy);
}

} // namespace qv
