#pragma once

#include "base/geometry.h"

namespace qv
{

// The country around the land that players build on: where water, roads, woods and fields are. Places are
// tiles, counted from the upper corner of that land, x to the lower right, y to the lower left.

constexpr float landTiles = 48; // along each side

/// Tiles from the land; below 0 on it.
float outside(Point place);
/// Tiles from the shore; below 0 where it is dry.
float depthAt(Point place);
float riverMiddle(float x);
/// How many tiles a place is within a road or a square.
float roadAt(Point place);
/// The road over the river wanders a little; where it is there.
float bridgeRoad(float y);

enum class Crop { Wheat, Cabbages };
struct Field {
    float inside = -9; // tiles from its edge
    Crop crop = Crop::Wheat;
};
/// The nearest one.
Field fieldAt(Point place);

/// Where barns stand.
constexpr Point farms[] = {{21, 75}, {-12, 30}, {24, -15.5f}};

/// How thick the wood is, from 0 to 1.
float woodAt(Point place);

} // namespace qv
