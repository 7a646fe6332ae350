/*
 * Pages through the open offers and counts down the time of each. pages_ and shown_ run in
 * parallel, so an index means the same page in both, and addPage() and drop() must change them
 * together. An offer leaves through drop(), either when its time is up or when its purchase calls
 * back.
 */
#include "client/modes/hero_town/hero_town_gift_or_buy_item_view.h"

#include "client/modes/hero_town/reward_cards.h"
#include "client/modes/models/hero_town_model.h"
#include "client/modes/rpc_modes.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/time_format.h"
#include "client/shop/shop.h"
#include "engine/ui/page_view.h"

#include <algorithm>

namespace qv
{

std::vector<Value> openTowerOffers()
{
    std::vector<Value> open = HeroTownModel::getInstance().getBuyItemList();
    for (Value offer : ownPlayer().getPlayerGiftCart().items()) {
        // Personal gifts carry begin_time instead, so it is copied to the key the sort below uses.
        // Of two offers with the same time, the one from the model's list stays first.
        offer.set("time", checkint(offer["begin_time"]));
        open.push_back(std::move(offer));
    }
    std::erase_if(open, [](const Value& offer) { return checkint(offer["end_time"]) <= SERVERTIME(); });
    std::ranges::stable_sort(open, {}, [](const Value& offer) { return checkint(offer["time"]); });
    return open;
}

HeroTownGiftOrBuyItemView::HeroTownGiftOrBuyItemView()
    : Dialog("shilianta/Layer_HeroTown_GiftOrBuyItem_View", {.dim = 0.7f}),
      pages_(ui.child<PageView>("pages"))
{
    for (const Value& offer : openTowerOffers())
        addPage(offer);
    pages_.onTurn([this](int) { turned(); });
    turned();
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {this, &HeroTownGiftOrBuyItemView::tick});
    tick();
}

void HeroTownGiftOrBuyItemView::addPage(const Value& offer)
{
    Ui page = Layout::loadLayer("shilianta/Layer_HeroTown_GiftOrBuyItem_Item_1", pages_.size());
    const Value& choice = offer["awards"];
    Ref<RewardCards> cards;
    const Callback<> gone{this, [this, offer] { drop(offer); }};
    // A giftId marks a personal offer, which brings its own view; cards then stays null, and
    // turned() skips it.
    if (offer.has("giftId")) {
        page.put("cards", makePersonalOffer({.record = offer, .onGone = gone}));
    } else {
        std::vector<TowerReward> rewards;
        for (const Value& award : choice["awards"].items())
            rewards.push_back(TowerReward::of("buy_item", award));
        const auto buy = [gone, uuid = choice["uuid"]](int64_t number) {
            RpcCode::HeroTownBuyItem(number, uuid, gone);
        };
        cards = page.put("cards", create<RewardCards>(std::move(rewards), Callback<int64_t>{this, buy}))
                    .as<RewardCards>();
    }
    page.addTo(pages_.addPage());
    shown_.push_back({std::move(page), offer, cards});
}

void HeroTownGiftOrBuyItemView::tick()
{
    for (size_t index = shown_.size(); index-- > 0;) {
        const int64_t left = checkint(shown_[index].offer["end_time"]) - SERVERTIME();
        shown_[index].ui.setText("ttf_time", timeFormatNumber(std::max<int64_t>(left, 0)));
        // Dropping changes shown_ and may close the dialog, so the loop ends here and another
        // ended offer waits for the next tick. A copy is passed because drop() erases the entry it
        // would otherwise refer to.
        if (left <= 0)
            return drop(Value(shown_[index].offer));
    }
}

/// What was chosen on one page is forgotten on the next.
void HeroTownGiftOrBuyItemView::turned()
{
    ui.child<PageDots>("dots").show(pages_);
    for (const Page& page : shown_)
        if (page.cards)
            page.cards->choose(0);
}

void HeroTownGiftOrBuyItemView::drop(const Value& offer)
{
    // Found by value, as indexes shift when pages go. An offer that has already been dropped is
    // not found, so a second call does nothing.
    const auto page = std::ranges::find(shown_, offer, &Page::offer);
    if (page == shown_.end())
        return;
    // The index comes from the iterator, so the page is removed before erase() makes that invalid.
    pages_.removePage(static_cast<int>(page - shown_.begin()));
    shown_.erase(page);
    turned();
    RpcCode::getHeroTownGiftOrBuyItem({});
    if (shown_.empty())
        onClose();
}

} // namespace qv
