/*
 * Shows the current bounty level beside the next one: the tasks done towards it and the qualities
 * each of the two offers. showLevel() reads everything afresh from the model and the level tables,
 * once at the start and again on each level change event, so the helpers it calls have to
 * overwrite what they showed before.
 */
#include "client/modes/bounties/reward_offer_level_info.h"

#include "client/kit/text/ribbon_text.h"
#include "client/modes/models/reward_offer_model.h"
#include "client/rules/bounties.h"
#include "client/rules/row_or_blank.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/rows/reward_task_row.h"
#include "engine/text/label.h"

namespace qv
{

using ConfigHelp::getTipStr;

RewardOffLevelInfo::RewardOffLevelInfo() : Dialog("xuanshang/Layer_RewardOffer_Level_Info", {.dim = 0.7f})
{
    GameEvent::addEventListener(GameEvent::EVENT_QV_REWARDOFF_LEVEL_CHANGE,
                                {this, &RewardOffLevelInfo::showLevel});
    showLevel();
}

void RewardOffLevelInfo::showLevel()
{
    const RewardOfferModel& board = RewardOfferModel::getInstance();
    // The number of rows serves as the highest level, so levels must run from 1 without gaps. With
    // 10 rows, level 9 looks at row 10, and level 10 stays on row 10 instead of running past the
    // end.
    const int64_t level = board.getLevel(), highest = std::ssize(tableOf<RewardTaskLevelRow>());
    const int64_t next = std::min(level + 1, highest);
    const auto& target = rowOrBlank<RewardTaskLevelRow>(next);
    setTitle(formatText(getTipStr("xs_1030"), level));
    showProgress("heroes", board.getHeroTaskNum(), target.hero_task_num, level >= highest);
    showProgress("soldiers", board.getSoldierTaskNum(), target.soldier_task_num, level >= highest);
    // A single line moves to the middle.
    const bool isSingle = !ui.child("heroes").visible() || !ui.child("soldiers").visible();
    ui.child("heroes").setPosition(ui.child("heroes").position().x, isSingle ? 290 : 314);
    ui.child("soldiers").setPosition(ui.child("soldiers").position().x, isSingle ? 290 : 262);
    showQualities("now", level);
    showQualities("next", next);
}

void RewardOffLevelInfo::showProgress(const std::string& line, int64_t done, int64_t needed, bool isHighest)
{
    // A level that asks for no tasks of this kind hides the line; showLevel() reads that
    // visibility afterwards to place the lines, so it must be set first.
    ui.setVisible(line, needed > 0);
    // At the highest level there is nothing left to count, so 1 of 1 fills the bar and a text
    // replaces the numbers.
    ui.setShare(line + "/bar", isHighest ? 1 : done, isHighest ? 1 : needed);
    ui.setText(line + "/ttf", isHighest ? getTipStr(3098) : concat(done, "/", needed));
}

void RewardOffLevelInfo::showQualities(std::string_view place, int64_t level)
{
    Node& list = ui.child(place);
    list.removeChildren();
    // Lines are laid from the top down: y drops by 34 before each is placed, so a list 200 high
    // puts them at 166, 132 and so on.
    float y = list.height();
    for (const int quality : bountyQualitiesAt(level)) {
        Ui line = Layout::loadNode("xuanshang/Node_Bounty_Quality");
        line.setText("ttf", getTipStr(rowOrBlank<RewardTaskQualityRow>(quality).name) + getTipStr("xs_1031"));
        showOnRibbon(line.child<Label>("ttf"), bountyQualityColor(quality));
        line.addTo(list).setPosition(list.width() / 2, y -= 34);
    }
}

} // namespace qv
