#include "engine/draw/polygon.h"

#include "base/error.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

namespace qv
{

namespace
{

using Part = Polygon::Part;

float area(const std::vector<Point>& corners)
{
    float twice = 0;
    for (size_t i = 2; i < corners.size(); ++i)
        twice += turn(corners[0], corners[i - 1], corners[i]);
    return twice / 2;
}

/// The corners of a part around its corner `i`.
struct Triangle {
    Point before, at, after;

    Triangle(const std::vector<Point>& corners, const Part& part, size_t i)
        : before(corners[part[(i + part.size() - 1) % part.size()]]),
          at(corners[part[i]]),
          after(corners[part[(i + 1) % part.size()]])
    {
    }
    float turned() const { return turn(before, at, after); }
    /// Its own corners do not count, nor others at the same places.
    bool holds(Point point) const
    {
        return point != before && point != at && point != after && turn(before, at, point) >= 0 &&
               turn(at, after, point) >= 0 && turn(after, before, point) >= 0;
    }
};

/// Whether corner `i` can be cut off without cutting into the rest.
bool isEar(const std::vector<Point>& corners, const Part& rest, size_t i)
{
    const Triangle ear(corners, rest, i);
    return ear.turned() >= 0 &&
           std::none_of(rest.begin(), rest.end(), [&](uint16_t other) { return ear.holds(corners[other]); });
}

std::vector<Part> convexParts(const std::vector<Point>& corners)
{
    Part rest(corners.size());
    std::iota(rest.begin(), rest.end(), uint16_t{0});
    std::vector<Part> parts;
    const auto isBentInwards = [&](size_t i) { return Triangle(corners, rest, i).turned() < 0; };
    size_t next = 0;
    while (rest.size() > 3) {
        size_t bent = 0;
        while (bent < rest.size() && !isBentInwards(bent))
            ++bent;
        if (bent == rest.size())
            break;
        // Going round, so that the parts become no fan of thin slivers.
        size_t ear = next % rest.size();
        for (size_t tries = 0; tries < rest.size() && !isEar(corners, rest, ear); ++tries)
            ear = (ear + 1) % rest.size(); // sides that cross may leave no ear: then any corner goes
        const size_t count = rest.size();
        if (Triangle(corners, rest, ear).turned() > 0)
            parts.push_back({rest[(ear + count - 1) % count], rest[ear], rest[(ear + 1) % count]});
        rest.erase(rest.begin() + static_cast<ptrdiff_t>(ear));
        next = ear + 1;
    }
    parts.push_back(std::move(rest));
    return parts;
}

} // namespace

Polygon::Polygon(std::vector<Point> corners) : corners_(std::move(corners))
{
    ensure(corners_.size() < 1 << 16, "corners of a polygon");
    corners_.erase(std::unique(corners_.begin(), corners_.end()), corners_.end());
    while (corners_.size() > 1 && corners_.front() == corners_.back())
        corners_.pop_back();
    if (corners_.size() < 3)
        corners_.clear();
    if (corners_.empty())
        return;
    if (area(corners_) < 0)
        std::reverse(corners_.begin(), corners_.end());
    parts_ = convexParts(corners_);
}

Polygon Polygon::roundedBox(const Rect& box, float radius)
{
    if (box.width <= 0 || box.height <= 0)
        return {};
    radius = std::clamp(radius, 0.0f, std::min(box.width, box.height) / 2);
    // Nowhere more than a twentieth of a unit away from the arc.
    const int steps = radius > 0 ? static_cast<int>(std::ceil(2.5f * std::sqrt(radius))) : 0;
    const Point middles[] = {{box.right() - radius, box.top() - radius},
                             {box.x + radius, box.top() - radius},
                             {box.x + radius, box.y + radius},
                             {box.right() - radius, box.y + radius}};
    std::vector<Point> corners;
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
    bool inside = false;
    for (size_t i = 0; i < corners_.size(); ++i) {
        const Point a = corners_[i], b = corners_[(i + 1) % corners_.size()];
        if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y))
            inside = !inside;
    }
    return inside;
}

} // namespace qv
