#pragma once

#include "client/player/army.h"
#include "client/player/record/part.h"
#include "client/rules/map_id.h"

#include <array>
#include <map>
#include <set>

namespace qv::record
{

/// The time that a slave has to serve.
struct Servitude {
    int64_t begin_time = 0;
    int64_t end_time = 0;
    int64_t assist_time = 0; // seconds that help has taken off

    int64_t secondsLeft() const;
};

struct SlaveSlot : Servitude {
    std::string uid;       // empty while the cage is
    bool is_award = false; // the server says that he has served
    bool is_help = false;  // the guild has been asked to help
    Army owner_army;       // guards his city
    Value row;             // all that the server sent, such as `player`
};

/// The player's slaves, his own owner, who helps whom, and stolen soldiers.
class Slavery : public Part<Slavery>
{
public:
    // --- his slaves; cages count from 1 --------------------------------------------------------------------
    static constexpr int cages = 4;

    const std::array<SlaveSlot, cages>& getSlave() const { return slave_; }
    /// An empty one for a number that is no cage.
    const SlaveSlot& getSlave(int cage) const;
    const SlaveSlot* getSlaveInfo(const Value& uid) const;
    /// By cage.
    std::map<int, std::string> getSlaveUids() const;
    bool getIsFullSlave() const;
    bool getIsFirstCageHaveSlave() const;
    /// From the server's list; a cage that it lacks is empty.
    void setSlave(const Value& slots);
    void setSlaveById(int cage, const Value& slot);
    /// Whether to ask the server about a slave whose time is up; true once in five minutes for each.
    bool isSlaveCompletePro();
    /// Adds the cages to the buildings.
    void createPrisonerCage();

    void addOcc(const Value& uid) { occWorld.insert(uid.toText()); }
    void removeOcc(const Value& uid, bool freeCage = true);
    /// The hit points that having slaves adds to his city.
    int64_t getSlaveMarkValue() const;
    /// What each slave brings, a line for each cage.
    std::array<std::string, cages> getSlaveMarking() const;

    std::set<std::string> occWorld;            // the cities that he occupies
    std::vector<MapId> cageList_;              // in the order of the slots
    std::map<std::string, int64_t> slaveState; // how a slave has left: 1 for a ransom, 2 by a revolt

    // --- his owner -----------------------------------------------------------------------------------------
    /// His own id while the city is free.
    const std::string& getOwnerId() const;
    void setOwnerId(const Value& uid);
    bool checkCityIsMine() const;
    bool checkCityNotMine() const { return !checkCityIsMine(); }
    const std::string& getOwnerName() const { return ownerName; }
    const Servitude& getMySlave() const { return my_slave_; }
    void setMySlave(const Value& servitude, bool quiet = false);
    bool isMySlave() const { return my_slave_.secondsLeft() > 0; }
    /// The diamonds that buy him free; 0 once he has served.
    int64_t getRedeem() const;
    /// Whether he has asked his guild to free him.
    bool getIsSociatyHelp() const { return is_sociaty_help_; }
    void setIsSociatyHelp(bool asked) { is_sociaty_help_ = asked; }
    /// The end of his shield, and the seconds until then.
    struct Protection {
        int64_t end = 0;
        int64_t secondsLeft = 0; // 0 or less without one
    };
    Protection getProtectedTime() const;
    void setProtectedTime(int64_t end);

    std::string ownerName;
    bool is_revolt = false; // he may fight his owner
    int64_t redeem = 0;     // as the server sent it
    // For the setup of a battle against the owner:
    Value ownerheroes; // the server's rows
    std::map<int64_t, int64_t> ownerSoldierLv;
    int64_t owner_maxHp = 200;
    int owner_nation_id = 0;

    // --- helpers -------------------------------------------------------------------------------------------
    /// Who helps to defend this city, as the server's record or row of a helper tells it.
    struct Helper {
        std::string id;
        Army army;
        Value heroes; // the server's rows
        std::map<int64_t, int64_t> soldierLv;
        Value buff; // a list of [status, level, end]
        Value award;
        std::string name;
        std::string portrait;
        int64_t level = 0;
        int nation_id = 0;
        int64_t time = 0; // at which he leaves
    };
    const Helper& getHelper() const { return helper_; }
    const std::string& getHelperId() const { return helper_.id; }
    void updateHelperOfMyCity(const Value& info);
    void setHelperArmy(Army army) { helper_.army = std::move(army); }

    /// The cities that he helps: {id, army, award, timer, name, nation_id, army_num} by uid.
    const std::map<std::string, Value>& getHelperOthers() const { return helper_others_; }
    void setHelperOthers(const Value& byUid);
    void addHelperOthers(const Value& uid, const Value& help) { helper_others_[uid.toText()] = help; }
    void deleteHelperOthers(const Value& uid) { helper_others_.erase(uid.toText()); }

    Value getOppInfo(const Value& uid) const;
    Value oppInfo; // a list of opponents, each with a `uid`

    // --- stealing, in population ---------------------------------------------------------------------------
    struct Loot {
        int64_t soldier = 0;
        int64_t count = 0;
    };
    const std::vector<Loot>& getBeStolenSoldierList() const { return beStolenSoldierList_; }
    void setBeStolenSoldierList(const Value& pairs);
    /// What may be stolen from this city: in all, and still.
    int64_t getStolenSoldiersAllPopulation() const;
    int64_t getStolenPopulation() const
    {
        return getStolenSoldiersAllPopulation() - stolen_soldiers_population;
    }
    /// What he may steal: in all, and still.
    int64_t getStealSoldiersAllPopulation() const;
    int64_t getStealPopulation() const { return getStealSoldiersAllPopulation() - steal_soldiers_population; }

    int64_t stolen_soldiers_population = 0; // so far
    int64_t steal_soldiers_population = 0;

private:
    std::array<SlaveSlot, cages> slave_;
    std::array<int64_t, cages> slaveRequestInterval_{};
    std::string ownerId_;
    Servitude my_slave_;
    bool is_sociaty_help_ = false;
    int64_t protected_time_ = 0;
    Helper helper_;
    std::map<std::string, Value> helper_others_;
    std::vector<Loot> beStolenSoldierList_;
};

} // namespace qv::record
