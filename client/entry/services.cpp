#include "client/entry/services.h"

#include "client/army/army.h"
#include "client/battle/battle.h"
#include "client/channel/socket_model.h"
#include "client/city/city.h"
#include "client/events/events.h"
#include "client/festival/festival.h"
#include "client/goals/goals.h"
#include "client/guide/guide.h"
#include "client/guild/guild.h"
#include "client/hud/hud.h"
#include "client/kit/kit.h"
#include "client/platform/platform.h"
#include "client/player/game_user.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/session/server_clock.h"
#include "client/runtime/session/session.h"
#include "client/runtime/session/setting_model.h"
#include "client/runtime/start/start_up.h"
#include "client/shop/shop.h"
#include "client/social/social.h"
#include "client/works/works.h"

namespace qv
{

// A new service gets its line here. It may use tables, texts and all that stands above it, and goes before
// these do. Those of the features belong between the clock and the settings, in this order: tutorial, battle,
// guild, socket, chat (which listens to the socket), soldier production, activities.
void startServices()
{
    GlobalFun::readRegistryAnew();
    startUp().ISIPV6 = false;
    GlobalCheckLiuHai();
    session().get<ServerClock>();
    startKit();
    startPlatform();
    startPlayer();
    startCity();
    startGuide();
    startBattles();
    startGuild();
    session().get<SocketModel>();
    startSocial();
    startArmy();
    startEvents();
    startFestival();
    startWorks();
    startShop();
    startHud();
    startGoals();
    session().get<SettingModel>();
}

} // namespace qv
