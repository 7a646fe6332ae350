// The ring of runes around the area of a skill. All is white, for the game to tint.

#include "art/book.h"
#include "art/drawing.h"
#include "art/sheet.h"
#include "base/text.h"

namespace qv
{

namespace
{

constexpr Color white = rgb(0xFFFFFF);

using Strokes = std::vector<std::vector<Point>>;

/// Within 14 x 14, y downward.
const Strokes runes[] = {
    {{{3, 14}, {3, 0}}, {{3, 1}, {11, 5}, {3, 9}}}, {{{7, 14}, {7, 0}}, {{1, 6}, {7, 0}, {13, 6}}},
    {{{2, 14}, {2, 0}, {12, 14}, {12, 0}}},         {{{7, 0}, {13, 7}, {7, 14}, {1, 7}, {7, 0}}},
    {{{2, 0}, {12, 14}}, {{12, 0}, {2, 14}}},       {{{3, 14}, {3, 0}, {11, 6}}, {{3, 7}, {11, 13}}},
};

/// As it lies on the ground.
void drawRune(Drawing& d, const Strokes& strokes)
{
    // With this a rune is 11.2 high. Plus 4 on either side that makes 22 x 19.2, within the image
    // of 22 x 20.
    constexpr float flat = 0.8f;
    // All edges come before all white lines; otherwise the edge of one stroke would darken another
    // where they cross.
    for (const bool edge : {true, false})
        for (std::vector<Point> stroke : strokes) {
            // Works on a copy, as the table is const and is drawn twice.
            for (Point& point : stroke)
                point = {4 + point.x, 4 + point.y * flat};
            d.stroke(line(stroke), edge ? 5.6f : 2.8f, edge ? rgb(0x180C22, 0.5f) : white);
        }
}

const Chapter chapter([](Book& book) {
    const std::string sheet = "fight_skill";
    // Raised before use, so the names run from 1 to 6.
    int number = 0;
    // The reference may outlive the loop, because the table is static.
    for (const Strokes& strokes : runes)
        book.add(sheet, concat("effect_rune_", ++number, ".png"),
                 {{22, 20}, [&strokes](Drawing& d) { drawRune(d, strokes); }});
    book.add(sheet, "effect_glow.png",
             {{64, 64}, [](Drawing& d) {
                  // Fades to nothing exactly at the border of the image, so that no rim shows.
                  d.fill(circle({32, 32}, 32), Brush::round({32, 32}, 32,
                                                            {white, faded(white, 0.62f), faded(white, 0.25f),
                                                             faded(white, 0.06f), faded(white, 0)}));
              }});
});

} // namespace

} // namespace qv
