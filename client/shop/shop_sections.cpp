// What stands in the shop's row, section by section.

#include "client/kit/price_label.h"
#include "client/kit/text/time_left.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/rules/bundles.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/values/number_format.h"
#include "client/shop/buy_dialog.h"
#include "client/shop/offer_dialogs.h"
#include "client/shop/shop_view.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/config_settings.h"
#include "client/tables/diamond_prices.h"
#include "client/tables/item_ids.h"
#include "engine/text/label.h"
#include "engine/ui/scroll_view.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;
using LayoutFormat::PriceKind;

namespace
{

constexpr float gap = 16;        // between entries of the row
constexpr float rowHeight = 476; // of all of them
constexpr float margin = 14, cellGap = 8;
// Two rows of cells with the gap and the 10 below them take 430 of the row's 476, which leaves 46
// above for the title.
constexpr Size cellSize{186, 206};
constexpr int64_t sweepTicket = 50106;

// Diamonds only; a price equal to what he holds is affordable. The purse is read at each call, so
// a refill picks up what he has spent since.
bool canAfford(int64_t price) { return price <= ownPlayer().getCredits(); }

GoodsCard lookOf(const DailySlot& slot)
{
    // Comes first because a locked slot shows the city level it needs and none of its goods.
    if (slot.cityLevel > 0)
        return {.name = formatText(getTipStr(3099), slot.cityLevel),
                .picture = "icon_lock.png",
                .kind = PriceKind::Locked,
                .isOver = true};
    const ShopGoods& goods = slot.shown();
    GoodsCard card{.name = ConfigHelp::getConfigName(goods.item),
                   .item = goods.item,
                   .count = goods.count,
                   .price = {.price = goods.price},
                   .isEnough = canAfford(goods.price),
                   .isOver = goods.isBought};
    // The old price appears only on goods that are neither bought nor free and were dearer before:
    // 80 after 100 shows both, 80 with no earlier price shows 80 alone.
    if (goods.isBought)
        card.kind = goods.price == 0 ? PriceKind::Taken : PriceKind::Bought;
    else if (goods.price == 0)
        card.kind = PriceKind::Free;
    else if (goods.priceBefore > goods.price)
        card.price.oldPrice = goods.priceBefore;
    return card;
}

// `place` counts from 1. There are six pictures, so the eighth pack has its own name but the
// picture of the sixth.
GoodsCard lookOf(const DiamondPack& pack, size_t place)
{
    return {.name = getTipStr(concat("shop_price_1000", place)),
            .picture = concat("shop_gold_", std::min<size_t>(place, 6), ".png"),
            .count = pack.diamonds,
            .kind = PriceKind::Recharge,
            .price = {.currency = pack.price.currency, .price = pack.price.amount},
            .ribbon = pack.tag == 1   ? getTipStr("shop_1010")
                      : pack.tag == 2 ? getTipStr("shop_1011")
                                      : "",
            .extra = pack.extra > 0 && pack.diamonds > 0 ? concat("+", 100 * pack.extra / pack.diamonds, "%")
                                                         : ""};
}

/// What a bundle is at this moment.
struct ResourceSale {
    // `amount` is what the bundle would add now, `cost` its price in diamonds.
    int64_t amount, cost;
    // Whether the store has room for the whole amount.
    bool fits;
};
// The amount depends on what the player holds and on his limit, so a result is good only for the
// moment; the card and the tap each work it out afresh.
ResourceSale saleOf(const Bundle& bundle)
{
    const GameUser& player = ownPlayer();
    const bool isCoin = bundle.resource == "coin";
    const int64_t held = player.getItemNum(bundle.resource);
    // Whatever is not coins is measured against the wood store.
    const int64_t limit = isCoin ? player.getGoldLimit() : player.getWoodLimit();
    const int64_t amount = bundle.amount(held, limit);
    // Filling the store exactly still fits: 900 held and 100 more under a limit of 1000 pass, 101
    // more don't.
    return {amount, getDiamondsByNeedTime(static_cast<double>(amount), bundle.resource),
            held + amount <= limit};
}

GoodsCard lookOf(const Bundle& bundle, size_t place)
{
    const ResourceSale sale = saleOf(bundle);
    return {.name = getTipStr(concat("shop_zy_1000", place)),
            .picture = concat("shop_resource_", place, ".png"),
            .count = sale.amount,
            .price = {.price = sale.cost},
            .isEnough = canAfford(sale.cost),
            .isOver = !sale.fits};
}

} // namespace

// --- the row --------------------------------------------------------------------------------------------

