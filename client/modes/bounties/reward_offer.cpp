/*
 * Runs the board of bounties: it lists the tasks, opens the dialog that fits each one's state, and
 * collects awards. The model holds the truth, and `rebuild` copies its tasks into rows, so
 * whatever changes the model has to lead back to `rebuild`. The server's clock drives the rest
 * through `tick`, which counts down, fetches the new day's list and finishes tasks whose time is
 * up. The level-change event then rebuilds the rows and celebrates a new level.
 */
#include "client/modes/bounties/reward_offer.h"

#include "client/channel/rpc_slaves.h"
#include "client/city/city.h"
#include "client/hud/hud.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/function_info_view.h"
#include "client/kit/rewards/claim.h"
#include "client/kit/rewards/reward.h"
#include "client/kit/ways/paying.h"
#include "client/modes/bounties/bounty_looks.h"
#include "client/modes/bounties/reward_offer_guide_view.h"
#include "client/modes/bounties/reward_offer_level_info.h"
#include "client/modes/bounties/reward_offer_select_view.h"
#include "client/modes/bounties/reward_offer_task_info.h"
#include "client/modes/rpc_modes.h"
#include "client/player/game_user.h"
#include "client/runtime/effects/shine.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;
using record::Guidance;
using State = RewardTask::State;

namespace
{

constexpr int64_t fetchesAfter[] = {2, 12, 72}; // seconds after the end of the board's day

RewardOfferModel& board() { return RewardOfferModel::getInstance(); }

} // namespace

RewardOffer::RewardOffer(MapId altar)
    : CommonBgView({.layout = "xuanshang/Layer_Reward_Offer",
                    .title = getTipStr("xs_rule_1000"),
                    .purses = Purses::Diamonds}),
      altar_(std::move(altar)),
      rows_(ui, {.row = "xuanshang/Node_Scroll_Item"}, std::bind_front(&RewardOffer::fillRow, this))
{
    ui.onTap("btn_tip", [] { showDialog<FunctionInfoView>("rewardOff"); });
    ui.onTap("btn_lv", [] { showDialog<RewardOffLevelInfo>(); });
    ui.onTap("btn_refresh", [this] { askToRefresh(); });
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {this, &RewardOffer::tick});
    // `tick` sends this event as well, so tasks that finish while the window is open take the same
    // path.
    GameEvent::addEventListener(GameEvent::EVENT_QV_REWARDOFF_LEVEL_CHANGE, {this, [this] {
                                                                                 rebuild();
                                                                                 celebrateLevel();
                                                                             }});
    rebuild();
}

void RewardOffer::onEnter()
{
    CommonBgView::onEnter();
    celebrateLevel();
    // The guide starts with a step that has no target; touching it leads on to `pointAtFirst`.
    if (isGuidedBounty())
        after(0.2, [this] {
            add(create<RewardOfferGuideView>(RewardOfferGuideView::Step{
                .text = "xs_1036", .hasTutor = true, .onTouched = {this, &RewardOffer::pointAtFirst}}));
        });
}

void RewardOffer::onClose()
{
    // Brings back the menu of the building that the board was opened from, if there is one and the
    // player's own map is there.
    if (altar_ && ownMap())
        ownMap()->alertMenuByBid(altar_);
    CommonBgView::onClose();
}

/// Finished ones first, then those at work in their order.
void RewardOffer::rebuild()
{
    std::vector<Row> rows;
    for (const auto& [id, task] : board().getTaskInfo())
        rows.push_back({id, task});
    // The states count up from open through running to finished, so the minus sign puts finished
    // ones first. Within a state the earlier start leads, and ties keep the model's order.
    std::ranges::stable_sort(rows, {}, [](const Row& row) {
        return std::pair(-static_cast<int>(row.task.task_state), row.task.start_time);
    });
    // The guide points at the first row, so it is left as the sole one.
    if (isGuidedBounty() && rows.size() > 1)
        rows.resize(1);
    rows_.show(std::move(rows));
    ui.setText("btn_lv/ttf", formatText(getTipStr(3119), board().getLevel()));
    ui.setNumber("btn_refresh/num", board().getRefreshCredits());
    showResetTime();
}

