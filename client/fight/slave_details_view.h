#pragma once

#include "client/fight/hub_page.h"
#include "client/kit/lists/row_list.h"
#include "client/kit/tips/common_tip_view.h"

namespace qv
{

/// The hub's page with a row for each slave, and what can be done with him.
class SlaveDetailsView : public HubPage
{
public:
    SlaveDetailsView(Ui& hub, Callback<> onBack);

    void onShown() override { refreshListView(); }
    void onHelp(Node& button) override;
    /// In the first row.
    NodeRef guideTarget(std::string_view name) override;

private:
    void refreshListView();
    /// The day's limits, in the header.
    void setDetailsNode();

    void fillRow(Ui& row, int cage);
    void fillWorking(Ui& row, int cage);
    void fillComplete(Ui& row, int cage);
    void showHourTip(Node& box, int hour);

    void finish(int cage);
    void collect(int cage);

    RowList<int> rows_; // cages
    NodeRef tip_;
    Ref<CommonTipView> help_;
    bool isGuidedFinish_ = false; // the guide waits for the button that collects
};

} // namespace qv
