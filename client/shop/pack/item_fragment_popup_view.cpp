/*
 * Lets the player choose how many whole items to make from fragments, paid in coins. offerFor()
 * turns the owned fragments into the limits the base class counts within, btnClickBuy() sends the
 * request, and the item change event, not the reply, closes the dialog.
 */
#include "client/shop/pack/item_fragment_popup_view.h"

#include "client/channel/rpc_city.h"
#include "client/kit/common_bg_view.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/layers.h"
#include "client/tables/config_items.h"

namespace qv
{

namespace
{

ItemCountView::Offer offerFor(int64_t item)
{
    // Whole items only: 120 fragments at 50 each give 2, and 49 give 0. A need of zero also gives
    // 0, which avoids dividing by it. The dialog starts at the most that can be made.
    const int64_t need = ConfigHelp::getFragmentNeedNum(item);
    const int64_t most = need > 0 ? ownPlayer().getItemNum(item) / need : 0;
    return {.itemId = item,
            .maxNum = most,
            .price = ConfigHelp::getFragmentNeedCoin(item),
            .currency = "coin",
            .firstNum = most};
}

} // namespace

Ref<ItemFragmentPopupView> ItemFragmentPopupView::show(int64_t itemId, Callback<> onUsedUp)
{
    const auto dialog = showWindow<ItemFragmentPopupView>(itemId, std::move(onUsedUp));
    // The window may not have been opened, so the result is checked here and callers can get an
    // empty reference as well.
    if (dialog)
        dialog->setZ(Layer::dialog);
    return dialog;
}

ItemFragmentPopupView::ItemFragmentPopupView(int64_t itemId, Callback<> onUsedUp)
    : ItemCountView(offerFor(itemId)), func_(std::move(onUsedUp))
{
    ui.setVisible("ttf_deed", true);
    GameEvent::addEventListener(GameEvent::EVENT_QV_ITEM_CHANGE,
                                {this, &ItemFragmentPopupView::closeWhenMade});
}

void ItemFragmentPopupView::btnClickBuy()
{
    // When coins are missing, the shop is asked for the full cost of the current count, and its
    // onDone comes back into this method, so the check runs again before anything is sent.
    if (!getIsEnough())
        return goShopBuy({.kind = "coin",
                          .need = getCurrentNeedCoin(),
                          .onDone = {this, &ItemFragmentPopupView::btnClickBuy}});
    RpcCode::onFragnentSynthesis(offer.itemId, current, withSession([](const Value& answer) {
                                     showDialog(screens().rewards(answer, answer["awardLimit"], {}));
                                 }));
}

void ItemFragmentPopupView::closeWhenMade()
{
    // The event also comes for other items, so the possible number is compared with the one at
    // opening. From 120 fragments, making one leaves 70 and changes it from 2 to 1, which closes
    // the dialog.
    if (offerFor(offer.itemId).maxNum == offer.maxNum)
        return;
    // Chosen before onClose(), because the dialog and its func_ may be gone afterwards; the local
    // copy can still be called.
    const Callback<> usedUp = ownPlayer().getItemNum(offer.itemId) > 0 ? Callback<>() : func_;
    onClose();
    usedUp();
}

} // namespace qv
