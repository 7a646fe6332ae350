#pragma once

#include "client/kit/common_bg_view.h"
#include "client/kit/lists/row_list.h"
#include "client/social/mail/report.h"

#include <array>

namespace qv
{

struct Event;

/// The window behind the mail button: the reports of battles and treatments, and the mailbox.
class MailView : public CommonBgView
{
public:
    /// In the order of the tabs.
    enum Page : size_t { defence, attack, treatment, mailbox, pageCount };

    MailView();

    void changePage(Page page);

private:
    using Reports = std::vector<Report>;

    void createJournalView();
    void fetch(Page page);
    void initData(const Value& answer);
    void mailReportPoint();
    void changeRevenge(const Event& end);
    void refreshData();

    void fillBattle(Ui& row, const Report& report);
    void fillRevenge(Ui& row, const Report& report);
    void takeRevenge(const std::string& reportId);

    Page page_ = defence;
    std::array<Reports, mailbox> reports_; // fetched when their tab is chosen
    RowList<Report> battles_;
    RowList<Report> treatments_;
    NodeRef mailBox_;
};

} // namespace qv
