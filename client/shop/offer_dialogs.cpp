/*
 * Fills the shop's dialogs for daily goods, diamond packs and an extra worker, and lists the
 * chances of two chests. Each constructor fills its layout and binds the taps. A tap on something
 * priced in diamonds goes through hasDiamonds() first and then sends an RPC whose callback closes
 * the dialog. Packs for money skip that check and go through payForPack(). The taps come after the
 * constructor has returned, so the handlers work on copies of goods, prices and offers, not on its
 * reference parameters.
 */
#include "client/shop/offer_dialogs.h"

#include "client/kit/items/item_popup_view.h"
#include "client/kit/text/time_left.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/values/number_format.h"
#include "client/shop/buy_dialog.h"
#include "client/shop/gift_card.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"
#include "engine/ui/button.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

void payForPack(const ShopOffer& offer)
{
    // The second argument is empty because no dialog has to be closed or refreshed after this
    // purchase.
    RpcCode::buyShopItem({.shop_type = "gift", .giftId = offer.id, .name = offer.name}, {});
}

// --- two goods in one place -----------------------------------------------------------------------------

ShopViewDailyExp::ShopViewDailyExp(std::string_view section, const DailySlot& slot)
    : Dialog("alert2/Layer_Shop_Exp"), section_(section)
{
    // The layout is filled at bg_1 and bg_2 only: goods beyond the second are ignored, and a slot
    // with a single one leaves bg_2 without a panel.
    for (size_t i = 0; i < std::min<size_t>(slot.goods.size(), 2); ++i) {
        Ui panel = Layout::loadNode("alert2/Node_Shop_Exp");
        fillPanel(panel, slot.goods[i]);
        ui.put(concat("bg_", i + 1), panel.takeRoot());
    }
}

void ShopViewDailyExp::fillPanel(Ui& panel, const ShopGoods& goods)
{
    showGoods(panel, goods.item, goods.count);
    panel.setVisible("ttf_bought", goods.isBought);
    // What is already bought keeps its icon and count, but leaves here before a price and a buy
    // handler are set up.
    if (goods.isBought)
        return;
    if (goods.priceBefore > goods.price)
        showPriceBefore(panel, goods.priceBefore);
    // The goods are captured by value, since the slot they come from belongs to the caller and
    // need not outlive the constructor.
    showPrice(panel, "btn_buy", goods.price, [this, goods] { buy(goods); });
}

void ShopViewDailyExp::buy(const ShopGoods& goods)
{
    if (hasDiamonds(goods.price))
        RpcCode::buyShopItem({.shop_type = section_, .giftId = goods.id, .itemId = goods.item},
                             {this, [this] { onClose(); }});
}

// --- packs ----------------------------------------------------------------------------------------------

namespace
{

void fillCell(Ui& cell, const Award& item)
{
    // The holder is emptied first, so that a cell filled a second time does not keep the icon of
    // its former item.
    cell.child("node_icon").removeChildren();
    cell.put("node_icon", createItemIcon(item.thing, {.shopLook = true}).node);
    cell.setText("ttf", ConfigHelp::getConfigName(item.thing));
    cell.setText("num", shopNum(item.count));
    const bool isResource = item.thing.isText(); // which needs no explanation
    cell.setVisible("btn_details", !isResource);
    if (!isResource)
        cell.onTap("btn_details", [id = item.thing] { ItemPopupView::show(id); });
}

} // namespace

ShopViewPack::ShopViewPack(const ShopOffer& offer)
    : Dialog("alert2/Layer_Shop_Pack"), offer_(offer), items_(ui, {.row = "alert2/Node_Shop_Pack"}, fillCell)
{
    setTitle(offer.name);
    items_.show(offer.items);
    showTimeLeft(ui, offer.endTime);
    // The earlier price appears only when it is really higher: 500 before and 300 now shows both,
    // 300 and 300 shows one.
    if (offer.diamondsBefore > offer.diamonds)
        showPriceBefore(ui, offer.diamondsBefore);
    showPrice(ui, "btn", offer.diamonds, [this] { onSureClickHandle(); });
}

void ShopViewPack::onSureClickHandle()
{
    if (hasDiamonds(offer_.diamonds))
        RpcCode::buyShopItem({.shop_type = "gift", .giftId = offer_.id}, {this, [this] { onClose(); }});
}

// --- workers --------------------------------------------------------------------------------------------

