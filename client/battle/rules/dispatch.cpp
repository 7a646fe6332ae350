/*
 * Runs a defence building's sorties and its decay from a single tick. The constructor turns the
 * building's row and level into waits, a lifetime in steps and a squad size. Each tick brings the
 * next squad closer, but sending and crumbling happen on whole seconds alone, and the building is
 * removed when its steps or its hp run out.
 */
#include "client/battle/rules/dispatch.h"

#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"
#include "client/rules/building_values.h"
#include "client/rules/row_or_blank.h"

namespace qv::battle
{
namespace
{

constexpr int mostDue = 2;

/// Attackers there do not hold its soldiers back.
bool isGateFree(const FightItem& building)
{
    // For a building at tile (10, 3) these are columns 8 and 9 in rows 3 and 4.
    for (int column = building.tileX - 2; column < building.tileX; ++column)
        for (int row = building.tileY; row < building.tileY + 2; ++row)
            for (const FightItem* unit : building.world().grids().at(column, row))
                if (unit->award == Side::defender)
                    return false;
    return true;
}

} // namespace

Dispatch::Dispatch(const DefenceBuilding& building)
{
    const int level = std::max(building.level, 1);
    const BuildRow::Growth& growth = rowOrBlank<BuildRow>(building.id).growth;
    interval_ = atLevel(growth.dispatchCD, level);
    speedLoop_ = atLevel(growth.dispatchFirst, level);
    timeAll_ = atLevel(growth.dispatchDuration, level);
    stepsLeft_ = timeAll_ * stepsPerSecond;

    const SoldierModel soldier = BuildingValues(building.id, level).dispatchedSoldier(building.disId + 1);
    soldier_ = {static_cast<int>(soldier.getId()), static_cast<int>(soldier.getLevel())};
    const UnitConfig config(soldier_.id);
    if (config.isGridsOne()) {
        count_ = 2;
        mostAlive_ = 6;
    } else if (config.isGridsTwo()) {
        count_ = mostAlive_ = 2;
    } else if (config.hasRow && config.getNumTiles() == 4) {
        count_ = 1;
    }
}

void Dispatch::onBuildTick(FightItem& building)
{
    // A lifetime of 0 seconds returns here, so the division by timeAll_ below is not reached.
    if (stepsLeft_ < stepsPerSecond)
        return;
    speedLoop_ -= stepSeconds * building.heroTownBuildSpeedAdd;
    if (speedLoop_ < -hair) {
        speedLoop_ = interval_;
        buildCont_ = std::min(buildCont_ + 1, mostDue);
    }
    const bool isWholeSecond = stepsLeft_ % stepsPerSecond == 0;
    if (isWholeSecond) {
        // hasRoom() is asked first because it also drops the fallen from sendTroops_, on which
        // hasTroops() relies.
        if (hasRoom() && buildCont_ > 0 && isGateFree(building))
            send(building);
        building.addHp(-static_cast<double>(building.maxHP) / timeAll_);
    }
    --stepsLeft_;
    // A lifetime of 10 seconds loses its tenth share with one second of steps left and ends in
    // that same tick, even if the rounded shares leave some hp.
    if (stepsLeft_ < stepsPerSecond || building.hp <= 0)
        building.removeFightItem();
}

bool Dispatch::hasRoom()
{
    std::erase_if(sendTroops_, [](const FightItem* soldier) { return !soldier->isLive(); });
    // With squads of 2 and at most 6 alive, 4 survivors leave room and 5 do not.
    return std::ssize(sendTroops_) + count_ <= mostAlive_;
}

void Dispatch::send(FightItem& building)
{
    --buildCont_;
    for (int row = building.tileY; row < building.tileY + count_; ++row)
        sendTroops_.push_back(
            &building.world().placeFighter2(soldier_, Side::defender, row, true, &building));
}

} // namespace qv::battle
