#pragma once

#include "client/rules/map_id.h"
#include "client/runtime/events/callback.h"
#include "engine/scene/ref.h"

#include <string_view>
#include <vector>

/// Leads the player to a place in his city, from any screen. Where he lacks the building, the store opens on
/// it; of several he gets the one of the highest level.
namespace qv
{

class PopUpBaseMask;

/// In the next step: scrolls there, opens its menu and selects it.
void moveMapByBid(const MapId& building);
/// For a way that ends there: first closes all windows, which would hide the city.
void showInCity(const MapId& building);
void closeBuildClick();
/// Closes all full-screen windows.
void removeAllSceneChild();
/// The open dialogs that need no answer.
std::vector<Ref<PopUpBaseMask>> dialogsToLeave();
/// Closes those and all windows.
void clearTheCity();
/// For a way that opens something first: closes the dialogs that are open now, and all windows.
Callback<> clearTheCityLater();
/// `tab`: "build", "army" or "dec".
void goStore(std::string_view tab, const Value& buildingId = {});
/// For more of what such buildings give: to the store, or to the smallest of them when he may have no more.
void goToMoreOf(int64_t buildingId);
/// The page that tells what its next level brings, with the button that starts the work.
void showUpgradePage(const MapId& building);

void goSolderLevelUpView();
/// The producer of "coin" or "wood".
void goToCollectBuild(std::string_view job);
void goToInfirmary();

struct CraftingWay {
    bool soldierItem = false; // else items for battles
    Callback<> onBefore;
    int64_t itemId = 0; // chosen from the start
};
/// The window opens only on a workshop that is not being upgraded.
void goMakeMaterialView(const CraftingWay& way = {});

struct BarracksWay {
    bool mapStays = false;
    bool isGoArmy = false; // the army's tab first
};
/// Likewise.
void goToSoldierProduction(const BarracksWay& way = {});

/// The folder with the pictures of a nation's buildings; empty for a nation that has none.
std::string getNationBuildPath(int nation);

} // namespace qv
