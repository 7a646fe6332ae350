/*
 * Pairs names with functions, so that payment dialogs and resource offers can be opened with fixed
 * values. `offering` wraps an offer for TrainingTroopsTip, `lacking` a call to goShopBuy. Building
 * the table opens nothing; that happens when an entry's function is called.
 */
#include "app/samples/sample.h"
#include "client/kit/training_troops_tip.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"

namespace qv
{

namespace
{

using Tip = TrainingTroopsTip;

std::function<void()> offering(Tip::Offer offer)
{
    return [offer] { showDialog<Tip>(offer); };
}

std::function<void()> lacking(const char* resource, int64_t amount)
{
    // What the player owns is read when the function runs, so "pay_wood" lacks exactly 350 however
    // much wood he has by then. The lambda keeps the bare pointer, so `resource` must be a literal
    // or outlive the table.
    return [=] { goShopBuy({.kind = resource, .need = ownPlayer().getItemNum(resource) + amount}); };
}

const Sample samples[] = {
    {"pay_training", offering({.kind = Tip::SpeedUpTraining})},
    {"pay_revive", offering({.kind = Tip::ReviveHero, .diamonds = 120})},
    {"pay_wood", lacking("wood", 350)},
    {"pay_coin", lacking("coin", 1200)},
    {"pay_building", offering({.kind = Tip::SpeedUpBuilding, .diamonds = 5})},
    {"pay_buildings", offering({.kind = Tip::SpeedUpBuildings, .diamonds = 9'999'999})},
    {"pay_cure", offering({.kind = Tip::FinishCure})},
    {"pay_cure_wood", offering({.kind = Tip::BuyWoodForCure, .nums = 125'000})},
    {"pay_slave", offering({.kind = Tip::FinishSlaveWork, .other = "Wilhelmina of Highmarch"})},
    {"pay_training_box", offering({.kind = Tip::FinishTrainingBox, .other = "Silver Chest"})},
    {"pay_help", offering({.kind = Tip::ClearHelpCooldown})},
    {"use_training_hourglass", offering({.kind = Tip::TrainingHourglass})},
    {"use_battle_item_hourglass", offering({.kind = Tip::BattleItemHourglass})},
    {"use_soldier_item_hourglass", offering({.kind = Tip::SoldierItemHourglass})},
    {"use_work_line_hourglass", offering({.kind = Tip::WorkLineHourglass, .diamonds = 0})},
};

} // namespace

} // namespace qv
