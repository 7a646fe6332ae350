#pragma once

#include "client/rules/map_id.h"
#include "client/runtime/events/callback.h"
#include "engine/scene/ref.h"

#include <string>

/// What a player hears who meets a lock: what opens it, and a button that leads there. On the way, all
/// windows and dialogs close. The tutorial leads him elsewhere: as long as it runs, he only hears why.
namespace qv
{

class AlertYesNo;

/// The others are made of this.
///     showLock(getTipStr("beibao_1003"), [] { goToSoldierProduction(); });
/// `sureText`: of the button; empty: "Go".
void showLock(std::string why, std::function<void()> go, std::string sureText = {});
/// Likewise where nothing is locked, but he has too little.
void showLack(std::string why, std::function<void()> go, std::string sureText = {});

/// The main city must reach this level first. `onGo`: the player is on his way. Empty when it cannot grow any
/// more.
Ref<AlertYesNo> gotoMainCityUp(int64_t level, Callback<> onGo = {});
/// All windows close; then the page that tells what its next level takes, or the building while it is being
/// worked on.
void goToUpgrade(const MapId& building);

/// Likewise for any building of his.
void showBuildingLock(const MapId& building, int64_t level);
/// No barracks of his can train this soldier yet.
void showSoldierLock(int64_t soldierId);
/// The player himself must reach this level first: the training hall brings experience.
void showPlayerLevelLock(int64_t level);
/// `why` names a stage of the training hall.
void showStageLock(std::string why);
/// There is no room for more people.
void showPopulationLock();
/// This is for members of a guild.
void showGuildLock();

} // namespace qv
