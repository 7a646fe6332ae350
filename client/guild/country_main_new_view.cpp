/*
 * Fills one area of the window from two slots: page_ for the start page or search results, and
 * myCountryView_ for the own guild. The constructor chooses the first content, then listens for
 * search results, joining and leaving. Joining builds the guild's view anew, while a search only
 * hides it, so that going back can show it again.
 */
#include "client/guild/country_main_new_view.h"

#include "client/city/city.h"
#include "client/guild/country_filter_view.h"
#include "client/guild/country_my_country_view.h"
#include "client/guild/country_repair_and_no_country_view.h"
#include "client/guild/rpc_guild.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/screen/node_tool.h"
#include "client/tables/config_help.h"

namespace qv
{

CountryMainNewView::CountryMainNewView(const GuildParams& params)
    : CommonBgView({.layout = "country_new/Layer_Country_View",
                    .title = ConfigHelp::getTipStr(2554),
                    .purses = Purses::None})
{
    removeFunc = [bid = params.bid] {
        if (bid && !tutorial().isInGuide())
            mapTools().alertMenuByBid(bid);
    };
    showFirst(params);

    GameEvent::addEventListener(GameEvent::COUNTRY_NEW_OPEN_FIND_VIEW,
                                {this, [this](const Event& event) { openFindView(event["dataList"]); }});
    onGuildJoined({this, &CountryMainNewView::initMyCountry});
    onGuildLeft({this, &CountryMainNewView::onClose});
}

/// Some who open it do not say in what state the player is.
void CountryMainNewView::showFirst(const GuildParams& params)
{
    const auto hall = ownPlayer().getCountryBuild();
    const bool isRuin = params.isRepair || (hall && !hall->isCountryOpened());
    // A ruin comes before membership. Without a hall, only params.isRepair can make it a ruin.
    if (isRuin || params.isNoCountry || !ownPlayer().isInSociaty())
        showPage(create<CountryRepairAndNoCuntryView>(ui.child("area").size(), isRuin));
    else
        RpcCode::onCountryInfoHandle({this, &CountryMainNewView::initMyCountry});
}

void CountryMainNewView::showPage(std::unique_ptr<Node> page)
{
    NodeTool::remove(page_);
    page_ = ui.child("area").add(std::move(page));
}

void CountryMainNewView::initMyCountry()
{
    // Both slots are emptied first, as this also runs on joining from the start page or from a
    // search.
    NodeTool::remove(page_);
    NodeTool::remove(myCountryView_);
    Node& area = ui.child("area");
    myCountryView_ = area.add(create<CountryMyCountryView>(area.size()));
}

void CountryMainNewView::openFindView(const Value& found)
{
    if (myCountryView_)
        myCountryView_->setVisible(false);
    showPage(create<CountryFilterView>(ui.child("area").size(), found));
}

void CountryMainNewView::onBackClickHandle()
{
    // Going back needs a page in front and a guild behind it. Who has no guild closes the window
    // even from search results.
    if (!page_ || !myCountryView_)
        return onClose();
    NodeTool::remove(page_);
    myCountryView_->setVisible(true);
}

} // namespace qv
