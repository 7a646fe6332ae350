#pragma once

#include "base/value.h"

#include <optional>
#include <vector>

/// What the own player's workshops ask of him, without nodes.
namespace qv
{

class BuildItemModel;

/// So much of a material, of "coin" or of "wood".
struct CraftNeed {
    Value thing;
    int64_t total = 0;
    int64_t held = 0;

    bool isResource() const { return thing == "coin" || thing == "wood"; }
    bool isEnough() const { return held >= total; }
};

/// For `count` units: the materials in the order of the recipe, then the coins or the wood.
std::vector<CraftNeed> getNeedMaterial(int64_t itemId, int64_t count);
/// Materials come first: nobody should buy wood for a job that he cannot start anyway.
std::optional<CraftNeed> firstShortage(int64_t itemId, int64_t count);
/// The most units in one job; 0 for what no workshop makes.
int64_t jobLimitOf(int64_t itemId);

bool makesSoldierItems(const BuildItemModel& workshop);
/// The item of its job; 0 while it is idle.
int64_t jobItemOf(const BuildItemModel& workshop);
/// The diamonds that finish its job now; 0 when nothing is queued.
int64_t finishPriceOf(const BuildItemModel& workshop);

} // namespace qv
