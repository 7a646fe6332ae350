#pragma once

#include "base/result.h"
#include "client/battle/rules/side.h"
#include "client/battle/rules/skills/hand.h"
#include "client/battle/rules/skills/skill_commands.h"
#include "client/rules/skill_model.h"
#include "client/rules/trial_item_model.h"

#include <deque>
#include <map>
#include <memory>

namespace qv::battle
{

class Battle;
class FightItem;
class SkillItem;
struct CastOrder;

/// What heroes and items do in one battle: the player's hand, the computer's heroes, and the casts of both.
class Skills
{
public:
    Skills(Battle& battle, Hand& hand) : world_(battle), hand_(hand) {}

    /// Once, when the armies stand.
    void deal();

    // --- in the order of a step
    /// Cool-downs pass, whatever holds the battle.
    void coolDown();
    void tickCasts();
    /// At the end of the boss's own tick.
    void onBossTickHandle(FightItem& boss);
    /// Energy and automatic play.
    void tickHand();
    /// Does nothing in battles in which the computer's heroes may not cast.
    void doDefAISkillControl();

    Result<void> obey(const Cast& command);
    Result<void> obey(const UseItem& command);
    Result<void> obey(const SetAuto& command);

    /// A relic for the bar: faster energy, or more and stronger uses of an item. Once for each, after deal().
    void addHeroTownBuff(const TrialItemModel& relic);
    /// Free of cost, at automaticPoint().
    void doAISkill(FightItem& caster, int skill, int level);

private:
    void start(CastOrder order);

    // cards.cpp
    void dealCards();
    void dropDeadCards();
    void resetTs(int card);
    void playAutomatically();
    std::optional<int> chooseCard(const std::vector<int>& eligible);

    // items.cpp
    void dealItems();
    void drink(const ItemSlot& potion);
    std::optional<TrialBonus> relicOf(int item) const;

    void lineUpAiSkills(Side side);

    Battle& world_;
    Hand& hand_;
    std::vector<std::shared_ptr<SkillItem>> skillList_;

    double heroTownMagicSpeedAdd_ = 1;
    std::map<int, TrialBonus> heroTownBuff_; // by item
    int shownTenths_ = -1;                   // of energy, when the cards were last looked at

    /// Its times count in energy gained.
    struct AutoPlay {
        std::array<double, 3> stopTime{}; // for which each card is passed over
        double delayFull = 0;             // until the next attempt at full energy
        std::optional<int> chosen, previous;
    };
    AutoPlay auto_;

    struct AiSkill {
        FightItem* fighter;
        const SkillModel* skill;
    };
    struct Rotation {
        std::deque<AiSkill> skills;
        double energy = startEnergy;
        int checkedAt = 0; // whole energy
    };
    std::optional<Rotation> ai_;
    std::map<int, double> bossEnergy_; // by serial
};

/// A relic on a defence building, which then sends faster, or on a healer, who reaches further.
void addHeroTownStatus(FightItem& unit, const TrialItemModel& relic);

} // namespace qv::battle
