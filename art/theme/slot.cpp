/*
 * Paints a slot from the outside in: dark edge, coloured frame, darker field, rays, and a shadow
 * along the field's rim. Every measure is a share of the shorter side, so the slot looks alike at
 * any size.
 */
#include "art/theme/slot.h"

#include "art/theme/colors.h"

#include <numbers>

namespace qv
{

void drawSlot(Drawing& d, const Rect& place, Color color)
{
    const float side = std::min(place.width, place.height), radius = side * 0.17f, edge = side * 0.03f,
                rim = side * 0.055f;
    d.fill(box(place, radius), theme::woodEdge);
    const Rect frame = grown(place, -edge);
    // Each corner radius shrinks by the inset, which keeps the bands evenly wide around the
    // corners. A side of 100 gives radii of 17, 14 and 8.5.
    d.fill(box(frame, radius - edge),
           Brush::down(frame.y, frame.top(),
                       {mix(color, rgb(0xFFFFFF), 0.55f), color, color, mix(color, rgb(0x1A0D18), 0.35f)}));
    const Rect inner = grown(frame, -rim);
    const Path field = box(inner, radius - edge - rim);
    const Point middle{place.x + place.width / 2, place.y + place.height / 2};
    const Color deep = mix(color, rgb(0x1A0D18), 0.62f), lit = mix(color, rgb(0x1A0D18), 0.22f);
    d.fill(field, Brush::round(middle, side * 0.62f, {lit, mix(lit, deep, 0.5f), deep}));
    d.inside(field, [&] {
        constexpr int rays = 12;
        for (int i = 0; i < rays; ++i) {
            // Rays begin 30 degrees apart and are 15 wide. The shift of a quarter step makes the
            // first run from 0 to 15 degrees.
            const float turn = (static_cast<float>(i) + 0.25f) * 2 * std::numbers::pi_v<float> / rays,
                        half = std::numbers::pi_v<float> / rays / 2;
            const auto far = [&](float angle) {
                // Ends well outside a square field, so the clip by `inside` shapes the outer ends.
                return middle + Point{std::sin(angle), -std::cos(angle)} * side;
            };
            d.fill(polygon({middle, far(turn - half), far(turn + half)}),
                   Brush::round(middle, side * 0.6f, {rgb(0xFFFFFF, 0.16f), rgb(0xFFFFFF, 0.03f)}));
        }
    });
    d.innerShadow(field, rgb(0x140810, 0.6f), side * 0.07f, {0, side * 0.02f});
}

} // namespace qv
