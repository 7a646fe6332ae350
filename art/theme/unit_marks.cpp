// What stands over and lies under a unit in battles and formations.

#include "art/book.h"
#include "art/sheet.h"
#include "art/theme/colors.h"
#include "base/text.h"

namespace qv
{

namespace
{

void filling(Sheet& sheet, const std::string& name, const std::vector<Color>& colors)
{
    // The side insets equal the corner radius, so the round ends lie wholly within them and the
    // part between is straight.
    sheet.addSlice(name, {8, 4.5f}, {1.5f, 0, 1.5f, 0})
        .fill(box({0, 0, 8, 4.5f}, 1.5f), Brush::down(0, 4.5f, colors));
}

void badge(Sheet& sheet, const std::string& name, const theme::Steps& steps)
{
    // Insets of 8 hold the corners of radius 7 and leave a middle of 2 by 1 to stretch.
    Drawing& d = sheet.addSlice(name, {18, 17}, {8, 8, 8, 8});
    d.fill(box({0, 0, 18, 17}, 7), steps.edge);
    d.fill(box({1.3f, 1.3f, 15.4f, 14.4f}, 6), Brush::down(0, 17, {steps.top, steps.bottom, steps.lip}));
}

/// One to three chevrons in bronze, then in silver; the seventh is three of gold.
void rank(Sheet& sheet, int sign)
{
    Drawing& d = sheet.add(concat("soldier_lv", sign, ".png"), {20, 22});
    // Signs 1 to 3 and 4 to 6 both count one to three. The seventh would start again at one, hence
    // its own case.
    const int count = sign == 7 ? 3 : (sign - 1) % 3 + 1;
    const Color metal = sign == 7 ? theme::gold[1] : sign > 3 ? rgb(0xE4ECF5) : rgb(0xE09A5A);
    // All edges go first, then all the metal. The edge stroke of 5.6 is wider than the step of 5
    // between chevrons, so drawing them one at a time would put a dark edge over the neighbour's
    // metal.
    for (const bool edge : {true, false})
        for (int i = 0; i < count; ++i) {
            // Counts upwards from the bottom, so a single chevron sits low and the third is at
            // 8.5.
            const float y = 18.5f - 5 * static_cast<float>(i);
            d.stroke(line({{4, y}, {10, y - 4.5f}, {16, y}}), edge ? 5.6f : 2.8f,
                     edge ? theme::woodEdge : metal);
        }
}

void patch(Sheet& sheet, const std::string& name, Color inside, Color rim)
{
    Drawing& d = sheet.addSlice(name, {24, 24}, {10, 10, 10, 10});
    d.fill(box({1, 1, 22, 22}, 7), inside);
    // The stroke is centred on the box's edge, 1 from the border, so its width of 2 just fits the
    // picture.
    d.stroke(box({1, 1, 22, 22}, 7), 2, rim);
}

/// Four corners.
void seat(Sheet& sheet)
{
    Drawing& d = sheet.addSlice("qv_fw_head_win5.png", {44, 44}, {20, 20, 20, 20});
    for (const bool edge : {true, false})
        for (const float x : {-1.0f, 1.0f})
            for (const float y : {-1.0f, 1.0f}) {
                // Corners fall at 4 and 40. The signs also turn the arms towards the middle, where
                // they end at 15 and 29, clear of the stretched strip from 20 to 24.
                const Point corner{22 + 18 * x, 22 + 18 * y};
                d.stroke(line({corner - Point{11 * x, 0}, corner, corner - Point{0, 11 * y}}), edge ? 7 : 4,
                         edge ? theme::golden.edge : theme::gold[1]);
            }
}

void arrow(Sheet& sheet, const std::string& name, const theme::Steps& steps, float up)
{
    Drawing& d = sheet.add(name, {26, 28});
    std::vector<Point> corners{{0, -11}, {10, 1}, {4.5f, 1}, {4.5f, 11}, {-4.5f, 11}, {-4.5f, 1}, {-10, 1}};
    // The corners are given around {0, 0} and pointing up. An `up` of -1 mirrors only y, so the
    // tip moves from 3 to 25 while the gradient keeps its light at the top.
    for (Point& corner : corners)
        corner = {13 + corner.x, 14 + corner.y * up};
    d.stroke(polygon(corners), 4.4f, steps.edge);
    d.fill(polygon(corners), Brush::down(3, 25, {steps.shine, steps.top, steps.bottom}));
}

/// Lies under the feet, and tells the side.
void disc(Sheet& sheet, const std::string& name, const theme::Steps& steps)
{
    Drawing& d = sheet.add(name, {96, 42});
    // From here on everything is drawn in a field of 96 by 96 and squashed to a height of 42: the
    // middle at 48 lands at 21, and the ring gets thinner at the front and back.
    cairo_scale(d.cairo(), 1, 42.0 / 96);
    constexpr Point middle{48, 48};
    d.fill(circle(middle, 44),
           Brush::round(middle, 44,
                        {faded(steps.bottom, 0.35f), faded(steps.bottom, 0.6f), faded(steps.bottom, 0.95f)}));
    d.stroke(circle(middle, 43), 9, faded(steps.edge, 0.7f));
    d.stroke(circle(middle, 42), 5, steps.top);
}

void drawUnitMarks(Sheet& sheet)
{
    disc(sheet, "fight_side_mine.png", theme::blue);
    disc(sheet, "fight_side_foe.png", theme::red);
    sheet.addSlice("qv_fight_hp_bar_bg.png", {10, 7}, {3, 0, 3, 0})
        .fill(box({0, 0, 10, 7}, 2.8f), rgb(0x2B1A21));
    filling(sheet, "qv_fight_hp_bar.png", {theme::green.shine, theme::green.top, theme::green.bottom});
    filling(sheet, "qv_fight_hp_bar_red.png", {theme::red.shine, theme::red.top, theme::red.bottom});
    filling(sheet, "qv_fight_hp_bar_lost.png", {rgb(0xFFFFFF), rgb(0xFFF0C8)});
    badge(sheet, "qv_fw_level_bg_green.png", theme::green);
    badge(sheet, "qv_fw_level_bg.png", theme::red);
    // `rank` has counts and metals for just these seven signs.
    for (int sign = 1; sign <= 7; ++sign)
        rank(sheet, sign);
    patch(sheet, "qv_fw_head_win8.png", rgb(0xFFD873, 0.3f), rgb(0xFFE9A8, 0.9f));
    patch(sheet, "qv_fw_red.png", rgb(0xE82A1E, 0.55f), rgb(0xFF6A50));
    seat(sheet);
    // Over a foe, in the colour of what it means for the player: his defence falls, or rises.
    arrow(sheet, "qv_fw_atype_reduce.png", theme::green, -1);
    arrow(sheet, "qv_fw_atype_add.png", theme::red, 1);
}

const Chapter unitMarks([](Book& book) { book.draw("fight_world", drawUnitMarks); });

} // namespace

} // namespace qv
