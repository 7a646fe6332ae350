/*
 * Keeps map marks and layers as data attached to nodes, and finds a node's map and layer by
 * walking up through its parents.
 */
#include "engine/scene/map_layer.h"

#include "engine/scene/node.h"

#include <optional>

namespace qv
{

namespace
{

struct MapMark {
};

} // namespace

void makeMap(Node& node) { node.data<MapMark>(); }

bool isMap(const Node& node) { return node.hasData<MapMark>(); }

void setMapLayer(Node& node, MapLayer layer) { node.data<MapLayer>() = layer; }

PlaceOnMap placeOnMap(Node& node)
{
    if (isMap(node))
        return {&node, MapLayer::Floor};
    std::optional<MapLayer> layer;
    for (Node* at = &node; at; at = at->parent()) {
        if (isMap(*at))
            return {at, layer.value_or(MapLayer::Standing)};
        // The first layer met on the way up wins, so a node's own goes before its ancestors'.
        if (!layer && at->hasData<MapLayer>())
            layer = at->data<MapLayer>();
    }
    return {};
}

} // namespace qv
