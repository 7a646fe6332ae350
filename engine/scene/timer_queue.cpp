#include "engine/scene/timer_queue.h"

#include "engine/engine.h"
#include "engine/guard.h"
#include "engine/scene/tolerance.h"

#include <algorithm>
#include <utility>

namespace qv
{

uint64_t TimerQueue::add(double seconds, bool repeats, std::function<void()> callback)
{
    // No number comes twice in a process, so that a Timer that outlives its engine stops nothing of the next.
    static uint64_t lastNumber = 0;
    const double now = theClock().now();
    seconds = std::max(seconds, 0.0);
    entries_.push_back({++lastNumber, now, now + seconds, repeats ? seconds : -1,
                        std::make_shared<const std::function<void()>>(std::move(callback))});
    return lastNumber;
}

void TimerQueue::stop(uint64_t number)
{
    const auto entry = std::find_if(entries_.begin(), entries_.end(),
                                    [number](const Entry& e) { return e.number == number; });
    if (entry == entries_.end())
        return;
    const auto callback = std::move(entry->callback); // dies last: it may own further timers
    entries_.erase(entry);
}

bool TimerQueue::has(uint64_t number) const
{
    return std::any_of(entries_.begin(), entries_.end(),
                       [number](const Entry& e) { return e.number == number; });
}

void TimerQueue::clear()
{
    // What the callbacks hold may stop further timers when it dies.
    const auto ended = std::exchange(entries_, {});
}

void TimerQueue::run(double now)
{
    while (Entry* entry = nextDue(now)) {
        const auto callback = entry->callback;
        if (entry->interval < 0) {
            stop(entry->number);
        } else if (entry->interval < tolerance) {
            entry->since = now; // takes no time: once in each step
        } else {
            entry->due += entry->interval;
        }
        guard("timer", *callback);
    }
}

TimerQueue::Entry* TimerQueue::nextDue(double now)
{
    Entry* next = nullptr;
    for (Entry& entry : entries_)
        if (entry.since < now && entry.due <= now + tolerance && (!next || entry.due < next->due))
            next = &entry;
    return next;
}

} // namespace qv
