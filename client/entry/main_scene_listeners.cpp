/*
 * Connects events from the network, battles, guides and activities to what the main scene shows in
 * answer. One call adds the network sign and registers the listeners, each tied to the scene node.
 * The handlers keep no state except the one for minors, whose closure remembers the notice it has
 * opened.
 */
#include "client/entry/main_scene_listeners.h"

#include "client/channel/socket_model.h"
#include "client/events/events.h"
#include "client/guide/guide.h"
#include "client/kit/alert_notices.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/network_sign.h"
#include "client/modes/modes.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"
#include "client/social/social.h"
#include "engine/host/host.h"

namespace qv
{

namespace
{

void sendMinorAway(Ref<AlertYesNo>& notice)
{
    // The event may come again while the notice is open; a second one would bring another notice
    // with a countdown of its own.
    if (notice)
        return;
    notice = showMinorsNotice();
    notice->onSetTimeOutHandle(10, withSession([] { theHost().endApplication(); }));
}

void battleLeft()
{
    if (guideController().isInStep(GuideType::leaveFirstBattle))
        guideController().doGuideHandle();
}

// A sign of 2 starts the chest guide and 1 leads to the hero tasks; other values lead to the
// soldier tasks, and an event without a sign does nothing.
void guideToNewPlayerTask(const Event& event)
{
    constexpr int64_t toHero = 1, toChest = 2;
    if (!event.fields.has("sign"))
        return;
    // Must come before the guide or the tasks open, since it would close a window that they had
    // put on the stack.
    runningView()->closeAllPopView();
    if (event["sign"] == toChest)
        return startPurpleBoxGuide();
    openNewPlayerTasks(event["sign"] == toHero ? CampGuide::hero : CampGuide::soldiers);
}

void showPlayerInfo(const Event& event) { openProfile(event["data"]["uid"].toText()); }

} // namespace

void addMainSceneListeners(Node& scene)
{
    using namespace GameEvent;
    scene.add(create<NetworkSign>(), Layer::dialog);
    // The lambda is mutable because the reference to the notice lives in it from one event to the
    // next.
    addEventListener(SocketModel::YOUNG_PEOPLE_TIME_OUT,
                     {scene, [notice = Ref<AlertYesNo>()]() mutable { sendMinorAway(notice); }});
    addEventListener(EVENT_QV_BATTLE_NORMAL_EXIT, {scene, battleLeft});
    addEventListener(GAME_QV_NEW_PLAYER_TASK_GUIDE_EVENT, {scene, guideToNewPlayerTask});
    addEventListener(ON_OPEN_HERO_TOWN, {scene, openHeroTown});
    addEventListener(ON_OPEN_PLAYER_INFO, {scene, showPlayerInfo});
    addEventListener(ActivityModel::GOTO_ACTIVITY_SHOP, {scene, [](const Event& event) {
                                                             !event["etype"].isNone()
                                                                 ? openActivity(event["etype"].toText())
                                                                 : openActivityShop();
                                                         }});
}

} // namespace qv
