/*
 * Draws the stretchable panels, rows and ribbon that go into the common sheet, with a noise tile,
 * two ribbon tails and a shadow. Most are layers of rounded boxes, each a little smaller than the
 * last, so that what stays uncovered becomes a rim. The slice margins hold corners and ornaments,
 * and what lies between them must look right when stretched. drawPanels calls each function in
 * turn, and each adds its own picture.
 */
#include "art/book.h"
#include "art/noise.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

void stud(Drawing& d, Point at, float radius)
{
    d.shadow(circle(at, radius), rgb(0x2B1712, 0.6f), 4, {0, 2});
    d.fill(circle(at, radius), theme::woodEdge);
    const float inner = radius - 2;
    // The gradient's centre sits up and to the left, as if lit from there; its radius of 1.45
    // nearly reaches the far rim, so the darkest gold falls at the lower right.
    d.fill(circle(at, inner), Brush::round(at + Point{-inner * 0.3f, -inner * 0.35f}, inner * 1.45f,
                                           {theme::gold[1], theme::gold[2], theme::gold[3], theme::gold[4]}));
    // The highlight ends in full transparency and so has no visible border.
    d.fill(circle(at + Point{-inner * 0.34f, -inner * 0.38f}, inner * 0.3f),
           Brush::round(at + Point{-inner * 0.34f, -inner * 0.38f}, inner * 0.3f,
                        {rgb(0xFFFFFF, 0.95f), rgb(0xFFF6D0, 0)}));
}

void parchmentPanel(Sheet& sheet)
{
    // A stud reaches 25 units from the edge, so it stays whole within the cap; 16 units in the
    // middle stretch.
    constexpr float side = 88, cap = 36, woodWidth = 13;
    Drawing& d = sheet.addSlice("panel_parchment.png", {side, side}, {cap, cap, cap, cap});
    const Rect outer{0, 0, side, side};
    const Rect plank = grown(outer, -3);
    const Rect inner = grown(outer, -3 - woodWidth);

    d.fill(box(outer, 22), theme::woodEdge);
    // The clip rounds the outer corners of the planks, which are plain triangles.
    d.inside(box(plank, 19), [&] {
        // Four planks that meet at the corners under the studs: light falls from above.
        const Point middle{side / 2, side / 2};
        // Each plank is a triangle from one side to the centre, so neighbours meet along the
        // diagonals like a mitred frame. Their inner parts are later covered by the gold and the
        // page.
        const auto planks = [&](Point a, Point b, Point from, Point to, const std::vector<Color>& colors) {
            d.fill(polygon({a, b, middle}), Brush::along(from, to, colors));
        };
        // The wood's depth, 3 to 16 from each side. Top and left begin with `light`, bottom and
        // right end in the darkest wood.
        const float start = 3, end = 3 + woodWidth;
        const Color light = mix(theme::wood[0], rgb(0xFFDFA8), 0.45f);
        planks({0, 0}, {side, 0}, {0, start}, {0, end},
               {light, theme::wood[0], theme::wood[0], theme::wood[1]});
        planks({0, side}, {side, side}, {0, side - end}, {0, side - start},
               {theme::wood[0], theme::wood[1], theme::wood[1], theme::wood[2]});
        planks({0, 0}, {0, side}, {start, 0}, {end, 0},
               {light, theme::wood[0], theme::wood[0], theme::wood[1]});
        planks({side, 0}, {side, side}, {side - end, 0}, {side - start, 0},
               {theme::wood[0], theme::wood[0], theme::wood[1], theme::wood[2]});
        // Grain runs along the planks, so that it survives any stretch.
        for (const float depth : {6.5f, 8.5f, 11.0f})
            d.stroke(box(grown(outer, -depth), 22 - depth), 0.7f, rgb(0x5A2F14, 0.28f));
    });
    // Covers the last 2 units of wood, at a depth of 14 to 16, as a dark seam before the gold.
    d.stroke(box(grown(inner, 1), 5), 2, rgb(0x4A2412));
    d.fill(box(inner, 4),
           Brush::down(inner.y, inner.top(), {theme::gold[1], theme::gold[1], theme::gold[3]}));
    const Path page = box(grown(inner, -3), 2);
    // The colours change between 36 and 52, in the part that stretches, so the gradient spreads
    // with the panel.
    d.fill(page,
           Brush::down(cap, side - cap, {theme::parchment[0], theme::parchment[1], theme::parchment[2]}));
    d.innerShadow(page, rgb(0x8A5A28, 0.5f), 9, {0, 1.5f});

    const float corner = 15;
    // Last, because the studs cover the joints of the planks.
    for (const Point at : {Point{corner, corner},
                           {side - corner, corner},
                           {corner, side - corner},
                           {side - corner, side - corner}})
        stud(d, at, 10);
}

