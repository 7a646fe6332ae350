#pragma once

#include "client/events/models/activity_item_model.h"
#include "client/kit/dialog.h"
#include "client/social/social.h"

namespace qv
{

/// Who has the most points in an activity, and what the places bring.
class ActivityRankingView : public Dialog
{
public:
    explicit ActivityRankingView(std::shared_ptr<ActivityItemModel> activity);

private:
    using Prize = ActivityRankingModel::Prize;

    void show();
    static void fillPrize(Ui& row, const Prize& prize);

    std::shared_ptr<ActivityItemModel> activity_;
    RankList<RankedPlayer> players_;
    RowList<Prize> prizes_;
};

} // namespace qv
