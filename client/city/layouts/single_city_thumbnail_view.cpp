/*
 * Shows a layout being edited and feeds fingers into a LayoutHand, which decides what they do.
 * Screen points become tiles and building ids in pointedAt(), the hand changes its state, and
 * show() then brings the views in line with it. views_ maps ids to views owned by the map's
 * content, while ghosts_ holds the translucent offers apart from them. Views are first made in
 * portions, and until isCanTouch_ is set fingers are ignored and show() refreshes only the panel.
 */
#include "client/city/layouts/single_city_thumbnail_view.h"

#include "client/channel/rpc_city.h"
#include "client/city/layouts/single_city_ui_view.h"
#include "client/city/map/map_buildings.h"
#include "client/city/map/map_gestures.h"
#include "client/city/map/map_viewport.h"
#include "client/player/game_user.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/start/app.h"
#include "client/runtime/values/constants.h"
#include "engine/engine.h"

#include <algorithm>

namespace qv
{

using namespace action;

namespace
{

constexpr float farthest = 0.1f;
constexpr int viewsInAStep = 12;
constexpr double secondsBetweenSounds = 0.1;
constexpr double backSpeed = 3000; // on the map, in a second
// Marks the flight home, so that it can be recognised while it runs and stopped when the building
// is lifted again.
constexpr int backTag = 1;
constexpr float ghostOpacity = 160;
constexpr Color refusedTint{255, 120, 110}; // its red floor may be hidden by what is in its way
/// A building from the list hovers above the finger, which would hide it.
constexpr Point aboveTheFinger{0, static_cast<float>(2 * tileHeight)};

// The z value itself records that a view hovers: showLifted() adds inTheAir to it, and coming down
// sets the plain order again.
bool isInTheAir(const Node& view) { return view.z() >= MapBuildings::inTheAir; }

/// Into the list, which lies below.
void sendAway(BuildItemView& view)
{
    // Without its name the leaving view is no longer found by id while it fades, even if a new
    // view of the same building appears.
    view.setName({});
    view.stopAllActions();
    view.run(sequence(together(moveBy(0.25, {0, -260}), scaleTo(0.25, 0.4f), fadeOut(0.25)), removeSelf()));
}

} // namespace

SingleCityThumbnailView::SingleCityThumbnailView(int index)
    : hand_(ownPlayer(), index),
      viewport_(add(create<MapViewport>(theStage().size(), ownPlayer().faction(), farthest))),
      plots_(viewport_.content())
{
    setSize(theStage().size());
    for (const char* sheet : MapViewport::sheets)
        GlobalFun::load(*this, sheet);
    viewport_.setName("layout_map");
    city_ui = &add(create<SingleCityUIView>(*this));
}

void SingleCityThumbnailView::onEnter()
{
    viewport_.lookAt(viewport_.content().area().center(), MapViewport::mezzoScale, 0);
    plots_.setLand(ownPlayer(), LandPlots::BeingCleared::Signs);
    listenToFingers();
    listenToEvents();
    after(0, [this] {
        runningView()->setMapControlVisible(false);
        loadSome();
    });
}

/// A few in each step, so that a large city stalls none.
void SingleCityThumbnailView::loadSome()
{
    int made = 0;
    for (const auto& [id, tile] : hand_.draft().placed()) {
        if (views_.contains(id))
            continue;
        // The check comes before the 13th view is made: 30 buildings take steps of 12, 12 and 6.
        // Each step starts from the beginning and skips what has a view, so the draft may change
        // in between.
        if (made++ == viewsInAStep) {
            after(0, [this] { loadSome(); });
            return;
        }
        showPlaced(addView(id), tile);
    }
    // Has to be set before show(), which otherwise leaves buildings and ghosts alone.
    isCanTouch_ = true;
    city_ui->upDateSetBtn();
    show();
}

void SingleCityThumbnailView::listenToEvents()
{
    using namespace GameEvent;
    const auto follow = [this] {
        // The hand follows first, because show() draws from it and would otherwise look for
        // buildings that are gone.
        hand_.follow();
        plots_.setLand(ownPlayer(), LandPlots::BeingCleared::Signs);
        show();
        for (const auto& [id, view] : views_)
            view->tick(); // its scaffold may have gone
    };
    // In the next step: the city's own map writes chests and plots into the record when it hears of them.
    for (const std::string_view changed :
         {EVENT_BUILD_BUILD_OR_UP_COMPLETE, EVENT_QV_EXTEND_LAND, EVENT_QV_CITY_MAP_BOX_LIST_LOST,
          GAME_QV_CREATE_LAND_BOX, EVENT_CITY_RELOADED})
        addEventListener(changed, {this, [this, follow] { after(0, follow); }});
}

// --- fingers ----------------------------------------------------------------------------------------------

void SingleCityThumbnailView::listenToFingers()
{
    const auto grabs = [this](Point at) {
        if (!isCanTouch_)
            return false;
        const LayoutHand::Pointed pointed = pointedAt(at);
        // Keeps the distance from the finger to the middle of its tile. Added to each later point,
        // it makes the drag start from that middle, wherever in the tile the touch began.
        fingerOffset_ = MapViewport::middleOf(pointed.tile) - viewport_.onMap(at);
        const bool holds = hand_.grabs(pointed);
        show();
        return holds;
    };
    const auto held = [this](Point at) {
        const bool holds = isCanTouch_ && hand_.held(pointedAt(at));
        show();
        return holds;
    };
    const auto dropped = [this](Point at) {
        // Once put away, the hand is empty and has no grip, so the drop below succeeds without the
        // sound of a refusal.
        if (!hand_.lifted().empty() && city_ui->isListAt(at))
            hand_.putAway();
        this->dropped();
    };
    const auto lost = [this] {
        hand_.cancelBuildClick();
        show();
    };
    listenForGestures(viewport_, {.grabs = grabs,
                                  .held = held,
                                  .dragged = [this](Point at) { dragged(at); },
                                  .dropped = dropped,
                                  .tapped = [this](Point at) { tapped(at); },
                                  .lost = lost});
}

// Ghosts are not among views_, so a touch on one yields just the tile or the building behind it;
// the hand recognises the ghost by that tile.
LayoutHand::Pointed SingleCityThumbnailView::pointedAt(Point screen) const
{
    std::vector<BuildItemView*> views;
    const TileXY tile = MapViewport::tileAt(viewport_.onMap(screen));
    for (const auto& [id, view] : views_) {
        if (hand_.lifted().contains(id) && MapBuildings::isHit(*view, screen))
            return {tile, id}; // what hovers is reached through all that stands
        views.push_back(view);
    }
    const BuildItemView* hit = buildingAt(std::move(views), screen);
    return hit ? LayoutHand::Pointed{tile, hit->mapId(), hit->moveEnabled()} : LayoutHand::Pointed{tile, {}};
}

void SingleCityThumbnailView::addNewBuild(const MapId& id, Point at)
{
    // Stays in force for the drags that follow, so the building keeps its height above the finger.
    fingerOffset_ = aboveTheFinger;
    hand_.addNewBuild(id, MapViewport::tileAt(viewport_.onMap(at) + fingerOffset_));
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec37);
    show();
}

