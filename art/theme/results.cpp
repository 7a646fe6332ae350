/*
 * Draws the pictures for the result of a fight: weapons, wreath, title bands, banners, bars and
 * stars. Most shapes are made by outlined, which gives them a common dark edge, and those designed
 * around (0, 0) are turned and moved by placed. Parts are painted from back to front, so the order
 * of calls within a function decides what covers what. The chapter at the end ties each function
 * to a name and a size, and the coordinates in the functions assume those sizes.
 */
#include "art/book.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

#include <numbers>

namespace qv
{

namespace
{

using theme::gold;
constexpr Color outline = rgb(0x2B1712);

/// Points that are given upright around (0, 0), turned clockwise and put somewhere.
Path placed(std::vector<Point> points, Point at, float radians = 0)
{
    // With y growing downwards this turns clockwise: at a quarter turn (0, -1), which points up,
    // becomes (1, 0).
    const float sine = std::sin(radians), cosine = std::cos(radians);
    for (Point& point : points)
        point = at + Point{point.x * cosine - point.y * sine, point.x * sine + point.y * cosine};
    return polygon(std::move(points));
}

void outlined(Drawing& d, const Path& shape, const Brush& face, float width = 6)
{
    // The face covers the inner half of the stroke, so a width of 6 leaves an edge of 3.
    d.stroke(shape, width, outline);
    d.fill(shape, face);
}

/// Its tip points up.
void sword(Drawing& d)
{
    // Grip, blade, guard, pommel: the guard hides where blade and grip end, and the pommel the
    // grip's lower end.
    outlined(d, box({43, 286, 18, 56}, 5), Brush::along({43, 0}, {61, 0}, {theme::wood[0], theme::wood[2]}));
    for (const float y : {300.0f, 312.0f, 324.0f})
        d.stroke(line({{44, y + 3}, {60, y - 3}}), 2, faded(outline, 0.6f));
    outlined(d, polygon({{52, 5}, {74, 48}, {70, 274}, {34, 274}, {30, 48}}), rgb(0xF2F7FC));
    // Darkens the half to the right of the ridge at x = 52.
    d.fill(polygon({{52, 5}, {74, 48}, {70, 274}, {52, 274}}),
           Brush::down(0, 274, {rgb(0xB9CADC), rgb(0x8499B3)}));
    outlined(d, polygon({{6, 258}, {26, 268}, {78, 268}, {98, 258}, {92, 286}, {52, 294}, {12, 286}}),
             Brush::down(258, 294, {gold[0], gold[2], gold[3]}));
    outlined(d, circle({52, 350}, 14), Brush::down(336, 364, {gold[0], gold[2], gold[3]}));
    outlined(d, circle({52, 280}, 8), Brush::down(272, 288, {theme::red.shine, theme::red.bottom}), 3);
}

void leaf(Drawing& d, Point stem, float radians, float length)
{
    // One side from stem to tip. The sine makes it widest halfway: a leaf of 82 bulges 18.9 to
    // each side at 41.
    std::vector<Point> half{{0, 0}};
    for (int step = 1; step <= 10; ++step) {
        const float along = static_cast<float>(step) / 10;
        half.push_back({std::sin(along * std::numbers::pi_v<float>) * length * 0.23f, -along * length});
    }
    std::vector<Point> whole = half;
    // Back from the tip to the stem with x mirrored, which closes the leaf.
    for (auto point = half.rbegin(); point != half.rend(); ++point)
        whole.push_back({-point->x, point->y});
    outlined(d, placed(whole, stem, radians), gold[1], 5);
    // The same half again in another gold, so that its straight side reads as the midrib.
    d.fill(placed(half, stem, radians), gold[2]);
}

/// The left branch of a wreath.
void laurel(Drawing& d)
{
    // Right of the picture, which is 200 wide, since this is the centre of the whole wreath.
    constexpr Point middle{232, 130};
    // From the top down, so that lower leaves overlap the stems of those above. Lengths go from 58
    // at the top to 82 at the bottom.
    for (int pair = 6; pair >= 0; --pair) {
        const float angle = 0.75f + 0.215f * static_cast<float>(pair),
                    length = 82 - 4 * static_cast<float>(pair);
        // The angle counts from straight down towards the left, and 0.85 flattens the circle. Pair
        // 0 stands at about (123, 230), pair 6 at (89, 69).
        const Point stem = middle + Point{-std::sin(angle), std::cos(angle) * 0.85f} * 160;
        // The direction in which the branch grows at this place; the two leaves spread to either
        // side of it.
        const float heading = angle - std::numbers::pi_v<float> / 2;
        leaf(d, stem, heading - 0.55f, length);
        leaf(d, stem, heading + 0.45f, length * 0.9f);
    }
}

void shield(Drawing& d)
{
    const auto shape = [](float size) {
        std::vector<Point> points{{0, -100}, {40, -86}, {84, -84}, {86, -10}, {76, 34}, {48, 74}, {0, 104}};
        // Mirrors the right side, going back up. The first and last points lie on the axis and are
        // left out, as they would be doubled.
        for (int i = 5; i > 0; --i)
            points.push_back({-points[i].x, points[i].y});
        for (Point& point : points)
            point = point * size;
        return placed(points, {92, 106});
    };
    outlined(d, shape(1), Brush::down(0, 210, {gold[0], gold[2], gold[3]}), 7);
    // Scaled around the same centre, it leaves a gold rim about 15 units wide at the sides.
    outlined(d, shape(0.83f), Brush::down(20, 190, {theme::blue.top, theme::blue.lip}), 4);
    // Lightens the left half, up to the axis at x = 92.
    d.inside(shape(0.83f), [&] { d.fill(box({0, 0, 92, 212}), rgb(0xFFFFFF, 0.16f)); });
    const Path crown =
        placed({{-40, 22}, {-50, -30}, {-22, -6}, {0, -44}, {22, -6}, {50, -30}, {40, 22}}, {92, 98});
    outlined(d, crown, Brush::down(54, 120, {gold[0], gold[1], gold[2]}), 5);
    outlined(d, circle({92, 104}, 7), theme::red.top, 3);
}

/// The cloth that carries the title.
void band(Drawing& d, const theme::Steps& colors)
{
    for (const float side : {-1.0f, 1.0f}) {
        // Measures outwards from the middle of the band, so one set of numbers serves both ends.
        const auto x = [side](float out) { return 310 + side * out; };
        outlined(d, polygon({{x(210), 34}, {x(304), 34}, {x(280), 76}, {x(304), 118}, {x(210), 118}}),
                 Brush::down(34, 118, {colors.bottom, colors.lip}));
        // The fold between the cloth's lower edge at 99 and the tail's at 118. The cloth comes
        // later and hides its upper border.
        outlined(d, polygon({{x(210), 98}, {x(250), 98}, {x(210), 118}}), colors.edge, 4);
    }
    const Path cloth = box({60, 5, 500, 94}, 8);
    outlined(d, cloth, Brush::down(5, 99, {colors.top, colors.bottom, colors.lip}));
    d.fill(box({66, 9, 488, 30}, 6), rgb(0xFFFFFF, 0.12f));
    for (const float y : {13.0f, 91.0f})
        d.stroke(line({{62, y}, {558, y}}), 3.5f, gold[1]);
}

void star(Drawing& d, bool isLit)
{
    std::vector<Point> points;
    for (int corner = 0; corner < 10; ++corner) {
        const float angle = static_cast<float>(corner) * std::numbers::pi_v<float> / 5;
        // Ten corners, 36 degrees apart, by turns 56 and 29 from the centre.
        points.push_back(Point{std::sin(angle), -std::cos(angle)} * (corner % 2 ? 29.0f : 56.0f));
    }
    // Set 4 below the picture's middle, because a star reaches 56 up but about 45 down.
    constexpr Point middle{64, 68};
    // Both strokes come before the facets, which cover their inner halves: 2.5 of rim and then 3.5
    // of outline stay visible.
    d.stroke(placed(points, middle), 12, outline);
    d.stroke(placed(points, middle), 5, isLit ? gold[0] : rgb(0x8A7660));
    // Triangles from the centre to two neighbouring corners; the remainder joins the last corner
    // to the first. Alternating shades split each ray into a light and a dark side.
    for (int facet = 0; facet < 10; ++facet)
        d.fill(placed({{0, 0}, points[facet], points[(facet + 1) % 10]}, middle),
               isLit ? gold[facet % 2 ? 1 : 2] : rgb(facet % 2 ? 0x4A3A34 : 0x3A2C28));
}

/// The ground of the left fighter: it fades out at the screen's edge and ends in a slant. Mirrored for the
/// other.
void fighterBanner(Drawing& d, const theme::Steps& colors)
{
    const Size size = d.size();
    const auto fading = [&](Color color) {
        // Nothing at the left edge, nearly full after 22 percent of the width, about 145 of 660.
        return Brush::along(
            {0, 0}, {size.width, 0},
            std::vector<Brush::Stop>{{0, faded(color, 0)}, {0.22f, faded(color, 0.92f)}, {1, color}});
    };
    const std::vector<Point> rim{
        {0, 4}, {size.width - 5, 4}, {size.width - 45, size.height - 4}, {0, size.height - 4}};
    d.fill(polygon(rim), fading(colors.lip));
    d.inside(polygon(rim), [&] {
        d.fill(box({0, 0, size.width, size.height}),
               Brush::round({size.width * 0.36f, size.height * 0.45f}, size.width * 0.34f,
                            {faded(colors.top, 0.85f), faded(colors.top, 0)}));
    });
    // An open line, so no gold runs down the left side, where the banner fades out.
    d.stroke(line(rim), 5, fading(gold[1]));
}

/// Hangs behind the player's hero.
void standard(Drawing& d)
{
    const Path cloth = polygon({{8, 4}, {242, 4}, {242, 350}, {125, 386}, {8, 350}});
    outlined(d, cloth, Brush::round({125, 170}, 230, {theme::blue.top, theme::blue.lip}));
    // Keeps 11 units from the sides and is open at the top.
    d.stroke(line({{19, 6}, {19, 342}, {125, 374}, {231, 342}, {231, 6}}), 3.5f, gold[1]);
}

void bars(Drawing& d)
{
    // The gradient follows the width of each box, so an upright is shaded across and a crossbar
    // along its length.
    const auto iron = [&](Rect place) {
        outlined(d, box(place, 5),
                 Brush::along({place.x, 0}, {place.x + place.width, 0}, {rgb(0xB4C0CE), rgb(0x5B6778)}), 5);
    };
    for (int bar = 0; bar < 5; ++bar)
        iron({16 + 55 * static_cast<float>(bar), 6, 9, 288});
    // After the uprights, so that the crossbars lie in front.
    for (const float y : {14.0f, 268.0f})
        iron({4, y, 252, 15});
}

const Chapter results([](Book& book) {
    const auto add = [&book](const std::string& name, Size size, std::function<void(Drawing&)> draw) {
        book.add("fight_result", "fight_result_" + name + ".png", {size, std::move(draw)});
    };
    add("sword", {104, 370}, sword);
    add("laurel", {200, 270}, laurel);
    add("shield", {184, 216}, shield);
    add("band_win", {620, 124}, [](Drawing& d) { band(d, theme::red); });
    add("band_loss", {620, 124}, [](Drawing& d) {
        // No `shine` is given, and band does not read it.
        band(d, {.top = rgb(0x77809A), .bottom = rgb(0x525A74), .lip = rgb(0x363C52), .edge = rgb(0x1E2230)});
    });
    add("side_blue", {660, 300}, [](Drawing& d) { fighterBanner(d, theme::blue); });
    add("side_red", {660, 300}, [](Drawing& d) { fighterBanner(d, theme::red); });
    add("standard", {250, 392}, standard);
    add("bars", {260, 300}, bars);
    // The training hall shows them too, and nothing else of these.
    book.add("fight_stars", "fight_result_star_lit.png", {{128, 128}, [](Drawing& d) { star(d, true); }});
    book.add("fight_stars", "fight_result_star_place.png", {{128, 128}, [](Drawing& d) { star(d, false); }});
});

} // namespace

} // namespace qv
