#include "client/goals/task_ways.h"

#include "client/army/army.h"
#include "client/city/city.h"
#include "client/fight/fight.h"
#include "client/guide/guide.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/own_buildings.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/city_map.h"
#include "client/shop/shop.h"
#include "client/social/social.h"

namespace qv
{

namespace
{

void toStore(std::string_view tab, std::optional<int64_t> building = {})
{
    constexpr int64_t wall = 10013;
    if (guideController().isInStep(GuideType::openStoreForWall)) {
        guideController().stepManage(GuideType::openStoreForWall);
        return goStore("dec", wall);
    }
    goStore(tab, building ? Value(*building) : Value());
}

/// To the best one; to the store while he has none.
void toBuilding(std::string_view type, std::string_view job, std::string_view tab)
{
    if (const auto buildings = ownBuildings(type, job); !buildings.empty()) {
        showInCity(buildings.front()->mapId());
        GameEvent::dispatchEvent(GameEvent::EVENT_GUIDE);
    } else {
        toStore(tab, getBuildIdByTypeJob(type, job));
    }
}

using Way = void (*)();

constexpr Way waysOfTasks[] = {
    [] {},
    [] {},
    [] { goToSoldierProduction(); },
    [] { openFriendsView(); },
    [] { openPlayHub(PlayTab::slaves); },
    [] { openPlayHub(PlayTab::training); },
    [] { goToCollectBuild("wood"); },
    [] { goToCollectBuild("coin"); },
    [] { openFriendsView(false, true); },
    [] { toBuilding("soldier", {}, "army"); },
    [] { toBuilding("sociaty", {}, "build"); },
    [] { openHeroList(); },
    [] {
        removeAllSceneChild();
        cityMap().moveToLand();
    },
    goSolderLevelUpView,
    [] { toStore("dec"); },
    [] { toBuilding("storage", "wood", "build"); },
    [] { toBuilding("storage", "coin", "build"); },
    [] { toBuilding("lvUp", {}, "army"); },
    [] { toBuilding("cure", {}, "mt"); },
    [] { toBuilding("city", {}, "build"); },
    [] { openShop(); },
    [] { goMakeMaterialView({.soldierItem = true}); },
    [] { goMakeMaterialView(); },
    [] { toStore("mt"); },
    [] { toStore("army"); },
    [] { openPlayHub(PlayTab::activities, true); },
    [] { openShop("boxes"); },
};

constexpr Way waysOfLevels[] = {
    [] {},
    [] {},
    [] { goToSoldierProduction(); },
    [] { menu_click("contact"); },
    [] { openPlayHub(PlayTab::slaves); },
    [] { openPlayHub(PlayTab::training); },
    [] { goToCollectBuild("wood"); },
    [] { goToCollectBuild("coin"); },
    [] { menu_click("contact"); },
};

} // namespace

void goToTask(int code)
{
    if (code >= 0 && code < std::ssize(waysOfTasks))
        waysOfTasks[code]();
}

void goToGoalOfLevel(int code)
{
    if (code >= 0 && code < std::ssize(waysOfLevels))
        waysOfLevels[code]();
}

} // namespace qv
