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
    for (const Sign& sign : signs)
        book.add(sheet, std::string(sign.picture) + ".png",
                 {{side, side}, [side, sign](Drawing& d) {
                      cast(d, sign.glyph, grown({0, 0, side, side}, -side / 18 - 2), sign.alloy);
                  }});
}

/// A cottage with its door open.
void home(Drawing& d)
{
    const Rect place{6, 6, 64, 62};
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

const Chapter menu([](Book& book) {
    using namespace alloys;
    // What can be done with a building. Green and gold help it, steel is for war, ember costs or ends
    // something.
    addSigns(book, "com_btn_icon", 84,
             {{"btn_set_defense", "edged-shield", steel},
              {"btn_help_defense", "bolt-shield", ice},
              {"btn_message", "visored-helm", gold},
              {"btn_speed_up_all", "heavy-lightning", gold},
              {"btn_revolt", "fist", ember},
              {"btn_ransom", "key", gold},
              {"btn_visit", "spyglass", bone},
              {"btn_release", "padlock-open", jade},
              {"btn_dispatch", "flying-flag", ember},
              {"btn_cage", "prisoner", steel},
              {"btn_slave_help", "thumb-up", bone},
              {"btn_rob_slave", "grab", bone},
              {"btn_e_garrison", "white-tower", ember},
              {"btn_c_garrison", "tower-flag", ice},
              {"btn_qianghua", "anvil-impact", steel},
              {"btn_fenjie", "broken-shield", ember},
              {"btn_hecheng", "crystal-cluster", amethyst},
              {"btn_speed_promote", "sprint", gold},
              {"btn_speed_promote_all", "wingfoot", gold},
              {"btn_study", "open-book", bone},
              {"btn_prop", "potion-ball", amethyst},
              {"btn_reform", "auto-repair", steel},
              {"btn_resur", "angel-wings", gold},
              {"btn_request", "hunting-horn", bone},
              {"btn_help", "shaking-hands", bone},
              {"btn_row", "brick-wall", bone},
              {"btn_row_rotate", "clockwise-rotation", jade},
              {"btn_sandglass", "hourglass", gold},
              {"btn_awaken", "sunbeams", gold},
              {"btn_replace", "cycle", jade}});
    addSigns(book, "common_home", 48,
             {{"common_home_max", "check-mark", jade},
              {"common_home_doing", "hourglass", gold},
              {"common_home_denger", "bright-explosion", ember},
              {"common_home_cm_jk", "alarm-clock", jade},
              {"common_home_cm_pl", "alarm-clock", gold},
              {"common_home_cm_cm", "alarm-clock", ember},
              {"buff_icon_time", "edged-shield", ice},
              {"buff_icon_time_2", "cracked-shield", bone},
              {"buff_62001", "crown", gold},
              {"buff_62002", "manacles", steel}});
    addSigns(book, "common", 44,
             {{"build_info_icon1", "edged-shield", ice},
              {"build_info_icon5", "crossed-swords", steel},
              {"build_info_icon12", "hearts", ember},
              {"icon_lock", "padlock", gold},
              {"icon_time", "alarm-clock", gold},
              {"icon_search", "magnifying-glass", steel},
              {"icon_edit", "pencil", gold}});
    addSigns(book, "common", 72,
             {{"com_home_wifi", "wifi-router", ember}, {"common_help", "hunting-horn", bone}});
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
    addSigns(book, "formation", 30, {{"cage_icon_key_big", "key", steel}});
});

} // namespace

} // namespace qv
