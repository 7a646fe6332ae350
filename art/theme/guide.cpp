// What the tutorial points and speaks with. It may appear over any screen, so all of it is in the common
// sheet.
#include "art/book.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

/// Points down.
void arrow(Drawing& d)
{
    const Path shape = polygon({{33, 13}, {63, 13}, {61, 53}, {83, 53}, {48, 97}, {13, 53}, {35, 53}});
    d.shadow(shape, rgb(0x140810, 0.6f), 9, {0, 5});
    d.stroke(shape, 18, theme::golden.edge);
    d.stroke(shape, 12, rgb(0xFFFBE6));
    Drawing body(d.size(), d.scale());
    const Brush gold = Brush::down(8, 100, {theme::golden.shine, theme::golden.top, rgb(0xF07F12)});
    body.stroke(shape, 6, gold);
    body.fill(shape, gold);
    body.raise(6, rgb(0xFFFFFF, 0.7f), rgb(0xB44A08, 0.75f));
    d.draw(body);
    d.stroke(line({{40, 19}, {41, 44}}), 4.5f, rgb(0xFFFFFF, 0.7f));
}

/// A glove whose finger points up. The tip lies a third from the left, close to the upper edge.
void hand(Drawing& d)
{
    constexpr Color leather = rgb(0xFFF4DC), seam = rgb(0xB98450);
    const Path cuff = box({38, 92, 42, 18}, 7);
    Drawing body(d.size(), d.scale());
    body.fill(cuff, Brush::down(92, 110, {rgb(0x5FA8F0), rgb(0x2F6FC8)}));
    body.fill(box({28, 54, 56, 44}, 18), leather);
    body.stroke(line({{32, 18}, {37, 66}}), 19, leather);
    body.stroke(line({{54, 56}, {55, 64}}), 18, leather);
    body.stroke(line({{70, 60}, {70, 68}}), 17, leather);
    body.stroke(line({{32, 86}, {17, 68}}), 15, leather);
    Drawing inked(d.size(), d.scale());
    inked.silhouette(body, 4, theme::woodEdge);
    d.silhouette(inked, 1, rgb(0x140810, 0.35f), {2, 4});
    d.draw(inked);
    body.raise(5, rgb(0xFFFFFF, 0.8f), rgb(0xC98F50, 0.8f));
    d.draw(body);
    for (const float x : {46.f, 62.f, 78.f})
        d.stroke(line({{x, 64}, {x, 74}}), 3, seam);
}

/// Light on dark and on bright ground alike; clear within, where the button is.
void ring(Drawing& d)
{
    const float radius = d.size().width / 2;
    const Point middle{radius, radius};
    d.fill(circle(middle, radius), Brush::round(middle, radius,
                                                {{0.45f, rgb(0xFFE27A, 0)},
                                                 {0.74f, rgb(0xFFD040, 0.55f)},
                                                 {0.78f, rgb(0xFFFBE0)},
                                                 {0.82f, rgb(0xFFFBE0)},
                                                 {0.86f, rgb(0xFFA81E, 0.75f)},
                                                 {1, rgb(0xFFA81E, 0)}}));
}

// The bubble from outside in. It is of one colour, so that its tail fits at any height.
constexpr float bubbleEdge = 3, bubbleRim = 6.5f;
constexpr Color bubbleFace = rgb(0xFFF8E4);

void layers(Drawing& d, const std::function<Path(float in)>& shape)
{
    d.fill(shape(0), theme::woodEdge);
    d.fill(shape(bubbleEdge), theme::gold[1]);
    d.fill(shape(bubbleRim), bubbleFace);
}

void bubble(Sheet& sheet)
{
    const Rect outer{0, 0, 64, 64};
    layers(sheet.addSlice("guide_bubble.png", {outer.width, outer.height}, {28, 28, 28, 28}),
           [outer](float in) { return box(grown(outer, -in), 26 - in); });
}

/// Its broad end covers the border of the bubble, whose outer edge lies 9 from its middle. `side`: -1 to the
/// left.
void tail(Drawing& d, float side)
{
    const Point middle{d.size().width / 2, d.size().height / 2};
    const auto at = [&](float out, float down) { return middle + Point{side * (out - 9), down}; };
    layers(d, [&](float in) {
        return polygon(
            {at(-in - 1, -21 + in * 0.6f), at(27 - in * 2.4f, 10 - in * 0.9f), at(-in - 1, 18 - in * 0.8f)});
    });
}

/// For a hint beside what it tells of.
void textBox(Sheet& sheet)
{
    const Rect outer{0, 0, 56, 60};
    Drawing& d = sheet.addSlice("insufficient_resources_guide_kuang_bg.png", {outer.width, outer.height},
                                {27, 29, 28, 30});
    d.fill(box(outer, 18), theme::woodEdge);
    d.fill(box(grown(outer, -2.5f), 15.5f),
           Brush::down(0, outer.height, {theme::gold[0], theme::gold[1], theme::gold[2]}));
    d.fill(box(grown(outer, -6), 12), theme::gold[3]);
    const Path face = box(grown(outer, -7.5f), 10.5f);
    d.fill(face, theme::parchment[0]);
    d.innerShadow(face, rgb(0xB98450, 0.55f), 7, {0, 1});
}

const Chapter guide([](Book& book) {
    book.add("common", "guide_arrow.png", {{96, 116}, arrow});
    book.add("common", "guide_ring.png", {{150, 150}, ring});
    book.add("guide", "guid_hand.png", {{96, 116}, hand});
    book.add("common", "guide_bubble_tail_left.png", {{40, 44}, [](Drawing& d) { tail(d, -1); }});
    book.add("common", "guide_bubble_tail_right.png", {{40, 44}, [](Drawing& d) { tail(d, 1); }});
    book.draw("common", bubble);
    book.draw("common", textBox);
});

} // namespace

} // namespace qv
