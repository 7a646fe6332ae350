/*
 * Puts up the bodies of buildings: houses, round towers, forts and ramparts, with their pillars
 * and chimneys. walls() is the common box, which house() stacks and roofs and fort() crowns with
 * battlements. merlon() makes one tooth in the nation's manner for fort(), turret() and rampart().
 * Shapes are drawn in a group at their place, with the foot at height 0, and several get a stone
 * footing only if that place is near the ground.
 */
#include "art/buildings/builder.h"

#include <numbers>

namespace qv
{

void Builder::walls(Vec at, Vec size, bool strong)
{
    s.group(at, [&] {
        s.box({0, 0, 0}, size, strong ? style.strong : style.wall).round(0.04f);
        // Upper storeys come with a higher `at` and get no footing, which would otherwise run
        // round the house as a ledge.
        if (stage >= 2 && at.z < 0.1f)
            s.box({0, 0, 0}, {size.x + 0.12, size.y + 0.12, stage >= 3 ? 0.34 : 0.18}, style.stone)
                .round(0.04f);
        // Human stone needs no timber frame. The return leaves only the group's function, and box
        // and footing are already drawn.
        if (strong && stage >= 3 && nation == Nation::Human)
            return;
        const Material& posts = nation == Nation::Elf && stage >= 3 ? style.trim : style.beam;
        for (const int x : {-1, 1})
            for (const int y : {-1, 1}) {
                // The foot is at height 0, so scaling it moves the post sideways only: human posts
                // are drawn in a little, while the others start outside and lean in. Posts end
                // inside the beam that runs round the top.
                const Vec foot{x * size.x / 2, y * size.y / 2, 0}, top = foot + Vec(0, 0, size.z - 0.05);
                if (nation == Nation::Human)
                    s.box(foot * 0.97f, {0.18, 0.18, size.z}, posts).round(0.03f);
                else
                    s.limb(foot * 1.05f, top, nation == Nation::Elf ? 0.1 : 0.14, 0.08, posts);
            }
        s.box({0, 0, size.z - 0.12}, {size.x + 0.08, size.y + 0.08, 0.12}, posts.lying()).round(0.03f);
    });
}

void Builder::house(const Place& at, const House& h)
{
    // An upper storey stands out by 0.08 on each side. With 1.5 wide, 1 high and 0.7 above, it is
    // 1.66 wide and the roof starts at 1.7. The lower walls then count as strong.
    const double jetty = h.upper > 0 ? 0.16 : 0, top = h.high + h.upper;
    const double x = h.wide / 2, y = h.deep / 2;
    s.group(at, [&] {
        walls({0, 0, 0}, {h.wide, h.deep, h.high}, h.strong || h.upper > 0);
        if (h.upper > 0)
            walls({0, 0, h.high}, {h.wide + jetty, h.deep + jetty, h.upper});
        roof({0, 0, top}, {h.wide + jetty, h.deep + jetty, h.roof});
        if (!h.open)
            door({0, y + 0.04, 0});
        // Only a roof this high leaves room for a window in the gable.
        if (h.roof >= 0.8)
            window({0, y + jetty / 2, top + 0.08}, 0.32, 0.36);
        // One window for each 0.75 of depth, but at least one: a depth of 2.4 gives three, at
        // -0.72, 0 and 0.72. The turn by -90 makes them face x; the sides towards -x and -y get
        // none.
        const int windows = std::max(1, static_cast<int>(h.deep / 0.75));
        for (int i = 0; i < windows; ++i) {
            const double along = ((i + 0.5) / windows - 0.5) * h.deep * 0.9;
            window(Place(x, along, 0.38).turn(-90));
            if (h.upper > 0)
                window(Place(x + jetty / 2, along, h.high + 0.14).turn(-90));
        }
        if (h.upper > 0)
            for (const double side : {-0.24, 0.24})
                window({side * h.wide, y + jetty / 2, h.high + 0.14});
    });
}

void Builder::drum(Vec at, double radius, double high, bool strong)
{
    s.group(at, [&] {
        s.cone({0, 0, 0}, radius, radius * 0.94, high, strong ? style.strong : style.wall);
        if (stage >= 2 && at.z < 0.1f)
            s.cone({0, 0, 0}, radius + 0.09, radius + 0.05, stage >= 3 ? 0.32 : 0.18, style.stone)
                .round(0.04f);
        // The wall narrows to 0.94 at the top and is about 0.96 of the radius at window height, so
        // 0.95 sets the frames slightly into it.
        for (const double angle : {0, 45})
            window(outward(radius * 0.95, angle, high * 0.6 - 0.22), 0.3, 0.42);
    });
}

// Orcs are asked first and have tusks at every stage. The others start with sharpened stakes and
// change to their own shape at stage 3.
void Builder::merlon(const Place& at, double size)
{
    s.group(Place(at).scale(static_cast<float>(size)), [&] {
        if (nation == Nation::Orc) {
            horn(s, {0, 0, -0.05}, {0, 0.16, 0.14}, {0, 0.1, 0.44}, 0.12,
                 stage == 1 ? style.beam : style.trim);
        } else if (stage <= 2) {
            s.cone({0, 0, 0}, 0.15, 0.02, 0.32, wood(rgb(0xEBC587))).round(0.02f);
        } else if (nation == Nation::Elf) {
            s.ball({0, 0, 0.06}, {0.18, 0.1, 0.2}, style.wall);
            s.cone({0, 0, 0.18}, 0.1, 0.01, 0.22, style.trim);
        } else {
            // Takes the wall's colour without its pattern, as a tooth is too small for bricks.
            s.box({0, 0, -0.02}, {0.32, 0.22, 0.28}, smooth(style.strong.color)).round(0.04f);
            if (stage == 5)
                s.box({0, 0, 0.22}, {0.35, 0.25, 0.08}, gold).round(0.03f);
        }
    });
}

void Builder::fort(Vec at, Vec size)
{
    const double x = size.x / 2 + 0.1, y = size.y / 2 + 0.1;
    walls(at, size, true);
    s.group(at + Vec(0, 0, size.z), [&] {
        const Material& band = stage == 5 ? gold : pick(style.strong, style.trim, style.beam);
        s.box({0, 0, -0.16}, {2 * x, 2 * y, 0.2}, band).round(0.04f);
        s.box({0, 0, 0}, {2 * x - 0.36, 2 * y - 0.36, 0.06}, style.roof);
        for (const int turned : {0, 90, 180, 270}) {
            // On the sides turned by 90 and 270 degrees the length runs along y, so length and
            // distance change places.
            const double half = (turned % 180 ? y : x) - 0.13, out = (turned % 180 ? x : y) - 0.11;
            // Teeth start at one corner and stop a step before the next, where the neighbouring
            // side begins, so no corner gets two. For a size of 2, half is 0.97 and three teeth
            // stand at -0.97, -0.32 and 0.32.
            const int gaps = std::max(2, static_cast<int>(half * 2 / 0.5));
            s.group(Place(0, 0, 0.04).turn(static_cast<float>(turned)), [&] {
                for (int i = 0; i < gaps; ++i)
                    merlon({half * (2.0 * i / gaps - 1), out, 0});
            });
        }
    });
}

void Builder::turret(Vec at, double radius, double high)
{
    // The radius of the widened top. A turret of 0.5 has a rim of 0.61 and 7 teeth, scaled to
    // 0.85. `high` is the level of the platform, and the teeth rise above it.
    const double rim = radius * 1.14 + 0.04;
    s.group(at, [&] {
        if (stage >= 2 && at.z < 0.1f)
            s.cone({0, 0, 0}, radius * 1.2, radius * 1.08, 0.36, style.stone).round(0.04f);
        s.cone({0, 0, 0}, radius * 1.06, radius * pick(0.94, 0.8, 0.9), high - 0.2, style.strong);
        s.cone({0, 0, high - 0.45}, radius * 0.8, rim, 0.25, style.strong);
        s.cone({0, 0, high - 0.21}, rim, rim, 0.21,
               stage == 5 ? gold : pick(style.strong, style.trim, style.beam))
            .round(0.03f);
        s.cone({0, 0, high}, rim - 0.17, rim - 0.17, 0.03, style.roof);
        const int count = std::max(6, static_cast<int>(rim * 11.5));
        // The half step leaves a gap, not a tooth, at 45 degrees.
        for (int i = 0; i < count; ++i)
            merlon(outward(rim - 0.1, 45 + (i + 0.5) * 360 / count, high), std::min(1.0, radius * 1.7));
    });
}

void Builder::tower(Vec at, double radius, double high)
{
    const double neck = radius * pick(0.92, 0.74, 0.88);
    s.group(at, [&] {
        if (at.z < 0.1f)
            s.cone({0, 0, 0}, radius * 1.2, radius * 1.08, 0.34, style.stone).round(0.04f);
        // The shaft ends 0.6 below the top, where the wider room begins, so a tower must be higher
        // than that. The room rises 0.02 into the cap to close the joint.
        s.cone({0, 0, 0}, radius * 1.04, neck, high - 0.6, style.strong);
        s.cone({0, 0, high - 0.78}, neck, radius * 1.1, 0.2, style.strong);
        s.ring({0, 0, high - 0.58}, radius * 1.06, 0.055, pick(style.beam, style.trim, style.beam));
        s.cone({0, 0, high - 0.6}, radius * 1.04, radius, 0.62, style.wall);
        for (const double angle : {15, 80})
            window(outward(radius * 0.99, angle, high - 0.48), 0.19, 0.32);
        cap({0, 0, high}, radius * 1.34, radius * pick(2.3, 3.0, 1.8));
    });
}

void Builder::rampart(Vec from, Vec to, double high, double thick)
{
    const Vec way = to - from;
    // The local `length` hides the function of that name, hence the qualified call.
    const float length = qv::length(way), turn = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
    s.group(Place((from + to) * 0.5f).turn(turn), [&] {
        s.box({0, 0, 0}, {length, thick, high}, style.strong).round(0.03f);
        if (stage >= 3)
            s.box({0, 0, 0}, {length, thick + 0.1, std::min(0.3, high / 3)}, style.stone).round(0.03f);
        if (nation != Nation::Human)
            s.box({0, 0, high - 0.08}, {length, thick + 0.08, 0.1}, pick(gold, style.trim, style.beam))
                .round(0.04f);
        // The teeth stand on the local +y side, which is to the left on the way from `from` to
        // `to`. Swapping the ends moves them to the other side. A length of 2 has four, 0.5 apart.
        const int teeth = std::max(1, static_cast<int>(length / 0.48f));
        for (int i = 0; i < teeth; ++i)
            merlon({((i + 0.5) / teeth - 0.5) * length, thick / 2 - 0.1, high});
    });
}

void Builder::pillar(Vec at, double radius, double high)
{
    // Orcs keep timber at all stages, with a ring of trim; the others change to stone at stage 3.
    if (nation == Nation::Orc || stage <= 2) {
        s.limb(at, at + Vec(0, 0, high - radius / 2), radius * 1.1, radius * 0.9, style.beam);
        if (nation == Nation::Orc)
            s.ring(at + Vec(0, 0, high * 0.7), radius, 0.045, style.trim);
        return;
    }
    s.cone(at, radius * 1.6, radius * 1.4, 0.16, style.stone).round(0.03f);
    s.cone(at, radius * 1.05, radius * 0.85, high, smooth(rgb(0xFBF3E2), 0.2f));
    // The capital widens upwards and ends exactly at `high`, where the load rests.
    s.cone(at + Vec(0, 0, high - 0.14), radius * 0.9, radius * 1.5, 0.14, style.trim);
}

void Builder::chimney(Vec at, double high, double wide)
{
    const Vec top = at + Vec(0, 0, high);
    if (nation == Nation::Human) {
        s.box(at, {wide, wide, high}, brick(rgb(0xC98462)).withSize(1.2f));
        s.box(top - Vec(0, 0, 0.1), {wide * 1.25, wide * 1.25, 0.14}, smooth(rgb(0xD8D0C8))).round(0.04f);
    } else {
        s.cone(at, wide * 0.8, wide * 0.5, high, style.stone);
        s.ring(top, wide * 0.5, 0.07, nation == Nation::Elf ? style.trim : iron);
    }
    // The dark mouth. The human cap ends 0.04 above `top`, so a height of 0.05 just lifts the
    // mouth out of it.
    s.cone(top, wide * 0.36, wide * 0.36, 0.05, dark);
}

} // namespace qv
