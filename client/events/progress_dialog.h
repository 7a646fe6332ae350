#pragma once

#include "client/events/models/activity_model.h"
#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// How far the player is in all activities. It opens by itself when he has reached a stage.
class ActivityProgressView : public Dialog
{
public:
    ActivityProgressView();

private:
    void fillRow(Ui& row, const ActivityModel::Scored& activity);

    RowList<ActivityModel::Scored> rows_;
};

} // namespace qv
