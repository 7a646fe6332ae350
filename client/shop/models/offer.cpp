/*
 * Reads one offer from the server's record into plain fields and answers whether it can still be
 * bought. The method of payment decides which price is filled in, and the other keeps its
 * defaults.
 */
#include "client/shop/models/offer.h"

#include "base/text.h"
#include "client/rules/figure.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"

namespace qv
{

// The flag picks one pair of fields, sign and amount together, so that they match. A product known
// to the store replaces both.
MoneyPrice moneyPriceOf(const Value& offer)
{
    const bool isTold = startUp().IS_CHECK_PRODUCT_INFO_RETURN;
    MoneyPrice price{offer[isTold ? "currency_usd" : "currency"].toText(),
                     offer[isTold ? "price_usd" : "price"].toReal()};
    if (const auto known = getIosProductInfo(offer["pay_product_id"]))
        price = {known->symbol, Value(known->price).toReal()};
    return price;
}

bool ShopOffer::hasEnded() const { return endTime != -1 && endTime <= SERVERTIME(); }

bool ShopOffer::isOpenTo(int64_t mainCity) const
{
    // An upper bound of 0 lifts the lower one too. With bounds 5 and 10, cities 5 to 10 fit and 4
    // does not.
    const bool fitsCity = highestCity == 0 || (mainCity >= lowestCity && mainCity <= highestCity);
    return fitsCity && !hasEnded() && (limit == 0 || bought < limit);
}

ShopOffer readShopOffer(const Value& record, int64_t mainCity)
{
    const auto textOf = [&](const char* field) {
        return record.has(field) ? ConfigHelp::getTipStr(record[field].toText()) : std::string();
    };
    ShopOffer offer;
    offer.id = figureOf(record["id"]);
    offer.kind = figureOf(record["gift_type"]);
    offer.name = formatText(textOf("name"), mainCity);
    offer.slogan = textOf("slogan");
    for (const Value& item : record["items"].items())
        offer.items.push_back({item[0], figureOf(item[1])});
    offer.bought = figureOf(record["buyNum"]);
    offer.limit = figureOf(record["num_limit"]);
    offer.lowestCity = figureOf(record["level_limit"][0]);
    offer.highestCity = figureOf(record["level_limit"][1]);
    // A missing field means no end, while a 0 that is present lies in the past and counts as
    // ended.
    offer.endTime = record.has("end_time") ? record["end_time"].toInt() : -1;
    offer.isForDiamonds = record["method"] == "credits";
    if (offer.isForDiamonds) {
        offer.diamonds = figureOf(record["price"]);
        offer.diamondsBefore = figureOf(record["price_tier"]);
    } else {
        offer.money = moneyPriceOf(record);
        offer.discount = figureOf(record["discount"]);
    }
    offer.isNew = figureOf(record["isNew"]) == 1;
    offer.guildGift = figureOf(record["sociaty_gift"][0]);
    return offer;
}

} // namespace qv
