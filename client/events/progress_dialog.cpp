#include "client/events/progress_dialog.h"

#include "client/channel/codec/command_codes.h"
#include "client/events/activity_view.h"
#include "client/events/events.h"
#include "client/kit/text/time_left.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/events/game_event.h"

namespace qv
{

ActivityProgressView::ActivityProgressView()
    : Dialog("activity/Layer_Activity_Progress", {.closesEasily = false}),
      rows_(ui, {.row = "activity/Node_Activity_Progress_Item"},
            std::bind_front(&ActivityProgressView::fillRow, this))
{
    GameEvent::addEventListener(
        GameEvent::ACT_GET_ACTIVITY_LIST,
        {this, [this] { rows_.show(ActivityModel::getInstance().getActivityProgressData()); }});
    ActivityModel::getInstance().requestData();
}

void ActivityProgressView::fillRow(Ui& row, const ActivityModel::Scored& activity)
{
    row.setPicture("icon", activitySign(*activity));
    row.setText("ttf_name", activity->getName());
    showTimeLeft(row, activity->getEndTime());
    row.setShare("bar", activity->getActivityScore(), activity->getMaxScore());
    row.setText("ttf_score_percent", concat(withThousands(activity->getActivityScore()), "/",
                                            withThousands(activity->getMaxScore())));
    createTipNum(activity->getCanGetAwardNums(), row.child("tip_num"));
    row.onTap("bg", [this, key = activity->getKey()] {
        onClose();
        openActivity(key);
    });
}

} // namespace qv
