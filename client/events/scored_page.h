#pragma once

#include "client/events/activity_page.h"
#include "client/events/models/activity_item_model.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// The page of an activity with a score: what it is, who leads, and the awards of its stages.
class ActivitySpecialView : public ActivityPage
{
public:
    ActivitySpecialView(std::shared_ptr<ActivityItemModel> activity, Size size);
    std::string_view className() const override { return "ActivitySpecialView"; }

private:
    void showBanner();
    void showLeader();
    void showHalfPrice();
    void fillStage(Ui& card, int64_t stage);
    void tick();
    void close(std::string_view reason);

    std::shared_ptr<ActivityItemModel> activity_;
    RowList<int64_t> stages_; // from 1
    bool isClosed_ = false;
};

} // namespace qv
