#include "client/city/map/map_tutorial.h"

#include "client/battle/battle.h"
#include "client/city/building/build_item_view.h"
#include "client/city/map/game_world_controller.h"
#include "client/city/map/map_viewport.h"
#include "client/guide/guide.h"
#include "client/guide/models/hole_step.h"
#include "client/kit/loading.h"
#include "client/kit/pop_up_base_mask.h"
#include "client/player/game_user.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"
#include "client/works/works.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace qv
{

using namespace GuideType;

namespace
{

constexpr int patience = 6; // seconds without anything that leads
constexpr int64_t humanBarracks = 10004, nationsApart = 100, wall = 10013;

template <size_t count>
bool isAwaited(const int64_t (&steps)[count])
{
    return std::ranges::count(steps, guideController().currentState) > 0;
}

bool isInSight(const NodeRef& sign)
{
    return sign && sign->shown() && theStage().scene()->area().contains(sign->toWorld({}));
}

/// It lies beside the view of the game.
bool isLoading()
{
    return std::ranges::any_of(theStage().scene()->children(), [](const auto& child) {
        return dynamic_cast<const Loading*>(child.get()) != nullptr;
    });
}

/// A talk, a hole, an arrow in sight, or an answer that is on its way.
bool isSomethingLeading()
{
    const SceneBase* scene = runningView();
    return !scene || scene->guideLayer.as<BaseMaskLayer>() || shownHole() ||
           isInSight(guideController().guideArrow()) || isLoading();
}

bool isCityBare()
{
    const SceneBase* scene = runningView();
    return scene && !scene->isInFightView() && scene->isNotPop() && !scene->isHaveSamallPopList() &&
           VISIT_UID().empty();
}

/// Where he takes the thread up again. A login goes back further, to where the tutor tells what it is about.
int64_t nearestStart(int64_t step)
{
    constexpr std::pair<int64_t, int64_t> starts[] = {
        {pointToTreasury, pointToTreasury},
        {placeTreasury, placeTreasury},
        {placeLumberYard, placeLumberYard},
        {placeTower, placeTower},
        {trainSoldiers, pointToBarracks},
        {pressRevolt, pointToRevolt},
        {claimTask, claimTask},
        {claimAchievement, claimTask},
        {goToWalls, returnToTasks},
        {harvest, harvest},
    };
    for (const auto& [lost, start] : starts)
        if (lost == step)
            return start;
    const int64_t backStep = GuideItemModel(step).row().backStep;
    return backStep > 0 ? backStep : step;
}

} // namespace

void MapTutorial::listen()
{
    GameEvent::addEventListener(GameEvent::EVENT_GUIDE,
                                {map_, [this](const Event& event) { doGuide(event); }});
    GameEvent::addEventListener(GameEvent::GUIDE_BUILD_END, {map_, [this] { guideBuildEnd(); }});
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {map_, [this] { tick(); }});
}

// --- what the map does by itself ---------------------------------------------------------------------------

void MapTutorial::doGuide(const Event& event)
{
    switch (guideController().currentState) {
    case enterDefence:
        return onStartGuideBattleHandle();
    case openCityToUpgrade:
        return map_.moveToCity();
    case pointToBarracks:
    case pointToRevolt:
        return pointAt(awaitedBuilding());
    case occupied:
    case freed:
        return viewport_.setGuideView(event["isScale"].toBool());
    case harvest: // the tutor has left: all of the screen is his
        if (const BuildItemView* city = map_.getMainCity())
            map_.antoMoveMap(city->position());
        return;
    default:
        return;
    }
}

void MapTutorial::guideBuildEnd()
{
    if (guideController().isInStep(openCityForDefence))
        pointAt(awaitedBuilding());
}

BuildItemView* MapTutorial::awaitedBuilding() const
{
    if (isAwaited({openCityForDefence, pointToRevolt, openCityForRevolt}))
        return map_.getMainCity();
    if (isAwaited({pointToBarracks, openBarracks}))
        return map_.getBuilding(MapId(humanBarracks + nationsApart * ownPlayer().getNationId(), 0));
    return nullptr;
}

