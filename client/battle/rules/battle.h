#pragma once

#include "base/random.h"
#include "base/result.h"
#include "client/battle/rules/agenda.h"
#include "client/battle/rules/attack_item.h"
#include "client/battle/rules/battle_start.h"
#include "client/battle/rules/commands.h"
#include "client/battle/rules/field.h"
#include "client/battle/rules/loss_reports.h"
#include "client/battle/rules/occupancy.h"
#include "client/battle/rules/relics.h"
#include "client/battle/rules/skills/skills.h"

#include <memory>

namespace qv::battle
{

class FightItem;

/// A battle that is fought. The same start and the same commands before the same steps give the same end.
class Battle : public Field
{
public:
    /// Everybody stands ready; the clock runs from the first step.
    explicit Battle(BattleStart start);
    ~Battle() override;

    /// It acts at once, and its events show with those of the next step. Refused: nothing changes.
    Result<void> give(const Command& command);
    /// Always 1/30 s. Go on after the end, so that the last blows land and the fallen fall.
    void step();

    const BattleStart& start() const { return start_; }
    /// The attacker has soldiers of his guild in this battle, called or not.
    bool isCountryHelp() const;
    bool canCallHelp() const;
    /// Leaving now would make it an invalid battle, and needs no question.
    bool isUntouched() const;
    /// Unit ids by cell: all who were placed from that side's formation.
    std::map<int, int> formation(Side side) const;

    // --- for the rules themselves
    Random& random() { return random_; }
    Agenda& agenda() { return agenda_; }
    Skills& skills() { return skills_; }
    Relics& relics() { return relics_; }
    Occupancy& grids() { return grids_; }
    const Occupancy& grids() const { return grids_; }
    /// nullptr for a serial that nobody has.
    FightItem* unit(int serial) const;
    /// All who were placed for a side, ascending by key: walls, buildings and the dead too. Placing changes
    /// it.
    const std::vector<FightItem*>& items(Side side) const { return sideOf(side).items; }
    /// In the order of their cells, the dead too.
    const std::vector<FightItem*>& heroes(Side side) const { return sideOf(side).heroes; }
    /// One of that side's guild soldiers lives.
    bool hasHelpAlive(Side side) const;
    /// A defence building stands.
    bool isHaveBuild() const;

    /// A soldier who is summoned or sent out, at the edge of his side; see summonPlace.
    FightItem& placeFighter2(const Fighter& fighter, Side side, int row, bool isNear, const FightItem* by);
    void launch(const AttackItem& attack) { windUps_.push_back(attack); }
    void damageCity(Side side, int amount);

private:
    struct SideUnits {
        std::vector<FightItem*> items, heroes, help;
        bool usedHelp = false;
    };
    SideUnits& sideOf(Side side) { return sides_[static_cast<size_t>(side)]; }
    const SideUnits& sideOf(Side side) const { return sides_[static_cast<size_t>(side)]; }
    const Army& armyOf(Side side) const { return side == Side::attacker ? start_.attacker : start_.defender; }

    // battle_placing.cpp
    void load();
    void setArmy(Side side);
    void setDefBuild();
    void strengthenDefenders();
    void setCityHp(Side side);
    void bringHelp(Side side);
    int nextExtraKey() { return extraKeys + ++placeTmpIndex_; }
    FightItem& place(std::unique_ptr<FightItem> made, int key, Point at, const FightItem* by = nullptr);

    Result<void> obey(const CallHelp&);
    Result<void> obey(const SetHold&);
    Result<void> obey(const Away&);
    Result<void> obey(const ReportAnswered&);
    Result<void> obey(const Leave&);
    Result<void> obey(const TakeEndPoses&);
    Result<void> obey(const Cast& order) { return skills_.obey(order); }
    Result<void> obey(const UseItem& order) { return skills_.obey(order); }
    Result<void> obey(const SetAuto& order) { return skills_.obey(order); }

    bool isHeld(Hold hold) const { return holds_[static_cast<size_t>(hold)]; }
    void tick();
    void takeFromTimer(int64_t steps);
    void tickUnits(Side side);
    void tickWindUps();
    bool hasCityFallen() const;
    bool isArmyLost() const;
    void end(EndReason reason, Side winner);
    void haltAll();
    ArmyResult armyResult(Side side) const;

    BattleStart start_;
    Random random_;
    Agenda agenda_;
    Occupancy grids_;
    LossReports reports_;
    Skills skills_{*this, hand_};
    Relics relics_{*this};
    std::vector<std::unique_ptr<FightItem>> allItems_; // by serial
    std::array<SideUnits, 2> sides_;
    std::vector<FightItem*> ticking_;
    std::vector<AttackItem> windUps_;
    std::array<bool, 3> holds_{};
    int placeTmpIndex_ = 0;
    int64_t steps_ = 0;
    int64_t stepsLeft_ = battleSeconds * stepsPerSecond;
};

/// Fights it to its end with nobody playing.
Outcome playOut(Battle& battle);

} // namespace qv::battle
