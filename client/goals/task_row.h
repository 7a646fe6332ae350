#pragma once

#include "client/kit/ui.h"
#include "client/player/task_model.h"

namespace qv
{

struct TaskTaps {
    std::function<void()> claim, go;
};
/// A row of the layout "task/Layer_Task_Single_Node".
void fillTaskRow(Ui& row, const TaskModel& task, const TaskTaps& taps);

} // namespace qv
