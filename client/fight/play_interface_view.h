#pragma once

#include "client/fight/fight.h"
#include "client/fight/hub_page.h"
#include "client/kit/common_bg_view.h"

#include <array>
#include <memory>

namespace qv
{

struct Event;
class HubGuides;

/// The play hub: the window behind the city's attack button, with a page for each of its three tabs.
class PlayInterfaceView : public CommonBgView
{
public:
    /// The first three are the tabs, in their order.
    enum Page : size_t { active, train, slave, slave_details, pageCount };

    PlayInterfaceView(PlayTab tab, bool force);
    ~PlayInterfaceView() override;

    /// Also shows its title and its group of the header.
    void changeSelectView(Page page);
    /// nullptr while it has not been shown.
    HubPage* page(Page page) const { return pages_[page].get(); }
    HubGuides& guides() const { return *guides_; }
    void onBackClickHandle() override;
    void onExit() override;

private:
    std::unique_ptr<HubPage> makePage(Page page);
    void onHelperHandle();
    void onActiveStatusHandle();
    void checkSeason(const Event& exit);

    std::array<Ref<HubPage>, pageCount> pages_;
    std::unique_ptr<HubGuides> guides_;
    Page etype_ = slave;
};

} // namespace qv
