/*
 * Shows the ordinary and the super VIP card side by side and sells them. The constructor loads a
 * node for each card and has fillCard write the time left, the benefits from the VIP config and
 * the price from the shop's offer. A tap on a card that is on sale buys it under the id of the
 * whole offer, and the dialog closes through the callback of that purchase.
 */
#include "client/shop/vip_cards_dialog.h"

#include "base/text.h"
#include "client/kit/layout_format_prices.h"
#include "client/kit/text/rich_text_count_down.h"
#include "client/kit/tips/common_tip_view.h"
#include "client/player/game_user.h"
#include "client/rules/figure.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/number_format.h"
#include "client/shop/rpc_shop.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/config_settings.h"
#include "client/tables/item_ids.h"

namespace qv
{

using ConfigHelp::getTipStr;

struct ShopViewPackVip::Card {
    const char* place;
    const char* title;
    int64_t item;
    int diamondsInAll; // in 30 days
    bool isSuper;
};

namespace
{

// `key` finds the amount in the config's vipAward, `name` the words, and `thing` the icon; `thing`
// holds either a name or an item id, as getConfigIcon is given both.
struct Benefit {
    const char *key, *name;
    Value thing;
};
const Benefit benefits[] = {
    {"credits", "shop_1014", "credits"},
    {"random_item_num", "shop_1015", 59240},
    {"work_line", "shop_1016", ConstructionWorkerItem},
    {"box_key_purple", "shop_1017", "box_key_purple"},
    {"mop_up_ticket", "saodang_shop_vip_desc", 50106},
};

} // namespace

ShopViewPackVip::ShopViewPackVip(const Value& offer)
    : Dialog("shop/Node_Shop_Pack_Vip"), offerId_(figureOf(offer["id"]))
{
    constexpr Card cards[] = {{"bg_1", "gift_71000", ordinaryVipCard, 900, false},
                              {"bg_2", "gift_71001", superVipCard, 1500, true}};
    // The index ties three things together: cards[i], its place in the layout, and giftList[i] of
    // the offer. The list must therefore hold the ordinary card first and the super one second.
    for (size_t i = 0; i < std::size(cards); ++i) {
        Ui card = Layout::loadNode("shop/Node_Shop_Vip_Card");
        ui.put(cards[i].place, card.takeRoot());
        fillCard(card, cards[i], offer["giftList"][i]);
    }
    // The tip's reference is shared and lives as long as the handler, so that toggle finds on the
    // next tap what it left there on the last.
    ui.onTap("btn_details", [this, tip = std::make_shared<Ref<CommonTipView>>()] {
        Node& button = ui.child("btn_details");
        CommonTipView::toggle(*tip, *this,
                              {.value = concat(getTipStr("shop_1000"), "\n", getTipStr("shop_1001")),
                               .posNode = button,
                               .touchNode = button,
                               .width = 380,
                               .anchorPointX = 0.9f});
    });
}

void ShopViewPackVip::fillCard(Ui& card, const Card& kind, const Value& sold)
{
    card.setText("title", getTipStr(kind.title));
    card.setText("total_title", formatText(getTipStr("shop_1018"), withThousands(kind.diamondsInAll)));
    card.setPicture("card_icon", concat(kind.item, ".png"));
    if (kind.isSuper)
        card.setPicture("bg", "list_row_chosen.png");
    // At 0 or less the card does not hold now and the plain words show; otherwise a countdown
    // takes their place, and its callback brings the words back. That callback keeps a NodeRef,
    // since `card` is a local of the constructor and is gone by then.
    const int64_t left = (kind.isSuper ? ownPlayer().getVipTime() : ownPlayer().getVip1Time()) - SERVERTIME();
    card.setVisible("title_bg_h/ttf", left <= 0);
    if (left > 0)
        card.child("title_bg_h/time")
            .add(createCountDownRichText(left, {.isOnlyTwo = true, .fontSize = 20}))
            .openScheduler([none = NodeRef(card.child("title_bg_h/ttf"))] { none->setVisible(true); });

    const Value awards = ConfigHelp::getSystemVIPConfig(kind.isSuper)["vipAward"];
    for (size_t i = 0; i < std::size(benefits); ++i) {
        const std::string row = concat("node_", i + 1);
        card.setPicture(row + "/icon", ConfigHelp::getConfigIcon(benefits[i].thing));
        card.setText(row + "/ttf", getTipStr(benefits[i].name));
        card.setText(row + "/ttf_num", shopNum(awards[benefits[i].key].toInt()));
    }
    // A card that the offer does not sell still shows its benefits, but has no price and no tap
    // handler.
    card.setVisible("price_node", sold.isMap());
    if (!sold.isMap())
        return;
    const MoneyPrice price = moneyPriceOf(sold);
    LayoutFormat::ButtonPrice(card.child("price_node"), LayoutFormat::PriceKind::Money,
                              {.currency = price.currency, .price = price.amount});
    // Item and name are copied into the handler, because `sold` is only a reference and the tap
    // comes later.
    card.onTap("bg", [this, item = sold["itemId"], name = getTipStr(sold["name"])] {
        RpcCode::buyShopItem({.shop_type = "gift", .giftId = offerId_, .itemId = item, .name = name},
                             {this, [this] { onClose(); }});
    });
}

} // namespace qv