void ShopView::show()
{
    // Builds the whole row anew. The lists are emptied along with the row, as they refer to cards
    // that are being removed and `refillCells` would go on filling those.
    auto& view = ui.child<ScrollView>("listView");
    view.content().removeChildren();
    sections_.clear();
    pages_.clear();
    chestCards_.clear();
    cells_.clear();
    prices_.clear();
    rowEnd_ = gap;
    // The next moment at which the shop looks different, or 0 if none is known. A reset that has
    // passed is ignored; `buildGifts` may bring the moment forward.
    nextChange_ = data_->resetTime > SERVERTIME() ? data_->resetTime : 0;
    showTabs();
    for (const std::string_view section : data_->sections()) {
        const float start = rowEnd_;
        build(section);
        if (section == "resource" && LANGUAGE() == "cn") // where the law asks for it
            addToRow(Layout::loadNode("shop/Node_Shop_Item_propose").takeRoot());
        // Noted after the extra node, so that this still belongs to its section. The span includes
        // the gap behind the last entry.
        sections_.push_back({section, start, rowEnd_});
    }
    // At least as wide as the view, even when few entries stand in the row.
    view.setContentSize({std::max(rowEnd_, view.width()), view.height()});
    // Last, when the sections have their places and the row its full width.
    choose(chosen_);
}

void ShopView::build(std::string_view section)
{
    // A name that matches none of these ends up with the resources, so a new section needs its
    // branch here.
    if (section == "gift")
        buildGifts();
    else if (section == "dailyGift")
        buildDaily();
    else if (section == "boxes")
        buildChests();
    else if (section == "recharge")
        buildPacks();
    else
        buildResources();
}

/// On a squarer screen the row is higher, and all in it larger.
Node& ShopView::addToRow(std::unique_ptr<Node> entry)
{
    auto& view = ui.child<ScrollView>("listView");
    // A view 610 high gives 610 / 488 = 1.25. The 12 keep a little air above and below the
    // entries.
    const float scale = view.height() / (rowHeight + 12);
    Node& node = view.content().add(std::move(entry));
    node.setScale(scale);
    node.setAnchor(0, 0.5f);
    node.setPosition(rowEnd_, view.height() / 2);
    // The node's width is unscaled, so it is multiplied here; at 1.25 an entry of 200 moves the
    // end by 250 + 16. The gap itself doesn't grow.
    rowEnd_ += node.width() * scale + gap;
    return node;
}

Ui& ShopView::addPage(std::string_view titleKey, int columns)
{
    Ui page = Layout::loadNode("shop/Node_Shop_Daily_Gift");
    // Each column brings a gap and the last one is taken off again: four columns give 28 + 4 * 194
    // - 8 = 796.
    const float width = 2 * margin + static_cast<float>(columns) * (cellSize.width + cellGap) - cellGap;
    page.resize({width, rowHeight});
    page.setText("title", getTipStr(titleKey));
    // Sized before it joins the row, because `addToRow` reads the width to place what follows.
    addToRow(page.takeRoot());
    // The reference points into `pages_`, where a later entry may move the others. Finish with a
    // page before adding the next page or gift, as `buildDaily` does.
    return pages_.emplace_back(std::move(page));
}

// Fills the upper row from the left, then the lower. `index` must stay below twice `columns`: in a
// table of four, index 8 would land on the cell of index 4.
void ShopView::addCell(Ui& page, int columns, size_t index, std::function<GoodsCard()> look,
                       std::function<void()> tapped)
{
    Ui card = Layout::loadNode(goodsCardLayout);
    const auto column = static_cast<float>(index % static_cast<size_t>(columns));
    const float row = index < static_cast<size_t>(columns) ? 1 : 0;
    card.root().setAnchor(0, 0);
    // With four columns index 1 stands at x 208, y 224 and index 5 right below it at y 10.
    card.addTo(page.child("bg"))
        .setPosition(margin + column * (cellSize.width + cellGap), 10 + row * (cellSize.height + cellGap));
    fillGoodsCard(card, look());
    card.onTap("bg", std::move(tapped));
    // `look` is kept, not its result, so that `refillCells` can ask again what the card should
    // show.
    cells_.push_back({std::move(card), std::move(look)});
}

void ShopView::addGift(const GiftCard& gift, std::function<void()> tapped)
{
    Ui card = Layout::loadNode(giftCardLayout);
    addToRow(card.takeRoot());
    const Ref<Label> price = fillGiftCard(card, gift);
    // The sign goes at the tap, without waiting for the server to hear that the offer was seen.
    card.onTap("bg", [sign = NodeRef(card.child("new_sign")), tapped = std::move(tapped)] {
        sign->setVisible(false);
        tapped();
    });
    // Only prices in diamonds are remembered, since `recolour` compares them with the purse; money
    // and cards without a price have nothing to compare.
    if (price && gift.kind != PriceKind::Money && !gift.price.price.isNone())
        prices_.push_back({price, gift.price.price.toInt()});
    // Moved away only now, as filling the card and setting its tap still need it.
    pages_.push_back(std::move(card));
}

