/*
 * Draws the light that a weapon leaves behind it and the star at its tip. Both look up the piece
 * in the right hand in one table, for its kind of blow and for its length, which the look's `held`
 * then scales. The pose's `arc` and `flash` set how large the light is at this moment.
 */
#include "art/figures/trails.h"

#include "art/figures/arms.h"
#include "art/figures/regalia.h"

#include <cmath>

namespace qv
{

namespace
{

struct Weapon {
    Piece piece;
    Blow blow;
    float length; // from the fist to its tip
};

Weapon weaponOf(const Look& l)
{
    using enum Blow;
    static const Weapon weapons[] = {
        {greatSword, Cut, 0.6f},   {spear, Thrust, 0.66f},    {lance, Thrust, 0.75f},
        {glaive, Thrust, 0.46f},   {arrow, Shoot, 0.25f},     {orbStaff, Spell, 0.48f},
        {leafStaff, Spell, 0.48f}, {sunStaff, Spell, 0.48f},  {skullStaff, Spell, 0.48f},
        {lantern, Spell, 0.15f},   {flask, Spell, 0.2f},      {bomb, Drop, 0.1f},
        {drumstick, Drum, 0.2f},   {oathSword, Cut, 0.7f},    {warAxe, Cut, 0.62f},
        {mace, Cut, 0.5f},         {stormHammer, Cut, 0.55f}, {emberBlade, Cut, 0.62f},
        {starArrow, Shoot, 0.3f},  {gateStaff, Spell, 0.68f}, {groveStaff, Spell, 0.68f},
        {totem, Spell, 0.62f},     {frostStaff, Spell, 0.68f}};
    for (const Weapon& weapon : weapons)
        if (weapon.piece == l.right)
            return weapon;
    // Whatever has no row above counts as a cutting weapon of length 0.42, or as two if both hands
    // hold the same piece. A row wins over that: a pair of such pieces keeps the blow of its row.
    return {l.right, l.left == l.right ? TwoCuts : Cut, 0.42f};
}

Point onCircle(float radius, float degreesFromUpright)
{
    const float angle = degreesFromUpright * 0.0174533f;
    return {radius * std::sin(angle), radius * std::cos(angle)};
}

/// Thin where the blade began, broad where it is.
Outline crescent(float radius, float from, float to, float broad)
{
    constexpr int steps = 12;
    Outline outer, inner;
    for (int i = 0; i <= steps; ++i) {
        // The inner edge draws in with the power 1.5 and lags behind: halfway it is 0.35 of
        // `broad` further in and 3.5 degrees back. Its first point is left out, since it would
        // repeat the outer one.
        const float part = static_cast<float>(i) / steps, angle = from + (to - from) * part;
        outer.push_back(onCircle(radius, angle));
        if (i > 0)
            inner.push_back(onCircle(radius - broad * part * std::sqrt(part), angle - 14 * part * part));
    }
    outer.insert(outer.end(), inner.rbegin(), inner.rend());
    return outer;
}

} // namespace

Blow blowOf(const Look& look) { return weaponOf(look).blow; }

void trailOfBlow(Scene& s, const Look& l, const Pose& pose)
{
    const Weapon weapon = weaponOf(l);
    const float radius = 0.19f * l.reach + weapon.length * l.held;
    const Material light = glow(mix(l.light, rgb(0xFFFFFF), 0.8f));
    const Vec shoulder{0, 0.145 * l.wide + 0.04, 0.215};
    if (weapon.blow != Blow::Thrust) {
        // `arc` sets both length and breadth: at 1, a weapon that points to 90 degrees leaves a
        // trail from -26 to 94.
        const float to = pose.points[0] + 4;
        s.plate(shoulder, crescent(radius, to - 120 * pose.arc, to, 0.42f * radius * pose.arc), 0.02, 0.01,
                light);
        return;
    }
    // The two lines are laid along x, which is 90 degrees from upright, hence the 90 taken off.
    s.group(Place(shoulder).lean(pose.points[0] - 90), [&] {
        for (const float side : {-1.0f, 1.0f})
            s.limb({radius - 0.02, 0, side * 0.03 - 0.03}, {radius - 0.42 * pose.arc, 0, side * 0.13 - 0.03},
                   0.03f * pose.arc, 0.005f, light);
    });
}

void flashAtTip(Scene& s, const Look& l, const Pose& pose)
{
    Outline star;
    for (int i = 0; i < 16; ++i) {
        // Four long rays, four shorter ones between them and eight notches.
        const float ray = i % 4 == 0 ? 0.27f : i % 2 == 0 ? 0.17f : 0.08f;
        star.push_back(onCircle(ray * pose.flash, 22.5f * static_cast<float>(i) + 70 * pose.flash));
    }
    s.group(Place(0, 0, weaponOf(l).length * l.held).turn(-30), [&] {
        s.plate({0, 0, 0}, star, 0.03, 0.015, glow(l.light));
        s.ball({0, 0, 0}, 0.1f * pose.flash, glow(mix(l.light, rgb(0xFFFFFF), 0.8f)));
    });
}

} // namespace qv
