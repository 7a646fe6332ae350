/*
 * Offers four battles to look at, from a small one to a siege. Each sample pairs a name with a
 * function that makes a start and puts the battle on the dialog layer of the running scene.
 */
#include "app/samples/sample.h"
#include "client/battle/view/shown_battle.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/start/app.h"

namespace qv
{

namespace
{

using namespace battle;

// Takes the start by value and moves it on, so a caller may hand over a temporary.
void show(BattleStart start, int mapId = 1)
{
    getRunningScene()->add(create<ShownBattle>(std::move(start), mapId), Layer::dialog);
}

BattleStart between(const SampleArmy& attacker, const SampleArmy& defender)
{
    return {.attacker = sampleArmy(attacker), .defender = sampleArmy(defender), .kind = TYPE_TRAIN};
}

const Sample ten("field_10", [] { show(sampleBattle(5, 1)); });

const Sample crowd("field_160", [] { show(crowdedBattle()); });

const Sample elves("field_elves", [] {
    show(between({.nation = 1, .units = 22, .heroes = 3}, {.nation = 1, .units = 22, .heroes = 2}), 2);
});

const Sample siege("field_siege", [] {
    BattleStart start =
        between({.nation = 2, .units = 22, .heroes = 3, .level = 12}, {.nation = 2, .units = 8});
    // The defences are added afterwards, as between() sets just the armies and the kind.
    start.defences = sampleDefences(2);
    show(std::move(start), 3);
});

} // namespace

} // namespace qv
