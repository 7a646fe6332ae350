#include "client/events/shop_page.h"

#include "client/events/models/activity_model.h"
#include "client/events/models/activity_names.h"
#include "client/kit/text/rich_text_count_down.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/constants.h"
#include "client/shop/shop.h"
#include "engine/ui/button.h"

#include <algorithm>
#include <utility>

namespace qv
{

namespace
{

constexpr const char* tabs[] = {"issue_1", "issue_2"};

bool hasEnded(const ActivityShopItemModel& goods)
{
    return goods.isDurationTime() && goods.getDurationTime() <= 0;
}

} // namespace

PurchaseRange PurchaseRange::of(const ActivityShopItemModel& goods, int64_t vouchers)
{
    constexpr int64_t mostAtOnce = 10;
    const int64_t affordable = vouchers / std::max<int64_t>(goods.getCost(), 1);
    if (goods.isLimit()) {
        const int64_t most = std::clamp<int64_t>(affordable, 1, mostAtOnce);
        return {most, most};
    }
    const int64_t most = std::max<int64_t>(goods.getCanBuyNum(), 1);
    return {most, std::clamp<int64_t>(affordable, 1, most)};
}

ActivityShopView::ActivityShopView(std::shared_ptr<ActivityShopModel> shop, Size size)
    : ActivityPage("activity/Layer_Activity_Shop", size),
      shop_(std::move(shop)),
      goods_(ui, {.row = goodsCardLayout, .list = "goods"},
             std::bind_front(&ActivityShopView::fillGoods, this))
{
    const auto on = [this](std::string_view event, auto handler) {
        GameEvent::addEventListener(event, {this, handler});
    };
    on(ActivityNames::GOODS_BOUGHT, [this] { refresh(); });
    on(ActivityNames::VOUCHER, [this] { vouchersChanged(); });
    on(GameEvent::UPDATE_SERVERTIME, [this] { tick(); });
    vouchers_ = shop_->getCurGoodsModel()->getVoucherNum();
    showIssues();
}

/// The running one stands first, as most players come for it. But vouchers that expire sooner open theirs.
void ActivityShopView::showIssues()
{
    open_ = shop_->getDataArray();
    std::ranges::reverse(open_);
    std::erase_if(open_, [](const Issue& issue) { return issue->getVoucherReleaseTime() <= 0; });
    nextEnd_ = 0;
    for (size_t place = 0; place < std::size(tabs); ++place) {
        const std::string tab = tabs[place];
        ui.setVisible(tab, place < open_.size());
        if (place >= open_.size())
            continue;
        const Issue& issue = open_[place];
        nextEnd_ = nextEnd_ == 0 ? issue->getEndTime() : std::min(nextEnd_, issue->getEndTime());
        ui.setPicture(tab + "/icon", issue->getVoucherUrl());
        Node& time = ui.child(tab + "/time");
        time.removeChildren();
        RichTextCountDown& text = time.add(
            createCountDownRichText(issue->getVoucherReleaseTime(), {.isOnlyTwo = true, .fontSize = 17}));
        text.setName("left");
        text.setAnchor(0, 0.5f);
        text.openScheduler();
        ui.onTap(tab, [this, issue] { choose(issue); });
    }
    ui.setVisible("ttf_closed", open_.empty());
    const Issue expiring = shop_->getExpiringPage();
    choose(expiring || open_.empty() ? expiring : open_.front());
}

void ActivityShopView::choose(const Issue& issue)
{
    issue_ = issue;
    goods_.show(issue ? issue->getCurGoodsModels() : std::vector<const ActivityShopItemModel*>());
    refresh();
}

void ActivityShopView::refresh()
{
    for (size_t place = 0; place < std::min(open_.size(), std::size(tabs)); ++place) {
        const std::string tab = tabs[place];
        ui.setNumber(tab + "/ttf_count", open_[place]->getVoucherNum());
        const bool isChosen = open_[place] == issue_;
        ui.child<Button>(tab).setLook(isChosen ? Button::Look::Chosen : Button::Look::Normal);
        ui.child<RichTextCountDown>(tab + "/time/left")
            .setRichTextCountDownColor(isChosen ? COLOR_BROWN : COLOR_WHITE); // a chosen tab is of parchment
    }
    goods_.refresh();
}

void ActivityShopView::fillGoods(Ui& card, const ActivityShopItemModel* goods)
{
    using LayoutFormat::PriceKind;
    const bool isOver = !goods->isCanBuy() || hasEnded(*goods);
    fillGoodsCard(card, {.name = goods->getNameStr(),
                         .item = goods->getItemId(),
                         .count = goods->getNum(),
                         .kind = goods->isCanBuy() ? PriceKind::Goods : PriceKind::SoldOut,
                         .price = {.price = goods->getCost(), .icon = issue_->getVoucherUrl()},
                         .isEnough = goods->getCost() <= issue_->getVoucherNum(),
                         .isOver = isOver,
                         .endTime = goods->isDurationTime() ? goods->getEndTime() : 0});
    card.onTap("bg", [this, goods] { buy(*goods); });
}

void ActivityShopView::buy(const ActivityShopItemModel& goods)
{
    if (!goods.isCanBuy())
        return TipLayer::code("activity_sold_out");
    if (hasEnded(goods))
        return TipLayer::code("activity_shop_ended");
    const int64_t vouchers = issue_->getVoucherNum();
    const PurchaseRange range = PurchaseRange::of(goods, vouchers);
    const auto send = [this, issue = issue_, key = goods.getKey()](int64_t purchases) {
        isBuying_ = true;
        issue->onRequestShopBuy(key, purchases, {this, [this] { isBuying_ = false; }});
    };
    openPurchase({.itemId = goods.getItemId().toInt(),
                  .maxNum = range.most,
                  .price = goods.getCost(),
                  .currency = std::string(ActivityNames::VOUCHER_NUM),
                  .firstNum = range.first,
                  .purse = vouchers,
                  .packSize = goods.getNum(),
                  .icon = issue_->getVoucherUrl()},
                 {this, send}, "activity_voucher_not_enought");
}

void ActivityShopView::vouchersChanged()
{
    const int64_t before = std::exchange(vouchers_, shop_->getCurGoodsModel()->getVoucherNum());
    if (before > 0 && vouchers_ == 0 && !isBuying_)
        ActivityModel::getInstance().requestData(); // a new issue has begun; this one keeps what it had
    refresh();
}

void ActivityShopView::tick()
{
    if (nextEnd_ == 0 || SERVERTIME() < nextEnd_)
        return;
    showIssues();
    ActivityModel::getInstance().requestData(); // the next one may be open
}

} // namespace qv
