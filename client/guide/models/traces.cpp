/*
 * Tells from the player's record how far the tutorial has really come. A table pairs steps with
 * checks on buildings, soldiers, name and achievements, and lastStepDone() follows the chain of
 * steps and keeps the last one whose check holds.
 */
#include "client/guide/models/traces.h"

#include "client/guide/models/guide_item_model.h"
#include "client/player/game_user.h"
#include "client/rules/ground.h"

#include <algorithm>

namespace qv
{

namespace
{

using namespace GuideType;

// Null while the player has no such building, so callers test it before use.
record::Building buildingOf(int64_t step)
{
    return ownPlayer().getBuildByBid(GuideItemModel(step).building());
}

// The step is a template argument because the plain function pointers in `traces` cannot carry a
// captured value.
template <int64_t placed>
bool stands()
{
    return buildingOf(placed) != nullptr;
}

template <int64_t placed>
bool isReady()
{
    const record::Building building = buildingOf(placed);
    return building && !building->isBusy();
}

bool isCityGrowing()
{
    const record::Building city = ownPlayer().getMainCityBuild();
    return city && city->isBusy();
}

// Level 2 alone is not enough: a city that is busy again counts as growing.
bool hasCityGrown() { return !isCityGrowing() && ownPlayer().getMainCityBuildLevel() >= 2; }

/// The tutorial's own count: many of them may have fallen since.
bool areSoldiersTrained() { return ownPlayer().guideHaveSoldierNum >= soldiersToTrain; }

bool isAwardOfCityTaken()
{
    // Each nation has its own achievement, numbered from a common base: nation 2 has base + 2.
    const TaskModel* city = ownPlayer().getAchievementById(achievementOfCity + ownPlayer().getNationId());
    return city && city->getStarNum() > 0 && !city->isCanReward();
}

struct Trace {
    int64_t step;
    // True when the step's action shows in the record.
    bool (*isLeft)();
};
constexpr Trace traces[] = {
    {placeTreasury, stands<placeTreasury>},
    {afterTreasury, isReady<placeTreasury>},
    {placeLumberYard, stands<placeLumberYard>},
    {finishLumberYard, isReady<placeLumberYard>},
    {placeTower, stands<placeTower>},
    {finishTower, isReady<placeTower>},
    {trainSoldiers, areSoldiersTrained},
    {cityIsNamed, [] { return ownPlayer().is_name; }},
    {hurryUpgrade, isCityGrowing},
    {finishUpgrade, hasCityGrown},
    {claimAchievement, isAwardOfCityTaken},
    {placeWall, [] { return ownPlayer().buildOnGrid(Ground::wallId) > 0; }},
};

} // namespace

std::optional<int64_t> lastStepDone(int64_t from)
{
    // A step without a trace does not end the walk, so a later trace covers earlier gaps: if only
    // the third step of a chain shows, the third is the answer. The walk ends before a gift or at
    // a step without a row, so the table's chain must reach one of these and not run in a circle.
    std::optional<int64_t> last;
    for (GuideItemModel at(from); at.exists() && !bringsGift(at.getStep());
         at = GuideItemModel(at.getNextStep())) {
        const auto trace = std::ranges::find(traces, at.getStep(), &Trace::step);
        if (trace != std::end(traces) && trace->isLeft())
            last = at.getStep();
    }
    return last;
}

bool bringsGift(int64_t step) { return step == soldierGift || step == awardGift; }

} // namespace qv
