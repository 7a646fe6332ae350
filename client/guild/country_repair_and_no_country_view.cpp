/*
 * Shows one layout in two states: the ruined hall with its price, or the ways to found or find a
 * guild. In the ruin, a tap goes through pay() and repair() to onRepairCallback(), which turns the
 * page to the second state. A reload of the city can lead there as well. Hall and coins are read
 * from the player at each step, not kept here.
 */
#include "client/guild/country_repair_and_no_country_view.h"

#include "client/channel/rpc_city.h"
#include "client/guild/country_create_view.h"
#include "client/guild/models/country_new_need_model.h"
#include "client/guild/rpc_guild.h"
#include "client/kit/layout_format_prices.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

// Without a hall the price is 0, so callers need no check of their own.
int64_t repairPrice()
{
    const auto hall = ownPlayer().getCountryBuild();
    return hall ? guildHallPrice(hall->getConfig()) : 0;
}

} // namespace

CountryRepairAndNoCuntryView::CountryRepairAndNoCuntryView(Size size, bool isRepair)
{
    setSize(size);
    ui_ = Layout::loadLayer("country_new/Layer_Country_Repair", size);
    ui_.addTo(*this);
    if (const auto hall = ownPlayer().getCountryBuild())
        ui_.put("hall", createBuildIcon(hall->getBid(), hall).node);
    setGiftTip();
    if (isRepair)
        setCountryRepair();
    else
        setNoCountry();
}

void CountryRepairAndNoCuntryView::setCountryRepair()
{
    ui_.setVisible("repair", true);
    ui_.setVisible("no_country", false);
    darkNode(ui_.child("hall"));
    // isEnough and the price are as of now; pay() compares again at the tap, since the coins may
    // have changed meanwhile.
    LayoutFormat::ButtonPayCoin({.target = ui_.child("btn_repair"),
                                 .isEnough = ownPlayer().getCoin() >= repairPrice(),
                                 .num = repairPrice(),
                                 .ttf = getTipStr(3333),
                                 .icon = "coin.png",
                                 .click = [this](Node&) { pay(); },
                                 .is_default_rect = false});
    // Heard only by a page that began as a ruin; the other state has nothing to wait for.
    GameEvent::addEventListener(GameEvent::EVENT_CITY_RELOADED,
                                {this, &CountryRepairAndNoCuntryView::followCity});
}

/// The answer to the repair may have been lost.
void CountryRepairAndNoCuntryView::followCity()
{
    const auto hall = ownPlayer().getCountryBuild();
    // The visible "repair" part marks that the ruin is still shown. setNoCountry() hides it, so a
    // reload after the handled answer does not play the effect twice.
    if (hall && hall->isCountryOpened() && ui_.child("repair").visible())
        onRepairCallback();
}

void CountryRepairAndNoCuntryView::pay()
{
    if (ownPlayer().getCoin() >= repairPrice())
        return repair();
    // The purchase continues with repair() itself and not with pay(), so the coins are not
    // compared a second time here.
    goShopBuy({.kind = "coin",
               .need = repairPrice(),
               .onDone = {this, &CountryRepairAndNoCuntryView::repair},
               .onStorageFull = clearTheCityLater()});
}

void CountryRepairAndNoCuntryView::repair()
{
    RpcCode::onCountryRepairHandle({this, &CountryRepairAndNoCuntryView::onRepairCallback});
}

void CountryRepairAndNoCuntryView::onRepairCallback()
{
    using namespace action;
    Node& hall = ui_.child("hall");
    hall.setGrey(Grey::None);
    hall.run(sequence(scaleTo(0.15, 1.12f), scaleTo(0.2, 1)));
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec33);
    setNoCountry();
}

// Serves as first state and as the end of a repair, hence it sets both parts' visibility and the
// taps itself.
void CountryRepairAndNoCuntryView::setNoCountry()
{
    ui_.setVisible("repair", false);
    ui_.setVisible("no_country", true);
    ui_.onTap("btn_create", [] { showDialog<CountryCreateView>(); });
    ui_.onTap("btn_find", [] { RpcCode::showGuildSearch(); });
}

void CountryRepairAndNoCuntryView::setGiftTip()
{
    ui_.setText("ttf_gift",
                concat(getTipStr("state_gift_1008"), " ", CountryNewNeedModel::getInstance().getLoginDayNum(),
                       "/", CountryNewNeedModel::TOTAL_LOGIN_NUM));
    ui_.onTap("gift_tip", [] { TipLayer::play2(getTipStr("state_gift_1011")); });
}

} // namespace qv
