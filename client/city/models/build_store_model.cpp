/*
 * Lists what the own player can put on his map, from the building table and his record.
 * getNewBuildList picks the ids of a page, getStoreBuilds turns them into offers and sorts them,
 * and getBuildCanBuildNum counts the room left under the main city's limits. An offer copies its
 * figures when it is made, so a page has to be listed again after the record changes.
 */
#include "client/city/models/build_store_model.h"

#include "client/player/game_user.h"
#include "client/tables/current.h"

#include <algorithm>

namespace qv
{

BuildStoreItemModel::BuildStoreItemModel(int64_t buildingId)
    : BuildItemModel(buildingId, 1),
      obstacle_(ownPlayer().canBuildReason(buildingId)),
      inCity_(ownPlayer().buildOnGrid(buildingId)),
      allowed_(getConfig().highestCount(static_cast<int>(ownPlayer().getMainCityBuildLevel())))
{
    // A building that was not won has no entry, and its counts keep their defaults.
    const auto& stock = ownPlayer().getBuyBuildings();
    if (const auto found = stock.find(buildingId); found != stock.end())
        bought_ = found->second;
}

std::optional<BuildStoreItemModel::Reason> BuildStoreItemModel::reason() const
{
    return obstacle_ ? std::optional(obstacle_->reason) : std::nullopt;
}

namespace BuildStoreModel
{

std::vector<int64_t> getNewBuildList(std::string_view kind)
{
    constexpr int forSale = 1;
    const GameUser& player = ownPlayer();
    const std::string faction = player.faction();
    std::vector<int64_t> ids;
    for (const BuildRow& row : tableOf<BuildRow>()) {
        const bool isOffered =
            row.cd == forSale && row.showType == kind && (row.faction.empty() || row.faction == faction);
        // Won buildings join the "limit" page even when their row is not for sale; one condition
        // for both keeps an id from appearing twice.
        if (isOffered || (kind == "limit" && player.getBuyBuildings().contains(row.number)))
            ids.push_back(row.number);
    }
    return ids;
}

std::vector<BuildStoreItemModel> getStoreBuilds(std::string_view kind)
{
    std::vector<BuildStoreItemModel> offers;
    for (const int64_t id : getNewBuildList(kind))
        offers.emplace_back(id);
    // An empty reason sorts before any other, which brings the buildable offers to the front.
    // Being stable, the sort keeps ids ascending among equal reasons.
    std::ranges::stable_sort(offers, {}, &BuildStoreItemModel::reason);
    return offers;
}

int64_t getBuildCanBuildNum(std::string_view kind)
{
    // Each of the three calls passes a known page, so this goes one level deep.
    if (kind != "army" && kind != "build" && kind != "mt")
        return getBuildCanBuildNum("army") + getBuildCanBuildNum("build") + getBuildCanBuildNum("mt");
    const auto mainCity = static_cast<int>(ownPlayer().getMainCityBuildLevel());
    // A copy, because looking up a missing id with [] inserts a zero.
    std::map<int64_t, int64_t> inCity = ownPlayer().buildOnGrid();
    int64_t more = 0;
    // A limit of 4 with 1 standing adds 3. The floor of 0 is applied per building, so one above
    // its limit does not eat up the room of another.
    for (const int64_t id : getNewBuildList(kind)) // what has no limit does not count
        more += std::max<int64_t>(tableOf<BuildRow>().find(id)->highestCount(mainCity) - inCity[id], 0);
    return more;
}

void onAddNewBuilds(const Value& awards)
{
    for (const auto& [thing, count] : awards.entries())
        if (const int64_t id = checkint(thing); BuildingValues(id).isLimitBuild()) {
            // The first award creates the entry. Both counts grow: 2 more on 1 won and 0 unplaced
            // make 3 and 2.
            auto& bought = ownPlayer().getBuyBuildings()[id];
            bought.count += checkint(count);
            bought.unplaced += checkint(count);
        }
}

} // namespace BuildStoreModel

} // namespace qv
