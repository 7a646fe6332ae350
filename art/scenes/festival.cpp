// The winter night in which the festival is held.

#include "art/items/kit.h"
#include "art/items/menu_things.h"
#include "art/nature/trees.h"
#include "art/noise.h"
#include "art/scenes/inhabitants.h"
#include "art/scenes/landscape.h"

#include <cmath>

namespace qv
{

namespace
{

// Shared by the caps of the pines and the top of the lantern pole, so that all modelled snow looks
// alike.
const Material snow = smooth(rgb(0xF7FAFF), 0.2f);

// Written out in full instead of being taken from landOf, since no nation owns this night. The sky
// runs from dark blue at 0 to pale orange at 1, and flowers is 0 because snow covers the ground.
const Land winter = {.sky = {{0, rgb(0x141C52)},
                             {0.35f, rgb(0x2E3F94)},
                             {0.62f, rgb(0x6A62B8)},
                             {0.84f, rgb(0xD98FB4)},
                             {1, rgb(0xFFD0B0)}},
                     .sun = {1180, 170},
                     .glow = rgb(0x6E8CE8),
                     .cloudTint = rgb(0x8C96E0, 0.5f),
                     .water = rgb(0x86C4EC),
                     .rock = {rgb(0xE8ECFF), rgb(0x8C98DA), rgb(0xE6C4DC)},
                     .far = {rgb(0xDCE8FF), rgb(0x93ABE2), rgb(0xDCD2F0)},
                     .near = {rgb(0xEAF3FF), rgb(0x8FB2E6), rgb(0xC8DCFA)},
                     .front = {rgb(0xF6FAFF), rgb(0x9DBBEA), rgb(0xC4D8F8)},
                     .peaks = 280,
                     .trees = 52,
                     .flowers = 0,
                     .seed = 63};

/// A firework at its widest.
void firework(Drawing& d, Point middle, float radius, Color color)
{
    constexpr int sparks = 22;
    d.fill(circle(middle, radius * 1.3f),
           Brush::round(middle, radius * 1.3f, {faded(color, 0.45f), faded(color, 0)}));
    for (const float ring : {1.0f, 0.62f})
        for (int i = 0; i < sparks; ++i) {
            // The ring's own size also shifts its angles. Sparks are 16.4 degrees apart, and 0.62
            // of a step turns the inner ring by about 10 degrees, so its sparks fall between the
            // outer ones.
            const float angle = (static_cast<float>(i) + ring) * 6.2832f / sparks;
            // The ring enters the hash as 10 or 6, so that both rings get lengths of their own.
            const float far = radius * ring * (0.88f + 0.2f * hashed(i, static_cast<int>(ring * 10), 7));
            const Point way{std::sin(angle), -std::cos(angle)};
            // The drop grows with the square of the distance: a spark 120 away sinks by about 17,
            // one 60 away by about 4. Large fireworks therefore droop more than small ones.
            const Point tip = middle + way * far + Point{0, far * far * 0.0012f}; // they begin to fall
            d.stroke(line({middle + way * (far * 0.45f), tip}), 2.6f, faded(color, 0.75f));
            d.fill(circle(tip, 3.4f), mix(color, rgb(0xFFFFFF), 0.6f));
        }
}

void night(Drawing& d)
{
    // The landscape must come first, then the fireworks, then the flakes, which fall in front of
    // both.
    drawLandscape(d, winter);
    firework(d, {330, 210}, 120, rgb(0xFFC24A));
    firework(d, {640, 130}, 84, rgb(0xFF6A8E));
    firework(d, {900, 250}, 104, rgb(0x7CF0E0));
    firework(d, {1330, 300}, 92, rgb(0xFFE07A));
    for (int flake = 0; flake < 420; ++flake) {
        // Hashed from the number of the flake, so the snow is the same whenever the picture is
        // drawn. Radius and opacity use different chances, and large flakes are not bound to be
        // the brightest.
        const auto chance = [flake](int what) { return hashed(flake, what, 91); };
        d.fill(circle({chance(0) * wholeScreen.width, chance(1) * wholeScreen.height}, 1.2f + 3 * chance(2)),
               rgb(0xFFFFFF, 0.35f + 0.5f * chance(3)));
    }
}

void snowyPine(Scene& s)
{
    constexpr double height = 2.3;
    pine(s, {0, 0, 0}, height);
    // The caps sit at 42, 60 and 78 percent of the height and narrow as the tree does. Their
    // places follow the height, but their widths do not: a taller pine needs wider caps.
    for (const auto& [at, wide] : {std::pair{0.42, 0.44f}, {0.6, 0.33f}, {0.78, 0.22f}})
        s.cone({0, 0, height * at}, wide, wide * 0.3f, 0.2f, snow).round(0.08f);
    s.cone({0, 0, height * 0.95}, 0.12f, 0, 0.22f, snow);
}

void lanternOnPole(Scene& s)
{
    s.limb({0, 0, 0}, {0, 0, 2.1}, 0.07f, 0.06f, items::brownWood);
    s.limb({0, 0, 2.05}, {0.62, 0, 2.05}, 0.05f, 0.04f, items::brownWood);
    s.ball({0, 0, 2.14}, {0.16, 0.16, 0.07}, snow);
    // Hangs at x = 0.55, just inside the end of the arm at 0.62. Pole, arm and lantern must be
    // moved together.
    s.group(Place(0.55, 0, 1.52).scale(0.85f), [&] { items::menu::lantern(s); });
}

void presents(Scene& s)
{
    const auto one = [&](const Place& at, Color paper, Color band) {
        s.group(at, [&] { items::present(s, smooth(paper, 0.4f), smooth(band, 0.5f)); });
    };
    one(Place(0, 0, 0).turn(24), rgb(0xE8344A), rgb(0xFFC83A));
    one(Place(1.25, 0.3, 0).turn(-18).scale(0.7f), rgb(0x3F8FE8), rgb(0xFFFFFF));
    one(Place(0.7, 0.95, 0).turn(40).scale(0.5f), rgb(0x58B83A), rgb(0xFFE07A));
}

void addNight(Book& book)
{
    Inhabitants here(book);
    here.building(Nation::Human, 9, 6, {1250, 742}, 44);
    // The lower a pine stands in the picture, the larger its unit, from 60 at y = 730 to 120 at y
    // = 830. Keep to this when adding one, or the depth is lost.
    for (const auto& [x, y, unit] : {std::tuple{250.0f, 735.0f, 74.0f},
                                     {1010.0f, 730.0f, 60.0f},
                                     {1470.0f, 750.0f, 82.0f},
                                     {150.0f, 800.0f, 104.0f},
                                     {1560.0f, 830.0f, 120.0f}})
        here.thing(snowyPine, {x, y}, unit);
    here.thing(lanternOnPole, {560, 800}, 92);
    here.thing(lanternOnPole, {1080, 812}, 92);
    here.thing(presents, {690, 830}, 52);
    book.add("activity_festival/festival/activity_festival_bg.png", {wholeScreen, night, here.all()});
}

const Chapter festival([](Book& book) { book.whenWritten(addNight); });

} // namespace

} // namespace qv
