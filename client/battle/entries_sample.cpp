#include "app/samples/sample.h"
#include "client/battle/battle.h"
#include "client/battle/models/set_fight_world.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"

using namespace qv;

namespace
{

const Sample guideBattle("battle_tutorial", [] { onStartGuideBattleHandle(); });
const Sample guideRevolt("battle_tutorial_revolt", [] { onStartGuideBattleResisHandle(); });
const Sample tower("battle_hero_tower", [] { onHeroTowerBattle(); });
const Sample trial("battle_summoner_trial", [] { onActive1BattleHandle("summoner_trial", 1); });
const Sample exploration("battle_exploration", [] { onActive1BattleHandle("exploration", 1); });

} // namespace
