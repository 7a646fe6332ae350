#include "client/channel/rpc_account.h"

#include "base/text.h"
#include "client/channel/codec/secrets.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/errors/error_trap.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/app.h"
#include "client/runtime/start/start_up.h"
#include "client/tables/config_help.h"
#include "engine/host/host.h"
#include "engine/scene/stage.h"
#include "engine/store/files.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

void loginFailed() { TipLayer::code(3339); }

void loggedIn(const Value& answer, const Callback<>& onSuccess)
{
    const std::string key = answer["auth_key"].toText();
    const std::string uid = answer["uid"].toText();
    if (key.empty() || uid.empty()) {
        loginFailed();
        return;
    }
    globals().AUTH_KEY = key;
    globals().UID = uid;
    sendWaitingErrorReports();
    if (checkint(answer["have_role"]) == 1)
        app()->enterQvMainScene();
    else
        app()->enterQvGuildWelcomeScene();
    onSuccess();
}

void showClosedAccount(const Value& answer)
{
    const Value& end = answer["close_end_time"];
    std::string text = getTipStr(end.isNone() ? "system_banned_1000" : "system_banned_1001");
    if (const auto reason = answer["close_reason"].textView(); !reason.empty())
        text += concat("\n", getTipStr("system_banned_1003"), reason);
    const auto notice =
        AlertYesNo::create({.msg = text, .isOnlySure = true, .ttf_title = getTipStr("maintain_1000")});
    if (notice && checkint(end) > SERVERTIME())
        notice->initContinueTime(checkint(end));
}

void showMinorsNotice()
{
    const auto notice = AlertYesNo::create({.msg = getTipStr("minors_notice"),
                                            .callBackFunc = withSession([] { theHost().endApplication(); }),
                                            .isOnlySure = true,
                                            .ttf_title = getTipStr("minors_notice_title")});
    if (notice) {
        notice->isFreeClose(false);
        notice->setSureText(getTipStr(3275));
    }
}

Value deviceFields()
{
    const Size frame = theStage().frameSize();
    return Value::map(
        {{"device_id", IMEI()},
         {"device_resolution", concat(static_cast<int>(frame.width), "*", static_cast<int>(frame.height))}});
}

/// Of the newest hot update, else as shipped.
std::string assetVersion()
{
    return parseJson(theFiles().read("res/project.manifest").valueOr("")).valueOr({})["version"].toText();
}

} // namespace

void RpcCode::onLoginCallback(const Value& answer, Callback<> onSuccess)
{
    if (answer.isNone())
        return;
    switch (checkint(answer["result"])) {
    case 1:
        loggedIn(answer, onSuccess);
        break;
    case 2:
        showClosedAccount(answer);
        break;
    case 3:
        showMinorsNotice();
        break;
    default:
        loginFailed();
    }
}

void RpcCode::getUsersInfo(bool withDevice)
{
    Http::post(ACT_GET_USER_INFO_RESIME_CODE, withDevice ? deviceFields() : Value::map());
}

void RpcCode::onRequestUpdateUserdataHandle(int type, Reply done)
{
    const auto refreshed = [type](const Value& result) {
        if (const auto player = app()->getObject(UID()))
            player->update(result);
        if (type == 6) {
            GameEvent::dispatchEvent(GameEvent::GAME_QV_SERVER_TO_CLIENT_SEASON_REFRESH);
            GameEvent::dispatchEvent(GameEvent::EVENT_SEASON_CHANGE_AWARD);
        }
    };
    Http::post(ACT_REQUEST_UPDATE_USERDATA_CODE, Value::map({{"type", type}}),
               {.apply = refreshed, .reply = done});
}

void RpcCode::changeSet(const Settings& settings)
{
    Value data = Value::map();
    if (settings.music)
        data.set("music_value", *settings.music);
    if (settings.sound)
        data.set("sound_value", *settings.sound);
    if (settings.giftPrompt)
        data.set("gift_prompt", *settings.giftPrompt);
    Http::post(ACT_CHANGE_SET, data);
}

void RpcCode::onSaveErrorCode(const Value& info)
{
    Http::post(ACT_ERROR_COLLECT_CODE, Value::map({{"msg", writeJson(maskSecrets(info))}}),
               {.showLoading = false});
}

void RpcCode_getUsersInfo(const std::vector<std::string>& userIds, int type, Http::Options options)
{
    Value data = type == 0 ? deviceFields() : Value::map();
    data.set("userId", Value::list(Value::Items(userIds.begin(), userIds.end())));
    data.set("type", type);
    if (type == 0)
        data.set("platform", concat(GAME_VERSION(), "_", assetVersion()));
    Http::post(ACT_GET_USER_INFO_CODE, data, std::move(options));
}

} // namespace qv
