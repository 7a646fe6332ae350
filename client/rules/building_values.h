#pragma once

#include "client/rules/soldier_model.h"
#include "client/tables/rows/build_row.h"

#include <optional>

namespace qv
{

/// A building of one kind at one level: what it costs, needs and gives. The server stores the level that is
/// being built, so while it is busy a building shows, and works as, the one below.
/// `next` asks for the level above that, as far as there is one; `atMax` for the highest.
class BuildingValues
{
public:
    /// An id without a row is a building of no kind, 6 x 6 tiles large, that gives nothing.
    explicit BuildingValues(int64_t buildingId, int64_t level = 1, bool isBusy = false);
    virtual ~BuildingValues() = default;

    int64_t getBid() const { return bid_; }
    const BuildRow& getConfig() const { return *row_; }
    bool hasConfig() const { return row_->number != 0; }
    /// Being built, upgraded, cleared or opened.
    virtual bool isBusy() const { return isBusy_; }

    // --- kind -------------------------------------------------------------------------------------------
    const std::string& getBuildType() const { return row_->buildtype; }
    bool isBuildType(std::string_view kind) const { return getBuildType() == kind; }
    bool isCity() const { return isBuildType("city"); }
    bool isBuildTypeHero() const { return isBuildType("hero"); }
    bool isBuildTypeSociaty() const { return isBuildType("sociaty"); }
    bool isDefBuild() const { return isBuildType("mt"); }
    bool isFightDefBuild() const { return isBuildType("troops"); }
    bool isBox() const { return isBuildType("box"); }
    bool isDefArmy() const { return row_->defArmy; }
    /// Only to be had as a reward.
    bool isLimitBuild() const { return row_->cd == 2; }
    const std::string& getBuildJob() const { return row_->job; }
    const std::string& getBuildShowType() const { return row_->showType; }
    const std::vector<int64_t>& getGrade() const { return row_->grade; }
    int getNumTileX() const { return hasConfig() ? row_->numTileX : 6; }
    int getNumTileY() const { return hasConfig() ? row_->numTileY : 6; }

    // --- levels -----------------------------------------------------------------------------------------
    /// The one that it shows.
    int64_t getLevel() const;
    int64_t getBuildLevel(bool next = false) const { return oneAbove(getLevel(), next); }
    /// The one that is stored.
    int64_t getRealLevel() const { return level_; }
    int64_t getBuildRealLevel(bool next = false) const { return oneAbove(level_, next); }
    /// During its first construction.
    bool isBuilding() const { return level_ <= 1 && isBusy(); }
    int64_t getLevelLimit() const;
    bool isLevelLimit() const { return getLevelLimit() <= level_; }
    bool isBuildCanUp() const { return growth().upgradePrice.levels() > 0; }
    /// Its column in the tables of limits.
    std::string getIdb() const { return limitColumn(row_->nation()); }
    /// The main city that it takes to grow beyond `level`, its own by default; 0 when none will do.
    int64_t getBuildUpNeedMainCityLevel(int nation = 2, std::optional<int64_t> level = {}) const;

    // --- what reaching a level costs and brings -----------------------------------------------------------
    int64_t getBuildCredits() const { return row_->credits; }
    int64_t getBuildExp(bool next = false) const { return figure(growth().buildExp, getBuildLevel(next)); }
    /// The buildings that come new.
    const std::vector<int64_t>& getNewLockBuild(bool next = false) const;
    /// What the next level lets it make.
    const std::vector<int64_t>& getBuildUnlockSoldier() const;
    const std::vector<int64_t>& getBuildUnlockMaterial() const;

    // --- what it gives ------------------------------------------------------------------------------------
    virtual int64_t getCityDefAddition() const;
    int64_t getPersonAddition(bool next = false) const;
    /// More than the level below.
    int64_t getCurrentLevelCityDefAdd() const { return gainOf(growth().cityDef); }
    int64_t getCurrentLevelPersonAdd() const { return gainOf(growth().person); }
    int64_t getGoldLimitAddition(bool next = false) const;
    int64_t getWoodLimitAddition(bool next = false) const;
    /// An hour.
    int64_t getGoldProAddition(bool next = false, bool atMax = false) const;
    int64_t getWoodProAddition(bool next = false, bool atMax = false) const;
    int64_t getCapacityAddition(bool next = false, bool atMax = false) const;
    /// All that it can make by now, in the order of its levels.
    std::vector<int64_t> getBuildLockSoldierList() const;
    std::vector<int64_t> getBuildLockSoldierListMaterial() const;
    /// The level to which it raises a soldier; -1 for one whom it does not know.
    int64_t getSoldierLimit(bool next, int64_t soldierId) const;
    /// The population of wounded soldiers that it holds.
    int64_t getBuildCureSoldier() const { return entry(growth().proinjury); }
    int64_t getHeroLevelLimit() const { return entry(growth().heroLevel); }
    /// Its next level when that lets heroes grow further, else 0.
    int64_t getHeroNextUpLevel() const;
    /// The population of the guild's soldiers that it holds, and the rows of a formation open to them.
    int64_t getReinForce() const { return entry(growth().reinforce); }
    int getCountryHelpLine(bool defMode = false) const;
    int64_t getBuildHP() const { return entry(growth().buildHP); }
    /// The soldier that it sends into battle. `choice` counts from 1.
    SoldierModel dispatchedSoldier(int64_t choice) const;

    // --- of the main city ---------------------------------------------------------------------------------
    /// The population that others may steal here, and that the player may steal elsewhere.
    int64_t getStolenSoldiersAllPopulation() const { return entry(growth().stolen_soldiers); }
    int64_t getStealSoldiersAllPopulation() const { return entry(growth().be_stolen); }
    struct KeyYield {
        int64_t cells = 0; // of the defence that must be filled
        int64_t keys = 0;
    };
    KeyYield getOpenYield() const { return {entry(growth().open_yield), getYieldKey()}; }
    int64_t getYieldKey() const { return entry(growth().yield_key); }

protected:
    const BuildRow::Growth& growth() const { return row_->growth; }
    static int64_t figure(const PerLevel<int64_t>& byLevel, int64_t level);
    std::string limitColumn(int nation) const;

    int64_t bid_;
    int64_t level_;
    const BuildRow* row_;

private:
    int64_t oneAbove(int64_t level, bool next) const;
    int64_t levelAsked(bool next, bool atMax) const { return atMax ? getLevelLimit() : getBuildLevel(next); }
    int64_t gainOf(const PerLevel<int64_t>& byLevel) const;

    template <class T>
    T entry(const std::vector<T>& byLevel) const
    {
        return atLevel(byLevel, getLevel(), Outside::Nothing);
    }

    bool isBusy_;
};

} // namespace qv
