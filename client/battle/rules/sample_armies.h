#pragma once

#include "client/battle/rules/battle_start.h"

/// Armies for samples, tests and the bench.
namespace qv::battle
{

struct SampleArmy {
    int nation = 0;
    int units = 5;  // as many as fit; above 30 only those of one tile
    int heroes = 0; // among them, with all their skills
    int level = 5;
};

/// In ranks from the front and the middle: heroes first, then the shortest reach. Who finds no room stays
/// away.
std::map<int, Fighter> lineUp(std::vector<Fighter> fighters);
/// A mix of that nation's soldiers.
Army sampleArmy(const SampleArmy& wish);
/// A training battle of two such armies of different nations: `units` and `heroes` on each side.
BattleStart sampleBattle(int units, int heroes = 0, uint64_t seed = 1);

} // namespace qv::battle
