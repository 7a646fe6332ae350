/*
 * Turns presses, drags and taps into lifts, and lifts into saves. A finger or the store fills
 * `lift_`; a valid drop, a tap beside a row or the tick of a new building leads to `rpcSaveMap()`,
 * which lands the pieces, empties the hand and sends the change. When the request ends, the map
 * follows the record again, so a refused move goes back by itself. `savesOnTheirWay_` holds that
 * following back as long as a request is open. `lift_` has to be set or reset before
 * `tellOfMove()`, which reads it to choose its message.
 */
#include "client/city/map/map_editing.h"

#include "client/channel/rpc_city.h"
#include "client/city/map/map_viewport.h"
#include "client/city/map/place_in_sight.h"
#include "client/guide/guide.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/rules/prices.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"

namespace qv
{

namespace
{
/// Of a building that he has won, and not yet placed.
int64_t inStock(const BuildRow& row)
{
    return record::entryOr(ownPlayer().getBuyBuildings(), row.number).unplaced;
}

// A limited building needs one in stock. For others the order of `GameUser::Reason` matters: what
// comes before `buildLimit` does not stop him here, the limit itself and what comes after it does.
bool mayHaveAnother(const BuildItemModel& building)
{
    if (building.isLimitBuild())
        return inStock(building.getConfig()) > 0;
    const auto obstacle = ownPlayer().canBuildReason(building.getBid());
    return !obstacle || obstacle->reason < GameUser::Reason::buildLimit; // a price is asked for later
}

} // namespace

void MapEditing::select(BuildItemView& view)
{
    // Selecting the same building again keeps its menu and its lift, because nothing is cancelled
    // for it.
    if (clickBuild_.get() != &view)
        cancelBuildClick();
    clickBuild_ = &view;
}

void MapEditing::cancelBuildClick()
{
    buildCancel();
    // The member is emptied before the feedback stops, so the view no longer counts as selected by
    // then.
    if (const Ref<BuildItemView> view = std::exchange(clickBuild_, nullptr))
        view->stopFeedback();
    if (!tutorial().isInGuide())
        dispatchFEA(CityCommand::CloseMenu);
}

void MapEditing::follow()
{
    // Pieces that were put down already lie on their new tiles, while the record may still have
    // the old ones. Following it now would make them jump back until the answer is there.
    if (savesOnTheirWay_ > 0)
        return;
    buildings_.follow();
    showSigns();
    if (lift_ && lift_->hasMoved())
        lift_->showValidity(); // a chest may have come to lie below it
}

void MapEditing::tellOfMove()
{
    showSigns();
    dispatchFEA(lift_ ? CityCommand::MoveBegins : CityCommand::MoveEnds);
}

/// They would take the drags of what is in hand.
void MapEditing::showSigns()
{
    for (BuildItemView* view : buildings_.all())
        view->setSignsVisible(!lift_);
}

// --- a finger ---------------------------------------------------------------------------------------------

bool MapEditing::grabs(Point screen)
{
    // Kept for `lift()`, which may come half a second or some points of movement later. The drag
    // then counts from the press, and the building does not jump under the finger.
    pressedAt_ = screen;
    if (lift_)
        return lift_->grab(screen);
    return clickBuild_ && clickBuild_->moveEnabled() && buildings_.at(screen) == clickBuild_.get();
}

bool MapEditing::held(Point screen)
{
    // With something in the air, or in the guide, a rest does nothing and the release is still a
    // tap. A building that cannot be moved returns true without a lift, so its release is no tap.
    BuildItemView* view = lift_ || tutorial().isInGuide() ? nullptr : buildings_.at(screen);
    if (!view)
        return false;
    cancelBuildClick();
    if (view->moveEnabled()) {
        lift(*view);
        lift_->showValidity();
    }
    return true;
}

void MapEditing::lift(BuildItemView& view)
{
    view.stopFeedback();
    lift_.emplace(buildings_, std::vector{&view}, view);
    lift_->grab(pressedAt_);
    tellOfMove();
}

void MapEditing::dragged(Point screen)
{
    if (!lift_ && clickBuild_)
        lift(*clickBuild_);
    if (lift_)
        lift_->dragTo(screen);
}

void MapEditing::dropped()
{
    if (!lift_ || lift_->isNew())
        return;
    // An invalid place keeps the lift, a valid new one is saved, and a single building that came
    // back to its old tile is let go. A row that has not moved stays in the air, ready to be
    // turned.
    if (!lift_->isValid())
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec38); // it stays in the air
    else if (lift_->hasMoved())
        saveMoves();
    else if (!lift_->isRow())
        cancelBuildClick();
}

