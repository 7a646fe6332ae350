#pragma once

#include "client/kit/common_bg_view.h"
#include "client/runtime/navigation/screens.h"

namespace qv
{

/// The guild's window. It shows one page: the own guild, guilds that a search has found, or the ways into
/// one.
class CountryMainNewView : public CommonBgView
{
public:
    explicit CountryMainNewView(const GuildParams& params);

    /// Back from a search, a member finds his guild as he left it.
    void onBackClickHandle() override;

private:
    void showFirst(const GuildParams& params);
    void initMyCountry();
    void openFindView(const Value& found);
    /// In place of all others.
    void showPage(std::unique_ptr<Node> page);

    NodeRef page_;
    NodeRef myCountryView_; // hidden below a search
};

} // namespace qv
