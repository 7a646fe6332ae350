/*
 * Sends the account's requests and acts on their answers: logins through the stores, refreshes of
 * the player's record, settings, certification and error reports. A store's login goes through
 * storeLogin() to onLoginCallback(), which stores the key and user id and enters a scene, or shows
 * why not. Refreshes share one helper that applies the answer to the player object. Functions that
 * take an OnEnd can be handed to Renewal, which repeats them until they get through. A
 * certification is noted on the device until the server has decided on it.
 */
#include "client/channel/rpc_account.h"

#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/codec/secrets.h"
#include "client/channel/question.h"
#include "client/channel/renewal.h"
#include "client/channel/request.h"
#include "client/channel/rpc_change.h"
#include "client/channel/socket_model.h"
#include "client/kit/alert_notices.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/device/jni_util.h"
#include "client/runtime/errors/error_trap.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/session/setting_model.h"
#include "client/runtime/start/app.h"
#include "client/runtime/start/restart.h"
#include "client/runtime/start/start_up.h"
#include "client/tables/config_help.h"
#include "engine/host/host.h"
#include "engine/scene/stage.h"
#include "engine/scene/timer.h"
#include "engine/store/files.h"
#include "engine/store/key_value_store.h"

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
    // Both are needed. With one missing nothing is stored, and the player sees the same notice as
    // for a refused login.
    if (key.empty() || uid.empty()) {
        loginFailed();
        return;
    }
    // Key and id are set before the reports leave and a scene opens, as code that runs from there
    // on may ask for them.
    globals().AUTH_KEY = key;
    globals().UID = uid;
    socketModel().gameServer = answer["gameServer"];
    sendWaitingErrorReports();
    // Anything but 1, a missing field included, leads to the guild welcome scene.
    if (checkint(answer["have_role"]) == 1)
        app()->enterQvMainScene();
    else
        app()->enterQvGuildWelcomeScene();
    // Comes last, when the scene has already been asked for.
    onSuccess();
}

void showClosedAccount(const Value& answer)
{
    const Value& end = answer["close_end_time"];
    // Without an end time the text is that of system_banned_1000; with one it is
    // system_banned_1001, and a countdown may follow. A reason, if given, goes on a line of its
    // own.
    std::string text = getTipStr(end.isNone() ? "system_banned_1000" : "system_banned_1001");
    if (const auto reason = answer["close_reason"].textView(); !reason.empty())
        text += concat("\n", getTipStr("system_banned_1003"), reason);
    const auto notice =
        AlertYesNo::create({.msg = text, .isOnlySure = true, .ttf_title = getTipStr("maintain_1000")});
    // No countdown for an end that has already passed by the server's clock.
    if (notice && checkint(end) > SERVERTIME())
        notice->initContinueTime(checkint(end));
}

Value deviceFields()
{
    const Size frame = theStage().frameSize();
    // Whole pixels, as in "1280*720"; fractions are cut off.
    return Value::map(
        {{"device_id", IMEI()},
         {"device_resolution", concat(static_cast<int>(frame.width), "*", static_cast<int>(frame.height))}});
}

/// Of the newest hot update, else as shipped.
std::string assetVersion()
{
    // A manifest that is missing or is not JSON counts as an empty value, so the request still
    // goes out.
    return parseJson(theFiles().read("res/project.manifest").valueOr("")).valueOr({})["version"].toText();
}

void storeAnswered(const Value& answer) { RpcCode::onLoginCallback(answer); }

/// Some stores want to know the game's own id for the account.
void storeAnsweredWithAccount(const Value& answer)
{
    // The account id is passed on first, because handling the answer may already enter a scene.
    if (answer.has("accountId"))
        JniUtil::setAccountId(answer["accountId"].toText());
    storeAnswered(answer);
}

// The common path of the store logins, which differ in the action and, for some, in what handles
// the answer.
void storeLogin(int action, const Value& sdkData, void (*answered)(const Value&) = storeAnswered)
{
    const Value data = Value::map({{"data", sdkData},
                                   {"pay_channel_id", PAY_CHANNEL_ID()},
                                   {"platform", theHost().platform()},
                                   {"imei", IMEI().empty() ? theHost().deviceId() : IMEI()}});
    const auto ended = [](Http::End end) {
        // Only a missing connection is told here; for other ends this callback does nothing.
        if (end == Http::End::NoConnection)
            TipLayer::code("login_no_connection");
    };
    Http::post(action, data, {.apply = answered, .onEnd = withSession(ended)});
}

constexpr int wholeRecord = 2, season = 6; // types of refresh

// The options' apply is always replaced here, so a caller can follow the request through reply or
// onEnd but cannot handle the result itself.
void refreshUserdata(int type, Http::Options options)
{
    options.apply = [type](const Value& result) {
        // The player object may not exist yet. The result is then not applied, though the season
        // events below are still raised.
        if (const auto player = app()->getObject(UID()))
            player->update(result);
        // Raised after the update, so listeners read the new season from the record.
        if (type == season) {
            GameEvent::dispatchEvent(GameEvent::GAME_QV_SERVER_TO_CLIENT_SEASON_REFRESH);
            GameEvent::dispatchEvent(GameEvent::EVENT_SEASON_CHANGE_AWARD);
        }
    };
    if (type == wholeRecord) // nothing is told only once, but without this a late one would be taken
        options.ifOutdated = [](const Value&) {};
    Http::ask(ACT_REQUEST_UPDATE_USERDATA_CODE, Value::map({{"type", type}}), std::move(options));
}

