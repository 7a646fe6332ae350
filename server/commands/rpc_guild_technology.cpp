// Donations for what a guild researches, and the ranking of who gave most.

#include "client/channel/codec/command_codes.h"
#include "client/rules/guild_technology.h"
#include "client/tables/current.h"
#include "server/draw_by_weight.h"
#include "server/goals/deeds.h"
#include "server/guild/guild_refusals.h"
#include "server/guild/technology.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

using namespace RpcCode;

constexpr std::string_view refunds = "105"; // a technology: the share of coins or wood that comes back

const SociatyTechnologyRow& technologyOf(Call& call)
{
    const SociatyTechnologyRow* row = tableOf<SociatyTechnologyRow>().find(call["tid"].toText());
    require(row && !row->useless);
    return *row;
}

/// Mostly the plain one.
int64_t donationGain(Call& call)
{
    struct Luck {
        int64_t weight, percent;
    };
    constexpr Luck luck[] = {{80, 100}, {12, 150}, {6, 200}, {2, 500}};
    return donationExperience *
           drawByWeight(luck, call.random(), [](const Luck& one) { return one.weight; }).percent / 100;
}

void payDonation(Call& call, const GuildTechnology& technology)
{
    Player& me = call.me();
    if (call.number("donate_type", 0, 1) == 1)
        return me.pay("credits", technology.diamonds());
    const int64_t left = me["donate_num"].toInt();
    require(left > 0, Refused::noDonationLeft);
    me.pay({technology.resource()});
    me.set("donate_num", left - 1);
    if (me["donate_time"].toInt() == 0)
        me.set("donate_time", call.now());
    const auto refund = static_cast<int64_t>(static_cast<double>(technology.resource().count) *
                                             technologyEffect(me, refunds));
    me.give({{technology.resource().thing, refund}}, Source::bought);
}

Value donate(Call& call)
{
    Guild guild(call);
    const SociatyTechnologyRow& row = technologyOf(call);
    const GuildTechnology before(row, guild["technology"]);
    require(before.isUnlocked() && !before.isComplete());
    payDonation(call, before);
    did(call.me(), "donate");

    const int64_t gain = donationGain(call), experience = before.experience() + gain;
    const std::vector<int64_t>& thresholds = row.growth.exp;
    Value technologies = guild["technology"], technology = technologies[row.key];
    technology.set("exp", std::min(experience, thresholds.back()));
    technology.set("level", std::ranges::upper_bound(thresholds, experience) - thresholds.begin());
    technologies.set(row.key, technology);
    guild.set("technology", technologies);

    const std::string& uid = call.me().uid();
    guild.setMember(uid, "donate_exp", guild.member(uid)["donate_exp"].toInt() + gain);
    guild.tellOthers(GuildNews::technology);
    return done({{"technology", technologies}});
}

Value recommend(Call& call)
{
    Guild guild(call);
    requireJob(call, guild, GuildJob::deputy);
    const SociatyTechnologyRow& row = technologyOf(call);
    require(GuildTechnology(row, guild["technology"]).isUnlocked());
    Value technologies = Value::map();
    for (auto [id, technology] : guild["technology"].entries()) {
        technology.set("tj", id == row.key ? 1 : 0);
        technologies.set(id, technology);
    }
    if (!technologies.has(row.key))
        technologies.set(row.key, Value::map({{"level", 0}, {"exp", 0}, {"tj", 1}}));
    guild.set("technology", technologies);
    guild.tellOthers(GuildNews::technology);
    return done({{"technology", technologies}});
}

/// What a resident gave before anybody counted.
int64_t earlierGifts(const std::string& uid, int64_t most)
{
    return isResident(uid) ? mainLevelOfResident(uid) * most / 12 * (40 + Value(uid).toInt() * 7 % 60) / 100
                           : 0;
}

Value rankMembers(Call& call, const char* field, const char* answered, int64_t mostOfResidents)
{
    const Guild guild(call);
    Value ranking = Value::map();
    for (const std::string& uid : guild.members()) {
        const int64_t given = guild.member(uid)[field].toInt() + earlierGifts(uid, mostOfResidents) / 10 * 10;
        ranking.set(uid, Value::map({{answered, given}}));
    }
    return ranking;
}

Value rankByTechnology(Call& call) { return rankMembers(call, "donate_exp", "donate_exp", 90'000); }

Value rankBySoldiers(Call& call) { return rankMembers(call, "donorPopulation", "donate_population", 2400); }

} // namespace

void addGuildTechnology(Handlers& handlers)
{
    handlers.commands.insert({
        {ACT_COUNTRY_TECHNOLOGY_DONATE, donate},
        {ACT_COUNTRY_TECHNOLOGY_RECOMMEND, recommend},
        {ACT_GET_COUNTRY_RANK_TECHNOLOGY_CODE, rankByTechnology},
        {ACT_GET_COUNTRY_RANK_DONATE_CODE, rankBySoldiers},
    });
    handlers.catchUps.push_back(keepTechnology);
}

} // namespace qv::server
