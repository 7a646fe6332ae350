/*
 * Shows the city's ground as a map that scrolls and zooms, and converts between tiles and points
 * on it. A tile is turned into a point by the grid's projection plus gridOrigin, and back by the
 * reverse. The views are chosen by the player's level or the tutorial's step: moveMap() sets one
 * at once, antoMoveMap() glides to a point, and setGuideView() combines a sudden view with a slow
 * zoom.
 */
#include "client/city/map/map_viewport.h"

#include "base/text.h"
#include "client/guide/guide.h"
#include "client/player/game_user.h"
#include "client/runtime/values/constants.h"
#include "client/runtime/values/tiles.h"
#include "engine/draw/sprite.h"
#include "engine/scene/map_layer.h"

#include <algorithm>

namespace qv
{

namespace
{
constexpr Point gridOrigin{5000, 1030};
constexpr float nearest = 1;
constexpr float edgeMargin = 40; // of map that stays beyond the screen after a glide
// Where a player's own land lies in the middle, and nothing below the top bar.
constexpr Point aboveMiddle{0, 210}, meadow{0, 480};
constexpr int64_t leavesMeadow = 4; // level of the main city

// Some steps of the tutorial have a view of their own.
using GuideType::firstRun, GuideType::freed, GuideType::occupied;
constexpr float guideFar = 0.2f, guideNear = 0.5f;
constexpr double guideZoomSeconds = 0.8;
} // namespace

void MapViewport::addGround(Node& map, std::string_view nation)
{
    constexpr std::pair<const char*, Point> quarters[] = {
        {"under_left", {0, 0}},
        {"top_left", {0, mapSize.height / 2}},
        {"under_right", {mapSize.width / 2, 0}},
        {"top_right", {mapSize.width / 2, mapSize.height / 2}},
    };
    const std::string ending = nation == "elf" || nation == "orc" ? concat("_", nation, ".jpg") : ".jpg";
    for (const auto& [place, corner] : quarters) {
        Sprite& quarter = map.add(create<Sprite>(concat("commonbg/bg_", place, ending)));
        quarter.setAnchor(0, 0);
        quarter.setPosition(corner);
        // Each quarter has to fill 5006 by 2730, for which a picture of 2503 by 1365 is enough at
        // this scale.
        quarter.setScale(2);
        setMapLayer(quarter, MapLayer::Floor);
    }
}

MapViewport::MapViewport(Size size, std::string_view nation, float farthest) : ZoomView(size)
{
    setName("map");
    setPosition(area().center());
    setContentSize(mapSize);
    setBounces(false);
    makeMap(content());
    addGround(content(), nation);
    // The larger ratio keeps both directions covered. A screen of 1280 by 720 needs 0.128 and
    // 0.132, so there the default of 0.22 is the limit.
    const float covering = std::max(size.width / mapSize.width, size.height / mapSize.height);
    setZoomLimits(std::max(covering, farthest), nearest);
}

Point MapViewport::gridConverToBgMap(TileXY tile) { return gridOrigin + getTileXY(tile.x, tile.y).point(); }

Point MapViewport::middleOf(TileXY tile)
{
    return gridConverToBgMap(tile) - Point{0, static_cast<float>(tileHeightHalf)};
}

TileXY MapViewport::tileAt(Point onMap)
{
    const Point inGrid = onMap - gridOrigin;
    const Tile tile = getTileIndexXY(inGrid.x, inGrid.y);
    return {tile.i, tile.j};
}

Point MapViewport::placeFor(const Node& node, TileXY tile)
{
    // Brings the middle of the node's upper edge onto the tile's topmost corner, whatever the
    // anchor: at (0.5, 1) nothing is added, at (0.5, 0.5) the node goes down by half its height.
    const Point fromTop{(node.anchor().x - 0.5f) * node.width(), (node.anchor().y - 1) * node.height()};
    return gridConverToBgMap(tile) + fromTop;
}

void MapViewport::antoMoveMap(Point onMap, float right)
{
    const auto within = [this](float at, float screen, float map) {
        // At zoom 0.3 a width of 1280 gives (640 + 40) / 0.3 = 2267, so x stays between 2267 and
        // 7745. The cap at half the map keeps the lower bound from passing the upper one, which
        // std::clamp requires; the view is then centred.
        const float least = std::min((screen / 2 + edgeMargin) / zoom(), map / 2);
        return std::clamp(at, least, map - least);
    };
    lookAt(
        {within(onMap.x - right / zoom(), width(), mapSize.width), within(onMap.y, height(), mapSize.height)},
        glideSeconds);
}

Point MapViewport::guideMiddle(float atZoom) const
{
    // Half a screen in map units: a height of 720 at zoom 0.3 gives 1200.
    return content().area().center() + Point{0, height() / 2 / atZoom};
}

void MapViewport::moveMap(bool isEntering)
{
    const int64_t step = guideController().getStep();
    if (!guideController().isInGuide()) {
        const bool isYoung = shownPlayer().getMainCityBuildLevel() < leavesMeadow;
        lookAt(content().area().center() + (isYoung ? meadow : aboveMiddle), mezzoScale, 0);
    } else if (isEntering) {
        const bool isNear = step == freed || step == occupied;
        const float atZoom = step == firstRun ? guideFar : isNear ? guideNear : mezzoScale;
        lookAt(guideMiddle(atZoom), atZoom, 0);
    }
}

void MapViewport::setGuideView(bool animate)
{
    const int64_t step = guideController().getStep();
    if (step != firstRun && step != freed && step != occupied)
        return;
    moveMap(true);
    const Point aside{step == firstRun ? 0 : besideTheTutor / mezzoScale, 0}; // who then speaks of the city
    // The middle is read when the zoom begins, not now, so it starts from what the screen shows by
    // then.
    if (animate || step == occupied)
        after(step == firstRun ? 0 : 1,
              [this, aside] { lookAt(onMap(worldBox().center()) - aside, mezzoScale, guideZoomSeconds); });
}

} // namespace qv
