/*
 * Keeps a row of buttons and their pages in step with one chosen index. Taps pass through the
 * owner's check and then choose(), while calls from code go to choose() directly and are not
 * checked. Badge counts set earlier decide where chooseNews() opens.
 */
#include "client/kit/tabs.h"

#include "client/runtime/builders/tip_num.h"
#include "engine/ui/button.h"

#include <algorithm>

namespace qv
{

Tabs::Tabs(Ui& ui, std::vector<Tab> tabs, Turned turned, MayTurn mayTurn)
    : ui_(ui), tabs_(std::move(tabs)), turned_(std::move(turned))
{
    for (size_t tab = 0; tab < tabs_.size(); ++tab)
        ui_.onTap(tabs_[tab].button, [this, tab, mayTurn] {
            if (tab != chosen_ && (!mayTurn || mayTurn(tab)))
                choose(tab);
        });
}

void Tabs::choose(size_t tab)
{
    // The index starts at -1, so a first choose(0) counts as a change.
    if (std::exchange(chosen_, tab) == tab)
        return;
    for (const Tab& each : tabs_) {
        const bool isChosen = &each == &tabs_.at(tab);
        ui_.child<Button>(each.button).setLook(isChosen ? Button::Look::Chosen : Button::Look::Normal);
        // Compares page names, not indexes: if tabs 1 and 2 share a page, an index test would let
        // tab 2 hide what tab 1 has just shown.
        if (!each.page.empty())
            ui_.setVisible(each.page, each.page == tabs_.at(tab).page);
    }
    // Comes last, so the owner finds the new pages in place and chosen() up to date.
    turned_(tab);
}

void Tabs::chooseNews(size_t otherwise)
{
    const auto first = std::ranges::find_if(tabs_, [](const Tab& tab) { return tab.news > 0; });
    choose(first == tabs_.end() ? otherwise : static_cast<size_t>(first - tabs_.begin()));
}

void Tabs::setBadge(size_t tab, int64_t count)
{
    tabs_.at(tab).news = count;
    createTipNum(count, ui_.child(tabs_.at(tab).button + "/tip_num"));
}

} // namespace qv
