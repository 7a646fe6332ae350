/*
 * Keeps the state of slavery in both directions: who sits in the player's cages and which cities
 * he occupies, and who owns or helps his own city. Cages are numbered from 1 for callers but
 * stored from 0. setSlave replaces the slots and derives occWorld from them, while
 * createPrisonerCage makes the matching buildings and their ids in cageList_. Terms are stored as
 * end times and measured against SERVERTIME() when asked, so nothing here counts down.
 */
#include "client/player/record/slavery.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/rules/figure.h"
#include "client/runtime/events/game_event_names.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/records.h"
#include "client/tables/config_help.h"
#include "client/tables/diamond_prices.h"

#include <algorithm>

namespace qv::record
{

namespace
{
// The player's nation_id is added to this: nation 2 gets building 11003.
constexpr int64_t firstNationsCage = 11001;
constexpr int cagePositions[Slavery::cages] = {-283, -278, -272, -266};
constexpr int64_t secondsBetweenChecks = 300;

bool isCage(int64_t number) { return number >= 1 && number <= Slavery::cages; }

Servitude readServitude(const Value& row)
{
    return {figureOf(row["begin_time"]), figureOf(row["end_time"]), figureOf(row["assist_time"])};
}

SlaveSlot readSlot(const Value& row)
{
    return {readServitude(row),       readText(row["uid"]),        readFlag(row["is_award"]),
            readFlag(row["is_help"]), readArmy(row["owner_army"]), readMap(row)};
}
} // namespace

// With an end at 1000, 30 seconds of help and a server time of 900, 70 are left. The result turns
// negative once the time is past, so callers compare with 0.
int64_t Servitude::secondsLeft() const { return end_time - SERVERTIME() - assist_time; }

const SlaveSlot& Slavery::getSlave(int cage) const
{
    // Static, because the method returns a reference that has to outlive the call.
    static const SlaveSlot none{};
    return isCage(cage) ? slave_[static_cast<size_t>(cage - 1)] : none;
}

/// Whose earnings still lie in one cage may work in another, which counts.
const SlaveSlot* Slavery::getSlaveInfo(const Value& uid) const
{
    // A match gives way to a later one only while it is_award: if cage 1 has served and cage 3
    // still works, cage 3 is returned. The pointer leads into slave_, so the next setSlave changes
    // what it shows; it is null when no cage matches.
    const SlaveSlot* found = nullptr;
    for (const SlaveSlot& slot : slave_)
        if (!slot.uid.empty() && slot.uid == uid.toText() && (!found || found->is_award))
            found = &slot;
    return found;
}

std::map<int, std::string> Slavery::getSlaveUids() const
{
    std::map<int, std::string> uids;
    for (int cage = 1; cage <= cages; ++cage)
        if (!getSlave(cage).uid.empty())
            uids[cage] = getSlave(cage).uid;
    return uids;
}

bool Slavery::getIsFullSlave() const
{
    // Goes by the server's row and not by the uid, so a cage counts as taken as soon as its row
    // holds anything.
    return std::ranges::none_of(slave_, [](const SlaveSlot& slot) { return slot.row.empty(); });
}

bool Slavery::getIsFirstCageHaveSlave() const { return isTableAndNums(slave_[0].row["player"]); }

void Slavery::setSlave(const Value& slots)
{
    slave_ = {};
    // The keys are the cage numbers; one outside 1 to 4 is skipped, as it would index past the
    // array.
    for (const auto& [key, row] : entriesOf(slots))
        if (const int64_t cage = checkint(key); isCage(cage))
            slave_[static_cast<size_t>(cage - 1)] = readSlot(row);
    // Rebuilt from the cages alone, so a city that came in through addOcc and has no slave here
    // drops out.
    occWorld.clear();
    for (const auto& [cage, uid] : getSlaveUids())
        occWorld.insert(uid);
    // Announced last, so that listeners find the slots and occWorld already in agreement.
    announceWithUid(GameEvent::EVENT_AFTER_BATTLE_SLAVE_UPDATE);
    announce(GameEvent::EVENT_SLAVE_REFRESH);
    announceWithUid(GameEvent::EVENT_QV_CURRENT_PERSON_CHANGE);
}

void Slavery::setSlaveById(int cage, const Value& slot)
{
    // Only the slot changes; occWorld is left to addOcc, removeOcc and setSlave. The event goes
    // out even if the number is no cage.
    if (isCage(cage))
        slave_[static_cast<size_t>(cage - 1)] = readSlot(slot);
    announceWithUid(GameEvent::EVENT_AFTER_BATTLE_SLAVE_UPDATE);
}

bool Slavery::isSlaveCompletePro()
{
    // Stops at the first slave that is due, so with two of them due the second is reported by the
    // next call. A cage reported at 1000 is silent until 1300, which leaves the server time to
    // answer.
    for (size_t i = 0; i < slave_.size(); ++i) {
        const SlaveSlot& slot = slave_[i];
        const bool isDue = !slot.uid.empty() && !slot.is_award && slot.secondsLeft() <= 0;
        if (isDue && slaveRequestInterval_[i] <= SERVERTIME()) {
            slaveRequestInterval_[i] = SERVERTIME() + secondsBetweenChecks;
            return true;
        }
    }
    return false;
}

void Slavery::createPrisonerCage()
{
    const int64_t buildingId = firstNationsCage + user().nation_id;
    cageList_.clear();
    for (const int position : cagePositions) {
        // The size is read before the element is added, so the ids run from 1 to 4 like the cages.
        // The reference holds only for this round, since the next emplace_back may move the
        // elements.
        const MapId& id = cageList_.emplace_back(buildingId, cageList_.size() + 1);
        user().buildings[id] = std::make_shared<BuildItemModel>(
            Value::map({{"cid", buildingId}, {"map_id", id.value()}, {"map_pos", position}}));
    }
}

// Ends the occupation of a city. With freeCage false the slave stays in the cage's building; the
// slots in slave_ are not changed either way.
void Slavery::removeOcc(const Value& uid, bool freeCage)
{
    occWorld.erase(uid.toText());
    if (!freeCage)
        return;
    // A cage whose building does not exist is passed over.
    for (const MapId& id : cageList_)
        if (const Building cage = user().getBuildByBid(id); cage && cage->getSlave() == uid.toText())
            cage->removeSlave();
}

int64_t Slavery::getSlaveMarkValue() const
{
    // A tenth of the hit points, rounded to the nearest: 194 gives 19 and 196 gives 20. The buff's
    // level plays no part, only its presence.
    return user().getBuffs().contains(slaveOwnerBuff) ? (user().get_maxHp() + 5) / 10 : 0;
}

std::array<std::string, Slavery::cages> Slavery::getSlaveMarking() const
{
    using ConfigHelp::getTipStr;
    // The buff's level stands for the number of slaves. At 2 the first two lines show their gain
    // with +10%, the last two their title alone.
    const int64_t slaves = entryOr(user().getBuffs(), slaveOwnerBuff).level;
    const auto line = [slaves](int needed, const std::string& title, const std::string& gain) {
        return slaves >= needed ? title + gain + "+10%" : title;
    };
    return {line(1, getTipStr("tip_1004"), getTipStr("3317")),
            line(2, getTipStr("tip_1005"), getTipStr("ab_1003")),
            line(3, getTipStr("tip_1006"), getTipStr("ab_1001")),
            line(4, getTipStr("tip_1007"), getTipStr("ab_1002"))};
}

// An empty ownerId_ means a free city. Falling back on his own id lets checkCityIsMine work by one
// comparison.
const std::string& Slavery::getOwnerId() const { return ownerId_.empty() ? user().getUid() : ownerId_; }

void Slavery::setOwnerId(const Value& uid) { ownerId_ = readText(uid); }

bool Slavery::checkCityIsMine() const { return getOwnerId() == user().getUid(); }

void Slavery::setMySlave(const Value& servitude, bool quiet)
{
    my_slave_ = readServitude(servitude);
    if (!quiet)
        announceWithUid(GameEvent::EVENT_AFTER_BATTLE_SLAVE_UPDATE);
}

int64_t Slavery::getRedeem() const
{
    // The check keeps a term of 0 or fewer seconds out of the price calculation.
    return isMySlave() ? getDiamondsByNeedTime(static_cast<double>(my_slave_.secondsLeft()), "ransom") : 0;
}

Slavery::Protection Slavery::getProtectedTime() const
{
    return {protected_time_, protected_time_ - SERVERTIME()};
}

void Slavery::setProtectedTime(int64_t end)
{
    protected_time_ = end;
    announce(GameEvent::EVENT_UPDATE_PROTECTED_TIME);
}

void Slavery::updateHelperOfMyCity(const Value& info)
{
    // The whole record is replaced, so nothing of an earlier helper remains, nor an army given by
    // setHelperArmy.
    helper_ = {.id = readText(info["helper_id"]),
               .army = readArmy(info["helper_army"]),
               .heroes = info["helper_heroes"],
               .soldierLv = readCounts(info["helper_soldier_level"]),
               .buff = info["helper_buff"],
               .award = info["helper_award"],
               .name = readText(info["helper_name"]),
               .portrait = readName(info["helper_portrait"]),
               .level = checkint(info["helper_level"]),
               .nation_id = static_cast<int>(checkint(info["helper_nation_id"])),
               .time = checkint(info["helper_time"])};
}

void Slavery::setHelperOthers(const Value& byUid) { helper_others_ = readByKey(byUid); }

Value Slavery::getOppInfo(const Value& uid) const
{
    // An empty uid matches nobody, not even an opponent whose own is empty. The first match wins;
    // without one the result is an empty Value.
    for (const Value& opponent : oppInfo.items())
        if (!readText(uid).empty() && readText(opponent["uid"]) == readText(uid))
            return opponent;
    return {};
}

void Slavery::setBeStolenSoldierList(const Value& pairs)
{
    beStolenSoldierList_.clear();
    // Each pair is the soldier, then the number taken; pairs without a positive soldier id are
    // dropped.
    for (const auto& [key, pair] : entriesOf(pairs))
        if (checkint(pair[0]) > 0)
            beStolenSoldierList_.push_back({checkint(pair[0]), checkint(pair[1])});
}

int64_t Slavery::getStolenSoldiersAllPopulation() const
{
    const Building city = user().getMainCityBuild();
    // 0 while there is no main building. getStolenPopulation subtracts what is already gone from
    // this total.
    return city ? city->getStolenSoldiersAllPopulation() : 0;
}

int64_t Slavery::getStealSoldiersAllPopulation() const
{
    const Building city = user().getMainCityBuild();
    return city ? city->getStealSoldiersAllPopulation() : 0;
}

} // namespace qv::record
