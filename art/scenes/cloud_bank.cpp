// What closes over the screen while the server looks for an opponent.

#include "art/noise.h"
#include "art/scenes/landscape.h"

namespace qv
{

namespace
{

/// Solid on the left, billowing on the right; rows of clouds from far above to the front.
void cloudBank(Drawing& d)
{
    Land land = landOf(Nation::Human);
    const Size size = d.size();
    land.sun = {0.8f * size.width, -2 * size.height};
    const float solid = 0.52f * size.width;
    d.fill(
        box({0, 0, solid, size.height}),
        Brush::along({0, 0}, {solid, 0}, {{0, rgb(0xD9E2F6)}, {0.8f, rgb(0xD9E2F6)}, {1, rgb(0xD9E2F6, 0)}}));
    constexpr int rows = 9, columns = 5;
    for (int row = 0; row < rows; ++row) {
        // Whatever lies behind is bluer.
        cairo_set_operator(d.cairo(), CAIRO_OPERATOR_ATOP);
        d.fill(box({0, 0, size.width, size.height}), rgb(0x8FB2EC, 0.09f));
        cairo_set_operator(d.cairo(), CAIRO_OPERATOR_OVER);
        for (int column = 0; column < columns; ++column) {
            const float chance = hashed(row, column, 7);
            const float x = (static_cast<float>(column) + 0.5f * static_cast<float>(row % 2)) / columns;
            const Point at{(0.7f * x + 0.05f * chance) * size.width,
                           (static_cast<float>(row) + 0.3f + 0.4f * hashed(row, column, 8)) / (rows - 2) *
                               size.height};
            cloud(d, land, at, (0.19f + 0.08f * chance) * size.width, 60 + 7 * row + column, 1);
        }
    }
}

const Chapter chapter([](Book& book) { book.add("commonbg/seek_loading.png", {{800, 585}, cloudBank}); });

} // namespace

} // namespace qv
