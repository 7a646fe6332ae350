#include "client/army/barracks/army_view.h"

#include "base/text.h"
#include "client/army/army.h"
#include "client/army/barracks/queue_strip.h"
#include "client/channel/rpc_army.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/press_and_hold.h"
#include "client/kit/price_label.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/social/social.h"
#include "client/tables/config_help.h"
#include "client/tables/diamond_prices.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr size_t leastCells[] = {5, 5, 5, 3, 3, 5, 3}; // by section

bool isHallFull() { return roomForGuildSoldiers() <= 0; }

} // namespace

ArmyView::ArmyView() : ui_(Layout::loadNode("barracks/Node_Army"))
{
    ui_.addTo(*this);
    for (int section = 0; section < sectionCount; ++section) {
        const std::string list = concat("inner_bg", section + 1, "/list");
        if (section == BattleItems)
            lists_.emplace_back(ui_, RowListNames{.row = "barracks/Node_Battle_Item", .list = list},
                                std::bind_front(&ArmyView::fillItem, this));
        else
            lists_.emplace_back(ui_, RowListNames{.row = "barracks/Node_Item", .list = list},
                                std::bind_front(&ArmyView::fillCell, this, static_cast<Section>(section)));
    }
    ui_.onTap("btn_delete", [this] { setEditing(true); });
    ui_.onTap("btn_cancel", [this] { setEditing(false); });
    ui_.onTap("btn_request", [this] { requestSoldiers(); });
    ui_.onTap("btn_confirm", [this] {
        if (!marks_.empty())
            AlertYesNo::confirm({.msg = getTipStr("barracks_1004"), .ttf_title = getTipStr("barracks_1003")},
                                {this, &ArmyView::dismiss});
    });
    using namespace GameEvent;
    for (const std::string_view event : {EVENT_UPDATA_SOLDIER_NUMS_STATE, EVENT_UPDATE_PLAYER_SOLIDER,
                                         EVENT_HERO_RESURRECTION, UPDATE_SERVERTIME})
        addEventListener(event, {this, &ArmyView::refresh});
    setEditing(false);
}

std::vector<ArmyView::Unit> ArmyView::unitsOf(Section section)
{
    const GameUser& player = ownPlayer();
    std::vector<Unit> units;
    const auto addSoldiers = [&](const GameUser::Stock& stock) {
        for (const auto& [id, soldier] : stock)
            if (soldier.getNum() > 0)
                units.push_back({id, soldier.getNum(), soldier.getLevel()});
    };
    if (section == Idle)
        addSoldiers(player.getSoldiers());
    if (section == Heroes || section == Defence)
        for (const auto& [id, hero] : player.getHeroInfo())
            if (player.checkHeroIsInTeam(id) == (section == Defence))
                units.push_back({id, 0, hero->getLevel(), section == Heroes && !hero->checkIsLive()});
    if (section == Defence)
        addSoldiers(player.getDefSoldiers());
    if (section == Occupying)
        addSoldiers(player.getOccupySoldiers());
    if (section == GuildStock)
        for (const GuildGroup& group : player.getCountryBuildHelperAction())
            if (group.count > 0)
                units.push_back({group.soldier.id, group.count, group.soldier.level});
    if (section == GuildDefence)
        for (const auto& [cell, soldier] : player.getCountryArmy())
            units.push_back({soldier.id, 1, soldier.level});
    if (section == BattleItems)
        for (const auto& [id, item] : player.getItemBySortType("item"))
            units.push_back({id, item.getItemNum()});
    return units;
}

void ArmyView::refresh()
{
    for (int section = 0; section < sectionCount; ++section) {
        if (isEdit_ && (section == Idle || section == GuildStock))
            continue; // what he has marked must not change under his finger
        std::vector<Unit> units = unitsOf(static_cast<Section>(section));
        units.resize(std::max(units.size(), leastCells[section]));
        if (auto& list = lists_[static_cast<size_t>(section)]; units != list.elements())
            list.show(std::move(units));
    }
    showCounters();
    showRequest();
}

void ArmyView::fillCell(Section section, Ui& cell, const Unit& unit)
{
    const bool canMark = isEdit_ && unit.id != 0 && (section == Idle || section == GuildStock);
    cell.setVisible("bg_no", unit.id == 0);
    cell.setVisible("btn_reduce", canMark);
    cell.setVisible("btn_revive", unit.isDead);
    onPressAndHold(cell.child("unit"), {});
    if (unit.id == 0) {
        cell.put("unit", nullptr);
        return;
    }
    const NodeIconView::Params params{
        .id = unit.id, .num = unit.count, .level = unit.level, .isHeroDie = unit.isDead};
    const Ref<NodeIconView> card = cell.put("unit", create<NodeIconView>(params)).as<NodeIconView>();
    card->setName(concat("unit_", section + 1, "_", unit.id));
    cell.onTap("btn_revive", [id = unit.id] { offerRevival(ownPlayer().getHeroInfo(id)->getBid()); });
    if (!canMark)
        return;
    showKept(section, unit, *card);
    const auto lower = [this, section, unit, card] {
        const bool isMarked = mark(section, unit);
        showKept(section, unit, *card);
        return isMarked;
    };
    onPressAndHold(cell.child("unit"), {.delay = 0, .step = lower});
}

