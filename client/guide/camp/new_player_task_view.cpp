#include "client/guide/camp/new_player_task_view.h"

#include "client/goals/goals.h"
#include "client/guide/camp/camp_ways.h"
#include "client/guide/camp/rpc_camp.h"
#include "client/guide/models/army_hints.h"
#include "client/kit/items/item_popup_view.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/effects/shine.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/number_format.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "engine/ui/button.h"
#include "engine/ui/progress_bar.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

const record::Goals::Camp& camp() { return ownPlayer().getTrainingCamp(); }

std::string dayButton(int day) { return concat("img_btn_day_", day); }
std::string pageButton(int page) { return concat("btn_title_", page); }
std::string stageSlot(const TrainingCampTaskRow& stage) { return concat("stage_", stage.number); }

/// Where the short guides point, by their step.
struct Hint {
    CampGuide guide;
    int step;
    int64_t task;
    CampOffer offer;
};
constexpr Hint hints[] = {
    {CampGuide::hero, HeroGuide::claimChest, 8, CampOffer::Claim},
    {CampGuide::hero, HeroGuide::goToAltar, 9, CampOffer::Go},
    {CampGuide::soldiers, SoldierGuide::claimTraining, 11, CampOffer::Claim},
    {CampGuide::soldiers, SoldierGuide::claimChest, 12, CampOffer::Claim},
    {CampGuide::soldiers, SoldierGuide::goToAcademy, 13, CampOffer::Go},
};
constexpr int64_t openGoldChest = 8, buildAltar = 9;

int firstPage(CampGuide guide)
{
    constexpr int pages[] = {1, 2, 3};
    return pages[static_cast<int>(guide)];
}

std::string wordsOf(const TrainingCampRow& task) { return formatText(getTipStr(task.info), task.action_num); }

/// What it is, as the bubble above a chest tells it.
std::string wordsOf(const Award& award)
{
    return concat(ConfigHelp::getConfigName(award.thing), " x", withThousands(award.count));
}

} // namespace

NewPlayerTaskView::NewPlayerTaskView(CampGuide guide)
    : CommonBgView({.layout = "new_player_task/Layer_New_Player_Task_View",
                    .title = getTipStr("newbie_drill_1002"),
                    .purses = Purses::None}),
      day_(guide == CampGuide::none ? static_cast<int>(std::clamp<int64_t>(camp().dayNum, 1, daysOfCamp))
                                    : 1),
      page_(firstPage(guide)),
      tasks_(ui, {"new_player_task/Node_New_Player_Task_Item", "list", ""},
             std::bind_front(&NewPlayerTaskView::fillTask, this))
{
    for (int day = 1; day <= daysOfCamp; ++day) {
        ui.setText(dayButton(day) + "/ttf",
                   formatText(getTipStr("newbie_drill_1004"), getTipStr(concat("newbie_drill_day_", day))));
        ui.onTap(dayButton(day), [this, day] { selectDay(day); });
    }
    for (int page = 1; page <= pagesOfDay; ++page)
        ui.onTap(pageButton(page), [this, page] { selectPage(page); });
    if (guide == CampGuide::none)
        openWhereAwardsWait();
    getLayoutTime().setVisible(true);
    com_params.setText("ttf_time_tip", getTipStr(1445));
    updateView();

    using namespace GameEvent;
    addEventListener(GAME_QV_NEW_PLAYER_TASK_CHANGE, {this, &NewPlayerTaskView::updateView});
    addEventListener(UPDATE_SERVERTIME, {this, &NewPlayerTaskView::showTime});
    addEventListener(GAME_QV_NEW_PLAYER_TASK_GUIDE_EVENT, {this, [this](const Event& event) {
                                                               if (event["guideType"] == "hero")
                                                                   checkGuide(CampGuide::hero);
                                                               else if (event["guideType"] == "soldier")
                                                                   checkGuide(CampGuide::soldiers);
                                                           }});
    after(0.2, [this, guide] { checkGuide(guide); });
}

// --- days and pages --------------------------------------------------------------------------------------

void NewPlayerTaskView::openWhereAwardsWait()
{
    for (int day = 1; day <= std::min<int64_t>(camp().dayNum, daysOfCamp); ++day)
        for (int page = 1; page <= pagesOfDay; ++page)
            if (campClaimable(day, page) > 0) {
                day_ = day;
                page_ = page;
                return;
            }
}

void NewPlayerTaskView::selectDay(int day)
{
    if (day > camp().dayNum)
        return TipLayer::play2(getTipStr("newbie_drill_1003"));
    day_ = day;
    selectPage(1);
}

