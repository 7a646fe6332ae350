/*
 * Draws the stretchable buttons and the round ones with a cross or an arrow. `drawButton` gives
 * the plain and the priced button one body, and `roundButton` prepares a disc and reports its
 * middle, around which the caller then lays a sign with `whiteSign`. The sign has to come after
 * the disc, as later strokes cover earlier ones. Colours come in as `theme::Steps`, so one shape
 * serves for several meanings, such as an arrow that can or cannot be used.
 */
#include "art/book.h"
#include "art/sheet.h"
#include "art/theme/colors.h"
#include "base/text.h"

namespace qv
{

namespace
{

/// Fills the whole drawing.
void drawButton(Drawing& d, const theme::Steps& colors)
{
    // From the outside in: 3 of edge, then the face, with 5 of lip left bare below it. On a height
    // of 60 the face runs from 3 to 52, the lip to 57 and the edge to 60. Radii shrink by the same
    // steps, so that the corners stay concentric.
    constexpr float edge = 3, lip = 5, radius = 16;
    const auto [width, height] = d.size();
    d.fill(box({0, 0, width, height}, radius), colors.edge);
    const Rect body = grown({0, 0, width, height}, -edge);
    d.fill(box(body, radius - edge),
           Brush::down(height - 16, height - edge, {colors.lip, mix(colors.lip, colors.edge, 0.35f)}));

    const Rect face{body.x, body.y, body.width, body.height - lip};
    const Path front = box(face, radius - edge);
    d.fill(front, Brush::down(face.y + 8, face.top() - 4, {colors.top, colors.bottom}));
    d.inside(front, [&] {
        // A light rim, stronger above.
        d.stroke(
            box(grown(face, -0.9f), radius - edge - 0.9f), 1.8f,
            Brush::down(
                face.y, face.top(),
                {{0, colors.shine}, {0.35f, faded(colors.shine, 0.5f)}, {1, faded(colors.shine, 0.22f)}}));
        // It ends at 3 + 3 + 20 = 26, within the upper margin of 28 that both kinds of button give
        // their slices. A taller shine needs a larger margin there.
        const Rect shine{face.x + 3.5f, face.y + 3, face.width - 7, 20};
        d.fill(box(shine, radius - edge - 3),
               Brush::down(shine.y, shine.top(), {rgb(0xFFFFFF, 0.5f), rgb(0xFFFFFF, 0.16f)}));
    });
}

void button(Sheet& sheet, const std::string& name, const theme::Steps& colors)
{
    // The shine ends within the upper part, so that it stays crisp on a high button.
    drawButton(sheet.addSlice(name, {60, 60}, {20, 28, 20, 20}), colors);
}

/// For two lines: a caption, and below it a price in a groove, whose middle is 29 above the lower edge.
void costButton(Sheet& sheet, const std::string& name, const theme::Steps& colors)
{
    Drawing& d = sheet.addSlice(name, {68, 80}, {28, 28, 28, 48});
    drawButton(d, colors);
    const Path groove = box({11, 36, 46, 30}, 12);
    // The same box as the groove but 1.5 lower, and drawn before it, so that just a thin light
    // line is left under the groove.
    d.fill(box({11, 37.5f, 46, 30}, 12), faded(colors.shine, 0.7f));
    d.fill(groove, mix(colors.lip, colors.edge, 0.55f));
    d.innerShadow(groove, colors.edge, 3, {0, 2});
}

/// A round button with a cream ring; the sign is drawn on its middle.
Drawing& roundButton(Sheet& sheet, const std::string& name, const theme::Steps& colors, Point& middle)
{
    constexpr float width = 56, radius = 27;
    Drawing& d = sheet.add(name, {width, 60});
    // Set for the caller, who may read it after this call. The lower edge then ends at 27.5 + 5 +
    // 27 = 59.5, which just fits the height of 60.
    middle = {width / 2, radius + 0.5f};
    d.fill(both(circle(middle + Point{0, 5}, radius), box({middle.x - radius, middle.y, 2 * radius, 5})),
           colors.edge);
    d.fill(circle(middle, radius), colors.edge);
    d.fill(circle(middle, radius - 2.5f), Brush::down(3, 2 * radius, {rgb(0xFFF6DA), rgb(0xE9C98C)}));
    const float face = radius - 5.2f;
    d.fill(circle(middle, face), Brush::down(middle.y - face, middle.y + face, {colors.top, colors.bottom}));
    d.innerShadow(circle(middle, face), faded(colors.edge, 0.5f), 3, {0, 1});
    d.inside(circle(middle, face - 1.5f), [&] {
        d.fill(
            [&](cairo_t* cr) {
                // An ellipse, made by scaling a unit circle. Cairo keeps a path apart from the
                // saved state, so the restore brings back the old scale for the fill while the
                // path stays squeezed.
                cairo_save(cr);
                cairo_translate(cr, middle.x, middle.y - face * 0.55);
                cairo_scale(cr, face * 0.86, face * 0.52);
                circle({0, 0}, 1)(cr);
                cairo_restore(cr);
            },
            Brush::down(middle.y - face, middle.y, {rgb(0xFFFFFF, 0.55f), rgb(0xFFFFFF, 0.1f)}));
    });
    return d;
}

void whiteSign(Drawing& d, const Path& sign, float width, Color edge)
{
    d.stroke(sign, width + 4.4f, edge);
    d.stroke(sign, width, Brush::down(15, 42, {rgb(0xFFFFFF), rgb(0xFFFFFF), rgb(0xF3E3D6)}));
}

void arrowButton(Sheet& sheet, const std::string& name, const theme::Steps& colors, Point way)
{
    Point at;
    Drawing& d = roundButton(sheet, name, colors, at);
    // Swapping x and y gives a direction across `way`, but just for one along an axis: {1, 0}
    // gives {0, 9}, while a diagonal {1, 1} would give a side along the arrow itself.
    const Point side{way.y * 9, way.x * 9};
    whiteSign(d, both(line({at + side, at + way * 9.5f, at - side}), line({at + way * 9, at - way * 10})),
              5.6f, colors.edge);
}

void drawButtons(Sheet& sheet)
{
    button(sheet, "common_btn_new_single_1.png", theme::green);
    button(sheet, "common_btn_new_single_2.png", theme::red);
    button(sheet, "common_btn_new_single_3.png", theme::golden);
    button(sheet, "common_btn_new_single_4.png", theme::blue);
    button(sheet, "common_btn_new_single_5.png", theme::grey);
    costButton(sheet, "common_btn_new_double_1.png", theme::golden);
    costButton(sheet, "common_btn_new_double_3.png", theme::green);
    button(sheet, "common_btn_new_double_2.png", theme::red); // cancels, and has no price

    Point at;
    Drawing& close = roundButton(sheet, "btn_close.png", theme::red, at);
    constexpr float arm = 7.6f;
    whiteSign(close,
              both(line({at + Point{-arm, -arm}, at + Point{arm, arm}}),
                   line({at + Point{-arm, arm}, at + Point{arm, -arm}})),
              6.2f, theme::red.edge);

    arrowButton(sheet, "btn_back.png", theme::blue, {-1, 0});
}

/// They move the whole city while it is edited.
void drawArrows(Sheet& sheet)
{
    // The order is part of the file names, counted from 1: up, right, left, down. The second one
    // gives `edit_city_btn_move_2.png` and `edit_city_btn_move_unable_2.png`.
    const Point ways[] = {{0, -1}, {1, 0}, {-1, 0}, {0, 1}};
    for (size_t i = 0; i < std::size(ways); ++i)
        for (const bool able : {true, false})
            arrowButton(sheet, concat("edit_city_btn_move_", able ? "" : "unable_", i + 1, ".png"),
                        able ? theme::green : theme::grey, ways[i]);
}

const Chapter buttons([](Book& book) {
    book.draw("common", drawButtons);
    book.draw("edit_city", drawArrows);
});

} // namespace

} // namespace qv
