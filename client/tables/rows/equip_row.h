#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A piece of equipment, as far as it is shown; what it does is up to the server.
struct EquipRow : TableRow {
    static constexpr const char* table = "equip";

    std::string name;
    std::string icon;
    int e_level = 0; // how fine it is

    static void describe(Columns<EquipRow>& c)
    {
        c.languageKey("name", &EquipRow::name);
        c.picture("icon", &EquipRow::icon, {"{}.png"});
        c.number("e_level", &EquipRow::e_level, 0, 5);
        c.unread({"id",          "equipType",  "equipGroup", "level",      "e_limit",
                  "e_str",       "e_agi",      "e_int",      "e_attack",   "e_def",
                  "e_hp",        "e_spd",      "e_att_spd",  "e_att_bomb", "e_att_bomb_rate",
                  "e_ref",       "e_hp_r",     "e_mp_r",     "e_effect",   "e_drain_life_rate",
                  "random_val1", "random_val2"});
    }
};

/// A step in raising a piece of equipment, for the server.
struct EquipUpRow : TableRow {
    static constexpr const char* table = "equipUp";

    std::map<std::string, int, std::less<>> figures;

    static void describe(Columns<EquipUpRow>& c) { c.number(wholeRow, &EquipUpRow::figures, 0, 1e5); }
};

} // namespace qv
