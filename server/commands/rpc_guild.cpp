// A guild is the shared document "guild SID": {memberList, applyList, maxMemberNum}.

#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "server/call.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr int plainMember = 4; // the jobs below lead the guild

// Keys of data/texts/*/guild.json.
constexpr std::string_view noSuchRight = "fcec0401", guildFull = "fcec0402", inOtherGuild = "fcec0403";

Value& guildLedByCaller(Call& call)
{
    Value& guild = call.shared(concat("guild ", call.me()["mySociatyID"]));
    const auto isCallerLeading = [&](const Value& member) {
        return member["uid"].toText() == call.me().uid() && member["job"].toInt() < plainMember;
    };
    require(std::ranges::any_of(guild["memberList"].items(), isCallerLeading), noSuchRight);
    return guild;
}

Value takeApplication(Value& guild, const Value& uid)
{
    Value taken, others = Value::list();
    for (const Value& application : guild["applyList"].items()) {
        if (application["uid"].toText() == uid.toText())
            taken = application;
        else
            others.push(application);
    }
    require(!taken.isNone(), Refused::noSuchPlayer);
    guild.set("applyList", others);
    return taken;
}

Value membersOf(const Value& guild)
{
    return done({{"applyList", guild["applyList"]},
                 {"memberList", guild["memberList"]},
                 {"memberNum", guild["memberList"].size()},
                 {"maxMemberNum", guild["maxMemberNum"]}});
}

Value acceptApplicant(Call& call)
{
    Value& guild = guildLedByCaller(call);
    Value member = takeApplication(guild, call["uid"]), members = guild["memberList"];
    require(std::ssize(members.items()) < guild["maxMemberNum"].toInt(), guildFull);
    Player& applicant = call.player(member["uid"].toText());
    require(applicant["mySociatyID"].toInt() == 0, inOtherGuild);

    applicant.set("mySociatyID", call.me()["mySociatyID"]);
    member.set("job", plainMember);
    members.push(member);
    guild.set("memberList", members);
    return membersOf(guild);
}

Value refuseApplicant(Call& call)
{
    Value& guild = guildLedByCaller(call);
    takeApplication(guild, call["uid"]);
    return membersOf(guild);
}

} // namespace

void addGuild(Handlers& handlers)
{
    handlers.commands[ACT_ACCEPT_JOIN_COUNTRY_CODE] = acceptApplicant;
    handlers.commands[ACT_REFUSE_JOIN_COUNTRY_CODE] = refuseApplicant;
}

} // namespace qv::server
