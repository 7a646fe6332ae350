/*
 * Trains the soldiers of the own barracks between two copies from the server. restore() rebuilds
 * one queue for each barracks and starts a timer; on each new server second the timer has
 * catchUp() hand every queue the time since its countedAt, then raises the events. Windows change
 * the queues in between through find(), while questions go through queueOf(). countedAt is what
 * keeps a stretch of time from being trained twice, so whatever makes or fills a queue must set
 * it.
 */
#include "client/player/create_soldier_model.h"

#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/sound/sound_type.h"

#include <algorithm>
#include <cmath>

namespace qv
{
namespace
{

constexpr double lookEvery = 0.1; // seconds; the server's clock moves on at any moment of ours

// Rounds up, so 5.2 shows as 6 and 0 appears only at the end. The small subtraction absorbs
// floating-point error: 6.0000001 stays 6 instead of becoming 7.
int64_t wholeSeconds(double seconds) { return static_cast<int64_t>(std::ceil(seconds - 1e-6)); }

} // namespace

CreateSoldierModel& createSoldierModel() { return session().get<CreateSoldierModel>(); }

void CreateSoldierModel::restore(const Value& copy)
{
    // A copy, because closeSchedule() empties the list and the old queues are compared with the
    // new ones below.
    const std::map<MapId, Queue> before = produceSoldierList_;
    closeSchedule();
    // Must come before the copy is read, which fills only queues that exist.
    initBaseData();
    setSolderProductList(copy);
    // The server mostly tells of a finished soldier before the own clock gets there.
    const auto hasFinished = [&](const auto& entry) {
        const auto& [barracks, earlier] = entry;
        const Queue& now = queueOf(barracks);
        // A first soldier within his last second is taken as finished if the queue is now empty or
        // its first has more time left: 0.6 before and 10 now is a new one, 0.6 and then 0.4 the
        // same one. If the own clock got there first, the old head already is the next soldier
        // with much time left, and the sound does not play twice.
        return !earlier.queue.empty() && earlier.headLeft <= 1 &&
               (now.queue.empty() || now.headLeft > earlier.headLeft);
    };
    if (std::ranges::any_of(before, hasFinished))
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec61);
}

void CreateSoldierModel::closeSchedule()
{
    timer_.stop();
    produceSoldierList_.clear();
}

void CreateSoldierModel::initBaseData()
{
    produceSoldierList_.clear();
    for (const auto& barracks : ownPlayer().getBuildByType("soldier"))
        addProduceSoldierList(barracks->mapId());
}

void CreateSoldierModel::setSolderProductList(const Value& copy)
{
    // Goes through the own barracks, not through the copy: an entry for a building that he lacks
    // is passed over, and a barracks that is not named keeps an empty queue.
    for (auto& [barracks, queue] : produceSoldierList_) {
        if (!copy.has(barracks.text()))
            continue;
        const Value& entry = copy[barracks.text()];
        // After a pause it can come before the clock has caught up: that time must not count twice.
        queue.countedAt = std::max(SERVERTIME(), entry["startTime"].toInt());
        // Assigns the Training part alone; a whole new Queue would wipe the countedAt that was
        // just set.
        static_cast<Training&>(queue) = Training::of(entry, queue.countedAt, getBuildTime);
        queue.train(0, getBuildTime); // the copy may be older than its first soldier's end
    }
    timer_ = every(lookEvery, [this] { timeCountHandle(); });
}

void CreateSoldierModel::addProduceSoldierList(const MapId& barracks)
{
    // Counts from now. With countedAt left at 0, the first look would credit the queue with all
    // the time since zero.
    produceSoldierList_[barracks] = {.countedAt = SERVERTIME()};
}

void CreateSoldierModel::timeCountHandle()
{
    // The timer looks ten times a second, but work and events are due only when the server's time
    // has changed.
    if (std::exchange(toldAt_, SERVERTIME()) == SERVERTIME())
        return;
    const bool hasFinished = catchUp();
    GameEvent::dispatchEvent(GameEvent::EVENT_UPDATA_SOLDIER_CREATE_STATE);
    if (hasFinished) {
        GameEvent::dispatchEvent(GameEvent::EVENT_UPDATA_SOLDIER_CREATE_NEW_STATE);
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec61);
    }
}

