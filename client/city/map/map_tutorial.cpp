/*
 * Leads the player through the tutorial on the city map and brings him back to it when he has lost
 * the way. Guide events reach doGuide(), which chooses by the controller's currentState whether to
 * glide, to point at a building or to open the menu of a busy one. Once resume() has run, look()
 * checks the screen four times a second and adds up in secondsLost_ how long nothing has led. When
 * that lasts too long, takeUpThread() sets the controller to a step from which he can go on. The
 * target is not stored: awaitedBuilding() derives it anew from the controller.
 */
#include "client/city/map/map_tutorial.h"

#include "client/battle/battle.h"
#include "client/city/building/build_item_view.h"
#include "client/city/map/game_world_controller.h"
#include "client/city/map/map_viewport.h"
#include "client/guide/guide.h"
#include "client/guide/models/hole_step.h"
#include "client/guide/models/traces.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/loading.h"
#include "client/kit/pop_up_base_mask.h"
#include "client/kit/rewards/reward_view.h"
#include "client/kit/ways/city_ways.h"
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

// Seconds.
constexpr double pause = 0.25;            // between two looks at the screen
constexpr double patience = 6;            // with nothing that leads
constexpr double patienceWithWindows = 2; // that wait for what is done
// A barracks has an id of its own for each nation: nation 2 gives 10004 + 100 * 2 = 10204.
constexpr int64_t humanBarracks = 10004, nationsApart = 100, wall = 10013;

template <size_t count>
bool isAwaited(const int64_t (&steps)[count])
{
    return std::ranges::count(steps, guideController().currentState) > 0;
}

bool isInSight(const NodeRef& sign)
{
    // Only the sign's own origin is tested, so an arrow whose origin has been dragged off the
    // screen no longer counts as leading, though it still exists.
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
    // Battles, pop-ups and a visit to another player's city all make this false, so look() then
    // goes by the windows instead.
    const SceneBase* scene = runningView();
    return scene && !scene->isInFightView() && scene->isNotPop() && !scene->isHaveSamallPopList() &&
           VISIT_UID().empty();
}

template <class View>
std::vector<Ref<View>> shownOnScene()
{
    // The views are gathered before the caller acts on them, so closing one does not change the
    // list of children while it is being walked.
    std::vector<Ref<View>> shown;
    if (const SceneBase* scene = runningView())
        for (const auto& child : scene->children())
            if (auto* view = dynamic_cast<View*>(child.get()); view && view->visible())
                shown.emplace_back(view);
    return shown;
}

/// Windows wait for what his record shows as done.
bool areWindowsOutdated()
{
    const SceneBase* scene = runningView();
    // A question or a reward still needs the player's own tap, so neither is ever treated as
    // outdated.
    return scene && !scene->isInFightView() && !isLoading() && shownOnScene<AlertYesNo>().empty() &&
           shownOnScene<RewardView>().empty() && lastStepDone(guideController().currentState);
}

/// Those of the tutorial as well, which he cannot close.
void closeWindows()
{
    for (const Ref<PopUpBaseMask>& dialog : shownOnScene<PopUpBaseMask>())
        if (dialog)
            dialog->onClose();
    removeAllSceneChild();
}

/// Where the way to what is awaited begins. A login goes back further, to where the tutor tells what it is
/// about.
int64_t nearestStart(int64_t step)
{
    // Left is the step that was lost, right the one to begin again with: who was lost at
    // claimAchievement starts at claimTask. A step paired with itself is repeated as it is, and
    // its backStep in the table is not asked.
    constexpr std::pair<int64_t, int64_t> starts[] = {
        {pointToTreasury, pointToTreasury},
        {placeTreasury, pointToTreasury},
        {finishTreasury, pointToTreasury},
        {finishLumberYard, pointToLumberYard},
        {finishTower, pointToTower},
        {openCityForRevolt, pointToRevolt},
        {pressRevolt, pointToRevolt},
        {trainSoldiers, pointToBarracks},
        {hurryUpgrade, pointToTasks},
        {finishUpgrade, pointToTasks},
        {claimTask, claimTask},
        {claimAchievement, claimTask},
        {goToWalls, returnToTasks},
        {placeWall, openStoreForWall},
        {harvest, harvest},
    };
    for (const auto& [lost, start] : starts)
        if (lost == step)
            return start;
    // For steps not listed above the table decides; a backStep of zero or less means that the step
    // itself can be repeated.
    const int64_t backStep = GuideItemModel(step).row().backStep;
    return backStep > 0 ? backStep : step;
}

} // namespace

void MapTutorial::listen()
{
    GameEvent::addEventListener(GameEvent::EVENT_GUIDE,
                                {map_, [this](const Event& event) { doGuide(event); }});
    GameEvent::addEventListener(GameEvent::GUIDE_BUILD_END, {map_, [this] { guideBuildEnd(); }});
}

// --- what the map does by itself ---------------------------------------------------------------------------

