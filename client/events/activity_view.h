#pragma once

#include "client/events/activity_page.h"
#include "client/events/models/activity_model.h"
#include "client/kit/common_bg_view.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// The picture that stands for an activity in menus; in the sheets common_home and item.
std::string activitySign(const ActivityItemBaseModel& entry);

/// The centre of activities: a menu of all that is on, and the page of the one that is chosen.
class ActivityView : public CommonBgView
{
public:
    /// `key`: the activity to begin with; without one that the player has not opened yet.
    explicit ActivityView(std::string_view key = {});
    void onEnter() override;

private:
    void fetch();
    void listed();
    void fillEntry(Ui& row, const ActivityModel::Entry& entry);
    /// An activity that the player opens for the first time shows its page when the server has answered.
    void onClickMenuItems(const std::string& key);
    void firstOpened(const Event& event);
    void showPage(const ActivityModel::Entry& entry);

    std::string wanted_, shown_;
    bool isAsking_ = false;
    RowList<ActivityModel::Entry> menu_;
    Ref<ActivityPage> page_;
};

} // namespace qv
