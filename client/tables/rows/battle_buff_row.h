#pragma once

#include "client/tables/table.h"

namespace qv
{

/// What the server may lay over a battlefield. Only it knows what the figures do.
struct BattleBuffRow : TableRow {
    static constexpr const char* table = "battleBuff";

    std::string desc;
    std::string effectType;

    static void describe(Columns<BattleBuffRow>& c)
    {
        c.languageKey("desc", &BattleBuffRow::desc);
        c.picture("effectType", &BattleBuffRow::effectType, {"{}.png"});
        c.unread({"attack", "def", "hp", "magic", "wit", "sky_atk", "be_atk", "be_skill", "cd", "skill",
                  "left_hp", "target"});
    }
};

} // namespace qv
