#pragma once

#include "client/kit/layout_format_prices.h"
#include "client/kit/ui.h"

#include <string>

namespace qv
{

/// What a card of goods shows.
struct GoodsCard {
    std::string name;
    Value item;          // whose picture it has
    std::string picture; // in place of that
    int64_t count = 0;   // 0: it tells none
    LayoutFormat::PriceKind kind = LayoutFormat::PriceKind::Goods;
    LayoutFormat::Price price;
    bool isEnough = true; // else the price is red
    bool isOver = false;  // grey: bought, locked or ended
    std::string ribbon;   // "Best value"
    std::string extra;    // "+10%"
    int64_t endTime = 0;  // with a countdown
};

/// The layout of such a card, for a list of them; it is tapped as "bg".
inline constexpr const char* goodsCardLayout = "shop/Node_Shop_Daily_GIft_Node";
/// What is free breathes, to be seen.
void fillGoodsCard(Ui& card, const GoodsCard& goods);

} // namespace qv
