#pragma once

#include "client/city/map/map_buildings.h"

namespace qv
{

/// Buildings in the air: a new one, one that is being moved, or a row of walls. They follow the finger tile
/// by tile, and their floors tell whether they could come down there. It changes no record.
class Lift
{
public:
    /// A row turns around `pivot`, which is one of the pieces.
    Lift(const MapBuildings& map, const std::vector<BuildItemView*>& pieces, BuildItemView& pivot);

    /// Those that are still on the map.
    std::vector<BuildItemView*> pieces() const;
    bool isNew() const { return pivot_ && pivot_->isNewBuilding(); }
    bool isRow() const { return pieces_.size() > 1; }
    bool hasMoved() const;
    bool isValid() const;
    void showValidity();

    /// Whether a piece is at that point of the screen; then drags count from there.
    bool grab(Point screen);
    void dragTo(Point screen);
    /// A quarter turn.
    void rotate();

    /// They come down where they are.
    void land();
    /// They go back to where they stood; a new one goes away.
    void putBack();

private:
    void moveEach(const std::function<TileXY(TileXY)>& to);

    const MapBuildings& map_;
    std::vector<Ref<BuildItemView>> pieces_;
    Ref<BuildItemView> pivot_;
    Ref<BuildItemView> grabbed_;
    Point toTopTile_; // from the finger to the middle of the topmost tile of what it holds
    double soundedAt_ = -1;
};

} // namespace qv
