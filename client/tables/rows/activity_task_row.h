#pragma once

#include "client/tables/table.h"

namespace qv
{

/// Something to do in an activity, and its points.
struct ActivityCommonTaskRow : TableRow {
    static constexpr const char* table = "activityCommonTask";

    std::string action_type; // its text fills #value1# of the description, the others fill the next ones
    std::string action_factor1;
    int action_factor2 = 0;
    int action_num = 0;
    int base_score = 0;
    int add_score1 = 0; // more points, by the bonus that the server grants
    int add_score2 = 0;
    int add_score3 = 0;
    std::string desc;
    int task_type = 0; // how the second and third fill the description
    int model_id = 0;

    static void describe(Columns<ActivityCommonTaskRow>& c);
    static void check(TableFaults& faults);
};

/// A subject from which the server takes tasks for an activity.
struct ActivityTaskModelRow : TableRow {
    static constexpr const char* table = "activityTaskModel";

    std::string id;
    bool is_random = false;
    Value task_list; // details that all count; or, when drawn, each with its weight out of 10000

    static void describe(Columns<ActivityTaskModelRow>& c);
    static void check(TableFaults& faults);
};

/// Groups the tasks of a subject.
struct ActivityTaskModelDetailRow : TableRow {
    static constexpr const char* table = "activityTaskModelDetail";

    bool is_special_task = false; // at half the price

    static void describe(Columns<ActivityTaskModelDetailRow>& c);
};

} // namespace qv
