/*
 * Turns the server's values into plain records and the texts shown for them. GuildRecord::of()
 * reads a single guild, and guildMembers() reads, sorts and ranks its members. Both copy what they
 * need, so the results do not depend on later changes to the models.
 */
#include "client/guild/guild_record.h"

#include "base/text.h"
#include "client/rules/figure.h"
#include "client/tables/config_help.h"

#include <algorithm>

namespace qv
{

GuildRecord GuildRecord::of(const Value& info)
{
    // applyType is held within 1 to 3, since applyText() computes a tip number from it: 0 becomes
    // 1, and 7 becomes 3.
    GuildRecord guild{.sid = checkint(info["sid"]),
                      .name = info["sName"].toText(),
                      .emblem = info["sFlag"].toText(),
                      .shield = info["sFlag1"].toText(),
                      .notice = info["announcement"].toText(),
                      .applyType = static_cast<int>(std::clamp<int64_t>(checkint(info["applyType"]), 1, 3)),
                      .minTrophies = checkint(info["minTrophyNum"]),
                      .trophies = checkint(info["trophyNum"]),
                      .members = checkint(info["memberNum"]),
                      .mostMembers = checkint(info["maxMemberNum"]),
                      .renames = checkint(info["nameChangeNum"])};
    // Only a ranking that was sent replaces the -1, which showGuildRules() takes as having none.
    if (info.has("sociatyRanking"))
        guild.ranking = checkint(info["sociatyRanking"]);
    return guild;
}

// Types 1, 2 and 3 give the tips 3236, 3237 and 3238, so these must stay in a row.
std::string GuildRecord::applyText() const { return ConfigHelp::getTipStr(3235 + applyType); }

std::string GuildRecord::membersText() const { return concat(members, "/", mostMembers); }

void showGuildRules(Ui& ui, const GuildRecord& guild)
{
    using ConfigHelp::getTipStr;
    const auto tell = [&](const char* node, const char* label, const std::string& value) {
        ui.setText(node, concat(getTipStr(label), getTipStr(3180), " ", value));
    };
    tell("ttf_ranking", "state_1016", guild.ranking < 0 ? getTipStr(2226) : withThousands(guild.ranking));
    tell("ttf_apply", "state_1017", guild.applyText());
    tell("ttf_min_trophy", "state_1018", withThousands(guild.minTrophies));
}

std::vector<GuildMember> guildMembers(const Value& memberList)
{
    std::vector<GuildMember> members;
    for (const Value& row : memberList.items())
        members.push_back(
            {.uid = checkint(row["uid"]),
             .name = row["name"].toText(),
             .head = row["head"].toText(),
             .nation = static_cast<int>(checkint(row["nation_id"])),
             .job = static_cast<int>(std::clamp<int64_t>(checkint(row["job"]), leader, plainMember)),
             .level = checkint(row["level"]),
             .trophies = checkint(row["trophyNum"]),
             .donated = checkint(row["donorPopulation"]),
             .received = checkint(row["doneePopulation"]),
             .lastLogin = checkint(row["last_login_time"])});
    // The uid settles equal trophies, which keeps the order the same at each reading: with 300
    // trophies each, uid 5 stands before uid 9.
    std::ranges::sort(members, [](const GuildMember& a, const GuildMember& b) {
        return a.trophies != b.trophies ? a.trophies > b.trophies : a.uid < b.uid;
    });
    // Ranks follow the sorted places, so this must come after the sort. Members with equal
    // trophies still get different ranks.
    for (size_t i = 0; i < members.size(); ++i)
        members[i].rank = static_cast<int>(i) + 1;
    return members;
}

} // namespace qv
