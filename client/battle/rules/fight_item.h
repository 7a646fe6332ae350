#pragma once

#include "client/battle/rules/battle_start.h"
#include "client/battle/rules/dispatch.h"
#include "client/battle/rules/events.h"
#include "client/battle/rules/skills/status.h"
#include "client/rules/trial_item_model.h"

#include <string>

namespace qv::battle
{

class Battle;

/// Damage or healing on its way into a unit.
struct Blow {
    double amount = 0;             // below 0 it heals
    int status = 0;                // put on the unit if it survives
    FightItem* attacker = nullptr; // without one, neither defence nor the type of attack counts
    bool isCrit = false;
    bool isUnmitigated = false;
    bool drains = false; // the attacker gains a share of it
    bool isPoison = false;
    bool isSkill = false;         // of a skill or status: attackedFactorPercent does not count
    bool statusTakesSide = false; // the attacker's
    bool playsHit = false;
};

/// Which neighbours getRoundAll finds.
enum class Around : uint8_t { near, behind, wide, enemies };

/// A unit that fights. Its Battle makes, places, owns and ticks it.
class FightItem : public Unit
{
public:
    FightItem(Battle& battle, const Fighter& fighter, Side side);
    FightItem(Battle& battle, const DefenceBuilding& building);
    FightItem(const FightItem&) = delete;

    Battle& world() const { return world_; }
    /// nullptr for all but heroes. Skills that he has not learnt have level 0.
    const HeroValues* getHeroModel() const { return hero_ ? &*hero_ : nullptr; }
    /// nullptr for all but defence buildings.
    const Dispatch* dispatch() const { return dispatch_ ? &*dispatch_ : nullptr; }

    // --- what statuses, skills and relics write
    bool undo = false;    // stunned
    bool unatt = false;   // takes no damage
    bool unatted = false; // the same
    bool taunt = false;
    bool repel = false;                             // a knock-back waits for its next tick
    bool debuff = false;                            // takes no new statuses
    double ref = 0;                                 // thrown back at whoever strikes it
    double _speed = 0;                              // pixels a second
    double skillTime = 0;                           // seconds for which its cast still holds it
    bool canReflect = true;                         // statuses may still add to `ref`
    std::optional<TrialItemModel> heroTownSkillAdd; // strengthens a hero's skills
    double heroTownBuildSpeedAdd = 1;
    double heroTownDuctorAreaAdd = 0; // tiles

    // --- figures (fight_item.cpp)
    int getAttack() const { return attack_; }
    /// What one hit is worth.
    double attack() const { return attack_ + heroTownExtraAttack_; }
    /// A share of its base attack, or a flat amount, under a name of its own; 0 takes it away.
    void setAddAttack(const std::string& key, double value, bool isFlat = false);
    void setReturnBaseAttack(const std::string& key) { setAddAttack(key, 0); }
    void addHeroTownExtraAttack(double share) { heroTownExtraAttack_ += baseAttack_ * share; }
    double getDef() const { return def_ * defFactor_; }
    void addDef(double more) { def_ = whole(def_ + more); }
    void addDefShare(double share) { addDef(def_ * share); }
    void setDefDefault() { def_ = baseDef_; }
    void updateDefFactor(double more) { defFactor_ += more; }
    /// Both make what it has now, and more, its maximum.
    void updateMaxHp(double share);
    void defBuildAddHp(int more);
    /// Seconds between two attacks, now and without statuses.
    double getActionCD() const { return actionCD_; }
    double getBaseActionCD() const { return baseactionCD_; }
    /// For a while; its clips follow.
    void setActionCD(double seconds);
    /// For good.
    void updateActionCD(double share);
    void updateSpeed(double share) { _speed = baseSpeed *= 1 + share; }
    void updateAttackedFactor(double share) { attackedFactorPercent_ = baseAttackedFactor_ *= 1 + share; }
    /// What a status makes of the damage that it takes.
    void addAttackedFactorPercent(double more) { attackedFactorPercent_ = baseAttackedFactor_ * (1 + more); }
    void resetAttackedFactorPercent() { attackedFactorPercent_ = baseAttackedFactor_; }
    int lostHp() const { return maxHP - hp; }
    /// A hero's, from his row and his equipment; 0 for all others.
    struct Talents {
        double suddenAtt = 0; // chance of a critical hit
        double bombTimes = 0; // and what it multiplies
        double haveBlood = 0; // chance to drain life
        double euipRef = 0;   // share of a hit that is thrown back
        int tickBlood = 0;    // regained from time to time
    };
    const Talents& talents() const { return talents_; }

