#pragma once

#include "client/kit/ui.h"
#include "client/runtime/events/callback.h"
#include "client/runtime/screen/layout.h"

namespace qv
{

/// Calls back whenever the record or the members of the own guild have changed in CountryNewNeedModel.
void onGuildChange(const Callback<>& changed);
/// Calls back when he becomes a member of a guild, whichever way, and when he is one no more. What is open
/// for the one shall not stay open for the other.
void onGuildJoined(const Callback<>& joined);
void onGuildLeft(const Callback<>& left);

/// What one tab of the my-guild screen shows. It is made when its tab is first chosen, and lives as long as
/// the screen; its listeners and timers end with it. A subclass fills `ui`, hears the events of
/// CountryNewNeedModel itself, and gets a line in the table of country_my_country_view.cpp.
class GuildPage : public Node
{
public:
    /// `area`: the room that the screen has for it; the layout is laid out to fill it.
    GuildPage(std::string_view layout, Size area)
    {
        setSize(area);
        ui = Layout::loadLayer(layout, area);
        ui.addTo(*this);
    }

    /// Each time that it comes to the front, also the first: fetch here what may be old or missing.
    virtual void onShown() {}

    Callback<> leadToGifts; // to the tab that has them

    std::string_view className() const override { return classNameOf(*this); }

protected:
    Ui ui;
};

} // namespace qv
