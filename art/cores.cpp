/*
 * Shares numbered jobs between the calling thread and helpers, which all draw the next number from
 * one atomic counter. The budget of helpers is static, so all calls share it, nested ones too. A
 * call that gets none does all the work itself and never waits for a core to come free.
 */
#include "art/cores.h"

#include <atomic>
#include <exception>
#include <mutex>
#include <thread>
#include <vector>

namespace qv
{

void onAllCores(int count, const std::function<void(int)>& work, const std::function<void(int)>& progress)
{
    static std::atomic<int> free = static_cast<int>(std::thread::hardware_concurrency()) - 1;
    std::atomic<int> next = 0;
    std::mutex mutex;
    int done = 0;
    std::exception_ptr failure;
    const auto run = [&] {
        for (int i = next++; i < count; i = next++)
            try {
                work(i);
                const std::lock_guard lock(mutex);
                ++done;
                if (progress)
                    progress(done);
            } catch (...) {
                const std::lock_guard lock(mutex);
                failure = std::current_exception();
                // The other threads find no number left and stop after their present job.
                next = count;
            }
    };
    std::vector<std::jthread> helpers;
    while (static_cast<int>(helpers.size()) < count - 1) {
        if (free-- <= 0) {
            ++free;
            break;
        }
        helpers.emplace_back([&] {
            run();
            ++free;
        });
    }
    run();
    // Joins the helpers, so `failure` can be read without the lock.
    helpers.clear();
    if (failure)
        std::rethrow_exception(failure);
}

} // namespace qv
