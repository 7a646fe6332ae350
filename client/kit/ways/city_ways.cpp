/*
 * Takes the player to a building, its window or the store. Most ways ask chooseOrGoStore first: it
 * either hands back one of his buildings or has already opened the store, and then the way must
 * end. Scrolling goes through moveMapByBid, which waits a step, so windows can be closed or opened
 * before the map moves. The dialogs to close are collected apart from closing them, which lets a
 * caller fix the list now and act later.
 */
#include "client/kit/ways/city_ways.h"

#include "client/kit/pop_up_base_mask.h"
#include "client/kit/ways/own_buildings.h"
#include "client/player/game_user.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/navigation/city_map.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "client/tables/item_ids.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

// With a busy building of level 9 and an idle one of level 7, `best` is the 9 and `bestIdle` the
// 7.
struct Choice {
    MapId best;
    MapId bestIdle; // empty when all are being worked on
};

/// Nothing when the player has no such building: then the store has opened on it.
std::optional<Choice> chooseOrGoStore(std::string_view tab, std::string_view type, std::string_view job = {})
{
    const auto buildings = ownBuildings(type, job);
    if (buildings.empty()) {
        // For a type and job without a known id the store still opens on the tab, with an empty
        // value for the building.
        const std::optional<int64_t> id = getBuildIdByTypeJob(type, job);
        goStore(tab, id ? Value(*id) : Value());
        return {};
    }
    // ownBuildings sorts by falling level, so the first idle one is also the highest idle one.
    const auto idle = std::ranges::find(buildings, false, &BuildItemModel::isBusy);
    return Choice{buildings.front()->mapId(), idle == buildings.end() ? MapId() : (*idle)->mapId()};
}

} // namespace

void moveMapByBid(const MapId& building)
{
    // The id is captured by value because the caller's reference may be gone when the callback
    // runs.
    delayCallBack(getRunningScene(), 0, [building] {
        cityMap().cancelBuildClick();
        cityMap().moveMapByBid(building);
        cityMap().selectBuilding(building);
    });
}

void showInCity(const MapId& building)
{
    removeAllSceneChild();
    moveMapByBid(building);
}

void closeBuildClick() { cityMap().cancelBuildClick(); }

void removeAllSceneChild()
{
    if (SceneBase* scene = runningView())
        scene->closeAllPopView();
}

// Only collects, because closing a dialog may change the list of children that this loop walks.
std::vector<Ref<PopUpBaseMask>> dialogsToLeave()
{
    std::vector<Ref<PopUpBaseMask>> dialogs;
    if (const NodeRef scene = getRunningScene())
        for (const auto& view : scene->children())
            if (auto* dialog = dynamic_cast<PopUpBaseMask*>(view.get());
                dialog && dialog->visible() && !dialog->mustBeAnswered())
                dialogs.emplace_back(dialog);
    return dialogs;
}

void clearTheCity() { clearTheCityLater()(); }

Callback<> clearTheCityLater()
{
    // The list is taken when this function is called, not when the callback runs, so the loop
    // leaves alone a dialog that opens in between. One that has gone by then is skipped.
    return withSession([dialogs = dialogsToLeave()] {
        for (const Ref<PopUpBaseMask>& dialog : dialogs)
            if (dialog)
                dialog->onClose();
        removeAllSceneChild();
    });
}

void goStore(std::string_view tab, const Value& buildingId)
{
    if (SceneBase* scene = runningView())
        scene->goTo("store", tab, buildingId);
}

void showUpgradePage(const MapId& building)
{
    showOnScene(
        screens().buildingUpgrade(building, withSession([building] { cityMap().buildUpgrade(building); })));
}

void goToMoreOf(int64_t buildingId)
{
    const auto owned = ownPlayer().getBuildByID(buildingId);
    if (owned.empty() || ownPlayer().isSuggestBuild(buildingId))
        return goStore("build", buildingId);
    // Compares the level first, then idle before busy: of 5 idle, 3 busy and 3 idle it takes the
    // idle 3. `min` needs at least one element, which the return above ensures.
    const auto smallest = std::ranges::min(
        owned, {}, [](const auto& building) { return std::pair(building->getLevel(), building->isBusy()); });
    cityMap().moveMapByBid(smallest->mapId());
    // While the building is being worked on, the map moves there but no upgrade page opens.
    if (!smallest->isBusy())
        showUpgradePage(smallest->mapId());
}

void goSolderLevelUpView()
{
    // Takes the highest building even if it is busy, unlike crafting and barracks.
    if (const auto choice = chooseOrGoStore("army", "lvUp"))
        showOnScene(screens().soldierUpgrade(choice->best));
}

void goToCollectBuild(std::string_view job)
{
    if (const auto choice = chooseOrGoStore("build", "collect", job))
        showInCity(choice->best);
}

void goToInfirmary()
{
    if (const auto choice = chooseOrGoStore("mt", "cure"))
        showInCity(choice->best);
}

void goMakeMaterialView(const CraftingWay& way)
{
    // Runs in every case, also when the store opens or all workshops are busy.
    way.onBefore();
    const auto choice = chooseOrGoStore("army", "make", way.soldierItem ? "soldierItem" : "battleItem");
    if (!choice)
        return;
    if (!choice->bestIdle)
        return showInCity(choice->best);
    showOnScene(screens().crafting(choice->bestIdle, way.itemId));
    moveMapByBid(choice->best);
}

void goToSoldierProduction(const BarracksWay& way)
{
    const auto choice = chooseOrGoStore("army", "soldier");
    if (!choice)
        return;
    // All barracks are busy, so no window opens: with `mapStays` a tip says so in place of the
    // move.
    if (!choice->bestIdle)
        return way.mapStays ? TipLayer::playTipCode(2926) : showInCity(choice->best);
    showOnScene(screens().barracks(choice->bestIdle, way.isGoArmy));
    if (!way.mapStays)
        moveMapByBid(choice->best);
}

std::string getNationBuildPath(int nation)
{
    // The number is an index into FACTIONS, so it must be checked before the cast: -1 would turn
    // into a huge index.
    if (nation < 0 || nation > 2)
        return {};
    return concat(GlobalFun::QUORVALE_PATH, "build_", FACTIONS[static_cast<size_t>(nation)]);
}

} // namespace qv
