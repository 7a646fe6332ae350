/*
 * Samples that open each kind of battle directly, through the same entries as the game or with a
 * setup made by hand.
 */
#include "app/samples/sample.h"
#include "client/battle/battle.h"
#include "client/battle/models/set_fight_world.h"
#include "client/modes/rpc_modes.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"

using namespace qv;

namespace
{

const Sample guideBattle("battle_tutorial", [] { onStartGuideBattleHandle(); });
const Sample guideRevolt("battle_tutorial_revolt", [] { onStartGuideBattleResisHandle(); });
// friendPK() checks the friendship before it returns, and the answer does not ask again, so the
// friend can be removed at once.
const Sample duel("battle_duel", [] {
    ownPlayer().addToFriend(1001);
    friendPK("1001");
    ownPlayer().deleteFriend(1001);
});
// No entry is used here: two raiders hold the city against three attackers, which keeps the battle
// small.
const Sample small("battle_small", [] {
    const Opponent raiders{.name = "Gorrak", .nation_id = 2, .army = {{39, 20201}, {49, 20201}}};
    const auto setup = std::make_shared<setFightWorld>(TYPE_GUIDE_BATTLE_RESIST, raiders);
    setup->loopArmy = {{29, 20001}, {39, 20001}, {47, 20002}};
    app()->enterQvFightScene({.setup = setup, .tag = "guide"}, true);
});
/// A season begins with the choice of its difficulty.
const Sample tower("battle_hero_tower", [] {
    // The steps are nested because each needs the one before: entering brings the difficulties,
    // the first of them is chosen, and then the battle is fetched.
    const auto climb = [](const Value&) { onHeroTowerBattle(); };
    const auto choose = [climb](const Value& town) {
        RpcCode::heroTownSelectDiffict(town["selectDifficulty"][0].toInt(), {getRunningScene(), climb});
    };
    RpcCode::enterHeroTownView({getRunningScene(), choose});
});
const Sample trial("battle_summoner_trial", [] { onActive1BattleHandle("summoner_trial", 1); });
const Sample exploration("battle_exploration", [] { onActive1BattleHandle("exploration", 1); });

} // namespace
