/*
 * Draws the small signs of the guild screens: a plain shield for each job, two lamps, a pen and a
 * way out. The shields come from the code for the coats of arms, the pen and the door are polygons
 * cast in an alloy.
 */
#include "art/book.h"
#include "art/signs/emblems.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

/// A lamp that tells who is in the game.
void lamp(Drawing& d, const theme::Steps& color)
{
    // The edge shows as a ring of 2.5. The light sits up and left of the middle, which makes the
    // disc look round.
    d.fill(circle({13, 13}, 12), color.edge);
    d.fill(circle({13, 13}, 9.5f), Brush::round({10, 9}, 14, {color.shine, color.top, color.bottom}));
}

/// An open door and the way out of it.
void leave(Drawing& d)
{
    // The frame is open on the right between y = 22 and 50. The shaft of the arrow, from 30 to 42,
    // passes through there, and its head starts at x = 46, beyond the frame.
    cast(d,
         polygon({{10, 8},
                  {42, 8},
                  {42, 22},
                  {34, 22},
                  {34, 16},
                  {18, 16},
                  {18, 56},
                  {34, 56},
                  {34, 50},
                  {42, 50},
                  {42, 64},
                  {10, 64}}),
         {10, 8, 32, 56}, alloys::bone);
    cast(d, polygon({{26, 30}, {46, 30}, {46, 20}, {66, 36}, {46, 52}, {46, 42}, {26, 42}}), {26, 20, 40, 32},
         alloys::gold);
}

void pen(Drawing& d)
{
    cast(d, polygon({{8, 36}, {11, 25}, {28, 8}, {36, 16}, {19, 33}}), {8, 8, 28, 28}, alloys::gold);
    // The tip, painted after the cast, which would cover it.
    d.fill(polygon({{8, 36}, {9.5f, 30}, {14, 34.5f}}), theme::woodEdge);
}

const Chapter guild([](Book& book) {
    // By job, from the leader down; the member's rank stands on it.
    constexpr std::pair<Color, Color> jobs[] = {{rgb(0xFFC93C), rgb(0xC9770E)},
                                                {rgb(0xC08CF0), rgb(0x6B36B4)},
                                                {rgb(0x6FB4F5), rgb(0x2560B4)},
                                                {rgb(0xB9A58C), rgb(0x77624C)}};
    // The files count from 1, the table from 0. The colours are copied into the recipe because the
    // table is local to this function.
    for (size_t i = 0; i < std::size(jobs); ++i)
        book.add("country_new", "country_new_ranking_" + std::to_string(i + 1) + ".png",
                 {{64, 72}, [colors = jobs[i]](Drawing& d) { drawShield(d, colors.first, colors.second); }});
    book.add("country_new", "country_new_icon_1.png", {{26, 26}, [](Drawing& d) { lamp(d, theme::green); }});
    book.add("country_new", "country_new_icon_2.png", {{26, 26}, [](Drawing& d) { lamp(d, theme::golden); }});
    book.add("country_new", "country_new_pen.png", {{44, 44}, pen});
    book.add("country_new", "country_new_leave.png", {{76, 72}, leave});
});

} // namespace

} // namespace qv
