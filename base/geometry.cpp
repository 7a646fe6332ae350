/*
 * Works out the inverse of a transform and the upright box around a transformed rectangle.
 */
#include "base/geometry.h"

namespace qv
{

Transform Transform::inverse() const
{
    const float determinant = a * d - b * c;
    // A determinant so small that its reciprocal overflows counts as zero too, which keeps
    // infinities out of the answer.
    if (determinant == 0 || !std::isfinite(1 / determinant))
        return {0, 0, 0, 0, 0, 0};
    const float f = 1 / determinant;
    return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
}

Rect Transform::box(const Rect& rect) const
{
    // All four corners are needed: after a turn or a mirroring, any of them may be the lowest or
    // highest.
    const Point corners[] = {apply({rect.x, rect.y}), apply({rect.right(), rect.y}),
                             apply({rect.x, rect.top()}), apply({rect.right(), rect.top()})};
    Point low = corners[0], high = corners[0];
    for (const Point corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

} // namespace qv
