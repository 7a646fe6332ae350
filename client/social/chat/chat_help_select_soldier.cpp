/*
 * Edits a copy of a request's needs and hands it back only on confirm. Presses on the stock list
 * run more, presses on the chosen row run fewer, and the slider and the two check boxes set one
 * level rule for all kinds. Changes to counts or rule end in show, which redraws the row, the
 * capacity and the greying of the stock from needs_. The chosen rule is remembered on the device
 * for the next time.
 */
#include "client/social/chat/chat_help_select_soldier.h"

#include "client/kit/function_info_view.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/kit/press_and_hold.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/social/social.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/build_row.h"
#include "client/tables/rows/soldier_row.h"
#include "engine/store/key_value_store.h"
#include "engine/ui/check_box.h"
#include "engine/ui/slider.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr int lowestLevel = 1, highestLevel = 20;
constexpr const char *atLeastKey = "isSelectLv", *highestKey = "isFullLv"; // on the device

/// All that any nation trains, the own one first.
std::vector<int64_t> allSoldiers()
{
    std::vector<std::string_view> factions(FACTIONS.begin(), FACTIONS.end());
    // Stable, so that the other nations keep the order of FACTIONS behind the player's own.
    std::ranges::stable_partition(factions,
                                  [](std::string_view faction) { return faction == ownPlayer().faction(); });
    std::vector<int64_t> soldiers;
    for (const std::string_view faction : factions)
        for (const BuildRow& building : tableOf<BuildRow>())
            if (building.buildtype == "soldier" && building.faction == faction)
                soldiers.insert(soldiers.end(), building.soldiers.begin(), building.soldiers.end());
    return soldiers;
}

} // namespace

ChatHelpSelectSoldier::ChatHelpSelectSoldier(SoldierRequest::Needs needs,
                                             Callback<const SoldierRequest::Needs&> onSure)
    : Dialog("chat/Layer_Chat_Help_Select_View", {.dim = 0.6f}),
      needs_(std::move(needs)),
      onSure_(std::move(onSure))
{
    // Kinds with nothing wanted are dropped, so that every entry in needs_ stands for at least one
    // soldier; fewer keeps to this too.
    std::erase_if(needs_, [](const auto& need) { return need.second.count <= 0; });
    ui.setText("ttf_level_1", formatText(getTipStr(3119), lowestLevel));
    ui.setText("ttf_level_2", formatText(getTipStr(3119), highestLevel));
    ui.onTap("img_btn_tip", [] { showDialog<FunctionInfoView>("donate_select_info"); });
    ui.onTap("btn_sure", [this] { confirm(); });

    auto& slider = ui.child<Slider>("slider");
    // The scale begins at 0, but the least value to choose is 1.
    slider.setRange(0, highestLevel);
    slider.setLeast(lowestLevel);
    onStep(ui.child("img_reduce"), [&slider] { slider.step(-1); });
    onStep(ui.child("img_add"), [&slider] { slider.step(1); });
    slider.onChange([this](int level) {
        level_ = level;
        applyRule();
    });
    for (const auto& [box, words, rule] : {std::tuple("img_check", "ttf_limit", LevelRule::AtLeast),
                                           {"img_check_full", "nums_level", LevelRule::Highest}}) {
        auto& check = ui.child<CheckBox>(box);
        check.setWords(ui.child(words));
        // Unticking a box leads back to Any; ticking one replaces the other's rule.
        check.onChange([this, rule = rule](bool ticked) { setRule(ticked ? rule : LevelRule::Any); });
    }

    std::vector<Stock> stock;
    for (const int64_t soldier : allSoldiers())
        stock.push_back({soldier});
    // Only the kind of rule is stored, not the level. For AtLeast the level is read from the first
    // need and clamped to 1 to 20, or is 1 when nothing is chosen yet. If both flags were set,
    // AtLeast would win.
    if (theStore().flag(atLeastKey)) {
        rule_ = LevelRule::AtLeast;
        level_ = needs_.empty()
                     ? lowestLevel
                     : std::clamp(static_cast<int>(needs_.begin()->second.level), lowestLevel, highestLevel);
    } else if (theStore().flag(highestKey)) {
        rule_ = LevelRule::Highest;
    }
    slider.setValue(level_);
    setRule(rule_);
    stock_.show(std::move(stock));
}

