/*
 * Holds one or more buildings in the air while they are dragged or turned as one. The constructor
 * lifts them, grab and dragTo or rotate move them, and each move shows anew whether they fit. It
 * ends with land, which leaves them where they are, or putBack, which returns them to their last
 * tiles. Pieces that disappear in between are left out.
 */
#include "client/city/map/lift.h"

#include "client/city/map/map_viewport.h"
#include "client/city/map/tile_moves.h"
#include "client/runtime/sound/sound_type.h"
#include "engine/engine.h"

#include <algorithm>

namespace qv
{

using namespace action;

namespace
{
constexpr double secondsBetweenSounds = 0.1;
constexpr double backSpeed = 3000; // on the map, in a second
constexpr int backTag = 41;

// Adding to the normal order keeps the pieces sorted among themselves, above all that stands.
void raise(BuildItemView& view) { view.setZ(MapBuildings::inTheAir + view.zOrder()); }

void comeDown(BuildItemView& view)
{
    view.stopFeedback();
    view.hideGrid();
    view.setZ(view.zOrder());
}
} // namespace

Lift::Lift(const MapBuildings& map, const std::vector<BuildItemView*>& pieces, BuildItemView& pivot)
    : map_(map), pieces_(pieces.begin(), pieces.end()), pivot_(&pivot)
{
    for (BuildItemView* piece : pieces) {
        // The piece may still be flying back from an earlier lift. Left running, that flight would
        // end in comeDown and lower it while it is held.
        piece->stopActionsByTag(backTag);
        MapBuildings::put(*piece, piece->tile());
        raise(*piece);
        piece->moveAction();
    }
}

std::vector<BuildItemView*> Lift::pieces() const
{
    std::vector<BuildItemView*> views;
    for (const Ref<BuildItemView>& piece : pieces_)
        if (piece)
            views.push_back(piece.get());
    return views;
}

bool Lift::hasMoved() const
{
    // A new building has no last tile, so it counts as moved wherever it hovers.
    return std::ranges::any_of(pieces(),
                               [](BuildItemView* piece) { return piece->tile() != piece->lastTile(); });
}

bool Lift::isValid() const
{
    // The pieces' own ids are left out of the check; otherwise a row moved by one tile would
    // collide with itself.
    std::vector<std::string> leaving;
    for (const BuildItemView* piece : pieces())
        leaving.push_back(piece->mapId().text());
    const Ground ground = map_.ground();
    return std::ranges::all_of(pieces(), [&](BuildItemView* piece) {
        return ground.checkBuildingArea(footprintOf(*piece), leaving);
    });
}

void Lift::showValidity()
{
    const bool valid = isValid();
    for (BuildItemView* piece : pieces())
        piece->setGrid(valid);
}

bool Lift::grab(Point screen)
{
    const std::vector<BuildItemView*> views = pieces();
    const auto hit = std::ranges::find_if(
        views, [&](BuildItemView* piece) { return MapBuildings::isHit(*piece, screen); });
    grabbed_ = hit == views.end() ? nullptr : *hit;
    if (!grabbed_)
        return false;
    // The distance from finger to tile is kept, so that the piece does not jump when the drag
    // begins.
    toTopTile_ = MapViewport::middleOf(grabbed_->tile()) - grabbed_->parent()->toLocal(screen);
    return true;
}

void Lift::dragTo(Point screen)
{
    if (!grabbed_)
        return;
    const int side = grabbed_->numTiles();
    const TileXY under = MapViewport::tileAt(grabbed_->parent()->toLocal(screen) + toTopTile_);
    // A step, not a place, so that all pieces can take it: from tile (10, 10) to (12, 9) it is (2,
    // -1).
    const TileXY by{withinReach(under.x, side) - grabbed_->tile().x,
                    withinReach(under.y, side) - grabbed_->tile().y};
    if (by == TileXY{})
        return;
    moveEach([by](TileXY tile) { return TileXY{tile.x + by.x, tile.y + by.y}; });
    if (theClock().now() - soundedAt_ >= secondsBetweenSounds) {
        soundedAt_ = theClock().now();
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec37);
    }
}

void Lift::rotate()
{
    // The pivot's tile is copied before the first move, as the pivot is itself among the pieces
    // that turn.
    if (pivot_)
        moveEach([around = pivot_->tile()](TileXY tile) { return turnedAround(around, tile); });
}

void Lift::moveEach(const std::function<TileXY(TileXY)>& to)
{
    for (BuildItemView* piece : pieces()) {
        MapBuildings::put(*piece, to(piece->tile()));
        raise(*piece);
    }
    // Checked once at the end, since halfway through some pieces would still stand on their old
    // tiles.
    showValidity();
}

void Lift::land()
{
    for (BuildItemView* piece : pieces())
        comeDown(*piece);
}

void Lift::putBack()
{
    for (BuildItemView* piece : pieces()) {
        // Without a last tile it never stood on the map, so there is nowhere to return to.
        if (!piece->lastTile()) {
            piece->remove();
            continue;
        }
        // The tile is right at once; only the picture flies. A way of 600 takes 0.2 seconds, and
        // no way at all needs no flight.
        piece->setTilePosition(*piece->lastTile());
        const Point home = MapBuildings::placeFor(*piece, piece->tile());
        const double seconds = piece->position().distance(home) / backSpeed;
        if (seconds == 0)
            comeDown(*piece);
        else
            piece->run(sequence(moveTo(seconds, home), call([piece] { comeDown(*piece); })), backTag);
    }
}

} // namespace qv
