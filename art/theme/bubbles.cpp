/*
 * Draws bubbles with a tip, progress bars and round signs, and names them for the sheets
 * `build_common` and `common`. Shapes are laid from back to front, a dark edge first and smaller
 * ones over it, so the order of the fills is what leaves a border visible. The `Chapter` object is
 * built with a lambda that hands a `Book` the names, sizes and drawing functions. It also uses
 * `bubble`, defined last and outside the unnamed namespace because the header offers it to others.
 */
#include "art/theme/bubbles.h"

#include "art/book.h"
#include "art/lettering.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

// The map is mostly seen at a third of its size, so what stands on it is large.

/// For a few words; its tip is below its middle.
void speech(Sheet& sheet, const std::string& name, float width)
{
    // The lower margin of 52 keeps the tip and the lower corners together: 116 - 52 = 64, just
    // where corners of radius 28 begin on a body 92 high.
    constexpr float height = 116, body = 92;
    Drawing& d = sheet.addSlice(name, {width, height}, {32, 32, 32, 52});
    const Point tip{width / 2, height - 2};
    // The outline, drawn in by `in`. The point rises 1.4 times as far, since slanted edges that
    // meet need more to keep a border of like width. At 5.2 the body ends at 86.8 and the tip's
    // base lies at 86, so they still join.
    const auto shape = [&](float in) {
        return both(
            box(grown({0, 0, width, body}, -in), 28 - in),
            polygon({tip + Point{-22 + in, -28}, tip + Point{22 - in, -28}, tip + Point{0, -in * 1.4f}}));
    };
    d.fill(shape(0), theme::woodEdge);
    d.fill(shape(5.2f), Brush::down(28, body - 8, {rgb(0xFFFCF0), rgb(0xF3E2BC)}));
}

// Centred in the bar, the filling starts 12 from its border and the groove starts at 10, so 2 of
// the groove stay visible around it.
constexpr Rect wholeBar{0, 0, 268, 58}, barFilling{0, 0, 244, 34};

/// The progress of a building; `com_build_bar` and its kin lie in the middle of it.
void progressBar(Drawing& d)
{
    d.fill(box(wholeBar, 29), theme::woodEdge);
    d.fill(box(grown(wholeBar, -4), 25), Brush::down(4, 54, {theme::wood[0], theme::wood[2]}));
    const Path groove = box(grown(wholeBar, -10), 19);
    d.fill(groove, rgb(0x2A1710));
    d.innerShadow(groove, rgb(0x0B0508, 0.8f), 9, {0, 5});
}

void progress(Drawing& d, const theme::Steps& colors)
{
    const Path shape = box(barFilling, 17);
    d.fill(shape, Brush::down(0, barFilling.height, {colors.top, colors.bottom}));
    d.inside(shape, [&] { d.fill(box({8, 4, 228, 12}, 6), rgb(0xFFFFFF, 0.45f)); });
}

/// A round button with a white sign; `zoom` times as large as 72 x 74.
void roundSign(Drawing& d, float zoom, const theme::Steps& colors, const Path& sign, float width)
{
    const Point middle = Point{36, 34} * zoom;
    d.fill(both(circle(middle, 33 * zoom), circle(middle + Point{0, 5 * zoom}, 33 * zoom)), colors.edge);
    d.fill(circle(middle, 30 * zoom), Brush::down(4 * zoom, 64 * zoom, {rgb(0xFFF6DA), rgb(0xE9C98C)}));
    const Path face = circle(middle, 25.5f * zoom);
    d.fill(face, Brush::down(9 * zoom, 60 * zoom, {colors.top, colors.bottom}));
    d.innerShadow(face, faded(colors.shine, 0.9f), 4 * zoom, {0, 3 * zoom});
    // `zoom` widens the dark outline, but `sign` and `width` must come in final size: at 2, a
    // white line of 15 lies on a dark one of 25, which leaves 5 on either side.
    d.stroke(sign, width + 5 * zoom, colors.edge);
    d.stroke(sign, width, rgb(0xFFFFFF));
}

const Chapter bubbles([](Book& book) {
    const std::string sheet = "build_common";
    book.add(sheet, "qipao_big.png", {{120, 132}, [](Drawing& d) { bubble(d, {60, 57}, 54, false); }});
    book.add(sheet, "qipao_big_red.png", {{120, 132}, [](Drawing& d) { bubble(d, {60, 57}, 54, true); }});
    book.draw(sheet, [](Sheet& all) {
        speech(all, "common_qipao_state.png", 180);
        speech(all, "common_qipao_state_big.png", 360);
    });
    book.add(sheet, "com_build_laodingbar_bg.png", {{wholeBar.width, wholeBar.height}, progressBar});
    const std::pair<const char*, const theme::Steps*> bars[] = {{"com_build_bar.png", &theme::golden},
                                                                {"com_build_bar_1.png", &theme::red},
                                                                {"com_build_bar_2.png", &theme::green}};
    for (const auto& [name, colors] : bars)
        book.add(sheet, name, {{barFilling.width, barFilling.height}, [colors = colors](Drawing& d) {
                                   // The pointer is copied into the lambda. It leads to a constant
                                   // of the theme, so it still holds once the loop and its array
                                   // are gone.
                                   progress(d, *colors);
                               }});
    book.add(sheet, "build_sure.png",
             {{144, 148}, [](Drawing& d) {
                  roundSign(d, 2, theme::green, line({{48, 70}, {66, 88}, {98, 48}}), 15);
              }});
    book.add(
        sheet, "build_cancel.png",
        {{144, 148}, [](Drawing& d) {
             roundSign(d, 2, theme::red, both(line({{52, 48}, {92, 88}}), line({{92, 48}, {52, 88}})), 15);
         }});
    book.add("common", "commom_btn_help.png", {{72, 74}, [](Drawing& d) {
                                                   const Lettering mark("?", "Quorvale Display", 46);
                                                   const Path path = mark.centred({36, 50});
                                                   roundSign(d, 1, theme::blue, path, 1.5f);
                                                   // `roundSign` strokes just the outline of the mark;
                                                   // this makes it solid and covers the dark that fell
                                                   // inside.
                                                   d.fill(path, rgb(0xFFFFFF));
                                               }});
});

} // namespace

void bubble(Drawing& d, Point middle, float radius, bool warns)
{
    const auto shape = [&](float in) {
        // The tail's base must lie within the circle, or a gap would show: at 0.78 of the radius
        // the circle still reaches 0.63 to either side, the tail 0.39.
        const float half = radius * 0.39f - in, base = radius * 0.78f;
        return both(circle(middle, radius - in),
                    polygon({middle + Point{-half, base}, middle + Point{half, base},
                             middle + Point{0, radius * 1.33f - in * 1.7f}}));
    };
    d.shadow(shape(0), rgb(0x140810, 0.5f), 6, {0, 2});
    d.fill(shape(0), theme::woodEdge);
    d.fill(shape(radius * 0.085f), warns ? theme::red.top : rgb(0xFFF3D2));
    const Path inner = circle(middle, radius * 0.82f);
    d.fill(inner, Brush::down(middle.y - radius, middle.y + radius,
                              {rgb(warns ? 0xFFD9CC : 0xFFFBEC), rgb(warns ? 0xF08F7C : 0xF2DDB0)}));
    d.innerShadow(inner, rgb(0x8A5A28, 0.4f), radius / 6, {0, radius / 18});
}

} // namespace qv
