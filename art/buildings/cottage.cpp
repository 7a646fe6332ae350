#include "art/book.h"

namespace qv
{

namespace
{

void cottage(Scene& s)
{
    const Material stone = brick(rgb(0xB9B3B0)), wall = plaster(rgb(0xF0DCB4)), beam = wood(rgb(0x7A4B2B)),
                   roof = roofTile(rgb(0x2F60AD));
    s.box({0, 0, 0}, {2.5, 2.3, 0.06}, cobble(rgb(0xC9B79A))).round(0.03f);
    s.box({0, 0, 0.05}, {1.74, 1.44, 0.25}, stone);
    s.box({0, 0, 0.28}, {1.64, 1.34, 0.85}, wall);
    s.block({0, 0, 1.1}, {1.64, 1.34, 0.75}, {1.64, 0}, wall);
    for (const int side : {-1, 1}) {
        s.box({0, side * 0.42, 1.42}, {2.1, 1.12, 0.07}, roof).tilt(side * 48.0f);
        for (const int end : {-1, 1})
            s.box({end * 0.8, side * 0.65, 0.2}, {0.1, 0.1, 0.95}, beam);
    }
    s.box({0.85, 0, 0.05}, {0.08, 0.46, 0.8}, plank(rgb(0x8A552E)));
    s.box({0.3, 0.68, 0.55}, {0.3, 0.08, 0.34}, beam);
    s.box({0.3, 0.70, 0.59}, {0.22, 0.08, 0.26}, glow(rgb(0xFFD873)));
    s.box({-0.4, -0.3, 1.5}, {0.26, 0.26, 0.8}, stone);
}

const Chapter cottages([](Book& book) { book.add("build_human/build001_1.png", {cityCamera(), cottage}); });

} // namespace

} // namespace qv
