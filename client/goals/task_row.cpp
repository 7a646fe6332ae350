/*
 * Fills one row of the task window from a task: sign, texts, stars, awards and what can be done
 * now. fillTaskRow() sets the texts before the stars, because their place depends on the width of
 * the finished title. A row can be filled again for another task, so each helper sets the
 * visibility of its parts both ways instead of relying on the layout. The taps come from the
 * caller; nothing is claimed here.
 */
#include "client/goals/task_row.h"

#include "client/goals/goals.h"
#include "client/kit/items/item_popup_view.h"
#include "client/runtime/effects/shine.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "client/tables/rows/goal_row.h"
#include "engine/text/label.h"
#include "engine/ui/progress_bar.h"

#include <algorithm>

namespace qv
{

namespace
{

// The layout names its nodes star_1 to star_8 and node_1 to node_8. A task with more phases or
// awards shows only the first eight.
constexpr int slots = 8; // of stars, and of awards

/// What is done, as a picture; by what is counted, and where that is not enough by its kind.
constexpr std::pair<std::string_view, std::string_view> signs[] = {
    {"harvest_times wood", "wood.png"},
    {"harvest_times gold", "coin.png"},
    {"buildup 10002", "wood.png"},
    {"buildup 10003", "coin.png"},
    {"buildup 10004", "btn_train.png"},
    {"openbox 59948", "59948.png"},
    {"openbox 59952", "59952.png"},
    {"battle_share", "icon_chat.png"},
    {"achievement", "hud_icon_task.png"},
    {"bounty", "btn_offer.png"},
    {"build", "hud_icon_build.png"},
    {"buildup", "btn_upgroup.png"},
    {"cage", "btn_garrison.png"},
    {"chat", "icon_chat.png"},
    {"city", "btn_upgroup.png"},
    {"cure", "btn_cure.png"},
    {"defend", "btn_set_defense.png"},
    {"donate", "btn_country.png"},
    {"exland", "50004.png"},
    {"fight", "hud_icon_battle.png"},
    {"friend", "btn_visit.png"},
    {"friends", "hud_icon_friends.png"},
    {"hero", "hud_icon_hero.png"},
    {"heroup", "btn_awaken.png"},
    {"join_sociaty", "btn_country.png"},
    {"level", "exp.png"},
    {"logon", "hud_icon_new_player_task.png"},
    {"makebattle", "btn_make.png"},
    {"makesoldier", "btn_make.png"},
    {"occupy", "btn_cage.png"},
    {"openbox", "59951.png"},
    {"skillup", "58000.png"},
    {"sociatyhelp", "btn_help.png"},
    {"soldieropen", "hud_icon_battle_country.png"},
    {"soldierup", "btn_study.png"},
    {"trained", "btn_train.png"},
    {"trainstage", "insufficient_resources_icon_training.png"},
    {"trainstar", "fight_result_star_lit.png"},
    {"trial", "icon_pk.png"},
    {"trophy", "icon_ranking.png"},
    {"winrand", "icon_pk.png"},
};

/// Beside the title.
void showStars(Ui& row, const TaskModel& task)
{
    // The width is multiplied by the scale, so the stars follow a title that is drawn smaller.
    const auto& title = row.child<Label>("title_ttf");
    row.child("node_star")
        .setPosition(title.position().x + title.width() * title.scaleX() + 14, title.position().y + 1);
    // Phases decide how many stars are there, and the star number how many are lit: 5 phases with
    // 3 stars show five, three of them lit.
    for (int slot = 1; slot <= slots; ++slot) {
        row.setVisible(concat("star_", slot), slot <= task.getPhaseNum());
        row.setVisible(concat("star_", slot, "/star"), slot <= task.getStarNum());
    }
}

void showAwards(Ui& row, const TaskModel& task)
{
    const Value awards = task.awardTreat();
    float x = 0;
    for (int slot = 1; slot <= slots; ++slot) {
        const std::string name = concat("node_", slot);
        const Value& award = awards[slot - 1];
        row.setVisible(name, !award.isNone());
        if (award.isNone())
            continue;
        // Replaced before its first use, so that icon and popup get the same id.
        const Value thing = award["id"] == "score" ? Value("taskScore") : award["id"];
        row.put(name + "/icon", createItemIcon(thing).node);
        row.setNumber(name + "/num", award["value"].toInt());
        row.onTap(name + "/icon", [thing] { ItemPopupView::show(thing); });
        row.child(name).setPosition(x, 0);
        const Node& number = row.child(name + "/num");
        // The number must be set before it is measured. If it starts at 40 and is 30 wide, the
        // next award lies 40 + 30 + 18 = 88 further on. Empty slots never get here and leave no
        // gap.
        x += number.position().x + number.width() + 18;
    }
}

/// What a player can do with it now.
void showState(Ui& row, const TaskModel& task)
{
    const auto [count, target] = task.getCurrent();
    // A task is running, waiting to be claimed, or claimed. The claim button, the bar and the
    // claimed text each belong to one of these.
    const bool isRunning = !task.isReward() && !task.isCanReward();
    const bool leads = isRunning && task.getLeave().has_value();
    const bool goesOn = task.isReward() && task.isCumulative();
    const float middle = row.root().height() / 2;

    row.setVisible("btn_receive", task.isCanReward());
    row.setVisible("btn_goto", leads);
    row.setVisible("jindu_bar_bg", isRunning);
    // The bar shares its column with the button that leads to the task: it moves up by 29 when
    // that is shown and is centred otherwise.
    row.child("jindu_bar_bg").setPosition(row.child("btn_goto").position().x, leads ? middle + 29 : middle);
    // Only the bar is capped. With 12 of 10 it is just full, while the text below still says
    // 12/10.
    row.setShare("bar", std::min(count, target), target);
    row.child<ProgressBar>("bar").setPicture(count >= target ? "common_progress_finish.png"
                                                             : "common_progress_unfinish.png");
    row.setText("ttf_jundu", concat(withThousands(count), "/", withThousands(target)));

    row.setVisible("ttf_receive", task.isReward());
    // A cumulative task goes on counting after the claim, so the text makes room for the count.
    row.child("ttf_receive").setPosition(row.child("btn_goto").position().x, goesOn ? middle + 14 : middle);
    row.setVisible("ttf_acc_num", goesOn);
    row.setText("ttf_acc_num", ConfigHelp::getTipStr(3375) + withThousands(count));
}

} // namespace

std::string_view signOfGoal(std::string_view kind, std::string_view factor)
{
    const std::string exact = concat(kind, " ", factor);
    // The first match wins, so entries with a factor must stand before the bare kind in the table.
    // "openbox 59948" finds its own picture, while any factor without an entry falls through to
    // "openbox". A kind without a match gets the common score picture.
    const auto* sign = std::ranges::find_if(
        signs, [&](const auto& each) { return each.first == exact || each.first == kind; });
    return sign == std::end(signs) ? "taskScore.png" : sign->second;
}

void fillTaskRow(Ui& row, const TaskModel& task, const TaskTaps& taps)
{
    row.setPicture("sign", signOfGoal(task.config().actionType, task.config().actionFactor));
    row.setText("title_ttf", task.getNameTaskName());
    row.setText("ttf_desc", task.getNameTaskDesc());
    showStars(row, task);
    showAwards(row, task);
    showState(row, task);
    // The shine goes on only while the button is shown.
    if (task.isCanReward())
        CreateBtnGuang(row.child("btn_receive"));
    row.onTap("btn_receive", taps.claim);
    row.onTap("btn_goto", taps.go);
}

} // namespace qv
