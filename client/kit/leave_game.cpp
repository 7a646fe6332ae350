/*
 * Asks whether to quit the application, and hides the guide layer of the running view, if there is
 * one, while the question stands.
 */
#include "client/kit/leave_game.h"

#include "client/kit/alert_yes_no.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"
#include "engine/host/host.h"

namespace qv
{

NodeRef endToAppHandleQV()
{
    const SceneBase* view = runningView();
    const NodeRef guide = view ? view->guideLayer : NodeRef();
    if (guide)
        guide->setVisible(false);
    // Only 1 ends the application; after any other answer the guide layer comes back.
    const auto answered = [guide](int answer) {
        if (answer == 1)
            theHost().endApplication();
        else if (guide)
            guide->setVisible(true);
    };
    return AlertYesNo::create({
        .msg = ConfigHelp::getTipStr(1476),
        .callBackFunc = withSession(answered),
        .ttf_title = ConfigHelp::getTipStr(1607),
    });
}

} // namespace qv
