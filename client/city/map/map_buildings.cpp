/*
 * Keeps a view for what a record has on its map, and a list of those views by map id. `follow()`
 * is the main road: it enters plots that are being cleared into the record, drops views whose
 * model the record no longer holds, puts the others on their tiles, and then lets `show()` make
 * what has no view yet. Tiles come from the record through `tileOf()`, which `ground()` asks too,
 * so the picture and the taken tiles agree. A view in the air lies at z 10000 or above and is not
 * moved by this.
 */
#include "client/city/map/map_buildings.h"

#include "client/city/map/map_viewport.h"
#include "client/player/game_user.h"
#include "client/runtime/session/session.h"
#include "client/tables/item_ids.h"

#include <algorithm>

namespace qv
{

namespace
{
bool isPlot(const BuildItemModel& model) { return model.getBid() == LandBuildId; }

/// A chest that the server has dropped, or whose opening is over, has nothing left to show. Visitors see
/// none: they could not open it.
bool isWorthShowing(const GameUser& owner, const BuildItemModel& model)
{
    // A start time alone does not mean that it is over, since a chest that is still being opened
    // has one too. One that nobody has begun to open has 0 here and stays.
    const bool hasOpened = model.getBuildStartTime() > 0 && !model.isBusy();
    return !model.isBox() ||
           (owner.isMine() && owner.getMapBoxList().contains(model.treasureId) && !hasOpened);
}
} // namespace

Footprint footprintOf(const BuildItemView& view)
{
    return {view.tile().x, view.tile().y, view.numTiles(), view.numTiles()};
}

MapBuildings::MapBuildings(MapViewport& map, std::string uid, std::function<void(BuildItemView&)> onMade)
    : map_(map), uid_(std::move(uid)), onMade_(std::move(onMade))
{
}

GameUser& MapBuildings::owner() const
{
    const std::shared_ptr<GameUser> player = playerOf(uid_);
    return player ? *player : session().get<GameUser>();
}

BuildItemView* MapBuildings::find(const MapId& id) const { return record::entryOr(views_, id).get(); }

std::vector<BuildItemView*> MapBuildings::all() const
{
    std::vector<BuildItemView*> views;
    for (const auto& [id, view] : views_)
        if (view)
            views.push_back(view.get());
    return views;
}

bool MapBuildings::isHit(const BuildItemView& view, Point screen)
{
    const Point local = view.toLocal(screen);
    return view.inDiamondPoints(local) || view.getClickedEnable(local);
}

BuildItemView* MapBuildings::at(Point screen) const { return buildingAt(all(), screen); }

BuildItemView* buildingAt(std::vector<BuildItemView*> views, Point screen)
{
    // The sort is stable, so views of equal z keep the order in which they came in, which is by
    // map id for `at()`.
    std::ranges::stable_sort(views, std::greater(), &Node::z);
    // Pictures of all views are tried before the first floor. If a view at z 50 has only its floor
    // under the finger and one at z 40 has its picture there, the one at 40 is returned.
    for (const auto hits : {&BuildItemView::getClickedEnable, &BuildItemView::inDiamondPoints})
        for (BuildItemView* view : views)
            if ((view->*hits)(view->toLocal(screen)))
                return view;
    return nullptr;
}

TileXY MapBuildings::tileOf(const BuildItemModel& model) const
{
    // A plot has no entry in a layout. Its tile follows from `landId`, which
    // `addPlotsBeingCleared()` writes into the row.
    if (isPlot(model)) {
        const Footprint plot = plotFootprint(model.landId);
        return {plot.x, plot.y};
    }
    // The model looks into the layout of the city that is seen, which is another one below a visit.
    const bool hasFixedPlace = model.isBox() || model.isBuildTypeSociaty() || model.isBuildType("occuWorld");
    return hasFixedPlace ? model.getTileXY()
                         : owner().getBuildingsCsysByBid(model.mapId()).value_or(TileXY{});
}

Ground MapBuildings::ground() const
{
    // Chests are left out, so they take no tile here. Plots that are being cleared do, because
    // they are among the buildings of the record.
    Ground ground(owner().getLandList());
    for (const auto& [id, model] : owner().buildings)
        if (const TileXY tile = tileOf(*model); !model->isBox())
            ground.put(id.text(), {tile.x, tile.y, model->getNumTileX(), model->getNumTileY()});
    return ground;
}

Point MapBuildings::placeFor(const BuildItemView& view, TileXY tile)
{
    return MapViewport::placeFor(view, tile) + view.getBuildDiff();
}

void MapBuildings::put(BuildItemView& view, TileXY tile)
{
    // Tile and position change together: `footprintOf()` reads the tile, and the screen shows the
    // position.
    view.setTilePosition(tile);
    view.setPosition(placeFor(view, tile));
}

void MapBuildings::show(const MapId& id)
{
    const auto model = owner().getBuildByBid(id);
    // An id that already has a view is passed over, which is why `follow()` can call this for each
    // id of the record.
    if (!model || find(id) || !isWorthShowing(owner(), *model))
        return;
    auto view = create<BuildItemView>(model, uid_);
    view->setName(id.text());
    put(*view, tileOf(*model));
    view->moveOver();
    // The view is not in `views_` yet, so `find()` does not return it during this call. Its z is
    // read afterwards, and the pointer is stored before the view is moved into the content.
    onMade_(*view);
    const int z = view->zOrder();
    views_[id] = view.get();
    map_.content().add(std::move(view), z);
}

void MapBuildings::addPlotsBeingCleared()
{
    GameUser& player = owner();
    for (const int64_t plot : player.getLandingList()) {
        const MapId id(LandBuildId, plot);
        // A plot that has its entry keeps it. A fresh model on each call would look like a
        // replaced building to `follow()`, which would make its view anew every time.
        if (player.buildings.contains(id) || player.getIsPushLandBox(plot))
            continue;
        Value row = player.getLandExpandingById(plot);
        row.set("cid", LandBuildId);
        row.set("map_id", id.value());
        row.set("landId", plot);
        player.buildings[id] = std::make_shared<BuildItemModel>(row);
    }
}

void MapBuildings::follow()
{
    addPlotsBeingCleared();
    for (BuildItemView* view : all()) {
        const MapId id = view->mapId();
        // The objects are compared, not the ids. A building whose model was replaced under the
        // same id loses its view here, even in the air, and gets a new one from `show()` below.
        // Erasing is possible within the loop because `all()` returns a copy.
        if (owner().getBuildByBid(id).get() != &view->model()) {
            views_.erase(id);
            view->remove();
        } else if (const TileXY tile = tileOf(view->model()); view->z() < inTheAir) {
            put(*view, tile);
            view->moveOver();
            view->setZ(view->zOrder());
        }
    }
    std::vector<MapId> ids; // a view that is made may change the record
    for (const auto& [id, model] : owner().buildings)
        ids.push_back(id);
    for (const MapId& id : ids)
        show(id);
}

// The view does not enter `views_`, so `find()`, `all()` and `follow()` know nothing of it, and
// whoever asked for it has to remove it.
BuildItemView& MapBuildings::addNew(int64_t buildingId)
{
    const auto model = std::make_shared<BuildItemModel>(buildingId, 1);
    auto view = create<BuildItemView>(model, uid_, BuildItemView::Role::New);
    view->setName("new_building");
    return map_.content().add(std::move(view), inTheAir);
}

void MapBuildings::forget(const MapId& id)
{
    // From here on `follow()` no longer removes the view, since it goes through `views_`. The
    // place is cleared in layouts 1 to 3, not just in the one that is in use.
    views_.erase(id);
    owner().buildings.erase(id);
    for (int layout = 1; layout <= 3; ++layout)
        owner().setBuildingsCsysByBid(id, std::nullopt, layout);
}

} // namespace qv
