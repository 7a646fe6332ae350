/*
 * Checks the tile formulas at known corners, then by a round trip through points of each tile.
 */
#include "client/runtime/values/tiles.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE("tiles lie where the city draws them")
{
    // With 49 tiles a side and a half height of 30.7, tile (0, 0) tops out at 98 * 30.7 = 3008.6.
    const struct {
        Tile tile;
        GridPoint top;
    } cases[] = {{{0, 0}, {0, 3008.6}}, {{48, 48}, {0, 61.4}}, {{48, 0}, {2947.2, 1535}}};
    for (const auto& [tile, top] : cases) {
        const GridPoint found = getTileXY(tile.i, tile.j);
        CHECK(dist(found.x, found.y, top.x, top.y) < 1e-9);
    }
    CHECK(getTileIndex(5, 12) == 1205);
}

TEST_CASE("every tile is found again, from its middle to just inside its corners, also beside the map")
{
    // The small margin keeps the points off the borders, where rounding could pick the neighbour.
    constexpr double across = tileWidthHalf - 1e-6, up = tileHeightHalf - 1e-6;
    int missed = 0;
    // From -1 to `tileNum` takes in a ring of tiles outside the map.
    for (int i = -1; i <= tileNum; ++i)
        for (int j = -1; j <= tileNum; ++j) {
            const GridPoint top = getTileXY(i, j);
            for (const GridPoint off : {GridPoint{0, 0}, {across, 0}, {-across, 0}, {0, up}, {0, -up}})
                missed += getTileIndexXY(top.x + off.x, top.y - tileHeightHalf + off.y) != Tile{i, j};
        }
    CHECK(missed == 0);
}
