// What a building gathers and makes, and how fast.

#include "client/player/build_item_model.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/rules/figure.h"
#include "client/rules/prices.h"
#include "client/rules/production.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_settings.h"

#include <cmath>

namespace qv
{
namespace
{

// Without an hourglass the default Speed holds: 0 seconds and factor 1, which leaves the pace
// unchanged.
BuildItemModel::Speed speedOf(int64_t hourglass)
{
    if (hourglass == 0)
        return {};
    return {ConfigHelp::getHourglassEffect(hourglass).seconds,
            static_cast<double>(hourglassFactor(hourglass))};
}

bool isStorageFull(const std::string& resource)
{
    // Any resource other than "coin" is measured against the wood limit. A storage exactly at its
    // limit is full.
    const GameUser& player = ownPlayer();
    return player.getItemNum(resource) >=
           (resource == "coin" ? player.getGoldLimit() : player.getWoodLimit());
}

} // namespace

void BuildItemModel::setAction(const Value& action)
{
    // Takes a map, or an empty value of another kind, which stands for an empty map. None and
    // filled values that are not maps are refused, and the old action stays.
    const bool isGiven = action.isMap() || (!action.isNone() && action.empty());
    if (!isGiven || (isBuildType("collect") && !gathers()))
        return;
    action_ = record::readMap(action);
    // The queue is parsed first, then caught up, since items may have fallen due before the row
    // arrived.
    if (isBuildType("make")) {
        crafting_ = Crafting::of(action_);
        makeMaterial();
    }
}

BuildState BuildItemModel::getProductionState()
{
    if (action_.empty())
        return BuildState::normal;
    // Finishes due items before the harvest is looked at, or the state would lag behind. Work of a
    // work line then outranks whatever the building produces.
    makeMaterial();
    if (isBusy())
        return BuildState::building_up;
    if (isBuildType("make"))
        return getMakeHarvestNum() > 0 ? BuildState::complete : BuildState::building;
    return gathers() ? gatheringState() : BuildState::normal;
}

bool BuildItemModel::gathers() const
{
    return isBuildType("collect") && (getBuildJob() == "coin" || getBuildJob() == "wood");
}

BuildState BuildItemModel::gatheringState() const
{
    const int64_t gathered = getProduction();
    // A tenth of an hour's output is worth collecting: at 500 an hour that is 50, while 1 to 49
    // give `make` and 0 gives `building`. The hidden form lasts only while the storage is full, so
    // the bubble returns once there is room.
    if (gathered * 10 >= outputPerHour(*row_, getLevel()))
        return isHide_ && isStorageFull(getBuildJob()) ? BuildState::complete_hide : BuildState::complete;
    return gathered >= 1 ? BuildState::make : BuildState::building;
}

double BuildItemModel::getProductionSecond() const
{
    // At 1800 an hour this gives 0.5 a second, before the factor of a running speed-up; the cast
    // keeps the fraction.
    const int factor = speedingTime() > 0 ? Production::spedUpFactor : 1;
    return static_cast<double>(outputPerHour(*row_, getLevel()) * factor) / 3600;
}

int64_t BuildItemModel::getProduction() const
{
    if (!gathers() || action_.empty())
        return 0;
    return Production::of(action_).uncollected(SERVERTIME(), outputPerHour(*row_, getLevel()),
                                               getCapacityAddition(), speedingTime() > 0);
}

void BuildItemModel::speedNum(int64_t more)
{
    // Written back into the action, from which getProduction parses its figures anew on each call,
    // so the addition counts at once.
    if (gathers() && !action_.empty())
        action_.set("speedNum", Production::of(action_).speedNum + more);
}

Crafting::Pace BuildItemModel::craftingPace() const
{
    // The technology is added to the hourglass's factor, not multiplied: 2 and 0.5 make 2.5.
    return {speedUp_, speedOf(hourglassOf(*row_)).factor + getTechnologyEffect()};
}

double BuildItemModel::getCurrentMakeSurplusTime() const
{
    return isMake() ? crafting_.secondsLeft(SERVERTIME(), craftingPace()) : 0;
}

int64_t BuildItemModel::getCurrentMakeSurplusTimeShow() const
{
    // Rounded up so that 0.2 seconds still show as 1, and 0 appears only when the item is due.
    return static_cast<int64_t>(std::ceil(getCurrentMakeSurplusTime()));
}

int64_t BuildItemModel::getMakeSurplusTime() const
{
    return static_cast<int64_t>(std::ceil(crafting_.secondsLeftOfAll(SERVERTIME(), craftingPace())));
}

void BuildItemModel::makeMaterial()
{
    // When nothing has fallen due, action, sound and event are all left out, so this may be called
    // as often as one likes.
    if (!isMake() || crafting_.catchUp(SERVERTIME(), craftingPace()) == 0)
        return;
    const Value isHelp = action_["isHelp"]; // asked once for the whole job
    // The queue writes a fresh action, so "isHelp" has to be read before and put back after.
    action_ = crafting_.action();
    if (!isHelp.isNone())
        action_.set("isHelp", isHelp);
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec61);
    // Sent after the action is replaced, so that listeners who ask the building get the new
    // counts. "bid_" carries the id on the map, not the one in the table.
    GameEvent::dispatchEvent(GameEvent::EVENT_CHANGE_MAKE_BUILD_STATE, Value::map({{"bid_", id_.value()}}));
}

void BuildItemModel::setCurrentMakeSurplusTimeShowReduce() const
{
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_PRODUCTION_CHANGE, Value::map({{"bid", id_.value()}}));
}

void BuildItemModel::setSpeedingTime(const Value& row)
{
    // Replaces both fields, unlike onUpdata, which leaves those that the row lacks.
    speedUp_ = {figureOf(row["speed_time"]), figureOf(row["speed_duration"])};
}

int64_t BuildItemModel::speedingTime() const { return speedUp_.secondsLeft(SERVERTIME()); }

int64_t BuildItemModel::getSpeedNeed() const
{
    return speedingTime() > 0 ? 0 : speedUpPriceOf(*row_, getLevel());
}

BuildItemModel::Speed BuildItemModel::getHaveHourglassTimeAndTimes(bool force) const
{
    int64_t hourglass = 0;
    // Work of a work line comes first, and `force` does not matter then. An idle building uses its
    // own hourglass if forced or sped up; otherwise the factor is 1 plus the technology, such as
    // 1.25 for an effect of 0.25.
    if (isBusy())
        hourglass = ownPlayer().workLineSpeedUp().runs(SERVERTIME()) ? workLineHourglass : 0;
    else if (force || speedingTime() > 0)
        hourglass = hourglassOf(*row_);
    Speed speed = speedOf(hourglass);
    speed.factor += getTechnologyEffect();
    return speed;
}

double BuildItemModel::getTechnologyEffect() const
{
    return ownPlayer().technologyEffect(craftingTechnology);
}

bool BuildItemModel::isHaveHourglass() const
{
    const int64_t hourglass = isBusy() ? workLineHourglass : hourglassOf(*row_);
    // 0 means that this building has no hourglass, so the purse is not asked.
    return hourglass != 0 && ownPlayer().getItemNum(hourglass) > 0;
}

} // namespace qv
