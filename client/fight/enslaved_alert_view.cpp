/*
 * Gives a slave who wants to attack his choices before the search goes on. Paying and going on
 * both end in closeAndGoOn(), while revolting closes the dialog and takes another way. The ransom
 * button is rebuilt whenever the server time is updated, so its price and look follow the player's
 * record.
 */
#include "client/fight/enslaved_alert_view.h"

#include "client/battle/battle.h"
#include "client/fight/fight.h"
#include "client/fight/search_button.h"
#include "client/fight/slave_looks.h"
#include "client/kit/layout_format_prices.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

EnslavedAlertView::EnslavedAlertView(Callback<> goOn)
    : Dialog("interface/Layer_Enslaved_Alert"), goOn_(std::move(goOn))
{
    showPrisoner(ui.child("figure"), "despair", ownPlayer().getNationId());
    showRansom();
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {this, &EnslavedAlertView::showRansom});

    showSearchButton(ui.child("btn_continue"), getTipStr("cage_1006"), [this] { closeAndGoOn(); });

    ui.onTap("btn_resistance", [this] {
        onClose();
        onAntiFight();
    });
    // With a revolt possible, all three buttons keep the places of the layout. Otherwise the other
    // two move to 130 left and right of the hidden one, whose position can still be read.
    if (ownPlayer().is_revolt)
        return;
    ui.setVisible("btn_resistance", false);
    const Point middle = ui.child("btn_resistance").position();
    ui.child("btn_pay").setPosition(middle.x - 130, middle.y);
    ui.child("btn_continue").setPosition(middle.x + 130, middle.y);
}

void EnslavedAlertView::showRansom()
{
    // Only a paid ransom leads on to the search; declining, or being free already, just closes.
    // With too few diamonds no callback runs and the dialog stays.
    const auto offer = [this](Node&) {
        const Callback<> close{this, &EnslavedAlertView::onClose};
        offerRansom({this, &EnslavedAlertView::closeAndGoOn}, close, close);
    };
    LayoutFormat::ButtonPayCoin({.target = ui.child("btn_pay"),
                                 .isEnough = ownPlayer().getRedeem() <= ownPlayer().getCredits(),
                                 .num = ownPlayer().getRedeem(),
                                 .ttf = getTipStr(1574),
                                 .icon = "gold.png",
                                 .click = offer});
}

void EnslavedAlertView::closeAndGoOn()
{
    // Copied to a local first, because closing may end this object and goOn_ with it.
    const Callback<> goOn = goOn_;
    onClose();
    goOn();
}

} // namespace qv
