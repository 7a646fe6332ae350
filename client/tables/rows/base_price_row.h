/*
 * Binds the columns of `basePrice` to a product with its price and currency sign; four further
 * columns are named as unread and have no field.
 */
#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A product in the platform's store.
struct BasePriceRow : TableRow {
    static constexpr const char* table = "basePrice";

    std::string product_id;
    int pay_channel = 0;
    double price = 0;
    std::string currency; // its sign

    static void describe(Columns<BasePriceRow>& c)
    {
        c.text("product_id", &BasePriceRow::product_id);
        c.number("pay_channel", &BasePriceRow::pay_channel, 0, 99);
        // Starts at 0.01, so a price of 0 is out of range.
        c.number("price", &BasePriceRow::price, 0.01, 1000);
        c.text("currency", &BasePriceRow::currency);
        c.unread({"price_id", "price_unit", "price_rmb", "currency_rmb"});
    }
};

} // namespace qv
