#include "art/scenes/inhabitants.h"
#include "art/scenes/landscape.h"
#include "base/text.h"

namespace qv
{

namespace
{

using enum Nation;

/// The nations and their heroes, to both sides of what the screens show in the middle.
void login(Inhabitants& here)
{
    here.building(Elf, 9, 6, {280, 655}, 50);
    here.building(Orc, 9, 6, {1190, 640}, 42);
    here.building(Human, 9, 6, {1370, 668}, 50);
    here.building(Orc, 1, 1, {1010, 712}, 40);
    here.building(Human, 1, 1, {800, 716}, 40);
    here.building(Elf, 1, 1, {540, 706}, 40);
    here.tree(Elf, {110, 735}, 90);
    here.tree(Elf, {470, 742}, 60);
    here.tree(Human, {900, 748}, 62);
    here.tree(Human, {670, 738}, 50);
    here.tree(Human, {1500, 735}, 95);
    // Well below the roofs of the castles, and within what the narrowest screen shows.
    here.figure("Hero101", {240, 762}, 132, 26);
    here.figure("Hero201", {1356, 764}, 122, 8);
    here.figure("Hero003", {392, 790}, 140, 26);
    here.figure("Hero301", {1228, 792}, 140, 8);
    here.tree(Elf, {30, 830}, 150);
    here.tree(Human, {1580, 835}, 150);
}

/// Behind the heroes of the nation that a new player looks at. They stand on the left, its story on the
/// right.
void town(Inhabitants& here, Nation nation)
{
    here.building(nation, 12, 5, {250, 672}, 46);
    here.building(nation, 30, 5, {900, 690}, 44);
    here.building(nation, 9, 6, {570, 682}, 66);
    here.building(nation, 4, 5, {1330, 700}, 50);
    here.building(nation, 1, 1, {1110, 722}, 48);
    here.building(nation, 1, 1, {110, 728}, 52);
    here.tree(nation, {330, 748}, 62);
    here.tree(nation, {810, 750}, 66);
    here.tree(nation, {1490, 760}, 95);
    here.tree(nation, {30, 835}, 150);
    here.tree(nation, {1580, 835}, 150);
}

/// Behind the welcome: all three nations, far away.
void valley(Inhabitants& here)
{
    here.building(Elf, 9, 5, {330, 664}, 34);
    here.building(Orc, 9, 5, {830, 704}, 30);
    here.building(Human, 9, 5, {1330, 668}, 36);
    here.tree(Elf, {170, 755}, 80);
    here.tree(Human, {1460, 760}, 90);
}

/// The wall of a terrace, with a tower at each end; 16 wide.
void parapet(Builder& b)
{
    b.rampart({-8.2, 0, 0}, {8.2, 0, 0}, 0.75);
    for (const double side : {-1, 1}) {
        b.tower({side * 5.7, 0, 0}, 0.8, 3.1);
        b.banner(Place(side * 5.7, 0.82, 1.75), 1.2);
        b.flag({side * 3.6 - 0.4, 0, 0.75}, 2.2);
        b.lamp({side * 2.3, 0.5, 0}, 1.2);
    }
    const Color floor = b.pick(rgb(0xA89478), rgb(0x6F8FA0), rgb(0x94643E)); // darker than he is
    b.s.box({0, 5.5, -0.2}, {16.4, 12, 0.22}, cobble(floor).withSize(2.6f));
}

/// On which a hero shows himself, above his land.
void terrace(Inhabitants& here, Nation nation)
{
    here.thing(
        [nation](Scene& s) {
            Builder b(s, nation);
            parapet(b);
        },
        {800, 690}, 100);
}

void add(Book& book, const std::string& name, Nation land, const std::function<void(Inhabitants&)>& settle)
{
    Inhabitants here(book);
    settle(here);
    book.add("commonbg/" + name,
             {wholeScreen, [land](Drawing& d) { drawLandscape(d, landOf(land)); }, here.all()});
}

void addBackgrounds(Book& book)
{
    add(book, "account_bg.png", Human, login);
    add(book, "guide/rigister_bg_4.png", Human, valley);
    for (const Nation nation : allNations) {
        const int index = static_cast<int>(nation);
        add(book, concat("guide/rigister_bg_", index + 1, ".png"), nation,
            [nation](Inhabitants& here) { town(here, nation); });
        add(book, concat("hero_bg_", nation == Human ? 1 : 11 + index, ".jpg"), nation,
            [nation](Inhabitants& here) { terrace(here, nation); });
    }
}

const Chapter backgrounds([](Book& book) { book.whenWritten(addBackgrounds); });

} // namespace

} // namespace qv
