#include "app/samples/sample.h"
#include "client/battle/battle.h"
#include "client/battle/models/set_fight_world.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/session/server_clock.h"

using namespace qv;

namespace
{

Opponent orcs()
{
    Opponent orcs{.uid = "1007", .name = "Gorrak", .level = 14, .nation_id = 2, .cityHp = 14'750};
    orcs.slave_arards =
        Value::map({{"coin", 128'400}, {"wood", 9'250}, {"trophyNum", 24}, {"loseTrophyNum", 16}});
    for (int row = 0; row < 8; ++row)
        orcs.army.insert({{row * 10 + 9, 20201}, {row * 10 + 8, 20202}, {row * 10 + 5, 20203}});
    orcs.army.insert({{6, 20205}, {36, 40201}, {66, 20205}});
    orcs.soldierLevels = {{20201, 6}, {20202, 5}, {20203, 5}, {20205, 3}};
    orcs.heroes.emplace(40201, HeroValues(40201, 9));
    orcs.builds = {{3, 10022}};
    return orcs;
}

std::shared_ptr<setFightWorld> against(BattleType type, Opponent opponent = orcs())
{
    auto setup = std::make_shared<setFightWorld>(type, std::move(opponent));
    setup->setMapId(1);
    return setup;
}

const Sample occupation("formation_phase", [] { openBattle({.setup = against(TYPE_OCCUPY)}); });
const Sample full("formation_phase_full", "full", [] { openBattle({.setup = against(TYPE_OCCUPY)}); });
const Sample revolt("formation_phase_new", "new", [] { openBattle({.setup = against(TYPE_RESIST)}); });

const Sample training("formation_phase_training", [] {
    Opponent stage = orcs();
    stage.uid = "0";
    openBattle({.setup = against(TYPE_TRAIN, stage)});
});

const Sample activity("formation_phase_defence", "full", [] {
    Opponent bosses{.name = "Trial", .army = {{33, 41001}, {18, 20201}, {68, 20201}}};
    bosses.heroes.emplace(41001, HeroValues(41001, 5));
    openBattle({.setup = against(TYPE_ACTIVE_1, bosses)});
});

const Sample heroTown("formation_phase_hero_town", "full", [] {
    const auto setup = against(TYPE_HERO_TOWER);
    const Value lent = Value::map({{"hlevel", 12}, {"slevel", 2}});
    setup->trial = HeroTrial(Value::map({{"trial_heroes", Value::map({{"40001", lent}, {"40203", lent}})},
                                         {"trial_battle_items", Value::map({{"56002", 4}})},
                                         {"trial_heroes_die", Value::map({{"40003", SERVERTIME() + 20}})},
                                         {"trial_heroes_reborn", Value::map({{"40003", 1}})}}));
    openBattle({.setup = setup});
});

} // namespace
