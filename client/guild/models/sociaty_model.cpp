/*
 * Merges each guild record from the server into `guild_` and tells listeners of it, then counts
 * down on every UPDATE_SERVERTIME. `initData` takes the record apart: plain fields go into
 * `fields`, while flags, job and the rest after a war get members of their own. `tick` moves the
 * countdowns forward and works out from the kept begin and end times whether a war is ahead,
 * running or over.
 */
#include "client/guild/models/sociaty_model.h"

#include "client/guild/rpc_guild.h"
#include "client/player/record/reading.h"
#include "client/rules/figure.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"

#include <algorithm>

namespace qv
{
namespace
{

constexpr int64_t flagRecoverySeconds = 3600;

/// A record that lacks one of these empties it; all others stay as they were.
constexpr std::string_view alwaysSent[] = {
    "sid",          "sName",       "integral",         "memberNum", "maxMemberNum",
    "chairmanName", "chairmanUid", "maxLevel",         "exploit",   "materialList",
    "announcement", "soldier",     "isReceiveWelFare", "isSwitch",  "isGet"};

} // namespace

SociatyModel& sociatyModel() { return session().get<SociatyModel>(); }

SociatyModel::SociatyModel()
{
    // The countdowns drop by 1 per event and not by the clock, so they are seconds only as long as
    // it comes once a second.
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {this, [this] { tick(); }});
}

void SociatyModel::initData(const Value& record)
{
    if (record.entries().empty()) {
        guild_ = {};
        dispatchEvent("country_dissolution");
        return;
    }
    // Has to be read before `keepFields` overwrites the id; the event at the end is for a war that
    // was not known before.
    const bool hadWar = !state()["sociatyWarId"].toText().empty();
    keepFields(record);
    if (record.has("isDepressionState"))
        guild_.war.isDepressed = record["isDepressionState"].toInt() == 1;
    if (record.has("depressionEndTime"))
        guild_.war.depressionLeft = figureOf(record["depressionEndTime"]);

    if (!record.has("sid"))
        dispatchEvent("country_dissolution");
    if (record.has("exp"))
        dispatchEvent("exp_update");
    GameEvent::dispatchEvent(EVENT_MAX_PERSON);
    if (record.has("applyList"))
        GameEvent::dispatchEvent(GameEvent::EVENT_COUNTRY_MEMBER_APPLY);
    if (record.has("playerInfo"))
        takePlayerInfo(record["playerInfo"]);
    takeOwnRow(record["memberList"]);
    if (record.has("sociatyReport"))
        GameEvent::dispatchEvent(GameEvent::EVENT_COUNTRY_BUILD_CONTRIBUTE_UPDATE);
    if (!hadWar && !record["sociatyWarId"].toText().empty())
        dispatchEvent("sociaty_start_war");
}

void SociatyModel::keepFields(const Value& record)
{
    for (const std::string_view name : alwaysSent)
        guild_.fields.set(name, {});
    for (const auto& [name, value] : record.entries())
        if (name == "memberList" ? value.isList() : !value.isNone())
            guild_.fields.set(name, value);
}

void SociatyModel::takePlayerInfo(const Value& info)
{
    Flags& flags = guild_.flags;
    flags = {figureOf(info["flag_num"]), figureOf(info["max_flag_num"]), figureOf(info["recovery_time"])};
    // Can be a point in time or already seconds: at 1700000000, 1700001200 becomes 1200, while 900
    // is below the clock and stays 900.
    if (flags.recoveryLeft >= SERVERTIME())
        flags.recoveryLeft -= SERVERTIME();
    if (flags.count == flags.most)
        flags.recoveryLeft = 0;
    dispatchEvent("flag_num_change");
}

void SociatyModel::takeOwnRow(const Value& members)
{
    for (const Value& member : members.items()) {
        if (member["uid"].toText() != UID())
            continue;
        if (member.has("week_feats"))
            guild_.weekFeats = member["week_feats"].toInt();
        guild_.job = member["job"].toInt();
        dispatchEvent("job_change");
    }
}

bool SociatyModel::checkSameSociaty(const Value& uid) const
{
    return std::ranges::any_of(state()["memberList"].items(),
                               [&](const Value& member) { return member["uid"].toText() == uid.toText(); });
}

void SociatyModel::setSociatyFeats(const Value& feats)
{
    if (!feats.isNone())
        guild_.fields.set("sociaty_feats", feats);
}

std::map<int64_t, int64_t> SociatyModel::getMySociatyArmy() const
{
    // Sums over all owners and buildings: 3 of a soldier in one hall and 4 in another give 7.
    std::map<int64_t, int64_t> counts;
    for (const Value::Entry& owner : record::entriesOf(guild_.army))
        for (const Value::Entry& building : record::entriesOf(owner.value))
            for (const auto& [soldier, count] : building.value.entries())
                counts[checkint(soldier)] += figureOf(count);
    return counts;
}

void SociatyModel::tick()
{
    Flags& flags = guild_.flags;
    if (flags.recoveryLeft > 0) {
        --flags.recoveryLeft;
    } else if (flags.count < flags.most) {
        flags.recoveryLeft = flagRecoverySeconds;
        ++flags.count;
        dispatchEvent("flag_num_change");
    }
    War& war = guild_.war;
    // Fires once, on the step from 1 to 0, and only if the guild was resting; at 0 nothing is
    // counted any further.
    if (war.depressionLeft > 0 && --war.depressionLeft == 0 && std::exchange(war.isDepressed, false))
        dispatchEvent("sociaty_start_war");
    tickWarWindow();
}

void SociatyModel::tickWarWindow()
{
    War& war = guild_.war;
    const int64_t now = SERVERTIME();
    const int64_t begin = figureOf(state()["warBeginTime"]), end = figureOf(state()["warEndTime"]);
    const bool isAhead = now < begin;
    const bool runs = !isAhead && now < end;
    // Until the start this counts to the start, afterwards to the end: with begin 700 and end
    // 1000, at 100 it is 600 seconds, at 800 it is 200.
    war.timeLeft = GlobalTimeMinSec((isAhead ? begin : end) - now);
    if (runs)
        war.timeSince = GlobalTimeMinSec(now - begin);
    // `exchange` stores the new state and returns the old, so the event goes out only when a war
    // turns from not running to running, which includes the first tick that finds one already
    // under way.
    if (!std::exchange(war.hasBegun, runs) && runs)
        dispatchEvent("from_embattle_to_war_request");
    // The left side is evaluated first, so `isInWarTimes` is already new on the right: true before
    // and false now is the end.
    if (std::exchange(war.isInWarTimes, isAhead || runs) && !war.isInWarTimes)
        onEndWarHandle();
}

void SociatyModel::onEndWarHandle()
{
    // Given to the toast, which itself waits for the reply with the guild's data, so both events
    // come after that.
    const Callback<> toastGone{this, [this] {
                                   dispatchEvent("end_war_to_request_data");
                                   dispatchEvent("End_War_To_Territory_Data");
                               }};
    RpcCode::rpcGetSociatyInfo(
        {this, [toastGone] { TipLayer::show(ConfigHelp::getTipStr(2860), {}, 22, toastGone); }});
}

} // namespace qv
