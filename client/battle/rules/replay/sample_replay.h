#pragma once

#include "client/battle/rules/battle.h"
#include "client/battle/rules/replay/recorder.h"

/// Recorded battles for samples, tests and the bench.
namespace qv::battle
{

/// An occupation with all that a record can hold: heroes, items, defence buildings, and both guilds.
BattleStart sampleOccupation(int units, int heroes, uint64_t seed = 1);

/// Fights it to its end and a little beyond, and answers its record. The cards play themselves; the items are
/// used, and the guild is called, a few seconds apart. `onStep` runs after each step.
Value recordSample(Battle& battle, const std::function<void()>& onStep = {});

} // namespace qv::battle
