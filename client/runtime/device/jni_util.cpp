/*
 * Keeps the store's login and payment answers in the session, and hands account ids and pictures
 * to the application through HostBridge. The checks on age and certified name read the same login
 * data that userData() lets others write.
 */
#include "client/runtime/device/jni_util.h"

#include "client/runtime/device/host_bridge.h"
#include "client/runtime/device/screenshot.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "client/runtime/start/start_up.h"
#include "engine/host/host.h"
#include "engine/scene/node.h"

#include <utility>

namespace qv
{

namespace
{
struct StoreLogin {
    Value userData, payData;
};
} // namespace

Value& JniUtil::userData() { return session().get<StoreLogin>().userData; }

Value& JniUtil::payData() { return session().get<StoreLogin>().payData; }

void JniUtil::setAccountId(const std::string& accountId)
{
    if (HostBridge::isAndroid())
        HostBridge::call("setAccountId", {accountId});
}

void JniUtil::sdkShareImage(const std::string& path, std::function<void()> onShared)
{
    const NodeRef scene = getRunningScene();
    // The reply and the timer hold copies of this function but share one `waiting`. Whoever comes
    // first empties it, so a refusal after 1 s also silences the timer at 2 s.
    const auto end = [scene,
                      waiting = std::make_shared<std::function<void()>>(std::move(onShared))](bool shared) {
        if (const auto callback = std::exchange(*waiting, {}); callback && shared && scene)
            callback();
    };
    if (theHost().isDesktop()) {
        end(true);
        return;
    }
    const Value argument = HostBridge::isIos() ? Value::map({{"url", path}}) : Value(path);
    const auto replied = [end](const Value& reply) {
        end(HostBridge::succeeded(reply));
        if (HostBridge::succeeded(reply))
            removeSceneScreenShotHad();
    };
    // The timer starts once the call went out; after a failed call `onShared` does not run.
    if (HostBridge::call("shareImage", {argument}, withSession(replied)) && scene)
        scene->after(2, [end] { end(true); }); // some applications that take pictures never answer
}

bool IsAntiAddiction()
{
    const Value& login = JniUtil::userData();
    // Before a login `auth` reads as 0, so the limits hold.
    return CHANNEL_ID().empty() && (checkint(login["auth"]) == 0 || checkint(login["age"]) < 18);
}

bool IsAnth() { return checkint(JniUtil::userData()["auth"]) == 1; }

} // namespace qv
