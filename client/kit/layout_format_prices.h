#pragma once

#include "base/value.h"
#include "client/runtime/screen/click.h"

#include <optional>
#include <string>

/// What things cost and bring. Each function fills a piece of data/layouts/pieces, as often as it is called.
namespace qv::LayoutFormat
{

struct CostButton {
    NodeRef target; // a `cost_button` or `cost_button_single`
    bool isEnough = false;
    Value num;
    std::optional<std::string> ttf; // the caption
    std::string icon;               // the currency, such as "coin.png"; at first diamonds
    ClickHandler click;             // the first one that a button is given stays
    bool isFree = false;
    std::optional<std::string> strFree; // in place of "Free"
    bool isButton = false;              // a free one keeps its picture
    std::string buttonUrl;              // another picture
    bool is_default_rect = true;        // false: only the picture takes taps, not 216 x 95 around it
    bool isAutoScaleText = false;       // a free one grows with its text
};
/// Answers the target.
NodeRef ButtonPayCoin(const CostButton& button);

/// Each is shown by the child "cont_" and its number, else by "cont_0".
enum class PriceKind {
    Money = 1,
    Diamonds = 2,
    Goods = 3, // diamonds or vouchers, with the old price beside them
    PurpleKeys = 4,
    GoldKeys = 5,
    Reduced = 6, // Diamonds, with the old price beside them
    Recharge = 7,
    Free = 11,
    Bought = 12,
    Taken = 13,
    Locked = 14,
    Details = 15,
    SoldOut = 16,
    Box = 10000, // as Diamonds
};
struct Price {
    std::string currency; // the sign of real money
    Value price;
    Value oldPrice;   // struck through
    std::string icon; // in place of that of the kind
};
struct PriceLabels {
    NodeRef price, icon;
};
/// Fills a `price_tag`.
PriceLabels ButtonPrice(NodeRef container, PriceKind kind, const Price& price = {});

/// Fills an `item_row`: "x", the count, and the name of an item or a resource.
void addGetItemToNodeHandle(NodeRef node, const Value& id, const Value& count);
/// Fills a `new_sign`.
void newSign(NodeRef node);

} // namespace qv::LayoutFormat
