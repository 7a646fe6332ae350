/*
 * Works out the way of a missile from the blow's table row and flies a node along it. showFlight()
 * takes the path from flightPath(), which ends at aimPoint(), then dresses an empty node with
 * pictures or looping figures and moves and turns it as time passes. The look hangs below that
 * node, so the motion does not care what flies. Both units are read just at the start: a target
 * that moves later does not bend the path. The attacker's `action` must be set, since it is read
 * unchecked.
 */
#include "client/battle/view/flight.h"

#include "client/battle/rules/unit.h"
#include "client/tables/rows/action_row.h"
#include "engine/anim/figure.h"
#include "engine/draw/sprite.h"

#include <numbers>

namespace qv
{

using namespace action;

namespace
{

constexpr float raise = 25.5f;    // of the aim, at heroes and at what flies
constexpr float shortest = 50;    // of a flight that is shown
constexpr float longestFlat = 60; // of a close one that is not lobbed

enum Style { Pair = 2, Growing = 3, Weapon = 4 };

// The tables give places for a unit that looks to the right; for the other side x changes its sign
// and y stays.
Point mirrored(double x, double y, battle::Side side)
{
    return {static_cast<float>(x * directionOf(side)), static_cast<float>(y)};
}

/// Clockwise from the right.
float angleOf(Point way) { return -std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>; }

Figure& addLooping(Node& missile, const std::string& name, float scale, Point at = {})
{
    Figure& figure = missile.add(create<Figure>(name));
    figure.playMovement(1, Loop::Yes);
    figure.setScale(scale);
    figure.setPosition(at);
    return figure;
}

// An isOpacity of 1 shows the picture at once, 0 fades it in over 0.1 seconds and 2 over 0.02.
// With another value it stays at opacity 0.
void addPicture(Node& missile, const ActionRow& row)
{
    Sprite& picture = missile.add(create<Sprite>(row.aVisual2.name + ".png"));
    picture.setScale(static_cast<float>(row.aVisual2.scale));
    if (row.isOpacity == 1)
        return;
    picture.setOpacity(0);
    if (row.isOpacity == 0 || row.isOpacity == 2)
        picture.run(fadeIn(row.isOpacity == 0 ? 0.1 : 0.02));
}

// Plain pictures come first, so for them kind2 has no effect. A kind2 that is not in Style gives
// one looping figure in the scale of the table.
void dress(Node& missile, const ActionRow& row, double seconds)
{
    const Projectile& look = row.aVisual2;
    const auto scale = static_cast<float>(look.scale);
    if (!look.isTimeline && (look.kind == 1 || look.kind == 2 || look.kind == 4))
        return addPicture(missile, row);
    if (look.kind2 == Pair) {
        addLooping(missile, look.name, 0.9f * scale, {0, look.isTimeline ? 20.0f : 40.0f});
        addLooping(missile, look.name, scale, {0, -10});
        return;
    }
    Figure& figure = addLooping(missile, look.name, scale);
    if (look.kind2 == Weapon) {
        figure.run(forever(rotateBy(0.25, 360)));
    } else if (look.kind2 == Growing) {
        // This replaces the scale of the table: the figure starts narrow, at 0.2 by 0.8, and grows
        // towards 1.
        figure.setScale(0.2f, 0.8f);
        figure.setOpacity(0);
        figure.run(sequence(fadeIn(0.1), scaleTo(seconds, 1)));
    }
}

} // namespace

Point FlightPath::at(float share) const
{
    if (isStraight)
        return from + (to - from) * share;
    // A cubic Bézier curve whose first two control points are both `from`, so their terms drop out
    // and the speed at the start is 0. Half way through the time, `pulled` is 0.375 and `arrived`
    // 0.125: with `control` in the middle of the way, the missile has covered 0.3125 of it.
    const float pulled = 3 * (1 - share) * share * share, arrived = share * share * share;
    return from + (control - from) * pulled + (to - from) * arrived;
}

// The place comes from the attacker's row but is mirrored by the side of the target, as it is a
// spot on the target's body.
Point aimPoint(const battle::Unit& unit, const battle::Unit& target)
{
    const HitPlace& place = unit.action->attackPos3;
    const bool isHigh = target.isHero() || target.fly;
    return target.feet() + mirrored(place.x, place.y + (isHigh ? raise : 0), target.award);
}

FlightPath flightPath(const battle::Unit& unit, const battle::Unit& target)
{
    const ActionRow& row = *unit.action;
    const Point from = unit.feet() + mirrored(row.attackPos2.x, row.attackPos2.y, unit.award);
    const Point to = aimPoint(unit, target), way = to - from;
    const auto wide = static_cast<float>(unit.numTilesX == 2 ? 2 : 1);
    const float near = shortest * wide, length = from.distance(to);
    // Nearly one above the other: a longer way bulges sideways by `near`, against the direction in
    // which the target looks, while one of up to 60 pixels keeps its control point on the line
    // between the ends.
    if (std::abs(way.x) < gridCW * wide)
        return {from, from + (length > longestFlat ? mirrored(-near, 0, target.award) : way * 0.5f), to};
    // `near` doubles for a unit two tiles wide: a way of 80 pixels is straight for it, but may be
    // curved for one of a single tile, whose limit is 50.
    if (row.aVisual2.kind == 0 || length <= near)
        return {from, {}, to, true};
    // A `bezier` above 0 is the height of the control point over the start, not over the target.
    // Otherwise the control point lies in the middle, and the path is a line flown with growing
    // speed.
    return {from, from + Point{way.x / 2, row.bezier > 0 ? static_cast<float>(row.bezier) : way.y / 2}, to};
}

void showFlight(Node& layer, const battle::Unit& unit, const battle::Unit& target, double seconds)
{
    const ActionRow& row = *unit.action;
    const FlightPath path = flightPath(unit, target);
    if (row.aVisual2.name.empty() || seconds <= 0 || path.from.distance(path.to) <= shortest)
        return;
    Node& missile = layer.add(create<Node>(), battle::getAttackPriority(unit, unit.tileY));
    missile.setName("missile");
    missile.setScale(1, static_cast<float>(directionOf(unit.award))); // turned to the left, its top stays up
    dress(missile, row, seconds);
    // The path is copied because the action outlives this call; the missile may be a reference
    // because it runs the action itself. The angle is taken from a point a little ahead, as the
    // speed at share 0 is nothing on a curve. At the end the formula simply runs on past 1.
    const auto follow = [&missile, path](float share) {
        constexpr float glimpse = 0.02f;
        missile.setPosition(path.at(share));
        missile.setRotation(angleOf(path.at(share + glimpse) - path.at(share)));
    };
    follow(0);
    if (const auto fixed = static_cast<float>(row.attackPos2.rotation); fixed != 0)
        missile.setRotation(unit.award == battle::Side::attacker ? fixed : 180 - fixed);
    missile.run(sequence(vary(seconds, 0, 1, follow), removeSelf()));
}

} // namespace qv
