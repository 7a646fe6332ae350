#pragma once

#include "client/tables/table.h"

namespace qv
{

/// Something that a player can have or receive.
struct ItemRow : TableRow {
    static constexpr const char* table = "item";

    /// Stages where it can be found.
    struct Place {
        std::string source; // "training" or "trial"
        int from = 0;
        int to = 0;

        static void describe(Columns<Place>& c);
    };

    std::string name;
    std::string describe1;
    std::string icon;
    std::string itemType;
    std::string itemType_2; // a battle item: "buff" or "skill"; an hourglass: "nouse" in the pack
    std::string sortType;   // page of the pack
    int sortId = 0;         // order there
    std::string quality;
    bool backpack = false;      // lies in the pack
    int64_t classify = 0;       // the soldier or hero of an emblem
    int64_t nation_contact = 0; // shared by what stands for it in the other nations, or what fragments make
    int need_key_num = 0;       // of a chest
    int64_t skill_id = 0;       // of a battle item
    int cd = 0;                 // seconds until it can be used again
    int time = 0;               // most uses in a battle
    std::string effects;        // animation of its opening
    int hot = 0;                // seconds that it lasts
    std::vector<std::string> source;
    std::vector<Place> source_des;
    Awards items; // in a pack

    static void describe(Columns<ItemRow>& c);
    static void check(TableFaults& faults);
};

} // namespace qv
