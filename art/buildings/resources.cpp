#include "art/buildings/props.h"
#include "base/text.h"

namespace qv
{

namespace
{

void woodcutter(Builder& b, int stage)
{
    Scene& s = b.s;
    b.yard(4);
    b.house({-0.6, -0.65, 0}, {.wide = 2, .deep = 1.8, .high = 1.2, .roof = 1.1});
    stumpWithAxe(s, {-0.35, 1.15, 0.05});
    logPile(s, {1.2, -0.65, 0.05}, 4, 3, 1.7);
    if (stage >= 2)
        logPile(s, Place(-1.3, 1.2, 0.05).turn(90), 3, 3, 0.75);
    if (stage >= 3)
        sawBench(s, Place(1.2, 1.05, 0.05).scale(1.35f).turn(15));
    if (stage >= 4)
        crane(s, Place(0.45, 1.45, 0.05).turn(-100), 1.7);
    if (stage >= 5) { // the wind drives the saws
        const double high = 2.5;
        b.tower({0.55, -1.3, 0}, 0.5, high);
        b.sails(Place(0.98, -0.87, high - 0.1).turn(-45), 1.15);
    }
}

void mine(Builder& b, int stage)
{
    Scene& s = b.s;
    b.yard(4);
    const Material stone = rock(b.pick(rgb(0xA9A3A0), rgb(0xC9CFC4), rgb(0x9A7B68)));
    s.melt(0.3f, [&] {
        s.ball({-0.65, -0.65, 0.4}, {1.15, 1.1, 1.3}, stone);
        s.ball({0.15, -0.75, 0.25}, {0.85, 0.8, 0.8}, stone);
        s.ball({-0.9, 0.1, 0.2}, {0.75, 0.8, 0.75}, stone);
        s.ball({-0.9, -0.95, 1.35}, {0.5, 0.5, 0.6}, stone);
        s.ball({-0.2, -1.1, 1.1}, {0.5, 0.45, 0.5}, stone);
    });
    for (const Vec vein :
         {Vec(0.42, 0.02, 0.62), Vec(0.78, -0.35, 0.5), Vec(0.1, -0.1, 1.1), Vec(-0.62, 0.15, 1.35)})
        crystal(s, vein, 0.36, smooth(rgb(0xFFD23E), 0.95f));
    s.group({-0.35, 0.72, 0.05}, [&] { // the way in
        s.box({0, -0.05, 0}, {0.72, 0.3, 0.85}, smooth(rgb(0x2A1B20))).round(0.1f);
        if (b.nation == Nation::Elf) {
            b.s.group(Place(0, 0.1, 0.42).tilt(90), [&] { s.ring({0, 0, 0}, 0.47, 0.08, b.style.trim); });
        } else {
            for (const int side : {-1, 1})
                s.limb({side * 0.4, 0.12, 0}, {side * 0.36, 0.1, 0.9}, 0.085, 0.08,
                       b.pick(b.style.beam, b.style.beam, b.style.trim));
            s.limb({-0.55, 0.12, 0.92}, {0.55, 0.12, 0.92}, 0.09, 0.09, b.style.beam);
        }
        for (const int side : {-1, 1})
            s.box({side * 0.13, 0.6, 0}, {0.035, 1.1, 0.05}, metal(rgb(0x6F7785)));
        for (const double y : {0.25, 0.5, 0.75, 1.0})
            s.box({0, y, 0}, {0.42, 0.07, 0.03}, b.style.beam.lying());
        cart(s, Place(0, 0.72, 0.03), gold);
    });
    b.lamp({0.35, 1.15, 0.05}, 0.65);
    if (stage >= 2) {
        coinHeap(s, {1.15, 1.1, 0.05}, 0.36);
        crate(s, Place(0.75, 1.5, 0.05).turn(20));
        sack(s, {1.5, 0.65, 0.05});
    }
    if (stage >= 3) { // the hoist
        const Vec top{1.15, -0.3, 1.75};
        for (const int x : {-1, 1})
            for (const int y : {-1, 1})
                s.limb({1.15 + x * 0.38, -0.3 + y * 0.38, 0}, top + Vec(x * 0.12, y * 0.12, 0), 0.055, 0.05,
                       b.style.beam);
        s.box({1.15, -0.3, 0.85}, {0.5, 0.5, 0.07}, b.style.beam.lying());
        s.group(Place(top).turn(-45).tilt(90), [&] {
            s.ring({0, 0, 0}, 0.26, 0.05, gold);
            s.limb({-0.26, 0, 0}, {0.26, 0, 0}, 0.02, 0.02, gold);
            s.limb({0, -0.26, 0}, {0, 0.26, 0}, 0.02, 0.02, gold);
        });
        s.limb(top, {1.15, -0.3, 0.25}, 0.015, 0.015, smooth(rgb(0xCFAE76)));
        barrel(s, {1.15, -0.3, 0.05}, 1.2);
    }
    if (stage >= 4)
        furnace(b, Place(1.25, -1.25, 0.04).turn(-90).scale(1.15f));
    if (stage >= 5) {
        b.tower({-1.4, 0.75, 0}, 0.36, 1.9);
        b.flag({-0.9, -0.95, 1.9}, 1.2);
        const Material shine = smooth(rgb(0xFFD23E), 0.95f);
        crystal(s, {-0.35, -0.5, 1.5}, 1, shine);
        crystal(s, {0.05, -0.75, 1.3}, 0.7, shine);
        crystal(s, {-0.65, -0.15, 1.4}, 0.6, shine);
    }
}

/// Where the game puts the heap of coins, in units above the ground. The heap
/// is a picture of its own.
double floorOfVault(Nation nation, int stage)
{
    static constexpr double floors[3][5] = {
        {0.48, 0.39, 0.55, 0.55, 0.88}, {0.79, 0.62, 0.68, 0.79, 0.88}, {0.56, 0.46, 0.54, 0.51, 0.67}};
    return floors[static_cast<int>(nation)][stage - 1];
}

constexpr double vaultHeight = 450;

/// `front`: only what hides the lower part of the coins.
void vault(Builder& b, int stage, bool front)
{
    Scene& s = b.s;
    const double floor = floorOfVault(b.nation, stage), rim = floor + 0.3, half = 1.25;
    const Material walls = b.pick(b.style.stone, b.style.wall, b.style.wall);
    const auto side = [&](const Place& at) {
        s.group(at, [&] {
            s.box({0, half, 0}, {2 * half, 0.2, rim}, walls);
            s.box({0, half, rim - 0.06}, {2 * half, 0.28, 0.12}, b.style.trim).round(0.03f);
            s.box({0, half, 0.03}, {2 * half, 0.27, 0.16}, b.style.stone);
            if (stage >= 2)
                for (const double x : {-0.5, 0.5})
                    s.box({x, half + 0.02, 0}, {0.13, 0.24, rim}, b.style.trim);
            s.group(Place(0, half + 0.12, rim * 0.5).tilt(90),
                    [&] { // a coin as the sign
                        s.cone({0, 0, 0}, 0.2, 0.2, 0.05, gold).round(0.02f);
                        s.ring({0, 0, 0.05}, 0.15, 0.02, gold);
                    });
        });
    };
    const auto post = [&](int x, int y) {
        const Vec at{x * half, y * half, 0};
        if (stage >= (x + y < 0 ? 3 : 4))
            b.tower(at, 0.27, rim + (x + y < 0 ? 1.0 : 0.5));
        else
            b.pillar(at, 0.19, rim + 0.25);
    };
    side(Place(0, 0, 0));
    side(Place(0, 0, 0).turn(-90));
    post(1, 1);
    if (front)
        return;
    b.yard(4);
    side(Place(0, 0, 0).turn(90));
    side(Place(0, 0, 0).turn(180));
    s.box({0, 0, 0}, {2 * half, 2 * half, floor}, b.style.paving);
    for (int i = 0; i < 12; ++i)
        s.cone({-0.7 + (i * 37 % 100) * 0.014, -0.7 + (i * 61 % 100) * 0.014, floor}, 0.06, 0.06, 0.025,
               gold);
    post(-1, -1);
    post(1, -1);
    post(-1, 1);
    if (stage >= 5) {
        b.flag({1.65, -0.5, 0.05}, 1.9);
        coinHeap(s, {0.5, 1.6, 0.05}, 0.2);
    }
    b.lamp({-0.6, 1.65, 0.05}, 0.6);
    sack(s, {1.62, 0.35, 0.05});
    sack(s, {1.65, 0.62, 0.05}, 0.1);
}

void lumberYard(Builder& b, int stage)
{
    Scene& s = b.s;
    b.yard(4);
    // The logs of the store lie in front, as pictures of their own.
    for (const int x : {-1, 1})
        for (const int y : {-1, 1})
            b.pillar({-0.75 + x * 0.78, -0.75 + y * 0.78, 0.05}, 0.09, 1.25);
    b.roof({-0.75, -0.75, 1.25}, {1.8, 1.8, b.pick(0.85, 1.2, 1.15)});
    logPile(s, {-0.85, -0.75, 0.05}, 5, 4, 1.4);
    if (stage >= 2)
        crane(s, Place(1.35, -1.3, 0.05).turn(100), 1.5);
    if (stage >= 3)
        b.tower({-1.45, 0.75, 0}, 0.34, 1.9);
    if (stage >= 4) {
        b.house(Place(0.6, -1.3, 0), {.wide = 0.9, .deep = 0.9, .high = 1.4, .roof = 0.6, .open = true});
    }
    if (stage >= 5) {
        b.flag({-0.75, -0.75, b.pick(2.1, 2.4, 2.4)}, 0.9);
        b.tower({-1.35, -1.35, 0}, 0.36, 3.1);
    }
}

void storedWood(Builder& b, int fill)
{
    const Place middle(0.72, 0.72, 0.05);
    logPile(b.s, middle, 6, fill == 1 ? 1 : fill == 2 ? 3 : 5, 1.5);
}

const Chapter resources([](Book& book) {
    const std::vector<int> stages{1, 2, 3, 4, 5};
    addBuilding(book, 2, 4, stages, woodcutter);
    addBuilding(book, 3, 4, stages, mine);
    addBuilding(book, 18, 4, stages, lumberYard);
    for (const int fill : {1, 2, 3})
        addForNations(
            book, [&](int nation) { return concat("build", nation, "18_wood_", fill); }, plotCamera(4),
            [=](Builder& b) { storedWood(b, fill); });
    Camera front = plotCamera(4, vaultHeight);
    front.shadow = 0;
    for (const int stage : stages) {
        const auto name = [&](int nation) { return concat("build", nation, "17_", stage); };
        addForNations(book, name, plotCamera(4, vaultHeight), [=](Builder& b) { vault(b, stage, false); });
        addForNations(
            book, [&](int nation) { return name(nation) + "_front"; }, front,
            [=](Builder& b) { vault(b, stage, true); });
    }
    addIcon(book, 17, [](Builder& b) {
        vault(b, 5, false);
        coinHeap(b.s, {0, 0, floorOfVault(b.nation, 5)}, 1.05);
    });
    for (const auto& [name, radius] : {std::pair{"build_coin_1.png", 0.9}, {"build_coin_2.png", 1.05}})
        book.add("build_common", name,
                 {[] {
                      Camera camera = cityCamera();
                      camera.shadow = 0;
                      return camera;
                  }(),
                  [=](Scene& s) {
                      coinHeap(s, {0, 0, 0}, radius);
                  }});
});

} // namespace

} // namespace qv
