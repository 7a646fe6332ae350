/*
 * Shows the player's levels as a road of stops and, below it, what the chosen level and its goal
 * bring, with buttons to claim. `chosen_` ties the two halves together: a tap on a stop or the
 * jump button changes it through choose(), which scrolls there and has everything drawn anew.
 * Awards taken and progress are read from ownPlayer() at each drawing and not kept here, so
 * refreshView() has to run after the player's data change.
 */
#include "client/goals/grow_up_view.h"

#include "client/goals/goals.h"
#include "client/goals/rpc_goals.h"
#include "client/kit/rewards/claim.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/effects/shine.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/rows/main_build_level_limit_row.h"
#include "client/tables/rows/player_level_row.h"
#include "engine/text/label.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

// Heights of the low and high stops, then the distance of an award from its stop, which is larger
// below a city stop because of the captions there.
constexpr float lowStop = 104, highStop = 232, aboveStop = 110, belowCaption = 134;
constexpr int64_t mainCityOfHumans = 10009;
constexpr Color allowed{184, 242, 90};

int64_t cityLimit(int64_t level)
{
    // A level without a row has the limit 0. This lets isCityStop() ask for the level before the
    // first one.
    const auto* row = tableOf<MainBuildLevelLimitRow>().find(level);
    return row ? row->level_limit : 0;
}
/// His main city may grow further from here on.
bool isCityStop(int64_t level) { return cityLimit(level) != cityLimit(level - 1); }

GoalState goalState(const PlayerLevelRow& row)
{
    // A goal without a record counts as a fresh GoalProgress, so callers need not tell the two
    // apart.
    return ownPlayer().getLevelTaskByLevel(row.number).value_or(record::GoalProgress()).state;
}

bool isReached(const PlayerLevelRow& row) { return row.number <= ownPlayer().getLevel(); }

bool hasAward(const PlayerLevelRow& row)
{
    // A level can owe two awards that are claimed apart: its own, until it is marked as taken, and
    // that of its goal, while the goal is complete but not yet rewarded. Either is enough for the
    // red mark, but neither counts before the level is reached.
    const bool ofLevel = !row.awardItem.empty() && !ownPlayer().getPlayerLevelAwardByLevel(row.number);
    return isReached(row) && (ofLevel || (!row.taskType.empty() && goalState(row) == GoalState::Complete));
}

/// Of those that he has not had: what the level's goal brings goes before what each level brings.
const Award* firstAward(const PlayerLevelRow& row)
{
    // Whether the level is reached is not asked here, so stops further on show what is to come.
    if (!row.awards.empty() && goalState(row) != GoalState::Rewarded)
        return &row.awards.front();
    const bool isTaken = ownPlayer().getPlayerLevelAwardByLevel(row.number);
    return row.awardItem.empty() || isTaken ? nullptr : &row.awardItem.front();
}

bool isDone(const PlayerLevelRow& row)
{
    // A part that the level does not have counts as done. A reached level that brings nothing at
    // all is therefore done too.
    return isReached(row) && (row.awardItem.empty() || ownPlayer().getPlayerLevelAwardByLevel(row.number)) &&
           (row.taskType.empty() || goalState(row) == GoalState::Rewarded);
}

/// How far the main city may grow from here on, in place of the medal.
void showCityLimit(Ui& stop, const PlayerLevelRow& row)
{
    const bool isCity = isCityStop(row.number), isOpen = isReached(row);
    stop.setVisible("medal", !isCity);
    for (const char* part : {"img_lv_bg", "ttf_city_num", "ttf_city_state"})
        stop.setVisible(part, isCity);
    stop.setVisible("img_lock", isCity && !isOpen);
    Node& number = stop.child("ttf_num");
    // Place and scale are set for both kinds of stop, so that a node filled before for another
    // level keeps nothing of it.
    number.setPosition(stop.child(isCity ? "img_lv_bg" : "medal").position());
    number.setScale(isCity ? 0.65f : 1);
    // Emptied before the early return, or a former city would stay on a stop that has none.
    stop.put("city", nullptr);
    if (!isCity)
        return;
    // The cities of the nations lie 100 apart: a nation id of 2 gives 10209. The limit serves as
    // the level of the building shown.
    const int64_t city = mainCityOfHumans + 100 * ownPlayer().getNationId(), limit = cityLimit(row.number);
    stop.put("city", createBuildIcon(city, std::make_shared<BuildItemModel>(city, limit)).node);
    stop.setText("ttf_city_num", formatText(getTipStr("task_level_1000"), limit));
    stop.setText("ttf_city_state", getTipStr(isOpen ? "task_levelup_city_1" : "shop_1006"));
    stop.child<Label>("ttf_city_state").setTextColor(isOpen ? allowed : Color{});
}

