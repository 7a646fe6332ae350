/*
 * Drives the tutorial as a chain of steps, of which one is awaited at a time. Screens report what
 * happened through stepManage(); when that is the awaited step, advance() shows it, awaits the one
 * after it and queues a report to the server. The answer to a report can bring a gift, and closing
 * the gift's view leads on through stepManage() again. `step_` is what the server is told, while
 * `currentState` is what the screens are compared with, and the two may differ for a while. Views
 * and listeners may call back in the middle of a step, so the state is set before they get control
 * wherever that matters.
 */
#include "client/guide/models/guide_controller.h"

#include "base/log.h"
#include "client/guide/models/traces.h"
#include "client/guide/overlay/guide_top_mask_view.h"
#include "client/guide/rpc_guide.h"
#include "client/kit/rewards/reward_view.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/scene_base.h"
#include "client/tables/config_help.h"

#include <algorithm>

namespace qv
{
namespace
{

constexpr int dialogZ = 20;
constexpr int topMaskZ = 1000;
constexpr double retrySeconds = 5;

// Without a step the event still goes out, with an empty value under "step".
void broadcast(Value step = {})
{
    GameEvent::dispatchEvent(GameEvent::EVENT_GUIDE, Value::map({{"step", std::move(step)}}));
}

} // namespace

GuideController& guideController() { return session().get<GuideController>(); }

// The list is searched once, so a call runs at most one step, even when the step awaited next is
// in the list too.
void GuideController::stepManage(std::initializer_list<int64_t> steps)
{
    if (isInGuide() && std::ranges::find(steps, currentState) != steps.end())
        advance();
}

// A given step becomes the awaited one first, so the call below finds it; once the tutorial has
// finished, both do nothing.
void GuideController::doGuideHandle(std::optional<int64_t> step)
{
    if (step)
        reset(*step);
    stepManage(currentState);
}

// A finished tutorial cannot be reopened here; only setStep() can do that.
void GuideController::reset(int64_t step)
{
    if (isInGuide())
        step_ = currentState = step;
}

void GuideController::setStep(int64_t step, bool checkUsed)
{
    step_ = step;
    currentState = isInGuide() ? GuideType::greeting : GuideType::finished; // until startUp()
    // The step itself is not compared here but its `backStep`, the place from which it would be
    // taken up again.
    if (checkUsed && GuideItemModel(step).isUsedGuide())
        setToMaxStep();
}

void GuideController::setToMaxStep()
{
    if (!isInGuide())
        return;
    // The state ends before the report goes out, and the report has no follow-up, so its answer
    // broadcasts nothing.
    reset(GuideType::finished);
    report({GuideType::finished, false});
}

void GuideController::startUp(int64_t step)
{
    if (!isInGuide())
        return;
    const int64_t backStep = GuideItemModel(step).row().backStep;
    currentState = step;
    // Only a step with a `backStep` changes `step_` as well; otherwise just the awaited step is
    // set.
    if (backStep > 0)
        reset(backStep);
}

void GuideController::advance()
{
    removeGuideLayer();
    // When the record shows a later step as done, the tutorial jumps there. If the treasury and
    // the lumber yard both stand while the treasury is awaited, it goes on from the lumber yard at
    // least.
    if (const int64_t done = lastStepDone(currentState).value_or(currentState); done != currentState) {
        removeGuideArrow();
        reset(done);
        isSetNextStep_ = true;
        if (GuideItemModel(done).building())
            return broadcast(); // the map opens its menu, which leads on
    }
    const GuideItemModel step(currentState);
    if (!step.exists()) {
        logInfo(concat("the tutorial has no step ", currentState, ", and ends here"));
        return setToMaxStep();
    }
    // The flag tells whether a step was run inside show(). It is cleared here, and a nested
    // advance() that gets through leaves it true; going on then would set the state back to the
    // successor of an older step.
    isSetNextStep_ = false;
    show(step);
    if (std::exchange(isSetNextStep_, true)) // a listener or the view has led further already
        return;
    // What is reported is the step now awaited, not the one just shown, since reset() has changed
    // `step_`.
    reset(step.getNextStep());
    report({step_, true});
}

void GuideController::show(const GuideItemModel& step)
{
    switch (step.kind()) {
    case GuideItemModel::Kind::nothing:
        break;
    case GuideItemModel::Kind::dialog:
        showDialog(step);
        break;
    case GuideItemModel::Kind::broadcast:
        broadcast(step.getStep());
        break;
    case GuideItemModel::Kind::mask:
        showLayer(views.mask(step), 0);
        break;
    case GuideItemModel::Kind::pointer:
        broadcast(step.getStep());
        showLayer(views.pointer(step), dialogZ);
        break;
    }
}

// The old layer goes even when there is no new view. Without a running view the new one is
// destroyed on return.
void GuideController::showLayer(GuideViews::View view, int z)
{
    removeGuideLayer();
    if (!view || !runningView())
        return;
    runningView()->guideLayer = view.get(); // before it enters, since it may lead on at once
    runningView()->add(std::move(view), z);
}

// The step is captured by value, because the dialog closes long after the caller's step is gone.
void GuideController::showDialog(const GuideItemModel& step)
{
    showLayer(views.dialog(step, {this, [this, step] { dialogClosed(step); }}), dialogZ);
}

void GuideController::dialogClosed(const GuideItemModel& step)
{
    const int64_t next = step.getNextStep();
    if (next == GuideType::pointToRevolt ||
        next == GuideType::pointToBarracks) // the map points at a building then
        broadcast();
    // advance() has normally made `next` the awaited step by now. If the tutorial has moved
    // elsewhere in the meantime, the call does nothing.
    if (step.isDoNext())
        stepManage(next);
    else
        broadcast();
}

void GuideController::showTopMaskLayer()
{
    // The former mask is removed first, so repeated calls do not pile up masks.
    NodeTool::remove(guideTopMaskView);
    guideTopMaskView = showOnScene(views.topMask(), {.z = topMaskZ});
}

void GuideController::blockTouches(bool isOn)
{
    if (const auto mask = guideTopMaskView.as<GuideTopMaskView>())
        mask->setIsSwallow(isOn);
}

void GuideController::removeGuideLayer()
{
    if (runningView())
        NodeTool::remove(runningView()->guideLayer);
}

NodeRef GuideController::addArrow(GuideArrow arrow)
{
    // Old signs go before the conditions are checked, so a call for a step that is not awaited
    // just clears them.
    removeGuideArrow();
    removeGuideBtnLight();
    if (!isInGuide() || !arrow.node || std::ranges::find(arrow.step, currentState) == arrow.step.end())
        return {};
    // The glow hangs on the button and not on the arrow, so it has its own reference, and
    // removeGuideArrow() leaves it alone. It is made before `arrow` is moved from.
    if (arrow.LightNode)
        btnLight_ = addGuideLight(*arrow.LightNode, arrow.lightScale);
    return guideArrow_ = addGuideArrow(std::move(arrow));
}

void GuideController::removeGuideArrow() { NodeTool::remove(guideArrow_); }

void GuideController::removeGuideBtnLight() { NodeTool::remove(btnLight_); }

void GuideController::buildMenuBtn()
{
    // This has to come first, as stepManage() may change the awaited step.
    if (isInStep(GuideType::openCityToUpgrade))
        broadcast();
    stepManage({GuideType::placeTreasury, GuideType::placeLumberYard, GuideType::buildMenuOpened,
                GuideType::placeTower, GuideType::openBarracks, GuideType::openCityToUpgrade,
                GuideType::hurryUpgrade, GuideType::openCityForDefence, GuideType::openCityForRevolt});
}

// Answers nothing outside the three steps that place a building. The id is that of the building
// for the player's own nation.
std::optional<GuideController::StoreItem> GuideController::buildShopItem() const
{
    if (!isInStep(GuideType::placeTreasury) && !isInStep(GuideType::placeLumberYard) &&
        !isInStep(GuideType::placeTower))
        return {};
    return StoreItem{isInStep(GuideType::placeTower) ? "mt" : "build",
                     GuideItemModel(currentState).building().buildingId()};
}

void GuideController::buildShopItemEnd()
{
    if (!isInGuide())
        return;
    constexpr int closeBuildMenu = 2;
    GameEvent::dispatchEvent(GameEvent::GAME_QV_FUNC_EVENT_ADAPTER, Value::map({{"etype", closeBuildMenu}}));
    // Only `currentState` moves, without a view or a report, so that the call below finds
    // `afterTreasury` awaited and runs it.
    if (isInStep(GuideType::finishTreasury))
        currentState = GuideType::afterTreasury;
    // Remembered here, since stepManage() moves on from `finishTower` before the event is sent.
    const bool isLastBuilding = isInStep(GuideType::finishTower);
    stepManage({GuideType::afterTreasury, GuideType::finishLumberYard, GuideType::finishTower,
                GuideType::finishUpgrade});
    if (isLastBuilding)
        GameEvent::dispatchEvent(GameEvent::GUIDE_BUILD_END);
}

void GuideController::baseBuildCancelTouch(int kind)
{
    if (kind == 0 && buildShopItem())
        doGuideHandle(currentState - 1); // the tip that leads to the store
    else
        stepManage(GuideType::placeWall);
}

// Reports go one after the other and are repeated until they are answered: side by side, the server could
// keep an older step, and a lost one would leave the player waiting for his gift. Only the newest has to
// wait.
void GuideController::report(Report report)
{
    // At most two are held. With 5 on its way and 6 waiting, a new 7 replaces 6; the first is
    // never touched, because its request is still running or about to be repeated.
    if (reports_.size() > 1)
        reports_.pop_back();
    reports_.push_back(report);
    if (reports_.size() == 1)
        sendReport();
}

void GuideController::sendReport()
{
    // A copy, since the entry may have left the queue when the answer is handled.
    const Report sent = reports_.front();
    const auto answered = [this, sent](const Value& result) {
        if (sent.hasFollowUp && result == true)
            followUp(sent.step);
    };
    const auto ended = [this](Http::End end) {
        // A lost report is repeated only while nothing newer waits; otherwise it is dropped and
        // the newer one goes out. It stays at the front during the pause, so report() does not
        // start a second request beside it. Every other end counts as settled.
        if (end == Http::End::NoConnection && reports_.size() == 1) {
            retry_ = after(retrySeconds, [this] { sendReport(); });
            return;
        }
        reports_.pop_front();
        if (!reports_.empty())
            sendReport();
    };
    RpcCode::onGuideNext(sent.step, {this, answered}, {this, ended},
                         sent.hasFollowUp && bringsGift(sent.step));
}

void GuideController::followUp(int64_t step)
{
    // The last step only tells the listeners; a gift step fetches its gift, and for other steps
    // nothing follows.
    if (step == GuideType::finished)
        broadcast();
    else if (bringsGift(step))
        fetchGift(step);
}

void GuideController::fetchGift(int64_t step)
{
    const auto ended = [this, step](Http::End end) {
        // This has its own timer, so a repeated report and a repeated request for a gift do not
        // cancel each other.
        if (end == Http::End::NoConnection)
            giftRetry_ = after(retrySeconds, [this, step] { fetchGift(step); });
    };
    RpcCode::guideAddSoldier({this, [this, step](const Value& answer) { giftArrived(step, answer); }},
                             {this, ended});
}

void GuideController::giftArrived(int64_t step, const Value& answer)
{
    // The soldiers are taken when "awards" is empty; when both are, the player goes on without a
    // view.
    const Value& gift = answer[answer["awards"].empty() ? "soldierList" : "awards"];
    if (!gift.empty()) {
        // The tutorial waits until the view is closed, and then runs the gift's step.
        const Callback<> goOn{this, [this, step] { stepManage(step); }};
        const auto view = RewardView::show(Value::map({{"awards", gift}}), {.onClosed = goOn});
        view->isFreeClose(false);
        if (step == GuideType::soldierGift)
            view->setTitle(ConfigHelp::getTipStr("guide_archers"));
        return;
    }
    stepManage(step);                    // he has had it before
    stepManage(GuideType::pointToTasks); // which the end of a gift completes
}

} // namespace qv
