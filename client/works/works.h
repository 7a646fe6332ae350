#pragma once

#include "client/rules/map_id.h"
#include "client/runtime/events/callback.h"

/// The windows in which the player works with his buildings. They open above the running scene.
namespace qv
{

/// Hands the upgrade page down to `Screens`; showUpgradePage() opens it from anywhere.
void startWorks();

/// In place of one that is open. `tab`: "army", "build", "mt", "dec" or "limit"; empty: the one that he saw
/// last. It points at `buildingId`. A pick raises EVENT_QV_CREATE_NEW_BUILD with that id as `bid`.
NodeRef openBuildStore(std::string_view tab = {}, int64_t buildingId = 0);

/// As if he had last seen it open on that tab.
void rememberStoreTab(std::string_view tab);

/// What a building of the city on the screen is and does.
NodeRef openBuildInfo(const MapId& building);

} // namespace qv
