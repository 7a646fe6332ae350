/*
 * Paints three wide banners and one pennant and files them under the sheet activity_banner. A
 * banner is made of a nation, whose landscape drawStrip shrinks, frames and darkens, and of a
 * function that puts buildings and figures into an Inhabitants. addBanners pairs the two and gives
 * the book the size, the painter and the collected things as one recipe. The pennant is plain
 * drawing and needs no Inhabitants.
 */
#include "art/items/kit.h"
#include "art/scenes/inhabitants.h"
#include "art/scenes/landscape.h"
#include "art/sheet.h"
#include "art/theme/colors.h"
#include "art/theme/gold_frame.h"
#include "base/text.h"

namespace qv
{

namespace
{

using enum Nation;

constexpr Size banner{1000, 220};

/// A strip of the land, darkened on the left, where the title stands. The best player's box hangs on the
/// right.
void drawStrip(Drawing& d, Nation nation)
{
    // The land is rendered at the reduced scale and then drawn through the same factor, so its
    // pixels match those of the banner. The shift by -460 happens inside that scaling and so
    // counts in units of the landscape, not of the banner.
    constexpr float shrink = banner.width / wholeScreen.width;
    Drawing land(wholeScreen, d.scale() * shrink);
    drawLandscape(land, landOf(nation));
    drawGoldFrame(d, {0, 0, banner.width, banner.height}, 16, [&](const Path& field) {
        cairo_save(d.cairo());
        cairo_scale(d.cairo(), shrink, shrink);
        d.draw(land, {0, -460});
        cairo_restore(d.cairo());
        const Color shade = mix(landOf(nation).sky.front().color, rgb(0x0C0818), 0.5f);
        d.fill(field,
               Brush::along({0, 0}, {480, 0}, {faded(shade, 0.92f), faded(shade, 0.75f), faded(shade, 0)}));
    });
}

void riches(Inhabitants& here)
{
    here.building(Human, 9, 6, {700, 178}, 22);
    here.thing(
        [](Scene& s) {
            s.group(Place(0, 0, 0).turn(110), [&] {
                items::chest(s, {plank(rgb(0xC8322E)), items::gold, items::gold}, 1);
            });
            items::coinHeap(s, {0, 0, 0.42}, 0.46, 0.36, 20);
            items::coinHeap(s, {0.9, 0.3, 0}, 0.5, 0.4, 16);
        },
        {580, 198}, 62);
    here.figure("Hero003", {478, 204}, 122, 36);
}

void drill(Inhabitants& here)
{
    here.building(Elf, 4, 5, {700, 180}, 30);
    here.figure("Soldier103", {610, 196}, 104, 40);
    here.figure("Soldier101", {545, 200}, 110, 40);
    here.figure("Hero102", {465, 204}, 118, 36);
}

void war(Inhabitants& here)
{
    here.building(Orc, 9, 6, {600, 170}, 20);
    here.figure("Soldier001", {440, 198}, 104, 52);
    here.figure("Soldier201", {755, 198}, 104, -52);
    // Heroes and soldiers are mirrored about x = 597.5: 520 + 675 and 440 + 755 both make 1195.
    // Move them in pairs.
    here.figure("Hero001", {520, 204}, 122, 52);
    here.figure("Hero201", {675, 204}, 122, -52);
}

/// A pennant for the best player.
void drawPennant(Sheet& sheet)
{
    Drawing& d = sheet.add("activity_ranking_item_bg.png", {160, 200});
    // Insets the sides and the tip but leaves the top at y = 10, which the rod covers. With 7, the
    // sides move to 19 and 141 and the tip rises from 192 to 184.3.
    const auto cloth = [](float in) {
        return polygon({{12 + in, 10},
                        {148 - in, 10},
                        {148 - in, 166 - in * 0.6f},
                        {80, 192 - in * 1.1f},
                        {12 + in, 166 - in * 0.6f}});
    };
    d.shadow(cloth(0), rgb(0x140810, 0.5f), 5, {0, 3});
    d.stroke(cloth(0), 5, theme::red.edge);
    d.fill(cloth(0), Brush::down(10, 190, {theme::red.bottom, theme::red.lip}));
    d.stroke(cloth(7), 2.5f, theme::gold[1]);
    const Path rod = both(box({6, 4, 148, 11}, 5), both(circle({9, 9.5f}, 7), circle({151, 9.5f}, 7)));
    d.stroke(rod, 4, theme::woodEdge);
    d.fill(rod, Brush::down(3, 16, {theme::gold[0], theme::gold[1], theme::gold[3]}));
}

void addBanners(Book& book)
{
    // The order gives the file numbers: Human becomes activity_banner_1.png, Elf 2 and Orc 3.
    const std::pair<Nation, void (*)(Inhabitants&)> all[] = {{Human, riches}, {Elf, drill}, {Orc, war}};
    int number = 0;
    for (const auto& [nation, settle] : all) {
        Inhabitants here(book);
        settle(here);
        book.add("activity_banner", concat("activity_banner_", ++number, ".png"),
                 {banner, [nation = nation](Drawing& d) { drawStrip(d, nation); }, here.all()});
    }
}

const Chapter banners([](Book& book) {
    book.draw("activity_banner", drawPennant);
    book.whenWritten(addBanners);
});

} // namespace

} // namespace qv
