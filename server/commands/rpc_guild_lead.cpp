// Founding a guild and leading it.

#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/codec/socket_ids.h"
#include "client/rules/guild.h"
#include "client/rules/profile.h"
#include "server/accounts.h"
#include "server/chat/guild_chat.h"
#include "server/guild/guild_refusals.h"
#include "server/guild/guild_views.h"
#include "server/people/mailbox.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

using namespace RpcCode;

constexpr int64_t firstFoundedSid = 1001;

Value repairHall(Call& call)
{
    for (Building& hall : call.me().buildings("sociaty")) {
        require(hall["action"]["locked"].toInt() == 1);
        call.me().pay("coin", guildHallPrice(hall.row()));
        hall.setAction("locked", 0);
    }
    return done();
}

// --- what it shows, and whom it takes --------------------------------------------------------------------

void takeName(Call& call, Guild& guild)
{
    const std::string name(call["name"].textView());
    require(isName(name), Refused::badName);
    for (const int64_t sid : allGuilds(call))
        require(sid == guild.sid() || Guild(call, sid)["sName"] != name, Refused::guildNameTaken);
    guild.set("sName", name);
}

void takeSettings(Call& call, Guild& guild)
{
    const std::string flag = call.text("flag", 20), shield = call.text("flag1", 20);
    require(GuildFlag::isEmblem(flag) && GuildFlag::isShield(shield));
    guild.set("sFlag", flag);
    guild.set("sFlag1", shield);
    guild.set("applyType", call.number("applyType", 1, 3));
    guild.set("minTrophyNum", call.number("minTrophyNum", 0, mostGuildTrophies));
    guild.set("announcement", call.text("announcement", longestGuildNotice));
}

Value foundGuild(Call& call)
{
    Player& me = call.me();
    require(me["mySociatyID"].toInt() == 0, Refused::alreadyInGuild);
    require(hasGuildHall(me), Refused::hallInRuins);
    me.pay("coin", guildPrice);

    Value& founded = call.shared("guilds");
    const int64_t sid = firstFoundedSid + static_cast<int64_t>(founded.size());
    founded.push(sid);
    call.shared(concat("guild ", sid)) = Value::map({{"sid", sid}});
    Guild guild(call, sid);
    takeName(call, guild);
    takeSettings(call, guild);
    guild.admit(me, GuildJob::leader);
    return done({{"sociatyInfo", guildInfo(call, guild)}});
}

Value changeSettings(Call& call)
{
    Guild guild(call);
    requireJob(call, guild, GuildJob::deputy);
    takeSettings(call, guild);
    GuildChat(call, guild).notice(GuildChat::newSettings, {call.me()["name"]});
    guild.tellOthers(GuildNews::settings);
    return done();
}

/// The first new name is free, as it is for players.
Value renameGuild(Call& call)
{
    Guild guild(call);
    requireJob(call, guild, GuildJob::deputy);
    if (call["name"] != guild["sName"]) {
        const int64_t renames = guild["nameChangeNum"].toInt();
        takeName(call, guild);
        call.me().pay("credits", renamePrice(renames));
        guild.set("nameChangeNum", renames + 1);
        GuildChat(call, guild).notice(GuildChat::newName, {guild["sName"]});
        guild.tellOthers(GuildNews::settings);
    }
    return done({{"nameChangeNum", guild["nameChangeNum"].toInt()}});
}

// --- its members -----------------------------------------------------------------------------------------

/// The job of the member whom the command is about.
int jobOfTarget(Call& call, const Guild& guild)
{
    const std::string uid = call["uid"].toText();
    const int job = guild.jobOf(uid);
    require(job != 0 && uid != call.me().uid(), Refused::noSuchMember);
    return job;
}

Value membersNow(Call& call, Guild& guild)
{
    guild.tellOthers(GuildNews::members);
    return done({{"memberList", memberRows(call, guild)},
                 {"trophyNum", trophiesOf(call, guild)},
                 {"sociatyRanking", rankOf(call, guild)}});
}

/// There is one leader: who makes another one becomes his deputy.
Value setJob(Call& call)
{
    Guild guild(call);
    const std::string uid = call["uid"].toText();
    const int own = guild.jobOf(call.me().uid()), his = jobOfTarget(call, guild);
    const int job = static_cast<int>(call.number("jobID", GuildJob::leader, GuildJob::member));
    require(own == GuildJob::leader ||
                (own == GuildJob::deputy && his > GuildJob::deputy && job > GuildJob::deputy),
            Refused::lacksJob);
    if (job == GuildJob::leader)
        guild.setMember(call.me().uid(), "job", GuildJob::deputy);
    guild.setMember(uid, "job", job);
    const Value name = call.glanceAt(uid)["name"];
    if (job == GuildJob::leader)
        GuildChat(call, guild).notice(GuildChat::newLeader, {call.me()["name"], name});
    else if (job != his)
        GuildChat(call, guild)
            .notice(job < his ? GuildChat::promoted : GuildChat::demoted, {name, Value::map({{"d", job}})});
    return membersNow(call, guild);
}

Value kickOut(Call& call)
{
    Guild guild(call);
    requireJob(call, guild, GuildJob::deputy);
    require(guild.jobOf(call.me().uid()) < jobOfTarget(call, guild), Refused::lacksJob);
    Player& gone = call.player(call["uid"].toText());
    guild.dismiss(gone);
    GuildChat chat(call, guild);
    chat.closeThoseOf(gone.uid());
    chat.notice(GuildChat::sentAway, {call.me()["name"], gone["name"]});
    call.push(gone, PushId::kickedOut, Value::map());
    return membersNow(call, guild);
}

/// Into the mailbox of each.
Value writeToMembers(Call& call)
{
    constexpr int64_t secondsBetween = 3600;
    Guild guild(call);
    requireJob(call, guild, GuildJob::deputy);
    const std::string text = call.text("content", longestGuildNotice);
    require(!text.empty());
    require(call.now() > guild["sociatyMailTime"].toInt(), Refused::mailTooSoon);
    guild.set("sociatyMailTime", call.now() + secondsBetween);

    const Value letter =
        Value::map({{"title", guild["sName"]}, {"content", text}, {"content_from", call.me()["name"]}});
    for (const std::string& uid : guild.members())
        if (!isResident(uid))
            sendLetter(call, call.player(uid), letter);
    return done({{"sociatyMailTime", guild["sociatyMailTime"]}});
}

} // namespace

void addGuildLead(Handlers& handlers)
{
    handlers.commands.insert({
        {ACT_COUNTRY_REPAIR_CODE, repairHall},
        {ACT_SOCIATY_CREATE_CODE, foundGuild},
        {ACT_ANNOUNCE_COUNTRY_CODE, changeSettings},
        {ACT_CHANGE_COUNTRY_NAME_BATTLE, renameGuild},
        {ACT_SET_POSITION_COUNTRY_CODE, setJob},
        {ACT_KICK_OUT_COUNTRY_CODE, kickOut},
        {ACT_SEND_COUNTRY_MESSAGE_CODE, writeToMembers},
    });
}

} // namespace qv::server
