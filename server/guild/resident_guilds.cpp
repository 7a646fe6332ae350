/*
 * Founds the guilds of the residents and puts sample players into one of them. A resident's guild
 * is worked out from his uid and main city level each time it is asked, so no membership is stored
 * for it; makeResidentGuild asks guildOfResident about each resident to collect the members of one
 * sid. Sids run from 101 in the order of the foundings table, whose first half is for beginners
 * and second half for the strong, so that order, sidFor and the size of the table must agree.
 * settleInGuild then changes such a guild through Guild.
 */
#include "server/guild/resident_guilds.h"

#include "server/battle/troops.h"
#include "server/guild/guild.h"
#include "server/guild/technology.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

// With six foundings the beginners hold 101 to 103 and the strong 104 to 106.
constexpr int64_t firstSid = 101;
constexpr int lowestMainCity = 3, strongMainCity = 8;

struct Founding {
    const char *name, *flag, *shield, *announcement;
    int applyType;
    int64_t minTrophies;
};
/// Beginners first. Names and notices are what players type, in all scripts and no longer.
constexpr Founding foundings[] = {
    {"Hearth & Hammer", "country_head9", "head_bg6", "New here? So are we. Ask for soldiers any time!", 1, 0},
    {"青石镇", "country_head4", "head_bg2", "每天记得帮助一下盟友，新手也欢迎。", 2, 0},
    {"Mudlark Company", "country_head1", "head_bg9", "We share everything, except the last sausage.", 1, 100},
    {"Wardens of the West", "country_head0", "head_bg5", "Give before you ask. We fight at eight.", 2, 1000},
    {"فرسان الفجر", "country_head5", "head_bg3", "أهلا بكل من يساعد إخوته قبل أن يطلب.", 1, 1500},
    {"The Last Word", "country_head14", "head_bg4", "We are complete. Look elsewhere.", 3, 2000},
};
// Needs an even number of foundings, the first half being those of beginners.
constexpr int64_t ofEachStrength = std::size(foundings) / 2;

int64_t sidFor(bool isStrong, int64_t which) { return firstSid + (isStrong ? ofEachStrength : 0) + which; }

} // namespace

std::vector<int64_t> residentGuilds()
{
    std::vector<int64_t> sids;
    for (size_t i = 0; i < std::size(foundings); ++i)
        sids.push_back(firstSid + static_cast<int64_t>(i));
    return sids;
}

// The remainder by 7 leaves some residents out, and number / 3 % 3 picks one of the three guilds
// of their strength. For number 16 that is 16 / 3 = 5 and 5 % 3 = 2: sid 103, or 106 from main
// city level 8 on.
int64_t guildOfResident(const std::string& uid)
{
    const int64_t number = Value(uid).toInt();
    if (mainLevelOfResident(uid) < lowestMainCity || number % 7 == 0)
        return 0;
    return sidFor(mainLevelOfResident(uid) >= strongMainCity, number / 3 % ofEachStrength);
}

Value makeResidentGuild(int64_t sid)
{
    // Also keeps the index into foundings below within the table.
    if (sid < firstSid || sid >= firstSid + std::ssize(foundings))
        return {};
    std::vector<std::string> uids = residentIds();
    std::erase_if(uids, [sid](const std::string& uid) { return guildOfResident(uid) != sid; });
    std::ranges::reverse(uids); // the strongest lead
    // By place after the reversal: the first leads, the second is deputy, the next two are
    // officers, and whoever follows is a plain member.
    constexpr int jobs[] = {GuildJob::leader, GuildJob::deputy, GuildJob::officer, GuildJob::officer};
    Value members = Value::list();
    for (size_t i = 0; i < uids.size(); ++i) {
        // The donation figures come from the number alone, so a guild made twice is the same.
        // Number 10 gives 370 % 90 = 10 and 530 % 70 = 40.
        const int64_t number = Value(uids[i]).toInt();
        members.push(Value::map({{"uid", uids[i]},
                                 {"job", i < std::size(jobs) ? jobs[i] : GuildJob::member},
                                 {"joined", 0},
                                 {"donorPopulation", number * 37 % 90},
                                 {"doneePopulation", number * 53 % 70}}));
    }

    const Founding& founding = foundings[sid - firstSid];
    return Value::map({{"sid", sid},
                       {"sName", founding.name},
                       {"sFlag", founding.flag},
                       {"sFlag1", founding.shield},
                       {"announcement", founding.announcement},
                       {"applyType", founding.applyType},
                       {"minTrophyNum", founding.minTrophies},
                       {"memberList", members},
                       {"technology", residentTechnology(sid >= sidFor(true, 0))}});
}

void settleInGuild(Call& call, Player& player)
{
    const int64_t mainLevel = player.getMainCityBuildLevel();
    if (mainLevel < lowestMainCity)
        return;
    const bool isStrong = mainLevel >= strongMainCity;
    // Sample players all go to the first guild of their strength, 101 or 104, and stay out when it
    // is full.
    Guild guild(call, sidFor(isStrong, 0));
    if (std::ssize(guild.members()) == guild.mostMembers())
        return;
    // The leader is read before anybody's job changes. A resident gives way to the first strong
    // player and becomes deputy, so there is one leader; a strong player who comes later finds a
    // player leading and becomes deputy himself.
    const std::string first = guild.leader();
    const bool leads = isStrong && isResident(first);
    if (leads)
        guild.setMember(first, "job", GuildJob::deputy);
    guild.admit(player, leads ? GuildJob::leader : isStrong ? GuildJob::deputy : GuildJob::member);
    constexpr int64_t week = 7 * 24 * 3600;
    guild.setMember(player.uid(), "joined", call.now() - week);
    if (isStrong) { // his mates have sent him some: [soldier, count, level]
        player.set("sociaty_soldier", Value::list({Value::list({20102, 3, 5}), Value::list({20201, 2, 6})}));
        // Counts the same soldiers as the list above, 3 of 20102 and 2 of 20201; change both
        // together.
        guild.setMember(player.uid(), "doneePopulation", populationOf(Counts{{20102, 3}, {20201, 2}}));
    }
}

} // namespace qv::server