/// No tap tells the name of an item here, so it stands below the picture in full size.
void ArmyView::fillItem(Ui& cell, const Unit& item)
{
    cell.setVisible("bg_no", item.id == 0);
    cell.setVisible("node_name", item.id != 0);
    if (item.id == 0) {
        cell.put("unit", nullptr);
        return;
    }
    const NodeIconView::Params params{.type = NodeIconView::ITEM, .id = item.id, .num = item.count};
    const Ref<NodeIconView> card = cell.put("unit", create<NodeIconView>(params)).as<NodeIconView>();
    card->enements.setVisible("node_name", false);
    cell.setText("ttf_name", ConfigHelp::getConfigName(item.id));
}

void ArmyView::showKept(Section section, const Unit& unit, NodeIconView& card)
{
    if (!marks_.contains(section) || !marks_[section].contains({unit.id, unit.level}))
        return;
    const int64_t kept = unit.count - marks_[section][{unit.id, unit.level}];
    card.setNum(kept + 1);
    card.setNumReduce(); // which shows a count of 0 too
    showAffordable(card.enements.child<Label>("num"), false);
}

void ArmyView::showCounters()
{
    const GameUser& player = ownPlayer();
    int64_t population = player.getPersonCurReal(); // as the training says
    if (marks_.contains(Idle))
        for (const auto& [soldier, count] : marks_[Idle])
            population -= SoldierModel(soldier.first, count).person();
    ui_.setText("inner_bg1/nums", concat(population, "/", player.personMax()));
    ui_.setNumber("inner_bg2/nums", std::ssize(player.getHeroInfo()));
    ui_.setNumber("inner_bg6/nums", std::ssize(player.getItemBySortType("item")));
    ui_.child<Button>("btn_confirm").setLook(marks_.empty() ? Button::Look::Disabled : Button::Look::Normal);
}

void ArmyView::showRequest()
{
    const bool isMember = ownPlayer().isInSociaty();
    const int64_t wait = isMember ? ownPlayer().getCountryApplyTime() - SERVERTIME() : 0;
    ui_.setVisible("btn_request", !isEdit_ && ownPlayer().getCountryBuild());
    ui_.child("btn_request").setGrey(!isMember || isHallFull() ? Grey::Alone : Grey::None);
    ui_.setVisible("ttf_request", wait <= 0);
    ui_.setVisible("layout_time", wait > 0);
    if (wait <= 0)
        return;
    const int64_t price = getDiamondsByNeedTime(static_cast<double>(wait), "country");
    ui_.setText("ttf_wait", durationText(wait));
    ui_.setNumber("ttf_price", price);
    showAffordable(ui_.child<Label>("ttf_price"), price <= ownPlayer().getCredits());
}

void ArmyView::requestSoldiers()
{
    if (!ownPlayer().isInSociaty())
        showGuildLock();
    else if (isHallFull())
        TipLayer::code(3231);
    else
        openRequestSoldierView();
}

// --- dismissing ----------------------------------------------------------------------------------

void ArmyView::setEditing(bool isEdit)
{
    isEdit_ = isEdit;
    marks_.clear();
    ui_.setVisible("btn_delete", !isEdit);
    ui_.setVisible("btn_confirm", isEdit);
    ui_.setVisible("btn_cancel", isEdit);
    refresh();
    lists_[Idle].refresh();
    lists_[GuildStock].refresh();
}

bool ArmyView::mark(Section section, const Unit& unit)
{
    int64_t& going = marks_[section][{unit.id, unit.level}];
    if (going == unit.count)
        return false;
    ++going;
    showCounters();
    return true;
}

void ArmyView::dismiss()
{
    Value own = Value::map(), lent = Value::list();
    for (const auto& [section, marks] : marks_)
        for (const auto& [soldier, count] : marks) {
            if (section == Idle)
                own.set(std::to_string(soldier.first), count);
            else
                lent.push(Value::list({soldier.first, count, soldier.second}));
        }
    const auto ended = [this](Http::End end) {
        if (end != Http::End::Refused) // without an answer they may be gone too, and must not go twice
            setEditing(false);
    };
    RpcCode::deleteSolider(own, lent, {this, ended});
}

} // namespace qv