void parchmentNoise(Sheet& sheet)
{
    constexpr float side = 256;
    Drawing& d = sheet.addTile("parchment_noise.png", {side, side});
    d.paint(box({0, 0, side, side}), [](Point at) {
        constexpr int cells = 6;
        // Maps the tile to 0 to 6 cells. Where coordinates are doubled below, the cell count is
        // doubled with them; the two must stay in step for opposite edges to meet.
        const Point p = at * (cells / side);
        // Moving each point by other noise hides the grid in which the noise is made.
        const Point q =
            p + Point{noise(p.x * 2, p.y * 2, 21, cells * 2), noise(p.x * 2, p.y * 2, 22, cells * 2)} * 0.7f;
        // Centred on zero: above it the spot turns brown, below it cream. The distance sets the
        // opacity, at most 0.2: a tone of 0.5 gives 0.12 brown, -0.5 gives 0.18 cream.
        const float tone = (clouds(q.x, q.y, 1, 5, cells) - 0.5f) * 1.6f;
        return tone > 0 ? rgb(0xA9793C, std::min(0.2f, tone * 0.24f))
                        : rgb(0xFFFBEA, std::min(0.2f, -tone * 0.36f));
    });
}

void innerBox(Sheet& sheet)
{
    constexpr float side = 48;
    Drawing& d = sheet.addSlice("inner_box.png", {side, side}, {18, 18, 18, 18});
    const Rect outer{0, 0, side, side};
    d.fill(box(outer, 14), rgb(0xFFF6DC, 0.75f)); // the lower rim catches the light
    // Shorter by 1.5 at the bottom, which leaves the light layer showing there.
    const Rect rim{0, 0, side, side - 1.5f};
    d.fill(box(rim, 14), rgb(0x97693C));
    const Path hollow = box(grown(rim, -2), 12);
    d.fill(hollow, Brush::down(18, side - 18, {rgb(0xE5C78F), rgb(0xDCB97C)}));
    // Shifted down, the shadow is strongest under the upper edge, so the box looks sunk in.
    d.innerShadow(hollow, rgb(0x7A4B20, 0.5f), 7, {0, 2});
}

void listRow(Sheet& sheet)
{
    constexpr float width = 48, height = 56;
    Drawing& d = sheet.addSlice("list_row.png", {width, height}, {16, 16, 16, 16});
    // Reaches 1.5 below the rim and is seen there as a thin shadow.
    d.fill(box({0, 2, width, height - 2}, 14), rgb(0x7A4B20, 0.35f));
    const Rect rim{0, 0, width, height - 1.5f};
    d.fill(box(rim, 14), rgb(0xA98252));
    const Rect face = grown(rim, -1.8f);
    d.fill(box(face, 12.2f), rgb(0xFFFCF0));
    // Starts 1.5 lower than the pale face, which stays visible as a bright line along the top.
    d.fill(box({face.x, face.y + 1.5f, face.width, face.height - 1.5f}, 12),
           Brush::down(14, height - 14, {rgb(0xFDF3D8), rgb(0xEED9AA)}));
}

