#include "client/guild/country_check_other_country_view.h"

#include "client/guild/joining.h"
#include "client/guild/member_row.h"
#include "client/kit/icons/guild_flag.h"
#include "client/runtime/session/globals.h"
#include "client/social/social.h"

namespace qv
{

CountryCheckOtherCountryView::CountryCheckOtherCountryView(const Value& info)
    : Dialog("country_new/Layer_Country_Other_Country_View", {.dim = 0.6f})
{
    const GuildRecord guild = GuildRecord::of(info);
    showGuildFlag(ui, "flag", guild.emblem, guild.shield);
    ui.setTyped("ttf_name", guild.name);
    ui.setText("ttf_id", concat("ID:", guild.sid));
    ui.setNumber("ttf_trophy", guild.trophies);
    ui.setText("ttf_members", guild.membersText());
    ui.setTyped("ttf_notice", guild.notice);
    showGuildRules(ui, guild);
    offerToJoin(ui, guild, {this, &CountryCheckOtherCountryView::onClose});
    members_.show(guildMembers(info["memberList"]));
}

void CountryCheckOtherCountryView::fillRow(Ui& row, const GuildMember& member)
{
    showGuildMember(row, member);
    const std::string uid = std::to_string(member.uid);
    row.onTap("row", [uid, name = member.name, head = NodeRef(row.child("head"))] {
        if (uid != UID())
            PlayerActions({.uid = uid, .name = name}).look().visit().befriend().showAt(head);
    });
}

} // namespace qv
