#pragma once

#include "client/battle/rules/events.h"

namespace qv::battle
{

class FightItem;

/// An ordinary attack from its wind-up to its hit. It lands also when its unit or its target has died
/// meanwhile.
class AttackItem
{
public:
    AttackItem(const AttackRecord& record, FightItem& start, FightItem& target)
        : record_(record), start_(&start), target_(&target)
    {
    }

    /// A step of the wind-up. After the last one it is handed to the agenda, once, and answers true.
    bool windUp();
    void hitObject() const;

    /// What a roll from 0 to 1 makes of a hit, by a unit's chances of each.
    enum class Luck : uint8_t { none, missedCrit, crit, drain };
    static Luck luckOf(double roll, double critChance, double drainChance);

private:
    void strike() const;
    void reflect() const;
    void splash() const;
    void playHitAnimation(FightItem& unit) const;

    AttackRecord record_;
    FightItem* start_;
    FightItem* target_;
    int steps_ = 0;
};

} // namespace qv::battle
