/*
 * Turns the record of a guild into the values that clients read. The views build on each other:
 * settings go into the summary, the summary into the card for any player, and the card into the
 * full view for a member. Rows of people join what the guild keeps of each with a glance at his
 * own record, so names and trophies are as current as those records. changesAfter() picks the
 * parts that a piece of news has made stale.
 */
#include "server/guild/guild_views.h"

#include "server/chat/guild_chat.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

// Clients get these numbers as they stand, so they must keep their values.
enum OnlineState { offline = 0, away = 1, online = 2 };

/// When he was last in the game.
int64_t lastSeen(const Call& call, const Value& record)
{
    // Residents do not log in; their time is worked out from the id and the present moment.
    const std::string uid = record["uid"].toText();
    return isResident(uid) ? residentLastSeen(uid, call.now()) : record["secret"]["seen"].toInt();
}

OnlineState stateOf(const Call& call, const Value& record)
{
    // Both limits are in seconds and inclusive: seen 660 seconds ago is online, 661 is away, 3600
    // is still away and 3601 is offline.
    constexpr int64_t here = 660, nearby = 3600;
    const int64_t since = call.now() - lastSeen(call, record);
    return since <= here ? online : since <= nearby ? away : offline;
}

// Some fields change their names on the way to the client: portrait becomes head, and trophy_num
// becomes trophyNum.
Value profileRow(const Value& record)
{
    return Value::map({{"uid", record["uid"].toInt()},
                       {"name", record["name"]},
                       {"head", record["portrait"]},
                       {"level", record["level"]},
                       {"nation_id", record["nation_id"]},
                       {"trophyNum", record["trophy_num"].toInt()}});
}

Value profileRows(const Call& call, const Value& kept)
{
    Value rows = Value::list();
    for (const Value& entry : kept.items()) {
        const Value record = call.glanceAt(entry["uid"].toText());
        // An entry whose player has no record is left out, so there can be fewer rows than the
        // memberNum of the summary.
        if (record.isNone())
            continue;
        Value row = profileRow(record);
        // What the guild keeps, such as the job, is laid over the profile and wins where names
        // agree. The uid is skipped so that it stays the number set by profileRow().
        for (const auto& [field, value] : entry.entries())
            if (field != "uid")
                row.set(field, value);
        row.set("last_login_time", lastSeen(call, record));
        rows.push(row);
    }
    return rows;
}

/// Only those who answer them see any.
Value applicationsFor(Call& call, const Guild& guild)
{
    // The highest job has the smallest number, and 0 means that the caller is no member. Without
    // the first test a stranger would pass as higher than an officer.
    const int job = guild.jobOf(call.me().uid());
    return job != 0 && job <= GuildJob::officer ? applicantRows(call, guild) : Value::list();
}

Value settingsOf(const Guild& guild)
{
    Value settings = Value::map();
    for (const char* field : {"sName", "sFlag", "sFlag1", "announcement"})
        settings.set(field, guild[field].toText());
    // Converted one by one, so that the client gets numbers here and text above, however the guild
    // stores them.
    for (const char* field : {"applyType", "minTrophyNum", "nameChangeNum"})
        settings.set(field, guild[field].toInt());
    settings.set("countryName", settings["sName"]); // so the client reads a change of it
    return settings;
}

} // namespace

Value memberStates(const Call& call, const Guild& guild)
{
    Value states = Value::map();
    // Keyed by uid; members without a record are missing here just as they are in the rows.
    for (const std::string& uid : guild.members())
        if (const Value record = call.glanceAt(uid); !record.isNone())
            states.set(uid, stateOf(call, record));
    return states;
}

Value memberRows(Call& call, const Guild& guild)
{
    const Value profiles = profileRows(call, guild["memberList"]);
    Value rows = Value::list();
    for (Value row : profiles.items()) {
        // Converted so that the client finds a number even in the row of a member for whom nothing
        // was counted yet.
        for (const char* count : {"donorPopulation", "doneePopulation"})
            row.set(count, row[count].toInt());
        rows.push(row);
    }
    return rows;
}

Value applicantRows(Call& call, const Guild& guild) { return profileRows(call, guild["applyList"]); }

int64_t trophiesOf(Call& call, const Guild& guild)
{
    // Added up from the players' records at each call, so there is no stored sum to keep in step
    // when trophies change or members go.
    int64_t sum = 0;
    for (const std::string& uid : guild.members())
        sum += call.glanceAt(uid)["trophy_num"].toInt();
    return sum;
}

