#include "engine/draw/convex_parts.h"

#include <algorithm>
#include <numeric>

namespace qv
{

namespace
{

using Part = Polygon::Part;

/// The corners of a part around its corner `i`.
struct Triangle {
    Point before, at, after;

    Triangle(const Outline& corners, const Part& part, size_t i)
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
    /// Whether the way from the corner to a point begins within the part.
    bool opensTo(Point point) const
    {
        const bool leftOfBoth = turn(before, at, point) > 0 && turn(at, after, point) > 0;
        const bool rightOfBoth = turn(before, at, point) < 0 && turn(at, after, point) < 0;
        return turned() >= 0 ? leftOfBoth : !rightOfBoth;
    }
};

/// Whether corner `i` can be cut off without cutting into the rest.
bool isEar(const Outline& corners, const Part& rest, size_t i)
{
    const Triangle ear(corners, rest, i);
    return ear.turned() >= 0 &&
           std::none_of(rest.begin(), rest.end(), [&](uint16_t other) { return ear.holds(corners[other]); });
}

void cutUp(const Outline& corners, Part rest, std::vector<Part>& parts)
{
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
}

bool areCrossing(Point a, Point b, Point c, Point d)
{
    return turn(a, b, c) * turn(a, b, d) < 0 && turn(c, d, a) * turn(c, d, b) < 0;
}

/// Makes the hole a part of the outline around it: from a corner there to one here, round the hole and back.
void joinHole(const Outline& corners, Part& outline, Part hole)
{
    const auto isFurtherLeft = [&](uint16_t a, uint16_t b) { return corners[a].x < corners[b].x; };
    std::rotate(hole.begin(), std::max_element(hole.begin(), hole.end(), isFurtherLeft), hole.end());
    const Point from = corners[hole.front()];
    const auto isOpen = [&](size_t i) {
        const Point to = corners[outline[i]];
        // No other hole stands in the way to the right: those that reach further are joined already.
        if (to.x < from.x || !Triangle(corners, outline, i).opensTo(from))
            return false;
        for (size_t side = 0; side < outline.size(); ++side)
            if (areCrossing(from, to, corners[outline[side]], corners[outline[(side + 1) % outline.size()]]))
                return false;
        return true;
    };
    size_t nearest = outline.size();
    for (size_t i = 0; i < outline.size(); ++i)
        if ((nearest == outline.size() ||
             from.distance(corners[outline[i]]) < from.distance(corners[outline[nearest]])) &&
            isOpen(i))
            nearest = i;
    if (nearest == outline.size())
        return; // the outlines cross
    hole.push_back(hole.front());
    hole.push_back(outline[nearest]);
    outline.insert(outline.begin() + static_cast<ptrdiff_t>(nearest) + 1, hole.begin(), hole.end());
}

} // namespace

std::vector<Part> convexParts(const std::vector<Outline>& outlines)
{
    struct Piece {
        const Outline* outline;
        Part corners;
        float area;
        float right; // the furthest it reaches
    };
    Outline corners;
    std::vector<Piece> pieces, holes;
    for (const Outline& outline : outlines) {
        Piece piece{&outline, Part(outline.size()), areaOf(outline), outline.front().x};
        std::iota(piece.corners.begin(), piece.corners.end(), static_cast<uint16_t>(corners.size()));
        for (const Point corner : outline)
            piece.right = std::max(piece.right, corner.x);
        corners.insert(corners.end(), outline.begin(), outline.end());
        (piece.area < 0 ? holes : pieces).push_back(std::move(piece));
    }
    std::sort(holes.begin(), holes.end(), [](const Piece& a, const Piece& b) { return a.right > b.right; });
    // The smallest outline around a hole is its own.
    std::sort(pieces.begin(), pieces.end(), [](const Piece& a, const Piece& b) { return a.area < b.area; });
    for (Piece& hole : holes)
        for (Piece& piece : pieces)
            if (surrounds(*piece.outline, hole.outline->front())) {
                joinHole(corners, piece.corners, std::move(hole.corners));
                break;
            }

    std::vector<Part> parts;
    for (Piece& piece : pieces)
        cutUp(corners, std::move(piece.corners), parts);
    return parts;
}

} // namespace qv
