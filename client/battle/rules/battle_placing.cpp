/*
 * Fills the board at the start of a battle and takes in those who join it later. Formations,
 * buildings, walls, guild help and summoned soldiers each get a key and a position, then go
 * through place, which hands the unit to allItems_ and files it in the grids and in its side's
 * list. The order in load matters: a city's hit points may be summed from heroes already placed,
 * and the strengthening reaches only units that already stand.
 */
#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"

namespace qv::battle
{
namespace
{

/// What the server sends may name units that these tables lack, or a wall.
bool canFight(const Fighter& fighter)
{
    const UnitConfig config(fighter.id);
    return config.hasRow && config.isNotWallAndBuild();
}

// The levels add up: 4 gives all three bonuses, 2 only the defence, 0 and 1 nothing.
void addGlory(FightItem& unit, int level)
{
    if (level >= 2)
        unit.updateDefFactor(0.1);
    if (level >= 3)
        unit.updateMaxHp(0.1);
    if (level >= 4)
        unit.setAddAttack("rongyao", 0.1);
}

} // namespace

void Battle::load()
{
    setArmy(Side::defender);
    setDefBuild();
    setArmy(Side::attacker);
    for (int row = 0; row < gridNH; row += 2)
        for (const Side side : {Side::defender, Side::attacker})
            place(std::make_unique<FightItem>(*this, Fighter{wallId}, side), wallKey(side, row),
                  wallPlace(side, row));
    setCityHp(Side::defender);
    setCityHp(Side::attacker);
    strengthenDefenders();
}

// More than 80 entries leave the side without an army. Whoever cannot fight is dropped first, so
// that his footprint takes no cell from others. Only ids pass through checkArmyInLow, hence the
// second look into the formation for level and equipment.
void Battle::setArmy(Side side)
{
    const std::map<int, Fighter>& formation = armyOf(side).formation;
    if (formation.size() > formationCells)
        return;
    std::map<int, int> ids;
    for (const auto& [cell, fighter] : formation)
        if (cell >= 0 && cell < formationCells && canFight(fighter))
            ids[cell] = fighter.id;

    for (const auto& [cell, id] : checkArmyInLow(std::move(ids))) {
        auto made = std::make_unique<FightItem>(*this, formation.at(cell), side);
        made->isInArmy = true;
        // Worked out before the call of place, because there made could be moved from before its
        // width is read.
        const Point at = formationPlace(side, cell, made->numTilesX);
        FightItem& unit = place(std::move(made), cell, at);
        if (unit.isHero())
            sideOf(side).heroes.push_back(&unit);
        if (unit.talents().tickBlood > 0)
            unit.addStatus({regenerationStatus});
    }
}

void Battle::setDefBuild()
{
    for (const DefenceBuilding& building : start_.defences.buildings) {
        auto made = std::make_unique<FightItem>(*this, building);
        if (building.row >= 0 && building.row < gridNH && made->isLive())
            place(std::move(made), buildingKey(building.row), buildingPlace(building.row));
    }
}

void Battle::strengthenDefenders()
{
    const Defences& defences = start_.defences;
    for (FightItem* unit : items(Side::defender)) {
        if (unit->isWall())
            continue;
        // Glory comes before the flat bonus: 1000 hit points become 1100, and with an hpAdd of 50
        // then 1150.
        addGlory(*unit, defences.gloryLevel);
        if (defences.hpAdd > 0)
            unit->defBuildAddHp(defences.hpAdd);
        if (defences.attAdd > 0 && !unit->isDuctor() && !unit->isJingLingShouWei())
            unit->setAddAttack("def_build", defences.attAdd, true);
    }
}

void Battle::setCityHp(Side side)
{
    int bossHp = 0;
    if (kind() == TYPE_ACTIVE_1 && side == Side::attacker)
        for (const FightItem* hero : heroes(side))
            bossHp += hero->isActiveBoss() ? hero->hp : 0;
    const int hp = bossHp > 0 ? bossHp : armyOf(side).cityHp;
    cityOf(side) = {hp, hp, armyOf(side).nation};
    emit(CityHp{side, hp});
}

// Marks the help as used even if nobody can come, but does not look at the mark itself: a second
// call would place the guild again.
void Battle::bringHelp(Side side)
{
    sideOf(side).usedHelp = true;
    for (const auto& [cell, fighter] : armyOf(side).help) {
        if (!canFight(fighter))
            continue;
        auto made = std::make_unique<FightItem>(*this, fighter, side);
        made->isTmp = made->isCountryHelp = true;
        made->setIsHelpMove(true);
        sideOf(side).help.push_back(&place(std::move(made), nextExtraKey(), helpPlace(side, cell)));
    }
    emit(HelpCame{side});
}

FightItem& Battle::placeFighter2(const Fighter& fighter, Side side, int row, bool isNear, const FightItem* by)
{
    auto made = std::make_unique<FightItem>(*this, fighter, side);
    made->isTmp = true;
    return place(std::move(made), nextExtraKey(), summonPlace(side, row, isNear), by);
}

FightItem& Battle::place(std::unique_ptr<FightItem> made, int key, Point at, const FightItem* by)
{
    FightItem& unit = *allItems_.emplace_back(std::move(made));
    unit.index = key;
    unit.position = at;
    // A formation is filed two columns behind where it stands, until each of its units has had a tick.
    unit.tileX = whole(at.x / gridCW) - (unit.isInArmy ? 2 * directionOf(unit.award) : 0);
    unit.tileY = whole(at.y / gridCH);
    unit.drawOrder = drawPriority(unit, unit.award, unit.tileX, unit.tileY);
    grids_.add(unit);

    std::vector<FightItem*>& items = sideOf(unit.trueAward).items;
    // Keeps the list sorted by key, whenever a unit arrives: cells 0 to 79, extra keys from 81,
    // then walls and buildings. Equal keys stay in order of arrival.
    items.insert(std::ranges::upper_bound(items, key, {}, &Unit::index), &unit);
    enlist(unit, by);
    return unit;
}

} // namespace qv::battle