void MapTutorial::doGuide(const Event& event)
{
    switch (guideController().currentState) {
    case enterDefence:
        return onStartGuideBattleHandle();
    case openCityToUpgrade:
        return map_.moveToCity();
    case placeTreasury:
    case placeLumberYard:
    case placeTower:
    case hurryUpgrade:
        return returnToWork();
    case pointToBarracks:
    case pointToRevolt:
        return pointAtAwaited();
    case occupied:
    case freed:
        return viewport_.setGuideView(event["isScale"].toBool());
    case harvest: // the tutor has left: all of the screen is his
        // No shift to the right here, unlike the other glides: the city goes to the middle of the
        // screen.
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
        pointAtAwaited();
}

BuildItemView* MapTutorial::awaitedBuilding() const
{
    // Null means that no building is to be tapped in this step. Callers must also expect it where
    // the building is looked up on the map.
    if (isAwaited({openCityForDefence, pointToRevolt, openCityForRevolt}))
        return map_.getMainCity();
    if (isAwaited({pointToBarracks, openBarracks}))
        return map_.getBuilding(MapId(humanBarracks + nationsApart * ownPlayer().getNationId(), 0));
    return nullptr;
}

void MapTutorial::pointAtAwaited()
{
    const BuildItemView* building = awaitedBuilding();
    if (!building)
        return;
    // The old arrow goes before the glide starts, so that it does not point at the former target
    // while the map moves.
    guideController().removeGuideArrow();
    map_.cancelBuildClick(); // its name would cross the arrow
    map_.antoMoveMap(building->position(), MapViewport::besideTheTutor);
    // A tap on one that moves would miss.
    map_.after(MapViewport::glideSeconds, [this] { addArrow(); });
}

void MapTutorial::addArrow()
{
    // At a zoom of 0.3 the arrow appears at 2.5 * 0.3 = 0.75 of its own size.
    constexpr float size = 2.5f; // the map is drawn small
    constexpr int aboveMarks = 100;
    // Asked again, because the step may have changed or the building gone during the glide.
    BuildItemView* building = awaitedBuilding();
    if (!building)
        return;
    // The arrow aims at the middle of the width and at 70 percent of the picture's height, which
    // is above the floor. Without an arrow there are no words either, as they hang on it.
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
        // Multiplied by the scale of the arrow and the zoom: 1.3 * 2.5 * 0.3 is about 0.98, so the
        // words are read at nearly their own size.
        words.setScale(1.3f);
    }
}

bool MapTutorial::buildIsCanTouch(const BuildItemView& view)
{
    // While no building is awaited this refuses all of them. A positive answer also clears the
    // arrow and the guide layer, so ask only for a real tap, not to find out.
    if (&view != awaitedBuilding())
        return false;
    guideController().removeGuideArrow();
    guideController().removeGuideLayer();
    return true;
}

bool MapTutorial::isCanGuideMove()
{
    // In these steps the buildings stay where they are; outside the tutorial they can be moved
    // whatever the step.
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
    // Started before the branch below, so that the first run is watched over as well. look() does
    // nothing once the tutorial has ended.
    map_.every(pause, [this] { look(); });
    if (guide.getStep() != firstRun)
        return takeUpThread();
    viewport_.setGuideView(true);
    guide.onOpenFirstDialog();
}

void MapTutorial::returnToWork()
{
    const auto building =
        ownPlayer().getBuildByBid(GuideItemModel(guideController().currentState).building());
    // A building that is missing or no longer busy leaves view null, and then neither the map
    // moves nor a menu opens.
    const BuildItemView* view =
        building && building->isBusy() ? map_.getBuilding(building->mapId()) : nullptr;
    if (!view)
        return;
    map_.antoMoveMap(view->position(), MapViewport::besideTheTutor);
    map_.alertMenuByBid(building->mapId());
}

void MapTutorial::look()
{
    if (!guideController().isInGuide())
        return;
    // In the bare city he is lost when nothing leads; behind windows, when they wait for something
    // already done. One look that finds neither sets the count back to zero.
    const bool isFree = isCityBare();
    if (!isFree && !shownHole() && shownOnScene<RewardView>().empty())
        GameEvent::dispatchEvent(GameEvent::EVENT_GUIDE_CLOSE_TASK); // the window of tasks points once more
    secondsLost_ = (isFree ? !isSomethingLeading() : areWindowsOutdated()) ? secondsLost_ + pause : 0;
    // With looks 0.25 seconds apart, 6 seconds are 24 looks in a row, and 2 seconds are 8.
    if (secondsLost_ < (isFree ? patience : patienceWithWindows))
        return;
    // Cleared before acting, so that the new sign has the full time to appear before the next
    // attempt.
    secondsLost_ = 0;
    if (!isFree)
        closeWindows();
    map_.cancelBuildClick(); // a building in hand has left the sight, and keeps the buttons away
    takeUpThread();
}

/// After a login; or an answer was lost, a window closed, or the arrow has left the screen.
void MapTutorial::takeUpThread()
{
    GuideController& guide = guideController();
    // The reset has to come first, since doGuideHandle() and the questions below go by the
    // controller's step.
    guide.reset(nearestStart(guide.currentState));
    guide.doGuideHandle();
    if (guide.isInStep(goToWalls)) // which the window of tasks would complete
        guide.doGuideHandle(returnToTasks);
    else if (guide.isInStep(placeWall))
        openBuildStore("dec", wall);
    else if (runningView() && !runningView()->guideLayer)
        pointAtAwaited();
}

} // namespace qv