// Sends only the fields that are set: a change of the music alone leaves sound and gift prompt out
// of the request.
void postSettings(const RpcCode::Settings& settings, Http::Options options)
{
    Value data = Value::map();
    if (settings.music)
        data.set("music_value", *settings.music);
    if (settings.sound)
        data.set("sound_value", *settings.sound);
    if (settings.giftPrompt)
        data.set("gift_prompt", *settings.giftPrompt);
    Http::post(ACT_CHANGE_SET, data, std::move(options));
}

/// All that it keeps: at the next login its own go before those of the device.
void tellSettings(RpcCode::OnEnd onEnd)
{
    // Read when the request is made, so a repeated call sends the values as they are by then.
    const SettingModel& own = SettingModel::getInstance();
    postSettings({.music = static_cast<int>(own.getSettingData("music_value")),
                  .sound = static_cast<int>(own.getSettingData("sound_value")),
                  .giftPrompt = writeJson(own.getCommonData())},
                 {.onEnd = std::move(onEnd), .showLoading = false});
}

/// On the device: the server has not heard yet that his name is certified. The proof itself stays in memory.
std::string owedCertification() { return concat("certification owed by ", UID()); }

void tellCertification(const Value& proof)
{
    // A type of its own gives the timer its own place in the session. There is one such place, so
    // a new wait replaces an earlier one.
    struct Waiting {
        Timer next;
    };
    constexpr double pause = 10;
    // Shared by the two callbacks below: refused() writes the code and ended() reads it, which
    // relies on the error being reported before the end.
    const auto refusal = std::make_shared<std::string>();
    const auto refused = [refusal](const std::string& code) {
        *refusal = code;
        // These two codes say nothing about the certification, so the player is not bothered with
        // them.
        if (code != Http::serverFault && code != Http::loginHasEnded)
            TipLayer::playErrorCode(code);
    };
    const auto ended = [refusal, proof](Http::End end) {
        const bool isFault = *refusal == Http::serverFault || *refusal == Http::loginHasEnded;
        // A result or a real refusal settles the matter and erases the note. No connection or a
        // server fault tries again after 10 s. When the login has ended neither happens: the note
        // stays, for catchUpCertification() to find.
        if (end == Http::End::Result || (!refusal->empty() && !isFault))
            theStore().erase(owedCertification());
        else if (end == Http::End::NoConnection || *refusal == Http::serverFault)
            session().get<Waiting>().next = after(pause, [proof] { tellCertification(proof); });
    };
    Http::post(ACT_REAL_NAME_CERTIFICATION_CODE, Value::map({{"data", proof}}),
               {.onlyIf = RpcCode::succeeded,
                .apply = showAwardsAfterBattle,
                .onError = withSession(refused),
                .onEnd = withSession(ended),
                .showLoading = false,
                .isAlertPiao = true});
}

} // namespace

