/*
 * Paints round badges that differ in their sign and palette. The chapter at the end pairs a sign
 * function with a set of colour steps, and `badge` wraps the two in a recipe that paints the disc
 * first and the sign over it. A new sign needs only the same signature and a shape that fits a 64
 * by 64 field around {32, 31}.
 */
#include "art/book.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

constexpr Size size{64, 64};

/// A glossy disc with a white sign on it.
Recipe badge(const theme::Steps& steps, void (*sign)(Drawing&, Color))
{
    // Both captures are copies, so the recipe does not depend on the arguments of `badge` staying
    // alive.
    return {size, [steps, sign](Drawing& d) {
                const Point middle{32, 31};
                d.shadow(circle(middle, 28), rgb(0x1E0D07, 0.45f), 3, {0, 2});
                // Radius 29 under a face of 26.5 leaves a rim of 2.5 in the edge colour.
                d.fill(circle(middle, 29), steps.edge);
                d.fill(circle(middle, 26.5f), Brush::down(4, 58, {steps.shine, steps.top, steps.bottom}));
                // The sign gets a drawing of its own at the same scale, because the silhouette
                // beneath it is made from its finished shape.
                Drawing shape(size, d.scale());
                sign(shape, rgb(0xFFFFFF));
                d.silhouette(shape, 1.6f, steps.lip, {0, 0.6f});
                d.draw(shape);
            }};
}

void notes(Drawing& d, Color color)
{
    d.fill(both(circle({22, 42}, 5.5f), circle({39, 38}, 5.5f)), color);
    d.stroke(line({{26, 42}, {26, 19}, {43, 15}, {43, 38}}), 3.2f, color);
    d.fill(polygon({{26, 19}, {43, 15}, {43, 22}, {26, 26}}), color);
}

void speaker(Drawing& d, Color color)
{
    d.fill(polygon({{14, 25}, {22, 25}, {32, 16}, {32, 46}, {22, 37}, {14, 37}}), color);
    d.stroke(line({{37, 25}, {39, 28.5f}, {39, 33.5f}, {37, 37}}), 3, color);
    d.stroke(line({{43, 20}, {46, 25}, {47, 31}, {46, 37}, {43, 42}}), 3, color);
}

void hit(Drawing& d, Color color)
{
    d.fill(polygon({{32, 11},
                    {36, 22},
                    {47, 17},
                    {42, 28},
                    {52, 33},
                    {41, 36},
                    {44, 48},
                    {34, 41},
                    {27, 50},
                    {25, 39},
                    {13, 40},
                    {21, 31},
                    {14, 21},
                    {26, 22}}),
           color);
}

void chevrons(Drawing& d, Color color)
{
    // Tips at 17 and 31 lie 14 apart, so strokes 6 wide leave a gap between the chevrons.
    for (const float top : {17.0f, 31.0f})
        d.stroke(line({{20, top + 11}, {32, top}, {44, top + 11}}), 6, color);
}

void globe(Drawing& d, Color color)
{
    d.stroke(both(circle({32, 31}, 17), line({{15, 31}, {49, 31}})), 2.8f, color);
    for (const float side : {-1.0f, 1.0f})
        d.stroke(line({{32, 14}, {32 + 6 * side, 21}, {32 + 8 * side, 31}, {32 + 6 * side, 41}, {32, 48}}),
                 2.8f, color);
}

const Chapter settings([](Book& book) {
    book.add("setting", "setting_music.png", badge(theme::blue, notes));
    book.add("setting", "setting_sound.png", badge(theme::blue, speaker));
    book.add("setting", "setting_damage.png", badge(theme::red, hit));
    book.add("setting", "setting_level.png", badge(theme::golden, chevrons));
    book.add("setting", "setting_language.png", badge(theme::green, globe));
});

} // namespace

} // namespace qv
