#pragma once

#include "client/kit/common_bg_view.h"
#include "client/runtime/navigation/screens.h"

namespace qv
{

/// The guild's window. It shows one page: the own guild, or the ways into one.
class CountryMainNewView : public CommonBgView
{
public:
    explicit CountryMainNewView(const GuildParams& params);

private:
    void showOwnGuild();
    void initMyCountry();
    Node& area() { return ui.child("area"); }

    NodeRef myCountryView_;
};

} // namespace qv
