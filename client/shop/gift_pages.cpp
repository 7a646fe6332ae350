/*
 * Builds the dialog that pages through the offers open to the player, beginning with the present
 * for the first purchase. HomeViewPack reads the player's record and makes every page anew
 * whenever the first purchase changes or a personal offer reports that it is gone. Pages keep no
 * link to the record: they show what it held when they were made, so a change becomes visible only
 * through a rebuild. With no page left, the dialog closes itself.
 */
#include "client/shop/gift_pages.h"

#include "client/kit/items/item_popup_view.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/assets/skeleton.h"
#include "client/runtime/effects/shine.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/values/number_format.h"
#include "client/shop/personal_offer.h"
#include "client/shop/rpc_shop.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/ui/button.h"
#include "engine/ui/page_view.h"

namespace qv
{

using ConfigHelp::getTipStr;

// --- the first purchase ---------------------------------------------------------------------------------

FirstChargeView::FirstChargeView(Callback<> onLeft)
    : ui(Layout::loadNode("home/Layer_Home_First_Charge")), onLeft_(std::move(onLeft))
{
    setSize(ui.root().width(), ui.root().height());
    // Anchored in the middle because addPage sets its content at the centre of the page.
    setAnchor(0.5f, 0.5f);
    ui.root().setAnchor(0.5f, 0.5f);
    ui.addTo(*this).setPosition(area().center());
    const Value offer = ownPlayer().getFirstRecharge();
    // Read once, for both the look of the button and what press() does, so the two can't disagree
    // while this page lives.
    isReady_ = checkint(offer["state"]) != 0;
    ui.setText("btn_confirm", getTipStr(isReady_ ? "3378" : "shop_1027"));
    if (isReady_) {
        ui.setPicture("btn_confirm", "common_btn_new_single_1.png");
        CreateBtnGuang(ui.child("btn_confirm"));
    }
    ui.onTap("btn_confirm", [this] { press(); });
    showHero();
    showAwards(offer["awards"]["awards"]);
}

void FirstChargeView::showAwards(const Value& awards)
{
    // The layout has three slots. A slot without an award is hidden, and awards past the third are
    // not shown.
    for (size_t i = 0; i < 3; ++i) {
        const std::string slot = concat("item_", i + 1);
        const Value& award = awards[i];
        ui.setVisible(slot, award.isList());
        if (!award.isList())
            continue;
        ui.put(slot + "/node_icon", createItemIcon(award[0], {.shopLook = true}).node);
        ui.setText(slot + "/ttf_num", shopNum(award[1]));
        ui.setText(slot + "/ttf_name", ConfigHelp::getConfigName(award[0]));
        setCommonQualityBg(ui.child(slot + "/img_quality"), award[0]);
        // The id is captured as a copy, since the record it comes from is a local of the
        // constructor and is gone by the time of a tap.
        ui.onTap(slot, [id = award[0]] { ItemPopupView::show(id); });
    }
}

void FirstChargeView::showHero()
{
    constexpr int64_t herald = 40306;
    Figure& hero = ui.child("layout_hero")
                       .add(Skeleton_getAvatar(ConfigHelp::getItemConfig(herald)["hero_lihui"].textView()));
    hero.setScale(1.5f);
    hero.play("stop", Loop::Yes);
    ui.setText("ttf_hero", ConfigHelp::getConfigName(herald));
}

void FirstChargeView::press()
{
    if (isReady_) // the page goes with the offer
        return RpcCode::FirstChargeReceive({});
    goShopBuy({.page = "vip"});
    // Comes last: the callback closes the dialog that holds this page, so nothing here may touch
    // the page afterwards.
    onLeft_();
}

// --- the pages ------------------------------------------------------------------------------------------

HomeViewPack::HomeViewPack() : Dialog("home/Layer_Home_View_Pack", {.dim = 0.8f})
{
    ui.child<PageView>("pageView").onTurn([this](int) {
        ui.child<PageDots>("point_node").show(ui.child<PageView>("pageView"));
    });
    createPageView();
    GameEvent::addEventListener(GameEvent::EVENT_FIRST_CHARGE, {this, &HomeViewPack::refreshPageView});
}

/// In the next step: the page that has just been bought still has its hand on the answer.
void HomeViewPack::refreshPageView()
{
    delayCallBack(*this, 0, [this] { createPageView(); });
}

// Starts from an empty view, so it can run any number of times. The dots are brought up to date
// here as well as on turning, because the number of pages may have changed.
void HomeViewPack::createPageView()
{
    auto& pages = ui.child<PageView>("pageView");
    pages.removePages();
    if (!ownPlayer().getFirstRecharge().empty())
        addPage(create<FirstChargeView>(Callback<>{this, [this] { onClose(); }}));
    // The city level of 0 does no harm, as only the end time is asked of this reading; the page
    // gets the raw record. Limits on purchases and city are not checked here.
    for (const Value& offer : ownPlayer().getPlayerGiftCart().items())
        if (!readShopOffer(offer, 0).hasEnded() && !offer.isNone())
            addPage(makePersonalOffer({.record = offer, .onGone = {this, &HomeViewPack::refreshPageView}}));
    ui.child<PageDots>("point_node").show(pages);
    if (pages.pageCount() == 0)
        onClose();
}

void HomeViewPack::addPage(std::unique_ptr<Node> content)
{
    Node& page = ui.child<PageView>("pageView").addPage();
    page.add(std::move(content)).setPosition(page.area().center());
}

} // namespace qv
