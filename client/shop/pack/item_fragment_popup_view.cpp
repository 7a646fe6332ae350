#include "client/shop/pack/item_fragment_popup_view.h"

#include "client/channel/rpc_city.h"
#include "client/kit/common_bg_view.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/layers.h"
#include "client/tables/config_items.h"

namespace qv
{

namespace
{

ItemCountView::Offer offerFor(int64_t item)
{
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
    if (dialog)
        dialog->setZ(Layer::dialog);
    return dialog;
}

ItemFragmentPopupView::ItemFragmentPopupView(int64_t itemId, Callback<> onUsedUp)
    : ItemCountView(offerFor(itemId)), func_(std::move(onUsedUp))
{
    ui.setVisible("ttf_deed", true);
}

void ItemFragmentPopupView::btnClickBuy()
{
    if (!getIsEnough())
        return goShopBuy({.kind = "coin",
                          .need = getCurrentNeedCoin(),
                          .onDone = {this, &ItemFragmentPopupView::btnClickBuy}});
    // What was made is shown also when he has closed this meanwhile: its coins would else stay in the purse.
    const auto made = [self = Ref<ItemFragmentPopupView>(this), item = offer.itemId](const Value& answer) {
        if (self) {
            const Callback<> usedUp = self->func_;
            self->onClose();
            if (ownPlayer().getItemNum(item) <= 0)
                usedUp();
        }
        showDialog(screens().rewards(answer, answer["awardLimit"], {}));
    };
    RpcCode::onFragnentSynthesis(offer.itemId, current, withSession(made));
}

} // namespace qv