bool MapEditing::tapped()
{
    if (!lift_)
        return false;
    // Read before `cancelBuildClick()`, which resets the lift. A row that is put back leaves the
    // tap to others, so it can select something at once; a single or new building uses it up.
    const bool isRow = lift_->isRow();
    if (isRow && lift_->hasMoved() && lift_->isValid()) {
        saveMoves();
        return true;
    }
    if (!lift_->isNew())
        cancelBuildClick();
    return !isRow;
}

// --- a new building ---------------------------------------------------------------------------------------

bool MapEditing::createNewBuild(int64_t buildingId, std::optional<Footprint> place)
{
    const BuildRow* row = tableOf<BuildRow>().find(buildingId);
    if (!row)
        return false;
    const bool isTutorThere = tutorial().isInGuide() && !guideController().isInStep(GuideType::placeWall);
    const float right = isTutorThere ? MapViewport::besideTheTutor : 0;
    const TileXY middle = viewport_.middleTile(right);
    BuildItemView& view = buildings_.addNew(buildingId);
    const std::optional<TileXY> tile =
        place ? TileXY{place->x, place->y} : placeInSight(buildings_, view, middle);
    // The view is in no list, so it has to be removed here. What he had in hand is still
    // untouched, because it is given up only once a place is found.
    if (!tile) {
        view.remove();
        AlertYesNo::create({.msg = ConfigHelp::getTipStr(2259), .isOnlySure = true});
        return false;
    }
    cancelBuildClick();
    guideController().removeGuideLayer(); // it pointed the way to the store
    guideController().removeGuideArrow();
    view.setTilePosition(*tile);
    lift_.emplace(buildings_, std::vector{&view}, view);
    lift_->showValidity();
    view.openBuildMenu({this, &MapEditing::buildConfirm}, {this, &MapEditing::buildCancel});
    tellOfMove();
    viewport_.antoMoveMap(view.position(), right);
    return true;
}

bool MapEditing::canPay(const BuildRow& row)
{
    if (inStock(row) > 0)
        return true;
    // The first resource that falls short opens the shop, with the full cost as the need. With 400
    // coin and 100 wood for a price of 500 and 300, coin is asked for with a need of 500;
    // `buildConfirm()` then runs again and comes to the wood.
    const Awards price = upgradeOf(row, 0).price;
    for (const char* resource : {"credits", "coin", "wood"})
        for (const Award& cost : price)
            if (cost.thing == resource && cost.count > ownPlayer().getItemNum(resource)) {
                goShopBuy({.kind = resource,
                           .need = cost.count,
                           .onDone = {this, &MapEditing::buildConfirm},
                           .onStorageFull = {this, &MapEditing::buildCancel}});
                return false;
            }
    return true;
}

// Runs from the tick, and again after a builder was freed or a resource bought. Each run begins
// with the first check, since the place or the lift may have changed meanwhile.
void MapEditing::buildConfirm()
{
    if (!lift_ || lift_->pieces().empty())
        return;
    BuildItemView& view = *lift_->pieces().front();
    if (!lift_->isValid()) {
        TipLayer::playTipCode(1427);
    } else if (!lift_->isNew()) {
        saveMoves();
    } else if (!ownPlayer().getFreeConstructionWorker().isAnyFree) {
        constructionBeforeCompletion({}, {this, &MapEditing::buildConfirm});
    } else if (canPay(view.model().getConfig())) {
        view.changeBuildCreateStyle();
        rpcSaveMap({.buildItems = {{view.model().getBid(), view.tile().x, view.tile().y}}});
    }
}

void MapEditing::buildCancel()
{
    if (!lift_)
        return;
    // The lift knows where its pieces stood, so they go back before it is reset.
    lift_->putBack();
    lift_.reset();
    tellOfMove();
}

