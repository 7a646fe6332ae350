#include "client/battle/battle.h"

#include "client/runtime/navigation/not_open_yet.h"
#include "client/runtime/screen/scene_child.h"

namespace qv
{

BattleScreen* battleScreen() { return sceneChildOfType<BattleScreen>(); }

void openBattle(const FightEntry&) { notOpenYet(); }
void openAutoBattle(const FightEntry&) { notOpenYet(); }
void openFormations() { notOpenYet(); }
void openDefenceEditor() { notOpenYet(); }
void onAntiFight() { notOpenYet(); }
void friendPK(std::string_view) { notOpenYet(); }

} // namespace qv
