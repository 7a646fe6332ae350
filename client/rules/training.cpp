/*
 * Runs the queue of a barracks as batches of soldiers plus the seconds that the first one still
 * needs. Training::of rebuilds it from a record, trainingBetween turns clock time into the
 * training seconds that train uses up, and entry writes it back. `headLeft` belongs to the first
 * soldier only, so whatever changes the head must set it anew, as add and dropHead do.
 */
#include "client/rules/training.h"

#include "client/rules/figure.h"

#include <cmath>

namespace qv
{
namespace
{

constexpr int64_t largestBatch = 100'000; // far above any population; keeps a broken row from stalling us

void append(Batches& batches, const Batch& more)
{
    // Only the last batch can grow, which keeps the order of training.
    if (!batches.empty() && batches.back().soldierId == more.soldierId)
        batches.back().count += more.count;
    else
        batches.push_back(more);
}

double timeOfHead(const Batches& queue, const UnitTime& unitTime)
{
    return queue.empty() ? 0 : static_cast<double>(unitTime(queue.front().soldierId));
}

int speedAt(int64_t now, int64_t spedUpUntil) { return spedUpUntil > now ? trainingPromoteMultiple : 1; }

} // namespace

Batches batchesOf(const Value& list)
{
    Batches batches;
    // The cap matters because train takes one turn of its loop for each soldier.
    for (const Value& pair : list.items())
        if (const Batch batch{figureOf(pair[0]), std::min(figureOf(pair[1]), largestBatch)}; batch.count > 0)
            batches.push_back(batch);
    return batches;
}

Value valueOf(const Batches& batches)
{
    Value list = Value::list();
    for (const Batch& batch : batches)
        list.push(Value::list({batch.soldierId, batch.count}));
    return list;
}

double trainingBetween(int64_t from, int64_t to, const SpeedUp& speedUp, double bonus)
{
    // A sped-up second already counts once in the line below, so only three more are added,
    // without the bonus: 100 seconds, 40 of them sped up, with 0.05 give 105 + 120 = 225.
    const int64_t gained = speedUp.secondsWithin(from, to) * (trainingPromoteMultiple - 1);
    return static_cast<double>(std::max<int64_t>(to - from, 0)) * (1 + bonus) + static_cast<double>(gained);
}

Training Training::of(const Value& entry, int64_t now, const UnitTime& unitTime)
{
    Training training{batchesOf(entry["queue"])};
    if (training.queue.empty())
        return training;
    const int64_t head = entry["id"].toInt() > 0 ? entry["id"].toInt() : training.queue.front().soldierId;
    const int64_t since = std::max<int64_t>(now - figureOf(entry["startTime"]), 0);
    const int64_t done = since * speedAt(now, entry["speed_time"].toInt());
    // This falls below 0 if more was done than the first soldier needs; train then passes the
    // surplus on to the next.
    training.headLeft = static_cast<double>(unitTime(head) - done);
    return training;
}

Value Training::entry(int64_t now, const SpeedUp& speedUp, const UnitTime& unitTime) const
{
    const double done = std::max(timeOfHead(queue, unitTime) - headLeft, 0.0);
    // The reverse of Training::of: 120 seconds done at fourfold speed become a start 30 seconds
    // ago. Fractions of a second are dropped.
    const auto since = static_cast<int64_t>(done / speedAt(now, speedUp.end()));
    return Value::map({{"id", queue.empty() ? 0 : queue.front().soldierId},
                       {"queue", valueOf(queue)},
                       {"startTime", queue.empty() ? 0 : now - since},
                       {"speed_time", speedUp.end()}});
}

void Training::add(const Batch& soldiers, const UnitTime& unitTime)
{
    if (soldiers.count <= 0)
        return;
    // Has to be noted before the append, after which the queue is no longer empty.
    const bool wasIdle = queue.empty();
    append(queue, soldiers);
    if (wasIdle)
        headLeft = timeOfHead(queue, unitTime);
}

void Training::dropHead(const UnitTime& unitTime)
{
    if (!queue.empty() && --queue.front().count <= 0)
        queue.erase(queue.begin());
    headLeft = timeOfHead(queue, unitTime);
}

Batches Training::train(double seconds, const UnitTime& unitTime)
{
    constexpr double rounding = 1e-6; // twenty times 1.05 must finish 21 seconds
    Batches finished;
    while (!queue.empty() && seconds + rounding >= headLeft) {
        seconds -= headLeft;
        append(finished, {queue.front().soldierId, 1});
        dropHead(unitTime);
    }
    // The tolerance can leave `seconds` slightly below 0, which must not lengthen the next
    // soldier's time.
    if (!queue.empty())
        headLeft -= std::max(seconds, 0.0);
    return finished;
}

double Training::secondsLeftOfAll(const UnitTime& unitTime) const
{
    // The loop counts the first soldier in full, so his time is taken off beforehand: three of 60
    // seconds with 20 left on the first give 20 - 60 + 180 = 140.
    double seconds = std::max(headLeft, 0.0) - timeOfHead(queue, unitTime);
    for (const Batch& batch : queue)
        seconds += static_cast<double>(batch.count * unitTime(batch.soldierId));
    return queue.empty() ? 0 : seconds;
}

} // namespace qv
