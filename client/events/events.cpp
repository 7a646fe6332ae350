#include "client/events/events.h"

#include "client/channel/socket_model.h"
#include "client/player/game_user.h"
#include "client/player/record_readers.h"
#include "client/runtime/navigation/not_open_yet.h"
#include "client/social/models/mail_box_model.h"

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

void readSigns(const Value& signs)
{
    // A push has one handler, and this one brings the badges of the mail too.
    MailBoxModel::getInstance().setMailSign(signs["mail_sign"]);
    ownPlayer().setMailReportSign(signs);
    if (signs.has("activity_common"))
        activities().setRed(signs["activity_common"].toInt(), signs["activity_type"]);
}

void readRecord(const Value& record)
{
    activities().setActivityData(record["activity"]);
    activities().setRed(record["new_sign"]["activity_common"].toInt());
    readHalfPrices(record);
}

void readUpdate(const Value& fields)
{
    readHalfPrices(fields);
    if (const Value& count = fields["new_sign"]["activity_common"]; !count.isNone())
        activities().setRed(count.toInt());
}

void readBase(const Value& fields)
{
    if (fields.has(ActivityModel::VOUCHER_NUM))
        activities().setVoucherNum(fields[ActivityModel::VOUCHER_NUM].toInt());
    readHalfPrices(fields);
}

} // namespace

void startEvents()
{
    addRecordReader({.loaded = readRecord, .updated = readUpdate, .baseUpdated = readBase});
    featureFacts().voucherNum = [] { return activities().getVoucherNum(); };
    featureFacts().voucherUrl = [] { return activities().getVoucherUrl(); };
    socketModel().registerDataCallback(PushId::newSigns, withSession(readSigns));
}

void openActivities() { notOpenYet(); }
void openActivityShop() { notOpenYet(); }

} // namespace qv
