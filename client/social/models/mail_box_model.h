#pragma once

#include "base/value.h"
#include "client/runtime/events/callback.h"
#include "client/tables/award.h"

namespace qv
{

/// One mail from the game.
class MailBoxItemModel
{
public:
    explicit MailBoxItemModel(Value record);

    const Value& id() const { return data_["id"]; }
    std::string title() const { return data_["title"].toText(); }
    std::string content_to() const { return data_["content_to"].toText(); }
    std::string content() const { return data_["content"].toText(); }
    std::string content_from() const { return data_["content_from"].toText(); }
    int64_t getTime() const { return data_["time"].toInt(); }

    Awards getAwards() const;
    bool isAwards() const { return !data_["arawds"].entries().empty(); }
    /// They are still to be claimed, whatever the name says.
    bool isHadReceive() const { return isUnclaimed_; }
    void setHadReceive() { isUnclaimed_ = false; }

    bool isRead() const { return isRead_; }
    /// A change lets the mailbox count anew, and is told to the server unless `silent`.
    void setIsRead(bool isRead = true, bool silent = false);

private:
    Value data_;
    bool isRead_;
    bool isUnclaimed_;
};

/// The player's mail, and how much of it is unread.
class MailBoxModel : public Lifetime
{
public:
    using Mail = std::shared_ptr<MailBoxItemModel>;

    static constexpr std::string_view MAIL_GET_DATA_COMPLETE = "mail_get_data_complete";
    static constexpr std::string_view MAIL_DELATE_ALL_COMPLETE = "mail_delate_all_complete";
    static constexpr std::string_view MAIL_GET_REWARD_ALL_COMPLETE = "mail_get_reward_all_complete";

    static MailBoxModel& getInstance();

    /// Oldest first; empty until it was fetched.
    const std::vector<Mail>& getData() const { return mails_; }
    /// The whole list anew; raises MAIL_GET_DATA_COMPLETE.
    void take(const Value& answer);
    /// Takes the `mail` of an answer.
    void setData(const Value& answer);
    /// Seconds for which the server keeps a mail.
    int64_t getMailKeepTime() const { return keepTime_; }
    bool isCanReceive() const;

    /// The unread ones. The record tells their number before any list is fetched; nothing keeps it.
    int64_t getMailSign() const { return unread_; }
    void setMailSign(const Value& count);
    void onRefreshMailNum();

    /// Fetches the list.
    void onGetMailInfoHandle();
    /// At once, without waiting for the server.
    void removeItem(const Mail& mail);
    /// Both ask the player first.
    void onGetMailRewardAllHandle();
    void onDelateAllInfoHandle();
    void onRequestDelateAllInfoHandle();

private:
    void allClaimed();

    std::vector<Mail> mails_;
    int64_t keepTime_ = 0;
    int64_t unread_ = 0;
};

} // namespace qv
