#include "app/samples/sample.h"
#include "client/events/activity_alert.h"
#include "client/events/events.h"
#include "client/events/progress_dialog.h"
#include "client/events/ranking_dialog.h"
#include "client/events/rules_dialog.h"

namespace qv
{

namespace
{

ActivityItemModel drill()
{
    const Value data = *parseJson(R"({"id": 3, "detail_id": 1002, "activity_model": {
        "3031": {"task_list": {"35": {"add_score": "add_score3"}, "36": {"add_score": "add_score3"}}},
        "3003": {"task_list": {"12": {}}}, "3018": {"task_list": {"20": {}}}}})");
    return {data, "activity_sports", {}, {}};
}

const Sample window("activities", [] { openActivities(); });
const Sample second("activities_trophy", [] { openActivity("activity_trophy"); });
const Sample shop("activity_shop", openActivityShop);
const Sample locked("activities_locked", "new", [] { openActivities(); });
const Sample rules("activity_rules", [] { showDialog<ActivityNormalHelper>(drill()); });
const Sample ranking("activity_ranking", [] {
    showDialog<ActivityRankingView>(std::make_shared<ActivityItemModel>(
        *parseJson(R"({"id": 4, "detail_id": 1004, "ranking_id": 7})"), "activity_trophy", Value(), Value()));
});
const Sample progress("activity_progress", [] { showDialog<ActivityProgressView>(); });
const Sample shopEnds("activity_shop_ends", [] {
    tellShopEnds(SERVERTIME() + 40'000, ActivityModel::getInstance().getVoucherUrl());
});

} // namespace

} // namespace qv
