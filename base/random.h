#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace qv
{

/// The process has one generator (engine().random); a battle has its own, so that replays repeat.
class Random
{
public:
    explicit Random(uint64_t seed = 1) { setSeed(seed); }
    void setSeed(uint64_t seed);

    /// From 0 up to, but not including, 1.
    double real();
    /// Both ends included.
    int64_t whole(int64_t lowest, int64_t highest);
    template <class T>
    const T& pick(const std::vector<T>& choices)
    {
        return choices[static_cast<size_t>(whole(0, static_cast<int64_t>(choices.size()) - 1))];
    }

private:
    uint64_t next();
    uint64_t state_ = 0;
};

} // namespace qv
