#include "client/guide/camp/camp_ways.h"

#include "client/army/army.h"
#include "client/channel/rpc_slaves.h"
#include "client/fight/fight.h"
#include "client/goals/goals.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/locks.h"
#include "client/kit/ways/social_ways.h"
#include "client/modes/modes.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/city_map.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/start/app.h"
#include "client/shop/shop.h"
#include "client/social/social.h"

#include <algorithm>

namespace qv
{

namespace
{

using Way = std::function<void()>;
constexpr int64_t foundGuildHall = 41;

Way toBuilding(const std::shared_ptr<BuildItemModel>& building)
{
    return building ? Way([id = building->mapId()] { moveMapByBid(id); }) : Way();
}

Way toFirst(std::string_view type)
{
    const auto buildings = ownPlayer().getBuildByType(type);
    return buildings.empty() ? Way() : toBuilding(buildings.front());
}

/// A new one needs a free altar.
Way toHeroes(const TrainingCampRow& task)
{
    const auto altars = ownPlayer().getBuildByType("hero");
    const auto free = std::ranges::find_if(altars, [](const auto& altar) { return !altar->isHaveHero(); });
    if (task.action_type == "heroup" || free == altars.end())
        return [] { openHeroList(); };
    return toBuilding(*free);
}

Way toStore(const TrainingCampRow& task)
{
    constexpr std::pair<int64_t, const char*> shelves[] = {{9, "army"}, {11, "army"}, {60, "mt"}};
    const auto* shelf = std::ranges::find(shelves, task.number, &std::pair<int64_t, const char*>::first);
    if (shelf == std::end(shelves))
        return [] { goStore({}); };
    const int64_t building = Value(task.action_factor).toInt() + 100 * ownPlayer().getNationId();
    if (const auto owned = ownPlayer().getBuildByID(building); !owned.empty() && owned.front()->isBusy())
        return toBuilding(owned.front()); // it is being built
    return [tab = shelf->second, building] { goStore(tab, building); };
}

Way toGuildHall(const TrainingCampRow& task)
{
    if (task.number != foundGuildHall)
        return toFirst("sociaty");
    if (!ownPlayer().isInSociaty()) {
        showGuildLock();
        return {};
    }
    const auto hall = ownPlayer().getCountryBuild();
    if (hall && hall->isBusy()) {
        TipLayer::code("yindao_1015");
        return {};
    }
    if (!hall)
        return {};
    if (ownPlayer().isGuideSignComplete(GameUser::COUNTRYGUIDESIGN))
        return toBuilding(hall);
    return [] { GameEvent::dispatchEvent(GameEvent::GAME_QV_COUNTRY_GUIDE); }; // which leads there
}

/// Whether its hint is due: once.
bool isFirstTime(GameUser::GUIDE_SIGN_NUM sign)
{
    const bool isFirst = !ownPlayer().isGuideSignComplete(sign);
    if (isFirst)
        RpcCode::slaveGuideSign(sign, 1);
    return isFirst;
}

void toGuildChat()
{
    constexpr int guildTab = 2;
    ownPlayer().setChatindex(guildTab);
    addChatView(isFirstTime(GameUser::CHATAPPLYGUIDE) ? "apply" : "");
}

void toHeroTown()
{
    if (ownPlayer().isOpenTrialTower().isOpen)
        GameEvent::dispatchEvent(GameEvent::ON_OPEN_HERO_TOWN);
    else
        openPlayHub(PlayTab::activities, true);
}

void toBounties()
{
    if (ownPlayer().isOpenRewardTask().isOpen)
        openRewardOffer({});
    else
        openPlayHub(PlayTab::activities, true);
}

/// To what the task counts.
Way toTheCity(const TrainingCampRow& task)
{
    if (task.action_type == "trained")
        return [] { goToSoldierProduction(); };
    if (task.action_type == "exland")
        return [] { cityMap().moveToLand(); };
    if (task.action_type != "buildup")
        return toFirst("city");
    const int64_t building = Value(task.action_factor).toInt() + 100 * ownPlayer().getNationId();
    const auto owned = ownPlayer().getBuildByID(building);
    if (owned.empty())
        return [building] { goStore("build", building); };
    return toBuilding(std::ranges::max(owned, {}, &BuildItemModel::getLevel));
}

} // namespace

Way wayOfCamp(const TrainingCampRow& task)
{
    switch (task.leave) {
    case 1:
        return [] { openPlayHub(PlayTab::slaves); };
    case 2:
        return [] { openPlayHub(PlayTab::training); };
    case 3:
        return toStore(task);
    case 4:
        return [] { openShop("boxes"); };
    case 5:
        return toHeroes(task);
    case 6:
        return toFirst("lvUp");
    case 7:
        return [] { openSeason(); };
    case 8:
        return [go = toTheCity(task)] {
            runningView()->closeAllPopView();
            if (go)
                go();
        };
    case 9:
        return toGuildHall(task);
    case 10:
        return [] { addChatView(); };
    case 11:
        return toGuildChat;
    case 12:
        return toHeroTown;
    case 13:
        return [] { openTasks(TaskTab::growth); };
    case 14:
        return [] { openFriendsView(isFirstTime(GameUser::NEWPLAYERLEVERFRIEND)); };
    case 15:
        return toBounties;
    case 16:
        return toFirst("cure");
    case 17:
        return [] { openTasks(TaskTab::achievements); };
    case 18:
        return [] { goMakeMaterialView({.soldierItem = true}); };
    default:
        return {};
    }
}

} // namespace qv
