/*
 * Gives amounts, levels and prices the short forms that screens show, by joining a sign or a
 * localized text to the value, and looks up the store's price of a product.
 */
#include "client/runtime/values/number_format.h"

#include "base/text.h"
#include "client/runtime/start/start_up.h"
#include "client/tables/config_help.h"

namespace qv
{

// The amount becomes a whole number first, so -123456.4 shows as "-123,456" and "many" as "0".
std::string shopNum2(const Value& amount) { return withThousands(checkint(amount)); }

std::string shopNum(const Value& amount) { return chengLink(shopNum2(amount)); }

std::string chengLink(const Value& value) { return concat("x", value); }

std::string kuoHaoLink(const Value& value) { return concat("(", value, ")"); }

std::string paymentType(const Value& amount) { return concat("￥", amount); }

std::string colonLink(std::string_view text) { return concat(text, ConfigHelp::getTipStr(3180)); }

std::string jiLink(const Value& level) { return concat(level, ConfigHelp::getTipStr(2138)); }

std::optional<StorePrice> getIosProductInfo(const Value& productId)
{
    // The products are keyed by text, so the number 7 is looked up as "7".
    const Value& product = startUp().IOS_PRODUCT_INFO[productId.toText()];
    if (product.isNone())
        return {};
    return StorePrice{product["price"].toText(), product["symbol"].toText()};
}

} // namespace qv
