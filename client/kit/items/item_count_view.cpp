#include "client/kit/items/item_count_view.h"

#include "client/kit/common_bg_view.h"
#include "client/kit/items/item_showcase.h"
#include "client/kit/press_and_hold.h"
#include "client/kit/price_label.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/constants.h"
#include "client/tables/config_items.h"
#include "engine/text/label.h"

namespace qv
{

ItemCountView::ItemCountView(Offer offered) : Dialog("alert2/Layer_Fragment_Popup"), offer(std::move(offered))
{
    setTag(54321);
    setTitle(ConfigHelp::getConfigName(offer.itemId));
    fillShowcase(ui, offer.itemId);
    ui.setText("desc_ttf", ConfigHelp::getItemConfigDescribe1(offer.itemId));
    ui.setPicture("icon_price", offer.icon.empty() ? ConfigHelp::getConfigIcon(offer.currency) : offer.icon);
    onStep(ui.child("btn_add"), [this] { btnClickChangeNum(1); });
    onStep(ui.child("btn_reduce"), [this] { btnClickChangeNum(-1); });
    onStep(ui.child("btn_min"), [this] { btnClickChangeNum(-10); });
    ui.onTap("btn_max", [this] { btnClickChangeNum(offer.maxNum); });
    ui.onTap("btn_buy", [this] { current > 0 ? btnClickBuy() : TipLayer::code("fcec0058"); });
}

void ItemCountView::init()
{
    Dialog::init();
    btnClickChangeNum(offer.firstNum);
}

int64_t ItemCountView::getPurse() const
{
    return offer.purse.value_or(ownPlayer().getItemNum(offer.currency));
}

void ItemCountView::btnClickChangeNum(int64_t delta)
{
    current = offer.maxNum < 1 ? 0 : std::clamp<int64_t>(current + delta, 1, offer.maxNum);
    ui.setText("ttf_count", concat(current, "/", offer.maxNum));
    ui.child<Label>("ttf_count").setTextColor(current > 0 ? COLOR_WHITE : COLOR_RED);

    const int64_t items = getItemCount();
    ui.setText("ttf_times", items > 1 && offer.price > 0 ? concat("x", items) : "");

    auto& price = ui.child<Label>("ttf_price");
    ui.setNumber("ttf_price", getCurrentNeedCoin());
    showAffordable(price, getIsEnough());
    lineUp({ui.child("icon_price"), price}, ui.child("btn_buy").area().center() + Point{0, 3}, 4);
}

Ref<AlertBoxesBuyView> AlertBoxesBuyView::show(int64_t itemId, int64_t maxNum, int64_t price,
                                               Callback<int64_t> buy)
{
    const auto dialog = showWindow<AlertBoxesBuyView>(Offer{itemId, maxNum, price}, std::move(buy));
    if (dialog)
        dialog->setZ(Layer::dialog);
    return dialog;
}

AlertBoxesBuyView::AlertBoxesBuyView(Offer offered, Callback<int64_t> buy)
    : ItemCountView(std::move(offered)), buy_(std::move(buy))
{
    ui.setVisible("btn_min", false);
    ui.setVisible("btn_max", false);
}

void AlertBoxesBuyView::btnClickBuy()
{
    if (!hasDiamonds(getCurrentNeedCoin()))
        return;
    onClose();
    buy_(current);
}

} // namespace qv
