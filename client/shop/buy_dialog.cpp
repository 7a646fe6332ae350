/*
 * Three purchase dialogs share one layout and the helpers at the top, which fill in the goods, the
 * price button and the struck-out former price. Each dialog shows its offer when built. A tap then
 * checks the diamonds where they are needed, sends the request and leaves closing to the request's
 * callback, so the dialog stays open until that runs. Chests can also be opened with keys, which
 * changes both the buttons and the check.
 */
#include "client/shop/buy_dialog.h"

#include "client/channel/rpc_items.h"
#include "client/kit/items/item_showcase.h"
#include "client/kit/layout_format_prices.h"
#include "client/kit/price_label.h"
#include "client/kit/rewards/animation_controller_view.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/rules/bundles.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"
#include "engine/text/label.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

// --- what they share ------------------------------------------------------------------------------------

void showGoods(Ui& ui, const Value& item, int64_t count)
{
    ui.setText("ttf_title", ConfigHelp::getConfigName(item));
    fillShowcase(ui, item);
    // A single piece shows no number; from two on it reads like "x2".
    ui.setText("ttf_num", count > 1 ? shopNum(count) : "");
    ui.setText("desc_ttf", ConfigHelp::getItemConfigDescribe1(item));
    // Goods that are not kept among the items have no stock to tell, so the line is emptied.
    const bool isKept = ConfigHelp::getItemIsInItems(item);
    ui.setText("ttf_have", isKept ? formatText(getTipStr(2903), shopNum2(ownPlayer().getItemNum(item))) : "");
}

// A price of 0 makes the button a free one, and such a price always counts as affordable. `buy` is
// moved into the button and runs at each tap.
void showPrice(Ui& ui, std::string_view button, int64_t price, std::function<void()> buy,
               std::string_view caption)
{
    ui.setVisible(button, true);
    LayoutFormat::CostButton cost{.target = ui.child(button),
                                  .isEnough = price <= ownPlayer().getCredits(),
                                  .num = price,
                                  .click = [buy = std::move(buy)](Node&) { buy(); },
                                  .isFree = price == 0,
                                  .isButton = price == 0};
    // Without a caption the button keeps the default wording of CostButton.
    if (!caption.empty())
        cost.ttf = std::string(caption);
    LayoutFormat::ButtonPayCoin(cost);
}

void showPriceBefore(Ui& ui, int64_t price)
{
    ui.setVisible("node_discount", true);
    ui.setNumber("node_discount/num", price);
    Node& line = ui.child("node_discount/line");
    // The line is fitted to the number's width, so the number has to be set first. The 8 extra
    // make it reach beyond the digits.
    line.setSize(ui.child("node_discount/num").width() + 8, line.height());
}

// --- goods of the day -----------------------------------------------------------------------------------

ShopViewDaily::ShopViewDaily(std::string_view section, const ShopGoods& goods)
    : Dialog("alert2/Layer_Buy_Popup"), section_(section), goods_(goods)
{
    showGoods(ui, goods.item, goods.count);
    // Goods already bought are only shown, with neither price nor button set up.
    if (goods.isBought)
        return;
    // A former price that is equal or lower is no discount and is not shown.
    if (goods.priceBefore > goods.price)
        showPriceBefore(ui, goods.priceBefore);
    showPrice(ui, "btn_buy", goods.price, [this] { buy(); });
}

void ShopViewDaily::buy()
{
    // Checked at the tap and not when the dialog opens, as the player's diamonds may have changed
    // in between.
    if (hasDiamonds(goods_.price))
        RpcCode::buyShopItem({.shop_type = section_, .giftId = goods_.id, .itemId = goods_.item},
                             {this, [this] { onClose(); }});
}

// --- chests ---------------------------------------------------------------------------------------------

ShopViewBoxes::ShopViewBoxes(const ChestOffer& offer, std::string_view guide)
    : Dialog("alert2/Layer_Buy_Popup"), offer_(offer), guide_(guide)
{
    showGoods(ui, offer.chest, 1);
    ui.setVisible("bg_box_pro", true);
    // The text shows the true count while the bar stops at full: 12 keys of 10 read "12/10" over a
    // full bar.
    ui.setText("ttf_bg_box_have", concat(offer.keysHeld(), "/", offer.keysNeeded));
    ui.setShare("bar", std::min(offer.keysHeld(), offer.keysNeeded), offer.keysNeeded);
    ui.setPicture("icon_box_lv", offer.keys() + ".png");
    showButtons();
    // The guide points only at a player who holds enough keys, and half a second after the dialog
    // is built.
    if (isGuided() && offer.keysHeld() >= keysForGuide)
        delayCallBack(*this, 0.5,
                      [this] { tutorial().pointAtChest(ui.child("btn_buy_1/button"), 4, guide_); });
}

