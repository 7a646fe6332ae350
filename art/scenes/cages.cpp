// The yard with the cages, and the mines in which slaves work.

#include "art/buildings/props.h"
#include "art/nature/trees.h"
#include "art/noise.h"
#include "art/scenes/inhabitants.h"
#include "art/scenes/landscape.h"
#include "base/text.h"

#include <algorithm>

namespace qv
{

namespace
{

using enum Nation;

/// x runs to the right, y towards the viewer.
Camera fromTheFront(float unit, float turn = 90)
{
    return {.turn = turn,
            .elevation = 18,
            .unit = unit,
            .outline = 1.8f,
            .shadow = 0.32f,
            .sun = {-0.42, 0.72, 0.55},
            .exposure = 1.12f};
}

// --- the yard --------------------------------------------------------------------------------------------

constexpr float landRaisedBy = 370;
constexpr double gateAt = 0.9; // the page leaves room for the tabs on its left

void yard(Builder& b)
{
    Scene& s = b.s;
    b.rampart({-8.4, 0, 0}, {8.4, 0, 0}, 0.85);
    // The towers are placed around gateAt, at -6.15 and 7.95, while the rampart stays centred on
    // 0. Whoever moves the gate must check that the towers still stand on the wall.
    for (const double side : {-1, 1}) {
        b.tower({gateAt + side * 7.05, 0.1, 0}, 0.62, 1.9);
        b.lamp({gateAt + side * 3.45, 2.4, 0}, 1.15);
    }
    b.fort({gateAt, 0, 0}, {1.5, 0.7, 1.35});
    b.door(Place(gateAt, 0.37, 0), 0.8, 1.05);
    b.flag({gateAt, 0, 1.35}, 1.3);

    weaponRack(b, Place(-7.1, 4.6, 0).scale(1.3f));
    barrel(s, {-7.6, 8.6, 0}, 2);
    crate(s, Place(-6.9, 9.4, 0).turn(20), 0.5);
    barrel(s, {7.7, 7.4, 0}, 2);
    sack(s, {7.3, 8.2, 0}, 0.25);
    const Color floor = b.pick(rgb(0xA89478), rgb(0x6F8FA0), rgb(0x94643E));
    // Reaches from y = -0.3, just behind the wall, to 15.1. Its top lies at 0.02, a little above
    // the zero on which the props are placed.
    s.box({0, 7.4, -0.2}, {16.8, 15.4, 0.22}, cobble(floor).withSize(2.4f));
}

/// Beyond the wall lie the cities that wait to be taken.
void addYard(Book& book, Nation nation)
{
    Inhabitants beyond(book);
    // Steps 1 and 2 wrap around the three nations and so give the two others: from 2 they lead to
    // 0 and 1. This relies on the nations being numbered 0 to 2.
    const auto other = [nation](int step) {
        return static_cast<Nation>((static_cast<int>(nation) + step) % 3);
    };
    beyond.building(other(1), 9, 5, {545, 372}, 27);
    beyond.building(other(2), 9, 5, {1232, 368}, 27);
    for (const float x : {90.0f, 330.0f, 700.0f, 1080.0f, 1420.0f})
        beyond.tree(nation, {x, 410}, 62);
    std::vector<Recipe> things = beyond.all();
    const Recipe inside({}, [nation](Scene& s) {
        Builder b(s, nation);
        yard(b);
    });
    things.push_back(inside.standing(fromTheFront(100), {800, 470}));

    const auto land = [nation](Drawing& d) {
        Drawing whole(wholeScreen, d.scale());
        drawLandscape(whole, landOf(nation));
        // Raising the landscape leaves the lowest 370 units of the picture without it; the floor
        // of the yard lies there.
        d.draw(whole, {0, -landRaisedBy});
    };
    book.add(concat("commonbg/cage_yard_", static_cast<int>(nation), ".png"), {wholeScreen, land, things});
}

// --- a cage: a slave stands between its back and its front -----------------------------------------------

constexpr double half = 0.92, sill = 0.26, lintel = 2.1;

/// Along x, from one end to the other.
void bars(Scene& s, const Place& at, double from, double to, int count)
{
    s.group(at, [&] {
        for (int i = 0; i < count; ++i) {
            // Bars stand in the middle of equal slices, not at the ends, where the posts are. From
            // -0.92 to 0.92 with 4 bars they stand at -0.69, -0.23, 0.23 and 0.69; an odd count
            // would put one at 0, in the middle of the front.
            const double x = from + (to - from) * (i + 0.5) / count;
            s.limb({x, 0, sill}, {x, 0, lintel}, 0.032, 0.032, iron);
        }
        for (const double z : {sill + 0.14, lintel - 0.2})
            s.box({(from + to) / 2, 0, z}, {to - from, 0.07, 0.07}, iron);
    });
}

void post(Scene& s, double x, double y)
{
    s.box({x, y, sill}, {0.19, 0.19, lintel - sill}, bark).round(0.04f);
    for (const double z : {sill + 0.08, lintel - 0.26})
        s.box({x, y, z}, {0.23, 0.23, 0.13}, iron).round(0.03f);
}

// Holds what is seen behind the slave, including the bars of both sides. The floorboards end at
// 0.27 and the sill lies at 0.26, so posts and bars are sunk slightly into the wood and no gap
// shows.
void cageBack(Scene& s)
{
    s.box({0, 0, 0}, {2.25, 1.95, 0.2}, brick(rgb(0xA9A6AE)).withSize(1.4f)).round(0.05f);
    s.box({0, 0, 0.2}, {2, 1.7, 0.07}, plank(rgb(0x8A5A34)).lying());
    s.box({0, -0.74, sill}, {2 * half, 0.08, lintel - sill}, plank(rgb(0x4E3424)).withSize(1.3f));
    haystack(s, {-0.52, -0.36, sill}, 0.3);
    s.ball({0.58, 0.1, sill + 0.1}, {0.24, 0.22, 0.2}, rock(rgb(0x9690A0)));
    for (const double side : {-1, 1}) {
        post(s, side * half, -0.74);
        bars(s, Place(side * half, 0, 0).turn(90), -0.74, 0.74, 4);
    }
}

// Holds what covers the slave: the front posts, the roof and the bars or the open gate. Posts and
// roof are the same in both states, so switching the picture changes only the gate and the lock.
void cageFront(Scene& s, bool isShut)
{
    for (const double side : {-1, 1})
        post(s, side * half, 0.74);
    s.box({0, 0, lintel}, {2.2, 1.8, 0.16}, bark).round(0.04f);
    s.block({0, 0, lintel + 0.16}, {2.3, 1.9, 0.36}, {1.5, 0.3}, roofTile(rgb(0xA8433A)).withSize(1.2f));
    s.ring({0, 0, lintel + 0.62}, 0.13, 0.04, iron).tilt(90);
    if (!isShut) {
        // Two leaves that begin at the left and the right post. The right one uses negative x and
        // the opposite turn, which makes it the mirror image of the left.
        bars(s, Place(-half, 0.84, 0).turn(68), 0.05, 0.95, 3);
        bars(s, Place(half, 0.84, 0).turn(-68), -0.95, -0.05, 3);
        return;
    }
    bars(s, Place(0, 0.74, 0), -half, half, 4); // none stands before his face
    // The lock hangs before the bars, which stand at y = 0.74. Its front face is at 0.87, so the
    // keyhole, a ball centred at 0.875, sticks out just enough to be seen.
    s.box({0, 0.82, sill + 0.02}, {0.26, 0.1, 0.22}, gold).round(0.05f);
    s.ring({0, 0.82, sill + 0.26}, 0.085, 0.026, steel).tilt(90);
    s.ball({0, 0.875, sill + 0.13}, 0.03, dark);
}

/// The longer a term, the richer the vein.
void mine(Scene& s, const Material& vein)
{
    s.cone({0, 0, 0}, 1.25, 1.18, 0.1, rock(rgb(0xA8865E)));
    s.ball({0.55, -0.35, 0.3}, {0.55, 0.5, 0.85}, rock(rgb(0x8C8794)));
    s.ball({-0.1, -0.7, 0.2}, {0.6, 0.4, 0.6}, rock(rgb(0x7A7584)));
    s.ball({0.85, 0.3, 0.12}, 0.28, rock(rgb(0x9690A0)));
    // The crystals have the same places and size for all terms; only their material changes.
    for (const Vec at :
         {Vec(0.5, 0.08, 0.5), Vec(0.82, -0.1, 0.72), Vec(0.5, 0.6, 0.1), Vec(-0.2, -0.4, 0.55)})
        crystal(s, at, 0.34, vein);
}

const Chapter cages([](Book& book) {
    book.whenWritten([](Book& whole) {
        for (const Nation nation : allNations)
            addYard(whole, nation);
    });

    Camera camera = fromTheFront(88, 82);
    // The back and both fronts share size, middle, turn and unit, so that they fit when laid over
    // each other. Change these for all three or for none.
    camera.size = {330, 300};
    camera.middle = {0, 0, 1.28};
    camera.sun = {-0.24, 0.7, 0.95}; // high: its shadow stays within the picture
    book.add("cage", "cage_back.png", {camera, cageBack});
    // The back has already been added with its shadow. The fronts lie over it and the slave, and a
    // shadow of their own would darken both a second time.
    camera.shadow = 0;
    book.add("cage", "cage_shut.png", {camera, [](Scene& s) { cageFront(s, true); }});
    book.add("cage", "cage_open.png", {camera, [](Scene& s) { cageFront(s, false); }});

    // Starts from a fresh camera, which also brings back the shadow and the lower sun that were
    // changed for the cage.
    camera = fromTheFront(68);
    camera.size = {180, 160};
    camera.middle = {0, 0, 0.7};
    const std::pair<const char*, uint32_t> veins[] = {{"cage_bg_slave.png", 0xE08A4A},
                                                      {"cage_bg_slave_1.png", 0x8AD8F0},
                                                      {"cage_bg_slave_2.png", 0xC07AF0}};
    for (const auto& [name, color] : veins)
        book.add("cage", name, {camera, [vein = gem(rgb(color))](Scene& s) { mine(s, vein); }});
});

} // namespace

} // namespace qv