void ChatHelpSelectSoldier::show()
{
    row_.show(wantedSoldiers(needs_));
    ui.setText("nums", capacityText(needs_));
    stock_.refresh(); // what fits has changed
}

void ChatHelpSelectSoldier::fillStock(Ui& cell, const Stock& stock)
{
    // Greys a kind when not even one more fits: with room for 10 and 8 taken, 2 are left, too few
    // for a soldier that takes 3. more makes the same test, so a grey card still answers a press,
    // with a tip.
    const int64_t room = roomForGuildSoldiers() - SoldierRequest::populationOf(needs_);
    const NodeRef card = cell.put("unit", createSoldierCard({.id = stock.id, .isLeast = true}));
    card->setName(concat("stock_", stock.id));
    card->setGrey(room < SoldierRequest::populationOf(stock.id) ? Grey::Tree : Grey::None);
    onPressAndHold(cell.child("unit"), {.delay = 1, .step = [this, id = stock.id] { return more(id); }});
}

void ChatHelpSelectSoldier::fillNeed(Ui& cell, const WantedSoldiers& soldiers)
{
    fillWanted(cell, soldiers);
    // Soldiers he already holds are shown in the same row, but they are not part of needs_: they
    // get no reduce button and no step.
    cell.setVisible("img_btn_reduce", !soldiers.isHeld);
    if (soldiers.isHeld)
        onPressAndHold(cell.child("unit"), {});
    else
        onPressAndHold(cell.child("unit"),
                       {.delay = 1, .step = [this, id = soldiers.card.id] { return fewer(id); }});
}

bool ChatHelpSelectSoldier::more(int64_t soldier)
{
    if (SoldierRequest::populationOf(needs_) + SoldierRequest::populationOf(soldier) >
        roomForGuildSoldiers()) {
        TipLayer::code("state_1073");
        return false;
    }
    // A new kind starts as a default entry without a proper level, so applyRule must follow to set
    // it; it also redraws.
    ++needs_[soldier].count;
    applyRule();
    return true;
}

bool ChatHelpSelectSoldier::fewer(int64_t soldier)
{
    const auto need = needs_.find(soldier);
    if (need == needs_.end())
        return false;
    // The last soldier of a kind takes its entry along. `need` must not be used after the erase,
    // hence the result is kept in isLeft.
    const bool isLeft = --need->second.count > 0;
    if (!isLeft)
        needs_.erase(need);
    show();
    return isLeft;
}

// Sets both boxes from the one rule, so that they are never left ticked together.
void ChatHelpSelectSoldier::setRule(LevelRule rule)
{
    rule_ = rule;
    ui.child<CheckBox>("img_check").setTicked(rule == LevelRule::AtLeast);
    ui.child<CheckBox>("img_check_full").setTicked(rule == LevelRule::Highest);
    applyRule();
}

void ChatHelpSelectSoldier::applyRule()
{
    for (auto& [soldier, need] : needs_) {
        // A kind's highest level is the length of its growth.lv. At a chosen level of 15, a kind
        // with 10 entries is asked for at 10 and one with 20 at 15. Under Any the level is 1.
        const int64_t highest = std::ssize(tableOf<SoldierRow>().at(soldier).growth.lv);
        need.level = rule_ == LevelRule::Highest   ? highest
                     : rule_ == LevelRule::AtLeast ? std::min<int64_t>(level_, highest)
                                                   : lowestLevel;
    }
    ui.setText("ttf_limit", formatText(getTipStr("state_1036"), level_));
    show();
}

void ChatHelpSelectSoldier::confirm()
{
    // The flags are written only here, so closing the dialog in another way leaves the remembered
    // rule alone.
    theStore().setFlag(atLeastKey, rule_ == LevelRule::AtLeast);
    theStore().setFlag(highestKey, rule_ == LevelRule::Highest);
    // The callback gets a reference to needs_, so it runs before the dialog closes.
    onSure_(needs_);
    onClose();
}

} // namespace qv
