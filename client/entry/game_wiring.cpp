/*
 * Fills the table of functions through which the runtime reaches the game: to make scenes, start
 * services, end a login, send reports and cancel dialogs. The small functions before the table
 * adapt calls of the game to the signatures it expects.
 */
#include "client/entry/game_wiring.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/http.h"
#include "client/channel/request.h"
#include "client/channel/rpc_account.h"
#include "client/entry/first_run/guide_welcome_scene.h"
#include "client/entry/login_scene.h"
#include "client/entry/main_scene.h"
#include "client/entry/services.h"
#include "client/entry/update/update_scene.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/leave_game.h"

namespace qv
{

namespace
{
// One factory serves all the scenes; Base is the type that the table expects, Scene for the update
// scene and SceneBase for the others.
template <class Made, class Base = SceneBase>
std::unique_ptr<Base> make(const Value& params)
{
    return create<Made>(params);
}

void sendErrorReport(const std::string& report)
{
    Http::post(ACT_ERROR_COLLECT_CODE, Value::map({{"msg", report}}), {.showLoading = false});
}

void sendCommonData(const std::string& flags) { RpcCode::changeSet({.giftPrompt = flags}); }

void cancelDialog(NodeRef dialog)
{
    // A question is cancelled through its own handler; another dialog is just removed.
    if (const auto question = dialog.as<AlertYesNo>())
        question->onCancelHandle();
    else
        dialog->remove();
}
} // namespace

Wiring gameWiring()
{
    return {
        .makeUpdateScene = make<UpdateScene, Scene>,
        .makeLoginScene = make<LoginScene>,
        .makeMainScene = make<MainScene>,
        .makeWelcomeScene = make<GuideWelcomeScene>,
        .startServices = startServices,
        .endLogin = Request::closeRequestAndHeart,
        .sendErrorReport = sendErrorReport,
        .sendCommonData = sendCommonData,
        .askToLeave = endToAppHandleQV,
        .cancelDialog = cancelDialog,
    };
}

} // namespace qv
