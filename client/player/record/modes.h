#pragma once

#include "client/player/army.h"
#include "client/player/record/part.h"

#include <map>
#include <memory>
#include <optional>

namespace qv::record
{

/// The training hall, what its stages open, and the small modes.
class Modes : public Part<Modes>
{
public:
    /// {stage_info, box_data, ...}
    const Value& getTraining() const { return training_; }
    /// An empty one changes nothing.
    void setTraining(const Value& training, bool notify = false);
    /// After a sweep: takes only fields that are there already.
    void updataTraningSaoDangData(const Value& fields);
    const Value& getTrainingBoxData() const { return training_["box_data"]; }
    void setTrainingBoxData(const Value& chest);
    const Value& getSlaveBox() const { return slave_box_; }
    void setSlaveBox(const Value& chest);
    /// {slave_box, training}
    Value getAllTrainingDate() const;
    void setAllTrainingDate(const Value& both);

    /// The highest stage that he has cleared.
    int64_t getTrainingNumberOfPlies() const;
    /// Whether that stage is the next to fight.
    bool isTrainingMaxPoint(int64_t stage) const;

    struct Opening {
        bool isOpen = false;
        int64_t stage = 0; // that opens it
    };
    Opening isOpenActive() const;
    Opening isOpenTrialTower() const;
    Opening isOpenRewardTask() const;
    Opening isOpenSaoDang() const; // the sweep
    Opening isCanAutoBattle() const;
    /// Whether this device casts skills at the middle of the field, without aiming.
    static bool getSkillMethod();

    int64_t getBattleLose() const { return battleAll - battleWin; }
    /// In percent; 0 before the first battle.
    double getBattleRate() const;
    int64_t battleWin = 0; // in the training hall
    int64_t battleAll = 0;

    const Value& getChallengeActivity() const { return challenge_activity_; }
    /// The fields that changed.
    void setChallengeActivity(const Value& fields);

    // --- the war of the four countries, and the arena ----------------------------------------------------
    /// By city.
    const std::map<std::string, Army>& getActivityFourWar() const { return activityFourWar_; }
    void setActivityFourWar(const Value& armies);
    void setFourWarByBuild(const Value& city, Army army);
    struct Posting {
        bool isPosted = false;
        bool isThere = false; // in the city that was asked for
    };
    Posting checkHeroIsInFourWar(int64_t hero, const Value& city = {}) const;
    int64_t getSwordNum() const { return swordNum_; }
    void setSwordNum(int64_t swords) { swordNum_ = swords; }

    /// Counts by unit.
    const std::map<int64_t, int64_t>& getArenaArmy() const { return arenaArmy_; }
    void setArenaArmy(const Value& counts);
    void onUpdateArenaArmyHandle(const std::vector<int64_t>& units);

    // --- what battles keep here ----------------------------------------------------------------------------
    std::vector<std::shared_ptr<void>> battleArmyAtt, battleArmyDef; // units that shall outlive their battle
    bool isClearVisit = false; // the end of the battle ends the visit too
    Value heroTownBuff;
    Value others_equips;
    Value battle_id;
    int64_t city_blood = 0; // of an opponent, whose buildings are not known

private:
    Opening openingAt(int64_t stage) const { return {stage <= getTrainingNumberOfPlies(), stage}; }

    Value training_;
    Value slave_box_;
    Value challenge_activity_;
    std::map<std::string, Army> activityFourWar_;
    int64_t swordNum_ = 0;
    std::map<int64_t, int64_t> arenaArmy_;
};

} // namespace qv::record
