#pragma once

#include "client/battle/models/hero_trial.h"
#include "client/battle/models/opponent.h"
#include "client/battle/rules/battle_type.h"

#include <memory>

namespace qv
{

class GameUser;
struct ArmyGuideRow;
namespace battle
{
struct Replay;
}

/// The setup of one battle: what it is fought for, and against whom. An entry makes it, the formation phase
/// may change it, and from the start of the battle on it is only read.
///     auto setup = std::make_shared<setFightWorld>(TYPE_OCCUPY, readPlayerOpponent(row));
///     app().enterQvFightScene({.setup = setup});
class setFightWorld
{
public:
    /// `city`: the record of the city that is fought over, for the types that ask it. An occupation's robot
    /// gets a name, which the device keeps.
    explicit setFightWorld(BattleType type = TYPE_OCCUPY, Opponent opponent = {},
                           std::shared_ptr<GameUser> city = {});
    virtual ~setFightWorld() = default;

    // --- type -------------------------------------------------------------------------------------------
    BattleType getType() const { return type_; }
    bool isTrain() const { return type_ == TYPE_TRAIN; }
    bool isOcc() const { return type_ == TYPE_OCCUPY; }
    bool isArena() const { return type_ == TYPE_ARENA; }
    bool isHT() const { return type_ == TYPE_HERO_TOWER; }
    bool isActive1() const { return type_ == TYPE_ACTIVE_1; }
    bool isActive2() const { return type_ == TYPE_ACTIVE_2; }
    bool isActivity() const { return isActive1() || isActive2(); }
    bool isResist() const { return type_ == TYPE_RESIST; }
    bool isPK() const { return type_ == TYPE_PK; }
    bool isGuideBattle() const { return type_ == TYPE_GUIDE_BATTLE; }
    bool isGuideBattleResist() const { return type_ == TYPE_GUIDE_BATTLE_RESIST; }
    bool isTutorial() const { return isGuideBattle() || isGuideBattleResist(); }
    bool isReplay() const { return type_ == TYPE_REPLAY; }
    bool isTestArmy() const { return type_ == TYPE_TEST; }
    /// Whether the guilds' soldiers take part.
    bool isCountryHelpOpen() const { return isOcc() || isHT() || isResist(); }
    /// Whether the player's side stands on the right.
    bool playerDefends() const { return isActive1() || isGuideBattle(); }
    /// "summoner_trial", "exploration", or empty.
    std::string_view getActiveTypeName() const;
    /// Whether this is the last of several defenders, whom `loopArmy` attacks.
    virtual bool isLastTurn() const { return false; }
    /// Whether `atkEmbattle` attacks in place of the player's formation.
    bool checkSpecialExpeditionType() const { return event_id == 11 || (event_id >= 21 && event_id <= 32); }

    // --- who is fought ----------------------------------------------------------------------------------
    /// As he was given. What depends on the type is asked below.
    const Opponent& opponent() const { return opponent_; }
    /// The server knows him and his city by these; empty where the type has none.
    virtual std::string get_fightId() const;
    std::string get_worldId() const;
    std::string getOwnerFightId() const;
    virtual std::string getOppName() const;
    /// His own name where he has one, else getOppName().
    std::string getShownName() const;
    virtual std::string getPortrait() const { return opponent_.portrait; }
    int64_t getDefLevel() const { return opponent_.level; }
    int getNationId() const { return opponent_.nation_id; }
    std::string getSociatyName() const;
    const Value& getSlaveAwards() const { return opponent_.slave_arards; }
    int64_t getAtkCityLevel() const;
    int64_t getDefCityLevel() const;

    // --- what he fights with ----------------------------------------------------------------------------
    virtual Army get_army() const;
    virtual HeroEntries heroLv() const;
    /// Soldiers of another nation follow their counterparts in his own.
    virtual SoldierLevels soldierLv() const;
    /// 0 for one of whom nothing was told.
    int64_t getSoldierLvById(int64_t id) const;
    int64_t getHeroLvById(int64_t id) const;
    /// Of his city.
    virtual int64_t maxHp() const;
    /// What owning slaves adds to the hit points that are shown.
    int64_t getBuffRongYaoValue() const;
    /// The level of that buff; 0 without it.
    int64_t gloryLevel() const;
    const DefBuildSlots& getBuilds() const { return opponent_.builds; }
    /// One of which nothing was told has level 1.
    BuildEntry getBuildInfo(int64_t buildingId) const;
    const GuildArmy& getDefHelpArmy() const { return opponent_.helpArmy; }
    /// What his buildings add to each of his units.
    int64_t getDefBuildHpAddValue() const;
    int64_t getDefBuildAttAddValue() const;

    // --- where ------------------------------------------------------------------------------------------
    int getMapId() const { return map_; }
    /// Only 1 to 3 count.
    void setMapId(int64_t map);
    /// Draws another.
    void initMapIndex();

    /// Puts the opponent that a search has found, player or robot, in place of this one.
    void swapOpponent(const Value& answer);

    // --- what only some types have ----------------------------------------------------------------------
    int64_t tid = 0;        // the stage of a task or an activity
    bool isRevenge = false; // for the report `report_id`
    Value report_id;
    int64_t city_id = 0; // the building of the war of the four countries
    std::string slaveUid;
    int64_t battleNum = -1; // how many stone battles the player has fought
    int64_t event_id = 0;   // of an expedition
    Army atkEmbattle;
    int64_t floorBuff = 0; // a row of "battleBuff"
    HeroTrial trial;
    /// With what the player defends in TYPE_ACTIVE_1; the formation phase sets it.
    struct ActiveDefence {
        Army army;
        DefBuildSlots build;
    };
    ActiveDefence activeInfo;
    /// Attacks in the tutorial, and against the last of a city's helpers.
    Army loopArmy;
    const ArmyGuideRow* guideInfo = nullptr;
    int64_t atk_city_hp = 0; // of a test
    int64_t def_city_hp = 0;
    std::shared_ptr<const battle::Replay> replayData;

protected:
    /// An empty record without one.
    const GameUser& city() const;

private:
    void nameRobot();
    void levelForeignSoldiers();

    BattleType type_;
    Opponent opponent_;
    std::shared_ptr<GameUser> city_;
    std::string matchineName_;
    SoldierLevels fightSoldier_;
    int map_ = 1;
};

} // namespace qv
