/*
 * Fills one row of the guild's member list from a record: job, rank, player and donations first,
 * then the marks of presence. Its captions come from the tip table by number, with the job added
 * to a base, so job 1 reads tip 3269.
 */
#include "client/guild/member_row.h"

#include "base/text.h"
#include "client/kit/icons/player_row.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

void showGuildMember(Ui& row, const GuildMember& member, std::optional<int64_t> state)
{
    row.setVisible("own", Value(member.uid).toText() == UID());
    row.setPicture("job", concat("country_new_ranking_", member.job, ".png"));
    row.setNumber("ttf_rank", member.rank);
    showPlayer(row, {.name = member.name,
                     .portrait = member.head,
                     .level = member.level,
                     .trophies = member.trophies,
                     .nation = member.nation});
    row.setText("ttf_job", getTipStr(3268 + member.job));
    row.setText("ttf_donated", formatText(getTipStr(3264), withThousands(member.donated)));
    row.setText("ttf_received", formatText(getTipStr(3265), withThousands(member.received)));

    // At most one of the two marks shows. Without a `state`, or with 0 and no `lastLogin`, both
    // stay hidden, since there is no time to tell.
    const bool isOnline = state && *state != 0, isAway = state && *state == 0 && member.lastLogin > 0;
    row.setVisible("online", isOnline);
    row.setVisible("ttf_seen", isAway);
    if (isOnline)
        row.setPicture("online", *state == 1 ? "country_new_icon_2.png" : "country_new_icon_1.png");
    if (isAway)
        row.setText("ttf_seen", formatText(getTipStr("lately_1000"), GlobalAgoTimeFormat(member.lastLogin)));
}

} // namespace qv
