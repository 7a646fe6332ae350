/*
 * Logs the player in through a store's own login or through the maker's SDK, and passes the
 * related calls for certification, user centre, terms and role data to the phone. `isStoreBuild`
 * decides between the two ways. A successful login first fills `userData` and then goes to the
 * server by a command of `RpcCode`. Replies from the phone are wrapped in `withSession`.
 */
#include "client/channel/rpc_account.h"
#include "client/platform/platform.h"
#include "client/platform/store.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "client/runtime/start/restart.h"
#include "engine/host/host.h"

#include <algorithm>

namespace qv::JniUtil
{

using namespace HostBridge;

namespace
{

struct StoreLogin {
    std::string_view channel;
    void (*logIn)(const Value& reply);
    std::string_view encodedField; // of the reply, which the server passes on in an address
};

// Searched by `CHANNEL_ID`. A new store needs its row here, or its login ends with the tip
// `login_no_store`.
const StoreLogin storeLogins[] = {{"MI", RpcCode::onMiLogin},
                                  {"OPPO", RpcCode::onOPPOLogin},
                                  {"VIVO", RpcCode::onVIVOLogin},
                                  {"HUAWEI", RpcCode::onHuaweiLogin, "playerSSign"},
                                  {"UC", RpcCode::ucLogin},
                                  {"GUOPAN", RpcCode::guopanLogin},
                                  {"LENOVO", RpcCode::lenovoLogin, "token"},
                                  {"360", RpcCode::r360Login, "token"},
                                  {"PELLWICK", RpcCode::channelLogin}};

void storeAnswered(const Value& reply)
{
    if (!succeeded(reply))
        return TipLayer::playErrorCode("login_wx_authorize_error");
    const auto store = std::ranges::find(storeLogins, CHANNEL_ID(), &StoreLogin::channel);
    if (store == std::end(storeLogins))
        return TipLayer::code("login_no_store");
    // Filled before `logIn`, which is handed this very value. A failed reply or an unknown store
    // returns earlier and leaves the user data alone.
    userData() = withEncoded(reply, store->encodedField);
    store->logIn(userData());
}

void showStoreLogin(std::vector<Value> arguments)
{
    if (isAndroid())
        callAndStand("showLogin", std::move(arguments), withSession(storeAnswered));
}

void showLoginSoon(bool isAuto)
{
    // The question is put again after the delay, since a login may have filled the user data in
    // the meantime; then none is opened.
    delayCallBack(getRunningScene(), 0.1, [isAuto] {
        if (userData().isNone())
            showLogin(isAuto);
    });
}

/// The player may ask for a login while another is open, such as the automatic one; both are answered. The
/// server would take the second for another device.
struct MakerLogins {
    // The number of the newest login opened, counted from 1.
    int shown = 0;
    int settled = 0; // the newest when he was let in
};

// With logins 1 and 2 open, a success of 1 sets `settled` to 2, the newest shown, so the reply to
// 2 is dropped. A login opened later gets number 3 and counts again. Setting `settled` to `number`
// would let the second reply through.
void makerAnswered(int number, const Value& reply)
{
    auto& logins = session().get<MakerLogins>();
    if (number <= logins.settled)
        return;
    if (succeeded(reply)) {
        logins.settled = logins.shown;
        userData() = reply;
        RpcCode::onSdkLogin(reply);
    } else if (checkint(reply["result"]) == 0) {
        showLoginSoon(false);
    }
}

void certified(const Value& reply, const Callback<bool>& onDone)
{
    if (!succeeded(reply))
        return onDone(false);
    if (!userData().isMap())
        return;
    // Age and state go into the user data before `IsAnth` is asked. A reply without `auth` counts
    // as 1. The server and the listeners of the event hear of it only if `IsAnth` then holds.
    userData().set("age", checkint(reply["age"]));
    userData().set("auth", reply.has("auth") ? checkint(reply["auth"]) : 1);
    if (!IsAnth())
        return;
    RpcCode::realNameCertification(reply);
    GameEvent::dispatchEvent(GameEvent::Event_QV_ONLINE_STATE_CHANGE);
    onDone(true);
}

} // namespace

void initSDK()
{
    if (isStoreBuild())
        return;
    const auto started = [] {
        startUp().SDK_INIT_SUCCESS = true;
        showLoginSoon(true);
    };
    // Once the SDK has started, a further call goes straight to the login, and so does the
    // desktop, which has no SDK to start. Otherwise the login waits for the phone's reply.
    if (startUp().SDK_INIT_SUCCESS || theHost().isDesktop())
        started();
    else
        callMaker("initSDK", {}, Value::map({{"networkHandler", networkEntryPoint}}), withSession(started));
}

void showLogin(bool isAuto)
{
    if (isStoreBuild())
        return showStoreLogin({});
    // The number is taken before the phone is called and travels with the callback, so that
    // `makerAnswered` can tell which login a reply belongs to.
    const int number = ++session().get<MakerLogins>().shown;
    callMaker("showLogin", {isAuto}, Value::map({{"isAuto", isAuto}}),
              withSession([number](const Value& reply) { makerAnswered(number, reply); }));
}

void showLoginWith(std::string_view loginType) { showStoreLogin({loginType}); }

void showUserCentre()
{
    // Any reply from the user centre restarts the game.
    callMaker("showUserCentre", {}, Value::map(), withSession([] { reStartGame(false); }));
}

void showProtocol()
{
    callMaker("showProtocol", {}, Value::map(), withSession([] {}));
}

void onUserAgreed(Callback<> onDone)
{
    if (isAndroid()) {
        // On Android `onDone` waits for the phone's reply; the desktop has nobody to ask and goes
        // on at once after the tip.
        call("onUserAgreed", {}, withSession(onDone));
    } else if (theHost().isDesktop()) {
        TipLayer::play2(ConfigHelp::getTipStr("store_terms_accepted"));
        onDone();
    }
}

void submitData(const Value& dataType)
{
    if (!isAndroid())
        return;
    const Role role = currentRole();
    // The role's data travel as one JSON text, the call's single argument.
    call("submitData", {writeJson(Value::map({{"serverId", roleServerId},
                                              {"serverName", roleServerName},
                                              {"playerId", role.uid},
                                              {"playerNickName", role.name},
                                              {"level", role.level},
                                              {"dataType", dataType}}))});
}

// A desktop can certify only in a store build.
bool canCertify() { return isStoreBuild() || !theHost().isDesktop(); }

void certification(const std::string& name, const std::string& idNumber, Callback<bool> onDone)
{
    if (!canCertify())
        return onDone(false);
    // The same two values go by position and by name; the map calls the number `cardNum`.
    callMaker("certification", {name, idNumber}, Value::map({{"name", name}, {"cardNum", idNumber}}),
              withSession([onDone](const Value& reply) { certified(reply, onDone); }));
}

} // namespace qv::JniUtil
