#pragma once

#include "client/events/models/activity_item_model.h"
#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// What brings points in an activity: first the tasks with a bonus.
class ActivityNormalHelper : public Dialog
{
public:
    explicit ActivityNormalHelper(const ActivityItemModel& activity);

private:
    struct Row {
        std::string text;
        int points = 0; // 0: the heading of the tasks that follow
        int bonus = 0;
    };
    static void fillRow(Ui& row, const Row& rule);

    RowList<Row> rows_{ui, {.row = "activity/Node_Activity_Helper_Item"}, fillRow};
};

} // namespace qv
