/*
 * Names the row types of the tables about units, among them heroes, soldiers, skills, equipment
 * and armies. Each call builds a new list in which tableType turns every row type into a plain
 * TableType value, so that one loop can go through tables whose rows have different types.
 */
#include "client/tables/rows/action_row.h"
#include "client/tables/rows/army_row.h"
#include "client/tables/rows/battle_buff_row.h"
#include "client/tables/rows/battle_matching_row.h"
#include "client/tables/rows/equip_row.h"
#include "client/tables/rows/fight_atype_row.h"
#include "client/tables/rows/hero_change_row.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/hero_voice_row.h"
#include "client/tables/rows/skill_row.h"
#include "client/tables/rows/soldier_level_limit_row.h"
#include "client/tables/rows/soldier_row.h"
#include "client/tables/rows/status_row.h"
#include "client/tables/rows/table_type.h"

namespace qv
{

// The list is kept by hand, in alphabetical order of the row types. A new row type joins only by a
// line here and the header that declares it.
std::vector<TableType> unitTables()
{
    return {
        // clang-format off
        tableType<ActionRow>(),
        tableType<ArmyGuideRow>(),
        tableType<ArmyRow>(),
        tableType<BattleBuffRow>(),
        tableType<BattleMatchingRow>(),
        tableType<EquipRow>(),
        tableType<EquipUpRow>(),
        tableType<ExpeditionRow>(),
        tableType<FightAtypeRow>(),
        tableType<HeroChangeRow>(),
        tableType<HeroRow>(),
        tableType<HeroVoiceRow>(),
        tableType<SkillRow>(),
        tableType<SoldierLevelLimitRow>(),
        tableType<SoldierRow>(),
        tableType<StatusRow>(),
        // clang-format on
    };
}

} // namespace qv
