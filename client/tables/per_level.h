#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

namespace qv
{

/// What a level outside a list reads: the nearest entry, or nothing (0, "", an empty list).
enum class Outside { Nearest, Nothing };

/// The entry of a level; levels count from 1.
template <class T>
const T& atLevel(const std::vector<T>& entries, int64_t level, Outside outside = Outside::Nearest)
{
    static const T nothing{};
    const auto count = static_cast<int64_t>(entries.size());
    if (count == 0 || (outside == Outside::Nothing && (level < 1 || level > count)))
        return nothing;
    return entries[static_cast<size_t>(std::clamp<int64_t>(level, 1, count) - 1)];
}

/// A number or text that is the same at every level, or a list with one for each.
template <class T>
class PerLevel
{
public:
    PerLevel() = default;
    explicit PerLevel(T same) : entries_{std::move(same)} {}
    explicit PerLevel(std::vector<T> entries) : entries_(std::move(entries)), isList_(true) {}

    const T& at(int64_t level, Outside outside = Outside::Nearest) const
    {
        return atLevel(entries_, level, isList_ ? outside : Outside::Nearest);
    }
    /// 0 when it is the same at every level.
    size_t levels() const { return isList_ ? entries_.size() : 0; }

private:
    std::vector<T> entries_;
    bool isList_ = false;
};

} // namespace qv
