#include "client/guild/country_main_new_view.h"

#include "client/city/city.h"
#include "client/guild/country_my_country_view.h"
#include "client/guild/rpc_guild.h"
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
    onUpdateLiuHai();
    removeFunc = [bid = params.bid] {
        if (bid && !tutorial().isInGuide())
            mapTools().alertMenuByBid(bid);
    };
    showOwnGuild();

    using namespace GameEvent;
    for (const std::string_view over : {COUNTRY_NEW_EXIT_COUNTRY, EVENT_KICKED_OUT_OF_THE_COUNTRY})
        addEventListener(over, {this, [this] { onClose(); }});
}

void CountryMainNewView::showOwnGuild()
{
    RpcCode::onCountryInfoHandle({this, &CountryMainNewView::initMyCountry});
}

void CountryMainNewView::initMyCountry()
{
    NodeTool::remove(myCountryView_);
    myCountryView_ = area().add(create<CountryMyCountryView>(area().size()));
}

} // namespace qv
