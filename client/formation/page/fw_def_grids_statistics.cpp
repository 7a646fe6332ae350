/*
 * Shows how many cells a defence fills against the number at which it earns keys, as text, bar and
 * warning. The constructor reads that target and the key count once, so a later change of the main
 * building needs a new object; every onUpdate then redraws from the count it is handed.
 */
#include "client/formation/page/fw_def_grids_statistics.h"

#include "client/battle/models/battle_model.h"
#include "client/kit/tips/common_tip_view.h"
#include "client/kit/ways/defence_sign.h"
#include "client/player/game_user.h"
#include "client/tables/config_help.h"

namespace qv::formation
{

using ConfigHelp::getTipStr;

FWDefGridsStatistics::FWDefGridsStatistics(Ui& ui, Node& page) : ui_(ui), page_(page)
{
    // With no main building the target stays 0, and even a count of 0 passes as full.
    if (const auto city = ownPlayer().getMainCityBuild()) {
        cellsNeeded_ = city->getOpenYield().cells;
        keys_ = city->getOpenYield().keys;
    }
    ui_.setVisible("def_save_cont/sign", BattleModel::isEmbattleProduct());
    ui_.onTap("def_save_cont/sign", [this] { onCreateTipMsgHandle(); });
}

void FWDefGridsStatistics::onUpdate(int cellsInUse)
{
    isFull_ = cellsInUse >= cellsNeeded_;
    ui_.setText("ttf_grids_num", formatText("%d/%d", cellsInUse, cellsNeeded_));
    // The bar stops at its end: 120 cells of 100 draw as 100 of 100, while the text still says
    // 120/100.
    ui_.setShare("bar_grids", std::min<int64_t>(cellsInUse, cellsNeeded_), cellsNeeded_);
    ui_.setVisible("bar_full", isFull_);
    GlobalRefreshEmbattleStatus(ui_.child("danger"), isFull_);
    // Comes after the refresh, to have the last word on whether "danger" is seen.
    if (!BattleModel::isEmbattleProduct())
        ui_.setVisible("danger", false);
}

void FWDefGridsStatistics::onCreateTipMsgHandle()
{
    Node& sign = ui_.child("def_save_cont/sign");
    CommonTipView::toggle(tip_, page_,
                          {.value = formatText(getTipStr(3492), keys_),
                           .type = CommonTipView::Type::UP,
                           .posNode = sign,
                           .touchNode = sign,
                           .width = 300,
                           .anchorPointX = 0.9f,
                           .extraHeight = 10});
    // A tap can leave no tip open, and then there is nothing to fill.
    if (!tip_)
        return;
    tip_->addImage("cage_icon_key_big.png");
    tip_->addText(getTipStr("lineup_guard_1000"));
}

} // namespace qv::formation
