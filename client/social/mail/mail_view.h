#pragma once

#include "client/kit/common_bg_view.h"
#include "client/kit/lists/row_list.h"
#include "client/kit/tabs.h"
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

    void changePage(Page page) { tabs_.choose(page); }

private:
    using Reports = std::vector<Report>;

    void turned(size_t page);
    void createJournalView();
    void fetch(size_t page);
    void initData(const Value& answer);
    void mailReportPoint();
    void changeRevenge(const Event& end);
    void refreshData();

    void fillBattle(Ui& row, const Report& report);
    void fillRevenge(Ui& row, const Report& report);
    void takeRevenge(const std::string& reportId);

    std::array<Reports, mailbox> reports_; // fetched when their tab is chosen
    RowList<Report> battles_;
    RowList<Report> treatments_;
    NodeRef mailBox_;
    Tabs tabs_{ui,
               {{"btn_1", "battles"}, {"btn_2", "battles"}, {"btn_3", "treatments"}, {"btn_4"}},
               std::bind_front(&MailView::turned, this)};
};

} // namespace qv
