/*
 * Teaches the player about the hub by laying a mask with a hole over one target at a time. Events
 * of battles and slaves choose a lesson, later() holds it back until nothing covers the hub, and
 * teach() finds the target and shows the mask; a touch or a further event leads to the next
 * lesson. A target must be on a page that has been made and is shown, so the page is changed
 * before its lesson is taught. Signs kept with the player stop the one-time guides from coming
 * again, and his isCurrentSlaveGuide marks the slave guide as running.
 */
#include "client/fight/hub_guides.h"

#include "client/battle/rules/battle_type.h"
#include "client/channel/rpc_slaves.h"
#include "client/fight/hub_page.h"
#include "client/guide/models/guide_controller.h"
#include "client/guide/models/hole_signs.h"
#include "client/guide/models/hole_step.h"
#include "client/player/game_user.h"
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

// Decides how the mask looks and behaves, and where the target is sought: a tab in the hub's own
// layout, the others through their page.
enum class Kind { tab, place, cages, button };

// `text` is a key for getTipStr and not the words themselves. The table below is indexed with the
// number of a HubLesson, unchecked, so a new lesson needs its row at the same position as its
// enumerator.
struct Lesson {
    Kind kind;
    Page page; // that has the target; of a tab, the hub itself has it
    const char *target, *text;
};
// By HubLesson.
constexpr Lesson lessons[] = {{Kind::tab, Page::train, "btn_title_2", "activity_1000"},
                              {Kind::tab, Page::active, "btn_title_1", "activity_1002"},
                              {Kind::place, Page::active, "active_1", "activity_1003"},
                              {Kind::tab, Page::active, "btn_title_1", "activity_1005"},
                              {Kind::place, Page::active, "active_2", "activity_1004"},
                              {Kind::cages, Page::slave, "guide_mask", "cage_yindao_1000"},
                              {Kind::button, Page::slave_details, "mask_btn", "cage_yindao_1002"},
                              {Kind::button, Page::slave_details, "complete_btn", "cage_yindao_1004"},
                              {Kind::button, Page::slave_details, "btn_collect", "cage_yindao_1005"},
                              {Kind::button, Page::slave, "btn_box", "cage_yindao_1006"}};

void decorate(Kind kind, const std::string& text, Node& signs, Rect hole)
{
    constexpr float firstCage = 240, usualWords = 355, lowWords = 190;
    if (kind == Kind::tab || kind == Kind::place)
        signs.add(addGuideAperture(kind == Kind::tab ? 0.8f : 1)).setPosition(hole.center());
    // The target spans more than the first cage. `hole` is a copy, so narrowing it moves only the
    // arrow and leaves the real hole as it is.
    if (kind == Kind::cages)
        hole.width = firstCage;
    // With signs 960 wide, for example, a button centred at 700 gets its arrow from the right, and
    // one at 300 from above.
    const bool isInRow = kind == Kind::button && hole.center().x > signs.width() / 2; // under others
    pointAtHole(signs, hole, kind == Kind::tab || isInRow ? ArrowFrom::right : ArrowFrom::above);
    // A button has its words beside it, so the tutor does not appear.
    if (kind == Kind::button)
        return noteBeside(signs, hole, text);
    // The limit lies midway between the two heights, (355 + 190) / 2 = 272.5. A place centred at y
    // 300 would meet the usual words and sends them down to 190; one at 250 leaves them at 355. A
    // tab sends them down in any case.
    const bool isInTheWay =
        kind == Kind::tab || (kind == Kind::place && hole.center().y > (usualWords + lowWords) / 2);
    letTutorSpeak(signs, {.text = text, .right = true, .height = isInTheWay ? lowWords : usualWords});
}

