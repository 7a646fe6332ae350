#include "client/tables/rows/table_types.h"

// A line for each table, here and below; Git joins what several people add.
#include "client/tables/rows/action_build_row.h"
#include "client/tables/rows/action_row.h"
#include "client/tables/rows/army_row.h"
#include "client/tables/rows/base_price_row.h"
#include "client/tables/rows/battle_buff_row.h"
#include "client/tables/rows/battle_matching_row.h"
#include "client/tables/rows/build_level_limit_row.h"
#include "client/tables/rows/build_num_limit_row.h"
#include "client/tables/rows/build_row.h"
#include "client/tables/rows/emblem_compose_row.h"
#include "client/tables/rows/equip_row.h"
#include "client/tables/rows/expand_land_row.h"
#include "client/tables/rows/fight_atype_row.h"
#include "client/tables/rows/gift_row.h"
#include "client/tables/rows/gift_shop_row.h"
#include "client/tables/rows/head_row.h"
#include "client/tables/rows/hero_change_row.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/hero_voice_row.h"
#include "client/tables/rows/item_make_row.h"
#include "client/tables/rows/item_row.h"
#include "client/tables/rows/main_build_level_limit_row.h"
#include "client/tables/rows/map_box_pos_row.h"
#include "client/tables/rows/player_level_gift_row.h"
#include "client/tables/rows/player_level_row.h"
#include "client/tables/rows/probability_show_row.h"
#include "client/tables/rows/skill_row.h"
#include "client/tables/rows/slave_box_row.h"
#include "client/tables/rows/slave_yield_row.h"
#include "client/tables/rows/sociaty_build_row.h"
#include "client/tables/rows/sociaty_fane_row.h"
#include "client/tables/rows/sociaty_level_row.h"
#include "client/tables/rows/sociaty_report_row.h"
#include "client/tables/rows/sociaty_technology_row.h"
#include "client/tables/rows/soldier_level_limit_row.h"
#include "client/tables/rows/soldier_row.h"
#include "client/tables/rows/status_row.h"
#include "client/tables/rows/sysoption_row.h"
#include "client/tables/rows/system_row.h"
#include "client/tables/rows/vip_gift_row.h"

namespace qv
{

namespace
{

template <class Row>
TableType type()
{
    TableType made{Row::table,
                   [](const Value& table, CellReader& cells) { const Table<Row> read(table, cells); },
                   [](TableStore& store) { store.rows<Row>(); },
                   [](const std::string& prefix) { return columnsOf<Row>().documentation(prefix); },
                   nullptr,
                   nullptr};
    if constexpr (requires(TableFaults & faults) { Row::check(faults); })
        made.check = Row::check;
    if constexpr (requires(Curves & curves) { Row::curves(curves); })
        made.curves = Row::curves;
    return made;
}

} // namespace

const std::vector<TableType>& tableTypes()
{
    static const std::vector<TableType> types{
        // clang-format off
        type<ActionBuildRow>(),
        type<ActionRow>(),
        type<ArmyGuideRow>(),
        type<ArmyRow>(),
        type<BasePriceRow>(),
        type<BattleBuffRow>(),
        type<BattleMatchingRow>(),
        type<BuildLevelLimitRow>(),
        type<BuildNumLimitRow>(),
        type<BuildRow>(),
        type<EmblemComposeRow>(),
        type<EquipRow>(),
        type<EquipUpRow>(),
        type<ExpandLandRow>(),
        type<ExpeditionRow>(),
        type<FightAtypeRow>(),
        type<GiftRow>(),
        type<GiftShopRow>(),
        type<HeadRow>(),
        type<HeroChangeRow>(),
        type<HeroRow>(),
        type<HeroVoiceRow>(),
        type<ItemMakeRow>(),
        type<ItemRow>(),
        type<MainBuildLevelLimitRow>(),
        type<MapBoxPosRow>(),
        type<PlayerLevelGiftRow>(),
        type<PlayerLevelRow>(),
        type<ProbabilityShowRow>(),
        type<SkillRow>(),
        type<SlaveBoxRow>(),
        type<SlaveYieldRow>(),
        type<SociatyBuildRow>(),
        type<SociatyFaneRow>(),
        type<SociatyLevelRow>(),
        type<SociatyReportRow>(),
        type<SociatyTechnologyRow>(),
        type<SoldierLevelLimitRow>(),
        type<SoldierRow>(),
        type<StatusRow>(),
        type<SysoptionRow>(),
        type<SystemRow>(),
        type<VipGiftRow>(),
        // clang-format on
    };
    return types;
}

} // namespace qv
