/*
 * Buffs are kept by id with a level and an end time, and each change to the player's own is
 * announced as EVENT_QV_BUFF_CHANGE. addBuff() adds to a level, updateBuff() sets it, and both
 * hand removals to drop(), which is silent when there was nothing to remove. checkBuff() derives
 * the two slavery marks from the user's slaves and city as they are at that moment. The buffs of
 * the city's owner lie in a map of their own and announce nothing.
 */
#include "client/player/record/buffs.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/events/game_event_names.h"

namespace qv::record
{

namespace
{
constexpr int64_t endsWithoutLevel = 26001;
constexpr int64_t neverStacks = 26002;
constexpr int64_t experienceCards[] = {62006, 62007};
} // namespace

std::vector<BuffModel> Buffs::getExpBuffs() const
{
    std::vector<BuffModel> cards;
    for (const int64_t id : experienceCards)
        if (const auto card = buffs_.find(id); card != buffs_.end() && !card->second.isOver())
            cards.push_back(card->second);
    return cards;
}

void Buffs::initBuff(const Value& list)
{
    // The old buffs must go first: addBuff() adds levels, so a second reading would otherwise
    // double them.
    if (!std::exchange(buffs_, {}).empty())
        announceWithUid(GameEvent::EVENT_QV_BUFF_CHANGE);
    for (const auto& [key, buff] : entriesOf(list))
        if (const int64_t id = checkint(buff[0]); id > 0)
            addBuff(id, buff[1].isNone() ? std::nullopt : std::optional(checkint(buff[1])),
                    checkint(buff[2]));
    checkBuff();
}

void Buffs::drop(int64_t id)
{
    if (buffs_.erase(id) > 0)
        announceWithUid(GameEvent::EVENT_QV_BUFF_CHANGE);
}

void Buffs::addBuff(int64_t id, std::optional<int64_t> level, int64_t endTime)
{
    // For this id a missing level means removal, where any other id would gain one level.
    if (id == endsWithoutLevel && level.value_or(0) == 0) {
        drop(id);
        return;
    }
    // The end time of the one that is there stays as well.
    if (buffs_.contains(id) && (id == neverStacks || id == enslavedBuff))
        return;
    // Levels add up, 1 held and 2 given make 3, but the end time is replaced, even by the default
    // 0.
    buffs_[id] = {id, entryOr(buffs_, id).level + level.value_or(1), endTime};
    announceWithUid(GameEvent::EVENT_QV_BUFF_CHANGE);
}

void Buffs::removeBuff(int64_t id)
{
    if (const int64_t level = entryOr(buffs_, id).level; level > 1)
        updateBuff(id, level - 1);
    else
        drop(id);
}

void Buffs::updateBuff(int64_t id, std::optional<int64_t> level, std::optional<int64_t> endTime)
{
    const auto held = buffs_.find(id);
    // A missing level counts as 0 for the owner's mark; for others it means that the held level
    // stays.
    if ((id == slaveOwnerBuff && level.value_or(0) <= 0) || (held != buffs_.end() && level == 0)) {
        drop(id);
    } else if (held == buffs_.end()) {
        addBuff(id, level, endTime.value_or(0));
    } else {
        BuffModel& buff = held->second;
        buff = {id, level.value_or(buff.level), endTime.value_or(buff.time)};
        announceWithUid(GameEvent::EVENT_QV_BUFF_CHANGE);
    }
}

void Buffs::checkBuff()
{
    updateBuff(slaveOwnerBuff, std::ssize(user().getSlaveUids()));
    // Calling this repeatedly is quiet for the slave's mark, since neither branch announces when
    // nothing changes.
    if (user().checkCityIsMine())
        drop(enslavedBuff);
    else
        addBuff(enslavedBuff);
}

void Buffs::addOwnerBuff(int64_t id, int64_t level, int64_t endTime)
{
    owner_buff[id] = {id, entryOr(owner_buff, id).level + level, endTime};
}

} // namespace qv::record
