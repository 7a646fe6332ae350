/*
 * Lets a player choose his name, signature and portrait, and shows the page that others see of
 * him. Both ways to a new name go through the same check and differ in what they cost and how
 * often they are open. The page is put together from named fields of the player's record, with his
 * guild and some totals added, so a new field of the record stays private until it is listed here.
 */
#include "client/channel/codec/command_codes.h"
#include "client/rules/profile.h"
#include "client/tables/current.h"
#include "client/tables/rows/head_row.h"
#include "server/accounts.h"
#include "server/guild/guild_views.h"

#include <algorithm>

namespace qv::server
{

namespace
{

void takeName(Call& call)
{
    const std::string name(call["name"].textView());
    require(isName(name), Refused::badName);
    // Compares with the name of each other player, so the work grows with their number. His own
    // record is passed over, as his present name is no hindrance.
    for (const std::string& uid : call.everybody())
        require(uid == call.me().uid() || call.glanceAt(uid)["name"] != name, Refused::nameTaken);
    call.me().set("name", name);
}

Value setFirstName(Call& call)
{
    // The free name is given once: `is_name` is set below and closes this command.
    require(call.me()["is_name"].toInt() == 0);
    takeName(call);
    call.me().set("is_name", 1);
    return done({{"name", call.me()["name"]}});
}

Value changeName(Call& call)
{
    Player& me = call.me();
    if (call["name"] != me["name"]) { // the dialog opens with the old name, and that costs nothing
        // The price depends on the renames made before this one. In the test the first costs
        // nothing and the second 80 diamonds.
        const int64_t renames = me["name_change_num"].toInt();
        takeName(call);
        me.pay("credits", renamePrice(renames));
        me.set("name_change_num", renames + 1);
    }
    return done({{"name", me["name"]}, {"name_change_num", me["name_change_num"].toInt()}});
}

Value changeSignature(Call& call)
{
    call.me().set("signature", call.text("signature", longestSignature));
    return done({{"signature", call["signature"]}});
}

Value changePortrait(Call& call)
{
    // The text must equal the name of an open row, so neither a made-up name nor a locked portrait
    // gets into his record.
    const auto isChosen = [&](const HeadRow& row) { return row.isOpen && call["portrait"] == row.name; };
    require(std::any_of(tableOf<HeadRow>().begin(), tableOf<HeadRow>().end(), isChosen));
    call.me().set("portrait", call["portrait"]);
    return done();
}

Value playerInfo(Call& call)
{
    const Player& player = call.player(call["uid"].toText());
    Value page = Value::map();
    for (const char* field : {"uid", "name", "portrait", "level", "exp", "nation_id", "signature", "heroes",
                              "defence_army", "defence_building"})
        page.set(field, player[field]);
    // Only a player in a guild gets this field, with his job there added to it.
    if (Value guild = guildSign(call, player); guild.isMap()) {
        guild.set("job", Guild(call, guild["sid"].toInt()).jobOf(player.uid()));
        page.set("mySociaty", guild);
    }
    for (const char* count : {"name_change_num", "trophy_num", "win_attack_num", "win_defense_num"})
        page.set(count, player[count].toInt());
    // The stored record may lag behind: with 300 stored and 320 now, the page shows 320.
    page.set("max_trophy_num", std::max(player["max_trophy_num"].toInt(), player["trophy_num"].toInt()));
    page.set("hero_trophy", player["player_slave"]["hero_trophy"]);
    page.set("soldierInfo", player["soldier_level"]);

    int64_t stars = 0;
    // Each stage holds its number of stars, and the page shows their sum.
    for (const Value::Entry& stage : player["training"]["stage_info"].entries())
        stars += stage.value.toInt();
    page.set("training", stars);
    return page;
}

} // namespace

void addProfile(Handlers& handlers)
{
    handlers.commands.insert({
        {ACT_SET_NAME_BATTLE, setFirstName},
        {ACT_CHANGE_NAME_BATTLE, changeName},
        {ACT_CHANGE_SIGN_BATTLE, changeSignature},
        {ACT_CHANGE_HEAD_BATTLE, changePortrait},
        {ACT_CHANGE_HEAD_ICON_CODE, changePortrait},
        {ACT_PLAYERINFO_CODE, playerInfo},
    });
}

} // namespace qv::server
