#pragma once

#include <algorithm>
#include <cstdint>

namespace qv
{

class Node;

/// On a map all floors lie below all that stands, and all marks (bars, bubbles, plates) above it, wherever in
/// the tree they hang. Within a layer the order is that of the tree. Touches go by the same order.
enum class MapLayer : uint8_t { Floor, Standing, Mark };

/// For the node that holds a large world and is moved and scaled as a whole, such as the content of a
/// ZoomView. Its picture is kept, and only what changed is painted anew; nobody has to report a change. It
/// hides all behind it, as far as it is clipped, and is black where nothing lies.
void makeMap(Node& node);
bool isMap(const Node& node);

/// For a node on a map and all in it, unless that has a layer of its own. Without one a node stands.
void setMapLayer(Node& node, MapLayer layer);

struct PlaceOnMap {
    const Node* map = nullptr; // none: it is on no map
    MapLayer layer = MapLayer::Standing;
};
PlaceOnMap placeOnMap(Node& node);

/// Brings what is in the order of the tree, back to front, into the order in which it is seen.
template <class Iterator, class NodeOf>
void sortByMapLayer(Iterator first, Iterator last, NodeOf nodeOf)
{
    const auto placeOf = [&](const auto& item) { return placeOnMap(nodeOf(item)); };
    while (first != last) {
        const Node* map = placeOf(*first).map;
        const Iterator end =
            std::find_if(first, last, [&](const auto& item) { return placeOf(item).map != map; });
        if (map)
            for (const MapLayer layer : {MapLayer::Floor, MapLayer::Standing})
                first = std::stable_partition(first, end,
                                              [&](const auto& item) { return placeOf(item).layer == layer; });
        first = end;
    }
}

} // namespace qv
