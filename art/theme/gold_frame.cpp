/*
 * Lays a dark edge, a gold band and the caller's picture over each other; the picture is clipped
 * to the field, then shaded at its border.
 */
#include "art/theme/gold_frame.h"

#include "art/theme/colors.h"

namespace qv
{

void drawGoldFrame(Drawing& d, const Rect& place, float radius, const std::function<void(const Path&)>& fill,
                   float rim)
{
    // The dark part keeps its share of the rim: 2.5 of 6, or 5 of 12.
    const float edge = rim * 2.5f / 6;
    d.fill(box(place, radius), theme::woodEdge);
    d.fill(box(grown(place, -edge), radius - edge),
           Brush::down(place.y, place.top(), {theme::gold[0], theme::gold[1], theme::gold[3]}));
    const Path field = box(grown(place, -rim), radius - rim);
    d.inside(field, [&] { fill(field); });
    d.innerShadow(field, faded(theme::woodEdge, 0.7f), rim * 4 / 6);
}

} // namespace qv
