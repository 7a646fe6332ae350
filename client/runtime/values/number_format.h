#pragma once

#include "base/value.h"

#include <optional>
#include <string>
#include <string_view>

/// Amounts and prices as screens show them, and the signs that go with them.
namespace qv
{

/// "1,234" for the nearest whole number; "0" for what is no number.
std::string shopNum2(const Value& amount);
inline std::string numberToThousands(const Value& amount) { return shopNum2(amount); }
/// "x1,234"
std::string shopNum(const Value& amount);
/// "x1234"
std::string chengLink(const Value& value);
/// "(1234)"
std::string kuoHaoLink(const Value& value);
/// "￥6"
std::string paymentType(const Value& amount);
/// A text followed by the colon of the language.
std::string colonLink(std::string_view text);
/// A number followed by the language's word for a level.
std::string jiLink(const Value& level);

struct StorePrice {
    std::string price;
    std::string symbol; // of the currency
};
/// What the phone's store asks for a product; nothing until it has told.
std::optional<StorePrice> getIosProductInfo(const Value& productId);

} // namespace qv
