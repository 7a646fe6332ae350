#pragma once

#include <functional>

namespace qv
{

/// Does work(0) to work(count - 1), each once, on all cores that are free. May be called from within such
/// work.
/// `progress` is told how much is done, by one core at a time.
void onAllCores(int count, const std::function<void(int)>& work,
                const std::function<void(int done)>& progress = nullptr);

} // namespace qv