void chosenRow(Sheet& sheet)
{
    constexpr float width = 48, height = 56;
    // Same size and margins as list_row.png, so that one can replace the other without a shift;
    // the rim is wider, 3.5 instead of 1.8.
    Drawing& d = sheet.addSlice("list_row_chosen.png", {width, height}, {16, 16, 16, 16});
    d.fill(box({0, 2, width, height - 2}, 14), rgb(0x7A4B20, 0.45f));
    const Rect rim{0, 0, width, height - 1.5f};
    d.fill(box(rim, 14), Brush::down(0, height, {rgb(0xFFB93A), rgb(0xF09A16), rgb(0xD97F0A)}));
    const Path face = box(grown(rim, -3.5f), 10.5f);
    d.fill(face, Brush::down(14, height - 14, {rgb(0xFFF7D0), rgb(0xFFDF8A)}));
    // A white inner shadow works as a glow along the rim.
    d.innerShadow(face, rgb(0xFFFFFF, 0.9f), 5);
}

constexpr float ribbonHeight = 68;

/// The middle of the ribbon is straight, so that it stretches; its ends turn away from the viewer.
Path ribbonShape(float width, float shrink)
{
    return [=](cairo_t* cr) {
        // The curves end within 33 units of each side even with the largest `shrink` used, inside
        // the slice margin of 36. A longer bend would be pulled out of shape.
        constexpr float bend = 30, drop = 5;
        // The straight part ends `drop` above the full height, which leaves room for the hanging
        // ends.
        const float left = shrink, right = width - shrink, top = shrink,
                    bottom = ribbonHeight - drop - shrink;
        cairo_move_to(cr, left, top + drop);
        cairo_curve_to(cr, left + bend * 0.4, top + drop * 0.45, left + bend * 0.6, top, left + bend, top);
        cairo_line_to(cr, right - bend, top);
        cairo_curve_to(cr, right - bend * 0.6, top, right - bend * 0.4, top + drop * 0.45, right, top + drop);
        cairo_line_to(cr, right, bottom + drop);
        cairo_curve_to(cr, right - bend * 0.4, bottom + drop * 0.45, right - bend * 0.6, bottom, right - bend,
                       bottom);
        cairo_line_to(cr, left + bend, bottom);
        cairo_curve_to(cr, left + bend * 0.6, bottom, left + bend * 0.4, bottom + drop * 0.45, left,
                       bottom + drop);
        cairo_close_path(cr);
    };
}

constexpr Color ribbonBlue[] = {rgb(0x5EA4F5), rgb(0x3F86E0), rgb(0x234F9E), rgb(0x142A52)};

void ribbon(Sheet& sheet)
{
    constexpr float width = 88;
    Drawing& d = sheet.addSlice("ribbon.png", {width, ribbonHeight}, {36, 30, 36, 30});
    d.fill(ribbonShape(width, 0), ribbonBlue[3]);
    const Path cloth = ribbonShape(width, 3);
    d.fill(cloth, Brush::down(3, ribbonHeight - 5,
                              {ribbonBlue[0], ribbonBlue[1], mix(ribbonBlue[1], ribbonBlue[2], 0.55f),
                               ribbonBlue[2]}));
    d.inside(cloth, [&] {
        // The shade is gone by 26.4 units from each side, so none of it falls into the part that
        // stretches.
        d.fill(box({0, 0, width, ribbonHeight}), Brush::along({0, 0}, {width, 0},
                                                              {{0, rgb(0x142A52, 0.55f)},
                                                               {0.3f, rgb(0x142A52, 0)},
                                                               {0.7f, rgb(0x142A52, 0)},
                                                               {1, rgb(0x142A52, 0.55f)}}));
        // Gold threads follow the edges.
        for (const float side : {-1.0f, 1.0f}) {
            // Each half shows one edge of the moved outline: the upper thread is shifted down by
            // 8.5, the lower up. Without this clip the opposite edge would show as well.
            const Rect half{0, side < 0 ? 0 : ribbonHeight / 2, width, ribbonHeight / 2};
            d.inside(box(half), [&] {
                // Set after the clip, which therefore stays in place. The loop relies on d.inside
                // to put the matrix back, or the second shift would cancel the first.
                cairo_translate(d.cairo(), 0, -side * 8.5f);
                d.stroke(ribbonShape(width, 0), 3, rgb(0x142A52, 0.35f));
                d.stroke(ribbonShape(width, 0), 1.9f, theme::gold[1]);
            });
        }
    });
}

