#pragma once

#include <ctime>

namespace qv
{

/// How many milliseconds of this thread `work` takes; what others do on the machine does not count.
template <class Work>
double milliseconds(Work work, clockid_t clock = CLOCK_THREAD_CPUTIME_ID)
{
    const auto now = [clock] {
        timespec time{};
        clock_gettime(clock, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    };
    const double start = now();
    work();
    return now() - start;
}

/// Of all threads, those of the graphics driver among them.
template <class Work>
double processMilliseconds(Work work)
{
    return milliseconds(work, CLOCK_PROCESS_CPUTIME_ID);
}

} // namespace qv
