#pragma once

#include "client/tables/per_level.h"

#include <optional>

namespace qv
{

/// A level that a caller may leave out: then the object's own counts.
using AtLevel = std::optional<int64_t>;

/// Reads the growth of a skill or status at a level. Below 1 that is the first entry, beyond a list its last;
/// without a list it is 0.
class GrowUpModel
{
public:
    explicit GrowUpModel(int64_t level) : level_(level) {}

    template <class T>
    const T& getData(const std::vector<T>& list, AtLevel level = {}) const
    {
        return atLevel(list, level.value_or(level_));
    }

    template <class T>
    T getData(const PerLevel<T>& list, AtLevel level = {}) const
    {
        return list.levels() > 0 ? list.at(level.value_or(level_)) : T{};
    }

    int64_t level() const { return level_; }

private:
    int64_t level_;
};

} // namespace qv
