// A guild as its members meet it: finding one, joining, what each sees of it, leaving.

#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "server/chat/guild_chat.h"
#include "server/guild/guild_life.h"
#include "server/guild/guild_refusals.h"
#include "server/guild/guild_views.h"
#include "server/people/names.h"

#include <algorithm>

namespace qv::server
{

namespace
{

using namespace RpcCode;

enum ApplyType { takesAnybody = 1, takesApplicants = 2, takesNobody = 3 };

constexpr size_t longestSearch = 20, mostFound = 50, mostApplicants = 50;
constexpr int64_t mostWantedMembers = 50, mostWantedTrophies = 100'000;

Value ownGuild(Call& call) { return done({{"sociatyInfo", guildInfo(call, Guild(call))}}); }

Value otherGuild(Call& call)
{
    const Guild guild(call, call["sid"].toInt());
    require(!guild.members().empty(), Refused::noSuchGuild);
    return guildCard(call, guild);
}

Value olderView(Call& call) { return hasGuild(call, call.me()) ? guildBond(Guild(call)) : Value::map(); }

/// After a notice, [kind, ...]. By then he may have left.
Value whatIsNew(Call& call)
{
    if (!hasGuild(call, call.me()))
        return Value::map();
    const int64_t kind = numberIn(call["data_type"][0], 1, static_cast<int>(GuildNews::technology));
    return changesAfter(call, Guild(call), static_cast<GuildNews>(kind));
}

// --- finding one -----------------------------------------------------------------------------------------

bool isJoinable(const Player& player, const Guild& guild)
{
    return guild["applyType"] != takesNobody && std::ssize(guild.members()) < guild.mostMembers() &&
           player["trophy_num"].toInt() >= guild["minTrophyNum"].toInt();
}

bool isCalled(const Guild& guild, const std::string& word)
{
    return isInName(guild["sName"].toText(), word) || word == std::to_string(guild.sid());
}

/// The strongest first. Whoever asks for nothing in particular sees what he can join.
Value findGuilds(Call& call)
{
    const auto wish = [&](const char* field, int64_t most, int64_t usual) {
        return call.data().has(field) ? call.number(field, 0, most) : usual;
    };
    const std::string word = call.data().has("sword") ? call.text("sword", longestSearch) : "";
    const int64_t members = wish("pnum", mostWantedMembers, 0);
    const int64_t trophies = wish("minTrophyNum", mostWantedTrophies, 0);
    const bool onlyJoinable = wish("onlyJoin", 1, 1) == 1;

    Value::Items found;
    for (const int64_t sid : allGuilds(call)) {
        const Guild guild(call, sid);
        if (!isCalled(guild, word) || (onlyJoinable && !isJoinable(call.me(), guild)))
            continue;
        const Value summary = guildSummary(call, guild);
        if (summary["memberNum"].toInt() >= members && summary["trophyNum"].toInt() >= trophies)
            found.push_back(summary);
    }
    std::ranges::stable_sort(found, std::greater(),
                             [](const Value& guild) { return guild["trophyNum"].toInt(); });
    found.resize(std::min(found.size(), mostFound));
    return done({{"sociatyList", Value::list(found)}});
}

// --- coming and going ------------------------------------------------------------------------------------

Value joinGuild(Call& call)
{
    Player& me = call.me();
    Guild guild(call, call["id"].toInt());
    require(me["mySociatyID"].toInt() == 0, Refused::alreadyInGuild);
    require(hasGuildHall(me), Refused::hallInRuins);
    require(!guild.members().empty(), Refused::noSuchGuild);
    require(guild["applyType"] != takesNobody, Refused::guildClosed);
    require(me["trophy_num"].toInt() >= guild["minTrophyNum"].toInt(), Refused::tooFewTrophies);
    require(std::ssize(guild.members()) < guild.mostMembers(), Refused::guildFull);
    if (guild["applyType"] != takesApplicants) {
        GuildChat(call, guild).notice(GuildChat::joined, {me["name"]}); // he reads it in the answer
        guild.admit(me);
        guild.tellOthers(GuildNews::members);
        return done({{"sociatyInfo", guildInfo(call, guild)}});
    }
    require(guild["applyList"].size() < mostApplicants, Refused::guildFull);
    if (!guild.hasApplicant(me.uid())) {
        guild.addApplicant(me);
        Value applied = me.secret("applied").isList() ? me.secret("applied") : Value::list();
        applied.push(Value::map({{"sid", guild.sid()}, {"time", call.now()}}));
        me.setSecret("applied", applied);
        guild.tellOthers(GuildNews::applications);
    }
    return done();
}

/// The leader only when nobody is left behind.
Value leaveGuild(Call& call)
{
    Guild guild(call);
    require(guild.jobOf(call.me().uid()) != GuildJob::leader || guild.members().size() == 1,
            Refused::leaderMustStay);
    guild.tellOthers(GuildNews::members);
    guild.dismiss(call.me());
    GuildChat chat(call, guild);
    chat.closeThoseOf(call.me().uid());
    chat.notice(GuildChat::left, {call.me()["name"]});
    return done();
}

// --- applications ----------------------------------------------------------------------------------------

Value membersOf(Call& call, const Guild& guild)
{
    return done({{"applyList", applicantRows(call, guild)},
                 {"memberList", memberRows(call, guild)},
                 {"sociatyMemberState", memberStates(call, guild)},
                 {"trophyNum", trophiesOf(call, guild)},
                 {"sociatyRanking", rankOf(call, guild)},
                 {"memberNum", guild.members().size()},
                 {"maxMemberNum", guild.mostMembers()}});
}

Value acceptApplicant(Call& call)
{
    Guild guild(call);
    requireJob(call, guild, GuildJob::officer);
    const std::string uid = call["uid"].toText();
    if (!guild.hasApplicant(uid)) // another leader was quicker
        return membersOf(call, guild);
    guild.takeApplicant(uid);
    Player& applicant = call.player(uid);
    GuildChat(call, guild).notice(GuildChat::accepted, {call.me()["name"], applicant["name"]});
    guild.admit(applicant); // who fetches the chat with all the rest
    guild.tell(applicant, GuildNews::admitted);
    guild.tellOthers(GuildNews::members);
    return membersOf(call, guild);
}

Value refuseApplicant(Call& call)
{
    Guild guild(call);
    requireJob(call, guild, GuildJob::officer);
    if (const std::string uid = call["uid"].toText(); guild.hasApplicant(uid)) {
        guild.takeApplicant(uid);
        guild.tellOthers(GuildNews::applications);
    }
    return membersOf(call, guild);
}

Value applicants(Call& call)
{
    const Guild guild(call);
    requireJob(call, guild, GuildJob::officer);
    return done({{"applyList", applicantRows(call, guild)}});
}

} // namespace

void addGuild(Handlers& handlers)
{
    handlers.catchUps.emplace_back(liveWithGuilds);
    handlers.commands.insert({
        {ACT_COUNTRY_INFO_CODE, ownGuild},
        {ACT_OTHER_COUNTRY_INFO_CODE, otherGuild},
        {ACT_SOCIATY_INFO_CODE, olderView},
        {ACT_SOCKET_RETURN_CODE, whatIsNew},
        {ACT_COUNTRY_FIND_CODE, findGuilds},
        {ACT_APPLY_JOIN_COUNTRY_CODE, joinGuild},
        {ACT_EXIT_COUNTRY_CODE, leaveGuild},
        {ACT_GET_COUNTRY_APPLY_CODE, applicants},
        {ACT_ACCEPT_JOIN_COUNTRY_CODE, acceptApplicant},
        {ACT_REFUSE_JOIN_COUNTRY_CODE, refuseApplicant},
    });
}

} // namespace qv::server
