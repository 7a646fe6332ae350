/*
 * Registers two samples that set up a battle, record it and open the record as a replay. Each
 * record is a function static, so it is made at the first opening and used again at later ones.
 */
#include "app/samples/sample.h"
#include "client/battle/battle.h"
#include "client/battle/rules/replay/sample_replay.h"
#include "client/battle/rules/sample_armies.h"

using namespace qv;

namespace
{

Value recordOf(battle::BattleStart start)
{
    battle::Battle fought(std::move(start));
    return battle::recordSample(fought);
}

const Sample full("replay", [] {
    static const Value record = recordOf(battle::sampleOccupation(12, 3));
    watchReplay(record);
});

/// No heroes, no items, no guild.
const Sample plain("replay_plain", [] {
    static const Value record = recordOf(battle::sampleBattle(4));
    watchReplay(record);
});

} // namespace
