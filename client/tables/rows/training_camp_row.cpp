/*
 * Reads the tasks of a new player's first days and the chests for finished tasks, and tests both.
 * The tasks are tested in the order of the table, with the last page of each day kept in a map.
 * Several rules rest on row numbers, so a task put in between shifts what they refer to. The
 * chests are then measured against the number of tasks.
 */
#include "client/tables/rows/training_camp_row.h"

#include "client/tables/check/table_faults.h"

#include <map>

namespace qv
{

void TrainingCampRow::describe(Columns<TrainingCampRow>& c)
{
    c.number("day", &TrainingCampRow::day, 1, 5);
    c.number("module_order", &TrainingCampRow::module_order, 1, 4);
    c.languageKey("module_name", &TrainingCampRow::module_name);
    c.languageKey("info", &TrainingCampRow::info);
    c.number("action_num", &TrainingCampRow::action_num, 1, 1e6);
    c.text("action_type", &TrainingCampRow::action_type);
    c.text("action_factor", &TrainingCampRow::action_factor).orEmpty();
    c.awards("awards", &TrainingCampRow::awards, 1, 1e6).entries(1, 4);
    c.number("main_city_level_limit", &TrainingCampRow::main_city_level_limit, 0, 12);
    c.link("task_unlock", &TrainingCampRow::task_unlock, "trainingCamp").orEmpty();
    c.number("leave", &TrainingCampRow::leave, 0, 18);
    c.unread({"rank", "count_type", "is_check", "teaching"});
}

void TrainingCampRow::check(TableFaults& faults)
{
    faults.expectLevels<TrainingCampRow>(1);
    std::map<int, int> pages; // by day
    for (const TrainingCampRow& row : tableOf<TrainingCampRow>()) {
        // A reference into the map, so the assignment below is remembered for the day. A new day
        // starts at 0, hence its first page has to be 1.
        int& page = pages[row.day];
        // A page may repeat or go up by one: 1, 1, 2 passes, while 1, 1, 3 is a fault at the 3.
        if (row.module_order != page && row.module_order != page + 1)
            faults.add(row, "module_order", "the pages of a day should count from 1");
        page = row.module_order;
        // Waiting for itself is refused as well, so a chain of tasks leads back to earlier rows
        // and cannot form a circle. 0 stands for no such task and passes.
        if (row.task_unlock >= row.number)
            faults.add(row, "task_unlock", "waits for a later task");
        // A task done once need not tell a number in its text.
        if (row.action_num > 1)
            faults.expectDirectives(row, "info", row.info, 1);
        // The board knows these by their number, and leads to their building.
        const bool isBuilt = row.number == 9 || row.number == 11 || row.number == 60;
        if ((isBuilt && row.leave != 3) || (row.number == 41 && row.leave != 9))
            faults.add(row, "leave", isBuilt ? "should lead to the store" : "should lead to the guild");
    }
}

void TrainingCampTaskRow::describe(Columns<TrainingCampTaskRow>& c)
{
    c.number("task_num", &TrainingCampTaskRow::task_num, 1, 1000);
    c.awards("awards", &TrainingCampTaskRow::awards, 1, 1e6).entries(1, 1);
}

void TrainingCampTaskRow::check(TableFaults& faults)
{
    faults.expectLevels<TrainingCampTaskRow>(1);
    for (const TrainingCampTaskRow& row : tableOf<TrainingCampTaskRow>())
        if (row.task_num > static_cast<int>(tableOf<TrainingCampRow>().size()))
            faults.add(row, "task_num", "there are not so many tasks");
}

} // namespace qv