    void addStatus(const StatusOffer& offer) { status_.addStatus(offer); }
    bool hasStatus(int status) const { return status_.has(status); }

    // --- clips (fight_item_clips.cpp)
    /// Asks for a clip, which one that runs may refuse. `showsHit` is for "beattack" alone.
    void avatarState(Clip clip, bool showsHit = false);
    /// It stops walking at once.
    void standStill();
    /// From now on it returns to this clip, at speed 1.
    void takeEndPose(Clip clip);
    /// Its clip and its knock-back run on, whatever holds the battle.
    void animate();

    // --- walking (fight_item_motion.cpp)
    void step();
    /// Pixels a second; 0 while it stands.
    double speed();
    /// A charm and its end. Heroes, walls and buildings stay true.
    void doreturn(Side side);
    /// It walks in from outside the board, through everybody.
    void setIsHelpMove(bool on) { isHelpMove_ = on; }

    // --- striking and being struck (fight_item_combat.cpp)
    /// The one way in which damage and healing reach it.
    void attacked(const Blow& blow);
    void addHp(double delta);
    bool isInArea(const FightItem& target) const;
    /// It dies, once.
    void removeFightItem();

    // --- neighbours (fight_item_neighbours.cpp)
    Rect getAttackRect() const { return attackRect(*this, position, award, heroTownDuctorAreaAdd); }
    /// Never itself, and nobody twice.
    std::vector<FightItem*> getRoundAll(Around around) const;
    /// Its own side in its attack area, each once for every tile that it covers there.
    std::vector<FightItem*> getRoundattMore() const;

private:
    /// Who stands in front of it and in its attack area: of both sides, and those whom a healer may help.
    struct Candidates {
        std::vector<FightItem*> roundList, ductorList;
    };

    void setLevel(const Fighter& fighter);

    void play(Clip clip);
    void avatarAnimationEnd();
    double getAvatarSpeed() const;
    bool isPlaying(Clip clip) const { return animName == clip && !hasCompleted_; }
    bool isCasting() const { return isSkill(animName) && !hasCompleted_; }

    void walkOrStand(double dt);
    bool canMove();
    bool checkCanCross(const FightItem& other) const;
    void walk(double dt);
    void moveTo(float x);
    void actWhenReady();
    void spreadAura(double dt);
    void beginKnockBack();
    void slideBack();
    void checkGridIndex();
    void followSlowestAhead();

    void doAction();
    void getTargets();
    void orderTargets(bool isHelpInReach);
    void setAttackTo(FightItem& target);
    double mitigated(const Blow& blow) const;
    double defRate(const FightItem& attacker) const;
    void showNumber(const Blow& blow, double amount);
    void onAddBloodHandle(double amount);

    void getRoundTile(Candidates& found);
    bool isAhead(const FightItem& other) const;

    Battle& world_;
    std::optional<HeroValues> hero_;
    std::optional<Dispatch> dispatch_;

    Statuses status_{*this};
    Talents talents_;
    int atkLevel_ = 0;
    int attack_ = 0, baseAttack_ = 0;
    std::map<std::string, double> atkFactors_, atkFactorsPer_;
    double heroTownExtraAttack_ = 0;
    int def_ = 0, baseDef_ = 0;
    double defFactor_ = 1;
    double attackedFactorPercent_ = 1, baseAttackedFactor_ = 1;
    double actionCD_ = 0, baseactionCD_ = 0;
    double actionCDTime_ = 0; // gathered towards its next attack
    bool isFirstFightted_ = false;

    Clip restClip_ = Clip::stop;
    double clipLeft_ = 0;       // seconds at speed 1
    bool hasCompleted_ = false; // its clip, or the first round of one that loops

    bool isMove_ = false;
    bool isHelpMove_ = false;
    double stopTime_ = 0;
    double atkaddSpan_ = 0;
    int pulses_ = 0;                           // of its aura
    const FightItem* god_fightItem_ = nullptr; // whose pace it keeps
    struct KnockBack {
        float from, to;
        int steps = 0;
    };
    std::optional<KnockBack> knockBack_;

    std::vector<FightItem*> targets_;
    Candidates candidates_;
};

} // namespace qv::battle