// Sets or clears every part that depends on the state, because a row may have shown another task
// before: the listener, the shine and the button are all undone where they do not apply.
void RewardOffer::fillRow(Ui& row, const Row& entry)
{
    const RewardTask& task = entry.task;
    showBountyTitle(row, "ttf_name", task);
    row.setText("ttf_desc", getTipStr(task.desc));
    row.child("quality").setColor(bountyQualityColor(task.quality));
    // A row has room for one award, and shows the last entry.
    if (const auto& awards = task.awards.entries(); !awards.empty())
        showBountyAward(row, "award", Value(awards.back().key), checkint(awards.back().value));

    const bool isDone = task.task_state == State::finished;
    row.setPicture("icon_time", isDone ? "build_sure.png" : "icon_time.png");
    // An open task shows how long it would take. The text set for the others stays just for
    // finished ones, since `showLeft` replaces it at once for a running one.
    if (task.task_state == State::open)
        row.setText("ttf_time", GlobalTimeFormat(task.cd_time, {.isDuration = true}));
    else
        row.setText("ttf_time", getTipStr(2387));
    if (task.task_state == State::running) {
        // The end time is copied, while `row` is held by reference. Time that has run out shows as
        // 0 until the state changes.
        const auto showLeft = [&row, end = task.endTime()] {
            row.setText("ttf_time", timeFormatNumber(std::max<int64_t>(end - SERVERTIME(), 0)));
        };
        // Without the call of `showLeft` below, the label would keep the other text until the next
        // tick.
        GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {row.child("ttf_time"), showLeft});
        showLeft();
    } else {
        GameEvent::removeEventListener(row.child("ttf_time"), GameEvent::UPDATE_SERVERTIME);
    }

    const bool isTaken = isDone && task.is_awards;
    row.setVisible("btn", !isTaken);
    row.setVisible("ttf_taken", isTaken);
    struct Look {
        const char *picture, *key;
    };
    // Indexed by the state's number, so the order here must stay that of `State`: open, running,
    // finished.
    const Look look =
        std::array<Look, 3>{{{"common_btn_new_single_1.png", "xs_1007"},
                             {"common_btn_new_single_4.png", "xs_under_way"},
                             {"common_btn_new_single_3.png", "1217"}}}[static_cast<size_t>(task.task_state)];
    row.setPicture("btn", look.picture);
    row.setText("btn", getTipStr(look.key));
    if (isDone)
        CreateBtnGuang(row.child("btn"));
    else
        RemoveBtnGuang(row.child("btn"));
    // Keeps its own copy of the entry, since `rebuild` replaces the rows while the button waits.
    row.onTap("btn", [this, entry] { press(entry); });
}

// What is left after open and running is a finished task, whose awards are collected through
// `claimWithRoom`. Just the id is passed on, as the server needs no more.
void RewardOffer::press(const Row& entry)
{
    if (entry.task.task_state == State::open)
        choose(entry);
    else if (entry.task.task_state == State::running)
        showDialog<RewardOfferTaskInfo>(entry.task);
    else
        claimWithRoom(readCounts(entry.task.awards), {this, [this, id = entry.id] { collect(id); }});
}

void RewardOffer::choose(const Row& entry)
{
    // Turning the task down brings the guide's pointer back after a short wait; for a player who
    // is not being guided, `pointAtFirst` does nothing.
    const auto closed = [this](bool isAccepted) {
        if (isAccepted)
            rebuild();
        else
            after(0.2, [this] { pointAtFirst(); });
    };
    showDialog<RewardOfferSelectView>(entry.id, entry.task, Callback<bool>{this, closed});
}

void RewardOffer::collect(const std::string& id)
{
    RpcCode::ongetRewardTaskAwards(id, {this, &RewardOffer::rebuild});
}

