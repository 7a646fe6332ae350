/*
 * Works out from the time and the tables which activities run, and stores nothing. `activitiesAt`
 * gathers the looping rows by length and picks one of each group by how many such lengths have
 * passed; `makeActivity` then fills in its dates, variant and tasks. An Activity only points to
 * its table rows and does not own them, so it must not outlive the tables.
 */
#include "server/events/calendar.h"

#include "base/time_spans.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/current.h"

#include <algorithm>
#include <map>

namespace qv::server
{

namespace
{

// `activitiesAt` passes over this group, so its rows take no turn among the others.
constexpr int shopGroup = 4;

/// How far a main city is with the awards that it is given.
size_t gradeOf(int64_t mainCity)
{
    // Levels below 6 give 0, 6 to 8 give 1, and from 9 on 2. The result is a place in the award
    // lists, which therefore need three entries.
    constexpr int64_t middling = 6, high = 9;
    return mainCity < middling ? 0 : mainCity < high ? 1 : 2;
}

/// Of a subject that draws its tasks, another one each time.
std::vector<int64_t> subjectsOf(const ActivityTaskModelRow& model, int64_t turn)
{
    const Value::Items& list = model.task_list.items();
    // Nothing is left to chance: with three entries, turn 4 takes place 1. These entries are lists
    // with the subject first, while those below are plain numbers.
    if (model.is_random)
        return {list.at(static_cast<size_t>(turn) % list.size())[0].toInt()};
    std::vector<int64_t> subjects;
    for (const Value& subject : list)
        subjects.push_back(subject.toInt());
    return subjects;
}

std::vector<Activity::Task> tasksOf(const ActivityDetailRow& detail, int64_t turn)
{
    std::vector<Activity::Task> tasks;
    // Each model leads to subjects, and each subject to the tasks whose `model_id` equals it. The
    // model's bonus goes along with every one of them, for `points` to use.
    for (const auto& [model, bonus] : detail.task_list)
        for (const int64_t subject : subjectsOf(tableOf<ActivityTaskModelRow>().at(model), turn))
            for (const ActivityCommonTaskRow& task : tableOf<ActivityCommonTaskRow>())
                if (task.model_id == subject)
                    tasks.push_back({&task, subject, bonus});
    return tasks;
}

Activity makeActivity(const ActivityCommonRow& row, const Value& more, int64_t time, int64_t turns)
{
    const int64_t length = more["duration_time"].toInt() * hour, which = time / length;
    const auto& variants = row.activity_detail_list;
    // Counts how often this row has had its turn: with three sharing, period 7 is in round 2.
    // Variants go by the round because, with two rows and two variants, `which` would give a row
    // the same variant each time.
    const int64_t round = which / turns;
    const int variant = variants.at(static_cast<size_t>(round) % variants.size()).detail;
    const ActivityDetailRow& detail = tableOf<ActivityDetailRow>().at(variant);
    const ActivityCommonGroupRow& group = tableOf<ActivityCommonGroupRow>().at(row.group_id);
    return {.key = group.activity_type,
            .id = row.number,
            .start = which * length,
            .end = (which + 1) * length,
            .cityLevel = group.city_level,
            .row = &row,
            .detail = &detail,
            .vouchers = more["voucher_num"].toInt(),
            .tasks = tasksOf(detail, round)};
}

} // namespace

int64_t Activity::Task::points() const
{
    // The leading 0 serves tasks without a bonus; `bonus` has to be from 0 to 3.
    const int more[] = {0, row->add_score1, row->add_score2, row->add_score3};
    return row->base_score + more[bonus];
}

bool Activity::hasHalfPrice() const
{
    return std::ranges::any_of(tasks, [](const Task& task) {
        return rowOrBlank<ActivityTaskModelDetailRow>(task.subject).is_special_task;
    });
}

const ActivityCommonStageAwardsRow& Activity::stages(int64_t mainCity) const
{
    // The grade picks an entry of the variant's list, and that entry names the row of awards.
    return tableOf<ActivityCommonStageAwardsRow>().at(detail->stage_award.at(gradeOf(mainCity)).awards);
}

const ActivityCommonRankingAwardsRow& Activity::prizes(int64_t mainCity) const
{
    return tableOf<ActivityCommonRankingAwardsRow>().at(detail->ranking_award.at(gradeOf(mainCity)).awards);
}

std::vector<Activity> activitiesAt(int64_t time)
{
    const Value& all = tables().requireConfig(ActivityCommonRow::table);
    // Ordered by length, so the activities come out from the shortest to the longest.
    std::map<int64_t, std::vector<const ActivityCommonRow*>> byLength;
    for (const ActivityCommonRow& row : tableOf<ActivityCommonRow>())
        if (row.group_id != shopGroup && all[row.key]["is_loop"].toInt() == 1)
            byLength[all[row.key]["duration_time"].toInt() * hour].push_back(&row);

    std::vector<Activity> activities;
    for (const auto& [length, sharing] : byLength) {
        // If three rows share a length and 7 such lengths have passed, the one at place 1 is on.
        const ActivityCommonRow& row = *sharing.at(static_cast<size_t>(time / length) % sharing.size());
        activities.push_back(makeActivity(row, all[row.key], time, std::ssize(sharing)));
    }
    return activities;
}

std::optional<Activity> activityAt(int64_t time, std::string_view key)
{
    // The list is made for this search alone, so the match can be moved out of it.
    for (Activity& activity : activitiesAt(time))
        if (activity.key == key)
            return std::move(activity);
    return {};
}

} // namespace qv::server
