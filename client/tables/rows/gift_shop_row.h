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
    int duration_time = 0;            // hours
    int num_limit = 0;                // times that a player can buy it
    std::vector<int> level_limit;     // lowest and highest main city
    int typeOrder = 0, pushOrder = 0; // in the shop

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
        c.number("num_limit", &GiftShopRow::num_limit, 1, 99);
        c.number("level_limit", &GiftShopRow::level_limit, 1, 99);
        c.number("typeOrder", &GiftShopRow::typeOrder, 0, 999);
        c.number("pushOrder", &GiftShopRow::pushOrder, 0, 999);
        c.unread({"useable", "pay_channel", "gift_contact", "sociaty_gift"});
    }
};

} // namespace qv
