#include "art/theme/gold_frame.h"

#include "art/theme/colors.h"

namespace qv
{

void drawGoldFrame(Drawing& d, const Rect& place, float radius, const std::function<void(const Path&)>& fill)
{
    d.fill(box(place, radius), theme::woodEdge);
    d.fill(box(grown(place, -2.5f), radius - 2.5f),
           Brush::down(place.y, place.top(), {theme::gold[0], theme::gold[1], theme::gold[3]}));
    const Path field = box(grown(place, -6), radius - 6);
    d.inside(field, [&] { fill(field); });
    d.innerShadow(field, faded(theme::woodEdge, 0.7f), 4);
}

} // namespace qv
