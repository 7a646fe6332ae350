/*
 * Keeps the player's idle soldiers by kind, with their levels, and works out how much population
 * room all units take. Server data replaces the whole stock or changes parts of it, and new kinds
 * come in through addKind(), which gives them their level. Population figures are summed anew at
 * each call from this record, the defence, the slaves' cities, the training queues, the wounded
 * and the heroes. Only the displayed total is stored, and the free room is measured against it.
 */
#include "client/player/record/soldiers.h"

#include "client/player/create_soldier_model.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/player/system_config.h"
#include "client/runtime/events/game_event_names.h"
#include "client/tables/current.h"
#include "client/tables/rows/soldier_row.h"

#include <algorithm>

namespace qv::record
{

namespace
{
// An id that the soldier table lacks takes no room and counts as 0.
int64_t populationOf(int64_t id, int64_t count = 1)
{
    const SoldierRow* row = tableOf<SoldierRow>().find(id);
    return row ? row->population * count : 0;
}

int64_t populationOf(const Soldiers::Stock& stock)
{
    int64_t sum = 0;
    for (const auto& [id, soldiers] : stock)
        sum += soldiers.person();
    return sum;
}
} // namespace

// The pointer leads into the map itself: it holds until that kind is erased or setSoldiers()
// clears the map.
const SoldierModel* Soldiers::getSoldierById(int64_t id) const
{
    const auto found = soldiers_.find(id);
    return found == soldiers_.end() ? nullptr : &found->second;
}

int64_t Soldiers::getSoldierNum(int64_t id) const
{
    const SoldierModel* soldiers = getSoldierById(id);
    return soldiers ? soldiers->getNum() : 0;
}

// Kinds with a count of 0 may be in the map, so a test for an empty map would not do.
bool Soldiers::checkSoldiersIsInFree() const
{
    return std::ranges::any_of(soldiers_, [](const auto& kind) { return kind.second.getNum() > 0; });
}

// Each cell counts as one soldier, so three cells with the same id give 3. Units that the soldier
// table lacks are skipped.
void Soldiers::countInto(Stock& stock, const Army& army) const
{
    for (const auto& [cell, unit] : army)
        if (tableOf<SoldierRow>().find(unit))
            stock.try_emplace(unit, unit, 0, getSoldierLevel(unit)).first->second.addNum(1);
}

Soldiers::Stock Soldiers::getDefSoldiers() const
{
    Stock stock;
    countInto(stock, user().getDefArmy());
    return stock;
}

Soldiers::Stock Soldiers::getOccupySoldiers() const
{
    Stock stock;
    for (const SlaveSlot& slot : user().getSlave())
        countInto(stock, slot.owner_army);
    return stock;
}

// A count below 0 becomes 0. A kind already in the map keeps its count, because try_emplace does
// nothing then.
void Soldiers::addKind(int64_t id, int64_t count)
{
    if (tableOf<SoldierRow>().find(id))
        soldiers_.try_emplace(id, id, std::max<int64_t>(count, 0), getStealSoldiersLv(id));
}

// The defence in user() has to be current before this runs, since its kinds are read from there.
void Soldiers::setSoldiers(const Value& counts)
{
    soldiers_.clear();
    for (const auto& [id, count] : readCounts(counts))
        addKind(id, count);
    // The editor of the defence takes soldiers off the field and back into their kind.
    for (const auto& [cell, unit] : user().getDefArmy())
        addKind(unit, 0);
}

void Soldiers::upDataSoldiers(const Value& counts)
{
    // Set when 10 becomes 7 or 0, but not when 10 becomes 12 or a kind is new. One event then
    // covers all reductions.
    bool isAnyReduced = false;
    for (const auto& [id, count] : readCounts(counts)) {
        const auto held = soldiers_.find(id);
        if (held == soldiers_.end()) {
            addKind(id, count);
            continue;
        }
        isAnyReduced |= count <= 0 || count < held->second.getNum();
        if (count > 0)
            held->second.setNum(count);
        else
            soldiers_.erase(held);
    }
    if (isAnyReduced)
        announce(GameEvent::GAME_QV_FATTING_SOLIDER_CHANGE);
    announceWithUid(GameEvent::EVENT_QV_CURRENT_PERSON_CHANGE);
    announceWithUid(GameEvent::EVENT_UPDATE_PLAYER_SOLIDER);
}

// The sum decides: with 5 held, -3 leaves 2, while -5 or less erases the kind.
void Soldiers::addSoldiers(int64_t id, int64_t count)
{
    const auto held = soldiers_.find(id);
    if (held == soldiers_.end())
        addKind(id, count);
    else if (held->second.getNum() + count > 0)
        held->second.addNum(count);
    else
        soldiers_.erase(held);
}

void Soldiers::upDataSoldiersProduct(const Value& queues)
{
    if (queues.isMap() || queues.isList())
        createSoldierModel().restore(queues);
}

void Soldiers::setSoldierLv(const Value& levels)
{
    soldierLv_ = readCounts(levels);
    followLevels();
}

void Soldiers::soldierUpGrade(int64_t id)
{
    // A soldier whose level was never told counts as 1 here, so its first upgrade stores 2.
    soldierLv_[id] = getSoldierLevel(id) + 1;
    followLevels();
}

// The models carry their own level, so this has to follow a change of soldierLv_, or idle soldiers
// would keep the old one.
void Soldiers::followLevels()
{
    for (auto& [id, soldiers] : soldiers_)
        soldiers.setLevel(getStealSoldiersLv(id));
}

int64_t Soldiers::getSoldierLevel(int64_t id) const { return std::max<int64_t>(canTrain(id), 1); }

int64_t Soldiers::canTrain(int64_t id) const { return entryOr(soldierLv_, id); }

int64_t Soldiers::getStealSoldiersLv(int64_t id) const
{
    const SoldierRow* row = tableOf<SoldierRow>().find(id);
    const std::string own = user().faction();
    if (!row || row->faction.empty() || row->faction == own)
        return getSoldierLevel(id);
    // The counterpart is the own nation's soldier with the same nation_contact. If it has level 5
    // and the configured difference is 2, the result is 3; at level 2 it is 1, the lowest. Without
    // a counterpart it is 1 as well.
    for (const SoldierRow& counterpart : tableOf<SoldierRow>())
        if (counterpart.faction == own && counterpart.nation_contact == row->nation_contact)
            return std::max<int64_t>(
                getSoldierLevel(counterpart.number) - systemConfig().DIFF_FACTION_SOLDIER_LEVEL_DIFF, 1);
    return 1;
}

int64_t Soldiers::personMax() const
{
    return user().sumOfBuildings([](auto& one) { return one.getPersonAddition(); });
}

int64_t Soldiers::getPersonCurHave() const
{
    return getTreatmentSoldiersPerSon() + getSoldiersPerSon() + getDefSoldiersPerSon() +
           getOccupySoldiersPerSon() + getHeroPerSon();
}

int64_t Soldiers::getisHaveAvailablePerson() const
{
    return getProductionSoldiersPerSon() + getSoldiersPerSon() + getOccupySoldiersPerSon();
}

// Needs setPersonCur() beforehand for a current answer. Room for 100 with 80 shown leaves 20; with
// 120 shown the clamp gives 0.
int64_t Soldiers::getPersonCanAdd() const
{
    const int64_t room = personMax();
    return std::clamp<int64_t>(room - personCurDisplayed_, 0, room);
}

int64_t Soldiers::getSoldiersPerSon() const { return populationOf(soldiers_); }

int64_t Soldiers::getDefSoldiersPerSon() const { return populationOf(getDefSoldiers()); }

int64_t Soldiers::getOccupySoldiersPerSon() const { return populationOf(getOccupySoldiers()); }

int64_t Soldiers::getProductionSoldiersPerSon() const
{
    // The queues come from createSoldierModel() and not from this record, so they count only while
    // isMine() holds.
    if (!user().isMine())
        return 0;
    int64_t sum = 0;
    for (const Batch& batch : createSoldierModel().getSolderListqueue())
        sum += populationOf(batch.soldierId, batch.count);
    return sum;
}

int64_t Soldiers::getTreatmentSoldiersPerSon() const
{
    int64_t sum = 0;
    for (const auto& [id, count] : readCounts(medical_building_action_["soldier"]))
        sum += populationOf(id, count);
    return sum;
}

int64_t Soldiers::getHeroPerSon() const
{
    int64_t sum = 0;
    for (const auto& [id, hero] : user().getHeroInfo())
        sum += hero->getTile();
    return sum;
}

int64_t Soldiers::getCurForce() const
{
    int64_t sum = 0;
    for (const GuildGroup& group : user().getCountryHelperList())
        sum += populationOf(group.soldier.id, group.count);
    return sum;
}

int64_t Soldiers::getSoldierPerson(int64_t id) const { return soldiers_.contains(id) ? populationOf(id) : 0; }

int64_t Soldiers::getPerson(int64_t id)
{
    constexpr int cellsOfPlace = 4;
    const SoldierRow* row = tableOf<SoldierRow>().find(id);
    // Whole-number division: a grid of 2 gives 2, a grid of 3 gives 1.
    return row && row->grid > 0 ? cellsOfPlace / row->grid : 0;
}

bool Soldiers::getSsProductionSoldiersPerSonByBid(const MapId& barracks)
{
    return createSoldierModel().getSolderListqueueByBid(barracks);
}

void Soldiers::setMedicalBuildingAction(const Value& treatment)
{
    medical_building_action_ = readMap(treatment);
    // The wounded are part of the population in use, so new treatment data can change that total.
    announceWithUid(GameEvent::EVENT_QV_CURRENT_PERSON_CHANGE);
}

int64_t Soldiers::getCureBuildSoldierLimit() const
{
    return user().sumOfBuildings([](auto& one) {
        return one.isBuildType("cure") && !one.isBuilding() ? one.getBuildCureSoldier() : 0;
    });
}

// Busy buildings do not count, so the answer is true with one idle building and also with none.
bool Soldiers::getisNotHaveCureBuildCanUse() const
{
    const auto canTreat = [](const Building& one) { return !one->isBusy(); };
    return std::ranges::count_if(user().getBuildByType("cure"), canTreat) < 2;
}

} // namespace qv::record
