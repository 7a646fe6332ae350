/*
 * The city is a map from map id to shared building models, and the functions here fill it, search
 * it and add up its defence. initBuildings() starts anew from the server's rows, takeCityOf()
 * merges another city into this one, and later rows change the models in place, so whoever holds a
 * model sees the change. Searches walk the map in the order of map ids, which decides between
 * equals; without a match they give an empty pointer or list. The defence figures leave out what
 * is still being built.
 */
#include "client/player/record/buildings.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/tables/current.h"
#include "client/tables/rows/build_row.h"

#include <algorithm>

namespace qv::record
{

namespace
{
/// By map id.
template <class Test>
std::vector<Building> thoseOf(const std::map<MapId, Building>& buildings, Test test)
{
    std::vector<Building> chosen;
    for (const auto& [id, building] : buildings)
        if (test(*building))
            chosen.push_back(building);
    return chosen;
}

// The lowest map id wins if there are several.
Building firstOfType(const std::map<MapId, Building>& buildings, std::string_view type)
{
    for (const auto& [id, building] : buildings)
        if (building->isBuildType(type))
            return building;
    return {};
}

bool strengthensDefenders(const BuildItemModel& building)
{
    return building.isDefArmy() && !building.isBuilding();
}

// The pointer to member picks the column of the table, so hit points and attack follow one rule. A
// negative figure counts as 0.
int64_t bonusOf(const BuildItemModel& building, PerLevel<double> BuildRow::Growth::*figure)
{
    if (!strengthensDefenders(building))
        return 0;
    return std::max<int64_t>(checkint((building.getConfig().growth.*figure).at(building.getLevel())), 0);
}
} // namespace

void Buildings::initBuildings(const Value& groups)
{
    // This also drops what the map has added, unlike takeCityOf().
    buildings.clear();
    // A row needs a known `cid` and a `map_id` that is not empty. Of two rows with the same map id
    // the later one stays.
    for (const auto& [name, group] : entriesOf(groups))
        for (const auto& [key, row] : entriesOf(group))
            if (tableOf<BuildRow>().find(checkint(row["cid"])) && !row["map_id"].textView().empty())
                buildings[MapId(row["map_id"].toText())] = std::make_shared<BuildItemModel>(row);
}

// For example, with a plot and A here, and A and B there: the plot stays, A takes over the other's
// contents, and B is added.
void Buildings::takeCityOf(const Buildings& other)
{
    // The map puts plots among the buildings, and slaves into the cages.
    const auto isOfMap = [](const Building& one) {
        return one->isBuildType("land") || one->isBuildType("occuWorld");
    };
    // What the other city lacks goes, except what the map itself has put here.
    std::erase_if(buildings, [&](const auto& one) {
        return !isOfMap(one.second) && !other.buildings.contains(one.first);
    });
    // A new building is shared with the other city. One already here has its contents overwritten
    // rather than its pointer replaced, so that holders of the model keep the current one; plots
    // and cages keep their own contents.
    for (const auto& [id, fresh] : other.buildings)
        if (const auto [held, isNew] = buildings.try_emplace(id, fresh); !isNew && !isOfMap(fresh))
            *held->second = *fresh;
    layouts_ = other.layouts_;
    cur_buildings_csys = other.cur_buildings_csys;
    buy_buildings_ = other.buy_buildings_;
    box_list_ = other.box_list_;
}

void Buildings::onUpdataHandle(const Value& rows)
{
    for (const auto& [id, row] : rows.entries())
        if (const Building building = getBuildByBid(MapId(id)))
            building->onUpdata(row);
}

void Buildings::updaBuildsAction(const Value& actions)
{
    // Only `action_` is taken from a row; its other fields are ignored.
    for (const auto& [id, row] : actions.entries())
        if (const Building building = getBuildByBid(MapId(id)))
            building->setAction(row["action_"]);
}

Building Buildings::getBuildByBid(const MapId& id) const { return entryOr(buildings, id); }

Building Buildings::getMainCityBuild() const { return firstOfType(buildings, "city"); }

int64_t Buildings::getMainCityBuildLevel() const
{
    const Building city = getMainCityBuild();
    return city ? city->getLevel() : 0;
}

Building Buildings::getCountryBuild() const { return firstOfType(buildings, "sociaty"); }

std::vector<Building> Buildings::getBuildByType(std::string_view type, std::string_view job) const
{
    // An empty `job` accepts all of that type.
    std::vector<Building> chosen = thoseOf(buildings, [&](auto& one) {
        return one.isBuildType(type) && (job.empty() || one.getBuildJob() == job);
    });
    // The sort is stable, so buildings with the same id remain in the order of their map ids.
    std::ranges::stable_sort(chosen, std::greater(), &BuildItemModel::getBid);
    return chosen;
}

std::vector<Building> Buildings::getBuildByID(int64_t buildingId) const
{
    return thoseOf(buildings, [&](auto& one) { return one.getBid() == buildingId; });
}

std::vector<Building> Buildings::getBuildByIDSameLv(int64_t buildingId, int64_t level) const
{
    return thoseOf(buildings, [&](auto& one) {
        return one.getBid() == buildingId && one.getLevel() == level && !one.isBusy() &&
               one.speedingTime() <= 0;
    });
}

std::vector<Building> Buildings::getBuildingNoWorkById(int64_t buildingId) const
{
    return thoseOf(buildings,
                   [&](auto& one) { return one.getBid() == buildingId && one.getction().empty(); });
}

Building Buildings::getNotBuildingBuildByTypeLevelMax(std::string_view type, std::string_view job) const
{
    Building highest;
    // The comparison is strict, so among equal levels the first in the order of getBuildByType()
    // is kept: of levels 3, 5 and 5 the first 5.
    for (const Building& building : getBuildByType(type, job))
        if (!building->isBuilding() && (!highest || building->getLevel() > highest->getLevel()))
            highest = building;
    return highest;
}

bool Buildings::isHaveBuildByType(std::string_view type, std::string_view job) const
{
    // A building still under construction does not count, even if it is the only one.
    return getNotBuildingBuildByTypeLevelMax(type, job) != nullptr;
}

std::map<int64_t, int64_t> Buildings::buildOnGrid() const
{
    std::map<int64_t, int64_t> counts;
    // An id of which there is none gets no entry, rather than a 0.
    for (const auto& [id, building] : buildings)
        ++counts[building->getBid()];
    return counts;
}

std::vector<Building> Buildings::getDefBuilds() const
{
    // isDefBuild() alone is not enough: the building must also pass the test that the bonuses use,
    // so the list holds no unfinished one.
    std::vector<Building> chosen =
        thoseOf(buildings, [](auto& one) { return one.isDefBuild() && strengthensDefenders(one); });
    std::ranges::stable_sort(chosen, std::less(), &BuildItemModel::getBid);
    return chosen;
}

std::vector<Building> Buildings::getFightDefBuilds() const
{
    // Whether it strengthens the defenders does not matter here. Negating the level in the sort
    // key puts the highest first within an id: levels 2, 7 and 4 come out as 7, 4, 2.
    std::vector<Building> chosen =
        thoseOf(buildings, [](auto& one) { return one.isFightDefBuild() && !one.isBuilding(); });
    // The first of a kind sends its soldiers: the highest, of equals the one that was built first.
    std::ranges::stable_sort(chosen, std::less(),
                             [](const Building& one) { return std::pair(one->getBid(), -one->getLevel()); });
    return chosen;
}

int64_t Buildings::getDefBuildHpAddValue() const
{
    // Buildings that give no bonus add 0, so no filter is needed before the sum.
    return sumOfBuildings([](auto& one) { return bonusOf(one, &BuildRow::Growth::hpAdd); });
}

int64_t Buildings::getDefBuildAttAddValue() const
{
    return sumOfBuildings([](auto& one) { return bonusOf(one, &BuildRow::Growth::attAdd); });
}

int64_t Buildings::get_maxHp() const
{
    // While needAddBuild is set the answer is 0, whatever stands in the city.
    return user().needAddBuild ? 0 : sumOfBuildings([](auto& one) { return one.getCityDefAddition(); });
}

} // namespace qv::record
