#pragma once

#include "client/battle/rules/battle_kind.h"
#include "client/rules/hero_values.h"

#include <map>
#include <vector>

namespace qv::battle
{

/// A soldier or a hero, as he goes into battle.
struct Fighter {
    int id = 0;
    int level = 1;
    std::map<int, int> skills; // of a hero: the level of each that he has learnt
    std::vector<Equipment> equipment;
};

/// It stands before the defender's wall and sends out soldiers for as long as it lasts.
struct DefenceBuilding {
    int row = 0; // the lower of its two: 0 to 6
    int id = 0;  // in the table of buildings
    int level = 1;
    int disId = 0; // which of its soldiers it sends, from 0
};

struct Army {
    /// By cell: row x 10 + column, where column 9 is the front. Whoever has no row in the tables, stands on
    /// another or is a hero's second copy stays away.
    std::map<int, Fighter> formation;
    /// The soldiers of its guild, by row x 4 + column. The attacker calls them, the defender's come at the
    /// first blow against his wall.
    std::map<int, Fighter> help;
    /// An attacker with bosses has their hit points instead.
    int cityHp = 2000;
    int nation = 0; // for the looks
};

/// What the defender's city adds to his army.
struct Defences {
    std::vector<DefenceBuilding> buildings;
    int hpAdd = 0; // for each unit, summed over the buildings that give it
    int attAdd = 0;
    int gloryLevel = 0; // of the glory buff; 0 without
};

/// A potion or scroll with its uses in this battle, or a relic with its copies.
struct Carried {
    int id = 0;
    int count = 0;
};

/// All that decides a battle, apart from the player's commands.
struct BattleStart {
    Army attacker, defender;
    BattleKind kind = TYPE_OCCUPY;
    uint64_t seed = 1;
    Defences defences;
    std::vector<Carried> items;      // the player's, in the order of his bar
    std::vector<Carried> trialItems; // the relics of his run through the hero town
    int trialFloor = 0;              // and the floor that it has reached
    int tid = 0;                     // the stage of an activity
};

} // namespace qv::battle
