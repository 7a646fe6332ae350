#include "art/buildings/catalog.h"
#include "art/buildings/props.h"
#include "art/items/kit.h"
#include "base/text.h"

namespace qv
{

namespace
{

// A statue's place counts from the middle of the picture: see STATUE in tools/recipes/actions.py.
constexpr double pictureHeight = 440, pedestalHeight = 0.64;

void brazier(Builder& b, Vec at)
{
    const double high = 0.3 + 0.08 * b.stage;
    b.pillar(at, 0.14, high);
    b.s.cone(at + Vec(0, 0, high), 0.12, 0.26, 0.16, b.stage >= 4 ? gold : iron).round(0.03f);
    fire(b.s, at + Vec(0, 0, high + 0.1), 0.5);
}

/// What stands before the statue.
void braziers(Builder& b)
{
    for (const double angle : {-8, 98})
        brazier(b, around(1.5, angle, 0.12));
}

/// They seem to be the hero's own.
void wings(Builder& b)
{
    const Material& feathers = b.stage == 5 ? gold : b.stage >= 3 ? bone : smooth(rgb(0xC4BEBA));
    b.s.group(facing({-0.75, -0.75, 0.2}).turn(-11).scale(0.85f + 0.07f * static_cast<float>(b.stage)), [&] {
        b.s.block({0, 0, 0}, {0.9, 0.35, 1.5}, {0.5f, 0.25f}, b.style.stone).round(0.05f);
        for (const int side : {-1, 1})
            for (int i = 0; i < 5; ++i)
                horn(b.s, {side * 0.25, 0.03 * i, 1.25 - i * 0.13}, {side * (0.95 + i * 0.03), 0, 1.45 - i * 0.22},
                     {side * (1.25 + 0.14 * i - 0.04 * i * i), 0, 2.45 - i * 0.42}, 0.18, feathers);
    });
}

void altar(Builder& b)
{
    Scene& s = b.s;
    s.cone({0, 0, 0}, 1.75, 1.72, 0.14, b.style.stone).round(0.04f);
    s.cone({0, 0, 0.1}, 1.22, 1.2, 0.18, b.style.paving).round(0.04f);
    s.cone({0, 0, 0.25}, 0.78, 0.7, 0.32, b.style.stone).round(0.04f);
    s.cone({0, 0, pedestalHeight - 0.1}, 0.76, 0.76, 0.1, b.style.trim).round(0.03f);
    for (const auto& [out, high] : {std::pair{1.45, 0.16}, {1.0, 0.3}}) // a carpet up the steps
        s.box(around(out, 45), {0.56, 0.7, high}, cloth(rgb(0xD8342A))).turn(45);
    wings(b);
    braziers(b);
    if (b.stage >= 2)
        s.ring({0, 0, 0.27}, 1.2, 0.05, b.style.cloth);
    if (b.stage >= 4)
        for (const Vec at : {Vec(1.2, -1.55, 0), Vec(-1.6, 1.1, 0)})
            b.flag(at, 1.7);
}

/// A star keeps the hero's place.
void emptyAltar(Builder& b)
{
    altar(b);
    b.s.group(facing({0, 0, pedestalHeight}), [&] { items::star(b.s, {0, 0, 0.75}, 0.68, 0.22, gold); });
}

const Chapter altars([](Book& book) {
    static constexpr std::array nations{"human", "elf", "orc"};
    const Camera camera = plotCamera(4, pictureHeight);
    const auto empty = [](Nation nation) { return nameOf(nation, 5); };
    addForNations(book, empty, inDaylight(camera), 3, emptyAltar);
    for (const int stage : allStages) { // it grows with the seasons of its hero
        const auto name = [&](Nation nation) {
            return concat(nations[static_cast<size_t>(nation)], "_hero_", stage);
        };
        const auto front = [&](Nation nation) { return name(nation) + "_front"; };
        addForNations(book, name, inDaylight(camera), stage, altar);
        addForNations(book, front, asLayer(camera), stage, braziers);
    }
});

} // namespace

} // namespace qv
