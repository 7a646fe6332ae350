/*
 * Works out lengths, scroll positions and the rows needed from one pitch, a row plus its gap.
 */
#include "client/kit/lists/row_measures.h"

#include <algorithm>
#include <cmath>

namespace qv
{

float RowMeasures::length(int count) const
{
    return std::max(static_cast<float>(count) * pitch() - gap, view);
}

// Rows of 91 with a gap of 3 in a view of 400 give ceil(4.26) + 1 = 6, as both ends may cut a row.
int RowMeasures::covering() const { return static_cast<int>(std::ceil(view / pitch())) + 1; }

std::optional<float> RowMeasures::centring(int index, float range) const
{
    if (range <= 0)
        return std::nullopt;
    const float middle = pitch() * static_cast<float>(index) - row / 2;
    return std::clamp(middle - view / 2, 0.0f, range);
}

int RowMeasures::reached(float scrolled, int count) const
{
    constexpr int ahead = 4;
    if (scrolled <= 0)
        return std::min(count, covering() + 1);
    const auto below = static_cast<int>(std::lround((length(count) - view - scrolled) / pitch()));
    // Past the end `below` is negative, and min() holds the result at `count`.
    return std::min(count, count - below + ahead);
}

bool RowMeasures::inSight(int place, float scrolled) const
{
    const float start = static_cast<float>(place - 1) * pitch() - scrolled;
    return start > -2 * pitch() && start < view + pitch();
}

} // namespace qv
