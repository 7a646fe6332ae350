#pragma once

#include "client/battle/rules/battle_type.h"
#include "server/battle/troops.h"
#include "server/call.h"

namespace qv::server
{

/// A battle between its start and its end. A player has one at most.
struct Fight {
    std::string id; // empty: there is none
    BattleType type = TYPE_OCCUPY;
    Value stake; // what the rules of its type keep for the end
    Counts army;
    Counts fallen;    // so far
    int64_t dead = 0; // of them: no bed was free
    Counts itemsUsed;
    Counts itemsPaid;  // of them: from his own stock
    Counts loansUsed;  // of the items that the hero town lends
    Value guildArmy;   // until it is called
    Value guildCalled; // then: [soldier, level] of each

    static Fight of(const Player& attacker);
    void keepFor(Player& attacker) const;
    /// The items and the guild's soldiers, when it is called off.
    void giveBack(Player& attacker) const;
};

struct Ending {
    bool isWon = false;
    bool isInvalid = false; // left before anybody fell
    int stars = 0;
    Counts survivors;
    Counts defenders; // who are left
};

/// What one type of battle adds to that which all have in common: troops, their losses, and items.
struct FightRules {
    BattleType type;
    /// Refuses a battle that he may not start, and takes its price. Answers the stake.
    Value (*begin)(Call&);
    /// The fallen are booked by now. Answers the end's result, which gets the usual `starNum` unless it has
    /// one.
    Value (*settle)(Call&, const Fight&, const Ending&);
    bool isDeadly = true;
    /// Whom he may send.
    Counts (*troops)(const Player&) = readyUnits;
    bool needsTroops = true; // else buildings alone may defend
};

/// Three for a victory that cost at most a quarter of the army, two for one that cost at most 60 %.
int starsFor(const Counts& army, const Counts& survivors);

} // namespace qv::server
