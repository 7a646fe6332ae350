#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A card that makes a player a VIP for some time.
struct VipGiftRow : TableRow {
    static constexpr const char* table = "vipGift";

    std::string name;
    std::string icon;
    std::string describe1; // takes the days
    int duration_time = 0; // hours
    int price_id = 0;      // 0 for those that are not sold

    static void describe(Columns<VipGiftRow>& c)
    {
        c.languageKey("name", &VipGiftRow::name);
        c.picture("icon", &VipGiftRow::icon, {"{}.png"});
        c.languageKey("describe1", &VipGiftRow::describe1);
        c.number("duration_time", &VipGiftRow::duration_time, 1, 8760);
        c.link("price_id", &VipGiftRow::price_id, "basePrice").orEmpty();
        c.unread({"pay_channel", "vip_type"});
    }
    static void check(TableFaults& faults);
};

} // namespace qv