void NewPlayerTaskView::selectPage(int page)
{
    page_ = page;
    updateView();
    tasks_.view().scrollTo({});
}

void NewPlayerTaskView::updateView()
{
    showDays();
    showPages();
    tasks_.show(campTasks(day_, page_));
    showStages();
    showTime();
}

void NewPlayerTaskView::showDays()
{
    for (int day = 1; day <= daysOfCamp; ++day) {
        const bool isOpen = day <= camp().dayNum;
        const std::string button = dayButton(day);
        ui.child<Button>(button).setLook(day == day_ ? Button::Look::Chosen : Button::Look::Normal);
        ui.setVisible(button + "/lock", !isOpen);
        createTipNum(isOpen ? campClaimable(day) : 0, ui.child(button + "/tip_num"));
    }
}

void NewPlayerTaskView::showPages()
{
    for (int page = 1; page <= pagesOfDay; ++page) {
        const auto tasks = campTasks(day_, page);
        const std::string button = pageButton(page);
        ui.setVisible(button, !tasks.empty());
        if (tasks.empty())
            continue;
        // The last task is what the page is about.
        const auto [first, last] = std::ranges::minmax(tasks, {}, &TrainingCampRow::number);
        ui.child<Button>(button).setLook(page == page_ ? Button::Look::Chosen : Button::Look::Normal);
        ui.setText(button + "/label", getTipStr(first->module_name));
        ui.setPicture(button + "/sign", signOfGoal(last->action_type, last->action_factor));
        createTipNum(campClaimable(day_, page), ui.child(button + "/tip_num"));
    }
}

void NewPlayerTaskView::showTime()
{
    if (camp().endTime <= SERVERTIME()) {
        TipLayer::play2(getTipStr("activity_1007"));
        after(0.01, [this] { onClose(); });
        return;
    }
    com_params.setText("ttf_time", GlobalTimeFormat(camp().endTime, {.shortForm = true}));
    const bool opensMore = camp().dayNum < daysOfCamp && camp().resetTime > SERVERTIME();
    ui.setText("ttf_new", opensMore ? formatText(getTipStr("newbie_drill_1001"),
                                                 GlobalTimeFormat(camp().resetTime, {.shortForm = true}))
                                    : std::string());
}

// --- tasks -----------------------------------------------------------------------------------------------

void NewPlayerTaskView::fillTask(Ui& row, const TrainingCampRow* task)
{
    const CampOffer offer = campOffer(*task);
    const int64_t count = campProgress(task->number).count;
    const bool isRunning = campProgress(task->number).state == GoalState::Running;
    const bool isLocked = offer == CampOffer::NeedsCity || offer == CampOffer::NeedsTask;

    row.setPicture("sign", signOfGoal(task->action_type, task->action_factor));
    row.setText("ttf_info", wordsOf(*task));
    for (size_t place = 0; place < 2; ++place) {
        const std::string slot = concat("award_", place + 1);
        row.setVisible(slot, place < task->awards.size());
        if (place >= task->awards.size())
            continue;
        const Award& award = task->awards[place];
        row.put(slot + "/cont", createItemIcon(award.thing).node);
        row.setText(slot + "/ttf_num", shopNum(award.count));
        setCommonQualityBg(row.child(slot + "/img_quality"), award.thing);
        row.onTap(slot, [thing = award.thing] { ItemPopupView::show(thing); });
    }

    row.setVisible("bar_bg", isRunning || isLocked);
    row.child("bar_bg").setPosition(row.child("bar_bg").position().x,
                                    row.root().height() / 2 + (offer == CampOffer::None ? 0 : 26));
    row.setShare("bar", count, task->action_num);
    row.setText("ttf_count", concat(withThousands(count), "/", withThousands(task->action_num)));

    row.setVisible("btn_sure", offer == CampOffer::Go);
    row.onTap("btn_sure", [this, task] { go(*task); });
    row.setVisible("btn_award", offer == CampOffer::Claim);
    row.onTap("btn_award", [this, task] { claim(*task); });
    if (offer == CampOffer::Claim)
        CreateBtnGuang(row.child("btn_award"));
    row.setVisible("ttf_claimed", offer == CampOffer::Claimed);

    row.setVisible("locked", isLocked);
    row.setText("locked/ttf", offer == CampOffer::NeedsCity
                                  ? formatText(getTipStr("newbie_drill_1005"), task->main_city_level_limit)
                                  : getTipStr("newbie_drill_1006"));
    row.onTap("locked", [offer, task] {
        if (offer == CampOffer::NeedsCity)
            gotoMainCityUp(task->main_city_level_limit);
        else
            TipLayer::play2(formatText(getTipStr("newbie_drill_1007"),
                                       wordsOf(tableOf<TrainingCampRow>().at(task->task_unlock))));
    });
}