void SingleCityThumbnailView::dragged(Point at)
{
    // False while the finger stays within the same tile, which spares both the redraw and the
    // sound.
    if (!hand_.dragged(MapViewport::tileAt(viewport_.onMap(at) + fingerOffset_)))
        return;
    // A fast drag crosses many tiles, so the sound plays at most ten times a second.
    if (theClock().now() - soundedAt_ >= secondsBetweenSounds) {
        soundedAt_ = theClock().now();
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec37);
    }
    show();
}

void SingleCityThumbnailView::dropped()
{
    if (!hand_.dropped())
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec38);
    show();
}

void SingleCityThumbnailView::tapped(Point at)
{
    if (!isCanTouch_)
        return;
    city_ui->printScreenEnd();
    // Taken before the tap: a smaller number afterwards is how a removal is told from a tap that
    // selected or laid something.
    const size_t placed = hand_.draft().placed().size();
    hand_.tapped(pointedAt(at));
    show();
    // Relies on the show() above, which has made a view for whatever is placed.
    if (hand_.selected())
        views_.at(hand_.selected())->clickAction();
    else if (hand_.draft().placed().size() < placed)
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec37);
}

// --- what is seen -----------------------------------------------------------------------------------------

void SingleCityThumbnailView::show()
{
    if (isCanTouch_) {
        // Buildings come first, since the pulse looks up views that may only be made here.
        showBuildings();
        showGhosts();
        showPulse();
    }
    city_ui->show();
}

BuildItemView& SingleCityThumbnailView::addView(const MapId& id)
{
    auto view = create<BuildItemView>(hand_.draft().modelOf(id), UID(), BuildItemView::Role::Thumbnail);
    // The content owns the view and this map has a bare pointer, so an entry must be erased when
    // its view is sent away.
    views_[id] = view.get();
    return viewport_.content().add(std::move(view));
}

