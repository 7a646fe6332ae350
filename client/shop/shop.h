#pragma once

#include "client/kit/items/item_count_view.h"
#include "client/shop/goods_card.h"

#include <memory>
#include <string_view>

/// The shop and the pack.
namespace qv
{

/// Lets the lower floors reach the shop.
void startShop();

/// `page`: a tab of the shop ("gift", "dailyGift", "boxes", "recharge", "resource") or "vip" for its cards.
/// `hint`: what it points at for a newcomer: "purpleBox", "goldBox" or "guideFree".
void openShop(std::string_view page = {}, std::string_view hint = {});
/// All that the player can have as a present or by an offer of his own, a page for each.
void openGiftPacks();
/// What is in force for the player, at this page: "time" (his shield), "slave", "exp" or "vip".
void openBenefits(std::string_view page);
/// All that he has in his pack.
void openPack();

// --- for what others sell. How a card of goods looks stands in goods_card.h: fillGoodsCard.

/// Asks how many, and for a yes. `buy` sends the command, for so many. For diamonds it leads to more of them
/// when there are too few; of another currency it tells `tooFew`.
void openPurchase(const ItemCountView::Offer& offer, Callback<int64_t> buy, std::string_view tooFew = {});

/// An offer for this player alone, as `player_gift_cart` holds it. A tap buys it.
struct PersonalOffer {
    Value record;
    Callback<> onBought;
    Callback<> onGone; // bought, or its time is up: whoever holds the card removes it
};
std::unique_ptr<Node> makePersonalOffer(PersonalOffer offer);
/// The same card above the dimmed screen. `onReturn`: it also has a button with which he leaves it for later.
void openPersonalOffer(PersonalOffer offer, Callback<> onReturn = {});

} // namespace qv