// Prepares everything that depends on the lesson alone; teach() adds the target and what happens
// on a touch.
HoleStep holeFor(HubLesson id)
{
    constexpr float tapEnds = 25;
    const Lesson& lesson = lessons[static_cast<size_t>(id)];
    std::string text = getTipStr(lesson.text);
    // Only this text has a gap to fill: the stage that opens the activities.
    if (id == HubLesson::trainFirst)
        text = formatText(text, ownPlayer().isOpenActive().stage);
    // The lambda keeps its own copies of kind and text, because the mask draws its signs after
    // this function has returned.
    HoleStep step{.veil = id == HubLesson::trainFirst ? Veil::low : Veil::clear,
                  .decorate = [kind = lesson.kind, text](Node& signs, Rect hole) {
                      decorate(kind, text, signs, hole);
                  }};
    switch (lesson.kind) {
    case Kind::tab:
        step.grow = {0, -7};
        step.shift = {0, -7};
        step.endsFromOutside = true;
        if (id == HubLesson::trainFirst) // which wants nothing of him
            step.touch = HoleStep::Touch::explains;
        break;
    case Kind::place:
        step.grow = {10, 40};
        step.slop = tapEnds;
        step.endsFromOutside = true;
        break;
    case Kind::cages:
        step.veil = Veil::dim;
        step.touch = HoleStep::Touch::holeOnly;
        break;
    case Kind::button:
        step.veil = Veil::dark;
        break;
    }
    return step;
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
    // The hub chose its first page before it made this object, so changeSelectView could not
    // explain the locks then, and it is made up for here. The tutorial goes first, then the guide
    // to open activities; the locks are left for when neither applies.
    if (guideController().isInStep(GuideType::firstTrainingStage))
        showTrainingAlone();
    else if (!checkActivityGuide())
        later([this] { explainLocks(); });
}

HubGuides::~HubGuides()
{
    // At the end of the program the app can be gone before the hub, and the player with it.
    if (app())
        ownPlayer().isCurrentSlaveGuide = false; // else later finishes would count as guided
}

void HubGuides::later(std::function<void()> step)
{
    // Tries again every 0.2 seconds, without limit: a dialog that stays for a second costs about
    // five rounds. The step may thus run much later than it was asked for, and must check again
    // what it relies on.
    hub_.after(breath, [this, step = std::move(step)] { isCovered(hub_) ? later(step) : step(); });
}

// On false nothing has changed: an earlier mask stays, and `onTouched` will not be called.
bool HubGuides::teach(HubLesson lesson, std::function<void()> onTouched)
{
    const auto& [kind, page, name, text] = lessons[static_cast<size_t>(lesson)];
    // A page that was never shown does not exist yet, which counts as having no target.
    const NodeRef target = kind == Kind::tab ? NodeRef(ui_.child(name))
                           : hub_.page(page) ? hub_.page(page)->guideTarget(name)
                                             : NodeRef();
    if (!target || !target->shown())
        return false;
    HoleStep step = holeFor(lesson);
    step.target = target;
    step.onTouched = {&hub_, std::move(onTouched)};
    // The former mask goes first, so that two never lie over each other.
    NodeTool::remove(mask_);
    mask_ = showHole(std::move(step), &hub_);
    return true;
}

void HubGuides::explainLocks()
{
    // No sign is stored for this lesson, so it returns each time the map comes to the front while
    // the activities are closed.
    const HubPage* map = hub_.page(Page::active);
    if (map && map->shown() && !ownPlayer().isOpenActive().isOpen)
        teach(HubLesson::trainFirst);
}

// --- the tutorial ----------------------------------------------------------------------------------------

void HubGuides::showTrainingAlone()
{
    hub_.changeSelectView(Page::train);
    // These two are the tabs of the activities and the slaves; only btn_title_2, the training,
    // remains.
    for (const char* other : {"btn_title_1", "btn_title_3"})
        ui_.setVisible(other, false);
    hub_.setChatVisible(false);
    hub_.setRechargeVisible(false);
}

void HubGuides::leaveFirstBattle()
{
    const GuideController& guide = guideController();
    // Once true it stays true, as the tutorial may move on afterwards. It is set before onClose,
    // because closed() reads it when the hub leaves the screen.
    hasFought_ = hasFought_ || guide.isInGuide();
    if (guide.isInStep(GuideType::firstTrainingStage) || guide.isInStep(GuideType::leaveFirstBattle))
        hub_.onClose();
}

void HubGuides::closed() const
{
    // Applies when he leaves the hub in this step without having fought: the step is not done, and
    // he has to find his way back.
    if (!hasFought_ && guideController().isInStep(GuideType::firstTrainingStage))
        GameEvent::dispatchEvent(GameEvent::EVENT_GUIDE); // the HUD points at its battle button again
}

// --- activities and bounties -----------------------------------------------------------------------------

void HubGuides::checkGuide(const Event& battle)
{
    // The two checks also start their guides, so their order is a ranking and one battle starts
    // one guide at most. If a battle opens the activities and also brings the first slave, the
    // slave guide waits for a later capture.
    if (guideController().isInGuide() || checkActivityGuide() || checkRewardOffOpenGuide())
        return;
    const bool caughtSlave = battle["isWin"].toBool() && battle["fightStatus"] == TYPE_OCCUPY;
    if (!isDone(GameUser::SLAVEGUIDESIGN) && caughtSlave && ownPlayer().getIsFirstCageHaveSlave())
        later([this] { startSlaveGuide(); });
}