void RewardOffer::askToRefresh()
{
    // Both refusals come before the question, so nobody is asked to pay when the day's tasks are
    // used up, as with 12 of 12, or when no open task is left to replace.
    if (board().getDailyTaskNum() >= board().getMaxDailyTaskNum())
        return TipLayer::play(getTipStr("xs_1004"));
    const auto isOpen = [](const auto& task) { return task.second.task_state == State::open; };
    if (std::ranges::none_of(board().getTaskInfo(), isOpen))
        return TipLayer::play(getTipStr("xs_none_open"));
    // Read once, so that the price shown and the one checked on agreeing are the same even if the
    // board changes meanwhile.
    const int64_t price = board().getRefreshCredits();
    const auto question =
        AlertYesNo::confirm({.msg = getTipStr("xs_1005"), .ttf_title = getTipStr("trial_1005")},
                            {this, [this, price] {
                                 if (hasDiamonds(price))
                                     RpcCode::onRewardOffTaskRefresh({this, &RewardOffer::rebuild});
                             }});
    // Without a dialog there is nothing to put the price on or to watch with the clock.
    if (!question)
        return;
    question->onDouBi2Handle({}, price);
    question->setTick({question, [question] { // the new day's list is free
                           if (board().getEndTime() <= SERVERTIME())
                               question->remove();
                       }});
}

void RewardOffer::tick()
{
    showResetTime();
    fetchNewDay();
    bool hasFinished = false;
    // The rows are copies, so finishing a task in the model leaves them unchanged during the loop.
    for (const Row& row : rows_.elements())
        if (row.task.task_state == State::running && row.task.endTime() <= SERVERTIME()) {
            board().finishTask(row.id);
            hasFinished = true;
        }
    // Sent after the loop, because its listener rebuilds the very rows that the loop walks
    // through. Several tasks ending together cause one event.
    if (hasFinished)
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_REWARDOFF_LEVEL_CHANGE);
}

void RewardOffer::showResetTime()
{
    ui.setText("ttf_time", timeFormatNumber(std::max<int64_t>(board().getEndTime() - SERVERTIME(), 0)));
}

// Tries up to three times after the day ends, at 2, 12 and 72 seconds, until a new end time
// arrives. If the window is opened 80 seconds late, all three times have passed, and the tries
// follow one another as each ends.
void RewardOffer::fetchNewDay()
{
    const int64_t late = SERVERTIME() - board().getEndTime();
    // An end that lies ahead again means that the new day has come, and the tries start over for
    // the next one.
    if (late < 0)
        fetches_ = 0;
    // The count is tested before it serves as an index, since after the third try it points past
    // the array.
    if (isFetching_ || fetches_ == std::ssize(fetchesAfter) || late < fetchesAfter[fetches_])
        return;
    ++fetches_;
    // The tick goes on while an answer is awaited; this keeps a second request from starting
    // beside the first.
    isFetching_ = true;
    RpcCode::onEnterRewardOffer({this, &RewardOffer::rebuild}, {this, [this] { isFetching_ = false; }});
}

/// Once for each level.
void RewardOffer::celebrateLevel()
{
    const int64_t level = board().getLevel();
    const int64_t shown = checkint(ownPlayer().getGuideSign(Guidance::REWARDOFFLEVELSIGN));
    // Level 1 is where everyone begins and is not celebrated. With 3 shown before and 5 reached
    // now, 5 alone is celebrated.
    if (level <= std::max<int64_t>(shown, 1))
        return;
    celebrateBountyLevel(level);
    // Records the level reached, which the next call compares with.
    RpcCode::slaveGuideSign(Guidance::REWARDOFFLEVELSIGN, level);
}

void RewardOffer::pointAtFirst()
{
    // An empty board has no first row, and there is then nothing to point at.
    if (Node* first = rows_.view().row(0); isGuidedBounty() && first)
        if (Node* button = first->childByName("btn"))
            add(create<RewardOfferGuideView>(
                RewardOfferGuideView::Step{.target = *button, .text = "xs_1037", .hasTutor = true}));
}

} // namespace qv
