#include "client/entry/main_scene.h"

#include "client/channel/request.h"
#include "client/channel/rpc_code.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/game_event.h"
#include "client/runtime/globals.h"
#include "client/runtime/language_text.h"
#include "client/runtime/layout.h"
#include "client/runtime/process.h"
#include "client/runtime/restart.h"
#include "client/runtime/screen_fit.h"
#include "client/runtime/tip_layer.h"
#include "client/tables/config_help.h"
#include "engine/engine.h"

namespace qv
{

using ConfigHelp::getTipStr;

MainScene::MainScene(const Value& args) : SceneBase("MainScene"), args_(args), pops_(*this) {}

void MainScene::onEnter()
{
    resetDevice();
    city_ = Layout::loadLayer("Layer_Main_City");
    pops_.setCity(city_.addTo(*this));
    GlobalLanguageHandle(city_.child("ttf_title"), getTipStr("city_welcome"), {.keepAlign = true});
    loadPlayer();
}

void MainScene::resetDevice()
{
    fitScreen(1.55f);
    setSize(theStage().size());
}

void MainScene::loadPlayer()
{
    const auto say = [this](std::string_view words) {
        GlobalLanguageHandle(city_.child("ttf_player"), words, {.keepAlign = true});
    };
    say(getTipStr("city_loading"));
    RpcCode_getUsersInfo({UID()}, 0,
                         [self = Ref<MainScene>(this), say](const Value& players) {
                             if (!self)
                                 return;
                             const Value& name = players[0]["name"];
                             if (name.isNone()) {
                                 self->offerToLoadAgain();
                                 return;
                             }
                             say(formatText(getTipStr("city_player"), name));
                             if (self->args_.has("error_msg")) // why the player is back in the city
                                 TipLayer::playErrorCode(self->args_["error_msg"]);
                         },
                         {.onEnd =
                              [self = Ref<MainScene>(this)](Http::End end) {
                                  // A login that has ended has its own notice.
                                  if (self && end != Http::End::Result && !AUTH_KEY().empty())
                                      self->offerToLoadAgain();
                              },
                          .showLoading = false});
}

void MainScene::offerToLoadAgain()
{
    const auto question =
        AlertYesNo::create({.msg = getTipStr("load_city_failed"), .callBackFunc = [this](int answer) {
                                if (answer == 1)
                                    loadPlayer();
                                else
                                    reStartGame(false);
                            }});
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
    if (away > 300) {
        Request::closeRequestAndHeart();
        theProcess().restart({});
        pauseMusic();
    } else {
        RpcCode::getUsersInfo(away >= 60);
    }
}

} // namespace qv
