/*
 * Lets residents take part in guild life whenever a player's call comes by: their guilds answer
 * his applications, and they apply to the guild he leads. No timer is used here; times are stored
 * and compared with the call's. Applications are answered first, and a player who leads no guild
 * gets no applicants.
 */
#include "server/guild/guild_life.h"

#include "server/chat/guild_chat.h"
#include "server/guild/guild.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr int64_t answerSeconds = 20;
/// Between two who ask to join, and how many wait at most.
constexpr int64_t applicantSeconds = 900;
constexpr size_t mostResidentsWaiting = 4;

void answerApplications(Call& call, Player& player)
{
    if (player["mySociatyID"].toInt() != 0 || player.secret("applied").empty())
        return;
    Value waiting = Value::list();
    const Value applied = player.secret("applied"); // whoever is admitted has none any more
    for (const Value& application : applied.items()) {
        // Too young to be answered, so it is kept for a later call.
        if (application["time"].toInt() + answerSeconds > call.now()) {
            waiting.push(application);
            continue;
        }
        Guild guild(call, application["sid"].toInt());
        const bool isAnswered = isResident(guild.leader()) && guild.hasApplicant(player.uid());
        if (!isAnswered || std::ssize(guild.members()) >= guild.mostMembers())
            continue;
        guild.takeApplicant(player.uid());
        GuildChat(call, guild).notice(GuildChat::joined, {player["name"]});
        guild.admit(player); // who fetches the chat with all the rest
        guild.tell(player, GuildNews::admitted);
        // admit has withdrawn all his applications, so those kept so far must not be written back
        // below.
        waiting = {};
        break;
    }
    player.setSecret("applied", waiting);
}

/// One who is in no guild, and strong enough for this one.
std::string findApplicant(Call& call, const Guild& guild)
{
    // The first who fits in the order of residentIds; being in no guild is what admit will require
    // of him.
    for (const std::string& uid : residentIds()) {
        const Value resident = call.glanceAt(uid);
        if (resident["mySociatyID"].toInt() == 0 && !guild.hasApplicant(uid) &&
            resident["trophy_num"].toInt() >= guild["minTrophyNum"].toInt())
            return uid;
    }
    return {};
}

void sendApplicant(Call& call, Player& player)
{
    if (!hasGuild(call, player))
        return;
    Guild guild(call, player["mySociatyID"].toInt());
    // At 0, a guild's first time, only the clock is set: at 1000 to 1020. The first applicant
    // comes with a call from then on, the next after 900 more seconds. The clock moves on even
    // when nobody is sent.
    const int64_t next = guild["nextApplicant"].toInt();
    if (guild.leader() != player.uid() || call.now() < next)
        return;
    // The first comes soon after the guild has got its leader.
    guild.set("nextApplicant", call.now() + (next == 0 ? answerSeconds : applicantSeconds));
    const bool hasRoom = std::ssize(guild.members()) < guild.mostMembers();
    if (next == 0 || !hasRoom || guild["applyType"] == 3 || guild["applyList"].size() >= mostResidentsWaiting)
        return;
    const std::string uid = findApplicant(call, guild);
    if (uid.empty())
        return;
    // With type 1 he is a member at once; room and his being free were checked above, so admit
    // does not refuse.
    if (guild["applyType"] == 1)
        guild.admit(call.player(uid));
    else
        guild.addApplicant(call.player(uid));
    guild.tell(player, guild["applyType"] == 1 ? GuildNews::members : GuildNews::applications);
}

} // namespace

void liveWithGuilds(Call& call, Player& player)
{
    if (isResident(player.uid()))
        return;
    answerApplications(call, player);
    sendApplicant(call, player);
}

} // namespace qv::server
