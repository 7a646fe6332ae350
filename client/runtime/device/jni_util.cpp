#include "client/runtime/device/jni_util.h"

#include "base/log.h"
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
    Value userData;
};
} // namespace

Value& JniUtil::userData() { return session().get<StoreLogin>().userData; }

void JniUtil::setAccountId(const std::string& accountId)
{
    if (theHost().platform() != "android")
        return;
    if (const auto asked = theHost().call("setAccountId", {accountId}, [](const Value&) {}); !asked)
        logError(asked.error());
}

void JniUtil::sdkShareImage(const std::string& path, std::function<void()> onShared)
{
    const NodeRef scene = getRunningScene();
    const auto end = [scene,
                      waiting = std::make_shared<std::function<void()>>(std::move(onShared))](bool shared) {
        if (const auto callback = std::exchange(*waiting, {}); callback && shared && scene)
            callback();
    };
    if (theHost().isDesktop()) {
        end(true);
        return;
    }
    const Value argument = theHost().platform() == "ios" ? Value::map({{"url", path}}) : Value(path);
    const auto asked = theHost().call("shareImage", {argument}, [end](const Value& reply) {
        const bool shared = checkint(reply["result"]) == 1;
        end(shared);
        if (shared)
            removeSceneScreenShotHad();
    });
    if (!asked)
        logError(asked.error());
    else if (scene)
        scene->after(2, [end] { end(true); }); // some applications that take pictures never answer
}

bool IsAntiAddiction()
{
    const Value& login = JniUtil::userData();
    return CHANNEL_ID().empty() && (checkint(login["auth"]) == 0 || checkint(login["age"]) < 18);
}

bool IsAnth() { return checkint(JniUtil::userData()["auth"]) == 1; }

} // namespace qv
