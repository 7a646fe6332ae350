#include "client/events/rules_dialog.h"

#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

ActivityNormalHelper::ActivityNormalHelper(const ActivityItemModel& activity)
    : Dialog("activity/Layer_Activity_Normal_Helper")
{
    std::vector<Row> rows;
    const auto add = [&](const char* title, const std::vector<ActivityTaskModel>& tasks) {
        if (!tasks.empty())
            rows.push_back({getTipStr(title)});
        for (const ActivityTaskModel& task : tasks)
            rows.push_back({task.getDesc(), task.getBaseScore(), task.getAddScoreNum()});
    };
    add("activity_task_spcial", activity.getActivitySpecialModel());
    add("activity_task_normal", activity.getActivityNormalModel());
    rows_.show(std::move(rows));
}

void ActivityNormalHelper::fillRow(Ui& row, const Row& rule)
{
    const bool isTask = rule.points > 0;
    row.setVisible("ttf_section", !isTask);
    row.setVisible("task", isTask);
    row.setText(isTask ? "task/ttf_item_name" : "ttf_section", rule.text);
    row.setText("task/ttf_item_num", concat("+", rule.points));
    row.setVisible("task/bonus", rule.bonus > 0);
    row.setText("task/bonus/ttf_item_add_num", concat("+", rule.bonus));
}

} // namespace qv