/// The end that hangs behind the ribbon, with the dark fold that leads to it.
void ribbonTail(Sheet& sheet, const std::string& name, bool mirrored)
{
    constexpr float width = 80, height = 72, fold = 32, foldHeight = 13;
    Drawing& d = sheet.add(name, {width, height});
    // Turns x into 80 - x for all that follows, shading included, so both tails share one set of
    // numbers.
    if (mirrored) {
        cairo_translate(d.cairo(), width, 0);
        cairo_scale(d.cairo(), -1, 1);
    }
    const float bottom = height - 1.5f;
    // A swallowtail with its notch at x = 18. The lower right corner is cut off, from (48, 70.5)
    // to (78, 57.5), where the fold begins.
    const Path cloth = polygon({{2, 2},
                                {width - 2, 2},
                                {width - 2, bottom - foldHeight},
                                {width - fold, bottom},
                                {2, bottom},
                                {18, height / 2}});
    d.stroke(cloth, 3, ribbonBlue[3]);
    d.fill(cloth, Brush::down(0, height, {rgb(0x2F68C4), rgb(0x2857B0), rgb(0x1D4690)}));
    d.inside(cloth, [&] {
        // Darkens towards the ribbon, under which this end lies.
        d.fill(box({0, 0, width, height}),
               Brush::along({18, 0}, {width - 20, 0},
                            {rgb(0x142A52, 0), rgb(0x142A52, 0.15f), rgb(0x142A52, 0.7f)}));
        d.stroke(line({{0, 9}, {width, 9}}), 1.8f, faded(theme::gold[2], 0.85f));
        d.stroke(line({{0, bottom - 7}, {width, bottom - 7}}), 1.8f, faded(theme::gold[2], 0.85f));
    });
    // Shares the cloth's slanting edge and comes after the threads, so that it covers them.
    const Path turned = polygon(
        {{width - fold, bottom}, {width - fold, bottom - foldHeight}, {width - 2, bottom - foldHeight}});
    d.fill(turned, rgb(0x10234A));
    d.stroke(turned, 3, ribbonBlue[3]);
}

void panelShadow(Sheet& sheet)
{
    // Its panel covers all but 24 units on each side.
    constexpr float side = 112, margin = 24;
    Drawing& d = sheet.addSlice("shadow.png", {side, side}, {48, 48, 48, 48});
    // Lies at 28 to 90 in height where the panel covers 24 to 88, so the shadow shows more below
    // than above. The blur of 20 has to fit into what remains of the margin.
    d.shadow(box({margin, margin + 4, side - 2 * margin, side - 2 * margin - 2}, 22), rgb(0x1A0D14, 0.62f),
             20);
}

void drawPanels(Sheet& sheet)
{
    parchmentPanel(sheet);
    parchmentNoise(sheet);
    innerBox(sheet);
    listRow(sheet);
    chosenRow(sheet);
    ribbon(sheet);
    ribbonTail(sheet, "ribbon_tail_left.png", false);
    ribbonTail(sheet, "ribbon_tail_right.png", true);
    panelShadow(sheet);
}

const Chapter panels([](Book& book) { book.draw("common", drawPanels); });

} // namespace

} // namespace qv
