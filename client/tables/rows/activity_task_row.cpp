/*
 * Describes the tasks of activities and checks the way from a subject to its tasks. A row of
 * `activityTaskModel` lists details, and a task points back to its detail by `model_id`. One check
 * makes sure that a detail has at least one task, the other that a subject lists details that
 * exist, with weights that add up.
 */
#include "client/tables/rows/activity_task_row.h"

#include "client/tables/check/table_faults.h"

#include <set>

namespace qv
{

void ActivityCommonTaskRow::describe(Columns<ActivityCommonTaskRow>& c)
{
    c.languageKey("action_type", &ActivityCommonTaskRow::action_type);
    c.text("action_factor1", &ActivityCommonTaskRow::action_factor1).orEmpty();
    c.number("action_factor2", &ActivityCommonTaskRow::action_factor2, 0, 1e6);
    c.number("action_num", &ActivityCommonTaskRow::action_num, 0, 1e6);
    c.number("base_score", &ActivityCommonTaskRow::base_score, 1, 1000);
    c.number("add_score1", &ActivityCommonTaskRow::add_score1, 0, 1000);
    c.number("add_score2", &ActivityCommonTaskRow::add_score2, 0, 1000);
    c.number("add_score3", &ActivityCommonTaskRow::add_score3, 0, 1000);
    c.languageKey("desc", &ActivityCommonTaskRow::desc);
    c.number("task_type", &ActivityCommonTaskRow::task_type, 0, 7);
    c.link("model_id", &ActivityCommonTaskRow::model_id, "activityTaskModelDetail");
    c.unread({"hide", "is_accumulate"});
}

void ActivityCommonTaskRow::check(TableFaults& faults)
{
    // Collects the details that tasks point to. Several tasks may share a detail, and the set
    // keeps it once.
    std::set<int64_t> filled;
    for (const ActivityCommonTaskRow& row : tableOf<ActivityCommonTaskRow>())
        filled.insert(row.model_id);
    for (const ActivityTaskModelDetailRow& detail : tableOf<ActivityTaskModelDetailRow>())
        if (!filled.contains(detail.number))
            faults.add(detail, "", "has no task");
}

void ActivityTaskModelRow::describe(Columns<ActivityTaskModelRow>& c)
{
    c.languageKey("id", &ActivityTaskModelRow::id);
    c.flag("is_random", &ActivityTaskModelRow::is_random);
    // Read as a plain `Value` because its shape depends on `is_random`; links and weights are
    // therefore tested in `check` and not by the column.
    c.any("task_list", &ActivityTaskModelRow::task_list);
}

void ActivityTaskModelRow::check(TableFaults& faults)
{
    for (const ActivityTaskModelRow& row : tableOf<ActivityTaskModelRow>()) {
        int64_t sum = 0;
        for (const Value& entry : row.task_list.items()) {
            // A drawn entry is a pair of detail and weight, otherwise the entry is the detail
            // itself. With `is_random`, [[3, 7000], [5, 3000]] gives the details 3 and 5 and a sum
            // of 10000; without it, [3, 5] gives the same details and the sum stays 0.
            const int64_t detail = (row.is_random ? entry[0] : entry).toInt();
            sum += row.is_random ? entry[1].toInt() : 0;
            if (!tableOf<ActivityTaskModelDetailRow>().find(detail))
                faults.add(row, "task_list", concat(detail, " is no row of activityTaskModelDetail"));
        }
        if (sum != (row.is_random ? 10000 : 0))
            faults.add(row, "task_list", concat("its weights add up to ", sum));
    }
}

void ActivityTaskModelDetailRow::describe(Columns<ActivityTaskModelDetailRow>& c)
{
    c.flag("is_special_task", &ActivityTaskModelDetailRow::is_special_task);
    c.unread({"model_name", "get_type"});
}

} // namespace qv
