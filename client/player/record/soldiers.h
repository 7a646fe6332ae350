#pragma once

#include "client/player/army.h"
#include "client/player/record/part.h"
#include "client/rules/map_id.h"
#include "client/rules/soldier_model.h"

#include <map>

namespace qv::record
{

/// The soldiers, their levels, and the room that all units take.
class Soldiers : public Part<Soldiers>
{
public:
    using Stock = std::map<int64_t, SoldierModel>;

    /// The idle ones. A kind that only stands in the defence may be there with none.
    const Stock& getSoldiers() const { return soldiers_; }
    const SoldierModel* getSoldierById(int64_t id) const;
    int64_t getSoldierNum(int64_t id) const;
    bool checkSoldiersIsInFree() const;
    /// Those in the defence, and those that guard his slaves' cities.
    Stock getDefSoldiers() const;
    Stock getOccupySoldiers() const;

    /// Counts by soldier: all of them, without an event.
    void setSoldiers(const Value& counts);
    /// Counts by soldier: only those that changed.
    void upDataSoldiers(const Value& counts);
    /// Fewer for a count below 0.
    void addSoldiers(int64_t id, int64_t count);
    /// The queues of all barracks.
    static void upDataSoldiersProduct(const Value& queues);

    const std::map<int64_t, int64_t>& getSoldierLv() const { return soldierLv_; }
    void setSoldierLv(const Value& levels);
    int64_t getSoldierLevel(int64_t id) const;
    /// The level at which he fields a soldier: one stolen from another nation follows the own counterpart.
    int64_t getStealSoldiersLv(int64_t id) const;
    /// The level that the server has told; 0 when it has told none.
    int64_t canTrain(int64_t id) const;
    /// When the server has confirmed it.
    void soldierUpGrade(int64_t id);

    // --- population ----------------------------------------------------------------------------------------
    /// What the buildings have room for.
    int64_t personMax() const;
    /// In use: by all units, by those that are not in training, and by those that he can attack with.
    int64_t getPersonCurReal() const { return getPersonCurHave() + getProductionSoldiersPerSon(); }
    int64_t getPersonCurHave() const;
    int64_t getisHaveAvailablePerson() const;
    /// What is shown as in use, until setPersonCur() is called again, and what is free by that.
    int64_t getPersonCur() const { return personCurDisplayed_; }
    void setPersonCur() { personCurDisplayed_ = getPersonCurReal(); }
    int64_t getPersonCanAdd() const;

    int64_t getSoldiersPerSon() const;
    int64_t getDefSoldiersPerSon() const;
    int64_t getOccupySoldiersPerSon() const;
    int64_t getProductionSoldiersPerSon() const;
    int64_t getTreatmentSoldiersPerSon() const;
    int64_t getHeroPerSon() const;
    /// Of the guild's soldiers, who live in the guild's building.
    int64_t getCurForce() const;
    /// Of one soldier; 0 when he has none of that kind.
    int64_t getSoldierPerson(int64_t id) const;
    /// The same by the cells that the soldier covers.
    static int64_t getPerson(int64_t id);
    /// Whether that barracks trains anybody.
    static bool getSsProductionSoldiersPerSonByBid(const MapId& barracks);

    // --- the wounded ---------------------------------------------------------------------------------------
    /// {soldier: counts by soldier}, and what else the window of the treatment shows.
    const Value& getMedicalBuildingAction() const { return medical_building_action_; }
    void setMedicalBuildingAction(const Value& treatment);
    /// The population that can be treated at once.
    int64_t getCureBuildSoldierLimit() const;
    /// Whether upgrading one would leave no building that treats.
    bool getisNotHaveCureBuildCanUse() const;

private:
    /// Unless it is there, or the table lacks it.
    void addKind(int64_t id, int64_t count);
    void countInto(Stock& stock, const Army& army) const;
    void followLevels();

    Stock soldiers_;
    std::map<int64_t, int64_t> soldierLv_;
    int64_t personCurDisplayed_ = 0;
    Value medical_building_action_;
};

} // namespace qv::record
