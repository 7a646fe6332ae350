#include "art/buildings/props.h"

#include "base/text.h"

namespace qv
{

namespace
{

/// The keep stands in the middle of four towers. Its art has three steps,
/// numbered 1, 5 and 6.
void castle(Builder& b, int step)
{
    Scene& s = b.s;
    b.yard(6);
    const double corner = 1.8, wall = step == 1 ? 1.0 : 1.25, towers = step == 1 ? 2.1 : 2.7;
    for (const int x : {-1, 1})
        for (const int y : {-1, 1})
            b.tower({x * corner, y * corner, 0}, step == 1 ? 0.5 : 0.56, towers + (x + y < 0 ? 0.5 : 0));
    const double half = corner - 0.45;
    b.rampart({half, corner, 0}, {-half, corner, 0}, wall);
    b.rampart({corner, half, 0}, {corner, -half, 0}, wall);
    b.rampart({-corner, half, 0}, {-corner, -half, 0}, wall);
    b.rampart({half, -corner, 0}, {-half, -corner, 0}, wall);

    // The gate stands out of the wall.
    const double gate = wall + 0.45;
    if (b.nation == Nation::Orc) {
        for (const double x : {-0.62, 0.62})
            s.limb({x, corner + 0.15, 0}, {x * 1.05, corner + 0.2, gate + 0.4}, 0.17, 0.13, b.style.beam);
        s.box({0, corner + 0.1, 0}, {1.2, 0.45, gate}, b.style.wall);
    } else {
        s.box({0, corner + 0.1, 0}, {1.35, 0.55, gate}, b.pick(b.style.stone, b.style.wall, b.style.wall));
        b.rampart({-0.65, corner + 0.1, gate - 0.04}, {0.65, corner + 0.1, gate - 0.04}, 0.1, 0.5);
    }
    b.door(Place(0, corner + 0.37, 0.05), 0.72, 1.02);
    for (const double x : {-0.95, 0.95})
        b.lamp({x, corner + 0.65, 0.05}, 0.8);
    b.banner(Place(corner + 0.16, 0.75, wall - 0.02).turn(-90), 0.8);
    b.banner(Place(corner + 0.16, -0.75, wall - 0.02).turn(-90), 0.8);

    const double keep = step == 1 ? 2.1 : 2.5;
    b.house({-0.1, -0.1, 0},
            {.wide = 2.2, .deep = 2.2, .high = keep, .roof = 1.35, .open = true, .stone = true});
    const double wide = b.pick(1.1, 1.12, 1.1);
    for (const double along : {-0.5, 0.45}) {
        b.window(Place(-0.1 + wide, along - 0.1, keep - 0.75).turn(-90), 0.4, 0.5);
        if (b.nation == Nation::Human)
            b.window(Place(along - 0.1, -0.1 + wide, keep - 0.75), 0.4, 0.5);
    }
    if (step == 1) {
        b.flag({-0.1, -0.1, keep + b.pick(1.35, 2.3, 1.95)}, 1.1);
        return;
    }
    // The great tower behind the keep.
    b.tower({-0.95, -0.95, 0}, 0.72, step == 5 ? 4.0 : 4.5);
    b.house(Place(0.95, -0.75, 0).turn(-90),
            {.wide = 1.2, .deep = 1.1, .high = 2.2, .roof = 0.9, .open = true, .stone = true});
    b.window(Place(1.52, -0.75, 1.5).turn(-90), 0.4, 0.5);
    if (step == 5) {
        b.flag({corner, corner, towers + b.pick(1.5, 2.1, 1.35)}, 0.9);
        return;
    }
    for (const Vec at : {Vec(2.35, 2.35, 0), Vec(-2.35, 2.35, 0), Vec(2.35, -2.35, 0)}) { // gold all around
        s.cone(at, 0.26, 0.22, 0.35, b.style.stone);
        s.cone(at + Vec(0, 0, 0.33), 0.29, 0.29, 0.07, b.style.trim);
        crystal(s, at + Vec(0, 0, 0.42), 0.6,
                b.pick(smooth(rgb(0xFFD23E), 0.9f), b.style.light, b.style.trim));
    }
    b.tower({0.95, -0.05, 0}, 0.3, keep + 0.7);
    b.tower({-1.05, 0.95, 0}, 0.3, keep + 0.4);
    for (const double x : {-1.0, 1.0})
        b.banner({x, corner + 0.17, wall}, 0.85);
    for (const double x : {-1.55, 1.55})
        b.flag({x, 2.4, 0.05}, 1.5);
}

constexpr double altarHeight = 380;

void altarPillar(Builder& b, int stage, double angle)
{
    const float a = static_cast<float>(angle) * 0.0174533f;
    const Vec at{1.28 * std::cos(a), 1.28 * std::sin(a), 0.1};
    const double high = 0.75 + 0.1 * stage;
    b.pillar(at, 0.13, high);
    if (stage >= 3)
        b.s.ring(at + Vec(0, 0, high * 0.6), 0.14, 0.03, b.style.trim);
    b.s.cone(at + Vec(0, 0, high), 0.1, 0.2, 0.12, b.style.trim);
    b.s.ball(at + Vec(0, 0, high + 0.2), {0.13, 0.13, 0.17}, b.style.light);
    b.s.ball(at + Vec(0, 0, high + 0.36), {0.07, 0.07, 0.16}, b.style.light);
}

constexpr std::array frontPillars{5.0, 85.0};

/// A hero's statue is put on it. Stage 0 waits for a hero; with the seasons of
/// a hero it grows to stage 5.
void altar(Builder& b, int stage)
{
    Scene& s = b.s;
    b.yard(4);
    const Material& floor = b.style.paving;
    s.cone({0, 0, 0}, 1.6, 1.6, 0.12, b.style.stone).round(0.03f);
    s.cone({0, 0, 0.1}, 1.05, 1.05, 0.12, floor).round(0.03f);
    s.cone({0, 0, 0.2}, 0.78, 0.78, 0.13, b.style.stone).round(0.03f);
    s.cone({0, 0, 0.3}, 0.5, 0.46, 0.3, b.style.stone);
    s.cone({0, 0, 0.57}, 0.54, 0.54, 0.07, b.style.trim).round(0.02f);
    for (const double angle : {155.0, 295.0})
        altarPillar(b, stage, angle);
    for (const double angle : frontPillars)
        altarPillar(b, stage, angle);
    if (stage == 0) { // a light until a hero comes
        crystal(s, {0, 0, 0.7}, 0.7, b.style.light);
        return;
    }
    s.ring({0, 0, 0.22}, 1.05, 0.04, b.style.trim);
    if (stage >= 2) { // steps lead up to it
        for (int i = 0; i < 3; ++i)
            s.box({0, 1.5 - i * 0.22, 0}, {0.7, 0.3, 0.1 + i * 0.08}, b.style.stone).round(0.02f);
        b.pillar({-1.05, -1.05, 0}, 0.15, 1.9);
        b.banner({-1.05, -0.88, 1.8}, 0.9);
    }
    if (stage >= 3) { // a wall of honour behind the hero
        for (const double angle : {190.0, 210.0, 240.0, 260.0}) {
            const float a = static_cast<float>(angle) * 0.0174533f;
            b.pillar({1.35 * std::cos(a), 1.35 * std::sin(a), 0}, 0.13, 1.7);
        }
        for (const double angle : {195.0, 205.0, 215.0, 225.0, 235.0, 245.0, 255.0}) {
            const float a = static_cast<float>(angle) * 0.0174533f;
            s.box({1.35 * std::cos(a), 1.35 * std::sin(a), 1.68}, {0.3, 0.3, 0.16}, b.style.trim)
                .turn(static_cast<float>(angle))
                .round(0.03f);
        }
    }
    if (stage >= 4)
        for (const Vec at : {Vec(1.5, -1.45, 0.04), Vec(-1.45, 1.5, 0.04)}) {
            s.cone(at, 0.22, 0.18, 0.3, b.style.stone);
            crystal(s, at + Vec(0, 0, 0.3), 0.75, b.style.light);
        }
    if (stage >= 5) { // a sun above the wall
        s.group(Place(-1.0, -1.0, 2.07).turn(-45).tilt(90).scale(0.6f), [&] {
            const Material sun = b.nation == Nation::Orc ? b.style.trim : smooth(rgb(0xFFCB45), 0.6f);
            s.cone({0, 0, 0}, 0.36, 0.36, 0.1, sun).round(0.04f);
            for (int i = 0; i < 12; ++i) {
                const float a = static_cast<float>(i * 30) * 0.0174533f;
                s.limb({0.4 * std::cos(a), 0.4 * std::sin(a), 0.05},
                       {(i & 1 ? 0.62 : 0.8) * std::cos(a), (i & 1 ? 0.62 : 0.8) * std::sin(a), 0.05}, 0.06,
                       0.01, sun);
            }
        });
    }
}

/// Fills its two tiles, so that a row of them is one wall.
void wallPiece(Builder& b)
{
    Scene& s = b.s;
    const double side = 1.96, high = 0.75;
    if (b.nation == Nation::Orc) {
        s.box({0, 0, 0}, {side - 0.2, side - 0.2, high - 0.12}, b.style.paving);
        for (const int turned : {0, 90, 180, 270})
            s.group(Place(0, 0, 0).turn(static_cast<float>(turned)), [&] {
                b.rampart({-side / 2 + 0.1, side / 2 - 0.1, 0}, {side / 2 - 0.1, side / 2 - 0.1, 0}, high);
            });
        return;
    }
    const Material& body = b.pick(b.style.stone, b.style.wall, b.style.wall);
    s.box({0, 0, 0}, {side, side, high}, body);
    s.box({0, 0, 0}, {side + 0.06, side + 0.06, 0.16}, b.style.stone);
    s.box({0, 0, high - 0.02}, {side - 0.36, side - 0.36, 0.05}, b.style.paving);
    for (const int turned : {0, 90, 180, 270})
        s.group(Place(0, 0, 0).turn(static_cast<float>(turned)), [&] {
            b.rampart({-side / 2 + 0.1, side / 2 - 0.12, high - 0.2},
                      {side / 2 - 0.1, side / 2 - 0.12, high - 0.2}, 0.2, 0.22);
        });
}

const Chapter castles([](Book& book) {
    addBuilding(book, 9, 6, {1, 5, 6}, castle);
    addForNations(
        book, [](int) { return "build013"; }, plotCamera(2), wallPiece);

    static constexpr std::array nations{"human", "elf", "orc"};
    Camera front = plotCamera(4, altarHeight);
    front.shadow = 0;
    for (int stage = 0; stage <= 5; ++stage) {
        const auto name = [&](int nation) {
            return stage == 0 ? concat("build", nation, "05")
                              : concat(nations[static_cast<size_t>(nation)], "_hero_", stage);
        };
        addForNations(book, name, plotCamera(4, altarHeight), [=](Builder& b) { altar(b, stage); });
        if (stage > 0)
            addForNations(
                book, [&](int nation) { return name(nation) + "_front"; }, front,
                [=](Builder& b) {
                    for (const double angle : frontPillars)
                        altarPillar(b, stage, angle);
                });
    }
});

} // namespace

} // namespace qv
