/*
 * Lists named samples that open the academy, infirmary and garrison dialogs directly, each in a
 * chosen state. They work on the player's own buildings, so the player must own one of the type
 * concerned.
 */
#include "app/samples/sample.h"
#include "client/army/army.h"
#include "client/army/soldiers/cure_build_view.h"
#include "client/army/soldiers/soldier_level_up_icon.h"
#include "client/army/soldiers/soldiers_level_up.h"
#include "client/player/game_user.h"

namespace qv
{

namespace
{

MapId first(std::string_view type) { return ownPlayer().getBuildByType(type).at(0)->mapId(); }

// Goes straight to the page and skips the check for locked or capped soldiers that a tap on a cell
// makes.
void openUpgrade(int64_t soldier) { showDialog<SoldiersLevelUp>(first("lvUp"))->showUpgradePage(soldier); }

// The buildings are looked up inside the lambdas, when a sample is opened; the table itself is
// built at program start, before there need be a player.
const Sample samples[] = {
    {"academy", [] { showDialog<SoldiersLevelUp>(first("lvUp")); }},
    {"academy_soldier", [] { openUpgrade(20001); }},
    {"academy_sprite", [] { openUpgrade(20111); }},
    {"soldier_upgrade_capped",
     [] { showDialog<SoldierLevelUpDetailView>(20007, first("lvUp"), Callback<>()); }},
    {"soldier_skill_slots", [] { showDialog<SoldierEquipSelctView>(); }},
    {"infirmary", [] { openCure(first("cure")); }},
    {"infirmary_empty", [] { showDialog<CureBuildView>(first("cure"), Value()); }},
    {"infirmary_dismiss",
     [] { showDialog<DeleteCureSoldiersViews>(SoldierModel(20002, 14, 3), Callback<const Value&>()); }},
    {"garrison_change", [] { openSoldierChange(first("troops")); }},
};

} // namespace

} // namespace qv
