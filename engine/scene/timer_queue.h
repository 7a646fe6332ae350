#pragma once

#include "engine/census.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace qv
{

/// The timers of services, in the order in which they are due. See Timer for how to use them.
class TimerQueue
{
public:
    TimerQueue() = default;
    ~TimerQueue() { clear(); }
    TimerQueue(const TimerQueue&) = delete;
    TimerQueue& operator=(const TimerQueue&) = delete;

    /// `seconds` from now; `repeats`: again and again.
    uint64_t add(double seconds, bool repeats, std::function<void()> callback);
    void stop(uint64_t number);
    bool has(uint64_t number) const;
    void clear();

    /// Calls all that are due. What began at this very moment waits for the next step.
    void run(double now);

private:
    struct Entry {
        uint64_t number;
        double since;
        double due;
        double interval;                                       // negative: once
        std::shared_ptr<const std::function<void()>> callback; // shared: it may stop itself
        Counted<Living::Timer> counted;
    };
    Entry* nextDue(double now);

    std::vector<Entry> entries_;
};

} // namespace qv
