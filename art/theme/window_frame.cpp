#include "art/book.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

/// The beam along the top of a window. Its grain runs its whole length, so it may be stretched.
void beam(Sheet& sheet)
{
    constexpr float width = 32, height = 76;
    Drawing& d = sheet.addSlice("window_beam.png", {width, height}, {8, 30, 8, 30});
    d.fill(box({0, 0, width, height}), theme::woodEdge);
    d.fill(box({0, 0, width, 66}), Brush::down(0, 66, {rgb(0x9C6234), theme::wood[2], rgb(0x502B16)}));
    for (const float y : {9.f, 21.f, 25.f, 41.f, 54.f, 57.f}) {
        d.fill(box({0, y, width, 1.2f}), faded(theme::woodEdge, 0.16f));
        d.fill(box({0, y + 1.2f, width, 0.8f}), faded(theme::wood[0], 0.22f));
    }
    d.fill(box({0, 67.5f, width, 6}),
           Brush::down(67.5f, 73.5f, {theme::gold[0], theme::gold[2], theme::gold[3]}));
}

void beamShadow(Sheet& sheet)
{
    Drawing& d = sheet.addSlice("window_beam_shadow.png", {32, 22}, {8, 0, 8, 0});
    d.fill(box({0, 0, 32, 22}), Brush::down(0, 22, {rgb(0x05030A, 0.55f), rgb(0x05030A, 0)}));
}

/// Parts the buttons on the beam from what stands between them.
void groove(Sheet& sheet)
{
    Drawing& d = sheet.add("window_groove.png", {4, 66});
    d.fill(box({0, 0, 2.2f, 66}), faded(theme::woodEdge, 0.7f));
    d.fill(box({2.2f, 0, 1.4f, 66}), faded(theme::wood[0], 0.6f));
}

/// How full a storage is, behind its amount: dark enough for white digits.
void purseFill(Sheet& sheet, const std::string& name, Color light, Color dark)
{
    Drawing& d = sheet.addSlice(name, {40, 32}, {12, 14, 12, 14});
    d.fill(box({0, 0, 40, 32}, 10), Brush::down(0, 32, {light, dark}));
    d.fill(box({3, 2, 34, 11}, 7), Brush::down(2, 13, {rgb(0xFFFFFF, 0.35f), rgb(0xFFFFFF, 0.08f)}));
}

const Chapter windowFrame([](Book& book) {
    book.draw("common", [](Sheet& sheet) {
        beam(sheet);
        beamShadow(sheet);
        groove(sheet);
        purseFill(sheet, "window_fill_coin.png", rgb(0xE9A81F), rgb(0xA8620C));
        purseFill(sheet, "window_fill_wood.png", rgb(0x7DB536), rgb(0x3F7417));
    });
});

} // namespace

} // namespace qv
