#pragma once

#include "client/tables/table.h"

namespace qv
{

/// What a pack holds that is sold or given.
struct GiftRow : TableRow {
    static constexpr const char* table = "gift";

    int gift_type = 0; // 1 a VIP card, 4 a construction worker, others items
    Awards items;
    std::string baseplate; // the plate behind the offer
    std::string effects;

    static void describe(Columns<GiftRow>& c)
    {
        c.number("gift_type", &GiftRow::gift_type, 1, 9);
        c.awards("items", &GiftRow::items, 1, 1e7);
        c.word("baseplate", &GiftRow::baseplate, {"1", "2", "3"});
        c.text("effects", &GiftRow::effects);
    }
};

} // namespace qv
