/*
 * Draws the controls of a fight onto one sheet: frames for cards, round signs, the aiming pad, the
 * energy gem and its bar, the aiming line and the waiting ring. disc and arrowheads are the common
 * parts that several signs build on. Variants of a control share one function and differ only in
 * their colours, so a change of shape reaches all of them. Dark edges are laid down first and
 * lighter shapes over them, which makes the order of strokes and fills matter.
 */
#include "art/book.h"
#include "art/sheet.h"
#include "art/signs/glyph.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

constexpr theme::Steps violet = {rgb(0xF6C9FF), rgb(0xD06BFF), rgb(0x9A35E6), rgb(0x5B1A9C), rgb(0x2B1048)};
constexpr Color white = rgb(0xFFFFFF), night = rgb(0x140A18);

/// Behind the picture of a card or an item: its colour tells a tap from a drag.
void frame(Sheet& sheet, const std::string& name, const theme::Steps& colors)
{
    Drawing& d = sheet.add(name, {100, 100});
    d.fill(box({0, 0, 100, 100}, 20), colors.edge);
    d.fill(box({2.5f, 2.5f, 95, 95}, 17.5f), Brush::down(2, 98, {colors.shine, colors.top, colors.lip}));
    const Path hollow = box({8, 8, 84, 84}, 13);
    d.fill(hollow, Brush::down(8, 92, {rgb(0xC3CCDC), rgb(0xF0F3F8)}));
    d.innerShadow(hollow, faded(night, 0.6f), 7, {0, 2});
}

// Gives back the sheet's own drawing, so that a caller can go on and put its sign on top of the
// disc.
Drawing& disc(Sheet& sheet, const std::string& name, float side, const theme::Steps& colors)
{
    Drawing& d = sheet.add(name, {side, side});
    const Point middle{side / 2, side / 2};
    d.fill(circle(middle, side / 2), colors.edge);
    d.fill(circle(middle, side / 2 - 2.5f), Brush::down(2, side - 2, {colors.top, colors.bottom}));
    d.stroke(circle(middle, side / 2 - 3.4f), 1.6f,
             Brush::down(2, side * 0.8f, {colors.shine, faded(colors.shine, 0.1f)}));
    return d;
}

/// Four arrowheads that point away from the middle.
void arrowheads(Drawing& d, Point middle, float reach, float size, Color color)
{
    for (const Point way : {Point{1, 0}, Point{-1, 0}, Point{0, 1}, Point{0, -1}}) {
        // Swapping x and y turns a direction by a right angle only because each one lies along an
        // axis; a slanting one would need another formula. With reach 79 and size 12 the tip is 79
        // from the middle, the base 67, and the base reaches 10.2 to either side.
        const Point base = middle + way * (reach - size), across = Point{way.y, way.x} * (size * 0.85f);
        d.fill(polygon({middle + way * reach, base + across, base - across}), color);
    }
}

void signs(Sheet& sheet)
{
    constexpr Point middle{15, 15};
    Drawing& tap = disc(sheet, "qv_fight_icon_click.png", 30, theme::golden);
    tap.stroke(circle(middle, 7.5f), 2, white);
    tap.fill(circle(middle, 3.8f), white);

    Drawing& drag = disc(sheet, "qv_fight_icon_move.png", 30, theme::blue);
    drag.stroke(both(line({{9, 15}, {21, 15}}), line({{15, 9}, {15, 21}})), 2, white);
    arrowheads(drag, middle, 10.5f, 4.2f, white);

    cast(sheet.add("qv_fw_skill_lock.png", {48, 48}), "padlock", {4, 4, 40, 40}, alloys::gold);
}

/// What the button shows that changes the way of aiming.
void aimingWays(Sheet& sheet)
{
    disc(sheet, "qv_fw_change_bg.png", 60, theme::blue);
    constexpr Point middle{22, 22};
    // Both signs are finished on drawings of their own first, because the silhouette is taken from
    // a whole drawing. In the loop it goes below the sign, so that only its rim of 2 shows.
    Drawing pad({44, 44}, sheet.scale());
    pad.fill(circle(middle, 7.5f), white);
    arrowheads(pad, middle, 19, 7, white);
    Drawing drag({44, 44}, sheet.scale());
    drag.stroke(line({{10, 34}, {24, 20}}), 5, white);
    drag.fill(polygon({{35, 9}, {32, 25}, {19, 12}}), white);
    drag.fill(circle({10, 34}, 5.5f), white);
    for (const auto& [name, sign] : {std::pair{"qv_fw_change_1.png", &pad}, {"qv_fw_change_2.png", &drag}}) {
        Drawing& d = sheet.add(name, {44, 44});
        d.silhouette(*sign, 2, theme::blue.edge);
        d.draw(*sign);
    }
}

