#include "app/samples/sample.h"
#include "client/battle/skills/played_battle.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/scene_base.h"

namespace qv
{

namespace
{

void show(battle::BattleStart start)
{
    runningView()->add(create<PlayedBattle>(std::move(start)), Layer::belowDialogs);
}

const Sample full("battle_tools", [] { show(sampleHand()); });

const Sample bare("battle_tools_empty", [] { show(battle::sampleBattle(5)); });

/// A card that is tapped, one that is not learnt, and an empty place.
const Sample mixed("battle_tools_locked", [] {
    battle::BattleStart start = battle::sampleBattle(5);
    start.kind = TYPE_OCCUPY;
    start.attacker.formation[0] = {40203, 5, {{30014, 1}}};
    start.attacker.formation[60] = {40202, 5};
    start.items = {{56004, 3}, {56202, 2}};
    show(std::move(start));
});

} // namespace

} // namespace qv
