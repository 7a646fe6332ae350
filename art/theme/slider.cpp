#include "art/book.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

/// A golden knob with three notches, higher than the groove that it runs in.
void thumb(Drawing& d)
{
    const theme::Steps& gold = theme::golden;
    const Rect outer{5, 3, 34, 46};
    d.shadow(box(outer, 13), rgb(0x1E0D07, 0.55f), 4, {0, 2});
    d.fill(box(outer, 13), gold.edge);
    d.fill(box(grown(outer, -2.5f), 11), gold.lip);
    const Rect face{7.5f, 5.5f, 29, 37};
    d.fill(box(face, 11), Brush::down(face.y, face.top(), {gold.shine, gold.top, gold.bottom}));
    d.innerShadow(box(face, 11), rgb(0xFFFFFF, 0.7f), 2, {0, 1.5f});
    for (const float x : {16.0f, 22.0f, 28.0f}) {
        d.stroke(line({{x + 1, 18}, {x + 1, 32}}), 2, faded(gold.shine, 0.9f));
        d.stroke(line({{x, 17}, {x, 31}}), 2, gold.lip);
    }
}

const Chapter slider([](Book& book) { book.add("common", "slider_thumb.png", {{44, 56}, thumb}); });

} // namespace

} // namespace qv
