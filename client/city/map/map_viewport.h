#pragma once

#include "client/player/build_item_model.h"
#include "engine/ui/zoom_view.h"

namespace qv
{

/// The ground of a city, as large as the screen shows of it: scrolls, zooms, and knows where each tile lies.
/// What stands on it goes into content(), whose coordinates are called "on the map".
class MapViewport : public ZoomView
{
public:
    static constexpr float mezzoScale = 0.3f; // of the first view
    static constexpr Size mapSize{10012, 5460};
    /// The pictures of a city's land and buildings.
    static constexpr const char* sheets[] = {"common", "build_common", "build_floor", "build_exland"};
    static constexpr float besideTheTutor = 200; // right of the middle, where neither she nor her words are
    static constexpr double glideSeconds = 0.3;  // see antoMoveMap()

    /// `farthest`: the least zoom, where the map still covers the screen.
    explicit MapViewport(Size size, std::string_view nation, float farthest = 0.22f);
    /// The pictures of a nation's ground, for a node of the map's size. See Identity::faction().
    static void addGround(Node& map, std::string_view nation);

    /// The topmost corner of a tile.
    static Point gridConverToBgMap(TileXY tile);
    static Point middleOf(TileXY tile);
    static TileXY tileAt(Point onMap);
    /// Puts a node that is as large as its floor on the floor whose topmost tile that is.
    static Point placeFor(const Node& node, TileXY tile);

    Point onMap(Point screen) const { return content().toLocal(screen); }
    /// Below the middle of the screen, or so far right of it.
    TileXY middleTile(float right = 0) const { return tileAt(onMap(worldBox().center() + Point{right, 0})); }

    /// Glides until the point is in the middle of the screen, or so far to the right of that.
    void antoMoveMap(Point onMap, float right = 0);
    /// The first view. The tutorial has views of its own, and keeps the one that it has after a battle.
    void moveMap(bool isEntering);
    void setGuideView(bool animate);

private:
    /// The tutorial's: half a screen further up than the first one.
    Point guideMiddle(float atZoom) const;
};

} // namespace qv