/// His own level, or the next that brings anything.
const PlayerLevelRow* firstOfInterest(const std::vector<const PlayerLevelRow*>& rows)
{
    // Takes the first match, so the rows must be in rising order of level. A player at 16 gets 16
    // if it brings anything, otherwise the next level that does; past the last of these he gets
    // the last row, so the table must not be empty.
    const auto next = std::ranges::find_if(rows, [](const PlayerLevelRow* row) {
        return row->number >= ownPlayer().getLevel() && !(row->awardItem.empty() && row->taskType.empty());
    });
    return next == rows.end() ? rows.back() : *next;
}

} // namespace

GrowUpView::GrowUpView(Ui& window, std::function<void(int)> go)
    : ui_(window),
      go_(std::move(go)),
      stops_(window, {"task/Node_Task_Grow_Up_Item", "scroll_grow_up", ""},
             std::bind_front(&GrowUpView::fillStop, this))
{
    // The list, `chosen_` and the taps hold pointers into the table, so its rows have to stay in
    // place as long as the view lives.
    std::vector<const PlayerLevelRow*> rows;
    for (const PlayerLevelRow& row : tableOf<PlayerLevelRow>())
        rows.push_back(&row);
    // Set before the stops are shown, because fillStop() compares each row with it to mark the
    // chosen one.
    chosen_ = firstOfInterest(rows);
    stops_.show(rows);
    ui_.onTap("btn_reward", [this] { jump(); });
    choose(chosen_);
}

void GrowUpView::refreshView()
{
    stops_.refresh();
    setContent();
    showJumpButton();
}

// --- the road --------------------------------------------------------------------------------------------

void GrowUpView::fillStop(Ui& stop, const PlayerLevelRow* row)
{
    // Odd levels are high: 3 stands at 232, 4 at 104.
    const bool isHigh = row->number % 2 == 1; // the road goes up and down
    for (const bool high : {false, true}) {
        const std::string line = high ? "img_line_down" : "img_line_up";
        stop.setVisible(line, high == isHigh);
        // The road has no piece leading into the first stop and none leading out of the last.
        stop.setVisible(line + "/in", row != stops_.elements().front());
        stop.setVisible(line + "/out", row != stops_.elements().back());
    }
    const Grey grey = isReached(*row) ? Grey::None : Grey::Tree;
    Node& body = stop.child("stop");
    body.setPosition(body.position().x, isHigh ? highStop : lowStop);
    body.setGrey(grey);
    stop.setVisible("select", row == chosen_);
    stop.setNumber("ttf_num", row->number);
    showCityLimit(stop, *row);

    const Award* award = firstAward(*row);
    const float below = isCityStop(row->number) ? belowCaption : aboveStop;
    stop.put("award", award ? createItemIcon(award->thing).node : nullptr);
    // Awards hang into the free side of the road: a low stop has its award above, at 104 + 110 =
    // 214; a high one below, at 232 - 110 = 122, or at 232 - 134 = 98 under the captions of a
    // city.
    stop.child("award").setPosition(body.position() + Point{0, isHigh ? -below : aboveStop});
    stop.child("award").setGrey(grey);
    stop.setVisible("hua", isDone(*row));
    createTipNum(hasAward(*row) ? 1 : 0, stop.child("img_tip"));
    stop.onTap("stop", [this, row] { choose(row); });
}

void GrowUpView::choose(const PlayerLevelRow* row)
{
    chosen_ = row;
    const auto place = std::ranges::find(stops_.elements(), row);
    // The index is the place in the list and not the level, so `row` has to be one of its
    // elements.
    stops_.view().scrollToRow(static_cast<int>(place - stops_.elements().begin()), 0.5);
    refreshView();
}

/// To the next stop on the right with an award; from the last one to the first.
void GrowUpView::jump()
{
    const PlayerLevelRow* next = nullptr;
    // One pass is enough. The first award found stays as the fallback and gives way once, to the
    // first one right of the chosen level. With awards at 3 and 9: from 3 it goes to 9, from 9 or
    // 16 back to 3.
    for (const PlayerLevelRow* row : stops_.elements())
        if (hasAward(*row) && (!next || (next->number <= chosen_->number && row->number > chosen_->number)))
            next = row;
    if (next)
        choose(next);
}

