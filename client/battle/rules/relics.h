#pragma once

#include "client/rules/trial_item_model.h"

#include <set>
#include <vector>

namespace qv::battle
{

class Battle;
class FightItem;

/// What the relics of the player's run do in a battle of the hero town. In all other battles: nothing.
class Relics
{
public:
    explicit Relics(Battle& battle) : world_(battle) {}

    /// Once, when the armies stand and the player has his hand.
    void onHeroTownAddHandle();
    void onHeroDying(const FightItem& hero);

private:
    void apply(const TrialItemModel& relic, double enegyProp);
    void applyStacked(const TrialItemModel& relic, double enegyProp);
    /// Soldiers and heroes of a side, or else its defence buildings.
    std::vector<FightItem*> unitsOf(bool isMine, bool buildings = false) const;

    Battle& world_;
    std::vector<TrialItemModel> avengers_; // those that answer the death of a hero
    std::set<int> fallenHeroes_;
};

} // namespace qv::battle