void MapEditing::built(const MapId& id)
{
    BuildItemView* view = buildings_.find(id);
    if (!view) // the server has refused it
        return tellOfMove();
    const BuildItemModel& model = view->model();
    if (model.isBusy())
        view->buildUpgrade();
    else
        view->animationUpgrade();
    // The last two places tell `placeAfter()` how the player is building. After walls at (4, 2)
    // and (4, 4), `before` is (4, 2) and `lastBuilt_` is (4, 4).
    const Footprint before = std::exchange(lastBuilt_, footprintOf(*view));
    // If the next one is offered, `createNewBuild()` has already told of a move that begins, so no
    // end is told between two pieces.
    if (model.isBuildType("dec") && !tutorial().isInGuide() && mayHaveAnother(model) &&
        createNewBuild(model.getBid(), buildings_.ground().placeAfter(lastBuilt_, before)))
        return;
    tellOfMove();
    select(*view);
    view->clickActionShan();
    dispatchFEA(CityCommand::OpenMenu, id, model.getConfig().menu);
}

// --- a row of walls ---------------------------------------------------------------------------------------

std::vector<BuildItemView*> MapEditing::rowThrough(const BuildItemView& wall) const
{
    std::vector<BuildItemView*> pieces;
    for (const std::string& id : buildings_.ground().wallRowThrough(footprintOf(wall)))
        if (BuildItemView* piece = buildings_.find(MapId(id)))
            pieces.push_back(piece);
    return pieces;
}

void MapEditing::selectRowBuild(BuildItemView& wall)
{
    // Whatever is in the air goes back first, also when the wall turns out to stand alone.
    // `select()` comes before the new lift is set, because it may cancel, and that would end the
    // lift again.
    buildCancel();
    const std::vector<BuildItemView*> pieces = rowThrough(wall);
    if (pieces.empty())
        return;
    select(wall);
    lift_.emplace(buildings_, pieces, wall);
    lift_->showValidity();
    showSigns();
}

std::vector<MapId> MapEditing::row() const
{
    std::vector<MapId> ids;
    if (lift_ && lift_->isRow())
        for (const BuildItemView* piece : lift_->pieces())
            ids.push_back(piece->mapId());
    return ids;
}

void MapEditing::rowBuildRotate()
{
    if (lift_ && lift_->isRow())
        lift_->rotate();
}

// --- the server -------------------------------------------------------------------------------------------

void MapEditing::saveMoves()
{
    // The pieces travel in one request, also those that have not moved, such as the pivot of a row
    // that was turned. Callers have made sure that there is a lift.
    RpcCode::MapChanges changes;
    for (const BuildItemView* piece : lift_->pieces())
        changes.moveItems.push_back({piece->mapId(), piece->tile().x, piece->tile().y});
    rpcSaveMap(changes);
}

void MapEditing::sell(std::vector<MapId> ids)
{
    // A lifted row is put back by this, so its ids have to be collected before; that is why they
    // come by value.
    cancelBuildClick();
    rpcSaveMap({.sellItems = std::move(ids)});
}

void MapEditing::rpcSaveMap(const RpcCode::MapChanges& changes)
{
    const bool isNew = lift_ && lift_->isNew();
    Ref<BuildItemView> standIn; // of a new building, until the record has the real one
    if (isNew)
        standIn = lift_->pieces().front();
    if (lift_) {
        lift_->land();
        lift_.reset();
        if (!isNew) // else the next one may follow at once
            tellOfMove();
    }
    clickBuild_ = nullptr;

    // Shared by the two callbacks: the answer fills it, the end reads it. If the server refuses,
    // it stays empty and `built()` finds no view for it.
    const auto newId = std::make_shared<MapId>();
    const auto answered = [newId](const Value& answer) {
        *newId = MapId(answer["buyItemsResult"][0]["map_id"].toText());
    };
    const auto ended = [this, isNew, standIn, newId] {
        --savesOnTheirWay_;
        if (standIn)
            standIn->remove();
        follow();
        if (isNew)
            built(*newId);
    };
    ++savesOnTheirWay_;
    RpcCode::saveMap(changes, {this, answered}, {this, ended});
}

} // namespace qv
