#pragma once

#include "base/geometry.h"
#include "client/runtime/values/constants.h"

#include <cmath>

/// Between the tiles of the city and points in the node of its grid. Nothing is clamped: a point beside the
/// map has a tile below 0 or from `tileNum` up.
namespace qv
{

/// More exact than a Point, so that the way back finds the same tile.
struct GridPoint {
    double x = 0, y = 0;

    Point point() const { return {static_cast<float>(x), static_cast<float>(y)}; }
};

// --- as buildings stand: (0, 0) is the lowest corner of the map ------------------------------------------
constexpr double getScreenX(double x, double y) { return (x - y * (ratio - 1)) * tileWidthHalf; }
constexpr double getScreenY(double x, double y) { return (y + x * (ratio - 1)) * tileHeightHalf; }
/// What a building keeps as its `map_pos`.
constexpr int getTileIndex(int x, int y) { return y * transNum + x; }

// --- mirrored, as touches are looked up: (0, 0) is the topmost tile --------------------------------------
struct Tile {
    int i = 0, j = 0;

    bool operator==(const Tile&) const = default;
};

/// The top corner, which lies on the border. The tile's middle is `tileHeightHalf` below it.
constexpr GridPoint getTileXY(double i, double j)
{
    return {getScreenX(tileNum - j, tileNum - i), getScreenY(tileNum - j, tileNum - i)};
}
inline int getTileIndexX(double x, double y)
{
    return static_cast<int>(std::floor(tileNum - (ratio * y - x) / tileWidth));
}
inline int getTileIndexY(double x, double y) { return getTileIndexX(-x, y); }
inline Tile getTileIndexXY(double x, double y) { return {getTileIndexX(x, y), getTileIndexY(x, y)}; }

inline double dist(double x1, double y1, double x2, double y2) { return std::hypot(x2 - x1, y2 - y1); }

} // namespace qv
