#pragma once

#include <cstdint>
#include <optional>

namespace qv::record
{

/// A count that remembers where it came from, so that a reward display can show the gain.
struct Gaining {
    int64_t count = 0;
    std::optional<int64_t> old; // nothing until it has changed after the login

    void set(int64_t newCount)
    {
        if (newCount != count && old.value_or(0) != count)
            old = count;
        count = newCount;
    }
    int64_t difference() const { return count - old.value_or(0); }
};

} // namespace qv::record
