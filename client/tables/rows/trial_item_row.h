#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A relic of the hero town.
struct TrialItemRow : TableRow {
    static constexpr const char* table = "trialItem";

    std::string name;
    std::string desc;
    std::string extra_desc; // with its story
    std::string icon;
    int type = 0;           // quality, from 1
    int target = 0;         // on whom it acts
    std::vector<int> _self; // 1 for the player's side, 0 for the defenders
    std::vector<int> floor; // from, to; empty for all
    bool is_battle = false; // acts at once and never in battle
    int attack = 0;         // percent
    int hp = 0;             // percent
    std::string status;
    std::string status2;
    std::string skill; // the third status of a relic that grows with its copies
    double status_value = 0;
    double status_value1 = 0; // percent
    double status_time = 0;   // seconds
    int hero = 0;
    int skill_value = 0;
    double skill_value1 = 0; // percent
    std::string item;

    static void describe(Columns<TrialItemRow>& c);
    static void check(TableFaults& faults);
};

/// What the hero town sells, by item; for the server.
struct HeroTownShopRow : TableRow {
    static constexpr const char* table = "heroTownShop";

    int price = 0;

    static void describe(Columns<HeroTownShopRow>& c);
};

} // namespace qv
