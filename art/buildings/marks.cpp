/*
 * Draws the moving marks that show a prisoner's state, and two small pictures for prices. Each
 * mark is a function that poses a few props for a given time; addMark turns it into an effect by
 * drawing it over a bubble, once for each time asked for. The last lambda lists which pose belongs
 * to which picture name.
 */
#include "art/buildings/props.h"
#include "art/buildings/signs.h"
#include "art/effects/effect.h"
#include "art/nature/daylight.h"
#include "art/theme/bubbles.h"

namespace qv
{

namespace
{

// Bubbles above a cage, which tell what its prisoner does. What is in them faces y, and is about one unit
// large around 0, 0, 0.

void working(Scene& s, float time)
{
    s.ball({0.3, 0, -0.36}, {0.26, 0.2, 0.17}, rock(rgb(0x9690A0)));
    greatPick(s, Place(-0.32, 0.1, -0.38).lean(32 + 20 * wave(time)).scale(0.72f));
}

void workDone(Scene& s, float time)
{
    s.group(Place(0, 0, -0.38).tilt(14).scale(1 + 0.05f * wave(time)), [&] { coinHeap(s, {0, 0, 0}, 0.55); });
    greatCoin(s, Place(0, 0.3, -0.05 + 0.05 * wave(time)).scale(0.55f));
}

/// He has paid, and got the key.
void ransomed(Scene& s, float time)
{
    greatCoin(s, Place(-0.12, 0, -0.3).scale(0.8f));
    s.group(Place(0.1, 0.2, -0.15).lean(50 + 10 * wave(time)), [&] {
        s.ring({0, 0, 0.32}, 0.14, 0.055, iron).tilt(90);
        s.limb({0, 0, 0.18}, {0, 0, -0.4}, 0.055, 0.055, iron);
        for (const double z : {-0.36, -0.2})
            s.limb({0, 0, z}, {0.16, 0, z}, 0.05, 0.05, iron);
    });
}

void revolted(Scene& s, float time)
{
    // One formula serves both swords, as `side` mirrors place and lean: with the wave at 0 they
    // lean 40 and -40. The 0.04 in y sets them 0.08 apart, more than a blade's thickness, so that
    // they cross without cutting into each other.
    for (const int side : {-1, 1})
        swordUp(s,
                Place(side * 0.36, side * 0.04, -0.42).lean(static_cast<float>(side) * (7 * wave(time) - 40)),
                1.1, steel, gold);
}

void addMark(Book& book, const std::string& name, bool warns, void (*build)(Scene&, float time))
{
    Camera camera = asLayer(cityCamera());
    camera.turn = 90;
    camera.elevation = 6;
    addEffect(book, name, 8, 0.9, [=](float time) {
        // Bubble and prop share this point, which keeps the prop centred when the bubble moves.
        // The lambdas below copy what they use, since they may run after addMark has returned.
        const Point middle{80, 76};
        const Recipe thing(camera, [=](Scene& s) { build(s, time); });
        return Recipe({160, 176}, [=](Drawing& d) { bubble(d, middle, 72, warns); },
                      {thing.standing(camera, middle)});
    });
}

const Chapter marks([](Book& book) {
    addMark(book, "paiqian_new", false, working);
    addMark(book, "shouhuo", false, workDone);
    addMark(book, "shujin", false, ransomed);
    addMark(book, "dikang", true, revolted);

    // Beside the prices on a building's buttons.
    const Camera small = itemCamera({32, 32});
    book.add("common", "coin_small.png",
             {small, [](Scene& s) { greatCoin(s, Place(0, 0, 0).turn(-45).tilt(-25)); }});
    book.add("common", "wood_small.png",
             {small, [](Scene& s) { logPile(s, Place(0, 0, 0).turn(-20), 2, 2, 0.5); }});
});

} // namespace

} // namespace qv
