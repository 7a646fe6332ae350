/*
 * Answers what a building shows at this moment: its bar, prompt, harvest bubble, cage sign and
 * haste. The functions keep no state and compute from the record, the owner and the server's
 * clock, so they must be asked again as time passes. Where several answers could apply, the first
 * matching test wins and the order of the tests is the priority. `promptOf` compares a building's
 * wish from `wishOf` with those of its own kind, and `isStoreFull` serves prompts and harvests
 * alike.
 */
#include "client/city/building/building_look.h"

#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/constants.h"
#include "client/tables/config_help.h"

namespace qv
{

namespace
{

using ConfigHelp::getTipStr;

BuildingBarLook barFor(const char* picture, int64_t left, int64_t total)
{
    // 30 seconds left of 120 give 0.75. A total of 0 or less counts as nothing done, which avoids
    // the division.
    const double done = total > 0 ? 1 - static_cast<double>(left) / static_cast<double>(total) : 0;
    // The clamp covers a time left that exceeds the total or is negative. Rounding goes down, so
    // 99.6 shows as 99.
    return {picture, std::floor(static_cast<float>(std::clamp(done, 0.0, 1.0) * 100)), left};
}

std::optional<BuildingBarLook> craftingBar(const BuildItemModel& workshop, const GameUser& owner)
{
    if (workshop.getMakeSurplusTime() <= 0)
        return {};
    BuildingBarLook bar =
        barFor("com_build_bar_2.png", workshop.getCurrentMakeSurplusTimeShow(), workshop.getMakeOneTime());
    // Replaces the seconds that `barFor` put in: the filling follows the current piece, the number
    // the whole remaining time.
    bar.seconds = workshop.getMakeSurplusTime();
    bar.offersHelp = owner.isMine() && workshop.getBuildJob() == "soldierItem" &&
                     checkint(workshop.getction()["isHelp"]) != 1;
    return bar;
}

bool trains(const BuildItemModel& building, const GameUser& owner)
{
    // The queues are those of the own player, whose barracks have the same ids as everybody's.
    return owner.isMine() && GameUser::getSsProductionSoldiersPerSonByBid(building.mapId());
}

} // namespace

std::optional<BuildingBarLook> barOf(const BuildItemModel& building, const GameUser& owner)
{
    if (const int64_t left = building.getBuildingTimeShow(); left > 0) {
        // The duration sent with the countdown comes first; the level's own time stands in when
        // that is 0.
        const int64_t told = building.countdown().build_cd, total = told > 0 ? told : building.getLevelTime();
        BuildingBarLook bar = barFor("com_build_bar.png", left, total);
        // Boxes are left out because `hasteOf` answers `Builders` for anything busy, whether or
        // not builders work on it.
        bar.isHurried = hasteOf(building, owner) == Haste::Builders && !building.isBox();
        return bar;
    }
    // With a term from 100 to 500 and 100 seconds left, the bar stands at 75 percent.
    if (const record::Servitude& term = owner.getMySlave(); building.isCity() && term.secondsLeft() > 0)
        return barFor("com_build_bar.png", term.secondsLeft(), term.end_time - term.begin_time);
    // A living hero does not end the search; the tests below still get their turn.
    if (const auto& hero = building.getHero(); hero && hero->getRebornTime() > 0)
        return barFor("com_build_bar_1.png", hero->getRebornTime(), hero->getRebornAllTime());
    // Returns even without a bar, so a workshop never reaches the test below.
    if (building.isBuildType("make"))
        return craftingBar(building, owner);
    if (const int64_t left = owner.getCountryApplyTime() - SERVERTIME();
        building.isBuildTypeSociaty() && left > 0)
        return barFor("com_build_bar.png", left, COUNTRY_APPLY_TIME);
    return {};
}

namespace
{

std::string wishOf(BuildItemModel& building, const GameUser& owner)
{
    // Others' buildings and busy ones have no wish, so they do not silence their neighbours in
    // `promptOf` either.
    if (!owner.isMine() || building.isBusy())
        return {};
    if (building.isBuildType("make") && (building.isMake() || building.getMakeHarvestNum() > 0))
        return {};
    // A storage has something to say only once it is full.
    if (building.isBuildType("storage") && !isStoreFull(owner, building.getBuildJob()))
        return {};
    // Asked before training, so barracks without room say this even while their queue runs.
    if (building.isBuildType("soldier") && owner.getPersonCanAdd() <= 0)
        return getTipStr(3340);
    if (building.isBuildType("soldier") && trains(building, owner))
        return getTipStr("build_hint_1000");
    return building.getPopTipName();
}

} // namespace

std::string promptOf(BuildItemModel& building, const GameUser& owner)
{
    std::string wish = wishOf(building, owner);
    if (wish.empty())
        return {};
    // Runs in list order up to the building itself. Of three barracks with the same wish the first
    // speaks and the other two find it and stay silent; once the first is busy, the second takes
    // over.
    for (const auto& other : owner.getBuildByID(building.getBid())) { // one speaks for all of its kind
        // Without this stop a building would meet its own wish and silence itself.
        if (other->mapId() == building.mapId())
            break;
        if (wishOf(*other, owner) == wish)
            return {};
    }
    return wish;
}

std::optional<HarvestLook> harvestOf(BuildItemModel& building, const GameUser& owner)
{
    if (!owner.isMine() || building.getProductionState() != BuildState::complete)
        return {};
    // Any job but wood gets the coin picture, while a job other than wood or coin never turns the
    // bubble red.
    if (building.isBuildType("collect"))
        return HarvestLook{building.getBuildJob() == "wood" ? "wood" : "coin", 0,
                           isStoreFull(owner, building.getBuildJob())};
    // An item id of 0 means that there is nothing to collect.
    if (const int64_t item = checkint(building.getction()["itemId"]); item != 0)
        return HarvestLook{"", item};
    return {};
}

std::string cageSignOf(const BuildItemModel& cage, const GameUser& owner, const std::string& leaver)
{
    constexpr int64_t ransomed = 1, revolted = 2;
    // An `is_award` in the record settles the sign: 0 and 1 have their figures, any other value
    // gives none. The leaver counts only when the field is absent.
    if (const Value& isDone = cage.slave_info["is_award"]; !isDone.isNone())
        return checkint(isDone) == 0 ? "paiqian_new" : checkint(isDone) == 1 ? "shouhuo" : "";
    const auto left = owner.slaveState.find(leaver);
    // Also the way out for an empty or unknown `leaver`.
    if (left == owner.slaveState.end())
        return {};
    return left->second == ransomed ? "shujin" : left->second == revolted ? "dikang" : "";
}

Haste hasteOf(const BuildItemModel& building, const GameUser& owner)
{
    // A busy building never answers `Production`, even if its production is sped up as well.
    if (building.isBusy())
        return owner.getIsWorkerSpeed() > 0 ? Haste::Builders : Haste::None;
    return building.speedingTime() > 0 ? Haste::Production : Haste::None;
}

bool isAtWork(BuildItemModel& building, const GameUser& owner)
{
    // Work rests during construction, so the job figure stays hidden until the building is idle
    // again.
    if (building.isBusy())
        return false;
    return building.isBuildType("make") ? building.isMake() : trains(building, owner);
}

bool isBrimful(const BuildItemModel& building)
{
    // Reaching the capacity exactly already counts as full.
    return building.isBuildType("collect") && building.getProduction() >= building.getCapacityAddition();
}

bool isStoreFull(const GameUser& owner, std::string_view resource)
{
    if (resource == "wood")
        return owner.getWood() >= owner.getWoodLimit();
    return resource == "coin" && owner.getCoin() >= owner.getGoldLimit();
}

bool isChestOrPlot(const BuildItemModel& building)
{
    return building.isBox() || building.isBuildType("landBox") || building.isBuildType("land");
}

} // namespace qv
