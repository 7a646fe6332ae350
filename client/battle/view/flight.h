#pragma once

#include "base/geometry.h"

namespace qv
{

class Node;
namespace battle
{
struct Unit;
}

/// The way of a missile: a cubic curve that sets out from `from` without haste.
struct FlightPath {
    Point from, control, to;
    bool isStraight = false;

    /// `share` of the time, from 0 to 1.
    Point at(float share) const;
};

/// Where a blow of `unit` meets `target`.
Point aimPoint(const battle::Unit& unit, const battle::Unit& target);
FlightPath flightPath(const battle::Unit& unit, const battle::Unit& target);

/// Lets the unit's missile fly over `layer`, if it has one and the way is long enough to see it. It points
/// the way that it flies, and goes when it lands.
void showFlight(Node& layer, const battle::Unit& unit, const battle::Unit& target, double seconds);

} // namespace qv
