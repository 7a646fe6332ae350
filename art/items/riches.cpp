/*
 * Builds scenes of coins, diamonds and logs from simple shapes and enters them in a Book by name.
 * The chapter's function gives the book a name and a drawing function for each picture; that
 * function gets a Scene and calls the helpers, which add shapes around the place they are given.
 * Heaps of coins and of gems share one rule for spreading their pieces, while stacks and log piles
 * compute places from a running index. Small irregularities come from hashed, fed with indexes and
 * fixed numbers, so no random state is kept.
 */
#include "art/items/kit.h"
#include "art/noise.h"

#include <numbers>

namespace qv::items
{

namespace
{

const Material diamond = gem(rgb(0x4FC3FF)), log = wood(rgb(0x9A6234)), cut = smooth(rgb(0xF0CE94));

/// Places in a heap: the lowest layer is a full circle, each higher one smaller.
struct Heap {
    double radius, high;
    int seed;

    void strew(int count, const std::function<void(Vec at, int i)>& add) const
    {
        // The square root gives each piece an equal share of the area; without it they would crowd
        // in the middle. The height falls evenly with i, from the top to the rim. With count 4,
        // out runs from 0.35 to 0.94 and the height from 0.875 to 0.125 of high. A count of 0 adds
        // nothing and does not reach the division.
        for (int i = 0; i < count; ++i) {
            const float angle = static_cast<float>(i) * 2.4f; // the golden angle leaves no gaps
            const float out = std::sqrt((static_cast<float>(i) + 0.5f) / static_cast<float>(count));
            const double far = radius * out;
            add({std::cos(angle) * far, std::sin(angle) * far, high * (1 - out * out)}, i);
        }
    }
};

void coinStack(Scene& s, Vec at, int count)
{
    for (int i = 0; i < count; ++i)
        coinLying(s, at + Vec(0.05 * hashed(i, count, 7), 0.05 * hashed(i, count, 8), i * 0.095), 0.3, gold);
}

void oneLog(Scene& s, const Place& at, double length, double radius)
{
    const float thick = static_cast<float>(radius), half = static_cast<float>(length / 2);
    s.group(at, [&] {
        // The cone is built upright from its foot, so it is laid down and set back by half its
        // length; the middle of the log then lies at the given place.
        s.group(Place(0, -half, 0).tilt(90), [&] {
            s.cone({0, 0, 0}, thick, thick, 2 * half, log.withSize(0.7f)).round(0.02f);
            for (const double end : {-0.012, 2.0 * half - 0.012}) {
                s.cone({0, 0, end}, thick * 0.84f, thick * 0.84f, 0.03f, cut);
                // The ring belongs on the outer side of the cut face. At the near end that is the
                // face's own start; at the far end it lies beyond the face's thickness of 0.03,
                // hence the shift.
                s.ring({0, 0, end + (end > 0 ? 0.025 : 0.0)}, thick * 0.45f, 0.012f, wood(rgb(0xC08A50)));
            }
        });
    });
}

void tray(Scene& s, Vec size)
{
    s.box({0, 0, 0}, {size.x, size.y, 0.08}, boards.lying());
    for (const int side : {-1, 1}) {
        // These two walls are longer by 0.1, the thickness of the other two, so that the corners
        // close: with a size of 1.5 both pairs reach 0.8 from the middle.
        s.box({side * size.x / 2, 0, 0}, {0.1, size.y + 0.1, size.z}, boards.lying());
        s.box({0, side * size.y / 2, 0}, {size.x, 0.1, size.z}, boards.lying());
        for (const int end : {-1, 1})
            s.box({side * size.x / 2, end * size.y / 2, 0}, {0.16, 0.16, size.z + 0.04}, iron);
    }
}

} // namespace

void coinHeap(Scene& s, Vec at, double radius, double high, int count)
{
    // The places from strew lie on the surface alone, so a lump of gold fills the heap from
    // within.
    s.melt(0.01, [&] { s.ball(at, {radius * 0.96, radius * 0.96, high * 0.93}, gold); });
    Heap{radius, high, 3}.strew(count, [&](Vec spot, int i) {
        const float tip = 14 + 30 * hashed(i, 1, 5), way = 360 * hashed(i, 2, 5);
        coinLying(s, Place(at + spot - Vec(0, 0, 0.03)).tilt(tip).turn(way), 0.17, gold);
    });
}

void logPile(Scene& s, Vec at, int lowest, int rows, double length)
{
    constexpr double radius = 0.16;
    // A row has one log less than the row below and is centred anew, so its logs lie over the
    // gaps. With lowest 3 the middles are at -0.33, 0 and 0.33, then at -0.16 and 0.16. Steps of
    // 2.04 and 1.74 radii keep neighbouring rows about 0.003 from touching. Rows beyond lowest
    // stay empty.
    for (int row = 0; row < rows; ++row)
        for (int i = 0; i < lowest - row; ++i)
            oneLog(s,
                   at + Vec((i - (lowest - row - 1) / 2.0) * radius * 2.04, 0.06 * (hashed(i, row, 3) - 0.5),
                            radius + row * radius * 1.74),
                   length, radius);
}

void sack(Scene& s, Vec at, double size, const Material& cloth)
{
    s.group(Place(at).scale(static_cast<float>(size)), [&] {
        // Melting joins belly and neck into one skin. The mouth ends at 0.96 times size, so
        // whatever fills it has to follow size: at 1.1 the mouth is at 1.06, and the heaps in it
        // start at 0.93 or 0.95.
        s.melt(0.12, [&] {
            s.ball({0, 0, 0.38}, {0.5, 0.46, 0.4}, cloth);
            s.cone({0, 0, 0.7}, 0.17, 0.28, 0.26, cloth);
        });
        s.ring({0, 0, 0.77}, 0.19, 0.045, rope);
    });
}

void gemHeap(Scene& s, Vec at, double radius, double high, int count, double size)
{
    Heap{radius, high, 9}.strew(count, [&](Vec spot, int i) {
        const float way = 360 * hashed(i, 3, 5),
                    tip = 8 + 34 * hashed(i, 4, 5); // lying, they look like shards
        brilliant(s, Place(at + spot + Vec(0, 0, -size * 0.1)).tilt(tip).turn(way),
                  size * (0.85 + 0.3 * hashed(i, 5, 5)), diamond);
    });
}

namespace
{

const Chapter riches([](Book& book) {
    addItem(book, "coin", [](Scene& s) { leaningBack(s, [&] { coinFacing(s, {0, 0, 0}, 0.5, gold); }); });
    // Both names show the same diamond, not metal.
    for (const char* name : {"gold", "gold_small"})
        addItem(book, name, [](Scene& s) {
            brilliant(s, {0, 0, 0}, 0.5, diamond);
            star(s, {-0.3, 0.4, 0.62}, 0.17, 0.03, glow(rgb(0xFFFFFF)), 4);
        });
    addCornerItem(book, "wood", [](Scene& s) { logPile(s, {0, 0, 0}, 2, 2, 1.05); });

    // Coins for the shop: from a few to a treasure. Then wood, then diamonds.
    addCornerItem(book, "shop_resource_8", [](Scene& s) {
        // The numbers in the names do not follow the amount: 8 is the smallest lot of coins,
        // before 1, 2 and 3, and 7 the smallest of wood.
        coinStack(s, {0, 0, 0}, 3);
        coinLying(s, Place(0.42, 0.3, 0.0), 0.3, gold);
        coinLying(s, Place(0.25, -0.42, 0.12).tilt(35).turn(20), 0.3, gold);
    });
    addCornerItem(book, "shop_resource_1", [](Scene& s) {
        coinStack(s, {-0.3, -0.3, 0}, 8);
        coinStack(s, {-0.25, 0.4, 0}, 5);
        coinStack(s, {0.4, -0.25, 0}, 6);
        coinStack(s, {0.4, 0.4, 0}, 3);
    });
    addCornerItem(book, "shop_resource_2", [](Scene& s) {
        sack(s, {0, 0, 0}, 1.1, hide(rgb(0xB98550)));
        coinHeap(s, {0, 0, 0.93}, 0.27, 0.14, 6);
        coinStack(s, {0.62, 0.1, 0}, 3);
        coinLying(s, Place(0.25, 0.72, 0), 0.26, gold);
        coinLying(s, Place(0.6, 0.55, 0.1).tilt(40).turn(-30), 0.26, gold);
    });
    addCornerItem(book, "shop_resource_3", [](Scene& s) {
        tray(s, {1.5, 1.5, 0.45});
        coinHeap(s, {0, 0, 0.3}, 0.74, 0.75, 44);
        coinStack(s, {1.05, 0.35, 0}, 3);
        coinLying(s, Place(0.45, 1.05, 0), 0.26, gold);
    });
    addCornerItem(book, "shop_resource_7", [](Scene& s) { logPile(s, {0, 0, 0}, 2, 1, 1); });
    addCornerItem(book, "shop_resource_4", [](Scene& s) { logPile(s, {0, 0, 0}, 3, 2, 1.2); });
    addCornerItem(book, "shop_resource_5", [](Scene& s) { logPile(s, {0, 0, 0}, 4, 4, 1.3); });
    addCornerItem(book, "shop_resource_6", [](Scene& s) {
        logPile(s, {-0.15, 0, 0}, 6, 6, 1.5);
        logPile(s, {1.25, 0.1, 0}, 2, 1, 1.3);
    });
    addCornerItem(book, "shop_gold_1", [](Scene& s) { gemHeap(s, {0, 0, 0}, 0.4, 0.2, 4, 0.3); });
    addCornerItem(book, "shop_gold_2", [](Scene& s) { gemHeap(s, {0, 0, 0}, 0.62, 0.45, 11, 0.28); });
    addCornerItem(book, "shop_gold_3", [](Scene& s) {
        sack(s, {0, 0, 0}, 1.1, cloth(rgb(0x8E5BD0)));
        gemHeap(s, {0, 0, 0.95}, 0.26, 0.16, 7, 0.2);
        gemHeap(s, {0.62, 0.35, 0}, 0.3, 0.05, 3, 0.22);
    });
    addCornerItem(book, "shop_gold_4", [](Scene& s) {
        tray(s, {1.3, 1.3, 0.45});
        gemHeap(s, {0, 0, 0.35}, 0.62, 0.55, 26);
    });
    addCornerItem(book, "shop_gold_5", [](Scene& s) {
        chest(s, {plank(rgb(0x3F86E0)), silver, gold}, 1);
        gemHeap(s, {0, 0, 0.42}, 0.5, 0.5, 24);
    });
    addCornerItem(book, "shop_gold_6", [](Scene& s) {
        chest(s, {plank(rgb(0x8E3FC0)), gold, gold}, 1);
        gemHeap(s, {0, 0, 0.42}, 0.55, 0.75, 34);
        gemHeap(s, {0.85, 0.1, 0}, 0.55, 0.2, 12);
    });
});

} // namespace

} // namespace qv::items
