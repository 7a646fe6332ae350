#pragma once

#include "client/battle/rules/side.h"
#include "client/rules/status_model.h"

namespace qv::battle
{

class FightItem;

/// Given to each hero who regenerates; its amount is his own.
inline constexpr int regenerationStatus = 63003;

/// A status on its way onto a unit.
struct StatusOffer {
    int id = 0; // 0 for none
    int level = 1;
    Side side = Side::defender; // for which a charmed unit fights
    FightItem* caster = nullptr;
    double factor = 1;
    std::optional<TrialBonus> trial = {}; // counts without a caster, who brings his own
    bool force = false;                   // it also takes on a defence building
};

/// One timed effect on one unit: it changes something at each of its periods, and puts it back at its end.
class Status
{
public:
    /// Does nothing until it is ticked.
    Status(FightItem& unit, const StatusOffer& offer);

    int id() const { return static_cast<int>(sm_.getId()); }
    const StatusModel& getStatusModel() const { return sm_; }
    bool isRunning() const { return isCanReStart_; }

    void tick(double dt);
    /// Lasts its full time again, with the value that it had at first.
    void resetTime(Side side);
    /// Ends it now.
    void resetAttribute();

    struct Kind;

private:
    bool isBossUndo() const;
    void apply();
    void expire();
    void returnStatus(bool isRestart);

    FightItem* unit_;
    FightItem* caster_;
    StatusModel sm_;
    const Kind* kind_;
    double value_;
    double timeAll_;      // seconds left
    double timeSpan_ = 0; // until the next period
    Side side_;
    bool isCanReStart_ = true;
};

/// The statuses of one unit, at most one of each id. Those of the dead are simply ticked no more.
class Statuses
{
public:
    explicit Statuses(FightItem& unit) : unit_(unit) {}

    void addStatus(const StatusOffer& offer);
    /// A step.
    void tick();
    bool has(int status) const;

private:
    void endGroup(int group);
    void cleanse();

    FightItem& unit_;
    std::vector<Status> all_;
};

} // namespace qv::battle
