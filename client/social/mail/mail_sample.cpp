/*
 * Registers samples that show the mail window on a given tab; open() calls showWindow first, since
 * the page is changed on the window which that call hands back.
 */
#include "app/samples/sample.h"
#include "client/social/mail/mail_view.h"

namespace qv
{

namespace
{

void open(MailView::Page page) { showWindow<MailView>()->changePage(page); }

const Sample defence("mail_defence", [] { open(MailView::defence); });
const Sample attacks("mail_attacks", [] { open(MailView::attack); });
const Sample treatments("mail_treatments", [] { open(MailView::treatment); });
const Sample letters("mail_letters", [] { open(MailView::mailbox); });
const Sample none("mail_none", "new", [] { open(MailView::defence); });

} // namespace

} // namespace qv
