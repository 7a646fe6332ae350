#pragma once

#include "client/tables/table.h"

namespace qv
{

/// What the server gives a player who reaches a level.
struct PlayerLevelGiftRow : TableRow {
    static constexpr const char* table = "playerLevelGift";

    static void describe(Columns<PlayerLevelGiftRow>& c) { c.unread({"level", "nation", "gift"}); }
};

} // namespace qv