void ShopViewBoxes::showButtons()
{
    // A free chest has one button and no offer of ten.
    if (offer_.price == 0)
        return showPrice(ui, "btn_buy", 0, [this] { buyOne(); });
    // Ten chests cost as much as nine: at 30 each, 270 instead of 300.
    showPrice(
        ui, "btn_buy_10", 9 * offer_.price, [this] { buyTen(); }, concat(getTipStr(1812), " x10"));
    showPrice(
        ui, "btn_buy_1", offer_.price, [this] { buyOne(); }, getTipStr(1812));
    // The pictures are swapped when a key opening is possible or when ten are too dear, so a
    // player with keys sees the single button stressed even if he could pay for ten.
    if (offer_.openable() > 0 || ownPlayer().getCredits() < 9 * offer_.price) { // green is what he can have
        ui.setPicture("btn_buy_10/button", "common_btn_new_double_1.png");
        ui.setPicture("btn_buy_1/button", "common_btn_new_double_3.png");
    }
    // Runs after showPrice to replace the diamond price on the single button with the keys needed
    // and their picture.
    if (offer_.openable() > 0)
        LayoutFormat::ButtonPayCoin({.target = ui.child("btn_buy_1"),
                                     .isEnough = true,
                                     .num = offer_.keysNeeded,
                                     .ttf = getTipStr(1812),
                                     .icon = offer_.keys() + ".png"});
}

bool ShopViewBoxes::isGuided() const
{
    // Any guide other than "purpleBox" is measured by the gold chest's sign.
    const int sign = guide_ == "purpleBox" ? GameUser::PURPLEBOXGUIDESIGN : GameUser::GOLDBOXOPENSIGN;
    // No guide name means no guide, whatever the sign says; with one, it lasts until the player
    // has completed the sign.
    return !guide_.empty() && !ownPlayer().isGuideSignComplete(sign);
}

void ShopViewBoxes::buyOne()
{
    // Diamonds matter only when the keys do not suffice for a chest.
    if (offer_.openable() == 0 && !hasDiamonds(offer_.price))
        return;
    // The same request goes out for keys and for diamonds; it does not say which of them pays. The
    // guide's name is sent only while that guide is unfinished.
    RpcCode::buyShopItem(
        {.shop_type = "boxes", .itemId = offer_.chest, .guide = isGuided() ? guide_ : std::string()},
        {this, [this] { onClose(); }});
}

void ShopViewBoxes::buyTen()
{
    // Keys are not considered here: ten are always checked against diamonds, at the price of nine.
    if (!hasDiamonds(9 * offer_.price))
        return;
    RpcCode::buyShopItem({.shop_type = "boxes", .itemId = offer_.chest, .itemNum = 10},
                         {this, [this] { onClose(); }});
}

// --- coins and wood -------------------------------------------------------------------------------------

StoreResourcesPopup::StoreResourcesPopup(std::string_view itemId, int64_t count, int64_t cost)
    : Dialog("alert2/Layer_Buy_Popup"), itemId_(itemId), cost_(cost)
{
    const auto bundles = allBundles();
    const auto bundle = std::ranges::find(bundles, itemId, &Bundle::itemId);
    const bool isCoin = bundle->resource == "coin";
    setTitle(getTipStr(3046));
    ui.setVisible("showcase/quality_cont", false);
    ui.setVisible("picture", true);
    // Pictures are numbered from 1 in the order of the bundles, so the third bundle shows
    // shop_resource_3.png. Reordering the bundles would change the pictures.
    ui.setPicture("picture", concat("shop_resource_", bundle - bundles.begin() + 1, ".png"));
    ui.setText("ttf_num", shopNum(count));
    ui.setText("ttf_have", formatText(getTipStr(2903), shopNum2(ownPlayer().getItemNum(bundle->resource))));
    const Value amount = shopNum2(count);
    // A bundle of 100 percent has a text with the amount alone; others name the percentage as
    // well.
    ui.setText("desc_ttf", bundle->percent == 100
                               ? formatText(getTipStr(isCoin ? 3042 : 3045), amount)
                               : formatText(getTipStr(isCoin ? 3040 : 3043), amount, bundle->percent));
    showPrice(ui, "btn_buy", cost, [this] { onBuyHandle(); });
}

void StoreResourcesPopup::onBuyHandle()
{
    if (!hasDiamonds(cost_))
        return;
    const bool isCoin = itemId_.starts_with("coin");
    // Sound and animation wait for the request's callback, so they do not play at the tap itself.
    // The kind is worked out beforehand from the start of the item's id.
    const auto bought = [this, isCoin] {
        SoundTypeQV::QUORVALE_EFFECT(isCoin ? 29 : 30);
        AnimationControllerView::show(isCoin ? "coin" : "wood");
        onClose();
    };
    RpcCode::onRequestBuyMoodOrCoinHandle(itemId_, {this, bought});
}

} // namespace qv