void SingleCityThumbnailView::showBuildings()
{
    const Places& lifted = hand_.lifted();
    const Places& placed = hand_.draft().placed();
    std::erase_if(views_, [&](const auto& entry) {
        const bool isGone = !lifted.contains(entry.first) && !placed.contains(entry.first);
        if (isGone)
            sendAway(*entry.second);
        return isGone;
    });

    // Judged for all that hovers together: one wall without room tints the whole row.
    const bool isValid = !lifted.empty() && hand_.draft().isValid(lifted);
    for (const auto& [id, tile] : lifted)
        showLifted(views_.contains(id) ? *views_[id] : addView(id), tile, isValid);
    for (const auto& [id, tile] : placed) {
        // Put in the air on its own tile first, so that showPlaced() finds it there and lets it
        // come down at once.
        if (!views_.contains(id)) // it comes down like all others, with dust
            showLifted(addView(id), tile, true);
        if (!lifted.contains(id))
            showPlaced(*views_[id], tile);
    }
}

void SingleCityThumbnailView::showLifted(BuildItemView& view, TileXY tile, bool isValid)
{
    if (!isInTheAir(view))
        view.stopFeedback();
    // A building caught on its flight home would otherwise go on flying away from the finger.
    view.stopActionsByTag(backTag);
    MapBuildings::put(view, tile);
    view.setZ(MapBuildings::inTheAir + view.zOrder());
    view.setGrid(isValid);
    view.setColor(isValid ? Color{} : refusedTint);
    view.moveAction();
}

void SingleCityThumbnailView::showPlaced(BuildItemView& view, TileXY tile)
{
    const auto comeDown = [&view] {
        view.stopFeedback();
        view.hideGrid();
        view.setColor({});
        view.setZ(view.zOrder());
    };
    // Three cases: already on its tile, it comes down unless still flying; in the air elsewhere,
    // it flies home; on the ground elsewhere, it is simply put there.
    if (view.tile() == tile) {
        if (isInTheAir(view) && !view.hasAction(backTag))
            comeDown();
    } else if (isInTheAir(view)) {
        const Point home = MapBuildings::placeFor(view, tile);
        // The new tile is noted before the flight, so the next show() takes the first case and
        // leaves the flight alone.
        view.setTilePosition(tile);
        view.stopActionsByTag(backTag);
        // The time grows with the distance: 1500 on the map take half a second.
        view.run(sequence(moveTo(view.position().distance(home) / backSpeed, home), call(comeDown)), backTag);
    } else {
        MapBuildings::put(view, tile);
        view.setZ(view.zOrder());
    }
}

void SingleCityThumbnailView::showGhosts()
{
    std::vector<TileXY> missing = hand_.ghosts();
    std::erase_if(ghosts_, [&](BuildItemView* ghost) {
        // A ghost of the same kind on a wanted spot is kept, and its spot struck off, so what
        // remains in missing needs a new one. The test for empty comes first, as without spots
        // there may be no anchor to look up.
        const bool stays = !missing.empty() &&
                           ghost->model().getBid() == hand_.draft().modelOf(hand_.anchor())->getBid() &&
                           std::erase(missing, ghost->tile()) > 0;
        if (!stays)
            ghost->remove();
        return !stays;
    });
    for (const TileXY spot : missing) {
        const BuildItemModel& anchor = *hand_.draft().modelOf(hand_.anchor());
        // Gets a model of its own with the anchor's kind and level, as no particular spare is
        // assigned to the spot yet.
        auto ghost =
            create<BuildItemView>(std::make_shared<BuildItemModel>(anchor.getBid(), anchor.getLevel()), UID(),
                                  BuildItemView::Role::Thumbnail);
        ghost->setName("ghost");
        MapBuildings::put(*ghost, spot);
        ghost->setGrid(true);
        ghost->setOpacity(ghostOpacity);
        ghost->clickActionShan();
        // Read before the ghost is moved into the content.
        const int z = ghost->zOrder();
        ghosts_.push_back(&viewport_.content().add(std::move(ghost), z));
    }
}

void SingleCityThumbnailView::showPulse()
{
    // While something hovers nothing pulses; otherwise the selection goes before the anchor.
    const MapId wanted = !hand_.lifted().empty() ? MapId()
                         : hand_.selected()      ? hand_.selected()
                                                 : hand_.anchor();
    const MapId before = std::exchange(pulsing_, wanted);
    // The former view may have been sent away, or be in the air, where showLifted() has already
    // stopped its pulse.
    if (before != wanted && views_.contains(before) && !isInTheAir(*views_[before]))
        views_[before]->stopFeedback();
    if (wanted)
        views_.at(wanted)->clickActionShan();
}

} // namespace qv