// Brings the cards up to date without building the row again. Chest cards are matched with
// `data_->chests` by place, so that list must keep its length and order since the last `show`.
void ShopView::refillCells()
{
    for (Cell& cell : cells_)
        fillGoodsCard(cell.card, cell.look());
    for (size_t i = 0; i < chestCards_.size(); ++i)
        fillChest(chestCards_[i], data_->chests[i]);
    recolour();
}

void ShopView::recolour()
{
    for (const Priced& priced : prices_)
        if (priced.label)
            showAffordable(*priced.label, canAfford(priced.price));
}

// --- gifts ----------------------------------------------------------------------------------------------

void ShopView::buildGifts()
{
    const Value daily = ConfigHelp::getSystemVIPConfig(true)["vipAward"];
    if (data_->vipCards)
        addGift({.name = getTipStr("gift_70001"),
                 .slogan = getTipStr("shop_1037"),
                 .items = {{"credits", daily["credits"].toInt()},
                           {"box_key_purple", daily["box_key_purple"].toInt()},
                           {sweepTicket, daily["mop_up_ticket"].toInt()}},
                 .picture = concat(superVipCard, ".png"),
                 .kind = PriceKind::Details,
                 .isSpecial = true},
                [this] { openVip(); });
    for (const ShopOffer& offer : data_->gifts) {
        // Keeps the earliest end still to come. At time 200, with a reset at 500 and offers ending
        // at 100, 300 and 700, the result is 300.
        if (offer.endTime > SERVERTIME())
            nextChange_ = nextChange_ == 0 ? offer.endTime : std::min(nextChange_, offer.endTime);
        const bool isBuilder = offer.kind == ShopOffer::Builder;
        // What is left of the limit: one bought of three reads " (2/3)". The builder's pack
        // carries no such count.
        GiftCard card =
            cardOf(offer, isBuilder ? "" : concat(" (", offer.limit - offer.bought, "/", offer.limit, ")"));
        card.isSpecial = isBuilder;
        // The offer is captured as a copy, so the tap doesn't depend on the list in `data_`
        // staying as it is.
        addGift(card, [this, offer] {
            if (offer.isNew)
                RpcCode::openShopItem("gift", offer.id, {});
            if (offer.isForDiamonds)
                open(showDialog<ShopViewPack>(offer));
            else
                payForPack(offer);
        });
    }
}

// --- the table of the day -------------------------------------------------------------------------------

void ShopView::buildDaily()
{
    constexpr int columns = 4;
    Ui& page = addPage("shop_1003", columns);
    showTimeLeft(page, data_->resetTime);
    // No more than the two rows hold; slots beyond the eighth are not shown.
    for (size_t i = 0; i < std::min<size_t>(data_->daily.size(), 2 * columns); ++i)
        addCell(
            page, columns, i, [slot = data_->daily[i]] { return lookOf(slot); },
            [this, slot = data_->daily[i]] { tapDaily(slot); });
    // A price of 0 means that no worker is for sale, and the table stands alone.
    if (data_->workerPrice == 0)
        return;

    const int64_t price = data_->workerPrice;
    // Decided once for the card, so that the slogan and the tap agree on whether the city is high
    // enough.
    const bool isOpen = ownPlayer().getMainCityBuildLevel() >= data_->workerCity;
    const std::string slogan =
        isOpen ? getTipStr("shop_1038") : formatText(getTipStr(3099), data_->workerCity);
    addGift({.name = ConfigHelp::getConfigName(ConstructionWorkerItem),
             .slogan = slogan,
             .items = {{ConstructionWorkerItem, 1}},
             .price = {.price = price},
             .isEnough = canAfford(price),
             .isSpecial = true},
            [this, price, isOpen] {
                if (!isOpen) {
                    gotoMainCityUp(data_->workerCity);
                    return;
                }
                // Looked up at the tap. If the builder's pack is among the gifts, the dialog
                // offers it beside the single worker, otherwise the worker alone.
                const auto pack =
                    std::ranges::find(data_->gifts, int64_t(ShopOffer::Builder), &ShopOffer::kind);
                open(showDialog<ShopViewWorker>(
                    pack == data_->gifts.end() ? std::optional<ShopOffer>() : std::optional(*pack), price));
            });
}

// Tests in the same order as `lookOf`, so that the tap answers to what the card shows: locked,
// then bought, then for sale.
void ShopView::tapDaily(const DailySlot& slot)
{
    if (slot.cityLevel > 0) {
        gotoMainCityUp(slot.cityLevel);
        return;
    }
    const ShopGoods& goods = slot.shown();
    if (goods.isBought)
        return TipLayer::code(goods.price == 0 ? "shop_1025" : "shop_1026");
    if (slot.goods.size() > 1)
        open(showDialog<ShopViewDailyExp>("dailyGift", slot));
    else
        open(showDialog<ShopViewDaily>("dailyGift", goods));
}

