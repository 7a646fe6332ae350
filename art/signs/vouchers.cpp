#include "art/book.h"
#include "art/signs/glyph.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

/// A ticket with a torn edge on both sides, in the colours of odd and even issues of the shop.
void voucher(Drawing& d, const theme::Steps& color)
{
    const Path paper = box({3, 12, 74, 52}, 9);
    d.shadow(paper, rgb(0x2B1712, 0.4f), 4, {0, 3});
    d.fill(paper, Brush::down(12, 64, {color.shine, color.top, color.lip}));
    d.stroke(box({9, 18, 62, 40}, 5), 2, rgb(0xFFFFFF, 0.55f));
    d.stroke(paper, 3, color.edge);
    for (const float x : {3.f, 77.f})
        d.erase(circle({x, 38}, 7));
    cast(d, "sunbeams", {25, 23, 30, 30}, alloys::gold);
}

const Chapter vouchers([](Book& book) {
    book.add("common", "common_activity_card1.png", {{80, 76}, [](Drawing& d) { voucher(d, theme::red); }});
    book.add("common", "common_activity_card2.png", {{80, 76}, [](Drawing& d) { voucher(d, theme::blue); }});
});

} // namespace

} // namespace qv
