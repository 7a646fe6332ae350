/*
 * Ends, restarts, pauses and resumes the running game. A restart first closes the connections and
 * then hands the process a flag for where to go. The exit question hides the guide layer while it
 * is open, and the pause and resume notices go to whichever view is running, if there is one.
 */
#include "client/runtime/restart.h"

#include "client/channel/request.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/app.h"
#include "client/runtime/language_text.h"
#include "client/runtime/node_tool.h"
#include "client/runtime/process.h"
#include "client/runtime/scene_base.h"
#include "client/tables/config_help.h"
#include "engine/host/host.h"

namespace qv
{

void reStartGame(bool toMainScene)
{
    Request::closeRequestAndHeart();
    theProcess().restart(Value::map({{"isRestart", toMainScene}}));
    pauseMusic();
}

NodeRef endToAppHandleQV()
{
    const SceneBase* view = runningView();
    const NodeRef guide = view ? view->guideLayer : NodeRef();
    if (guide)
        guide->setVisible(false);
    return AlertYesNo::create({
        .msg = ConfigHelp::getTipStr(1476),
        .callBackFunc =
            [guide](int answer) {
                // Any answer but 1 keeps the game going and brings the guide back.
                if (answer == 1)
                    theHost().endApplication();
                else if (guide)
                    guide->setVisible(true);
            },
        .ttf_title = ConfigHelp::getTipStr(1607),
    });
}

void appGlobalfunctionOnResume()
{
    // A moment later: what the platform took away is there again.
    delayCallBack(getRunningScene(), 0.1, [] {
        // Looked up when the delay ends, because another scene may be running by then.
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