void MapTutorial::pointAt(BuildItemView* building)
{
    constexpr float size = 2.5f; // the map is drawn small
    constexpr int aboveMarks = 100;
    if (!building)
        return;
    map_.cancelBuildClick(); // its name would cross the arrow
    map_.antoMoveMap(building->position(), MapViewport::besideTheTutor);
    if (const NodeRef arrow =
            guideController().addArrow({.node = building,
                                        .pos = {building->width() / 2, building->pictureHeight() * 0.7f},
                                        .step = {guideController().currentState}})) {
        arrow->setScale(size);
        arrow->setZ(aboveMarks);
        const bool isBarracks = isAwaited({pointToBarracks, openBarracks});
        Node& words = arrow->add(
            addGuideKuang(ConfigHelp::getTipStr(isBarracks ? "guide_tap_barracks" : "guide_tap_city")));
        words.setAnchor(0, 0.5f);
        words.setPosition(50, 70);
        words.setScale(1.3f);
    }
}

bool MapTutorial::buildIsCanTouch(const BuildItemView& view)
{
    if (&view != awaitedBuilding())
        return false;
    guideController().removeGuideArrow();
    guideController().removeGuideLayer();
    return true;
}

bool MapTutorial::isCanGuideMove()
{
    constexpr int64_t still[] = {finishTreasury, finishLumberYard, finishTower,  pressTrain,
                                 pressDefence,   pressRevolt,      pressUpgrade, finishUpgrade};
    return !guideController().isInGuide() || std::ranges::count(still, guideController().getStep()) == 0;
}

// --- where to go on ----------------------------------------------------------------------------------------

void MapTutorial::resume()
{
    GuideController& guide = guideController();
    if (!guide.isInGuide())
        return;
    guide.showTopMaskLayer();
    if (guide.getStep() != firstRun)
        return runStored();
    viewport_.setGuideView(true);
    guide.onOpenFirstDialog();
}

void MapTutorial::runStored()
{
    GuideController& guide = guideController();
    const int64_t step = guide.getStep();
    switch (step) {
    case placeTreasury:
        return returnToWork(step, afterTreasury);
    case placeLumberYard:
        return returnToWork(step, finishLumberYard);
    case placeTower:
        return returnToWork(step, finishTower);
    case hurryUpgrade:
        return returnToWork(step, finishUpgrade);
    case trainSoldiers:
        return guide.doGuideHandle(ownPlayer().guideHaveSoldierNum < soldiersToTrain ? freed : trainSoldiers);
    case pointToRevolt:
    case pointToBarracks:
    case returnToTasks:
        GameEvent::dispatchEvent(GameEvent::EVENT_GUIDE);
        break;
    default:
        break;
    }
    guide.doGuideHandle();
    guideBuildEnd();
}

void MapTutorial::returnToWork(int64_t step, int64_t whenDone)
{
    GuideController& guide = guideController();
    const auto building = ownPlayer().getBuildByBid(GuideItemModel(step).building());
    if (BuildItemView* view =
            building && building->isBusy() ? map_.getBuilding(building->mapId()) : nullptr) {
        map_.antoMoveMap(view->position(), MapViewport::besideTheTutor);
        return map_.alertMenuByBid(building->mapId()); // which leads on
    }
    if (step == hurryUpgrade && ownPlayer().getMainCityBuildLevel() < 2)
        return guide.doGuideHandle(pointToTasks);
    if (!building)
        return guide.doGuideHandle(step - 1); // which points at the store
    guide.doGuideHandle(whenDone);
    guideBuildEnd();
}

void MapTutorial::tick()
{
    if (!guideController().isInGuide() || !isCityBare() || isSomethingLeading())
        secondsAlone_ = 0;
    else if (++secondsAlone_ >= patience)
        takeUpThread();
}

/// An answer was lost, a window closed, or the arrow has left the screen.
void MapTutorial::takeUpThread()
{
    GuideController& guide = guideController();
    secondsAlone_ = 0;
    map_.cancelBuildClick(); // a building in hand has left the sight, and keeps the buttons away
    if (BuildItemView* building = awaitedBuilding())
        return pointAt(building);
    if (guide.isInStep(placeWall)) {
        openBuildStore("dec", wall);
        return;
    }
    guide.reset(nearestStart(guide.currentState));
    runStored();
}

} // namespace qv
