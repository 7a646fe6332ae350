/*
 * Paints two backgrounds, a red and a blue one, and adds them to the book. A lattice and faint
 * signs are laid on a light ground; the darkness towards the edges comes after them, so that it
 * dims the pattern as well.
 */
#include "art/palette.h"
#include "art/scenes/landscape.h"
#include "art/signs/glyph.h"

namespace qv
{

namespace
{

/// Behind a window that fills the screen: calm, so that what lies on it stands out.
void tapestry(Drawing& d, Color light, Color dark)
{
    const Rect all{0, 0, wholeScreen.width, wholeScreen.height};
    constexpr float step = 160;
    d.fill(box(all), light);
    // A line moves sideways by the full height, so they start that far outside. The extra 60 makes
    // the start, -960, a multiple of step.
    for (float x = -all.height - 60; x < all.width + all.height; x += step)
        for (const float lean : {-1.0f, 1.0f})
            d.stroke(line({{x, 0}, {x + lean * all.height, all.height}}), 3, faded(dark, 0.25f));
    // Rows are 80 apart and shifted by 80 in turn, which puts each sign in the middle of a
    // diamond, such as (160, 80).
    for (int row = 0; static_cast<float>(row - 1) * step / 2 < all.height; ++row)
        for (float x = row % 2 ? 0 : step / 2; x < all.width + step; x += step)
            d.fill(glyph(row % 2 ? "trefoil-lily" : "crown",
                         {x - 24, static_cast<float>(row) * step / 2 - 24, 48, 48}),
                   rgb(0xFFF0C8, 0.09f));
    d.fill(box(all),
           Brush::round({all.width / 2, all.height * 0.42f}, 900,
                        {{0, faded(dark, 0)}, {0.45f, faded(dark, 0.3f)}, {1, faded(dark, 0.92f)}}));
    reduceColors(d);
}

const Chapter tapestries([](Book& book) {
    book.add("commonbg/hero_bg.png",
             {wholeScreen, [](Drawing& d) { tapestry(d, rgb(0x9A3340), rgb(0x2E0C1A)); }});
    book.add("commonbg/hero_bg_2.png",
             {wholeScreen, [](Drawing& d) { tapestry(d, rgb(0x33609E), rgb(0x0E1836)); }});
});

} // namespace

} // namespace qv
