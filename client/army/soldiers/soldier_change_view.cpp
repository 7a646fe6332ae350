/*
 * Offers to exchange the soldiers of a defence building for its other kind, for coins, and closes
 * once that is done. The constructor draws both kinds, and initBtn renews the price button
 * whenever the stock changes. A press checks level and coins before it sends the command. Success
 * reaches changed() either through the answer or through reloaded(), which compares the building
 * with the kind noted at the opening.
 */
#include "client/army/soldiers/soldier_change_view.h"

#include "client/army/raising.h"
#include "client/army/rpc_soldiers.h"
#include "client/channel/rpc_city.h"
#include "client/city/city.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/kit/layout_format_prices.h"
#include "client/kit/ways/locks.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/rules/healing.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"
#include "engine/draw/sprite.h"

namespace qv
{

using ConfigHelp::getTipStr;

SoldierChangeView::SoldierChangeView(std::shared_ptr<BuildItemModel> building)
    : Dialog("build_windows/Layer_ChangeSoldiers", {.dim = 0.6f}),
      building_(std::move(building)),
      disId_(building_->getDisId())
{
    // Only the map id is captured, so the function depends on neither this view nor the model,
    // which reloaded() may replace.
    removeFunc = withSession([id = building_->mapId()] { mapTools().alertMenuByBid(id); });
    const SoldierModel present = building_->getSoldier();
    // Kind 1 is exchanged for 2, and any other for 1.
    const SoldierModel other = building_->dispatchedSoldier(building_->getDisId() == 1 ? 2 : 1);
    showFromAnySheet(ui.child<Sprite>("picture"), other.getIconUrl());
    ui.setText("ttf_name", other.getName());
    for (const auto& [place, soldier] : {std::pair{"img_soldier_1", present}, {"img_soldier_2", other}})
        ui.put(place, create<NodeIconView>(
                          NodeIconView::Params{.id = soldier.getId(), .level = soldier.getLevel()}));
    ui.setText("ttf2", ConfigHelp::getAssistMsgStr(3019, Value::map({{"value1", present.getName()},
                                                                     {"value2", other.getName()},
                                                                     {"value3", other.getLevel()}})));
    // The same limit is tested again in btnClickBuy, where a press leads to the lock instead of
    // the exchange. The two must stay in step.
    const bool isTooLow = building_->getLevel() < soldierChangeLevel;
    ui.setText("ttf1", isTooLow ? formatText(getTipStr(3021), soldierChangeLevel) : getTipStr(3018));
    ui.child("btn_addspeed").setGrey(isTooLow ? Grey::Tree : Grey::None);
    initBtn();
    followStock({this, &SoldierChangeView::initBtn});
    GameEvent::addEventListener(GameEvent::EVENT_CITY_RELOADED, {this, &SoldierChangeView::reloaded});
}

void SoldierChangeView::initBtn()
{
    // The price comes from the building's present configuration each time, so a model replaced by
    // reloaded() is followed here as well.
    const int64_t price = building_->getConfig().remould;
    LayoutFormat::ButtonPayCoin({.target = ui.child("btn_addspeed"),
                                 .isEnough = price <= ownPlayer().getCoin(),
                                 .num = price,
                                 .ttf = getTipStr("build_altar_1001"),
                                 .icon = "coin.png",
                                 .click = [this](Node&) { btnClickBuy(); }});
}

void SoldierChangeView::btnClickBuy()
{
    // The level comes before the coins, so that nobody is sent to buy coins for an exchange that
    // his building does not allow yet.
    if (building_->getLevel() < soldierChangeLevel)
        return showBuildingLock(building_->mapId(), soldierChangeLevel);
    // After the purchase the press is repeated from the start, with both checks. `need` is the
    // full price: 500 even if 400 are already held.
    if (const int64_t price = building_->getConfig().remould; price > ownPlayer().getCoin())
        return goShopBuy({.kind = "coin", .need = price, .onDone = {this, &SoldierChangeView::btnClickBuy}});
    RpcCode::onChangeSoldiersHandle(building_->mapId(), {this, &SoldierChangeView::changed});
}

void SoldierChangeView::changed()
{
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec33);
    // The building already has its new action when this runs, so getSoldier() names the kind that
    // was exchanged for, not the former one.
    TipLayer::play2(formatText(getTipStr("garrison_changed"), building_->getSoldier().getName()));
    onClose();
}

/// If the answer was lost, a second press would pay for changing them back.
void SoldierChangeView::reloaded()
{
    // A reload may have put a new model into the record, and the old one would go on showing the
    // former kind. If the building is not found, the model at hand is kept.
    if (const auto current = ownPlayer().getBuildByBid(building_->mapId()))
        building_ = current;
    // Opened with kind 1 and now at 2, the exchange has taken place, so it is announced and the
    // view closes as after an answer. With the kind unchanged it stays open for another try.
    if (building_->getDisId() != disId_)
        changed();
}

} // namespace qv
