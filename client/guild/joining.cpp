/*
 * Sets up the join button for a given guild and sends the request when it is tapped. Members of a
 * guild do not see the button.
 */
#include "client/guild/joining.h"

#include "client/player/game_user.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"

namespace qv
{

void offerToJoin(Ui& ui, const GuildRecord& guild, const RpcCode::Reply& done)
{
    Node& button = ui.child("btn_join");
    const bool hasLimit = guild.minTrophies > 0;
    button.setVisible(!ownPlayer().isInSociaty());
    ui.child("btn_join/ttf").setPosition(button.width() / 2, button.height() * (hasLimit ? 0.66f : 0.52f));
    ui.setVisible("btn_join/need", hasLimit);
    ui.setNumber("btn_join/need/ttf_need", guild.minTrophies);
    // Copies sid and limit, as guild may be gone by the time of the tap. The trophies are read
    // then; exactly the limit is enough.
    ui.onTap("btn_join", [sid = guild.sid, least = guild.minTrophies, done] {
        if (ownPlayer().getTropyNum() < least)
            TipLayer::play(ConfigHelp::getTipStr("state_1076"));
        else
            RpcCode::onCountryJoinHandle(sid, done);
    });
}

} // namespace qv