void NewPlayerTaskView::claim(const TrainingCampRow& task)
{
    if (task.number == openGoldChest && campProgress(buildAltar).state == GoalState::Running)
        ownPlayer().newPlayerHeroSummonGuideStep = HeroGuide::goToAltar;
    RpcCode::newPlayerGetAward(task.number, {});
}

void NewPlayerTaskView::go(const TrainingCampRow& task)
{
    if (const auto way = wayOfCamp(task)) {
        onClose();
        way();
    }
}

// --- all tasks together ----------------------------------------------------------------------------------

void NewPlayerTaskView::showStages()
{
    const int64_t finished = ownPlayer().getTrainingCampFinishTaskNum();
    const int64_t all = std::ssize(tableOf<TrainingCampRow>());
    ui.setText("ttf_total", concat(getTipStr("newbie_drill_1000"), finished, "/", all));
    ui.setShare("total", finished, all);
    const Node& bar = ui.child("total_bg");
    for (const TrainingCampTaskRow& stage : tableOf<TrainingCampTaskRow>()) {
        const std::string slot = stageSlot(stage);
        const Award& award = stage.awards.front();
        const bool isWaiting = isReached(stage) && !isTaken(stage);
        Node& node = ui.child(slot);
        node.setPosition(bar.width() * static_cast<float>(stage.task_num) / static_cast<float>(all),
                         bar.height() / 2);
        ui.setNumber(slot + "/ttf_need", stage.task_num);
        ui.put(slot + "/award/cont", createItemIcon(award.thing).node);
        ui.setText(slot + "/award/ttf_num", shopNum(award.count));
        ui.setVisible(slot + "/award/done", isTaken(stage));
        ui.setVisible(slot + "/rays", isWaiting);
        Node& box = ui.child(slot + "/award");
        box.stopAllActions();
        box.setScale(1);
        if (isWaiting)
            box.run(getBreatheAction());
        ui.onTap(slot + "/award", [this, &stage, slot] { onStageTapped(stage, slot); });
    }
}

void NewPlayerTaskView::onStageTapped(const TrainingCampTaskRow& stage, const std::string& slot)
{
    if (isReached(stage) && !isTaken(stage))
        return RpcCode::newPlayerGetTotalTaskAward(stage.number, {this, &NewPlayerTaskView::showStages});
    const NodeRef box = ui.child(slot + "/award");
    CommonTipView::toggle(tip_, *this,
                          {.value = wordsOf(stage.awards.front()),
                           .posNode = box,
                           .touchNode = box,
                           .width = 200,
                           .extraHeight = 5,
                           .alignment = Align::Center});
}

// --- the short guides ------------------------------------------------------------------------------------

NodeRef NewPlayerTaskView::buttonOf(int64_t task, CampOffer offer)
{
    const auto& shown = tasks_.elements();
    const auto meant = std::ranges::find(shown, task, &TrainingCampRow::number);
    if (meant == shown.end() || campOffer(**meant) != offer)
        return {};
    const int index = static_cast<int>(meant - shown.begin());
    tasks_.view().scrollToRow(index);
    Node* row = tasks_.view().row(index);
    return row ? NodeRef(row->data<Ui>().child(offer == CampOffer::Claim ? "btn_award" : "btn_sure"))
               : NodeRef();
}

void NewPlayerTaskView::checkGuide(CampGuide guide)
{
    GameUser& me = ownPlayer();
    const bool isOfHero = guide == CampGuide::hero;
    const int step = isOfHero ? me.newPlayerHeroSummonGuideStep : me.newPlayerSoldierUpGuideStep;
    const auto* hint = std::ranges::find_if(
        hints, [&](const Hint& each) { return each.guide == guide && each.step == step; });
    if (hint == std::end(hints))
        return;
    if (const NodeRef button = buttonOf(hint->task, hint->offer)) {
        const auto show = isOfHero ? showHeroGuideMask : showSoldierGuideMask;
        const bool isShown = show(button, step, {this, [this] { tasks_.view().setTouchable(true); }});
        tasks_.view().setTouchable(!isShown);
    } else if (step >= (isOfHero ? int(HeroGuide::goToAltar)
                                 : int(SoldierGuide::claimChest))) { // its task is locked, or done
        (isOfHero ? me.newPlayerHeroSummonGuideStep : me.newPlayerSoldierUpGuideStep) = 0;
        me.tipGuideIsShow = false;
    }
}

} // namespace qv
