#pragma once

#include "client/city/map/lift.h"

#include <optional>

namespace qv
{

namespace RpcCode
{
struct MapChanges;
}

/// What the player has in hand on a map: the selected building, or a lift. What he puts down goes to the
/// server; whatever that answers, the map ends up showing the record.
class MapEditing : public Lifetime
{
public:
    MapEditing(MapViewport& viewport, MapBuildings& buildings) : viewport_(viewport), buildings_(buildings) {}

    BuildItemView* selected() const { return clickBuild_.get(); }
    bool isHandEmpty() const { return !clickBuild_ && !lift_; }
    /// In place of whatever he had in hand.
    void select(BuildItemView& view);
    void cancelBuildClick();
    /// Lets the map follow the record, as soon as no save is on its way.
    void follow();

    // --- a finger; see MapGestures -------------------------------------------------------------------------
    bool grabs(Point screen);
    bool held(Point screen);
    void dragged(Point screen);
    void dropped();
    /// Whether what is lifted has used the tap up.
    bool tapped();

    // --- a new building ------------------------------------------------------------------------------------
    /// `place`: where it is offered; without one near the middle of the screen.
    bool createNewBuild(int64_t buildingId, std::optional<Footprint> place = {});
    void buildConfirm();
    /// Ends any lift.
    void buildCancel();

    // --- a row of walls ------------------------------------------------------------------------------------
    /// Empty for a wall that stands alone.
    std::vector<BuildItemView*> rowThrough(const BuildItemView& wall) const;
    void selectRowBuild(BuildItemView& wall);
    /// Of the row that is lifted; empty without one.
    std::vector<MapId> row() const;
    void rowBuildRotate();

    void sell(std::vector<MapId> ids);

private:
    void tellOfMove();
    void showSigns();
    void lift(BuildItemView& view);
    void saveMoves();
    /// Offers what he lacks for it.
    bool canPay(const BuildRow& row);
    /// What is lifted waits on the ground for the answer.
    void rpcSaveMap(const RpcCode::MapChanges& changes);
    void built(const MapId& id);

    MapViewport& viewport_;
    MapBuildings& buildings_;
    Ref<BuildItemView> clickBuild_;
    std::optional<Lift> lift_;
    Footprint lastBuilt_;
    Point pressedAt_;
    int savesOnTheirWay_ = 0;
};

} // namespace qv
