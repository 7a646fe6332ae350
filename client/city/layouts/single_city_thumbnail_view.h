#pragma once

#include "client/city/layouts/layout_hand.h"
#include "client/city/map/land_plots.h"

namespace qv
{

class BuildItemView;
class MapViewport;
class SingleCityUIView;

/// The editor of one layout: a copy of the city's map that shows a LayoutHand and feeds it with gestures.
/// Its controls lie above it.
class SingleCityThumbnailView : public Node
{
public:
    /// `index`: 1 to 3.
    explicit SingleCityThumbnailView(int index);
    std::string_view className() const override { return "SingleCityThumbnailView"; }
    void onEnter() override;

    /// Whoever changes it calls show().
    LayoutHand& hand() { return hand_; }
    /// Makes map and controls what the hand holds.
    void show();

    // --- a finger that comes from the list; points are the screen's ----------------------------------------
    void addNewBuild(const MapId& id, Point at);
    void dragged(Point at);
    void dropped();

private:
    void listenToFingers();
    void listenToEvents();
    void loadSome();
    void tapped(Point at);
    LayoutHand::Pointed pointedAt(Point screen) const;

    BuildItemView& addView(const MapId& id);
    void showBuildings();
    void showLifted(BuildItemView& view, TileXY tile, bool isValid);
    void showPlaced(BuildItemView& view, TileXY tile);
    void showGhosts();
    void showPulse();

    LayoutHand hand_;
    MapViewport& viewport_;
    LandPlots plots_;
    SingleCityUIView* city_ui = nullptr;
    bool isCanTouch_ = false; // all buildings have their views

    std::map<MapId, BuildItemView*> views_;
    std::vector<BuildItemView*> ghosts_;
    MapId pulsing_;
    Point fingerOffset_; // on the map, from the finger to the middle of the tile that it carries
    double soundedAt_ = -1;
};

} // namespace qv
