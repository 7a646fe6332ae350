/*
 * Starts the game over from the update scene, and passes the platform's pause and resume on to the
 * running view.
 */
#include "client/runtime/start/restart.h"

#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/sound/sound.h"
#include "client/runtime/start/app.h"
#include "client/runtime/start/process.h"
#include "client/runtime/start/wiring.h"

namespace qv
{

void reStartGame(bool toMainScene)
{
    wiring().endLogin();
    theProcess().restart(Value::map({{"isRestart", toMainScene}}));
    pauseMusic();
}

void appGlobalfunctionOnResume()
{
    // A moment later: what the platform took away is there again.
    delayCallBack(getRunningScene(), 0.1, [] {
        // Asked for again after the delay, because another view may have been entered in the
        // meantime, or none may be left.
        if (SceneBase* view = runningView())
            view->appGlobalfunctionOnResume();
    });
}

void appGlobalfunctionOnPause()
{
    if (SceneBase* view = runningView())
        view->appGlobalfunctionOnPause();
}

} // namespace qv