// --- chests ---------------------------------------------------------------------------------------------

void ShopView::buildChests()
{
    constexpr int columns = 3;
    Ui& page = addPage("shop_1002", columns);
    page.setVisible("btn_help", true);
    page.onTap("btn_help", [this] { open(showDialog<ShopBoxProbabilityView>()); });
    for (const ChestOffer& chest : data_->chests) {
        Ui card = Layout::loadNode("shop/Node_Shop_Boxs");
        // `show` has emptied the list, so its size is the place of the next chest, counted from 0.
        const auto place = static_cast<float>(chestCards_.size());
        card.root().setAnchor(0, 0);
        card.addTo(page.child("bg")).setPosition(margin + place * (card.root().width() + 12), 10);
        card.setText("title", ConfigHelp::getConfigName(chest.chest));
        card.setPicture("icon", ConfigHelp::getConfigIcon(chest.chest));
        card.child("rays").run(action::forever(action::rotateBy(30, 360)));
        card.onTap("bg", [this, chest] { openChest(chest); });
        fillChest(card, chest);
        // Added in the order of `data_->chests`, on which `refillCells` relies.
        chestCards_.push_back(std::move(card));
    }
}

// Serves the first filling and each refill. With keys for at least one chest the card asks for
// keys, otherwise for diamonds.
void ShopView::fillChest(Ui& card, const ChestOffer& chest)
{
    const int64_t keys = chest.keysHeld(), openable = chest.openable();
    card.setText("bar_ttf", concat(keys, "/", chest.keysNeeded));
    // The bar stops at full while the text goes on counting: 130 keys of 100 read "130/100".
    card.setShare("bar", std::min(keys, chest.keysNeeded), chest.keysNeeded);
    card.setPicture("key", chest.keys() + ".png");
    card.setVisible("box_num", openable > 0);
    card.setText("box_num/ttf", std::to_string(openable));
    const bool isGold = chest.chest == BoxOfGoldId;
    const PriceKind kind = openable == 0 ? PriceKind::Box
                           : isGold      ? PriceKind::GoldKeys
                                         : PriceKind::PurpleKeys;
    const auto labels = LayoutFormat::ButtonPrice(card.child("node_price"), kind,
                                                  {.price = openable > 0 ? chest.keysNeeded : chest.price});
    if (const auto price = labels.price.as<Label>())
        showAffordable(*price, openable > 0 || canAfford(chest.price));
    if (openable > 0)
        PlayTimelineByLayout(card.child("icon"), "anim_box/anim_qv_box_59948", Loop::Yes);
}

void ShopView::openChest(const ChestOffer& chest)
{
    ui.child<ScrollView>("listView").setTouchable(true);
    // The hint goes to the first chest opened and is emptied with it; later ones open without.
    open(showDialog<ShopViewBoxes>(chest, std::exchange(hint_, {})));
}

// --- diamonds, coins and wood ---------------------------------------------------------------------------

void ShopView::buildPacks()
{
    // Up to six packs stand in two rows of three; from seven on the table has five columns and
    // shows ten at most.
    const int columns = data_->packs.size() > 6 ? 5 : 3;
    Ui& page = addPage("1748", columns);
    for (size_t i = 0; i < std::min<size_t>(data_->packs.size(), 2 * columns); ++i)
        addCell(
            page, columns, i, [pack = data_->packs[i], i] { return lookOf(pack, i + 1); },
            [id = data_->packs[i].productId, i] {
                // Orders without a dialog in between. The name is found with the same place as on
                // the card, so the store shows what the player tapped.
                RpcCode::openDiamondRcharge(id, getTipStr(concat("shop_price_1000", i + 1)));
            });
}

void ShopView::buildResources()
{
    constexpr int columns = 3;
    Ui& page = addPage("2899", columns);
    size_t i = 0;
    for (const Bundle& bundle : allBundles()) {
        // Both callbacks hold the bundle by reference, so the list behind `allBundles()` must live
        // as long as the cells.
        addCell(
            page, columns, i, [&bundle, i] { return lookOf(bundle, i + 1); },
            [this, &bundle] { buyResource(bundle); });
        ++i;
    }
}

void ShopView::buyResource(const Bundle& bundle)
{
    // Worked out again, as the player's stock may have changed since the card was filled; the
    // dialog gets this amount and cost, not those on the card.
    const ResourceSale sale = saleOf(bundle);
    if (!sale.fits)
        return TipLayer::code("3373");
    open(showDialog<StoreResourcesPopup>(bundle.itemId, sale.amount, sale.cost));
}

} // namespace qv
