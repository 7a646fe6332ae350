#pragma once

#include "client/player/build_item_model.h"

#include <optional>
#include <string_view>

/// Finding buildings of the own player by what they do.
namespace qv
{

/// The id that such a building has in the player's nation: "lvUp", "soldier" or "cure" with any job, "make"
/// of "soldierItem" or "battleItem", "collect" of "coin" or "wood". Nothing for others.
std::optional<int64_t> getBuildIdByTypeJob(std::string_view type, std::string_view job = {});
/// The id of his nation's storage for "coin" or "wood".
int64_t storageIdFor(std::string_view resource);

/// The first level at which such a building makes this soldier or item; 0 when none does.
int64_t levelToMake(int64_t buildingId, int64_t id);
/// Of his nation's barracks.
int64_t barracksLevelFor(int64_t soldierId);

/// Whether he has as many of them as he may now, each at its highest level.
bool isBuiltOut(int64_t buildingId);

/// Those of a `buildtype` of the table "build", and of a `job` when one is given; the highest level first.
std::vector<std::shared_ptr<BuildItemModel>> ownBuildings(std::string_view type, std::string_view job = {});

} // namespace qv
