/*
 * Renders the tallest pictures at a small scale and checks that no fully opaque pixel lies in
 * their top row, which would mean that the building goes on beyond the edge.
 */
#include "art/book.h"

#include <doctest/doctest.h>

#include <algorithm>

using namespace qv;

TEST_CASE("buildings whose layers need a fixed height are not cut off at the top")
{
    const Book book = wholeBook();
    const Cache none("");
    int seen = 0;
    for (const auto& [sheet, plan] : book.sheets()) {
        const bool highest =
            sheet.ends_with("17_5.png") || sheet.ends_with("_hero_5.png") || sheet.ends_with("29_2.png");
        if (!sheet.starts_with("build_") || !highest)
            continue;
        ++seen;
        const Drawing picture = book.recipe(sheet, sheet).make(0.2f, true, none).drawing;
        const uint32_t* top = picture.row(0);
        CAPTURE(sheet);
        CHECK(
            std::none_of(top, top + picture.pixelWidth(), [](uint32_t pixel) { return pixel >> 24 == 255; }));
    }
    // Three endings for each of three nations. Without this count, renamed sheets would match
    // nothing and the test would still pass.
    CHECK(seen == 9);
}
