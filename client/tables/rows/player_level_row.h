#pragma once

#include "client/tables/table.h"

namespace qv
{

/// What a player needs to pass a level, and what it brings.
struct PlayerLevelRow : TableRow {
    static constexpr const char* table = "playerLevel";

    int64_t exp = 0;
    int64_t sumexp = 0; // from level 1 on
    int friend_max_num = 0;
    int train_max_num = 0; // battles of the training hall in a day
    Awards awardItem;
    std::string taskType;   // of the level's goal; empty when it has none
    std::string taskFactor; // what it counts of that type
    int64_t taskNum = 0;
    std::string desc;
    Awards awards; // of the goal
    int leave = 0; // where its button leads

    static void describe(Columns<PlayerLevelRow>& c);
    static void check(TableFaults& faults);
};

} // namespace qv
