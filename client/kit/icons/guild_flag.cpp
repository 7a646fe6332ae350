/*
 * Puts the shield and the emblem of a guild's flag on a piece of a layout, with a known picture in
 * place of each name that the rules do not recognise.
 */
#include "client/kit/icons/guild_flag.h"

#include "base/text.h"
#include "client/rules/guild.h"

namespace qv
{

void showGuildFlag(Ui& ui, std::string_view flag, std::string_view emblem, std::string_view shield)
{
    using namespace GuildFlag;
    // The qualified names are needed because the parameters hide the functions `shield` and
    // `emblem`.
    ui.setPicture(concat(flag, "/shield"),
                  concat(isShield(shield) ? std::string(shield) : GuildFlag::shield(0), ".png"));
    ui.setPicture(concat(flag, "/emblem"),
                  concat(isEmblem(emblem) ? std::string(emblem) : GuildFlag::emblem(0), ".png"));
}

} // namespace qv
