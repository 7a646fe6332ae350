/*
 * Holds the player's mail and the count of unread ones, and sends the requests to claim or delete
 * them. Answers with a list go through setData(), which replaces the mails, sorts them and
 * recounts; the recount raises the event that the badges of the mail window listen to. Claiming or
 * deleting everything checks the list and asks the player before anything is sent. Afterwards a
 * claim is marked on the mails held here, while a deletion takes the new list from the answer.
 */
#include "client/social/models/mail_box_model.h"

#include "client/kit/alert_yes_no.h"
#include "client/kit/rewards/claim.h"
#include "client/kit/rewards/reward.h"
#include "client/player/record/reading.h"
#include "client/rules/figure.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/session.h"
#include "client/social/rpc_mail.h"
#include "client/tables/config_help.h"

#include <algorithm>
#include <iterator>

namespace qv
{

using ConfigHelp::getTipStr;

// Gifts are unclaimed only when `receive` is there and 0; a record without it has nothing to
// claim.
MailBoxItemModel::MailBoxItemModel(Value record)
    : data_(std::move(record)),
      isRead_(data_["is_read"].toInt() == 1),
      isUnclaimed_(data_.has("receive") && data_["receive"].toInt() == 0)
{
}

Awards MailBoxItemModel::getAwards() const { return readCounts(data_["arawds"]); }

void MailBoxItemModel::setIsRead(bool isRead, bool silent)
{
    // Setting the same value again ends here, so nothing is recounted or sent.
    if (std::exchange(isRead_, isRead) == isRead)
        return;
    MailBoxModel::getInstance().onRefreshMailNum();
    if (!silent)
        RpcCode::onGetMailReadHandle(id());
}

MailBoxModel& MailBoxModel::getInstance() { return session().get<MailBoxModel>(); }

void MailBoxModel::setData(const Value& answer)
{
    mails_.clear();
    // These are new objects: changing a Mail kept from an earlier list no longer affects the
    // count.
    for (const Value::Entry& mail : record::entriesOf(answer["mail"]))
        mails_.push_back(std::make_shared<MailBoxItemModel>(mail.value));
    std::ranges::stable_sort(mails_, {}, &MailBoxItemModel::getTime);
    onRefreshMailNum();
}

bool MailBoxModel::isCanReceive() const
{
    return std::ranges::any_of(mails_, &MailBoxItemModel::isHadReceive);
}

void MailBoxModel::setMailSign(const Value& count)
{
    // An answer without a count leaves the last one standing.
    if (!count.isNone())
        unread_ = figureOf(count);
}

void MailBoxModel::onRefreshMailNum()
{
    unread_ = std::ranges::count(mails_, false, &MailBoxItemModel::isRead);
    GameEvent::dispatchEvent(GameEvent::EVENT_UPDATE_NEW_SIGN);
}

void MailBoxModel::onGetMailInfoHandle()
{
    RpcCode::onGetMailInfoHandle(RpcCode::mailList, {this, &MailBoxModel::take});
}

void MailBoxModel::take(const Value& answer)
{
    // Set before setData(), which already raises an event.
    keepTime_ = answer["mail_keep_time"].toInt();
    setData(answer);
    GameEvent::dispatchEvent(MAIL_GET_DATA_COMPLETE);
}

void MailBoxModel::removeItem(const Mail& mail)
{
    // The id is read before the erase, after which `mail` may name another entry or none.
    if (!mail->id().isNone())
        RpcCode::onGetMailDeleteHandle(mail->id());
    if (std::erase(mails_, Mail(mail)) > 0) // a copy: `mail` may be an entry of the list
        onRefreshMailNum();
}

void MailBoxModel::onGetMailRewardAllHandle()
{
    if (mails_.empty())
        return TipLayer::code(1193);
    if (!isCanReceive())
        return TipLayer::code("mail_1001");
    const auto claim = [this] { RpcCode::onGetMailRewardAllHandle({this, [this] { allClaimed(); }}); };
    // Runs once the player has agreed, so it gathers the gifts that are unclaimed then.
    const auto checkRoom = [this, claim] {
        Awards all;
        for (const Mail& mail : mails_)
            if (mail->isHadReceive())
                std::ranges::move(mail->getAwards(), std::back_inserter(all));
        claimWithRoom(all, {this, claim});
    };
    AlertYesNo::confirm({.msg = getTipStr(3364), .ttf_title = getTipStr(3365)}, {this, checkRoom});
}

void MailBoxModel::allClaimed()
{
    GameEvent::raiseAfter([this] {
        for (const Mail& mail : mails_) {
            mail->setHadReceive();
            mail->setIsRead(true, true);
        }
        // setIsRead() recounts only for a mail that was unread; this call raises the event even
        // when all had been read.
        onRefreshMailNum();
        GameEvent::dispatchEvent(MAIL_GET_REWARD_ALL_COMPLETE);
    });
}

void MailBoxModel::onDelateAllInfoHandle()
{
    if (mails_.empty())
        return TipLayer::code(1193);
    AlertYesNo::confirm({.msg = getTipStr(3366), .ttf_title = getTipStr(3367)},
                        {this, &MailBoxModel::onRequestDelateAllInfoHandle});
}

void MailBoxModel::onRequestDelateAllInfoHandle()
{
    const auto deleted = [this](const Value& answer) {
        setData(answer);
        // What the answer still holds was not deleted, and the player is told so.
        if (!mails_.empty())
            TipLayer::play2(getTipStr("mail_gifts_stay"));
        GameEvent::dispatchEvent(MAIL_DELATE_ALL_COMPLETE);
    };
    RpcCode::onGetMailDeleteAllHandle({this, deleted});
}

} // namespace qv
