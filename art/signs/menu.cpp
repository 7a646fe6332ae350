/*
 * Fills several sheets with signs for buttons, lists and battle tables. Most of the work is data:
 * each table goes through one helper, which turns a line into a square picture of a glyph cast in
 * an alloy. A call has one sheet and one size, so a sheet with signs of different sizes is filled
 * by several calls. Only the cottage is drawn by hand, from two polygons.
 */
#include "art/book.h"
#include "art/signs/glyph.h"

namespace qv
{

namespace
{

struct Sign {
    const char *picture, *glyph;
    const Alloy& alloy;
};

/// Of one size, for buttons and lines of text.
void addSigns(Book& book, const std::string& sheet, float side, const std::vector<Sign>& signs)
{
    // The sign is copied into the recipe, as the list is a temporary of the caller.
    for (const Sign& sign : signs)
        book.add(sheet, std::string(sign.picture) + ".png",
                 {{side, side}, [side, sign](Drawing& d) {
                      // The margin grows with the picture but keeps at least 2 for the dark edge,
                      // which reaches 3 outside: a side of 36 leaves 36 / 18 + 2 = 4 all around
                      // and 28 for the sign, a side of 30 still leaves 3.67.
                      cast(d, sign.glyph, grown({0, 0, side, side}, -side / 18 - 2), sign.alloy);
                  }});
}

/// A cottage with its door open.
void home(Drawing& d)
{
    const Rect place{6, 6, 64, 62};
    // The door is a notch in the outline from x = 30 to 46, open at the bottom, so whatever lies
    // behind the picture shows through it.
    cast(d,
         polygon({{15, 36},
                  {38, 16},
                  {61, 36},
                  {61, 67},
                  {46, 67},
                  {46, 49},
                  {42, 44},
                  {34, 44},
                  {30, 49},
                  {30, 67},
                  {15, 67}}),
         place, alloys::bone);
    // After the walls, whose gable it hides: their peak at y = 16 lies between the ridge at 6 and
    // the lower side of the roof at 21. The chimney belongs to the same outline, so no edge
    // separates the two.
    cast(d,
         polygon({{5, 36},
                  {38, 6},
                  {51, 18},
                  {51, 11},
                  {60, 11},
                  {60, 26},
                  {71, 36},
                  {64, 43},
                  {38, 21},
                  {12, 43}}),
         {6, 0, 64, 48}, alloys::ember);
}

// The first word of each line is the file name without its ending, the second must be a name in
// glyphs.json, or drawing that picture throws.
const Chapter menu([](Book& book) {
    using namespace alloys;
    // What a player sees daily is rendered, see items/menu.cpp.
    addSigns(book, "com_btn_icon", 84,
             {{"btn_dispatch", "flying-flag", ember},
              {"btn_qianghua", "anvil-impact", steel},
              {"btn_fenjie", "broken-shield", ember},
              {"btn_hecheng", "crystal-cluster", amethyst}});
    addSigns(book, "common", 72, {{"com_home_wifi", "wifi-router", ember}});
    book.add("common", "icon_home.png", {{76, 76}, home});
    addSigns(book, "insufficient_resources", 76,
             {{"insufficient_resources_icon_cage", "prisoner", steel},
              {"insufficient_resources_icon_yield1", "anvil", steel},
              {"insufficient_resources_icon_yield2", "potion-ball", amethyst},
              {"insufficient_resources_icon_heroTownShop", "guarded-tower", gold}});
    // Whose emblems a reward holds.
    addSigns(
        book, "common", 52,
        {{"com_emblem_soldier_2", "spartan-helmet", steel}, {"com_emblem_hero_2", "crested-helmet", gold}});
    // What lies over a battlefield: mighty, usual and harsh weather.
    addSigns(book, "fight_buff_icon", 64,
             {{"buff00001", "sunbeams", gold},
              {"buff00002", "whirlwind", ice},
              {"buff00003", "burning-embers", ember}});
    // By what wards a blow off: the columns of the damage factors.
    addSigns(book, "common", 36,
             {{"com_icon_def_0", "shield", bone},
              {"com_icon_def_1", "round-shield", bone},
              {"com_icon_def_2", "checked-shield", steel},
              {"com_icon_def_3", "templar-shield", steel},
              {"com_icon_def_4", "magic-shield", amethyst},
              {"com_icon_def_5", "griffin-shield", gold},
              {"com_icon_def_6", "white-tower", steel}});
    // By the type of attack: their rows.
    addSigns(book, "formation", 36,
             {{"com_icon_attack_normal", "saber-slash", steel},
              {"com_icon_attack_prick", "arrow-cluster", bone},
              {"com_icon_attack_atfd", "flat-hammer", steel},
              {"com_icon_attack_magic", "crystal-cluster", amethyst},
              {"com_icon_attack_chaos", "fire-ring", ember},
              {"com_icon_attack_hero", "thunder-blade", gold}});
    // Apart from the signs above, since its side is 30 and not 36.
    addSigns(book, "formation", 30, {{"cage_icon_key_big", "key", steel}});
});

} // namespace

} // namespace qv
