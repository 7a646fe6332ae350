#pragma once

#include "client/player/building_looks.h"
#include "client/rules/countdown.h"
#include "client/rules/crafting.h"
#include "client/rules/map_id.h"

#include <memory>

namespace qv
{

class HeroModel;

/// A tile of the city map.
struct TileXY {
    int x = 0;
    int y = 0;

    bool operator==(const TileXY&) const = default;
};

/// What the map shows over a building.
enum class BuildState {
    normal = 0,
    building = 1,      // at work, with nothing to collect
    complete = 2,      // worth collecting
    make = 3,          // a little has gathered
    complete_hide = 4, // worth collecting, but the storages are full and the player knows
    building_up = 5,   // being built or upgraded
};

/// One object of a city map as the server last told it: a building, a closed plot, a chest or a cage.
/// All that runs is reckoned from the server's clock when it is asked for; nobody has to count it down.
/// Work lines, guild and purse are those of the logged-in player, also in a visited city.
class BuildItemModel : public BuildingLooks
{
public:
    /// `row`: the server's, with at least "cid".
    explicit BuildItemModel(const Value& row);
    /// One that stands nowhere, to read its figures and pictures.
    BuildItemModel(int64_t buildingId, int64_t level);

    /// Takes the fields that the row has.
    void onUpdata(const Value& row);

    const MapId& mapId() const { return id_; }
    /// `layout`: 1 to 3, or 0 for the one in use. Guild hall, cages and chests have fixed places.
    TileXY getTileXY(int layout = 0) const;

    // --- the work of a work line --------------------------------------------------------------------------
    bool isBusy() const override { return getBuildingTimeShow() > 0; }
    /// Seconds left.
    int64_t getBuildingTimeShow() const;
    const Countdown& countdown() const { return countdown_; }
    /// Takes the fields of the countdown alone.
    void setBuildingTime(const Value& row);
    int64_t getBuildStartTime() const { return countdown_.build_start_time; }
    void setBuildStartTime(const Value& time);
    /// Seconds of it that the latest speed-up of the work lines has covered.
    int64_t getWorkerTimeDuration() const;

    // --- upgrading --------------------------------------------------------------------------------------
    /// The whole length of the work for its stored level, or the next.
    int64_t getLevelTime(bool next = false) const;
    /// `atMainCity`: at the level of the player's main city, which is what chests cost.
    int64_t getUpgradeCoin(bool next = false, bool atMainCity = false) const;
    int64_t getUpgradeWood(bool next = false, bool atMainCity = false) const;
    /// Of the main city: the player's level that its next level needs. Of others: their highest level now.
    int64_t getBuildUpNeed(int nation = 2) const;

    // --- what its kind keeps in the row's "action" --------------------------------------------------------
    const Value& getction() const { return action_; }
    void setAction(const Value& action);
    /// Also lets a workshop finish what is due.
    BuildState getProductionState();
    /// The player has tapped the bubble of a harvest that his storages cannot hold.
    void setIsHide(bool is) { isHide_ = is; }

    // --- gathering coins or wood --------------------------------------------------------------------------
    double getProductionSecond() const;
    /// Not yet collected.
    int64_t getProduction() const;
    void speedNum(int64_t more);

    // --- making items -----------------------------------------------------------------------------------
    bool isMake() const { return crafting_.itemNum > 0; }
    int64_t getMakeOneTime() const { return crafting_.cd; }
    int64_t getMakeItemNum() const { return crafting_.itemNum; }
    int64_t getMakeHarvestNum() const { return crafting_.harvestNum; }
    /// Seconds left of the item in progress: exactly, and rounded up.
    double getCurrentMakeSurplusTime() const;
    int64_t getCurrentMakeSurplusTimeShow() const;
    /// Of the whole queue.
    int64_t getMakeSurplusTime() const;
    /// Finishes the items that are due, with one sound and one EVENT_CHANGE_MAKE_BUILD_STATE.
    void makeMaterial();
    /// The map's tick of a workshop: tells its window to show the time anew.
    void setCurrentMakeSurplusTimeShowReduce() const;

    // --- speed-ups --------------------------------------------------------------------------------------
    struct Speed {
        int64_t seconds = 0; // that an hourglass lasts
        double factor = 1;
    };
    /// Of its production.
    const SpeedUp& speedUp() const { return speedUp_; }
    /// Takes "speed_time" and "speed_duration"; what is missing becomes 0.
    void setSpeedingTime(const Value& row);
    /// Seconds left of it.
    int64_t speedingTime() const;
    /// The diamonds for one; 0 while one runs.
    int64_t getSpeedNeed() const;
    /// How fast what it does now runs; with `force`, how fast its production would under an hourglass.
    Speed getHaveHourglassTimeAndTimes(bool force = false) const;
    double getTechnologyEffect() const;
    /// The player owns an hourglass for what it does now.
    bool isHaveHourglass() const;

    // --- the guild hall ---------------------------------------------------------------------------------
    bool isCountryOpened() const { return action_["locked"] == 0 || action_["locked"] == "0"; }
    bool isCountryAndNotOpened() const { return isBuildTypeSociaty() && !isCountryOpened(); }
    void setCountryOpened();
    int64_t getCityDefAddition() const override;
    /// The population of the guild's soldiers in it.
    int64_t getCurForce() const;

    // --- a building that sends soldiers into battle -------------------------------------------------------
    /// Which of its choices, from 1.
    int64_t getDisId() const;
    SoldierModel getSoldier() const { return dispatchedSoldier(getDisId()); }

    // --- an altar ---------------------------------------------------------------------------------------
    /// nullptr empties it.
    void setHero(std::shared_ptr<HeroModel> hero) { hero_ = std::move(hero); }
    const std::shared_ptr<HeroModel>& getHero() const { return hero_; }
    bool isHaveHero() const { return hero_ != nullptr; }
    /// 0 without a hero.
    int64_t getHid() const;
    std::string getHeroBuildFrontPic(int64_t stage = 1) const { return hero_ ? heroFrontPic(stage) : ""; }

    // --- a cage -----------------------------------------------------------------------------------------
    void addSlave(std::string uid) { slaveId_ = std::move(uid); }
    void removeSlave() { slaveId_.clear(); }
    /// Empty without one.
    const std::string& getSlave() const { return slaveId_; }
    void updaSlaveInfo(Value info) { slave_info = std::move(info); }
    int64_t getSlaveExpMaxNum() const;
    int64_t getSlaveKeyMaxNum() const;

    int64_t map_pos = 0;               // tile y x 100 + tile x
    int64_t skin_id = 0;               // the row of "build" that it uses in place of its own
    int64_t landId = 1;                // of a plot
    int64_t treasureId = 1;            // of a chest
    Value box_awards;                  // of a chest: counts by item or resource
    std::vector<std::string> beStolen; // by these players
    Value slave_info = Value::map();
    bool isInEmbattle = false; // stands in the formation that is being edited

private:
    bool gathers() const;
    BuildState gatheringState() const;
    Crafting::Pace craftingPace() const;
    int64_t priceLevel(bool next, bool atMainCity) const;

    MapId id_;
    Countdown countdown_;
    mutable bool isWorkOver_ = false; // and stays so, whatever becomes of the speed-up that ended it
    SpeedUp speedUp_;
    Value action_ = Value::map();
    Crafting crafting_; // the action of a workshop
    bool isHide_ = false;
    std::shared_ptr<HeroModel> hero_;
    std::string slaveId_;
};

} // namespace qv
