/*
 * Defines samples that open the guild's window on a given tab, or one of its technology dialogs,
 * directly. Each pairs a name with a function that opens the view.
 */
#include "app/samples/sample.h"
#include "client/guild/country_my_country_view.h"
#include "client/guild/pages/my_country_help.h"
#include "client/guild/pages/technology_item_view.h"
#include "client/guild/rpc_guild.h"
#include "client/kit/common_bg_view.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"

namespace qv
{

namespace
{

using Tab = CountryMyCountryView::Tab;

/// The guild's window with one of its tabs in front.
class GuildTab : public CommonBgView
{
public:
    explicit GuildTab(Tab tab)
        : CommonBgView({.layout = "country_new/Layer_Country_View",
                        .title = ConfigHelp::getTipStr(2554),
                        .purses = Purses::None})
    {
        // The tab view is made only in the reply, so it finds the guild's data in place; until
        // then this code adds nothing to the area.
        RpcCode::onCountryInfoHandle({this, [this, tab] {
                                          Node& area = ui.child("area");
                                          area.add(create<CountryMyCountryView>(area.size())).choose(tab);
                                      }});
    }
};

// These objects are built during static initialisation. Their functions hold the work that opens
// windows and reads tables, so none of it happens here, only when one is called.
const Sample help("guild_help", "full", [] { showWindow<GuildTab>(Tab::help); });
const Sample technology("guild_technology", "full", [] { showWindow<GuildTab>(Tab::technology); });
const Sample gifts("guild_gifts", "full", [] { showWindow<GuildTab>(Tab::gifts); });
const Sample ranking("guild_ranking", "full", [] { showWindow<GuildTab>(Tab::rank); });
const Sample young("guild_technology_young", "grown", [] { showWindow<GuildTab>(Tab::technology); });

// Looks the row up without a check of its own, so `id` has to be one the table has.
void openTechnology(int id) { showDialog<TechnologyItemView>(tableOf<SociatyTechnologyRow>().at(id)); }

const Sample growing("technology_growing", "full", [] { openTechnology(109); });
const Sample locked("technology_locked", "full", [] { openTechnology(108); });
const Sample levels("technology_levels",
                    [] { showDialog<TechnologyItemNoteLvView>(tableOf<SociatyTechnologyRow>().at(104)); });

} // namespace

} // namespace qv
