#pragma once

#include "client/tables/table.h"

namespace qv
{

/// How strong a status is and how long it lasts, by level; a level beyond a list reads its last entry.
struct StatusGrowth {
    std::vector<double> value;
    std::vector<double> attack_add; // share of the caster's attack that is added
    std::vector<double> time;       // seconds

    static void describe(Columns<StatusGrowth>& c);
};

/// An effect that lasts for a while: on a unit in battle, or on a player.
struct StatusRow : TableRow {
    static constexpr const char* table = "status";

    std::string attr; // what it changes, "hp" or "attack"
    StatusGrowth statusup;
    std::vector<double> span;           // seconds between two applications: first, more at each level, bound
    int connect = 0;                    // a new status ends those of its group
    std::vector<std::string> className; // effects before and behind the unit
    std::vector<std::string> timelineName; // shown instead, when there are any
    bool beHitPosY = false;                // shown on the body, not over the head
    std::vector<std::string> needName;     // animations to load before the battle

    static void describe(Columns<StatusRow>& c);
    static void check(TableFaults& faults);
};

} // namespace qv
