/*
 * Registers samples that open the guild's windows and dialogs, each with a name and a function to
 * run. Some go through the same entry as the game, others build a dialog directly from values
 * written here. largeGuild() supplies the extreme case, to show whether the layout holds long
 * names, large numbers and many rows.
 */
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

/// As full, and with names as long, as a guild can be.
Value largeGuild()
{
    // Sixty rows with uids 2001 to 2060. Wide Latin names alternate with Arabic ones, which run
    // from right to left. The first four rows take the jobs 1 to 4, the rest are plain members.
    // Trophies fall from 99,999 to 99,940, so sorting by trophies keeps this order.
    Value members = Value::list();
    for (int i = 0; i < 60; ++i)
        members.push(Value::map({{"uid", 2001 + i},
                                 {"name", i % 2 ? "WWWWWWWWWWWWWWWWWWWW" : "الفارس المغوار العظيم"},
                                 {"head", concat("head", i % 20)},
                                 {"level", 80},
                                 {"nation_id", i % 3},
                                 {"job", i < 4 ? i + 1 : 4},
                                 {"trophyNum", 99'999 - i},
                                 {"donorPopulation", 12'345},
                                 {"doneePopulation", 54'321}}));
    // The keys are those that GuildRecord::of() and guildMembers() read; a key renamed there must
    // be renamed here too. memberNum has to agree with the loop above.
    return Value::map({{"sid", 1999},
                       {"sName", "WWWWWWWWWWWWWWWWWWWW"},
                       {"sFlag", "country_head14"},
                       {"sFlag1", "head_bg9"},
                       {"announcement", "WWWWWWWWWW WWWWWWWWWW WWWWWWWWWW WWWWWWWWWW WWWWWW"},
                       {"applyType", 2},
                       {"minTrophyNum", 100'000},
                       {"trophyNum", 5'999'999},
                       {"sociatyRanking", 1999},
                       {"memberNum", 60},
                       {"maxMemberNum", 60},
                       {"memberList", members}});
}

// The samples below share this call; what the window then shows depends on the player's state.
void openGuild() { GlobalReserchCountryInfo({.etype = GuildParams::ownGuild}); }

const Sample lead("guild_leader", "full", openGuild);
const Sample member("guild_member", "grown", openGuild);
const Sample ruin("guild_ruin", "new", openGuild);
// Opens the hall before the window is made, because showFirst() looks at it only once. Without
// this step the ruin would be shown, as in the sample above.
const Sample noGuild("guild_none", "new", [] {
    ownPlayer().getCountryBuild()->setCountryOpened();
    openGuild();
});
// The guild's window comes first, so that the search opens over it.
const Sample search("guild_search", [] {
    openGuild();
    RpcCode::showGuildSearch();
});
const Sample searchToJoin("guild_search_to_join", "new", [] {
    openGuild();
    RpcCode::showGuildSearch();
});
// A default search and an empty callback are enough to show the dialog; nothing here follows its
// answer.
const Sample filter("guild_search_filter", [] {
    showDialog<CountryFindFilterView>(RpcCode::GuildSearch{}, Callback<const RpcCode::GuildSearch&>());
});
const Sample found("guild_founding", [] { showDialog<CountryCreateView>(); });
// The same dialog as for founding, but given a record, as it is when a leader edits the guild. The
// fields not named keep their defaults, so sid is 0.
const Sample settings("guild_settings", [] {
    showDialog<CountryCreateView>(GuildRecord{.name = "Wardens of the West",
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
// Hands over a finished record, where the other two cards pass just a number.
const Sample cardOfMany("guild_card_large", "new",
                        [] { showDialog<CountryCheckOtherCountryView>(largeGuild()); });
const Sample cardToJoin("guild_card_to_join", "new", [] { GlobalCheckCountryView(102); });

} // namespace

} // namespace qv
