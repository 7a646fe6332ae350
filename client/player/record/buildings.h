#pragma once

#include "client/player/build_item_model.h"
#include "client/player/record/part.h"

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <vector>

namespace qv::record
{

using Building = std::shared_ptr<BuildItemModel>;

/// What stands on the city's map, where it stands, and what may be added.
class Buildings : public Part<Buildings>
{
public:
    /// With cages and chests. The map adds what the player builds and takes away what he sells.
    std::map<MapId, Building> buildings;

    /// In the server's groups of rows; rows that the table "build" lacks are left out.
    void initBuildings(const Value& groups);
    /// Rows by map id; those of buildings that the city lacks are ignored.
    void onUpdataHandle(const Value& rows);
    /// {`action_`} by map id.
    void updaBuildsAction(const Value& actions);

    // --- finding; a single one may be empty ------------------------------------------------------------
    const std::map<MapId, Building>& getAllbuildings() const { return buildings; }
    Building getBuildByBid(const MapId& id) const;
    Building getMainCityBuild() const;
    /// 0 without one.
    int64_t getMainCityBuildLevel() const;
    /// The guild's building.
    Building getCountryBuild() const;
    /// Of a `buildtype`, and of a `job` when one is given; the highest building id first.
    std::vector<Building> getBuildByType(std::string_view type, std::string_view job = {}) const;
    std::vector<Building> getBuildByID(int64_t buildingId) const;
    /// Those at that level that are neither worked on nor sped up.
    std::vector<Building> getBuildByIDSameLv(int64_t buildingId, int64_t level) const;
    /// Those without an action.
    std::vector<Building> getBuildingNoWorkById(int64_t buildingId) const;
    /// The highest of those that have been built to the end.
    Building getNotBuildingBuildByTypeLevelMax(std::string_view type, std::string_view job = {}) const;
    /// Whether one has been built to the end.
    bool isHaveBuildByType(std::string_view type, std::string_view job = {}) const;
    /// How many there are, of each building id or of one.
    std::map<int64_t, int64_t> buildOnGrid() const;
    int64_t buildOnGrid(int64_t buildingId) const { return std::ssize(getBuildByID(buildingId)); }

    /// Of a figure that each building answers.
    template <class Figure>
    int64_t sumOfBuildings(Figure figure) const
    {
        int64_t sum = 0;
        for (const auto& [id, building] : buildings)
            sum += figure(*building);
        return sum;
    }

    // --- the defence; only what has been built to the end ----------------------------------------------
    /// Those that strengthen all defenders, by building id.
    std::vector<Building> getDefBuilds() const;
    /// Those that send out soldiers.
    std::vector<Building> getFightDefBuilds() const;
    int64_t getDefBuildHpAddValue() const;
    int64_t getDefBuildAttAddValue() const;
    /// The hit points of the city.
    int64_t get_maxHp() const;

    // --- what may be built -------------------------------------------------------------------------------
    /// The store sorts by these numbers.
    enum class Reason { needMoney = 1, needWood, needGold, buildLimit, needLevel };
    struct Obstacle {
        Reason reason;
        int64_t need = 0; // the level of the main city that allows one more
    };
    /// Why there cannot be one more of them now; nothing when there can.
    std::optional<Obstacle> canBuildReason(int64_t buildingId) const;
    /// Whether he may build one more, and full storages would pay for it.
    bool isSuggestBuild(int64_t buildingId) const;
    bool isBuildOpen(int64_t buildingId) const;
    /// The building of his nation that a column of the tables of limits names, such as "b10017".
    int64_t getCityNewBuildOpen(std::string_view column) const;
    /// The highest level that it may reach now.
    int64_t getBuildLevelLimit(const BuildItemModel& building) const;
    /// The soldiers that his highest barracks trains, and all that those of his nation ever do.
    std::vector<int64_t> getLockSoldierList() const;
    std::vector<int64_t> getAllSoldierListData() const;

    /// Of a building that only comes as a reward.
    struct Bought {
        int64_t count = 0;
        int64_t unplaced = 0;
    };
    /// By building id; the store changes it as it places them.
    std::map<int64_t, Bought>& getBuyBuildings() { return buy_buildings_; }
    const std::map<int64_t, Bought>& getBuyBuildings() const { return buy_buildings_; }
    void setBuyBuildings(const Value& pairs);

    // --- the layouts 1 to 3; `current` is the one in force, any other number an empty one ---------------
    using Layout = std::map<MapId, TileXY>;
    static constexpr int current = 0;

    const Layout& getBuildingsCsys(int layout = current) const;
    void setBuildingsCsys(Layout places, int layout);
    /// From [x, y] by map id.
    static Layout readLayout(const Value& places);
    void changeCityCsys(int from, int to) { setBuildingsCsys(getBuildingsCsys(from), to); }
    std::optional<TileXY> getBuildingsCsysByBid(const MapId& id, int layout = current) const;
    /// Without a place the building leaves that layout.
    void setBuildingsCsysByBid(const MapId& id, std::optional<TileXY> place, int layout = current);
    /// The buildings that need a place in that layout and have none.
    std::vector<MapId> getBuildingsNotCreated(int layout = current) const;

    int cur_buildings_csys = 1;

    // --- chests on the map -------------------------------------------------------------------------------
    /// Rows by treasure id. One that has gone stays among the buildings until the map has removed it.
    const std::map<int64_t, Value>& getMapBoxList() const { return box_list_; }
    Value getMapBoxByTreasureId(int64_t treasureId) const;
    /// All of them, as {box_list}.
    void createMapBox(const Value& mapBox);
    /// Those that changed, as {box_list} or as the list itself; an empty row is a chest that has gone.
    void setMapBox(const Value& mapBox);
    void setMapBoxByIndexID(int64_t treasureId, const Value& row);
    /// By its treasure id, or the chest on a plot by its map id.
    void lostMapBox(const Value& id);

protected:
    /// Buildings, layouts and chests. A building that both have keeps its model.
    void takeCityOf(const Buildings& other);

private:
    /// Nothing for a number that names none.
    std::optional<size_t> layoutIndex(int layout) const;
    /// Whether the main city allows one more.
    bool hasRoomFor(const BuildRow& row) const;

    std::map<int64_t, Bought> buy_buildings_;
    std::array<Layout, 3> layouts_;
    std::map<int64_t, Value> box_list_;
};

} // namespace qv::record