void RpcCode::onLoginCallback(const Value& answer, Callback<> onSuccess)
{
    // An empty answer is ignored without a notice; an answer with an unknown result is shown as a
    // failed login.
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

void RpcCode::onMiLogin(const Value& sdkData) { storeLogin(ACT_MI_LOGIN_CALLBACK_CODE, sdkData); }
void RpcCode::onOPPOLogin(const Value& sdkData) { storeLogin(ACT_OPPO_LOGIN_CALLBACK_CODE, sdkData); }
void RpcCode::onVIVOLogin(const Value& sdkData) { storeLogin(ACT_VIVO_LOGIN_CALLBACK_CODE, sdkData); }
void RpcCode::onHuaweiLogin(const Value& sdkData) { storeLogin(ACT_HUAWEI_LOGIN_CALLBACK_CODE, sdkData); }
// This store and the next go through storeAnsweredWithAccount, which passes on the account id if
// the answer has one.
void RpcCode::ucLogin(const Value& sdkData)
{
    storeLogin(ACT_UC_LOGIN_CALLBACK_CODE, sdkData, storeAnsweredWithAccount);
}
void RpcCode::guopanLogin(const Value& sdkData)
{
    storeLogin(ACT_GUOPAN_LOGIN_CALLBACK_CODE, sdkData, storeAnsweredWithAccount);
}
void RpcCode::lenovoLogin(const Value& sdkData) { storeLogin(ACT_LENOVO_LOGIN_CALLBACK_CODE, sdkData); }
void RpcCode::r360Login(const Value& sdkData) { storeLogin(ACT_360_LOGIN_CALLBACK_CODE, sdkData); }
void RpcCode::channelLogin(const Value& sdkData) { storeLogin(ACT_CHANNEL_LOGIN_CALLBACK_CODE, sdkData); }
void RpcCode::onSdkLogin(const Value& sdkData) { storeLogin(ACT_SDK_LOGIN_CALLBACK_CODE, sdkData); }
void RpcCode::wxLogin(const Value& sdkData) { storeLogin(ACT_WX_LAND_CODE, sdkData); }
void RpcCode::qqLogin(const Value& sdkData) { storeLogin(ACT_QQ_LAND_CODE, sdkData); }

void RpcCode::loginEnded(std::string_view errorCode)
{
    // The channel is closed and the key cleared before the dialog appears, so no further push is
    // handed on while it is open.
    Request::closeRequestAndHeart();
    // The restart hangs on the dialog's callback, not on the end of the login itself.
    AlertNewLogin::create(getTipStr(errorCode), withSession([] { reStartGame(false); }));
}

void RpcCode::getUsersInfo(bool withDevice)
{
    Http::ask(ACT_GET_USER_INFO_RESIME_CODE, withDevice ? deviceFields() : Value::map());
}

void RpcCode::onRequestUpdateUserdataHandle(int type, Reply done) { refreshUserdata(type, {.reply = done}); }
void RpcCode::catchUpUserdata(OnEnd onEnd)
{
    // Takes just an OnEnd and shows no loading, so it can run as a repeated fetch in the
    // background. tryRefresh() asks for the same but leaves the loading display at its default.
    refreshUserdata(wholeRecord, {.onEnd = std::move(onEnd), .showLoading = false});
}
void RpcCode::renewSeason(OnEnd onEnd)
{
    refreshUserdata(season, {.onEnd = std::move(onEnd), .showLoading = false});
}
void RpcCode::tryRefresh(OnEnd onEnd) { refreshUserdata(wholeRecord, {.onEnd = std::move(onEnd)}); }
// Asks for the player's own record by his id. Whoever listens to EVENT_OWN_RECORD gets it in
// either case, but `take` gets it only when it is up to date and has buildings.
void RpcCode::fetchOwnRecord(const std::function<void(const Value& record)>& take, OnEnd onEnd)
{
    const auto tell = [](const Value& records) {
        // One id was asked for, so the record is the first entry.
        GameEvent::dispatchEvent(GameEvent::EVENT_OWN_RECORD, Value::map({{"record", records[0]}}));
    };
    const auto fetched = [tell, take](const Value& records) {
        tell(records);
        // A record without buildings is still announced by the event but not taken over.
        if (!records[0]["buildings"].empty())
            take(records[0]);
    };
    const auto outdated = [tell](const Value& records) {
        tell(records);
        // The outdated record is not taken. A refresh of the whole record is begun instead, which
        // Renewal repeats if it fails.
        renewal().begin({catchUpUserdata}); // for its deltas
    };
    RpcCode_getUsersInfo(
        {UID()}, 0,
        {.apply = fetched, .ifOutdated = outdated, .onEnd = std::move(onEnd), .showLoading = false});
}
void RpcCode::updatePlayerInfo() { Http::ask(ACT_UPDATE_CURRENCY_CODE, Value::map()); }
void RpcCode::refreshServerTime() { Http::ask(ACT_REFRESH_SERVER_TIME, Value::map()); }

void RpcCode::changeSet(const Settings& settings)
{
    // The request carries only what was changed, while tellSettings sends all the values that
    // SettingModel holds.
    postSettings(settings, {.changes = {tellSettings}, .showLoading = false});
}

void RpcCode::onChangeLanguageHandle(const std::string& lan, Reply done)
{
    Http::post(ACT_CHANGE_LANGUAGE_CODE, Value::map({{"lan", lan}}), {.reply = done, .showLoading = false});
}

void RpcCode::realNameCertification(const Value& data)
{
    // Noted before the request leaves, so the debt is still known if the game ends before the
    // answer comes.
    theStore().setFlag(owedCertification(), true);
    tellCertification(data);
}

void RpcCode::catchUpCertification()
{
    // The note says only that something is owed, so the proof is fetched from the device layer
    // again.
    if (IsAnth() && theStore().flag(owedCertification()))
        tellCertification(JniUtil::userData());
}

void RpcCode::onSaveErrorCode(const Value& info)
{
    // Secrets are masked while the report still has its fields; afterwards it is a single text.
    Http::post(ACT_ERROR_COLLECT_CODE, Value::map({{"msg", writeJson(maskSecrets(info))}}),
               {.showLoading = false});
}

void RpcCode_getUsersInfo(const std::vector<std::string>& userIds, int type, Http::Options options,
                          const Value& status)
{
    // Type 0, which fetchOwnRecord() uses, also tells the server about the device and the
    // versions; other types send just the ids, type and status.
    Value data = type == 0 ? deviceFields() : Value::map();
    data.set("userId", Value::list(Value::Items(userIds.begin(), userIds.end())));
    data.set("type", type);
    data.set("status", status);
    if (type == 0)
        data.set("platform", concat(GAME_VERSION(), "_", assetVersion()));
    Http::ask(ACT_GET_USER_INFO_CODE, data, std::move(options));
}

} // namespace qv
