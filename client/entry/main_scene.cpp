/*
 * Hands what the game asks of its running scene to the parts that do it: windows to the pop stack,
 * fights to the battle code, places and build menus to the city. Entering fits the screen first,
 * then adds the listeners and the city, which the stack shows and hides from then on. Pause and
 * resume share one time in globals(), and its age decides between going on and a restart.
 */
#include "client/entry/main_scene.h"

#include "client/battle/battle.h"
#include "client/channel/request.h"
#include "client/channel/rpc_account.h"
#include "client/city/city.h"
#include "client/entry/main_scene_listeners.h"
#include "client/kit/rewards/reward_toasts.h"
#include "client/runtime/device/jni_util.h"
#include "client/runtime/device/screen_fit.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound.h"
#include "client/runtime/start/process.h"
#include "engine/engine.h"

namespace qv
{

MainScene::MainScene(const Value& args) : SceneBase("MainScene"), args_(args), pops_(*this) {}

void MainScene::onEnter()
{
    resetDevice();
    addMainSceneListeners(*this);
    // The scene owns the city view, and the stack gets a reference by which to show and hide it.
    pops_.setCity(add(create<MainCityView>(UID(), args_)));
}

void MainScene::resetDevice()
{
    fitScreen(mainSceneTallest);
    setSize(theStage().size());
}

CityMap* MainScene::getMapController() { return ownMap(); }

std::vector<int> MainScene::getBuildMenu(const MapId& building) const { return qv::getBuildMenu(building); }

void MainScene::goTo(std::string_view place, const Value& a, const Value& b) { goToPlace(place, a, b); }

void MainScene::addToPopList(std::unique_ptr<Node> view, bool keepBuild)
{
    // Runs for an empty view too, so a call without a window still ends the placing of a building.
    if (GameWorldController* map = ownMap(); map && !keepBuild)
        map->buildCancel();
    pops_.push(std::move(view));
}

bool MainScene::removePopList(NodeRef view, bool showMap, bool silent)
{
    return pops_.pop(std::move(view), showMap, silent);
}

bool MainScene::isInFightView() const { return battleScreen() != nullptr; }

void MainScene::gotoQvFightScene(const FightEntry& entry)
{
    RewardViewBarrage::removeAllBarrage();
    // Without a battle this passes an empty reference: nothing is removed, but the event of a
    // changed stack still goes out.
    removePopList(battleScreen());
    if (entry.isDefend)
        openDefenceEditor();
    else
        openBattle(entry);
}

void MainScene::onAutoBattleHandle(const FightEntry& entry)
{
    if (!entry.isDefend)
        openAutoBattle(entry);
}

void MainScene::appGlobalfunctionOnPause()
{
    globals().leavelGameTime = theClock().deviceTime();
    if (BattleScreen* battle = battleScreen())
        battle->onPause();
}

void MainScene::appGlobalfunctionOnResume()
{
    // 0 stands for "not away". Taking the time and clearing it in one step makes a second resume
    // without a pause count as no absence.
    const int64_t left = std::exchange(globals().leavelGameTime, 0);
    const bool wasAway = left != 0;
    const int64_t away = wasAway ? theClock().deviceTime() - left : 0;
    if (wasAway)
        GameEvent::dispatchEvent(GameEvent::EVENT_LEAVEL_GAME);
    if (BattleScreen* battle = battleScreen()) // also one that the restart ends: its time has run on
        battle->onResume(away);
    // Exactly 300 seconds still continue the session, 301 restart it, unless pay data is present.
    // The return keeps the old session from asking for the user's information.
    if (away > 300 && JniUtil::payData().isNone()) {
        Request::closeRequestAndHeart();
        theProcess().restart({});
        pauseMusic();
        return;
    }
    // After 59 seconds away the argument is false, after 60 it is true.
    if (wasAway)
        RpcCode::getUsersInfo(away >= 60);
}

} // namespace qv
