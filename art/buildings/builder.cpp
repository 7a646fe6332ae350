#include "art/buildings/builder.h"

#include "art/noise.h"
#include "base/text.h"

#include <numbers>

namespace qv
{

namespace
{

constexpr float radians = std::numbers::pi_v<float> / 180;

const Style human{.wall = plaster(rgb(0xF0DCB4)),
                  .stone = brick(rgb(0xB9B3B0)),
                  .beam = wood(rgb(0x7A4B2B)),
                  .roof = roofTile(rgb(0x2F60AD)),
                  .ridge = smooth(rgb(0x2A55A0), 0.2f),
                  .door = plank(rgb(0x9A5F33)).withSize(0.7f),
                  .trim = metal(rgb(0xF2B632)),
                  .cloth = cloth(rgb(0x2F66C4)),
                  .light = glow(rgb(0xFFD873)),
                  .paving = cobble(rgb(0xD2BE98))};
const Style elf{.wall = plaster(rgb(0xF6EFE0)),
                .stone = brick(rgb(0xCFD8CF)),
                .beam = smooth(rgb(0xE3D3A8), 0.3f),
                .roof = roofTile(rgb(0x229177)),
                .ridge = metal(rgb(0xF3D26A)),
                .door = plank(rgb(0x8A6AA8)).withSize(0.6f),
                .trim = metal(rgb(0xF3D26A)),
                .cloth = cloth(rgb(0x8E5BD0)),
                .light = glow(rgb(0x8FF7FF)),
                .paving = cobble(rgb(0xD9DCC6)).withSize(1.5f)};
const Style orc{.wall = plank(rgb(0xA8673A)),
                .stone = cobble(rgb(0x8D7F78)).withSize(1.2f),
                .beam = wood(rgb(0x6D452C)),
                .roof = hide(rgb(0xA03A22)),
                .ridge = wood(rgb(0x6D452C)),
                .door = hide(rgb(0x5A2A1E)),
                .trim = smooth(rgb(0xF1E2C0), 0.35f),
                .cloth = cloth(rgb(0xD23B2A)),
                .light = glow(rgb(0xFF8A2A)),
                .paving = cobble(rgb(0xA88A66)).withSize(1.3f)};

/// The place at `angle` degrees from y towards x, on a circle, facing outward.
Place onCircle(double radius, double angle, double height)
{
    const float a = static_cast<float>(angle) * radians;
    return Place(radius * std::sin(a), radius * std::cos(a), height).turn(static_cast<float>(-angle));
}

/// Heights and widths of a roof that is swept like a bell, in parts of the
/// whole.
constexpr std::array<Point, 6> bell{
    {{1, 0}, {0.72f, 0.13f}, {0.5f, 0.31f}, {0.31f, 0.55f}, {0.15f, 0.8f}, {0.03f, 1}}};

} // namespace

Builder::Builder(Scene& scene, Nation of) : s(scene), nation(of), style(pick(human, elf, orc)) {}

void Builder::yard(double tiles)
{
    const double side = tiles * 0.9, half = side / 2;
    if (nation == Nation::Human) {
        s.box({0, 0, 0}, {side, side, 0.05}, style.paving).round(0.02f);
        const Material rim = brick(rgb(0xC9BFB0));
        for (const int end : {-1, 1}) {
            s.box({0, end * (half - 0.05), 0}, {side, 0.1, 0.08}, rim).round(0.02f);
            s.box({end * (half - 0.05), 0, 0}, {0.1, side, 0.08}, rim).round(0.02f);
        }
        return;
    }
    const double corner = tiles * (nation == Nation::Elf ? 0.2 : 0.12), inner = side - 2 * corner;
    const auto slab = [&](double grow, double height, const Material& material) {
        s.box({0, 0, 0}, {side + 2 * grow, inner, height}, material).round(0.02f);
        s.box({0, 0, 0}, {inner, side + 2 * grow, height}, material).round(0.02f);
        for (const int x : {-1, 1})
            for (const int y : {-1, 1})
                s.cone({x * inner / 2, y * inner / 2, 0}, corner + grow, corner + grow, height, material);
    };
    if (nation == Nation::Elf) {
        slab(0, 0.04, smooth(rgb(0xF2EBD6)));
        slab(-0.07, 0.055, style.paving);
        return;
    }
    slab(-0.05, 0.05, style.paving);
    for (int i = 0; i < static_cast<int>(tiles * 5); ++i) { // rocks lie around it
        const double along = (hashed(i, 1) - 0.5) * side, size = 0.05 + 0.06 * hashed(i, 2);
        const bool right = i & 1, far = i & 2;
        const double edge = (half - 0.08) * (far ? -1 : 1);
        s.ball({right ? edge : along, right ? along : edge, 0.03}, {size, size * 1.2, size},
               rock(rgb(0x9A8B80)));
    }
}

void Builder::house(const Place& at, const House& house)
{
    s.group(at, [&] {
        if (nation == Nation::Human)
            humanHouse(house);
        else if (nation == Nation::Elf)
            elfHouse(house);
        else
            orcHouse(house);
    });
}

void Builder::humanHouse(const House& h)
{
    const double x = h.wide / 2, y = h.deep / 2;
    const Material& walls = h.stone ? style.stone : style.wall;
    s.box({0, 0, 0.04}, {h.wide + 0.1, h.deep + 0.1, 0.2}, style.stone);
    s.box({0, 0, 0.2}, {h.wide, h.deep, h.high - 0.2}, walls);
    s.block({0, 0, h.high}, {h.wide, h.deep, h.roof}, {0, static_cast<float>(h.deep)}, style.wall);
    roof({0, 0, h.high}, {h.wide, h.deep, h.roof});

    for (const int side : {-1, 1})
        for (const int end : {-1, 1})
            s.box({side * (x - 0.04), end * (y - 0.04), 0.2}, {0.13, 0.13, h.high - 0.2}, style.beam);
    for (const int end : {-1, 1}) {
        s.box({0, end * y, h.high - 0.06}, {h.wide + 0.1, 0.12, 0.12}, style.beam.lying());
        s.box({end * x, 0, h.high - 0.06}, {0.1, h.deep, 0.12}, style.beam);
        s.box({0, end * y, h.high}, {0.11, 0.1, h.roof * 0.85}, style.beam);
        for (const int side : {-1, 1}) // braces below the roof
            s.limb({side * x * 0.62, end * y, h.high}, {side * x * 0.1, end * y, h.high + h.roof * 0.5},
                   0.045, 0.045, style.beam);
    }
    if (h.wide > 1.85) // a dormer
        s.group(Place(x * 0.5, 0, h.high + h.roof * 0.14).turn(-90), [&] {
            s.box({0, 0, 0}, {0.52, 0.56, 0.44}, style.wall);
            s.block({0, 0, 0.43}, {0.52, 0.56, 0.3}, {0, 0.56f}, style.wall);
            roof({0, -0.1, 0.43}, {0.52, 0.5, 0.3});
            window(Place(0, 0.28, 0.1), 0.3, 0.32);
        });
    if (h.open)
        return;
    door(Place(h.wide > 1.5 ? -h.wide * 0.18 : 0, y + 0.01, 0.05));
    if (h.wide > 1.5)
        window(Place(h.wide * 0.25, y, 0.42));
    if (h.roof > 0.8)
        window(Place(0, y + 0.03, h.high + 0.16), 0.3, 0.34);
    for (const double along : {-0.22, 0.2})
        window(Place(x, along * h.deep, 0.42).turn(-90));
}

void Builder::rotunda(Vec at, double radius, double high, double roof)
{
    const double top = radius * pick(0.97, 0.86, 0.92);
    s.group(at, [&] {
        s.cone({0, 0, 0.04}, radius * 1.08, radius * 1.03, 0.2, style.stone);
        s.cone({0, 0, 0.15}, radius, top, high - 0.15, nation == Nation::Human ? style.stone : style.wall);
        for (int i = 0; i < 10; ++i) {
            const float angle = (static_cast<float>(i) * 36 + 18) * radians;
            const Vec way{std::cos(angle), std::sin(angle), 0};
            s.limb(way * static_cast<float>(radius * 1.01) + Vec(0, 0, 0.2),
                   way * static_cast<float>(top * 1.02) + Vec(0, 0, high), 0.05, 0.04, style.beam);
        }
        s.ring({0, 0, high - 0.04}, top * 1.02, 0.05, style.trim);
        cap({0, 0, high}, top * pick(1.22, 1.34, 1.2), roof);
    });
}

void Builder::elfHouse(const House& h)
{
    const double radius = (h.wide + h.deep) / 4 * 1.06;
    rotunda({0, 0, 0}, radius, h.high, h.roof * 1.55);
    for (int i = 0; i < 9; ++i) { // ivy climbs around it
        const Vec spot = onCircle(radius * (1.0 - 0.015 * i), 12.0 + i * 7, 0.12 + 0.1 * i).frame().at;
        s.ball(spot, 0.1 - 0.004 * i, leaf(rgb(0x6DB54A)).withSize(0.5f));
        if (i % 3 == 1)
            s.ball(spot + Vec(0.05, 0.08, 0.05), 0.035, smooth(rgb(0xD79BFA)));
    }
    if (h.open)
        return;
    door(onCircle(radius, 0, 0.05));
    for (const double angle : {-42, 45, 85})
        window(onCircle(radius * 0.95, angle, 0.45));
}

void Builder::orcHouse(const House& h)
{
    const double low = h.high * 0.72, rise = h.roof + h.high - low + 0.12, x = h.wide / 2, y = h.deep / 2;
    s.box({0, 0, 0.02}, {h.wide + 0.14, h.deep + 0.14, 0.2}, style.stone).round(0.05f);
    s.box({0, 0, 0.2}, {h.wide, h.deep, low - 0.2}, h.stone ? style.stone : style.wall);
    s.block({0, 0, low}, {h.wide, h.deep, rise}, {0, static_cast<float>(h.deep)}, style.wall);
    roof({0, 0, low}, {h.wide, h.deep, rise});
    for (const int side : {-1, 1})
        for (const int end : {-1, 1})
            s.limb({side * x, end * y, 0.05}, {side * x * 1.04, end * y * 1.04, low + 0.1}, 0.1, 0.09,
                   style.beam);
    for (const int end : {-1, 1})
        s.limb({-x - 0.2, end * (y + 0.03), low}, {x + 0.2, end * (y + 0.03), low}, 0.07, 0.07, style.beam);
    if (h.open)
        return;
    door(Place(0, y + 0.01, 0.05));
    for (const double along : {-0.24, 0.22})
        window(Place(x, along * h.deep, 0.36).turn(-90), 0.3, 0.3);
    s.ball({0, y + 0.08, low + rise * 0.4}, {0.13, 0.1, 0.13},
           style.trim); // a skull
    s.box({0, y + 0.1, low + rise * 0.4 - 0.2}, {0.13, 0.1, 0.12}, style.trim).round(0.03f);
    for (const int side : {-1, 1})
        s.ball({side * 0.05, y + 0.17, low + rise * 0.4 - 0.02}, 0.032, smooth(rgb(0x2A1B20)));
}

void Builder::slabs(Vec at, Vec size, double eaves, const Material& cover)
{
    const double half = size.x / 2, slope = std::sqrt(half * half + size.z * size.z);
    const float angle = std::atan2(size.z, static_cast<float>(half)) / radians;
    for (const int side : {-1, 1}) {
        const double length = slope + eaves, thick = 0.09;
        const double middle = length / 2 / slope; // of the slab, counted from the ridge
        const Vec center = at + Vec(side * half * middle, 0, size.z * (1 - middle));
        s.box(center, {length, size.y + 2 * eaves, thick}, cover).lean(side * angle).round(0.02f);
        for (const int end : {-1, 1})
            s.box(center + Vec(0, end * (size.y / 2 + eaves), -0.03), {length + 0.04, 0.1, thick + 0.07},
                  style.ridge)
                .lean(side * angle)
                .round(0.03f);
    }
}

void Builder::roof(Vec at, Vec size)
{
    if (nation == Nation::Elf) {
        const double eaves = 0.36;
        for (size_t i = 1; i < bell.size(); ++i) {
            const auto side = [&](float length, Point part) {
                return static_cast<float>((length + eaves) * part.x);
            };
            const Vec low{side(size.x, bell[i - 1]), side(size.y, bell[i - 1]),
                          (bell[i].y - bell[i - 1].y) * size.z};
            s.block(at + Vec(0, 0, bell[i - 1].y * size.z), low,
                    {side(size.x, bell[i]), side(size.y, bell[i])}, style.roof);
        }
        s.ball(at + Vec(0, 0, size.z + 0.04), 0.09, style.trim);
        s.limb(at + Vec(0, 0, size.z), at + Vec(0, 0, size.z + 0.4), 0.04, 0.012, style.trim);
        return;
    }
    const double eaves = nation == Nation::Human ? 0.17 : 0.2, end = size.y / 2 + eaves;
    slabs(at, size, eaves, style.roof);
    if (nation == Nation::Human) {
        s.limb(at + Vec(0, -end - 0.07, size.z + 0.07), at + Vec(0, end + 0.07, size.z + 0.07), 0.07, 0.07,
               style.ridge);
        return;
    }
    s.limb(at + Vec(0, -end, size.z + 0.06), at + Vec(0, end, size.z + 0.06), 0.08, 0.08, style.beam);
    for (const int back : {-1, 1})
        for (const int side : {-1, 1}) { // poles that cross above the ridge
            const Vec way = normal(Vec(-side * size.x / 2, 0, size.z));
            const Vec from = at + Vec(side * size.x / 2 * 1.1, back * end, 0.02);
            const float length = std::sqrt(size.x * size.x / 4 + size.z * size.z);
            s.limb(from, from + way * (length + 0.55f), 0.065, 0.045, style.beam);
            tusk(from + Vec(side * 0.02, 0, 0), {side * 1.0, back * 0.25, 0.2}, 0.32);
        }
}

void Builder::cap(Vec at, double radius, double high)
{
    const auto spire = [&](double size) {
        s.ball(at + Vec(0, 0, high + size * 0.3), size * 0.6, style.trim);
        s.limb(at + Vec(0, 0, high), at + Vec(0, 0, high + size * 3), size * 0.25, 0.01, style.trim);
    };
    if (nation == Nation::Human) {
        s.cone(at, radius, 0, high, style.roof).round(0.01f);
        s.ring(at + Vec(0, 0, 0.03), radius * 0.97, 0.035, style.ridge);
        spire(0.12);
    } else if (nation == Nation::Elf) {
        for (size_t i = 1; i < bell.size(); ++i)
            s.cone(at + Vec(0, 0, bell[i - 1].y * high), radius * bell[i - 1].x, radius * bell[i].x,
                   (bell[i].y - bell[i - 1].y) * high, style.roof)
                .round(0.008f);
        const int leaves = radius > 0.9 ? static_cast<int>(radius * 15) : 0;
        for (int i = 0; i < leaves; ++i) // a fringe below the eaves
            s.group(
                Place(at + Vec(0, 0, -0.03)).turn(static_cast<float>(i) * 360 / static_cast<float>(leaves)),
                [&] {
                    s.ball({0, radius * 0.97, -0.06}, {0.15, 0.03, 0.17}, leaf(rgb(0x8CCB4E)).withSize(0.5f))
                        .tilt(-24);
                });
        s.ring(at + Vec(0, 0, 0.02), radius * 0.98, 0.035, style.trim);
        spire(0.13);
    } else {
        s.cone(at, radius, radius * 0.08, high, style.roof).round(0.02f);
        for (int i = 0; i < 6; ++i) { // its poles stick out at the top
            const float angle = (static_cast<float>(i) * 60 + 15) * radians;
            const Vec way{std::cos(angle), std::sin(angle), 0};
            s.limb(at + way * static_cast<float>(radius * 1.02) + Vec(0, 0, -0.02),
                   at - way * static_cast<float>(radius * 0.25) + Vec(0, 0, high * 1.24), 0.045, 0.03,
                   style.beam);
        }
    }
}

void Builder::tower(Vec at, double r, double high)
{
    const auto up = [&](double height) { return at + Vec(0, 0, height); };
    if (nation == Nation::Human) {
        s.cone(at, r * 1.14, r * 1.06, 0.3, style.stone);
        s.cone(at, r, r * 0.94, high, style.stone);
        s.cone(up(high - 0.3), r * 0.95, r * 1.16, 0.18, style.stone);
        s.cone(up(high - 0.12), r * 1.16, r * 1.16, 0.2, style.stone);
        cap(up(high + 0.07), r * 1.4, r * 2.1);
    } else if (nation == Nation::Elf) {
        s.cone(at, r * 1.1, r * 1.02, 0.22, style.stone);
        s.cone(at, r * 0.98, r * 0.68, high - 0.35, style.wall);
        s.cone(up(high - 0.5), r * 0.7, r * 1.05, 0.16, style.wall);
        s.cone(up(high - 0.35), r * 1.08, r * 1.08, 0.07, style.trim);
        s.cone(up(high - 0.3), r * 0.72, r * 0.68, 0.5, style.wall);
        cap(up(high + 0.15), r * 1.2, r * 3);
    } else {
        s.cone(at, r * 1.02, r * 0.88, high - 0.2, style.wall);
        for (int i = 0; i < 8; ++i) {
            // Of floats, the compiler rounds a sine that it works out by itself otherwise than the library.
            const double angle = (static_cast<float>(i) * 45 + 22) * radians;
            const Vec way{std::cos(angle), std::sin(angle), 0};
            const auto out = [&](double part) { return way * static_cast<float>(r * part); };
            s.limb(at + out(1.12), up(high - 0.3) + out(0.92), 0.07, 0.06, style.beam);
            s.limb(up(high - 0.22) + out(1.15), up(high + 0.22) + out(1.32), 0.07, 0.012, style.beam);
        }
        s.cone(up(high - 0.34), r * 0.9, r * 1.24, 0.2, style.wall);
        s.ring(up(high - 0.55), r * 0.94, 0.05, style.trim);
        cap(up(high + 0.12), r * 1.15, r * 1.7);
    }
    s.group(at, [&] {
        for (const double angle : {0, 90})
            window(onCircle(r * pick(0.96, 0.72, 0.9), angle, high - pick(0.85, 0.22, 0.95)), 0.15, 0.32);
    });
}

void Builder::rampart(Vec from, Vec to, double high, double thick)
{
    const Vec way = to - from;
    const float length = qv::length(way), turn = std::atan2(way.y, way.x) / radians;
    s.group(Place((from + to) * 0.5f).turn(turn), [&] {
        if (nation == Nation::Orc) {
            const int stakes = static_cast<int>(length / 0.2f);
            for (int i = 0; i <= stakes; ++i) {
                const double along = (static_cast<double>(i) / stakes - 0.5) * length;
                const double top = high + 0.16 * hashed(i, 5);
                s.limb({along, 0, 0}, {along, 0, top}, 0.1, 0.09, style.beam);
                s.cone({along, 0, top}, 0.09, 0, 0.2, wood(rgb(0xC08A55)));
            }
            s.limb({-length / 2, 0.11, high * 0.6}, {length / 2, 0.11, high * 0.6}, 0.05, 0.05, style.trim);
            return;
        }
        s.box({0, 0, 0}, {length, thick, high}, nation == Nation::Human ? style.stone : style.wall);
        s.box({0, 0, 0}, {length, thick + 0.1, 0.16}, style.stone);
        if (nation == Nation::Elf)
            s.box({0, 0, high - 0.04}, {length, thick + 0.07, 0.07}, style.trim).round(0.03f);
        const int teeth = std::max(1, static_cast<int>(length / 0.42f));
        for (int i = 0; i < teeth; ++i) {
            const double along = ((i + 0.5) / teeth - 0.5) * length;
            if (nation == Nation::Human)
                s.box({along, 0, high}, {0.24, thick + 0.05, 0.2}, style.stone).round(0.03f);
            else
                s.cone({along, 0, high}, 0.15, 0, 0.34, style.wall).round(0.03f);
        }
    });
}

void Builder::pillar(Vec at, double radius, double high)
{
    if (nation == Nation::Orc) {
        s.limb(at, at + Vec(0, 0, high), radius, radius * 0.85, style.beam);
        s.ring(at + Vec(0, 0, high * 0.7), radius, 0.03, style.trim);
        return;
    }
    s.cone(at, radius * 1.5, radius * 1.4, 0.12, style.stone).round(0.03f);
    s.cone(at, radius, radius * 0.85, high,
           smooth(nation == Nation::Human ? rgb(0xD8D2CB) : rgb(0xF6EFE0), 0.2f));
    s.cone(at + Vec(0, 0, high - 0.12), radius * 0.9, radius * 1.5, 0.12,
           nation == Nation::Human ? style.stone : style.trim);
}

void Builder::chimney(Vec at, double high)
{
    if (nation == Nation::Human) {
        s.box(at, {0.3, 0.3, high}, style.stone.withSize(0.8f));
        s.box(at + Vec(0, 0, high - 0.02), {0.38, 0.38, 0.09}, smooth(rgb(0xC4BEBA))).round(0.02f);
    } else if (nation == Nation::Elf) {
        s.cone(at, 0.18, 0.12, high, style.wall);
        s.cone(at + Vec(0, 0, high), 0.2, 0.04, 0.2, style.trim);
    } else {
        s.cone(at, 0.24, 0.16, high, style.stone);
        s.ring(at + Vec(0, 0, high), 0.15, 0.05, smooth(rgb(0x5A4F4B)));
    }
    s.cone(at + Vec(0, 0, high), 0.1, 0.1, 0.08, smooth(rgb(0x2A1B20)));
}

void Builder::door(const Place& at, double w, double h)
{
    s.group(at, [&] {
        if (nation == Nation::Human) {
            s.box({0, 0, 0}, {w + 0.2, 0.1, h + 0.12}, style.stone.withSize(0.6f));
            s.box({0, 0.03, 0}, {w, 0.1, h}, style.door);
            s.ball({w * 0.3, 0.1, h * 0.48}, 0.035, style.trim);
            s.box({0, 0.14, 0}, {w + 0.14, 0.3, 0.08}, smooth(rgb(0xB9B3B0))).round(0.03f);
        } else if (nation == Nation::Elf) { // a pointed arch
            s.box({0, 0, 0}, {w + 0.16, 0.14, h * 0.62}, style.trim).round(0.04f);
            s.ball({0, 0, h * 0.62}, {w / 2 + 0.08, 0.07, h * 0.5}, style.trim);
            s.box({0, 0.04, 0}, {w, 0.14, h * 0.62}, style.door);
            s.ball({0, 0.04, h * 0.62}, {w / 2, 0.07, h * 0.4}, style.door);
            s.ball({0, 0.12, h * 0.68}, {0.05, 0.03, 0.09}, style.light);
            s.cone({0, 0.1, 0}, w * 0.75, w * 0.7, 0.07, smooth(rgb(0xF2EBD6)));
        } else { // a hide between two tusks
            s.box({0, 0, 0}, {w + 0.1, 0.1, h}, smooth(rgb(0x2A1B20)));
            s.box({-w * 0.12, 0.04, 0.06}, {w * 0.76, 0.08, h - 0.06}, style.door).round(0.03f);
            for (const int side : {-1, 1}) {
                const double x = side * (w / 2 + 0.1);
                s.limb({x * 1.1, 0.08, 0}, {x * 1.18, 0.08, h * 0.55}, 0.085, 0.07, style.trim);
                s.limb({x * 1.18, 0.08, h * 0.55}, {x * 0.8, 0.1, h * 0.95}, 0.07, 0.045, style.trim);
                s.limb({x * 0.8, 0.1, h * 0.95}, {x * 0.2, 0.12, h * 1.13}, 0.045, 0.012, style.trim);
            }
        }
    });
}

void Builder::window(const Place& at, double w, double h)
{
    s.group(at, [&] {
        if (nation == Nation::Elf) {
            s.ball({0, 0, h / 2}, {w / 2 + 0.03, 0.08, h * 0.72}, style.trim);
            s.ball({0, 0.03, h / 2}, {w / 2 - 0.03, 0.075, h * 0.6}, style.light);
            return;
        }
        s.box({0, 0, 0}, {w, 0.1, h}, style.beam);
        if (nation == Nation::Orc || w < 0.2) {
            s.box({0, 0.03, 0.05}, {w - 0.09, 0.07, h - 0.1}, style.light);
            if (nation == Nation::Orc)
                for (const double x : {-0.28, 0.28})
                    s.limb({x * w, 0.07, 0}, {-x * w, 0.07, h}, 0.02, 0.02, style.trim);
            return;
        }
        for (const int side : {-1, 1})
            for (const int row : {0, 1})
                s.box({side * w * 0.2, 0.03, h * (0.13 + 0.4 * row)}, {w * 0.3, 0.07, h * 0.34}, style.light)
                    .round(0.01f);
        s.box({0, 0.03, -0.03}, {w + 0.08, 0.14, 0.05}, style.beam.lying());
    });
}

void Builder::banner(const Place& at, double height)
{
    s.group(at, [&] {
        const double wide = height * 0.46;
        s.box({0, 0.06, -height * 0.8}, {wide, 0.05, height * 0.8}, style.cloth);
        for (const int side : {-1, 1}) // two tails
            s.block({side * wide / 4, 0.06, -height * 0.8}, {wide / 2, 0.05, height * 0.2}, {0.01f, 0.04f},
                    style.cloth)
                .tilt(180);
        s.limb({-wide * 0.62, 0.07, 0}, {wide * 0.62, 0.07, 0}, 0.03, 0.03, style.trim);
        s.ball({0, 0.1, -height * 0.42}, {wide * 0.24, 0.03, wide * 0.24}, style.trim);
    });
}

void Builder::awning(const Place& at, double width, double depth)
{
    s.group(at, [&] {
        const int stripes = std::max(3, static_cast<int>(width / 0.16) | 1);
        for (int i = 0; i < stripes; ++i) {
            const double wide = width / stripes, x = (i - (stripes - 1) / 2.0) * wide;
            const Material& strip = i & 1 ? cloth(rgb(0xFFF4DC)) : style.cloth;
            s.box({x, depth / 2, -0.16}, {wide, depth, 0.05}, strip).round(0.01f);
            s.ball({x, depth, -0.16}, {wide / 2, 0.03, 0.07}, strip);
        }
        for (const int side : {-1, 1})
            s.limb({side * width * 0.46, depth * 0.94, -0.16}, {side * width * 0.46, 0, -0.42}, 0.02, 0.02,
                   style.beam);
    });
}

void Builder::flag(Vec at, double height)
{
    s.limb(at, at + Vec(0, 0, height), 0.03, 0.025, style.beam);
    s.ball(at + Vec(0, 0, height + 0.03), 0.055, style.trim);
    // It waves to the right of the screen.
    const double wide = height * 0.22, high = height * 0.4;
    s.melt(0.07f, [&] {
        for (int i = 0; i < 4; ++i) {
            const double along = wide * (i * 0.72 + 0.4), down = i & 1 ? 0.035 : 0;
            s.box(at + Vec(along * 0.72, -along * 0.72, height - high - down - 0.02),
                  {wide * 0.95, 0.05, high * (1 - 0.1 * i)}, style.cloth)
                .turn(i & 1 ? -32 : -58)
                .round(0.02f);
        }
    });
}

void Builder::sails(const Place& at, double length)
{
    s.group(at, [&] {
        s.group(Place(0, -0.2, 0).tilt(-90), [&] { s.cone({0, 0, -0.3}, 0.08, 0.08, 0.35, style.beam); });
        s.ball({0, 0.12, 0}, 0.12, style.trim);
        for (const int quarter : {0, 1, 2, 3})
            s.group(Place(0, 0.1, 0).lean(static_cast<float>(quarter * 90 + 25)), [&] {
                s.limb({0, 0, 0}, {0, 0, length}, 0.035, 0.025, style.beam);
                if (nation == Nation::Elf) {
                    s.ball({0.1, 0.02, length * 0.6}, {0.16, 0.03, length * 0.42}, leaf(rgb(0x8CCB4E)));
                    return;
                }
                s.box({0.14, 0.01, length * 0.22}, {0.26, 0.03, length * 0.74},
                      style.cloth.withColor(rgb(0xFFF4DC)));
                for (const double part : {0.24, 0.58, 0.93})
                    s.limb({0, 0.03, length * part}, {0.28, 0.03, length * part}, 0.018, 0.018, style.beam);
            });
    });
}

void Builder::lamp(Vec at, double height)
{
    if (nation == Nation::Orc) { // a bowl of fire
        for (const double angle : {30, 150, 270}) {
            const float a = static_cast<float>(angle) * radians;
            s.limb(at + Vec(std::cos(a) * 0.14, std::sin(a) * 0.14, 0), at + Vec(0, 0, height * 0.85), 0.03,
                   0.03, style.beam);
        }
        s.cone(at + Vec(0, 0, height * 0.7), 0.08, 0.17, 0.14, metal(rgb(0x5E5A60)));
        s.ball(at + Vec(0, 0, height * 0.96), {0.11, 0.11, 0.14}, style.light);
        s.ball(at + Vec(0, 0, height * 1.12), {0.06, 0.06, 0.15}, glow(rgb(0xFFD04A)));
        return;
    }
    s.cone(at, 0.07, 0.05, 0.08, style.stone);
    s.limb(at, at + Vec(0, 0, height), 0.03, 0.025,
           nation == Nation::Human ? metal(rgb(0x6F7785)) : style.trim);
    if (nation == Nation::Human) {
        s.box(at + Vec(0, 0, height), {0.13, 0.13, 0.16}, style.light).round(0.02f);
        s.block(at + Vec(0, 0, height + 0.15), {0.2, 0.2, 0.1}, {0.02f, 0.02f}, metal(rgb(0x6F7785)));
    } else {
        s.ball(at + Vec(0, 0, height + 0.1), {0.08, 0.08, 0.14}, style.light);
        s.ring(at + Vec(0, 0, height + 0.07), 0.09, 0.018, style.trim);
    }
}

void Builder::tusk(Vec from, Vec out, double size)
{
    const Vec way = normal(out), up{0, 0, 1};
    const float step = static_cast<float>(size);
    const Vec middle = from + way * (step * 0.6f) + up * (step * 0.25f);
    s.limb(from, middle, size * 0.2, size * 0.16, style.trim);
    s.limb(middle, middle + way * (step * 0.25f) + up * (step * 0.7f), size * 0.16, 0.01, style.trim);
}

namespace
{

constexpr std::array folders{"build_human/", "build_elf/", "build_orc/"};

std::string nameFor(int number, int nation)
{
    return concat("build", std::to_string(1000 + nation * 100 + number).substr(1)); // with its zeros
}

} // namespace

std::string pictureOf(Nation nation, int number, int stage)
{
    const int index = static_cast<int>(nation);
    return concat(folders[static_cast<size_t>(index)], nameFor(number, index), "_", stage, ".png");
}

void addForNations(Book& book, const std::function<std::string(int nation)>& name, const Camera& camera,
                   const std::function<void(Builder&)>& build)
{
    for (const int nation : {0, 1, 2})
        book.add(folders[static_cast<size_t>(nation)] + name(nation) + ".png",
                 {camera, [=](Scene& s) {
                      Builder builder(s, static_cast<Nation>(nation));
                      build(builder);
                  }});
}

void addIcon(Book& book, int number, const std::function<void(Builder&)>& build)
{
    for (const int nation : {0, 1, 2})
        book.add("new_build_icon", nameFor(number, nation) + "_icon.png",
                 {itemCamera({100, 100}), [=](Scene& s) {
                      Builder builder(s, static_cast<Nation>(nation));
                      build(builder);
                  }});
}

void addBuilding(Book& book, int number, double tiles, const std::vector<int>& stages,
                 const std::function<void(Builder&, int stage)>& build)
{
    for (const int stage : stages)
        addForNations(
            book, [&](int nation) { return concat(nameFor(number, nation), "_", stage); }, plotCamera(tiles),
            [=](Builder& b) { build(b, stage); });
    addIcon(book, number, [=, stage = stages.back()](Builder& b) { build(b, stage); });
}

} // namespace qv
