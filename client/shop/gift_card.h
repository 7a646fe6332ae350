#pragma once

#include "client/kit/layout_format_prices.h"
#include "client/kit/ui.h"
#include "client/shop/models/offer.h"

namespace qv
{

class Label;

/// What a tall card shows that sells several things at once.
struct GiftCard {
    std::string name, slogan;
    Awards items;
    std::string picture; // in place of the items'
    LayoutFormat::PriceKind kind = LayoutFormat::PriceKind::Diamonds;
    LayoutFormat::Price price;
    bool isEnough = true;
    int64_t endTime = -1;
    int64_t discount = 0;
    int64_t guildGift = 0;
    bool isNew = false;
    bool isSpecial = false; // golden, with a shine
};
GiftCard cardOf(const ShopOffer& offer, std::string_view count);

inline constexpr const char* giftCardLayout = "shop/Node_Shop_Gift_Item";
/// Once for each card, which is tapped as "bg". Answers the label of the price.
Ref<Label> fillGiftCard(Ui& card, const GiftCard& gift);

/// Pictures of what is given, side by side in a node, as large as it allows. What is more than four lies in
/// one heap.
void showItems(Node& place, const Awards& items);

} // namespace qv
