#include "client/goals/task_view.h"

#include "client/channel/rpc_city.h"
#include "client/goals/grow_up_view.h"
#include "client/goals/rpc_goals.h"
#include "client/goals/task_row.h"
#include "client/goals/task_ways.h"
#include "client/guide/guide.h"
#include "client/guide/models/army_hints.h"
#include "client/guide/models/hole_step.h"
#include "client/kit/rewards/alert_reward_items_view.h"
#include "client/kit/rewards/claim.h"
#include "client/kit/rewards/reward.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "engine/ui/progress_bar.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

enum Tab : size_t { achievements, daily, growth }; // as in TaskTab
constexpr int64_t weeklyChest = 59032;

bool isChestReady()
{
    const GameUser& me = ownPlayer();
    return !me.isAwardWeekly && me.need_score > 0 && me.getTaskScore() >= me.need_score;
}

/// He is led, and shall not wander off.
bool isLed()
{
    return guideController().isInGuide() ||
           ownPlayer().newPlayerHeroSummonGuideStep == HeroGuide::claimAchievement;
}

/// The tutor waits for it, and a push would tell that it is there.
bool lacksClaim()
{
    const GuideController& guide = guideController();
    return (guide.isInStep(GuideType::claimAchievement) && ownPlayer().getAchievementCanRewardNum() == 0) ||
           (guide.isInStep(GuideType::claimTask) && ownPlayer().geCurTaskCanRewardNum() == 0);
}

} // namespace

TaskView::TaskView(std::optional<TaskTab> tab)
    : CommonBgView({.layout = "task/Layer_Task", .title = getTipStr(2342)}),
      achievements_(ui, {"task/Layer_Task_Single_Node", "listView_2", "ttf_empty_1"},
                    std::bind_front(&TaskView::fillRow, this)),
      tasks_(ui, {"task/Layer_Task_Single_Node", "list_daily", "ttf_empty_2"},
             std::bind_front(&TaskView::fillRow, this)),
      tabs_(ui, {{"btn_title_1", "page_1"}, {"btn_title_2", "page_2"}, {"btn_title_3", "page_3"}},
            std::bind_front(&TaskView::turned, this), [](size_t) { return !isLed(); })
{
    ui.onTap("btn_top", [this] { tasks_.view().scrollTo({}, 0.3); });
    tasks_.view().onScroll([this](ScrollNotice) {
        constexpr float someRows = 200;
        ui.setVisible("btn_top", tasks_.view().scrolled().y > someRows);
    });
    ui.put("score/box", createItemIcon(weeklyChest).node);
    ui.onTap("score/box", [this] { onChestTapped(); });

    achievements_.show(achievementsInOrder(
        ownPlayer().newPlayerHeroSummonGuideStep == HeroGuide::claimAchievement ? guidedAchievement() : 0));
    createEverydayTask();
    if (guideController().isInStep(GuideType::claimTask))
        tabs_.choose(daily);
    else if (tab || isLed())
        tabs_.choose(static_cast<size_t>(tab.value_or(TaskTab::achievements)));
    else
        tabs_.chooseNews(achievements);

    using namespace GameEvent;
    const auto on = [this](std::string_view event, std::function<void()> hear) {
        addEventListener(event, {this, std::move(hear)});
    };
    on(EVENT_TASK_CHANGE_NUM, [this] {
        followClaim();
        achievements_.refresh();
        tasks_.refresh();
        createTaskNumTip();
        if (growth_)
            growth_->refreshView();
    });
    on(EVENT_QV_LEVEL_UPGRADE, [this] {
        createTaskNumTip();
        if (growth_)
            growth_->refreshView();
    });
    on(EVENT_TASK_CHANGE_REFRESH, [this] { createEverydayTask(); });
    on(EVENT_TO_REFRESH_TIME, [this] { createEverydayTask(); });
    on(GAME_QV_CHANGE_ACTIVE, [this] { showChest(); });
    on(UPDATE_SERVERTIME, [this] { showChestTime(); });
    on(EVENT_GUIDE_CLOSE_TASK, [this] { checkGuide(); });
    if (guideController().isInGuide()) {
        setBackExitState(false);
        guideController().blockTouches(true);
        every(3, [this] {
            if (lacksClaim()) // the socket may be closed
                RpcCode::getTaskInfo({this, &TaskView::checkGuide});
        });
    }
    after(0.2, [this] { checkGuide(); });
}

TaskView::~TaskView() = default;

// --- tabs ------------------------------------------------------------------------------------------------

void TaskView::turned(size_t tab)
{
    if (tab == daily)
        tasks_.view().scrollTo({});
    if (tab == growth && !growth_)
        growth_ = std::make_unique<GrowUpView>(ui, [this](int code) {
            onClose();
            goToGoalOfLevel(code);
        });
}

void TaskView::createTaskNumTip()
{
    const GameUser& me = ownPlayer();
    tabs_.setBadge(achievements, me.getAchievementCanRewardNum());
    tabs_.setBadge(daily, me.geCurTaskCanRewardNum());
    tabs_.setBadge(growth, me.geLevelTaskAndPlayerLevelAwardNum());
}

// --- rows ------------------------------------------------------------------------------------------------

void TaskView::createEverydayTask()
{
    tasks_.show(tasksOfToday());
    showChest();
    createTaskNumTip();
}

