#pragma once

#include "client/runtime/events/callback.h"
#include "engine/scene/node.h"

#include <string_view>

/// Battles, and the formations for them.
namespace qv
{

/// Lets him see how a battle ended whose end the server has heard only after a restart.
void startBattles();

class Value;
struct FightEntry;

/// The screen of a battle or of a formation's editor, as the main scene knows it: one of its children.
class BattleScreen : public Node
{
public:
    /// The application goes to the background.
    virtual void onPause() = 0;
    /// `away`: in seconds; 0 when it was never seen to go.
    virtual void onResume(int64_t away) = 0;
};
/// nullptr while the running scene has none.
BattleScreen* battleScreen();

/// For the main scene; all others ask app()->enterQvFightScene().
void openBattle(const FightEntry& entry);
/// In a small window above the city.
void openAutoBattle(const FightEntry& entry);

// --- each of these fetches its opponent and opens the battle; a refusal leaves the player where he is

/// A friendly match against the visited city: of a friend, or of a member of the own guild.
void friendPK(std::string_view uid);
/// The revolt against the city's owner.
void onAntiFight();
/// `onFetched` runs just before the battle opens.
void onHeroTowerBattle(int64_t floor = 1, Callback<> onFetched = {});
/// `kind`: "summoner_trial" or "exploration".
void onActive1BattleHandle(std::string_view kind, int64_t stage, Callback<> onFetched = {});
/// The tutorial's two battles, which need no server.
void onStartGuideBattleHandle();
void onStartGuideBattleResisHandle();
/// Plays a saved battle again. One that the server lacks, or that is damaged, is refused in a toast.
void onReplayHandle(const std::string& battleId);
/// The same for a record that is at hand.
void watchReplay(const Value& record);

// --- at home

/// The overview of defence, attacks and city layouts.
void openFormations();
/// From the menu of a building.
void openDefenceEditor();
/// Any player's defence in small, from the server's fields `defence_army` and `defence_building`.
std::unique_ptr<Node> createDefencePicture(const Value& army, const Value& buildings, Size room);

} // namespace qv
