/*
 * Fills a unit's fixed traits from the tables, by its id alone. The constructor picks the soldier
 * or the hero table, and both kinds of row pass through readShared() for what they have in common.
 * The factors copied there are later looked up by the target's defenceClass to weigh an attack.
 */
#include "client/battle/rules/unit_config.h"

#include "client/rules/row_or_blank.h"
#include "client/tables/rows/action_row.h"
#include "client/tables/rows/fight_atype_row.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/soldier_row.h"

namespace qv::battle
{
namespace
{

constexpr int heroDefenceClass = 5;

// A key outside atypeFactors is skipped; a negative one turns into a huge size_t and fails the
// same test. Columns that the table does not name keep their earlier factor.
template <class Row>
void readShared(UnitConfig& unit, const Row& row)
{
    unit.hasRow = true;
    unit.className = row.className;
    unit.numTilesX = row.tile[0];
    unit.numTilesY = row.tile[1];
    unit.attack_area = row.attack_area;
    unit.baseSpeed = row.speed;
    unit.actionCD = row.actionCD;
    unit.army_limits = row.army_limits;
    if (const FightAtypeRow* type = tableOf<FightAtypeRow>().find(row.army_limits))
        for (const auto& [armour, factor] : type->factors)
            if (const auto column = static_cast<size_t>(checkint(armour)); column < unit.atypeFactors.size())
                unit.atypeFactors[column] = factor;
}

void read(UnitConfig& unit, const SoldierRow& row)
{
    readShared(unit, row);
    unit.fly = row.fly;
    unit.aAway = row.aAway;
    unit.aSky = row.aSky;
    unit._self = row._self;
    unit.aArea = row.aArea;
    unit.aoe = row.aoe;
    unit.aStatus = row.aStatus;
    unit.att_more = row.att_more;
    unit.defenceClass = row.dType;
}

// Heroes take these three traits from constants, not from their row.
void read(UnitConfig& unit, const HeroRow& row)
{
    readShared(unit, row);
    unit.aAway = true;
    unit.aoe = 0.3;
    unit.defenceClass = heroDefenceClass;
}

} // namespace

// Ids below 40000 are soldiers, the rest heroes. Without a row the fields keep their defaults and
// hasRow is not set here.
UnitConfig::UnitConfig(int id) : id(id), action(&rowOrBlank<ActionRow>(id))
{
    if (id < 40000) {
        if (const SoldierRow* row = tableOf<SoldierRow>().find(id))
            read(*this, *row);
    } else if (const HeroRow* row = tableOf<HeroRow>().find(id)) {
        read(*this, *row);
    }
}

// A defenceClass outside the array, also a negative one, gives the neutral factor 1.
double UnitConfig::getAtypeByDT(const UnitConfig& target) const
{
    const auto column = static_cast<size_t>(target.defenceClass);
    return column < atypeFactors.size() ? atypeFactors[column] : 1;
}

double atypeFactor(const UnitConfig& attacker, const UnitConfig& target)
{
    return attacker.isDuctor() ? 1 : attacker.getAtypeByDT(target);
}

} // namespace qv::battle
