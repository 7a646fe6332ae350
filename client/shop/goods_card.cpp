/*
 * Fills the small card of a single kind of goods, for lists whose cards may be filled again with
 * other goods. Each call therefore sets or clears whatever an earlier one may have left, and only
 * then starts the breathing of a free card.
 */
#include "client/shop/goods_card.h"

#include "client/kit/price_label.h"
#include "client/kit/text/time_left.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/values/number_format.h"
#include "engine/text/label.h"

namespace qv
{

using LayoutFormat::PriceKind;

namespace
{

// Being over outranks the kind of price, so a sold card is grey even if it costs money.
const char* plateFor(const GoodsCard& goods)
{
    if (goods.isOver)
        return "common_btn_new_single_5.png";
    return goods.kind == PriceKind::Money || goods.kind == PriceKind::Recharge
               ? "common_btn_new_single_3.png"
               : "common_btn_new_single_1.png";
}

} // namespace

void fillGoodsCard(Ui& card, const GoodsCard& goods)
{
    Node& bg = card.child("bg");
    // Stopping the motion can leave the card at a size between two breaths, hence the scale is
    // reset too.
    bg.stopActionsByTag(breatheTag);
    bg.data<ClickFields>().breathe = {};
    bg.setScale(1);
    card.setText("title", goods.name);
    card.setVisible("picture", !goods.picture.empty());
    Node& place = card.child("icon_node");
    // Cleared even when a picture follows, or the former icon would stay behind it.
    place.removeChildren();
    if (goods.picture.empty())
        card.put("icon_node", createItemIcon(goods.item, {.shopLook = true}).node);
    else
        card.setPicture("picture", goods.picture);
    card.setVisible("num", goods.count > 0);
    card.setText("num", shopNum(goods.count));
    card.setVisible("extra", !goods.extra.empty());
    card.setText("extra/ttf", goods.extra);
    card.setVisible("shop_most_bg", !goods.ribbon.empty());
    card.setText("shop_most_bg/ttf", goods.ribbon);
    showTimeLeft(card, goods.endTime);

    card.setPicture("plate", plateFor(goods));
    const auto labels = LayoutFormat::ButtonPrice(card.child("node_price"), goods.kind, goods.price);
    // Goods that are over never count as too dear, so their price isn't marked.
    if (const auto price = labels.price.as<Label>())
        showAffordable(*price, goods.isEnough || goods.isOver);
    for (const char* pictured : {"icon_node", "picture"})
        card.child(pictured).setGrey(goods.isOver ? Grey::Tree : Grey::None);
    const bool isFree = goods.kind == PriceKind::Free;
    card.setVisible("free_title", isFree);
    if (isFree)
        startBreathing(bg);
}

} // namespace qv
