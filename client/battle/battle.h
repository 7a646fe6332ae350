#pragma once

#include "engine/scene/node.h"

#include <string_view>

/// Battles, and the formations for them.
namespace qv
{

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

// --- not open yet: each says so in a toast
void openBattle(const FightEntry& entry);
/// In a small window above the city.
void openAutoBattle(const FightEntry& entry);
void openFormations();
void openDefenceEditor();
/// The revolt against the city's owner.
void onAntiFight();
/// A friendly match.
void friendPK(std::string_view uid);

} // namespace qv
