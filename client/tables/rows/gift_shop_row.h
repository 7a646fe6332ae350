#pragma once

#include "client/tables/table.h"

namespace qv
{

/// An offer of a gift pack for some days.
struct GiftShopRow : TableRow {
    static constexpr const char* table = "giftShop";

    std::string gift_id;
    std::string name;
    std::string slogan;
    std::string method; // "credits": for diamonds, else for money
    double price = 0;
    int price_tier = 0; // before a discount
    int discount = 0;   // percent
    std::string begin_time;
    int duration_time = 0; // hours

    static void describe(Columns<GiftShopRow>& c)
    {
        c.link("gift_id", &GiftShopRow::gift_id, "gift");
        c.languageKey("name", &GiftShopRow::name);
        c.languageKey("slogan", &GiftShopRow::slogan);
        c.word("method", &GiftShopRow::method, {"credits", "money"});
        c.number("price", &GiftShopRow::price, 0, 100000).orText();
        c.number("price_tier", &GiftShopRow::price_tier, 0, 100000);
        c.number("discount", &GiftShopRow::discount, 0, 99).orText();
        c.text("begin_time", &GiftShopRow::begin_time);
        c.number("duration_time", &GiftShopRow::duration_time, 1, 8760);
        c.unread({"num_limit", "level_limit", "typeOrder", "pushOrder", "useable", "pay_channel",
                  "gift_contact", "sociaty_gift"});
    }
};

} // namespace qv
