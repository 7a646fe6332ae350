#pragma once

#include "client/guild/guild_page.h"

#include <array>

namespace qv
{

/// What the guild's window shows its members: whose guild it is, and a page for each tab.
class CountryMyCountryView : public Node
{
public:
    /// In the order of their buttons.
    enum Tab : size_t { members, help, technology, gifts, rank, tabCount };

    explicit CountryMyCountryView(Size size);

    void choose(Tab tab);
    std::string_view className() const override { return "CountryMyCountryView"; }

private:
    void showInfo();
    void refreshCountryHelpTip();

    Ui ui_;
    std::array<Ref<GuildPage>, tabCount> pages_;
};

} // namespace qv
