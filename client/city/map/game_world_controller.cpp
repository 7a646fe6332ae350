/*
 * Runs the map of one city: it makes views from the owner's record, turns touches, keys and game
 * events into calls on its parts, and answers what stands where. The parts do the work: viewport
 * scrolls, buildings keeps the views, editing selects and moves, plots shows the land, tutorial
 * guides. onEnter sets up the listeners and then starts loading, one building a step. Later
 * changes go into the record first, and follow then brings editing and plots in line with it.
 * Other code names buildings by id, as a view can vanish between two calls.
 */
#include "client/city/map/game_world_controller.h"

#include "client/channel/rpc_city.h"
#include "client/city/map/map_gestures.h"
#include "client/city/map/map_parts.h"
#include "client/city/menu/menu_actions.h"
#include "client/player/game_user.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/screen/second_tap.h"
#include "client/runtime/session/globals.h"
#include "client/tables/item_ids.h"
#include "engine/engine.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace qv
{

namespace
{
constexpr double secondsForStep = 0.01;
constexpr double shortestLoading = 2; // long enough to read the line on the loading screen
constexpr int loadingTag = 1;
} // namespace

GameWorldController::GameWorldController(std::string uid) : uid_(std::move(uid))
{
    // The size has to be set before the parts are made, as the viewport takes it over from size().
    setSize(theStage().size());
    for (const char* sheet : MapViewport::sheets)
        GlobalFun::load(*this, sheet);
    parts_ = std::make_unique<Parts>(*this, add(create<MapViewport>(size(), shownPlayer().faction())),
                                     [this](BuildItemView& view) { equip(view); });
}

// Defined here because the header only declares Parts, and unique_ptr needs the complete type to
// delete it.
GameWorldController::~GameWorldController() = default;

// Decides whether the map can be edited, hears game events and resumes the tutorial.
bool GameWorldController::isOwn() const { return uid_ == UID(); }

void GameWorldController::onEnter()
{
    parts_->viewport.moveMap(true);
    listenToFingers();
    listenToKeys();
    // Fingers and keys work in a visited city too, where a tap still reaches checkBuildClicked;
    // the events are heard in the own city only.
    if (isOwn())
        listenToEvents();
    loadBuildings();
}

void GameWorldController::equip(BuildItemView& view)
{
    view.postHarvest = {this, &GameWorldController::rpcBuildHarvest};
    view.onPlotCleared = {this, [this](const MapId& id) {
                              const MapId plot = id; // it may be the view's own
                              // This reference keeps hold of the view while forget drops it from
                              // the map's list, so that it can still be taken off the screen
                              // afterwards.
                              const Ref<BuildItemView> cleared(getBuilding(plot));
                              parts_->buildings.forget(plot);
                              if (cleared)
                                  cleared->remove();
                              follow();
                          }};
}

/// A few in each frame, so that a large city stalls none.
void GameWorldController::loadBuildings()
{
    constexpr int stepsAfterBuildings = 5;
    // The ids are copied because loading spreads over many frames, in which the record may gain or
    // lose buildings.
    std::vector<MapId> ids;
    for (const auto& [id, model] : parts_->buildings.owner().buildings)
        ids.push_back(id);
    // With 60 buildings there are 65 steps: 1 to 60 show one each, 61 to 64 only report progress,
    // and 65 finishes.
    const int buildings = static_cast<int>(ids.size()), steps = buildings + stepsAfterBuildings;
    const double earliestEnd = theClock().now() + shortestLoading;

    // onLoaded comes before the tutorial resumes, so a guide starts only after the listener knows
    // that all buildings are there.
    const auto finish = [this] {
        onLoaded();
        if (isOwn())
            parts_->tutorial.resume();
    };
    every(
        secondsForStep,
        [=, this, step = 0]() mutable {
            onLoading(++step, steps);
            if (step <= buildings) {
                parts_->buildings.show(ids[static_cast<size_t>(step - 1)]);
            } else if (step == steps) {
                // Plots and slaves wait for the last step, when the buildings have been shown.
                follow();
                listenToSlaves();
                // Fills up the two seconds: if the last step falls 0.8 seconds after the start,
                // finish runs 1.2 seconds later.
                after(earliestEnd - theClock().now(), finish);
                // Stays last, since the running lambda and what it captured belong to the action
                // that is stopped here.
                stopActionsByTag(loadingTag);
            }
        },
        loadingTag);
}

void GameWorldController::listenToFingers()
{
    MapEditing& editing = parts_->editing;
    // The own city is tested in grabs and held, the two that begin an edit. A tap is offered to
    // editing first, and only one that it does not take goes on to checkBuildClicked.
    listenForGestures(
        parts_->viewport,
        {.grabs = [&,
                   this](Point at) { return isOwn() && MapTutorial::isCanGuideMove() && editing.grabs(at); },
         .held = [&, this](Point at) { return isOwn() && editing.held(at); },
         .dragged = [&](Point at) { editing.dragged(at); },
         .dropped = [&](Point) { editing.dropped(); },
         .tapped =
             [&, this](Point at) {
                 if (!editing.tapped())
                     checkBuildClicked(at);
             }});
}

/// The back key puts down what he has in hand, before it asks whether to leave.
void GameWorldController::listenToKeys()
{
    listen(KeyListener{.released = [this](Key key) {
        // During a guide the key leaves the hand alone, so that a step of the guide does not lose
        // its building.
        const bool putsDown = key == Key::Back && !tutorial().isInGuide() && !parts_->editing.isHandEmpty();
        if (putsDown)
            cancelBuildClick();
        return putsDown;
    }});
}

void GameWorldController::listenToEvents()
{
    using namespace GameEvent;
    // These change what stands on the map, so follow is enough. The two below may also leave
    // finished sites behind and every view out of date, which needs the longer changeAllBuildPos.
    for (const std::string_view changed : {EVENT_BUILD_BUILD_OR_UP_COMPLETE, EVENT_QV_EXTEND_LAND,
                                           EVENT_BUILD_NEW, EVENT_QV_CITY_MAP_BOX_LIST_CHANGE})
        addEventListener(changed, {this, &GameWorldController::follow});
    for (const std::string_view moved : {EVENT_CITY_RELOADED, GAME_QV_CUSTOM_CITY_CHANGE})
        addEventListener(moved, {this, &GameWorldController::changeAllBuildPos});
    addEventListener(EVENT_QV_CITY_MAP_BOX_LIST_LOST, {this, &GameWorldController::lostTreasureBuildingView});
    addEventListener(GAME_QV_CREATE_LAND_BOX,
                     {this, [this](const Event& event) { createTBuildingView(event["data"]); }});
    addEventListener(EVENT_QV_CREATE_NEW_BUILD,
                     {this, [this](const Event& event) { createNewBuild(checkint(event["bid"])); }});
    addEventListener(EVENT_QV_ADD_HERO,
                     {this, [this](const Event& event) {
                          if (BuildItemView* altar = getBuilding(MapId(event["bid"].toText())))
                              altar->tick();
                      }});
    for (const std::string_view battleOver : {EVENT_QV_BATTLE_END, EVENT_QV_BATTLE_NORMAL_EXIT})
        addEventListener(battleOver, {this, [this] { parts_->viewport.moveMap(false); }});
    parts_->tutorial.listen();
}

void GameWorldController::checkBuildClicked(Point screen)
{
    // Buildings are tried before plots, so where a building covers a sign, the building gets the
    // tap.
    if (BuildItemView* view = parts_->buildings.at(screen)) {
        const bool isOnSign = isOwn() && view->isOnPrompt(screen) && !tutorial().isInGuide();
        if (isOnSign) // a window opens there; elsewhere he may have missed a button, and tries again at once
            noteTap(*view, screen);
        // Selecting comes first in each case. A tap on the sign ends here if buildInfo opened
        // something; otherwise the menu opens, though in a guide only for the building that the
        // tutorial lets him touch.
        const auto open = [this, view, isOnSign] {
            parts_->editing.select(*view);
            if (isOnSign && buildInfo(view->mapId()))
                return;
            if (!tutorial().isInGuide() || parts_->tutorial.buildIsCanTouch(*view))
                dispatchFEA(CityCommand::OpenMenu, view->mapId(), view->model().getConfig().menu);
        };
        view->clickAction(false, {view, open});
        return;
    }
    // In a guide the sign still hops, but no land is offered.
    const auto offer = [](int64_t plot) {
        if (!tutorial().isInGuide())
            dispatchFEA(CityCommand::ExtendLand, MapId(concat(plot)));
    };
    // A tap beside all buildings puts down the selection, whether or not it hits a sign.
    cancelBuildClick();
    if (parts_->plots.tap(screen, {this, offer}))
        noteTap(*this, screen);
}

// --- what stands on it -----------------------------------------------------------------------------------

BuildItemView* GameWorldController::getBuilding(const MapId& id) const { return parts_->buildings.find(id); }

std::vector<BuildItemView*> GameWorldController::buildings() const { return parts_->buildings.all(); }

// Gives nullptr when the record has no main city, and also while loading has not yet reached it.
BuildItemView* GameWorldController::getMainCity() const
{
    const auto city = parts_->buildings.owner().getMainCityBuild();
    return city ? getBuilding(city->mapId()) : nullptr;
}

MapId GameWorldController::buildingAt(Point screen) const
{
    const BuildItemView* view = parts_->buildings.at(screen);
    return view ? view->mapId() : MapId();
}

NodeRef GameWorldController::lookAt(const MapId& id, float right)
{
    BuildItemView* view = getBuilding(id);
    if (view)
        antoMoveMap(view->position(), right);
    return view;
}

BuildItemView* GameWorldController::getCageBySlaveId(const Value& uid) const
{
    const GameUser& owner = parts_->buildings.owner();
    // The record links a cage to the uid of its slave; cageList_ then gives the building of that
    // cage. The uids are compared as text, so one that arrives as a number matches as well.
    for (const auto& [cage, slave] : owner.getSlaveUids())
        if (slave == uid.toText())
            return getBuilding(atLevel(owner.cageList_, cage));
    return nullptr;
}

GameWorldController::Producer GameWorldController::getProduceBuild(std::string_view kind) const
{
    Producer best;
    for (BuildItemView* view : buildings()) {
        BuildItemModel& model = view->model();
        // Coin and wood are told by the building's job, soldiers by its type. With another kind
        // nothing passes, and the empty Producer is returned.
        const bool isResource = kind == "coin" || kind == "wood";
        if (isResource ? model.getBuildJob() != kind : kind != "soldier" || !model.isBuildType(kind))
            continue;
        const BuildState state = model.getProductionState();
        const int rank = state == BuildState::complete ? 2 : state == BuildState::building ? 1 : 0;
        // The first match is taken even at rank 0; after that only a higher rank replaces it, so
        // the earliest wins a tie. Ranks 0, 2, 1, 2 give the second building.
        if (!best.view || rank > best.state)
            best = {view, rank};
    }
    return best;
}

void GameWorldController::follow()
{
    parts_->editing.follow();
    parts_->plots.setLand(parts_->buildings.owner());
}

void GameWorldController::changeAllBuildPos()
{
    // The pushes that would have ended these were lost.
    const GameUser& owner = parts_->buildings.owner();
    // A site whose land is no longer being expanded counts as cleared. onPlotCleared takes views
    // off the map, which does not disturb this loop, as buildings() returned a list of its own.
    for (BuildItemView* view : buildings())
        if (const BuildItemModel& model = view->model();
            model.getBid() == LandBuildId && !owner.getLandExpanding().contains(model.landId))
            view->onPlotCleared(view->mapId());
    follow();
    // The list is fetched again, because the first one may still name sites that were just
    // removed.
    for (BuildItemView* view : buildings())
        view->tick();
}

void GameWorldController::setWorkLineCleanStyle(const MapId& id)
{
    if (BuildItemView* view = getBuilding(id))
        view->endUpgrading();
    // A finished plot changes the land and not just a building; in the own city this event leads
    // back to follow.
    if (id.buildingId() == LandBuildId)
        GameEvent::dispatchEvent(GameEvent::EVENT_BUILD_BUILD_OR_UP_COMPLETE);
}

void GameWorldController::createTBuildingView(const Value& push)
{
    const auto chest = std::make_shared<BuildItemModel>(push["building"]);
    GameUser& owner = parts_->buildings.owner();
    // The tests run from left to right, so a chest without config or id never enters the record.
    // try_emplace fails for an id already there, which makes a repeated push harmless.
    if (!chest->hasConfig() || !chest->mapId() || !owner.buildings.try_emplace(chest->mapId(), chest).second)
        return;
    const auto coordinate = [&push](int index) { return static_cast<int>(checkint(push["pos"][index])); };
    // The place has to be in the record before follow runs, since that is where follow takes it
    // from.
    owner.setBuildingsCsysByBid(chest->mapId(), TileXY{coordinate(0), coordinate(1)});
    follow();
}

void GameWorldController::lostTreasureBuildingView(const Event& event)
{
    // An event without a bid names just the treasure, and the id is then put together from
    // BoxBuildId and that.
    const MapId id =
        event["bid"].isNone() ? MapId(BoxBuildId, event["treasureId"]) : MapId(event["bid"].toText());
    BuildItemView* chest = getBuilding(id);
    if (!chest)
        return;
    // From here on getBuilding no longer finds the chest, so it takes no more taps while it opens
    // and shows its awards.
    parts_->buildings.forget(id);
    dispatchFEA(CityCommand::CloseMenu, id);
    chest->openMapBox(event["awards"]);
}

// --- looking ---------------------------------------------------------------------------------------------

void GameWorldController::moveMapByBid(const MapId& id)
{
    if (const BuildItemView* view = getBuilding(id))
        antoMoveMap(view->position());
    alertMenuByBid(id);
}

void GameWorldController::alertMenuByBid(const MapId& id)
{
    if (BuildItemView* view = getBuilding(id)) {
        // Selected before the menu opens, so that selected() already answers with this building.
        // Unlike a tap, this sends OpenMenuNoHarvest, which makes it fit for reopening a menu
        // after a command.
        parts_->editing.select(*view);
        view->clickActionShan();
        dispatchFEA(CityCommand::OpenMenuNoHarvest, id, view->model().getConfig().menu);
    }
}

void GameWorldController::moveToCity()
{
    if (const BuildItemView* city = getMainCity())
        antoMoveMap(city->position(), MapViewport::besideTheTutor);
}

void GameWorldController::moveToLand()
{
    if (const ExtTreeView* plot = parts_->plots.firstForSale(parts_->buildings.owner()))
        antoMoveMap(plot->position());
}

void GameWorldController::antoMoveMap(Point onMap, float right)
{
    parts_->viewport.antoMoveMap(onMap, right);
}

// --- selecting, placing and moving -------------------------------------------------------------------------

void GameWorldController::selectBuilding(const MapId& id)
{
    // Selects and plays the click, but sends no command for a menu.
    if (BuildItemView* view = getBuilding(id)) {
        parts_->editing.select(*view);
        view->clickAction();
    }
}

MapId GameWorldController::selected() const
{
    const BuildItemView* view = parts_->editing.selected();
    return view ? view->mapId() : MapId();
}

void GameWorldController::cancelBuildClick() { parts_->editing.cancelBuildClick(); }

bool GameWorldController::createNewBuild(int64_t buildingId)
{
    return parts_->editing.createNewBuild(buildingId);
}

void GameWorldController::buildConfirm() { parts_->editing.buildConfirm(); }

void GameWorldController::buildCancel() { parts_->editing.buildCancel(); }

bool GameWorldController::isCanRow() const
{
    const BuildItemView* wall = parts_->editing.selected();
    // Without a selection the answer is false, and the row is not looked for.
    return wall && !parts_->editing.rowThrough(*wall).empty();
}

void GameWorldController::selectRowBuild(const MapId& wall)
{
    if (BuildItemView* view = getBuilding(wall))
        parts_->editing.selectRowBuild(*view);
}

bool GameWorldController::isRow() const { return !parts_->editing.row().empty(); }

void GameWorldController::rowBuildRotate() { parts_->editing.rowBuildRotate(); }

void GameWorldController::buildCancelRowBuild()
{
    // Without this test a single selected building would be put down as well.
    if (isRow())
        cancelBuildClick();
}

} // namespace qv
