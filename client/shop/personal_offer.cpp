/*
 * Shows one personal offer as a card that can be bought, either by itself or inside a dialog. A
 * tap leads through ask() and buy() to bought(), while tick() watches for the end of the offer.
 * isGone_ is shared by both ends, so that an offer already bought is not reported by tick() as
 * well.
 */
#include "client/shop/personal_offer.h"

#include "base/text.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/shop/gift_card.h"
#include "client/shop/rpc_shop.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

// The record is read from offer_, since the parameter has been moved from. Members are initialised
// in the order of their declaration, so offer_ has to be declared before read_.
ShopItemParamsView::ShopItemParamsView(PersonalOffer offer)
    : offer_(std::move(offer)), read_(readShopOffer(offer_.record, ownPlayer().getMainCityBuildLevel()))
{
    Ui card = Layout::loadNode(giftCardLayout);
    setSize(card.root().width(), card.root().height());
    setAnchor(0.5f, 0.5f);
    card.root().setAnchor(0.5f, 0.5f);
    card.addTo(*this).setPosition(area().center());
    fillGiftCard(card, cardOf(read_, concat(" (", read_.bought, "/", read_.limit, ")")));
    card.onTap("bg", [this] { ask(); });
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {this, &ShopItemParamsView::tick});
}

void ShopItemParamsView::tick()
{
    // The flag is set on the first tick after the end, so later ticks do not call onGone again.
    if (read_.hasEnded() && !std::exchange(isGone_, true))
        offer_.onGone();
}

/// The whole card is the button, also for those who only want to read it. A store asks by itself.
void ShopItemParamsView::ask()
{
    if (!read_.isForDiamonds)
        return buy();
    // Diamonds are checked before the question, so that nobody is asked to confirm what he cannot
    // pay.
    if (!hasDiamonds(read_.diamonds))
        return;
    const auto question = AlertYesNo::confirm({.msg = formatText(getTipStr("shop_buy_question"), read_.name)},
                                              {this, &ShopItemParamsView::buy});
    if (question)
        question->onDouBi2Handle({}, read_.diamonds);
}

void ShopItemParamsView::buy()
{
    RpcCode::buyShopItem2(read_.id, read_.name, {this, &ShopItemParamsView::bought});
}

void ShopItemParamsView::bought()
{
    const PersonalOffer offer = offer_; // whoever hears of it may remove this card
    // Set before the callbacks, so that a tick from then on finds the offer already gone.
    isGone_ = true;
    offer.onBought();
    offer.onGone();
}

PlayerGiftCartView::PlayerGiftCartView(PersonalOffer offer, Callback<> onReturn)
    : Dialog("shop/Layer_Personal_Offer", {.dim = 0.8f})
{
    // The card's onGone now removes this dialog, and the caller's own goes to onExitCallback. The
    // exchange has to come before the offer is moved into the card.
    const Callback<> gone = std::exchange(offer.onGone, {this, [this] { remove(); }});
    onExitCallback = gone;
    removeFunc = std::move(onReturn);
    ui.put("bg", create<ShopItemParamsView>(std::move(offer)));
}

} // namespace qv
