#include "art/cores.h"

#include <atomic>
#include <exception>
#include <mutex>
#include <thread>
#include <vector>

namespace qv
{

void onAllCores(int count, const std::function<void(int)>& work)
{
    static std::atomic<int> free = static_cast<int>(std::thread::hardware_concurrency()) - 1;
    std::atomic<int> next = 0;
    std::mutex mutex;
    std::exception_ptr failure;
    const auto run = [&] {
        for (int i = next++; i < count; i = next++)
            try {
                work(i);
            } catch (...) {
                const std::lock_guard lock(mutex);
                failure = std::current_exception();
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
    helpers.clear();
    if (failure)
        std::rethrow_exception(failure);
}

} // namespace qv
