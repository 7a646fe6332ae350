#include "client/runtime/restart.h"

#include "client/channel/request.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/app.h"
#include "client/runtime/constants.h"
#include "client/runtime/language_text.h"
#include "client/runtime/node_tool.h"
#include "client/runtime/process.h"
#include "client/runtime/scene_base.h"
#include "client/runtime/session.h"
#include "client/tables/config_help.h"
#include "engine/host/host.h"
#include "engine/scene/stage.h"

namespace qv
{

namespace
{
struct Cutout {
    float width = 0; // design units
};

/// In pixels of the device; the left side counts when both have one.
float cutoutPixels()
{
    const Size frame = theStage().frameSize();
    if (theHost().isDesktop())
        return frame.width / frame.height > 2.03f ? 50 : 0;
    const Value cutout = theHost().cutout();
    const double left = cutout["left"].toReal();
    const double right = cutout["right"].toReal();
    return static_cast<float>(left > 0 ? left : std::max(right, 0.0));
}
} // namespace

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
        if (SceneBase* view = runningView())
            view->appGlobalfunctionOnResume();
    });
}

void appGlobalfunctionOnPause()
{
    if (SceneBase* view = runningView())
        view->appGlobalfunctionOnPause();
}

float GlobalLiuHaiW() { return session().get<Cutout>().width; }

void GlobalCheckLiuHai()
{
    session().get<Cutout>().width = cutoutPixels() * DEVICE_DEFAULT_WIDTH / theStage().frameSize().width;
}

} // namespace qv
