/*
 * Reads and changes the shared document of a guild. A Guild holds references to the call and to
 * that document, so it must not outlive the call. Membership stands in two places, memberList and
 * the player's mySociatyID, which admit and dismiss change together. An unknown guild or a
 * requirement that is not met ends in a refusal; hasGuild is the way to ask without one.
 */
#include "server/guild/guild.h"

#include "base/text.h"
#include "client/channel/codec/socket_ids.h"
#include "client/rules/guild.h"
#include "server/guild/guild_refusals.h"
#include "server/guild/resident_guilds.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

Value without(const Value& rows, const std::string& uid)
{
    Value others = Value::list();
    for (const Value& row : rows.items())
        if (row["uid"].toText() != uid)
            others.push(row);
    return others;
}

/// Nothing when there is none.
Value& lookUp(Call& call, int64_t sid)
{
    Value& document = call.shared(concat("guild ", sid));
    // Guilds of residents are made when first asked for; as this is a reference, the new one is
    // stored in the call's shared document.
    if (document.isNone())
        document = makeResidentGuild(sid);
    return document;
}

Value& documentOf(Call& call, int64_t sid)
{
    Value& document = lookUp(call, sid);
    require(document.isMap(), Refused::noSuchGuild);
    return document;
}

/// Who has found a guild is not taken into another one later.
void withdrawApplications(Call& call, Player& player)
{
    const Value applied = player.secret("applied");
    if (applied.empty())
        return;
    // lookUp instead of Guild, so that a guild that is gone does not refuse his admission to
    // another.
    for (const Value& application : applied.items())
        if (Value& guild = lookUp(call, application["sid"].toInt()); guild.isMap())
            guild.set("applyList", without(guild["applyList"], player.uid()));
    player.setSecret("applied", {});
}

int64_t ownSid(Call& call)
{
    const int64_t sid = call.me()["mySociatyID"].toInt();
    require(sid != 0, Refused::inNoGuild);
    return sid;
}

} // namespace

Guild::Guild(Call& call, int64_t sid) : call_(call), sid_(sid), document_(documentOf(call, sid)) {}

Guild::Guild(Call& call) : Guild(call, ownSid(call)) {}

std::vector<std::string> Guild::members() const
{
    std::vector<std::string> uids;
    for (const Value& member : document_["memberList"].items())
        uids.push_back(member["uid"].toText());
    return uids;
}

std::string Guild::leader() const
{
    for (const Value& member : document_["memberList"].items())
        if (member["job"] == GuildJob::leader)
            return member["uid"].toText();
    return {};
}

int64_t Guild::mostMembers() const
{
    const int64_t own = document_["maxMemberNum"].toInt(); // only where a test has made it small
    return own > 0 ? own : mostGuildMembers(document_["technology"][moreMembersTechnology]["level"].toInt());
}

const Value& Guild::member(const std::string& uid) const
{
    // A static empty value lets the answer be a reference even for strangers. The reference to a
    // row is good only until memberList is set again.
    static const Value nobody{};
    const Value::Items& rows = document_["memberList"].items();
    const auto row = std::ranges::find(rows, uid, [](const Value& member) { return member["uid"].toText(); });
    return row == rows.end() ? nobody : *row;
}

void Guild::setMember(const std::string& uid, const std::string& field, const Value& value)
{
    Value rows = Value::list();
    for (Value member : document_["memberList"].items()) {
        if (member["uid"].toText() == uid)
            member.set(field, value);
        rows.push(member);
    }
    set("memberList", rows);
}

void Guild::admit(Player& player, int job)
{
    set("applyList", without(document_["applyList"], player.uid()));
    // Both checks come before the member's row is written, so a refusal leaves memberList and
    // mySociatyID as they were.
    require(player["mySociatyID"].toInt() == 0, Refused::inOtherGuild);
    require(std::ssize(members()) < mostMembers(), Refused::guildFull);
    Value rows = document_["memberList"];
    if (!rows.isList())
        rows = Value::list();
    rows.push(Value::map({{"uid", player.uid()}, {"job", job}, {"joined", call_.now()}}));
    set("memberList", rows);
    player.set("mySociatyID", sid_);
    // Clears his applications at other guilds too, and his own note of them, on which
    // answerApplications relies.
    withdrawApplications(call_, player);
}

void Guild::dismiss(Player& player)
{
    set("memberList", without(document_["memberList"], player.uid()));
    player.set("mySociatyID", 0);
}

void Guild::addApplicant(Player& player)
{
    // A second request keeps the time of the first. Only the guild's side is written here, not the
    // applied note that answerApplications reads.
    if (hasApplicant(player.uid()))
        return;
    Value rows = document_["applyList"].isList() ? document_["applyList"] : Value::list();
    rows.push(Value::map({{"uid", player.uid()}, {"time", call_.now()}}));
    set("applyList", rows);
}

bool Guild::hasApplicant(const std::string& uid) const
{
    // The list gets shorter only if he was in it.
    return without(document_["applyList"], uid).size() < document_["applyList"].size();
}

void Guild::takeApplicant(const std::string& uid)
{
    require(hasApplicant(uid), Refused::noSuchPlayer);
    set("applyList", without(document_["applyList"], uid));
}

void Guild::tell(const Player& player, GuildNews news)
{
    call_.push(player, PushId::guildNotice, Value::list({news}));
}

void Guild::tellOthers(GuildNews news)
{
    for (const std::string& uid : members())
        if (uid != call_.me().uid() && !isResident(uid)) // those have no client
            tell(call_.player(uid), news);
}

void Guild::showPresence(const Player& player)
{
    constexpr int inGame = 2;
    for (const std::string& uid : members())
        if (uid != player.uid() && !isResident(uid))
            call_.push(call_.player(uid), PushId::guildMemberState, Value::list({player.uid(), inGame}));
}

bool hasGuild(Call& call, const Player& player)
{
    const int64_t sid = player["mySociatyID"].toInt();
    // 0 stands for no guild and must not be looked up.
    return sid != 0 && lookUp(call, sid).isMap();
}

std::vector<int64_t> allGuilds(Call& call)
{
    std::vector<int64_t> sids = residentGuilds();
    for (const Value& sid : call.shared("guilds").items())
        sids.push_back(sid.toInt());
    // Guild refuses an unknown sid, so each one listed must have a document. Guilds without
    // members are dropped from the answer alone, not deleted.
    std::erase_if(sids, [&](int64_t sid) { return Guild(call, sid).members().empty(); });
    return sids;
}

void requireJob(Call& call, const Guild& guild, int job)
{
    // Strangers have job 0, which would pass as more than a leader's 1, so it is ruled out first.
    // For deputy, 2, jobs 1 and 2 pass while 3 and 4 are refused.
    const int own = guild.jobOf(call.me().uid());
    require(own != 0 && own <= job, Refused::lacksJob);
}

bool hasGuildHall(Player& player)
{
    return std::ranges::any_of(player.buildings("sociaty"),
                               [](const Building& hall) { return hall["action"]["locked"].toInt() == 0; });
}

} // namespace qv::server
