#include "client/fight/hub_guides.h"

#include "client/battle/rules/battle_type.h"
#include "client/channel/rpc_slaves.h"
#include "client/fight/hub_page.h"
#include "client/guide/models/guide_controller.h"
#include "client/guide/models/hole_step.h"
#include "client/kit/tutor.h"
#include "client/player/game_user.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"
#include "engine/anim/figure.h"
#include "engine/ui/zoom_view.h"

namespace qv
{

using ConfigHelp::getTipStr;
using Page = PlayInterfaceView::Page;
using Veil = HoleStep::Veil;

namespace
{

constexpr double breath = 0.2; // seconds before a mask, in which its target comes to rest

bool isDone(GameUser::GUIDE_SIGN_NUM sign) { return ownPlayer().isGuideSignComplete(sign); }

constexpr float usualWords = 355, lowWords = 190;

void addTutor(Node& signs, const std::string& text, float heightOfWords = usualWords)
{
    const float edge = signs.width() - GlobalLiuHaiW();
    signs.add(addOtherGuider(true)).setPosition(edge - 350, 0);
    addOtherGuideDialog({.right = true, .text = text, .playIntro = true})
        .addTo(signs)
        .setPosition(edge - 280, heightOfWords);
}

void addArrow(Node& signs, Point tip, ArrowDirection direction = ArrowDirection::Under)
{
    guideArrowAction(true, direction).addTo(signs).setPosition(tip);
}

/// The tutor speaks, and a ring turns around a tab.
HoleStep tabHole(Veil veil, std::string text)
{
    return {
        .grow = {0, -7},
        .shift = {0, -7},
        .veil = veil,
        .endsFromOutside = true,
        .decorate = [text = std::move(text)](Node& signs, Rect hole) {
            signs.add(addGuideAperture(0.8f)).setPosition(hole.center());
            addArrow(signs, hole.center() + Point{hole.width / 4, -hole.height / 4}, ArrowDirection::Left);
            addTutor(signs, text);
        }};
}

HoleStep placeHole(std::string text)
{
    constexpr float tapEnds = 25;
    return {
        .grow = {10, 40},
        .veil = Veil::clear,
        .slop = tapEnds,
        .endsFromOutside = true,
        .decorate = [text = std::move(text)](Node& signs, Rect hole) {
            signs.add(addGuideAperture()).setPosition(hole.center());
            addArrow(signs, hole.center() + Point{-hole.width / 4, hole.height / 4}, ArrowDirection::Right);
            addTutor(signs, text, hole.center().y > (usualWords + lowWords) / 2 ? lowWords : usualWords);
        }};
}

HoleStep cagesHole()
{
    return {.veil = Veil::dim, .touch = HoleStep::Touch::holeOnly, .decorate = [](Node& signs, Rect hole) {
                addArrow(signs, {hole.x + 120, hole.top()});
                addTutor(signs, getTipStr("cage_yindao_1000"));
            }};
}

/// With a few words above it, or to its left where there is more room.
HoleStep buttonHole(const char* text, bool isAbove = false)
{
    return {
        .veil = Veil::clear, .decorate = [text, isAbove](Node& signs, Rect hole) {
            constexpr float arrowLength = 90, gap = 20;
            const Point top{hole.center().x, hole.top()};
            addArrow(signs, top);
            Node& words = signs.add(addGuideKuang(getTipStr(text)));
            words.setAnchor(isAbove ? Point{0.5f, 0} : Point{1, 0.5f});
            words.setPosition(isAbove ? top + Point{0, arrowLength} : Point{hole.x - gap, hole.center().y});
        }};
}

} // namespace

HubGuides::HubGuides(PlayInterfaceView& hub, Ui& ui) : hub_(hub), ui_(ui)
{
    const auto on = [this](std::string_view event, auto hear) {
        GameEvent::addEventListener(event, {&hub_, hear});
    };
    on(GameEvent::EVENT_QV_BATTLE_GAME_END, [this](const Event& battle) { checkGuide(battle); });
    on(GameEvent::EVENT_FIGHT_CLOSE, [this] { leaveFirstBattle(); });
    on(GameEvent::Event_QV_SLAVE_GUIDE, [this](const Event& event) { addEventSlaveGuide(event); });
    on(GameEvent::EVENT_SLAVE_REFRESH, [this] { refreshSlaveGuide(); });
    if (guideController().isInStep(GuideType::firstTrainingStage))
        showTrainingAlone();
    else
        checkActivityGuide();
}

HubGuides::~HubGuides()
{
    if (app())
        ownPlayer().isCurrentSlaveGuide = false; // else later finishes would count as guided
}

void HubGuides::later(std::function<void()> step) { hub_.after(breath, std::move(step)); }

bool HubGuides::point(HoleStep step, NodeRef target, std::function<void()> onTouched)
{
    if (!target || !target->shown())
        return false;
    step.target = target;
    step.onTouched = {&hub_, std::move(onTouched)};
    NodeTool::remove(mask_);
    mask_ = showHole(std::move(step), &hub_);
    return true;
}

// --- the tutorial ----------------------------------------------------------------------------------------

void HubGuides::showTrainingAlone()
{
    hub_.changeSelectView(Page::train);
    for (const char* other : {"btn_title_1", "btn_title_3"})
        ui_.setVisible(other, false);
    hub_.setChatVisible(false);
    hub_.setRechargeVisible(false);
}

void HubGuides::leaveFirstBattle()
{
    const GuideController& guide = guideController();
    hasFought_ = hasFought_ || guide.isInGuide();
    if (guide.isInStep(GuideType::firstTrainingStage) || guide.isInStep(GuideType::leaveFirstBattle))
        hub_.onClose();
}

void HubGuides::closed() const
{
    if (!hasFought_ && guideController().isInStep(GuideType::firstTrainingStage))
        GameEvent::dispatchEvent(GameEvent::EVENT_GUIDE); // the HUD points at its battle button again
}

// --- activities and bounties -----------------------------------------------------------------------------

void HubGuides::checkActivityUnlockGuide()
{
    const record::Modes::Opening heroTown = ownPlayer().isOpenTrialTower();
    point(tabHole(Veil::low, heroTown.isOpen ? "" : formatText(getTipStr("activity_1000"), heroTown.stage)),
          ui_.child("btn_title_2"));
}

void HubGuides::checkGuide(const Event& battle)
{
    if (guideController().isInGuide() || checkActivityGuide() || checkRewardOffOpenGuide())
        return;
    const bool caughtSlave = battle["isWin"].toBool() && battle["fightStatus"] == TYPE_OCCUPY;
    if (!isDone(GameUser::SLAVEGUIDESIGN) && caughtSlave && ownPlayer().getIsFirstCageHaveSlave())
        later([this] { startSlaveGuide(); });
}

bool HubGuides::checkActivityGuide()
{
    const bool isDue = !isDone(GameUser::ACTIVITYGUIDESIGN) && ownPlayer().isOpenActive().isOpen;
    if (isDue)
        leadTo({GameUser::ACTIVITYGUIDESIGN, "activity_1002", "active_1", "activity_1003"});
    return isDue;
}

bool HubGuides::checkRewardOffOpenGuide()
{
    const bool isDue = !isDone(GameUser::REWARDOFFOPENGUIDESIGN) && ownPlayer().isOpenRewardTask().isOpen;
    if (isDue)
        leadTo({GameUser::REWARDOFFOPENGUIDESIGN, "activity_1005", "active_2", "activity_1004"});
    return isDue;
}

void HubGuides::leadTo(const Way& way)
{
    const auto pointAtPlace = [this, way] {
        HubPage* map = hub_.page(Page::active);
        if (!map)
            return;
        // It lies still until the mask goes, whether the place opens or not.
        const Ref<ZoomView> view = map->guideTarget("bg").as<ZoomView>();
        if (point(placeHole(getTipStr(way.placeText)), map->guideTarget(way.place),
                  [view] { view->setTouchable(true); }))
            view->setTouchable(false);
    };
    later([this, way, pointAtPlace] {
        if (point(tabHole(Veil::clear, getTipStr(way.tabText)), ui_.child("btn_title_1"),
                  [this, pointAtPlace] { later(pointAtPlace); }))
            RpcCode::slaveGuideSign(way.sign, 1);
    });
}

// --- the first slave -------------------------------------------------------------------------------------

void HubGuides::startSlaveGuide()
{
    HubPage* cages = hub_.page(Page::slave);
    const auto toDetails = [this] {
        hub_.changeSelectView(Page::slave_details);
        later([this] { pointAtSlave("mask_btn", "cage_yindao_1002"); });
    };
    if (!cages || !point(cagesHole(), cages->guideTarget("guide_mask"), toDetails))
        return;
    ownPlayer().isCurrentSlaveGuide = true;
    RpcCode::slaveGuideSign(GameUser::SLAVEGUIDESIGN, 1);
}

void HubGuides::pointAtSlave(const char* button, const char* text)
{
    HubPage* details = hub_.page(Page::slave_details);
    if (!details || !point(buttonHole(text), details->guideTarget(button)))
        ownPlayer().isCurrentSlaveGuide = false;
}

void HubGuides::addEventSlaveGuide(const Event& event)
{
    if (!ownPlayer().isCurrentSlaveGuide)
        return;
    if (event["type"] == "garrison") {
        later([this] { pointAtSlave("complete_btn", "cage_yindao_1004"); });
    } else if (event["type"] == "complete") {
        later([this] { pointAtSlave("btn_collect", "cage_yindao_1005"); });
    } else if (event["type"] == "box") {
        constexpr double keysFly = 3; // their counter covers the chest meanwhile
        hub_.changeSelectView(Page::slave);
        hub_.after(keysFly, [this] {
            ownPlayer().isCurrentSlaveGuide = false;
            point(buttonHole("cage_yindao_1006", true), hub_.page(Page::slave)->guideTarget("btn_box"));
        });
    }
}

void HubGuides::refreshSlaveGuide()
{
    if (ownPlayer().isCurrentSlaveGuide && !ownPlayer().getIsFirstCageHaveSlave())
        NodeTool::remove(mask_);
}

} // namespace qv
