#include "art/book.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

constexpr float edge = 1.5f, rim = 3.5f; // where the golden line begins and ends, from outside
constexpr Color line = rgb(0xF0B94E), night = rgb(0x33202A), ember = rgb(0x7A1A18);

/// Its shadow takes 12 on each side. The face is of one colour, so that an arrow joins it anywhere.
void bubble(Drawing& d, Color face)
{
    const auto shape = [](float in) { return box(grown({12, 12, 48, 48}, -in), 14 - in); };
    d.shadow(shape(0), rgb(0x140810, 0.5f), 7, {0, 3});
    d.fill(shape(0), theme::woodEdge);
    d.fill(shape(edge), line);
    d.fill(shape(rim), face);
}

/// A square of 40 whose middle lies on the bubble's edge; there it opens the golden line. `way`: where it
/// points.
void arrow(Drawing& d, Color face, Point way)
{
    const Point middle{20, 20}, across{way.y, way.x};
    const auto shape = [&](float in, float depth) {
        const float tip = 16 - in * 1.5f, half = (tip + depth) * 0.85f;
        const Point base = middle - way * depth;
        return polygon({base - across * half, middle + way * tip, base + across * half});
    };
    d.fill(shape(0, 0.5f), theme::woodEdge);
    d.fill(shape(edge, edge + 1), line);
    d.fill(shape(rim, rim + 2), face);
}

const Chapter tips([](Book& book) {
    book.draw("common", [](Sheet& sheet) {
        constexpr Insets corners{30, 30, 30, 30};
        bubble(sheet.addSlice("tip_bubble.png", {72, 72}, corners), night);
        bubble(sheet.addSlice("tip_bubble_red.png", {72, 72}, corners), ember);
        arrow(sheet.add("tip_arrow_down.png", {40, 40}), night, {0, 1});
        arrow(sheet.add("tip_arrow_down_red.png", {40, 40}), ember, {0, 1});
        arrow(sheet.add("tip_arrow_up.png", {40, 40}), night, {0, -1});
        arrow(sheet.add("tip_arrow_left.png", {40, 40}), night, {-1, 0});
        arrow(sheet.add("tip_arrow_right.png", {40, 40}), night, {1, 0});
    });
});

} // namespace

} // namespace qv
