#include "client/kit/icons/player_row.h"

#include "client/kit/icons/player_head.h"
#include "client/runtime/builders/icons.h"

namespace qv
{

PlayerLine PlayerLine::of(const Value& record)
{
    return {.uid = record["uid"].toText(),
            .name = record["name"].toText(),
            .portrait = record["portrait"].toText(),
            .level = checkint(record["level"]),
            .trophies = checkint(record["trophy_num"]),
            .nation = static_cast<int>(checkint(record["nation_id"])),
            .guildId = checkint(record["sid"]),
            .guildName = record["sociatyName"].toText()};
}

void showPlayer(Ui& row, const PlayerLine& player)
{
    setNationNodeIcon(row.child("nation"), player.nation);
    row.put("head", create<PlayerHead>(player.portrait), 8);
    row.setNumber("ttf_level", player.level);
    row.setTyped("ttf_name", player.name);
    row.setNumber("ttf_trophy", player.trophies);
    row.setTyped("ttf_guild", player.guildName);
}

} // namespace qv
