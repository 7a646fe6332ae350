/*
 * Sends the guild's commands to the server and stores the answers in two places, the player's own
 * record and the guild's record, before it tells the views by events. A command hands Http a check
 * for the answer, a function that applies it, the renewal to run for changes, and the caller's
 * reply. The helpers at the top do the applying and are shared, so that a join, a push and a
 * renewal leave the same state behind. renewGuild() first settles whether the player is in a guild
 * and then fetches the guild; socketReturn() fetches just what a push has named.
 */
#include "client/guild/rpc_guild.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/channel/rpc_change.h"
#include "client/guild/guild.h"
#include "client/guild/models/own_guild.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/social/models/chat_model.h"
#include "client/tables/config_help.h"

namespace qv
{
namespace
{

using namespace GameEvent;

// Stores without raising events, which is left to the callers. An answer without sociatyInfo
// leaves both records as they were.
void guildSent(const Value& answer)
{
    if (!answer.has("sociatyInfo"))
        return;
    ownPlayer().setSociatyInfo(answer["sociatyInfo"]);
    guild().setSociatyInfo(answer["sociatyInfo"]);
    guild().setTechnologyData(answer["sociatyInfo"]["technology"]);
    ownPlayer().setNewCountryApply(std::ssize(answer["sociatyInfo"]["applyList"].items()));
}

/// He is a member now, whichever way it came.
void joined(const Value& info)
{
    if (info["sociatyChat"].isList()) // first: the chat shows it when it hears that he has joined
        chatModel().setcountrychatlist(info["sociatyChat"]);
    // Without a sid the player's own record keeps its guild and info, and just the guild's record
    // and the number of applicants are filled.
    if (info.has("sid")) {
        ownPlayer().setSociaty(info["sid"].toInt());
        ownPlayer().setSociatyInfo(info);
    }
    guild().setTechnologyData(info["technology"]);
    guild().setSociatyInfo(info);
    ownPlayer().setNewCountryApply(std::ssize(info["applyList"].items()));
}

// The event is given the shape of a successful answer, ret 1 with sociatyInfo, so listeners need
// not know whether a push or a comparison of records brought the news.
void admitted(const Value& info)
{
    joined(info);
    dispatchEvent(EVENT_COUNTRY_SOCKET_AGREE_JOIN_COUNTRY,
                  Value::map({{"dataList", Value::map({{"ret", 1}, {"sociatyInfo", info}})}}));
}

/// Battles and the profile show name and flag from the player's own record.
void takeChanges(const Value& changes)
{
    guild().changeSociatyInfo(changes);
    Value shown = ownPlayer().getSociatyInfo();
    shown.erase("sociatyMemberState"); // older than what was pushed since
    // The name is countryName in the changes but sName in the player's record, while the flags
    // keep their keys. A field that the changes lack keeps its old value.
    for (const auto& [from, to] :
         {std::pair("countryName", "sName"), {"sFlag", "sFlag"}, {"sFlag1", "sFlag1"}})
        if (changes.has(from))
            shown.set(to, changes[from]);
    ownPlayer().setSociatyInfo(shown);
}

void changeInfo(const Value& changes, std::string_view event)
{
    takeChanges(changes);
    dispatchEvent(event, Value::map({{"dataList", changes}}));
}

// Both callers run this after takeChanges(), which drops the states from the player's info, so
// those sent now are written last.
void takeMemberStates(const Value& answer)
{
    if (!answer.has("sociatyMemberState"))
        return;
    ownPlayer().setCountryMemberState(answer["sociatyMemberState"]);
    dispatchEvent(EVENT_QV_COUNTRY_MEMBER_STATE_CHANGE);
}

// One answer may bring several things at once. The parts are looked up by key, and a missing one
// leaves its record alone.
void changesSent(const Value& answer)
{
    if (answer.has("sociatyHelp")) {
        guild().setSociatyHelpData(answer["sociatyHelp"]);
        dispatchEvent(EVENT_COUNTRY_SOCKET_REFRESH_HELP, Value::map({{"data", answer["sociatyHelp"]}}));
    }
    // The whole guild comes first, so that the single changes below are laid over it and not
    // overwritten by it.
    if (answer.has("sociatyInfo"))
        admitted(answer["sociatyInfo"]);
    // Changed fields may stand at the top or under baseInfo.dataList; where both have the same
    // one, the second call wins.
    takeChanges(answer);
    takeChanges(answer["baseInfo"]["dataList"]);
    if (answer.has("applyList"))
        ownPlayer().setNewCountryApply(std::ssize(answer["applyList"].items()));
    dispatchEvent(EVENT_COUNTRY_SOCKET_REFRESH, Value::map({{"list", answer}}));
    takeMemberStates(answer);
    if (answer.has("technology")) {
        guild().setTechnologyData(answer["technology"]);
        dispatchEvent(COUNTRY_NEW_REFRESH_TECHNOLOGY_VIEW);
    }
}

void applicationSettled(const Value& answer)
{
    // An answer with a single field has no list of applicants, and counting it would set their
    // number to 0.
    if (answer.size() <= 1)
        return;
    ownPlayer().setNewCountryApply(std::ssize(answer["applyList"].items()));
    changeInfo(answer, COUNTRY_NEW_APPLY_ACCEPT_OR_REFUSE);
    takeMemberStates(answer);
}

void joinAnswered(const Value& answer)
{
    // With sociatyInfo he is in at once. A lone field means that he has applied and must wait,
    // which the toast tells; other answers change nothing.
    if (answer.has("sociatyInfo")) {
        joined(answer["sociatyInfo"]);
        dispatchEvent(COUNTRY_NEW_APPLY_TO_COUNTRY, Value::map({{"dataList", answer}}));
    } else if (answer.size() == 1) {
        TipLayer::play2(ConfigHelp::getTipStr(3277));
    }
}

void founded(const Value& answer)
{
    if (!answer.has("sociatyInfo"))
        return;
    joined(answer["sociatyInfo"]);
    dispatchEvent(COUNTRY_NEW_CREATE_COUNTRY, Value::map({{"dataList", answer}}));
}

// Serves both his own exit and a membership that compareMembership() finds ended.
void left()
{
    ownPlayer().setSociaty(0);
    dispatchEvent(COUNTRY_NEW_EXIT_COUNTRY);
}

// Tells the change from the two ids: 12 here and 0 on the server means that he has left; 0 or 15
// here and 12 there means that he was admitted. A move between guilds goes straight to admitted(),
// without left(). Equal ids raise no event.
void compareMembership(const Value& record)
{
    const int64_t sid = checkint(record["mySociatyID"]);
    if (sid == ownPlayer().getMySociatyId())
        return;
    if (sid == 0)
        left();
    else
        admitted(record["sociaty_info"]);
}

// Runs in the background, without the loading sign. Both events go out because the fetched guild
// may differ in its info as well as in its technology.
void renewInfo(const RpcCode::OnEnd& onEnd)
{
    const auto fetched = [](const Value& answer) {
        guildSent(answer);
        dispatchEvent(COUNTRY_NEW_CHANGE_COUNTRY_INFO, Value::map({{"dataList", answer["sociatyInfo"]}}));
        dispatchEvent(COUNTRY_NEW_REFRESH_TECHNOLOGY_VIEW);
    };
    Http::ask(ACT_COUNTRY_INFO_CODE, {},
              {.onlyIf = RpcCode::succeeded, .apply = fetched, .onEnd = onEnd, .showLoading = false});
}

void membersSent(const Value& answer) { changeInfo(answer, COUNTRY_NEW_SET_POSITION_REFRESH_VIEW); }

// The server is sent flag and flag1, while the records hold sFlag and sFlag1. These fields
// therefore cannot serve as changes for changeInfo().
Value fieldsOf(const GuildSettings& settings)
{
    return Value::map({{"flag", settings.emblem},
                       {"flag1", settings.shield},
                       {"minTrophyNum", settings.minTrophies},
                       {"applyType", settings.applyType},
                       {"announcement", settings.notice}});
}

void hallRepaired()
{
    // Without a guild building in the city there is nothing to open, and no event goes out.
    if (const auto hall = ownPlayer().getCountryBuild()) {
        hall->setCountryOpened();
        dispatchFEA(CityCommand::CloseMenu, hall->mapId());
        dispatchEvent(EVENT_BUILD_BUILD_OR_UP_COMPLETE);
    }
}

} // namespace

void RpcCode::renewGuild(OnEnd onEnd)
{
    // onEnd is reported by one side alone: renewInfo() passes it on if the player is in a guild,
    // else it is called here with the end of the first request. The lambda holds a copy, since the
    // answer comes after this function has returned.
    const auto compared = [onEnd](Http::End end) {
        if (end == Http::End::Result && ownPlayer().isInSociaty())
            renewInfo(onEnd);
        else
            onEnd(end);
    };
    fetchOwnRecord(compareMembership, withSession(compared)); // no delta tells whether he is in a guild
}

void RpcCode::onCountryInfoHandle(Reply done)
{
    // Asks the same as renewInfo() but raises no events; the caller learns of it through `done`.
    Http::ask(ACT_COUNTRY_INFO_CODE, {},
              {.onlyIf = succeeded, .apply = guildSent, .changes = {renewGuild}, .reply = done});
}

void RpcCode::socketReturn(const Value& notice)
{
    // The notice goes back as it came, as data_type. There is no onlyIf, since changesSent() tests
    // the parts by their keys.
    Http::ask(ACT_SOCKET_RETURN_CODE, Value::map({{"data_type", notice}}),
              {.apply = changesSent, .changes = {renewGuild}});
}

void RpcCode::rpcGetSociatyInfo(Reply done)
{
    const auto stateSent = [](const Value& state) { sociatyModel().initData(state); };
    Http::ask(ACT_SOCIATY_INFO_CODE, {}, {.apply = stateSent, .reply = done});
}

void RpcCode::onCountryFindHandle(const GuildSearch& search, Reply done)
{
    const Value data = Value::map({{"sword", search.word},
                                   {"pnum", search.members},
                                   {"minTrophyNum", search.trophies},
                                   {"onlyJoin", search.onlyJoinable ? 1 : 0}});
    // Success is judged by the list being there, not by `succeeded`.
    const auto hasList = [](const Value& answer) { return answer.has("sociatyList"); };
    Http::ask(ACT_COUNTRY_FIND_CODE, data, {.onlyIf = hasList, .reply = done});
}

void RpcCode::showGuildSearch()
{
    const auto found = [](const Value& answer) {
        if (answer.has("sociatyList"))
            dispatchEvent(COUNTRY_NEW_OPEN_FIND_VIEW, Value::map({{"dataList", answer["sociatyList"]}}));
    };
    Http::ask(ACT_COUNTRY_FIND_CODE, {}, {.apply = found});
}

void RpcCode::onCountryJoinHandle(int64_t sid, Reply done)
{
    // A mere application also passes `succeeded`, so the caller's `done` is held back unless the
    // answer brings the guild.
    const auto isMember = [done](const Value& answer) {
        if (answer.has("sociatyInfo"))
            done(answer);
    };
    Http::post(ACT_APPLY_JOIN_COUNTRY_CODE, Value::map({{"id", sid}}),
               {.onlyIf = succeeded,
                .apply = joinAnswered,
                .changes = {renewGuild},
                .reply = withSession(isMember)});
}

void RpcCode::onCountryExitHandle()
{
    Http::post(ACT_EXIT_COUNTRY_CODE, {},
               {.onlyIf = succeeded, .apply = [](const Value&) { left(); }, .changes = {renewGuild}});
}

void RpcCode::onCreateCountryHandle(const std::string& name, const GuildSettings& settings, Reply done)
{
    Value data = fieldsOf(settings);
    data.set("name", name);
    Http::post(ACT_SOCIATY_CREATE_CODE, data,
               {.onlyIf = succeeded, .apply = founded, .changes = {renewGuild}, .reply = done});
}

void RpcCode::onAnnounceCountryHandle(const GuildSettings& settings, Reply done)
{
    // The answer is not read: the settings that were sent are taken as the new state, under the
    // keys of the records. They are captured by value to last until then.
    const auto changed = [settings](const Value&) {
        changeInfo(Value::map({{"sFlag", settings.emblem},
                               {"sFlag1", settings.shield},
                               {"minTrophyNum", settings.minTrophies},
                               {"applyType", settings.applyType},
                               {"announcement", settings.notice}}),
                   COUNTRY_NEW_CHANGE_COUNTRY_INFO);
    };
    Http::post(ACT_ANNOUNCE_COUNTRY_CODE, fieldsOf(settings),
               {.onlyIf = succeeded, .apply = changed, .changes = {renewGuild}, .reply = done});
}

void RpcCode::onChangeCountyNameClickHandle(const std::string& name, Reply done)
{
    // The new name is laid over the answer's own fields as countryName, which takeChanges() then
    // writes to the player's record as sName.
    const auto renamed = [name](const Value& answer) {
        Value changes = answer;
        changes.set("countryName", name);
        changeInfo(changes, COUNTRY_NEW_CHANGE_COUNTRY_INFO);
    };
    Http::post(ACT_CHANGE_COUNTRY_NAME_BATTLE, Value::map({{"name", name}}),
               {.onlyIf = succeeded, .apply = renamed, .changes = {renewGuild}, .reply = done});
}

void RpcCode::onSetPositionCountryHandle(int64_t uid, int job)
{
    Http::post(ACT_SET_POSITION_COUNTRY_CODE, Value::map({{"uid", uid}, {"jobID", job}}),
               {.onlyIf = succeeded, .apply = membersSent, .changes = {renewGuild}});
}

void RpcCode::onKickOutCountryHandle(int64_t uid)
{
    Http::post(ACT_KICK_OUT_COUNTRY_CODE, Value::map({{"uid", uid}}),
               {.onlyIf = succeeded, .apply = membersSent, .changes = {renewGuild}});
}

void RpcCode::onSendCountryMessageHandle(const std::string& text, Reply done)
{
    const auto sent = [](const Value& answer) {
        guild().changeSociatyInfo(answer);
    }; // when the next one may go
    Http::post(ACT_SEND_COUNTRY_MESSAGE_CODE, Value::map({{"content", text}}),
               {.onlyIf = succeeded, .apply = sent, .reply = done});
}

void RpcCode::onCountryRepairHandle(Reply done)
{
    postChange(
        ACT_COUNTRY_REPAIR_CODE, {}, [](const Value&) { hallRepaired(); }, done);
}

void RpcCode::onCountryAcceptHandle(int64_t uid, Reply done)
{
    // There is no onlyIf here, unlike the refusal below, so applicationSettled() sees failed
    // answers too and passes over those with a single field.
    Http::post(ACT_ACCEPT_JOIN_COUNTRY_CODE, Value::map({{"uid", uid}}),
               {.apply = applicationSettled, .changes = {renewGuild}, .reply = done});
}

void RpcCode::onRefuseJoinCountryHandle(int64_t uid, Reply done)
{
    Http::post(ACT_REFUSE_JOIN_COUNTRY_CODE, Value::map({{"uid", uid}}),
               {.onlyIf = succeeded, .apply = applicationSettled, .changes = {renewGuild}, .reply = done});
}

} // namespace qv
