#include "client/guild/rpc_guild.h"

#include "client/guild/guild.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"

namespace qv
{
namespace
{

using namespace GameEvent;

CountryNewNeedModel& guild() { return CountryNewNeedModel::getInstance(); }

void guildSent(const Value& answer)
{
    if (!answer.has("sociatyInfo"))
        return;
    guild().setSociatyInfo(answer["sociatyInfo"]);
    guild().setTechnologyData(answer["sociatyInfo"]["technology"]);
}

void admitted(const Value& info)
{
    if (info.has("sid")) {
        ownPlayer().setSociaty(info["sid"].toInt());
        ownPlayer().setSociatyInfo(info);
    }
    guild().setSociatyInfo(info);
    dispatchEvent(EVENT_COUNTRY_SOCKET_AGREE_JOIN_COUNTRY,
                  Value::map({{"dataList", Value::map({{"ret", 1}, {"sociatyInfo", info}})}}));
}

void changesSent(const Value& answer)
{
    if (answer.has("sociatyHelp")) {
        guild().setSociatyHelpData(answer["sociatyHelp"]);
        dispatchEvent(EVENT_COUNTRY_SOCKET_REFRESH_HELP, Value::map({{"data", answer["sociatyHelp"]}}));
    }
    if (answer.has("sociatyInfo"))
        admitted(answer["sociatyInfo"]);
    dispatchEvent(EVENT_COUNTRY_SOCKET_REFRESH, Value::map({{"list", answer}}));
    if (answer.has("sociatyMemberState")) {
        ownPlayer().setCountryMemberState(answer["sociatyMemberState"]);
        dispatchEvent(EVENT_QV_COUNTRY_MEMBER_STATE_CHANGE);
    }
    if (answer.has("technology")) {
        guild().setTechnologyData(answer["technology"]);
        dispatchEvent(COUNTRY_NEW_REFRESH_TECHNOLOGY_VIEW);
    }
}

void applicationSettled(const Value& answer)
{
    if (answer.size() <= 1)
        return;
    ownPlayer().setNewCountryApply(std::ssize(answer["applyList"].items()));
    dispatchEvent(COUNTRY_NEW_APPLY_ACCEPT_OR_REFUSE, Value::map({{"dataList", answer}}));
}

} // namespace

void RpcCode::onCountryInfoHandle(Reply done)
{
    Http::post(ACT_COUNTRY_INFO_CODE, {}, {.onlyIf = succeeded, .apply = guildSent, .reply = done});
}

void RpcCode::socketReturn(const Value& notice)
{
    Http::post(ACT_SOCKET_RETURN_CODE, Value::map({{"data_type", notice}}), {.apply = changesSent});
}

void RpcCode::rpcGetSociatyInfo(Reply done)
{
    const auto stateSent = [](const Value& state) { sociatyModel().initData(state); };
    Http::post(ACT_SOCIATY_INFO_CODE, {}, {.apply = stateSent, .reply = done});
}

void RpcCode::onCountryAcceptHandle(int64_t uid, Reply done)
{
    Http::post(ACT_ACCEPT_JOIN_COUNTRY_CODE, Value::map({{"uid", uid}}),
               {.apply = applicationSettled, .reply = done});
}

void RpcCode::onRefuseJoinCountryHandle(int64_t uid, Reply done)
{
    Http::post(ACT_REFUSE_JOIN_COUNTRY_CODE, Value::map({{"uid", uid}}),
               {.onlyIf = succeeded, .apply = applicationSettled, .reply = done});
}

} // namespace qv