void energy(Sheet& sheet)
{
    Drawing& gem = sheet.add("qv_fw_enegy.png", {44, 48});
    const Path cut = polygon({{22, 4}, {40, 14}, {40, 34}, {22, 44}, {4, 34}, {4, 14}});
    // Of these 6 units 3 lie outside the gem and stay visible as its edge, which fits into the 4
    // left free around the cut.
    gem.stroke(cut, 6, violet.edge);
    gem.fill(cut, Brush::down(4, 44, {violet.top, violet.bottom, violet.lip}));
    gem.fill(polygon({{22, 4}, {40, 14}, {22, 22}, {4, 14}}), faded(violet.shine, 0.5f));
    gem.stroke(cut, 1.5f, Brush::down(4, 40, {violet.shine, faded(violet.shine, 0.1f)}));

    Drawing& fill = sheet.addSlice("qv_fw_enegy_bar.png", {40, 16}, {8, 7, 8, 7});
    fill.fill(box({0, 0, 40, 16}, 8), Brush::down(0, 16, {violet.shine, violet.top, violet.bottom}));
    fill.fill(box({4, 2, 32, 5}, 2.5f), faded(white, 0.45f));
}

void pad(Sheet& sheet, const std::string& name, const theme::Steps& colors)
{
    constexpr Point middle{94, 94};
    Drawing& d = sheet.add(name, {188, 188});
    // Half clear in the middle and denser towards the rim, so that what lies below the pad can
    // still be seen.
    d.fill(circle(middle, 90),
           Brush::round(middle, 90, {faded(colors.edge, 0.35f), faded(colors.lip, 0.7f)}));
    // The ring ends at 89 + 3.5 = 92.5, within the 94 there are. The lighter stroke is half as
    // wide and leaves 1.75 of dark edge on both its sides.
    d.stroke(circle(middle, 89), 7, colors.edge);
    d.stroke(circle(middle, 89), 3.5f, colors.shine);
    arrowheads(d, middle, 79, 12, faded(colors.shine, 0.85f));
}

void cancelSign(Sheet& sheet, const std::string& name, const theme::Steps& colors)
{
    Drawing& d = disc(sheet, name, 84, colors);
    // Both bars are one path, so that the dark stroke is complete before the white one and no edge
    // cuts through the crossing. 16 against 10 leaves a rim of 3.
    const Path cross = both(line({{28, 28}, {56, 56}}), line({{56, 28}, {28, 56}}));
    d.stroke(cross, 16, colors.edge);
    d.stroke(cross, 10, white);
}

/// From the card to the finger: it fades in at the card, and its head never stretches.
void aimLine(Sheet& sheet, const std::string& name, const theme::Steps& colors)
{
    // The left slice of 20 holds the whole fade, and the right one of 26 starts at 22, before the
    // head at 32. Only the 2 units between them stretch, where shape and colour are the same all
    // along.
    Drawing& d = sheet.addSlice(name, {48, 20}, {20, 9, 26, 9});
    const Path arrow =
        polygon({{1, 9}, {19, 6}, {32, 6}, {32, 2}, {46, 10}, {32, 18}, {32, 14}, {19, 14}, {1, 11}});
    d.stroke(arrow, 3, Brush::along({0, 0}, {20, 0}, {faded(colors.edge, 0), faded(colors.edge, 0.8f)}));
    d.fill(arrow, Brush::along({0, 0}, {20, 0}, {faded(colors.shine, 0), colors.shine}));
}

/// The game shows as much of it as there is still to wait.
void waitRing(Drawing& d)
{
    // The line runs 7 units inside the picture and is 14 wide, so it touches the border of the 96
    // exactly. The lighter stroke leaves 3 of dark edge on each side, and the middle stays empty.
    d.stroke(box({7, 7, 82, 82}, 12), 14, violet.edge);
    d.stroke(box({7, 7, 82, 82}, 12), 8, Brush::down(0, 96, {violet.shine, violet.top}));
}

void drawTools(Sheet& sheet)
{
    frame(sheet, "qv_fw_click_item_2.png", theme::golden);
    frame(sheet, "qv_fw_touch_item_2.png", theme::blue);
    frame(sheet, "qv_fw_empty_item.png", theme::grey);
    waitRing(sheet.add("qv_fw_item_mask.png", {96, 96}));
    signs(sheet);
    aimingWays(sheet);
    energy(sheet);
    pad(sheet, "qv_fw_pad.png", theme::blue);
    pad(sheet, "qv_fw_pad_cancel.png", theme::red);
    disc(sheet, "qv_fw_pad_knob.png", 56, theme::golden);
    cancelSign(sheet, "qv_fw_cancel.png", theme::grey);
    cancelSign(sheet, "qv_fw_cancel_move.png", theme::red);
    aimLine(sheet, "fight_skill_line_yellow.png", theme::golden);
    aimLine(sheet, "fight_skill_line_green.png", theme::green);
}

const Chapter battleTools([](Book& book) { book.draw("fight_tools", drawTools); });

} // namespace

} // namespace qv
