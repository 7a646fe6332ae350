/*
 * Draws small signs straight onto a shared sheet, which the chapter hands to `drawSigns`. Both the
 * ring of beads and the star place their points with `around`, so they count angles alike. Each
 * sign builds up from soft layers below to bright ones above.
 */
#include "art/book.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

#include <numbers>

namespace qv
{

namespace
{

Point around(Point middle, float radius, float turn)
{
    // `turn` counts whole turns, clockwise from the top as y grows downwards: 0 gives {0, -radius}
    // from the middle, 0.25 gives {radius, 0}.
    const float angle = turn * 2 * std::numbers::pi_v<float>;
    return middle + Point{std::sin(angle) * radius, -std::cos(angle) * radius};
}

/// Beads on a ring, smaller and fainter towards the tail; the client turns it clockwise.
void loadingSign(Sheet& sheet)
{
    constexpr int beads = 12;
    constexpr float side = 96, ring = 35;
    Drawing& d = sheet.add("loading_sign.png", {side, side});
    const Point middle{side / 2, side / 2};
    // A faint dark ring keeps the tail readable on light and dark scenes alike.
    d.stroke(circle(middle, ring), 15, rgb(0x1E1014, 0.4f));
    // Blurs the ring alone, so it has to come before the first bead.
    d.blur(3);
    for (int i = 0; i < beads; ++i) {
        // Runs from 1/12 to 1, so the head lands at the top with radius 7.8, and the tail just
        // right of it with about 3.
        const float part = static_cast<float>(i + 1) / beads; // 1 is the head
        const Point at = around(middle, ring, part);
        const float radius = 2.6f + 5.2f * part;
        const Point shine = at + Point{-radius * 0.3f, -radius * 0.35f};
        // Each bead is put together apart and then faded as a whole; fading its layers one by one
        // would let the dark gold show through the light.
        Drawing bead({side, side}, d.scale());
        bead.fill(circle(at, radius + 1.6f * part), theme::gold[4]);
        bead.fill(circle(at, radius),
                  Brush::round(shine, radius * 1.4f,
                               {theme::gold[0], theme::gold[1], theme::gold[2], theme::gold[3]}));
        bead.fill(circle(shine, radius * 0.28f), rgb(0xFFFFFF, 0.85f));
        d.draw(bead, {}, 0.25f + 0.75f * part);
    }
}

void star(Sheet& sheet)
{
    constexpr float side = 72;
    Drawing& d = sheet.add("star.png", {side, side});
    const Point middle{side / 2, side / 2};
    d.fill(circle(middle, side / 2), Brush::round(middle, side / 2,
                                                  {{0, rgb(0xFFE9A0, 0.85f)},
                                                   {0.25f, rgb(0xFFDC7A, 0.4f)},
                                                   {0.6f, rgb(0xFFC850, 0.1f)},
                                                   {1, rgb(0xFFC850, 0)}}));
    const auto rays = [middle](float length, float waist, float turn) {
        std::vector<Point> corners;
        // Even corners reach out to `length`, odd ones fall back to `waist`: eight corners make
        // four points. A `turn` of 0.125 sets them on the diagonals.
        for (int i = 0; i < 8; ++i)
            corners.push_back(around(middle, i % 2 ? waist : length, turn + static_cast<float>(i) / 8));
        return polygon(corners);
    };
    d.shadow(rays(30, 4, 0), rgb(0xFFE07A), 4);
    d.fill(rays(17, 3, 0.125f), rgb(0xFFF3C4, 0.8f));
    d.fill(rays(34, 3.4f, 0), Brush::round(middle, 34, {rgb(0xFFFFFF), rgb(0xFFFBE8), rgb(0xFFEDB0, 0.6f)}));
}

void drawSigns(Sheet& sheet)
{
    loadingSign(sheet);
    star(sheet);
    sheet.addEmpty("transparent.png", {4, 4});
}

const Chapter signs([](Book& book) { book.draw("common", drawSigns); });

} // namespace

} // namespace qv
