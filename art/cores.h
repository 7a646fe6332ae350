#pragma once

#include <functional>

namespace qv
{

/// Does work(0) to work(count - 1), each once, on all cores that are free. May be called from within such
/// work.
void onAllCores(int count, const std::function<void(int)>& work);

} // namespace qv