void GrowUpView::showJumpButton()
{
    // Uses the same test as jump(), so a visible button always has somewhere to go.
    ui_.setVisible("btn_reward",
                   std::ranges::any_of(stops_.elements(), [](const auto* row) { return hasAward(*row); }));
}

// --- what the chosen level brings ------------------------------------------------------------------------

void GrowUpView::setContent()
{
    setLvContent();
    setGrowContent();
}

void GrowUpView::setLvContent()
{
    const bool has = !chosen_->awardItem.empty();
    const bool isTaken = ownPlayer().getPlayerLevelAwardByLevel(chosen_->number);
    ui_.setText("layout_lv/ttf_title", getTipStr("task_level_1002"));
    ui_.setText("layout_lv/ttf_desc",
                has ? formatText(getTipStr(isReached(*chosen_) ? "task_level_reached" : "task_i_10010"),
                                 chosen_->number)
                    : std::string());
    showAwardBox(ui_, "layout_lv/reward_1", chosen_->awardItem, 0);
    showAwardBox(ui_, "layout_lv/reward_2", chosen_->awardItem, 1);
    ui_.setVisible("layout_lv/ttf_tip", !has);
    ui_.setText("layout_lv/ttf_tip", getTipStr("task_level_1007"));
    ui_.setVisible("layout_lv/ttf_done", has && isTaken);
    // Claim button, "done" and the tip for an empty level exclude each other; a level not yet
    // reached shows none of them, only its text.
    ui_.setVisible("layout_lv/btn_claim", has && !isTaken && isReached(*chosen_));
    CreateBtnGuang(ui_.child("layout_lv/btn_claim"));
    ui_.onTap("layout_lv/btn_claim", [this] {
        // The awards are those of the level chosen at the moment of the tap. Its number is copied,
        // so a later choice cannot change which level is claimed.
        claimWithRoom(chosen_->awardItem,
                      withSession([level = chosen_->number] { RpcCode::rewardPlayerLevelAward(level, {}); }));
    });
}

void GrowUpView::setGrowContent()
{
    // A goal stays hidden until its level is reached: the text is empty, and empty awards make
    // showAwardBox() hide both boxes.
    const bool has = !chosen_->taskType.empty(), isOpen = has && isReached(*chosen_);
    const auto progress = ownPlayer().getLevelTaskByLevel(chosen_->number).value_or(record::GoalProgress());
    ui_.setText("layout_grow/ttf_title", getTipStr("task_level_1003"));
    const std::string goal = withThousands(chosen_->taskNum);
    ui_.setText("layout_grow/ttf_desc", isOpen ? concat(formatText(getTipStr(chosen_->desc), goal), "  ",
                                                        withThousands(progress.count), "/", goal)
                                               : std::string());
    showAwardBox(ui_, "layout_grow/reward_1", isOpen ? chosen_->awards : Awards(), 0);
    showAwardBox(ui_, "layout_grow/reward_2", isOpen ? chosen_->awards : Awards(), 1);
    ui_.setVisible("layout_grow/ttf_tip", !has);
    ui_.setText("layout_grow/ttf_tip", getTipStr("task_level_1007"));
    ui_.setVisible("layout_grow/ttf_locked", has && !isOpen);
    ui_.setVisible("layout_grow/ttf_done", isOpen && progress.state == GoalState::Rewarded);
    ui_.setVisible("layout_grow/btn_claim", isOpen && progress.state == GoalState::Complete);
    // Also shown for a locked goal, where the tap explains the lock instead of leading anywhere.
    ui_.setVisible("layout_grow/btn_go", has && (!isOpen || progress.state == GoalState::Running));
    CreateBtnGuang(ui_.child("layout_grow/btn_claim"));
    ui_.onTap("layout_grow/btn_claim", [this] {
        claimWithRoom(chosen_->awards,
                      withSession([level = chosen_->number] { RpcCode::rewardLevelTaskAward(level, {}); }));
    });
    // `isOpen` is copied, which is right only because the handler is set anew each time the
    // content is drawn.
    ui_.onTap("layout_grow/btn_go",
              [this, isOpen] { isOpen ? go_(chosen_->leave) : showPlayerLevelLock(chosen_->number); });
}

} // namespace qv
