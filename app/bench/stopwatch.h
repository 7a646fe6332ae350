#pragma once

#include <ctime>

namespace qv
{

/// How many milliseconds of this thread `work` takes; what others do on the machine does not count.
template <class Work>
double milliseconds(Work work)
{
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    };
    const double start = now();
    work();
    return now() - start;
}

} // namespace qv
