/*
 * Answers how a unit looks from its id, side and level: size, feet, figure and sign of rank. The
 * functions keep no state and read the tables on each call; the colours may also depend on the
 * nation of the player.
 */
#include "client/battle/view/unit_look.h"

#include "client/battle/rules/board.h"
#include "client/player/game_user.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/soldier_row.h"

namespace qv
{

namespace
{

constexpr int orcNation = 2;

std::string_view factionOf(int id)
{
    // A hero's row holds an index into FACTIONS, a soldier's the name itself.
    if (battle::isHeroId(id))
        return FACTIONS.at(static_cast<size_t>(rowOrBlank<HeroRow>(id).faction));
    return rowOrBlank<SoldierRow>(id).faction;
}

/// The second colours of orcs are violet, those of all others red. So a player sees his opponent in red,
/// unless that is his own colour.
bool wearsSecondColors(const UnitLook& look)
{
    if (look.isMine)
        return false;
    const std::string_view faction = factionOf(look.id);
    if (faction.empty() || faction == FACTIONS.back())
        return true;
    const int own = look.ownNation ? *look.ownNation : ownPlayer().getNationId();
    // An orc opponent wears second colours if the own nation is orcNation, others if it is not.
    // With own nation 2 an orc becomes "rival_", with 1 "battle_".
    return (faction == FACTIONS[orcNation]) == (own == orcNation);
}

} // namespace

Size footprintOf(int unitId)
{
    const battle::UnitConfig unit(unitId);
    return {static_cast<float>(unit.numTilesX * gridCW), static_cast<float>(unit.numTilesY * gridCH)};
}

Point feetOf(int unitId) { return battle::avatarOffset(battle::UnitConfig(unitId)); }

std::string figureOf(const UnitLook& look)
{
    const std::string_view className = battle::UnitConfig(look.id).className;
    return className.empty() ? "" : concat(wearsSecondColors(look) ? "rival_" : "battle_", className);
}

std::optional<int> levelSignOf(const UnitLook& look)
{
    const std::vector<int>& signs = battle::isHeroId(look.id) ? rowOrBlank<HeroRow>(look.id).growth.sign
                                                              : rowOrBlank<SoldierRow>(look.id).growth.sign;
    if (signs.empty() || look.id == battle::activeBossId)
        return {};
    // Level 1 takes the first sign, and levels past the end keep the last: with 5 signs, level 9
    // gives signs[4]. The clamp needs a list that is not empty, which is checked above.
    return signs[std::clamp<size_t>(static_cast<size_t>(look.level), 1, signs.size()) - 1];
}

} // namespace qv
