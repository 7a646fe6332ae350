#pragma once

#include <chrono>

namespace qv
{

/// How many milliseconds `work` takes.
template <class Work>
double milliseconds(Work work)
{
    const auto start = std::chrono::steady_clock::now();
    work();
    const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
    return taken.count();
}

} // namespace qv
