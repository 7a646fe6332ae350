/*
 * Builds a closed chest with its front towards x and enters it into the book as two pictures that
 * differ only in their materials.
 */
#include "art/book.h"

namespace qv
{

namespace
{

void chest(Scene& s, const Material& boards, const Material& bands)
{
    constexpr double wide = 1.3, deep = 0.8, high = 0.55;
    s.box({0, 0, 0}, {deep, wide, high}, boards.lying());
    // A full cylinder, centred on the top edge of the box. Its radius 0.4 is half the depth, and
    // its lower half disappears in the box, which is 0.55 high.
    s.group(Place(0, 0, high).turn(90), [&] { // the lid: a barrel that lies
        s.group(Place(-wide / 2, 0, 0).lean(90), [&] { s.cone({0, 0, 0}, 0.4f, 0.4f, wide, boards); });
    });
    for (const double y : {-wide / 2 + 0.07, -wide / 4, wide / 4, wide / 2 - 0.07}) {
        s.box({0, y, 0}, {deep + 0.07, 0.11, high}, bands).round(0.02f);
        // The turned cylinder grows from its base, so it starts half a band, 0.055, before y. That
        // centres it on the band of the box below.
        s.group(Place(0, y - 0.055, high).turn(90).lean(90), [&] {
            s.cone({0, 0, 0}, 0.435f, 0.435f, 0.11f, bands);
        });
    }
    s.box({0, 0, high - 0.07}, {deep + 0.06, wide + 0.05, 0.1}, bands).round(0.02f);
    s.box({0, 0, 0}, {deep + 0.06, wide + 0.05, 0.09}, bands).round(0.02f);
    s.box({deep / 2 + 0.04, 0, high - 0.2}, {0.1, 0.24, 0.28}, bands).round(0.03f);
    s.ball({deep / 2 + 0.1, 0, high - 0.04}, {0.02, 0.035, 0.035}, smooth(rgb(0x2A1B20)));
    s.box({deep / 2 + 0.09, 0, high - 0.15}, {0.03, 0.03, 0.1}, smooth(rgb(0x2A1B20)));
}

const Chapter chests([](Book& book) {
    book.add("item", "chest_wood.png",
             {itemCamera({96, 96}), [](Scene& s) { chest(s, plank(rgb(0xB5743F)), metal(rgb(0x9AA6B5))); }});
    book.add("item", "chest_royal.png",
             {itemCamera({96, 96}), [](Scene& s) { chest(s, plank(rgb(0xD23B2A)), metal(rgb(0xF2B632))); }});
});

} // namespace

} // namespace qv