ShopViewWorker::ShopViewWorker(const std::optional<ShopOffer>& pack, int64_t price)
    : Dialog("shop/Node_Shop_Worker")
{
    // Puts a gift card at the named place and makes its whole background the button. Both ways to
    // a worker go through it, so they differ only in the card's data and in what a tap does.
    const auto add = [this](const char* place, const GiftCard& gift, std::function<void()> buy) {
        Ui card = Layout::loadNode(giftCardLayout);
        ui.put(place, card.takeRoot());
        fillGiftCard(card, gift);
        card.onTap("bg", std::move(buy));
    };
    if (pack)
        add("bg_1", cardOf(*pack, ""), [this, pack = *pack] {
            // The dialog closes before the purchase starts, because payForPack() takes no callback
            // that could close it afterwards.
            onClose();
            payForPack(pack);
        });
    ui.setVisible("bg_1", pack.has_value());
    // There is no shop offer behind this card, so it is put together by hand: one worker at the
    // given price. Owning exactly the price counts as enough.
    GiftCard worker{.name = ConfigHelp::getConfigName(ConstructionWorkerItem),
                    .slogan = getTipStr("shop_1038"),
                    .items = {{ConstructionWorkerItem, 1}},
                    .price = {.price = price},
                    .isEnough = price <= ownPlayer().getCredits()};
    add("bg_2", worker, [this, price] {
        if (hasDiamonds(price))
            RpcCode::buyShopWorker({this, [this] { onClose(); }});
    });
    // Without a pack the worker card stands alone and moves to the middle of the background: at a
    // width of 800 its x becomes 400, while its height on the screen stays.
    if (!pack)
        ui.child("bg_2").setPosition(ui.child("bg").width() / 2, ui.child("bg_2").position().y);
}

// --- chances --------------------------------------------------------------------------------------------

ShopBoxProbabilityView::ShopBoxProbabilityView()
    : Dialog("shop/probability/Layer_Shop_Box_Probability"),
      chances_(ui, {.row = "shop/probability/Node_Shop_Box_Probability_CustomItem"},
               [](Ui& row, const Chance& chance) {
                   row.setText("ttf_name", chance.name);
                   row.setText("ttf_per", chance.percent);
               })
{
    // Each tab's handler keeps its own copy of the chest id, so both can share createItemView()
    // after the loop is over.
    for (const auto& [tab, chest] : {std::pair{"btn_left", BoxOfPurpleId}, {"btn_right", BoxOfGoldId}}) {
        ui.setText(concat(tab, "/ttf_tab"), ConfigHelp::getConfigName(chest));
        ui.setPicture(concat(tab, "/icon"), ConfigHelp::getConfigIcon(chest));
        ui.onTap(tab, [this, chest = chest] { createItemView(chest); });
    }
    createItemView(BoxOfPurpleId);
}

// Redraws the whole view for one chest: both tab looks are set again each time, so exactly the
// tapped one is highlighted, and the rows are replaced.
void ShopBoxProbabilityView::createItemView(int64_t chest)
{
    ui.child<Button>("btn_left")
        .setLook(chest == BoxOfPurpleId ? Button::Look::Chosen : Button::Look::Normal);
    ui.child<Button>("btn_right").setLook(chest == BoxOfGoldId ? Button::Look::Chosen : Button::Look::Normal);
    // The chances are stored per level of the main city building, under the level as text. A kind
    // without an entry for the player's level is left out of the list.
    const std::string level = std::to_string(ownPlayer().getMainCityBuildLevel());
    std::vector<std::pair<int64_t, Chance>> kinds;
    const Value chances = ConfigHelp::probabilityShowByBoxId(chest);
    // The number is kept beside each row only for sorting. The stored chance is a fraction, so
    // 0.125 is shown as "12.50%".
    for (const auto& [number, kind] : chances.entries())
        if (kind.has(level))
            kinds.push_back(
                {checkint(number),
                 {getTipStr(kind["itemCategory"]), formatText("%.2f%%", kind[level].toReal() * 100)}});
    // Sorted by the converted number, as the keys in text order would put "10" before "2".
    std::ranges::sort(kinds, {}, [](const auto& kind) { return kind.first; });
    std::vector<Chance> rows;
    for (const auto& [number, chance] : kinds)
        rows.push_back(chance);
    chances_.show(std::move(rows));
}

} // namespace qv
