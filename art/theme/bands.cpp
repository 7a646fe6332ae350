#include "art/book.h"
#include "art/sheet.h"
#include "art/theme/colors.h"

namespace qv
{

namespace
{

/// Light that runs over a bar or a price; the game cuts it off at the border of what it runs over. It leans
/// so far that it still lies across its way where the game turns it and sends it over a corner.
void shine(Drawing& d)
{
    const Size size = d.size();
    d.paint(box({0, 0, size.width, size.height}), [size](Point at) {
        const float down = at.y - size.height / 2, across = at.x - size.width / 2 - down * 0.75f;
        const auto streak = [across](float middle, float reach) {
            return std::clamp(1.6f * (1 - std::abs(across - middle) / reach), 0.0f, 1.0f);
        };
        const float ends = std::min(1.0f, (size.height / 2 - std::abs(down)) / 24);
        return rgb(0xFFFFFF, (0.7f * streak(9, 20) + 0.5f * streak(-22, 7)) * ends);
    });
}

void barFill(Sheet& sheet, const std::string& name, const theme::Steps& colors)
{
    constexpr float width = 48, height = 22;
    Drawing& d = sheet.addSlice(name, {width, height}, {12, 10, 12, 10});
    const Path shape = box({0, 0, width, height}, height / 2);
    d.fill(shape, Brush::down(0, height, {colors.shine, colors.top, colors.bottom}));
    d.innerShadow(shape, faded(colors.lip, 0.7f), 3, {0, -2});
    d.inside(shape, [&] { d.fill(box({3, 2, width - 6, 6}, 3), rgb(0xFFFFFF, 0.4f)); });
}

/// Dark, fading out to both sides, for words over the city.
void toastBand(Drawing& d)
{
    const Size size = d.size();
    d.fill(box({0, 0, size.width, size.height}),
           Brush::along({0, 0}, {size.width, 0},
                        {rgb(0x1A0D14, 0), rgb(0x1A0D14, 0.8f), rgb(0x1A0D14, 0.8f), rgb(0x1A0D14, 0)}));
    for (const float y : {2.0f, size.height - 4})
        d.fill(box({0, y, size.width, 2}), Brush::along({0, 0}, {size.width, 0},
                                                        {faded(theme::gold[1], 0), theme::gold[1],
                                                         theme::gold[1], faded(theme::gold[1], 0)}));
}

/// The price below an item; it closes the lower edge of a slot.
void priceBand(Sheet& sheet, const std::string& name, const theme::Steps& colors)
{
    constexpr float width = 60, height = 34;
    Drawing& d = sheet.addSlice(name, {width, height}, {16, 14, 16, 16});
    d.fill(box({0, -20, width, height + 20}, 15), theme::woodEdge);
    d.fill(box({3, -20, width - 6, height + 17}, 12), Brush::down(0, height, {colors.lip, colors.bottom}));
    d.fill(box({3, 0, width - 6, 2.5f}), faded(colors.shine, 0.6f));
}

/// A corner of a shop's offer.
void discountFlag(Drawing& d)
{
    const Path flag = polygon({{2, 2}, {78, 2}, {78, 44}, {40, 56}, {2, 44}});
    d.stroke(flag, 4, theme::red.edge);
    d.fill(flag, Brush::down(2, 56, {theme::red.shine, theme::red.top, theme::red.bottom}));
    d.stroke(line({{8, 41}, {40, 50.5f}, {72, 41}}), 2, theme::gold[1]);
}

/// Points at an offer that the player has not seen yet. Its shine keeps to the face.
constexpr Rect newSignFace{0, 0, 84, 36};

void newSign(Drawing& d)
{
    const auto shape = [](float in) {
        return both(box(grown(newSignFace, -in), 13 - in),
                    polygon({{29 + in, 30}, {55 - in, 30}, {42, 50 - in * 1.6f}}));
    };
    d.fill(shape(0), theme::golden.edge);
    d.fill(shape(2.5f), Brush::down(2, 44, {theme::golden.shine, theme::golden.top, theme::golden.bottom}));
    d.fill(box({8, 5, 68, 9}, 4.5f), rgb(0xFFFFFF, 0.4f));
}

void plate(Sheet& sheet, const std::string& name, Color face, Color rim)
{
    Drawing& d = sheet.addSlice(name, {44, 40}, {14, 14, 14, 14});
    const Rect outer{0, 0, 44, 40};
    d.fill(box(outer, 12), rim);
    d.fill(box(grown(outer, -2.2f), 10), face);
}

void drawBands(Sheet& sheet)
{
    plate(sheet, "qv_fight_hpbar_bg.png", rgb(0x1D0F16, 0.72f), rgb(0xFFE3B8, 0.35f));
    plate(sheet, "tip_bg_2.png", rgb(0x3A2418, 0.94f), theme::gold[2]);
    plate(sheet, "shop_most_bg.png", theme::red.top, theme::red.edge);
    // Only its shape counts: it cuts off what is drawn inside it.
    sheet.addSlice("common_mark.png", {8, 8}, {2, 2, 2, 2}).fill(box({0, 0, 8, 8}), rgb(0xFFFFFF));
    priceBand(sheet, "node_icon_bottom.png", theme::blue);
    priceBand(sheet, "node_icon_bottom_green.png", theme::green);
}

void drawBars(Sheet& sheet)
{
    barFill(sheet, "common_progress_finish.png", theme::green);
    barFill(sheet, "common_progress_unfinish.png", theme::blue);
    barFill(sheet, "common_progress_cage_finish.png", theme::golden);
    barFill(sheet, "common_progress_cage_unfinish.png", theme::red);
}

const Chapter bands([](Book& book) {
    book.draw("common", drawBands);
    book.draw("common_progress", drawBars);
    book.add("common", "common_line_guang.png", {{220, 200}, shine});
    book.add("common", "shop_new_sign.png", {{84, 52}, newSign});
    book.add("shop/shop_new_sign_light.png", {{newSignFace.width, newSignFace.height}, [](Drawing& d) {
                                                  d.fill(box(grown(newSignFace, -2), 11), rgb(0xFFFFFF));
                                              }});
    book.add("common", "common_barrage_bg.png", {{640, 100}, toastBand});
    for (const char* name : {"shop_icon_discount.png", "node_icon_discount.png"})
        book.add("common", name, {{80, 60}, discountFlag});
});

} // namespace

} // namespace qv
