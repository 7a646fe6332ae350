/*
 * Draws small signs for lists and pages: badges, rating stars, medals, page dots and tabs. Most
 * are built from the outside inward, a dark edge first and then smaller shapes on top, so the
 * order of fills decides how much of each rim remains. Badges and tabs go through drawBadges onto
 * one sheet as slices that can stretch, while the others are entered in the book as single
 * pictures of a fixed size.
 */
#include "art/book.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

#include <numbers>

namespace qv
{

namespace
{

/// On the corner of what has news; it widens with its number or word.
void badge(Sheet& sheet, const std::string& name, const theme::Steps& colors)
{
    // The slices take 17 + 17 of 36 across and 15 + 15 of 32 down, which leaves 2 units each way
    // to stretch. Each inner box loses as much radius as it is inset (16 - 2.5 = 13.5), so the
    // rims keep their width round the corners.
    constexpr float width = 36, height = 32;
    Drawing& d = sheet.addSlice(name, {width, height}, {17, 15, 17, 15});
    const Rect outer{0, 0, width, height};
    d.fill(box(outer, 16), theme::woodEdge);
    d.fill(box(grown(outer, -2.5f), 13.5f), rgb(0xFFF4E0));
    const Path face = box(grown(outer, -4.5f), 11.5f);
    d.fill(face, Brush::down(5, height - 5, {colors.top, colors.bottom}));
    d.innerShadow(face, faded(colors.shine, 0.9f), 2.5f, {0, 2});
}

Path starShape(Point middle, float radius)
{
    std::vector<Point> corners;
    for (int i = 0; i < 10; ++i) {
        // Ten corners, 36 degrees apart, clockwise from the top; the odd ones lie further in. For
        // middle {20, 21.5} and radius 15.5, corner 0 is {20, 6} and corner 1, at radius 8.06, is
        // about {24.7, 15}.
        const float angle = static_cast<float>(i) * std::numbers::pi_v<float> / 5;
        corners.push_back(middle +
                          Point{std::sin(angle), -std::cos(angle)} * (i % 2 ? radius * 0.52f : radius));
    }
    return polygon(corners);
}

void ratingStar(Drawing& d, bool lit)
{
    const Path shape = starShape({20, 21.5f}, 15.5f);
    // Half of a stroke lies outside the shape, here 4 units. The stroke of 3 that follows covers
    // 1.5 of them, so 2.5 stay dark.
    d.stroke(shape, 8, lit ? rgb(0x6A2E08) : rgb(0x4A3120));
    if (!lit) {
        d.stroke(shape, 3, rgb(0x8B6A4A));
        d.fill(shape, Brush::down(4, 38, {rgb(0x6E4E34), rgb(0x8B6A4A)}));
        d.innerShadow(shape, rgb(0x2B1712, 0.8f), 4, {0, 2});
        return;
    }
    // raise is given no shape, so the golden part gets a drawing of its own; on d it would meet
    // the dark outline as well.
    Drawing body(d.size(), d.scale());
    const Brush brush = Brush::down(4, 38, {theme::gold[0], rgb(0xFFCE3A), theme::gold[2]});
    body.stroke(shape, 3, brush);
    body.fill(shape, brush);
    body.raise(4, rgb(0xFFFFFF, 0.8f), rgb(0xB45A08, 0.7f));
    d.draw(body);
}

/// For the first three of a ranking: a disc on a ribbon, with its number.
void medal(Drawing& d, const std::vector<Color>& metal, const theme::Steps& cloth)
{
    const Point middle{32, 44};
    // The ribbons come first, because their lower ends cross at y = 28, behind the disc, whose top
    // is at 20. The metal needs three colours, as its third one is read below.
    for (const float side : {-1.0f, 1.0f}) {
        const Path strip = polygon({middle + Point{side * 4, -16}, middle + Point{side * 22, -41},
                                    middle + Point{side * 8, -41}, middle + Point{-side * 6, -16}});
        d.stroke(strip, 4, cloth.edge);
        d.fill(strip, Brush::down(2, 30, {cloth.top, cloth.bottom}));
    }
    d.fill(circle(middle, 24), theme::woodEdge);
    d.fill(circle(middle, 21.5f), Brush::down(20, 68, metal));
    const Path face = circle(middle, 16.5f);
    d.fill(face, Brush::down(26, 62, {metal[1], metal[0]}));
    d.innerShadow(face, faded(metal[2], 0.9f), 4, {0, 2});
}

void pageDot(Drawing& d, bool chosen)
{
    const Point middle{8, 8};
    d.fill(circle(middle, 7.5f), rgb(0x2B1712, 0.75f));
    d.fill(circle(middle, 5.5f), chosen ? Brush::down(2, 14, {theme::gold[0], theme::gold[2]})
                                        : Brush::down(2, 14, {rgb(0x8A6E58), rgb(0xB59A80)}));
}

void tab(Sheet& sheet, const std::string& name, const std::vector<Color>& face, Color rim, float drop)
{
    constexpr float width = 56, height = 52;
    Drawing& d = sheet.addSlice(name, {width, height}, {20, 20, 20, 14});
    // Open below, where it stands on its page.
    d.inside(box({0, 0, width, height}), [&] {
        // The box reaches 20 units further down than the slice, so its lower corners begin to
        // round at drop + 57, below the edge at 52, and are cut off. A larger drop makes a lower
        // tab.
        const Rect outer{0, drop, width, height + 20};
        d.fill(box(outer, 15), theme::woodEdge);
        d.fill(box(grown(outer, -2.5f), 12.5f), rim);
        d.fill(box(grown(outer, -4.5f), 10.5f), Brush::down(drop + 6, height, face));
    });
}

void drawBadges(Sheet& sheet)
{
    badge(sheet, "badge_count.png", theme::red);
    badge(sheet, "badge_free.png", theme::green);
    badge(sheet, "badge_new.png", theme::golden);
    tab(sheet, "tab.png", {rgb(0xB98450), rgb(0x96632F)}, rgb(0xCF9C63), 5);
    tab(sheet, "tab_chosen.png", {theme::parchment[0], theme::parchment[0], theme::parchment[1]},
        theme::gold[1], 0);
}

const Chapter badges([](Book& book) {
    book.draw("common", drawBadges);
    for (const bool lit : {true, false}) {
        book.add("common", lit ? "common_star_11.png" : "common_star_12.png",
                 {{40, 40}, [lit](Drawing& d) { ratingStar(d, lit); }});
        book.add("common", lit ? "commom_select_point_2.png" : "commom_select_point_1.png",
                 {{16, 16}, [lit](Drawing& d) { pageDot(d, lit); }});
    }
    const std::vector<Color> metals[] = {{theme::gold[0], theme::gold[1], theme::gold[3]},
                                         {rgb(0xFFFFFF), rgb(0xCBD6E4), rgb(0x75869F)},
                                         {rgb(0xFFD9B0), rgb(0xD98F55), rgb(0x8A4A20)}};
    const theme::Steps* const cloths[] = {&theme::red, &theme::blue, &theme::green};
    // The metal is copied into the function, since the array ends with this one; the cloth can
    // stay a pointer, because it leads to the theme's own colours.
    for (int rank = 1; rank <= 3; ++rank)
        book.add("ranking", "medal_" + std::to_string(rank) + ".png",
                 {{64, 70}, [metal = metals[rank - 1], cloth = cloths[rank - 1]](Drawing& d) {
                      medal(d, metal, *cloth);
                  }});
});

} // namespace

} // namespace qv
