#include "client/events/events.h"

#include "client/events/activity_alert.h"
#include "client/events/activity_view.h"
#include "client/events/progress_dialog.h"
#include "client/hud/hud.h"
#include "client/player/record_readers.h"

namespace qv
{
namespace
{

ActivityModel& activities() { return ActivityModel::getInstance(); }

void readHalfPrices(const Value& fields)
{
    if (fields.has("activity_special_soldier"))
        activities().setSpecialHalfPay(fields["activity_special_soldier"]);
}

void readRecord(const Value& record)
{
    activities().setActivityData(record["activity"]);
    activities().setRed(record["new_sign"]["activity_common"].toInt());
    readHalfPrices(record);
}

void readVouchers(const Value& fields)
{
    if (fields.has(ActivityModel::VOUCHER_NUM))
        activities().setVoucherNum(fields[ActivityModel::VOUCHER_NUM].toInt());
}

void readUpdate(const Value& fields)
{
    readVouchers(fields); // the whole record after a lost answer has them, too
    readHalfPrices(fields);
    if (const Value& count = fields["new_sign"]["activity_common"]; !count.isNone())
        activities().setRed(count.toInt());
}

void readBase(const Value& fields)
{
    readVouchers(fields);
    readHalfPrices(fields);
}

} // namespace

void startEvents()
{
    addRecordReader({.loaded = readRecord, .updated = readUpdate, .baseUpdated = readBase});
    hudWindows().activityProgress = [] { showDialog<ActivityProgressView>(); };
    hudWindows().activityShopEnds = [](int64_t endTime) { // all may have changed since it was announced
        const std::shared_ptr<ActivityShopModel> shop = activities().shop();
        const ActivityShopModel::Page issue = shop ? shop->getExpiringPage() : nullptr;
        if (issue && issue->getEndTime() == endTime)
            tellShopEnds(endTime, issue->getVoucherUrl());
    };
    featureFacts().voucherNum = [] { return activities().getVoucherNum(); };
    featureFacts().voucherUrl = [] { return activities().getVoucherUrl(); };
}

void openActivities() { showWindow<ActivityView>(); }
void openActivity(std::string_view key) { showWindow<ActivityView>(key); }
void openActivityShop() { openActivity(ActivityModel::ACTIVITY_SHOP); }

} // namespace qv