int64_t rankOf(Call& call, const Guild& guild)
{
    // The rank is one more than the number of guilds with strictly more trophies, so equals share
    // a rank: sums of 500, 300, 300 and 100 give 1, 2, 2 and 4. Each call goes through the members
    // of all guilds, which is why lists use guildSummary().
    const int64_t own = trophiesOf(call, guild);
    int64_t rank = 1;
    for (const int64_t sid : allGuilds(call))
        rank += sid != guild.sid() && trophiesOf(call, Guild(call, sid)) > own ? 1 : 0;
    return rank;
}

Value guildSummary(Call& call, const Guild& guild)
{
    Value summary = settingsOf(guild);
    summary.set("sid", guild.sid());
    summary.set("memberNum", guild.members().size());
    summary.set("maxMemberNum", guild.mostMembers());
    summary.set("trophyNum", trophiesOf(call, guild));
    return summary;
}

Value guildCard(Call& call, const Guild& guild)
{
    Value card = guildSummary(call, guild);
    card.set("sociatyRanking", rankOf(call, guild));
    card.set("memberList", memberRows(call, guild));
    return card;
}

Value guildInfo(Call& call, const Guild& guild)
{
    // From here on parts depend on the caller: applications, gifts, donations and the time of
    // joining are his. The result must not be passed on to another member.
    Value info = guildCard(call, guild);
    info.set("applyList", applicationsFor(call, guild));
    info.set("sociatyMailTime", guild["sociatyMailTime"].toInt());
    info.set("sociatyMemberState", memberStates(call, guild));
    // A guild without any technology still sends an empty map, so the client meets the same type
    // each time.
    info.set("technology", guild["technology"].isMap() ? guild["technology"] : Value::map());
    info.set("sociaty_gift", call.me()["sociaty_gift"]);
    const GuildChat chat(call, guild);
    info.set("sociatyChat", chat.lines().isList() ? chat.lines() : Value::list());
    info.set("donateData", chat.sharesOf(call.me().uid()));
    info.set("join_sociaty_time", guild.member(call.me().uid())["joined"].toInt());
    return info;
}

Value guildBond(const Guild& guild)
{
    Value members = Value::list();
    // Needs no player records, so members without one are listed too. The uid stays text here,
    // unlike in the rows.
    for (const std::string& uid : guild.members())
        members.push(Value::map({{"uid", uid}, {"job", guild.jobOf(uid)}}));
    return Value::map({{"sid", guild.sid()}, {"memberList", members}});
}

Value guildSign(Call& call, const Player& player)
{
    // Checked before the guild is opened, since the number in the record is of use only while he
    // belongs to one.
    if (!hasGuild(call, player))
        return {};
    const int64_t sid = player["mySociatyID"].toInt();
    const Guild guild(call, sid);
    return Value::map(
        {{"sid", sid}, {"sName", guild["sName"]}, {"sFlag", guild["sFlag"]}, {"sFlag1", guild["sFlag1"]}});
}

Value changesAfter(Call& call, const Guild& guild, GuildNews news)
{
    switch (news) {
    case GuildNews::admitted:
        // Who has just been admitted knows nothing of the guild yet and gets the whole view.
        return Value::map({{"sociatyInfo", guildInfo(call, guild)}});
    case GuildNews::members:
        // One member more or less also moves the trophies, the rank, the applications and the
        // states, so they travel together.
        return Value::map({{"memberList", memberRows(call, guild)},
                           {"trophyNum", trophiesOf(call, guild)},
                           {"sociatyRanking", rankOf(call, guild)},
                           {"applyList", applicationsFor(call, guild)},
                           {"sociatyMemberState", memberStates(call, guild)}});
    case GuildNews::applications:
        return Value::map({{"applyList", applicationsFor(call, guild)}});
    case GuildNews::settings:
        return Value::map({{"baseInfo", Value::map({{"dataList", settingsOf(guild)}})}});
    case GuildNews::help:
        return Value::map({{"sociatyHelp", guild["help"].isList() ? guild["help"] : Value::list()}});
    case GuildNews::technology:
        return Value::map({{"technology", guild["technology"]}});
    case GuildNews::gifts:
        // An empty map tells the client that there is nothing to replace in its view of the guild.
        return Value::map();
    }
    return Value::map();
}

} // namespace qv::server
