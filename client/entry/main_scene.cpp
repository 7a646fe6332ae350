#include "client/entry/main_scene.h"

#include "base/log.h"
#include "client/channel/request.h"
#include "client/channel/rpc_account.h"
#include "client/channel/socket_model.h"
#include "client/entry/main_scene_listeners.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/layout_format.h"
#include "client/player/game_user.h"
#include "client/runtime/device/jni_util.h"
#include "client/runtime/device/screen_fit.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound.h"
#include "client/runtime/start/process.h"
#include "client/runtime/start/restart.h"
#include "client/runtime/text/language_text.h"
#include "client/tables/config_help.h"
#include "engine/engine.h"

namespace qv
{

using ConfigHelp::getTipStr;

MainScene::MainScene(const Value& args) : SceneBase("MainScene"), args_(args), pops_(*this) {}

void MainScene::onEnter()
{
    resetDevice();
    addMainSceneListeners(*this);
    createLayoutNode("Layer_Main_City");
    pops_.setCity(layoutNode_.root());
    LayoutFormat::cover(layoutNode_.child("bg_"));
    GlobalLanguageHandle(layoutNode_.child("ttf_title"), getTipStr("city_welcome"), {.keepAlign = true});
    loadPlayer();
}

void MainScene::resetDevice()
{
    fitScreen(mainSceneTallest);
    setSize(theStage().size());
}

void MainScene::loadPlayer()
{
    say(getTipStr("city_loading"));
    const auto why = std::make_shared<std::string>(); // the server refused
    const auto ended = [this, why](Http::End end) {
        // A login that has ended has its own notice.
        if (end != Http::End::Result && !AUTH_KEY().empty())
            offerToLoadAgain(*why);
    };
    RpcCode_getUsersInfo({UID()}, 0,
                         {.reply = {this, [this](const Value& players) { showPlayer(players[0]); }},
                          .onError = {this, [why](const std::string& code) { *why = getTipStr(code); }},
                          .onEnd = {this, ended},
                          .showLoading = false});
}

void MainScene::showPlayer(const Value& record)
{
    if (const Result<void> loaded = loadOwnPlayer(record); !loaded) {
        logInfo(loaded.error());
        offerToLoadAgain({});
        return;
    }
    say(formatText(getTipStr("city_player"), ownPlayer().getName()));
    socketModel().createSocket();
    if (args_.has("error_msg")) // why the player is back in the city
        TipLayer::playErrorCode(args_["error_msg"]);
}

void MainScene::say(std::string_view words)
{
    GlobalLanguageHandle(layoutNode_.child("ttf_player"), words, {.keepAlign = true, .style = "message"});
}

void MainScene::offerToLoadAgain(std::string_view why)
{
    const auto answered = [this](int answer) {
        if (answer == 1)
            loadPlayer();
        else
            reStartGame(false);
    };
    const auto question =
        AlertYesNo::create({.msg = concat(getTipStr("load_city_failed"), why.empty() ? "" : "\n", why),
                            .callBackFunc = {this, answered}});
    question->isFreeClose(false);
    question->setCloseBtnState(false);
    question->setSureText(getTipStr("retry"));
    question->setCancelText(getTipStr(3176));
}

void MainScene::addToPopList(std::unique_ptr<Node> view, bool /*keepBuild*/) { pops_.push(std::move(view)); }

bool MainScene::removePopList(NodeRef view, bool showMap, bool silent)
{
    return pops_.pop(std::move(view), showMap, silent);
}

void MainScene::appGlobalfunctionOnPause() { globals().leavelGameTime = theClock().deviceTime(); }

void MainScene::appGlobalfunctionOnResume()
{
    const int64_t left = std::exchange(globals().leavelGameTime, 0);
    if (left == 0)
        return;
    GameEvent::dispatchEvent(GameEvent::EVENT_LEAVEL_GAME);
    const int64_t away = theClock().deviceTime() - left;
    if (away > 300 && JniUtil::payData().isNone()) {
        Request::closeRequestAndHeart();
        theProcess().restart({});
        pauseMusic();
    } else {
        RpcCode::getUsersInfo(away >= 60);
    }
}

} // namespace qv
