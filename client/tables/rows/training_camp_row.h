#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A task of a new player's first five days.
struct TrainingCampRow : TableRow {
    static constexpr const char* table = "trainingCamp";

    int day = 0;
    int module_order = 0; // its page of the day
    std::string module_name;
    std::string info; // takes how often
    int action_num = 0;
    std::string action_type;
    std::string action_factor;
    Awards awards;
    int main_city_level_limit = 0;
    int task_unlock = 0; // the task that must be claimed before
    int leave = 0;       // where its button leads

    static void describe(Columns<TrainingCampRow>& c);
    static void check(TableFaults& faults);
};

/// A chest for so many finished tasks.
struct TrainingCampTaskRow : TableRow {
    static constexpr const char* table = "trainingCampTask";

    int task_num = 0;
    Awards awards;

    static void describe(Columns<TrainingCampTaskRow>& c);
    static void check(TableFaults& faults);
};

} // namespace qv
