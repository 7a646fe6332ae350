#pragma once

#include "client/fight/hub_page.h"
#include "client/fight/slave_chest.h"

namespace qv
{

/// The hub's page with the four cages, and the search for somebody to put into them.
class SlaveView : public HubPage
{
public:
    SlaveView(Ui& hub, Callback<> onCageTapped);

    void onShown() override;

private:
    void createSlaveView();
    void showCage(int cage);
    void setBtnNum();
    void onTimeProtectHandle();
    void tick();
    void hideTipTtf();

    void onSearchClickHandle();
    void seekUnlessEnslaved();
    void seekHandle();
    void search();

    SlaveChest chest_{*this, ui, header};
    int residenceTime_ = 0;    // seconds without a touch
    double battleLeftAt_ = -1; // on theClock()
};

} // namespace qv
