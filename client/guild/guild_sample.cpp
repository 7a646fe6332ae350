#include "app/samples/sample.h"
#include "client/guild/country_check_other_country_view.h"
#include "client/guild/country_choose_head.h"
#include "client/guild/country_create_view.h"
#include "client/guild/country_find_filter_view.h"
#include "client/guild/country_send_mail.h"
#include "client/guild/rpc_guild.h"
#include "client/kit/ways/social_ways.h"
#include "client/player/game_user.h"

namespace qv
{

namespace
{

void openGuild() { GlobalReserchCountryInfo({.etype = GuildParams::ownGuild}); }

const Sample lead("guild_leader", "full", openGuild);
const Sample member("guild_member", "grown", openGuild);
const Sample ruin("guild_ruin", "new", openGuild);
const Sample noGuild("guild_none", "new", [] {
    ownPlayer().getCountryBuild()->setCountryOpened();
    openGuild();
});
const Sample search("guild_search", [] {
    openGuild();
    RpcCode::showGuildSearch();
});
const Sample searchToJoin("guild_search_to_join", "new", [] {
    openGuild();
    RpcCode::showGuildSearch();
});
const Sample filter("guild_search_filter", [] {
    showDialog<CountryFindFilterView>(RpcCode::GuildSearch{}, Callback<const RpcCode::GuildSearch&>());
});
const Sample found("guild_founding", [] { showDialog<CountryCreateView>(); });
const Sample settings("guild_settings", [] {
    showDialog<CountryCreateView>(GuildRecord{.name = "Wardens of the Western Wood",
                                              .emblem = "country_head3",
                                              .shield = "head_bg7",
                                              .notice = "Give before you ask. Battles at eight.",
                                              .applyType = 3,
                                              .minTrophies = 1750});
});
const Sample flag("guild_flag", [] {
    showDialog<CountryChooseHead>("country_head1", "head_bg6",
                                  Callback<const std::string&, const std::string&>());
});
const Sample mail("guild_mail", [] { showDialog<CountrySendMail>(); });
const Sample card("guild_card", [] { GlobalCheckCountryView(104); });
const Sample cardToJoin("guild_card_to_join", "new", [] { GlobalCheckCountryView(102); });

} // namespace

} // namespace qv