void TaskView::fillRow(Ui& row, const TaskRef& ref)
{
    if (const TaskModel* task = ref.find())
        fillTaskRow(row, *task,
                    {.claim = [this, ref] { claim(ref); },
                     .go = [this, code = task->getLeave().value_or(0)] { go(code); }});
}

void TaskView::claim(const TaskRef& ref)
{
    const TaskModel* task = ref.find();
    if (task && ref.isAchievement)
        claimNow(ref);
    else if (task)
        claimWithRoom(task->getAwardItems(), {this, [this, ref] { claimNow(ref); }});
}

void TaskView::claimNow(const TaskRef& ref)
{
    claimed_ = ref;
    if (ref.isAchievement)
        RpcCode::getAchiTask(ref.id, {this, [this] { achievements_.refresh(); }});
    else
        RpcCode::getEveryDayTask(ref.id, {this, &TaskView::createEverydayTask});
}

void TaskView::followClaim()
{
    const TaskModel* task = claimed_ ? claimed_->find() : nullptr;
    if (!task || task->isCanReward())
        return;
    const bool isAchievement = std::exchange(claimed_, {})->isAchievement;
    guideController().stepManage(isAchievement ? GuideType::claimAchievement : GuideType::claimTask);
}

void TaskView::go(int code)
{
    onClose();
    goToTask(code);
}

// --- the chest of the week -------------------------------------------------------------------------------

void TaskView::showChest()
{
    const GameUser& me = ownPlayer();
    const bool isFull = me.need_score > 0 && me.getTaskScore() >= me.need_score;
    ui.setShare("score/bar", me.getTaskScore(), me.need_score);
    ui.child<ProgressBar>("score/bar")
        .setPicture(isFull ? "common_progress_finish.png" : "common_progress_unfinish.png");
    ui.setText("score/ttf", concat(me.getTaskScore(), "/", me.need_score));
    Node& chest = ui.child("score/box");
    chest.setGrey(me.isAwardWeekly ? Grey::Tree : Grey::None);
    ui.setVisible("box_light", isChestReady());
    if (isChestReady())
        boxCanOpen(chest);
    else
        chest.stopAllActions();
    showChestTime();
}

void TaskView::showChestTime()
{
    ui.setText("score/time", concat(getTipStr(ownPlayer().isAwardWeekly ? "task_1003" : "task_1002"), " ",
                                    GlobalTimeFormat(ownPlayer().weekResetTime, {.shortForm = true})));
}

void TaskView::onChestTapped()
{
    if (ownPlayer().isAwardWeekly)
        TipLayer::play2(getTipStr(3374));
    else if (isChestReady())
        claimWithRoom(readCounts(ownPlayer().awards),
                      {this, [this] {
                           RpcCode::receiveActiveBox({this, &TaskView::showChest});
                       }});
    else
        AlertRewardItemsView::show();
}

// --- guides ----------------------------------------------------------------------------------------------

int64_t TaskView::guidedAchievement() const
{
    constexpr int64_t ofWalls = 82;
    const GuideController& guide = guideController();
    const bool isForWalls =
        guide.isInStep(GuideType::goToWalls) || guide.isInStep(GuideType::openStoreForWall);
    return isForWalls ? ofWalls : GuideType::achievementOfCity + ownPlayer().getNationId();
}

NodeRef TaskView::buttonOf(RowList<TaskRef>& list, const std::function<bool(const TaskRef&)>& isMeant,
                           const char* button)
{
    const auto meant = std::ranges::find_if(list.elements(), isMeant);
    if (meant == list.elements().end())
        return {};
    const int index = static_cast<int>(meant - list.elements().begin());
    list.view().scrollToRow(index);
    Node* row = list.view().row(index);
    return row ? NodeRef(row->data<Ui>().child(button)) : NodeRef();
}

void TaskView::checkGuide()
{
    const auto isGuided = [id = guidedAchievement()](const TaskRef& ref) { return ref.id == id; };
    const auto isClaimable = [](const TaskRef& ref) { return ref.find() && ref.find()->isCanReward(); };
    if (ownPlayer().newPlayerHeroSummonGuideStep == HeroGuide::claimAchievement)
        showHeroGuideMask(buttonOf(achievements_, isGuided, "btn_receive"), HeroGuide::claimAchievement, {});
    if (!guideController().isInGuide())
        return;

    guideController().blockTouches(false);
    switch (guideController().currentState) {
    case GuideType::openCityToUpgrade:
    case GuideType::openStoreForWall:
        return leadTo(buttonOf(achievements_, isGuided, "btn_goto"));
    case GuideType::claimAchievement:
        return leadTo(buttonOf(achievements_, isClaimable, "btn_receive"));
    case GuideType::claimTask:
        return leadTo(buttonOf(tasks_, isClaimable, "btn_receive"));
    case GuideType::goToWalls:
        guideController().stepManage(GuideType::goToWalls);
        return checkGuide();
    default:
        return;
    }
}

void TaskView::leadTo(const NodeRef& button)
{
    const auto point = [](Node& signs, Rect hole) {
        guideArrowAction().addTo(signs).setPosition(hole.center().x, hole.top() - 10);
    };
    if (lead_)
        lead_->remove();
    lead_ = showHole({.target = button, .veil = HoleStep::Veil::dim, .decorate = point}, this);
}

} // namespace qv
