#include "art/buildings/catalog.h"
#include "art/buildings/props.h"
#include "art/items/kit.h"
#include "base/text.h"

namespace qv
{

namespace
{

constexpr double pedestalHeight = 0.64;

/// The game places a statue by the middle of the picture and the hero's row of the table "action". With these
/// heights it comes to stand on the pedestal; see also statue() in art/figures.
double pictureHeight(Nation nation) { return std::array{422, 472, 544}[static_cast<size_t>(nation)]; }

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

void tusks(Builder& b, const Material& ivory)
{
    b.s.group(Place(-0.6, -0.6, 0.1).turn(-45).scale(0.75f + 0.07f * static_cast<float>(b.stage)), [&] {
        for (const int side : {-1, 1})
            for (int i = 0; i < 3; ++i)
                horn(b.s, {side * (0.7 + i * 0.2), i * 0.3, 0},
                     {side * (1.75 + i * 0.05), i * 0.3, 1.7 - i * 0.5},
                     {side * (0.45 + i * 0.5), i * 0.3, 3 - i * 0.75}, 0.22 - i * 0.03,
                     b.stage == 5 && i > 0 ? gold : ivory);
    });
}

/// They seem to be the hero's own.
void wings(Builder& b)
{
    // In a colour that sets off a statue of stone.
    const Material feathers = smooth(b.pick(rgb(0x4A90E8), rgb(0x4CC8A8), rgb(0xEEDBB0)), 0.3f);
    if (b.nation == Nation::Orc)
        return tusks(b, feathers);
    b.s.group(facing({-0.75, -0.75, 0.2}).turn(-11).scale(0.72f + 0.075f * static_cast<float>(b.stage)), [&] {
        b.s.block({0, 0, 0}, {0.9, 0.35, 1.5}, {0.5f, 0.25f}, b.style.stone).round(0.05f);
        for (const int side : {-1, 1})
            for (int i = 0; i < 5; ++i)
                horn(b.s, {side * 0.25, 0.03 * i, 1.25 - i * 0.13},
                     {side * (0.95 + i * 0.03), 0, 1.45 - i * 0.22},
                     {side * (1.25 + 0.14 * i - 0.04 * i * i), 0, 2.45 - i * 0.42}, 0.18,
                     b.stage == 5 && i % 2 == 0 ? gold : feathers);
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
    s.ring({0, 0, 0.27}, 1.2, 0.05, b.style.cloth);
    if (b.stage >= 4)
        for (const Vec at : {Vec(0.9, -1.7, 0), Vec(-1.75, 1.2, 0)})
            b.flag(at, 1.7);
}

/// A hero in his first season stands on this one too, and hides its star.
void emptyAltar(Builder& b)
{
    altar(b);
    b.s.group(Place(0, 0, pedestalHeight).turn(-45).tilt(-90), [&] {
        items::star(b.s, {0, 0, 0}, 0.56, 0.12, gold);
    });
}

const Chapter altars([](Book& book) {
    static constexpr std::array names{"human", "elf", "orc"};
    for (const Nation nation : allNations) {
        const Camera camera = plotCamera(4, pictureHeight(nation));
        addPicture(book, nation, nameOf(nation, 5), inDaylight(camera), 2, emptyAltar);
        for (const int stage : allStages) { // it grows with the seasons of its hero
            const std::string name = concat(names[static_cast<size_t>(nation)], "_hero_", stage);
            const int looks = 3 + stage / 2;
            addPicture(book, nation, name, inDaylight(camera), looks, altar);
            addPicture(book, nation, name + "_front", asLayer(camera), looks, braziers);
        }
    }
    addIcon(book, 5, 2, emptyAltar);
});

} // namespace

} // namespace qv