bool HubGuides::checkActivityGuide()
{
    // Answers whether the guide is due, not whether it was shown. The sign is stored only once the
    // tab's lesson stands, so a guide that found no target stays due.
    const bool isDue = !isDone(GameUser::ACTIVITYGUIDESIGN) && ownPlayer().isOpenActive().isOpen;
    if (isDue)
        leadTo(HubLesson::activities, HubLesson::heroTown, GameUser::ACTIVITYGUIDESIGN);
    return isDue;
}

bool HubGuides::checkRewardOffOpenGuide()
{
    const bool isDue = !isDone(GameUser::REWARDOFFOPENGUIDESIGN) && ownPlayer().isOpenRewardTask().isOpen;
    if (isDue)
        leadTo(HubLesson::bountiesAreThere, HubLesson::bounties, GameUser::REWARDOFFOPENGUIDESIGN);
    return isDue;
}

void HubGuides::leadTo(HubLesson tab, HubLesson place, int sign)
{
    // Runs after the touch on the tab has changed the page; the map is looked up only now, since
    // that touch may be what makes it.
    const auto pointAtPlace = [this, place] {
        HubPage* map = hub_.page(Page::active);
        if (!map)
            return;
        // It lies still until the mask goes, whether the place opens or not.
        const Ref<ZoomView> view = map->guideTarget("bg").as<ZoomView>();
        // Locked only when the mask really lies there, because only its callback unlocks the map
        // again; after a failed lesson it would stay stuck.
        if (teach(place, [view] { view->setTouchable(true); }))
            view->setTouchable(false);
    };
    later([this, tab, sign, pointAtPlace] {
        // The sign is stored when the tab is pointed at, so whoever leaves before the second
        // lesson does not see the guide again.
        if (teach(tab, [this, pointAtPlace] { later(pointAtPlace); }))
            RpcCode::slaveGuideSign(sign, 1);
    });
}

// --- the first slave -------------------------------------------------------------------------------------

void HubGuides::startSlaveGuide()
{
    const auto toDetails = [this] { // before, he may have left it, and meets it again
        RpcCode::slaveGuideSign(GameUser::SLAVEGUIDESIGN, 1);
        // The next lessons point at buttons of this page, so it must be in front before goOn looks
        // for them.
        hub_.changeSelectView(Page::slave_details);
        later([this] { goOn(HubLesson::garrison); });
    };
    // From here on addEventSlaveGuide listens; without the flag it ignores what the player does
    // with his slaves.
    if (teach(HubLesson::cages, toDetails))
        ownPlayer().isCurrentSlaveGuide = true;
}

void HubGuides::goOn(HubLesson lesson)
{
    // A missing target ends the whole guide, so that later events do not take it up halfway.
    if (!teach(lesson))
        ownPlayer().isCurrentSlaveGuide = false;
}

void HubGuides::addEventSlaveGuide(const Event& event)
{
    if (!ownPlayer().isCurrentSlaveGuide)
        return;
    // Each finished action brings the next lesson: the garrison leads to the work, its completion
    // to the reward, and the collected reward to the chest.
    if (event["type"] == "garrison") {
        later([this] { goOn(HubLesson::work); });
    } else if (event["type"] == "complete") {
        later([this] { goOn(HubLesson::reward); });
    } else if (event["type"] == "box") {
        constexpr double keysFly = 3; // their counter covers the chest meanwhile
        hub_.changeSelectView(Page::slave);
        // The keys are counted now and compared after the flight. If he held 100 and has opened
        // the chest for 50 meanwhile, 50 >= 100 fails and the lesson is dropped.
        hub_.after(keysFly, [this, keys = ownPlayer().getBoxKey()] {
            ownPlayer().isCurrentSlaveGuide = false;
            later([this, keys] {
                if (ownPlayer().getBoxKey() >= keys) // else he has found it by himself
                    teach(HubLesson::chest);
            });
        });
    }
}

void HubGuides::refreshSlaveGuide()
{
    // The lessons speak of the slave in the first cage; once he is gone, the mask would point at
    // nothing.
    if (ownPlayer().isCurrentSlaveGuide && !ownPlayer().getIsFirstCageHaveSlave())
        NodeTool::remove(mask_);
}

} // namespace qv
