// Members of a guild help each other to wait less.

#include "client/channel/codec/command_codes.h"
#include "server/goals/deeds.h"
#include "server/guild/help.h"

namespace qv::server
{

namespace
{

constexpr int64_t experienceForHelp = 5;
constexpr size_t mostAtOnce = 500; // a full guild that asks for all that it can has fewer
constexpr int64_t rewardedInADay = 20;

Value ask(Call& call)
{
    askGuildForHelp(call, static_cast<HelpKind>(call.number("help_type", 1, 4)));
    Guild guild(call);
    return done({{"data", openHelpRequests(call, guild)}});
}

Value list(Call& call)
{
    Guild guild(call);
    return done({{"data", openHelpRequests(call, guild)}});
}

Value help(Call& call)
{
    require(call["id"].size() <= mostAtOnce);
    Player& me = call.me();
    Guild guild(call);
    const int64_t helped = helpMates(call, guild, call["id"]), earlier = me["sociaty_help_num"].toInt();
    const int64_t rewarded = std::clamp<int64_t>(rewardedInADay - earlier, 0, helped);
    me.set("sociaty_help_num", earlier + helped);
    did(me, "sociatyhelp", helped);
    guild.tellOthers(GuildNews::help);
    Value answer = done({{"data", guild["help"]}, {"sociaty_help_num", me["sociaty_help_num"]}});
    if (rewarded > 0)
        answer.set("awards", me.give("exp", rewarded * experienceForHelp).awards);
    return answer;
}

} // namespace

void addGuildHelp(Handlers& handlers)
{
    handlers.commands.insert({
        {ACT_COUNTRY_APPLY_HELP_CODE, ask},
        {ACT_FIND_COUNTRY_APPLY_HELP_LIST_CODE, list},
        {ACT_COUNTRY_APPLY_CLICK_CODE, help},
    });
    handlers.catchUps.push_back(letResidentsHelp);
}

} // namespace qv::server
