/*
 * Fills the result panel with one of two contents, chosen by the outcome before the base class
 * loads it. A win lists the rewards of the answer, with the trial coins in front as vouchers. A
 * loss shows four ways to do better and, if a callback was given, the button to fight again.
 * fillCell draws the vouchers itself and leaves other rewards to fillRewardCell.
 */
#include "client/battle/result/fight_result_other_view.h"

#include "client/events/models/activity_model.h"
#include "client/kit/icons/icon_view.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"

namespace qv
{

namespace
{

/// The hero town's coins are no item: they look like the vouchers of the shop that takes them.
void fillCell(Ui& cell, const Reward& reward)
{
    if (reward.key != voucherKey)
        return fillRewardCell(cell, reward.key, reward.count);
    cell.put("cont", create<IconView>(reward.key,
                                      IconOptions{.frame = ActivityModel::getInstance().getVoucherUrl()}));
    cell.setVisible("img_quality", false);
    cell.setText("ttf_num", shopNum(reward.count));
    cell.setText("ttf_status", "");
    cell.onTap("bg", [] {});
}

} // namespace

FightResultOtherView::FightResultOtherView(bool isWin, const Value& answer, Callback<> again)
    : FightResultBase({.content = isWin ? "fight_world/result/Node_Result_Win" : lossContent, .isWin = isWin})
{
    if (isWin) {
        showRewards(answer);
        return;
    }
    // Zero coin and zero wood make showLoss hide both items and say that there was no loot.
    showLoss(0, 0, std::array{Way::buildAltar, Way::addCityDef, Way::makeItem, Way::soldierLvUp});
    if (again)
        offerAgain(std::move(again));
}

void FightResultOtherView::showRewards(const Value& answer)
{
    Rewards rewards = readRewards(answer["awards"]);
    // Trial coins go first whatever their amount. Once they are in the list it is not empty, so
    // the extra text for an empty one stays away.
    if (const Value& coins = answer["trial_coin"]; !coins.isNone())
        rewards.insert(rewards.begin(), {.key = std::string(voucherKey), .count = coins.toInt()});
    content.setText("ttf_desc_win", ConfigHelp::getTipStr("fight_result_harvest_reward") +
                                        (rewards.empty() ? ConfigHelp::getTipStr("btip_1031") : ""));
    cells_.emplace(content,
                   RowListNames{.row = "fight_world/result/Node_Result_Taining_Item", .list = "win_scroll"},
                   fillCell);
    cells_->show(std::move(rewards));
}

} // namespace qv