bool CreateSoldierModel::catchUp()
{
    const int64_t now = SERVERTIME();
    const double bonus = ownPlayer().technologyEffect(trainingTechnology);
    bool hasFinished = false;
    for (const auto& barracks : ownPlayer().getBuildByType("soldier")) {
        Queue* queue = find(barracks->mapId());
        // Also passes over a queue whose countedAt lies ahead of the clock, as it does when a copy
        // came early.
        if (!queue || now <= queue->countedAt)
            continue;
        // Moves on for a held queue too, so that letting go does not make up for the time it was
        // held.
        const int64_t since = std::exchange(queue->countedAt, now);
        if (!queue->isFirst) {
            const double seconds = trainingBetween(since, now, barracks->speedUp(), bonus);
            // `|=` has train() called on every queue; a short-circuiting `||` would stop training
            // the rest after the first finished soldier.
            hasFinished |= !queue->train(seconds, getBuildTime).empty();
        }
    }
    return hasFinished;
}

CreateSoldierModel::Queue* CreateSoldierModel::find(const MapId& barracks)
{
    const auto found = produceSoldierList_.find(barracks ? barracks : bid_);
    return found == produceSoldierList_.end() ? nullptr : &found->second;
}

// Answers a shared empty queue where find() gives null, so that the questions yield 0 or an empty
// list without a check.
const CreateSoldierModel::Queue& CreateSoldierModel::queueOf(const MapId& barracks) const
{
    static const Queue none;
    const auto found = produceSoldierList_.find(barracks ? barracks : bid_);
    return found == produceSoldierList_.end() ? none : found->second;
}

const Batches& CreateSoldierModel::getSoldierList(const MapId& barracks) const
{
    return queueOf(barracks).queue;
}

Batches CreateSoldierModel::getSolderListqueue() const
{
    Batches all;
    for (const auto& [barracks, training] : produceSoldierList_)
        all.insert(all.end(), training.queue.begin(), training.queue.end());
    return all;
}

int64_t CreateSoldierModel::getBuildTime(int64_t soldierId)
{
    // The level is read at each call, so a raised level counts from the next reckoning on.
    return SoldierModel(soldierId, 0, ownPlayer().getSoldierLevel(soldierId)).getBuildTime();
}

int64_t CreateSoldierModel::getFirstBuildTime(const MapId& barracks) const
{
    const Batches& queue = getSoldierList(barracks);
    return queue.empty() ? 0 : getBuildTime(queue.front().soldierId);
}

int64_t CreateSoldierModel::getFirstTimeLeft(const MapId& barracks) const
{
    return wholeSeconds(queueOf(barracks).headLeft);
}

int64_t CreateSoldierModel::getProduceSoldierListTotalTime(const MapId& barracks) const
{
    return wholeSeconds(queueOf(barracks).secondsLeftOfAll(getBuildTime));
}

void CreateSoldierModel::addSoldierNums(int64_t soldierId, const MapId& barracks, int64_t count)
{
    if (Queue* queue = find(barracks))
        queue->add({soldierId, count}, getBuildTime);
}

void CreateSoldierModel::retuceSoldierNumsFormTop(const MapId& barracks)
{
    if (Queue* queue = find(barracks))
        queue->dropHead(getBuildTime);
}

void CreateSoldierModel::setSoldierList(Batches list)
{
    Queue* selected = find(bid_);
    if (!selected)
        return;
    // Compared before the list is moved in. The same kind in front keeps its progress: a soldier
    // with 4 of 10 seconds left still has 4 when only the numbers change.
    const bool keepsHead =
        !list.empty() && !selected->queue.empty() && list[0].soldierId == selected->queue[0].soldierId;
    selected->queue = std::move(list);
    // Reads the new first soldier, so it has to follow the assignment; an empty list sets 0.
    if (!keepsHead)
        setProduceSoldierListTime();
}

void CreateSoldierModel::setIsFirstAdd(const MapId& barracks, bool isHeld)
{
    if (Queue* queue = find(barracks))
        queue->isFirst = isHeld;
}

void CreateSoldierModel::setProduceSoldierListTime(const MapId& barracks)
{
    if (Queue* queue = find(barracks))
        queue->headLeft = static_cast<double>(getFirstBuildTime(barracks));
}

void CreateSoldierModel::clearProduceSoldierListByBid(const MapId& barracks)
{
    // Empties the training but keeps the entry, its flags and countedAt, so the barracks can take
    // soldiers again.
    if (Queue* queue = find(barracks))
        static_cast<Training&>(*queue) = {};
}

void CreateSoldierModel::setProduceSoldierSpeedByBid(const MapId& barracks)
{
    if (Queue* queue = find(barracks))
        queue->isSpeed = true;
}

} // namespace qv
