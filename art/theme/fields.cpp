/*
 * Draws what text and values are put into: text fields, a bar with its filling, a scroll bar, a
 * check box and a dark ground for a short message. Hollows are made alike, with a light line
 * below, a darker rim, a pale or dark inside and an inner shadow from above. `textField` takes its
 * size from the drawing, which lets the `account` sheet use it at another height than `common`.
 */
#include "art/book.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

/// Light, sunken, to be written into.
void textField(Drawing& d, float radius, Color rim, float rimWidth)
{
    const Size size = d.size();
    // The rim is 1.5 shorter than the drawing and covers this box except at the bottom, where a
    // light line remains.
    d.fill(box({0, 1.5f, size.width, size.height - 1.5f}, radius), rgb(0xFFF8E2, 0.85f));
    const Rect outer{0, 0, size.width, size.height - 1.5f};
    d.fill(box(outer, radius), rim);
    const Path page = box(grown(outer, -rimWidth), radius - rimWidth);
    d.fill(page, Brush::down(radius, size.height - radius, {rgb(0xFFF9E8), rgb(0xFFFDF4)}));
    d.innerShadow(page, rgb(0x6B431C, 0.55f), 5, {0, 2});
}

void focusedField(Sheet& sheet)
{
    Drawing& d = sheet.addSlice("text_field_focus.png", {44, 44}, {14, 14, 14, 14});
    textField(d, 11, rgb(0xF09A16), 3);
    // This repeats the page of `textField` as called above: 42.5 is 44 - 1.5, and 8 is 11 - 3.
    // Change the rim or radius there and the glow no longer follows the page.
    d.innerShadow(box(grown({0, 0, 44, 42.5f}, -3), 8), rgb(0xFFC33D, 0.75f), 5);
}

void bar(Sheet& sheet)
{
    constexpr float height = 30;
    Drawing& back = sheet.addSlice("bar_back.png", {48, height}, {15, 14, 15, 14});
    back.fill(box({0, 1, 48, height - 1}, 15), rgb(0xFFF6DC, 0.55f));
    const Rect outer{0, 0, 48, height - 1};
    back.fill(box(outer, 15), rgb(0x35190F));
    // The groove is 29 - 2 * 3.5 = 22 high, the same as the filling drawn below.
    const Path groove = box(grown(outer, -3.5f), 12);
    back.fill(groove, Brush::down(3, height - 3, {rgb(0x54341F), rgb(0x7A5433)}));
    back.innerShadow(groove, rgb(0x1E0D07, 0.7f), 5, {0, 2});

    // As wide as a usual bar, so that its stripes keep their slant at any width.
    constexpr float width = 264, high = 22, stripe = 34;
    Drawing& fill = sheet.addSlice("bar_fill.png", {width, high}, {11, 10, 11, 10});
    const Path shape = box({0, 0, width, high}, high / 2);
    fill.fill(shape, Brush::down(0, high, {rgb(0x9BE04A), rgb(0x7FCE2E), rgb(0x57A81C)}));
    fill.inside(shape, [&] {
        // Starting left of 0 lets a slanted stripe cross the upper left corner. A stripe is 17
        // wide, half of the step, so stripes and gaps are equal; what runs over the ends is cut
        // off by `inside`.
        for (float x = -high; x < width; x += stripe)
            fill.fill(polygon({{x + 14, 0}, {x + 14 + stripe / 2, 0}, {x + stripe / 2, high}, {x, high}}),
                      rgb(0xD6F78A, 0.34f));
        fill.fill(box({4, 2, width - 8, 8}, 4),
                  Brush::down(2, 10, {rgb(0xFFFFFF, 0.6f), rgb(0xFFFFFF, 0.18f)}));
    });
    fill.innerShadow(shape, rgb(0x2F6A10, 0.6f), 3, {0, -1.5f});
}

/// Thin, and to be seen on paper as on the dark.
void scrollBar(Sheet& sheet)
{
    Drawing& d = sheet.addSlice("scroll_bar.png", {9, 9}, {3, 3, 3, 3});
    d.fill(box({0, 0, 9, 9}, 3.5f), rgb(0xFFF6DC, 0.55f));
    d.fill(box({1, 1, 7, 7}, 2.5f), rgb(0x54341F, 0.75f));
}

void checkBox(Sheet& sheet, const std::string& name, bool on)
{
    // Wider than the box, which ends at 35, as the dark stroke of the tick reaches 34.5 + 5.5 =
    // 40. Without a tick the size stays the same, so that the box does not shift when the two are
    // swapped.
    Drawing& d = sheet.add(name, {44, 40});
    const Rect outer{1, 4, 34, 34};
    d.fill(box({1, 5.5f, 34, 34}, 9), rgb(0xFFF8E2, 0.85f));
    d.fill(box(outer, 9), rgb(0x7A4B24));
    const Path hollow = box(grown(outer, -2.6f), 6.5f);
    d.fill(hollow, Brush::down(4, 38, {rgb(0xF6E3B8), rgb(0xFFF6DE)}));
    d.innerShadow(hollow, rgb(0x6B431C, 0.6f), 5, {0, 2});
    if (!on)
        return;
    const Path tick = line({{10.5f, 21}, {17.5f, 28.5f}, {34.5f, 8.5f}});
    d.stroke(tick, 11, theme::green.edge);
    d.stroke(tick, 6.4f, Brush::down(6, 30, {theme::green.shine, theme::green.top, theme::green.bottom}));
}

void toast(Sheet& sheet)
{
    Drawing& d = sheet.addSlice("update_tip_bg.png", {44, 44}, {14, 14, 14, 14});
    const Rect outer{0, 0, 44, 44};
    d.fill(box(outer, 13), rgb(0x1E1014, 0.9f));
    d.stroke(box(grown(outer, -2.2f), 10.8f), 1.4f,
             Brush::down(0, 44, {rgb(0xFFD873, 0.75f), rgb(0xB87016, 0.55f)}));
}

void drawFields(Sheet& sheet)
{
    textField(sheet.addSlice("text_field.png", {44, 44}, {14, 14, 14, 14}), 11, rgb(0x97693C), 2);
    focusedField(sheet);
    bar(sheet);
    scrollBar(sheet);
    checkBox(sheet, "check_box_on.png", true);
    checkBox(sheet, "check_box_off.png", false);
    toast(sheet);
}

void drawLoginField(Sheet& sheet)
{
    textField(sheet.addSlice("account_text_bg2.png", {40, 35}, {13, 13, 13, 13}), 10, rgb(0x97693C), 2);
}

const Chapter fields([](Book& book) {
    book.draw("common", drawFields);
    book.draw("account", drawLoginField);
});

} // namespace

} // namespace qv
