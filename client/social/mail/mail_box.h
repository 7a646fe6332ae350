#pragma once

#include "client/kit/lists/row_list.h"
#include "client/social/models/mail_box_model.h"

namespace qv
{

/// The mailbox as a page: the list, and the mail that is chosen in it. It fetches the list when it is made.
class MailBox : public Node
{
public:
    explicit MailBox(Size size);

private:
    using Mail = MailBoxModel::Mail;

    void showMails();
    void fillRow(Ui& row, const Mail& mail);
    void choose(const Mail& mail);
    void showDetail();
    void showText(const MailBoxItemModel& mail);
    void showGifts(const MailBoxItemModel& mail);
    void showButtons();

    /// Asks first when his stores cannot take all of it.
    void claim();
    void claimNow();
    void dropChosen();

    Ui ui_;
    RowList<Mail> mails_;
    Mail chosen_; // may be none
};

} // namespace qv
