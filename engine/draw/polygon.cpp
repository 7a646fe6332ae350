/*
 * Builds polygons from outlines and answers questions about area and containment. The constructor
 * and `roundedBox` both end in `of`, which cleans the outlines and has them cut into convex parts;
 * the outlines and the parts, which number their corners, must therefore be set together.
 */
#include "engine/draw/polygon.h"

#include "base/error.h"
#include "engine/draw/convex_parts.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace qv
{

Polygon::Polygon(Outline corners)
{
    // `of` expects the shape to the left of its outline, so clockwise corners are turned round.
    if (areaOf(corners) < 0)
        std::reverse(corners.begin(), corners.end());
    *this = of({std::move(corners)});
}

Polygon Polygon::of(std::vector<Outline> outlines)
{
    size_t count = 0;
    for (Outline& corners : outlines) {
        // Removes neighbours that are equal; the loop below does the same for the last corner and
        // the first, which are neighbours too.
        corners.erase(std::unique(corners.begin(), corners.end()), corners.end());
        while (corners.size() > 1 && corners.front() == corners.back())
            corners.pop_back();
        count += corners.size();
    }
    // Parts store corner numbers in 16 bits.
    ensure(count < 1 << 16, "corners of a polygon");
    // Must come before `convexParts`, so that its numbers count through the same outlines that are
    // kept.
    std::erase_if(outlines, [](const Outline& corners) { return corners.size() < 3; });
    Polygon made;
    made.parts_ = convexParts(outlines);
    made.outlines_ = std::move(outlines);
    return made;
}

Polygon Polygon::roundedBox(const Rect& box, float radius)
{
    if (box.width <= 0 || box.height <= 0)
        return {};
    radius = std::clamp(radius, 0.0f, std::min(box.width, box.height) / 2);
    // Nowhere more than a twentieth of a unit away from the arc.
    const int steps = radius > 0 ? static_cast<int>(std::ceil(2.5f * std::sqrt(radius))) : 0;
    // Anticlockwise from the upper right, as the angle below grows by a quarter turn for each
    // corner.
    const Point middles[] = {{box.right() - radius, box.top() - radius},
                             {box.x + radius, box.top() - radius},
                             {box.x + radius, box.y + radius},
                             {box.right() - radius, box.y + radius}};
    Outline corners;
    for (int corner = 0; corner < 4; ++corner)
        for (int i = 0; i <= steps; ++i) {
            const float share = static_cast<float>(i) / static_cast<float>(std::max(1, steps));
            const float angle = (static_cast<float>(corner) + share) * std::numbers::pi_v<float> / 2;
            corners.push_back(middles[corner] + Point{std::cos(angle), std::sin(angle)} * radius);
        }
    return Polygon(std::move(corners));
}

bool Polygon::contains(Point point) const
{
    // An odd number of outlines around the point means inside. A point in a hole has two, the
    // outer one and the hole's, and is outside.
    return std::count_if(outlines_.begin(), outlines_.end(),
                         [&](const Outline& outline) { return surrounds(outline, point); }) %
               2 ==
           1;
}

float areaOf(const Outline& corners)
{
    float twice = 0;
    // Adds up signed triangles that fan out from the first corner; where the outline is concave,
    // the surplus cancels out. Fewer than three corners give 0.
    for (size_t i = 2; i < corners.size(); ++i)
        twice += turn(corners[0], corners[i - 1], corners[i]);
    return twice / 2;
}

bool surrounds(const Outline& corners, Point point)
{
    bool inside = false;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Point a = corners[i], b = corners[(i + 1) % corners.size()];
        // Counts the sides to the right of the point at its height. A corner at exactly that
        // height counts as below, so two sides that meet there are not counted wrongly, and level
        // sides drop out before the division by their height.
        if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y))
            inside = !inside;
    }
    return inside;
}

} // namespace qv
