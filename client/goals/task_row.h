#pragma once

#include "client/kit/ui.h"
#include "client/player/task_model.h"

namespace qv
{

/// The picture of what a goal counts, as the tables of goals say it. From the sheets "item", "com_btn_icon",
/// "common_home", "fight_stars" and "insufficient_resources".
std::string_view signOfGoal(std::string_view kind, std::string_view factor);

struct TaskTaps {
    std::function<void()> claim, go;
};
/// A row of the layout "task/Layer_Task_Single_Node".
void fillTaskRow(Ui& row, const TaskModel& task, const TaskTaps& taps);

} // namespace qv
