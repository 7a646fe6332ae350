/*
 * Links the game with the phone's application both ways. startPlatform() fills the host's table of
 * entry points, by which the application reports to the game, and shareImage() sends a picture out
 * and hears the reply through a callback.
 */
#include "client/platform/platform.h"

#include "client/kit/common_bg_view.h"
#include "client/platform/anti_addiction_view.h"
#include "client/platform/store.h"
#include "client/runtime/device/screenshot.h"
#include "client/runtime/events/game_event.h"
#include "engine/host/host.h"

namespace qv
{

void startPlatform()
{
    auto& entryPoints = theHost().entryPoints;
    // The decoded report travels whole under `params`: a report of {"networkState": 1} is read as
    // event["params"]["networkState"].
    entryPoints[JniUtil::networkEntryPoint] = Callback<const Value&>(withSession([](const Value& state) {
        GameEvent::dispatchEvent(GameEvent::NETWORK_STATE_UPDATE,
                                 Value::map({{"params", HostBridge::decoded(state)}}));
    }));
    // Stores call these, and then see to their limits on play time themselves.
    if (JniUtil::isStoreBuild())
        for (const char* name : {"appGlobalOnUpdatePlayerAdult", "appGlobalOnTrialTimeout"})
            entryPoints[name] = [](const Value&) {};
}

void openPlayTime() { showWindow(create<AntiAddictionView>()); }

void JniUtil::shareImage(const std::string& title, const std::string& path, const std::string& text,
                         Callback<> onDone)
{
    // Nothing is shared on a desktop, yet `onDone` runs, so whatever waits for it goes on.
    if (theHost().isDesktop())
        return onDone();
    std::vector<Value> arguments{title, path, text};
    // iOS takes one map with the path as `url`; title and text are dropped there.
    if (HostBridge::isIos())
        arguments = {Value::map({{"url", path}})};
    HostBridge::callAndStand("shareImage", std::move(arguments), withSession([onDone](const Value& reply) {
                                 // A failed share ends here, and `onDone` does not run.
                                 if (!HostBridge::succeeded(reply))
                                     return;
                                 onDone();
                                 removeSceneScreenShotHad();
                             }));
}

} // namespace qv
