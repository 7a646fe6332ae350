#pragma once

#include "client/battle/rules/skills/cast_timing.h"
#include "client/battle/rules/unit.h"
#include "client/rules/skill_model.h"

#include <memory>

namespace qv::battle
{

class Battle;
class FightItem;

/// All that one cast is made of; the skill's row is only read.
struct CastOrder {
    int skill = 0;
    int level = 1;
    Side side = Side::attacker;
    Point point;
    std::vector<int> marked = {};
    FightItem* caster = nullptr;          // none for a scroll
    int skillAdd = 0;                     // more damage, for aiming by hand
    std::optional<TrialBonus> trial = {}; // a scroll's relic
};

/// One cast, from its start until it has hit or summoned. Hits that are still on the agenda keep it alive.
class SkillItem : public std::enable_shared_from_this<SkillItem>
{
public:
    SkillItem(Battle& battle, CastOrder order);

    void doSkill();
    /// A step.
    void tick();
    bool isClosed() const { return isClosed_; }

private:
    const SkillRow& config() const { return sm_.getConfig(); }
    bool isLaunchDue() const;
    void launch();
    void sweep();
    void hitArea(const Rect& area);
    void hitMarked();
    void hit(FightItem& unit, bool force);
    void attackedOnce(FightItem& unit, bool force) const;
    void spreadSpecialStatuses() const;
    std::vector<FightItem*> taunted() const;
    std::vector<FightItem*> repelled() const;
    void summon();

    Battle& world_;
    CastOrder order_;
    SkillModel sm_;
    double value_;
    double tickTime_ = castClockStart; // seconds; each launch sets it to 0
    int times_ = 0;                    // launches
    bool isZhaohuan_ = false;          // the gates of its soldiers are open
    bool isClosed_ = false;
    std::vector<FightItem*> beAttackList_;
};

} // namespace qv::battle
