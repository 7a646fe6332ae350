/*
 * Describes small button pictures, each as a camera plus a function that builds a scene, and puts
 * them into a Book under a sheet and a file name. The chapter at the end lists them in groups of
 * one sheet and one size, and addIcons turns each group into entries that share a camera. Builders
 * come from menu_things.h or are made here, by putting its pieces and the kit's together, or by
 * wrapping another builder to turn it or to hand it a material.
 */
#include "art/items/kit.h"
#include "art/items/menu_things.h"

namespace qv::items
{

namespace
{

using namespace menu;

struct Icon {
    // Points to a string literal in the lists below, which lasts as long as the program. It has no
    // ending, as addIcons puts .png behind it.
    const char* picture;
    // A function's bare name converts to this as long as the name isn't overloaded. A builder that
    // needs more than the scene has to be wrapped first, as clockIn does for clock.
    std::function<void(Scene&)> build;
};

/// With a stronger outline than items have: they stand on coloured buttons and on the city itself.
void addIcons(Book& book, const std::string& sheet, float side, const std::vector<Icon>& icons)
{
    Camera camera = itemCamera({side, side});
    camera.turn = 78;
    camera.elevation = 12;
    // Grows with the picture, but less than in proportion: a side of 44 gives about 1.73 and a
    // side of 88 about 2.47, so small icons keep a line that can be seen.
    camera.outline = 1 + side / 60;
    camera.exposure = 1.15f;
    for (const Icon& icon : icons)
        book.add(sheet, std::string(icon.picture) + ".png", {camera, icon.build});
}

/// What stands as buildings do, turned to the front.
std::function<void(Scene&)> fromCorner(std::function<void(Scene&)> build)
{
    // build is captured by copy because the returned function is called after fromCorner has
    // ended. The turn is the inner group and the tilt the outer one: the thing is turned by 50
    // about its own upright axis first, then tilted as a whole, so changing the turn doesn't
    // change the direction of the tilt.
    return [build](Scene& s) {
        s.group(Place(0, 0, 0).tilt(14), [&] { s.group(Place(0, 0, 0).turn(50), [&] { build(s); }); });
    };
}

void gift(Scene& s) { present(s, smooth(rgb(0xE8344A), 0.4f), smooth(rgb(0xFFC83A), 0.5f)); }
void logs(Scene& s) { logPile(s, {0, 0, 0}, 2, 2, 1.05); }

void coins(Scene& s)
{
    // This coin is 0.14 further back and 0.3 higher than the next, so the front one covers part of
    // it and both can be told apart.
    coinFacing(s, {0.22, -0.14, 0.2}, 0.42, gold);
    coinFacing(s, {-0.1, 0, -0.1}, 0.46, gold);
}

void purse(Scene& s)
{
    sack(s, {0, 0, 0}, 1, hide(rgb(0xB86E34)));
    coinHeap(s, {0, 0, 0.9}, 0.28, 0.16, 6);
    // Set forward to y 0.5, since the sack stands at y 0 and would hide a coin closer to its
    // middle.
    coinFacing(s, {0.3, 0.5, 0.26}, 0.28, gold);
}

void openChest(Scene& s)
{
    chest(s, {boards, gold, gold}, 0.75f);
    coinHeap(s, {0, 0, 0.42}, 0.4, 0.3, 18);
}

/// A clock tells by its rim how long somebody has played today.
std::function<void(Scene&)> clockIn(const Material& rim)
{
    // The rim is copied into the closure, so the picture can be built long after the argument is
    // gone.
    return [rim](Scene& s) { clock(s, rim); };
}

void knobbed(Scene& s)
{
    shield(s, silver, blue);
    // Reaches y 0.26, which is 0.1 plus its depth radius of 0.16, so it stands out from the shield
    // as a knob.
    s.ball({0, 0.1, 0}, {0.15, 0.16, 0.15}, gold);
}

void guarded(Scene& s)
{
    shield(s, silver, blue);
    // The tick is 1.03 wide, so at 0.62 it takes up about 0.64 and stays inside the shield's
    // field, which is about 0.7 wide. A larger scale would run over the rim.
    s.group(Place(0, 0.15, -0.04).scale(0.62f), [&] { tick(s); });
}

void unguarded(Scene& s)
{
    // Iron and a pale field instead of silver and blue, so it differs from guarded by colour as
    // well as by the mark on top.
    shield(s, iron, smooth(rgb(0xD8CCB8)));
    bolt(s, {0, 0.2, 0}, 1.1, red);
}

void redHeart(Scene& s) { heart(s, {0, 0, 0}, 1, smooth(rgb(0xF0304A), 0.7f)); }

// The side belongs to a call and not to a picture, so a sheet with two sizes needs two calls. One
// builder may serve several names: trophy stands for hud_icon_rank, btn_maximum and icon_ranking,
// and a change to it shows in all three.
const Chapter icons([](Book& book) {
    // Named after the buttons of the city's screen.
    addIcons(book, "common_home", 88,
             {{"hud_icon_battle", crossedSwords},
              {"hud_icon_array", shieldAndFlag},
              {"hud_icon_build", hammerAndSaw},
              {"hud_icon_battle_country", soldier},
              {"hud_icon_battle_country_0", warFlags},
              {"hud_icon_task", taskList},
              {"hud_icon_activity", calendar},
              {"hud_icon_shop", stall},
              {"hud_icon_set", cog},
              {"hud_icon_new_player_task", treasureMap},
              {"hud_icon_gift_bag", fromCorner(gift)},
              {"national_day_icon", lantern},
              {"hud_icon_contact", guildBanner},
              {"hud_icon_friends", friends},
              {"hud_icon_pack", knapsack},
              {"hud_icon_hero", king},
              {"hud_icon_rank", trophy},
              {"hud_icon_chat", speech},
              {"hud_icon_mail", letter},
              {"hud_icon_season", royalCrown},
              {"hud_icon_worker", builder}});
    // The same sheet again, for pictures of 48 with an outline of 1.8. The three clocks differ in
    // nothing but their rim.
    addIcons(book, "common_home", 48,
             {{"common_home_max", tick},
              {"common_home_doing", sandglass},
              {"common_home_denger", warning},
              {"common_home_cm_jk", clockIn(green)},
              {"common_home_cm_pl", clockIn(gold)},
              {"common_home_cm_cm", clockIn(red)},
              {"buff_icon_time", guarded},
              {"buff_icon_time_2", unguarded},
              {"buff_62001", royalCrown},
              {"buff_62002", cuffs}});
    // What can be done with a building.
    addIcons(book, "com_btn_icon", 84,
             {{"btn_upgroup", arrowUp},
              {"btn_detail", information},
              {"btn_speed_up", arrowsAhead},
              {"btn_speed_up_all", clockDone},
              {"btn_speed_promote", wingedBoot},
              {"btn_speed_promote_all", wingedBoots},
              {"btn_sandglass", sandglass},
              {"btn_harvest", coins},
              {"btn_harvest_1", fromCorner(logs)},
              {"btn_sell", purse},
              {"btn_open", fromCorner(openChest)},
              {"btn_maximum", trophy},
              {"btn_b_confirm", tick},
              {"btn_b_cancel", menu::cross},
              {"btn_row", wallRow},
              {"btn_row_rotate", turnedWall},
              // soldiers
              {"btn_train", soldier},
              {"btn_reform", soldierReplaced},
              {"btn_study", openBook},
              {"btn_make", anvilAndHammer},
              {"btn_prop", brew},
              {"btn_cure", redHeart},
              {"btn_array", shieldAndFlag},
              {"btn_set_defense", towerShield},
              {"btn_help_defense", twoShields},
              // heroes
              {"btn_check_hero", king},
              {"btn_message", kingUp},
              {"btn_awaken", heroBust},
              {"btn_replace", kingReplaced},
              {"btn_resur", wingedHeart},
              {"btn_garrison", tower},
              {"btn_e_garrison", towerLeft},
              {"btn_c_garrison", towerRelieved},
              {"btn_offer", treasureMap},
              // other players
              {"btn_country", guildBanner},
              {"btn_request", horn},
              {"btn_help", handshake},
              {"btn_visit", spyglass},
              {"btn_qiecuo", crossedSwords},
              {"btn_occupy", warFlags},
              {"btn_cage", cageWithHead},
              {"btn_rob_slave", grabbingGlove},
              {"btn_release", openPadlock},
              {"btn_slave_help", brokenChain},
              {"btn_ransom", goldKey},
              {"btn_revolt", torch}});
    addIcons(book, "common", 44,
             {{"com_icon_renkou", friends},
              {"com_icon_chengfang", tower},
              {"icon_mail", letter},
              {"icon_chat", speech},
              {"icon_settings", cog},
              {"icon_ranking", trophy},
              {"icon_friends", friends},
              {"build_info_icon1", knobbed},
              {"build_info_icon5", crossedSwords},
              {"build_info_icon12", redHeart},
              {"icon_lock", closedPadlock},
              {"icon_time", clockIn(gold)},
              {"icon_search", magnifier},
              {"icon_edit", pencil},
              {"icon_target", target},
              {"icon_range", bowAndArrow}});
    // Apart from the list above because these are 76 and not 44, though they go to the same sheet.
    addIcons(book, "common", 76, {{"icon_pk", crossedSwords}, {"common_help", horn}});
    // These builders also serve the buttons of 88. Here they are built anew at 76, with an outline
    // of about 2.27 to suit that size.
    addIcons(book, "insufficient_resources", 76,
             {{"insufficient_resources_icon_shop", stall},
              {"insufficient_resources_icon_training", soldier},
              {"insufficient_resources_icon_activity", calendar}});
});

} // namespace

} // namespace qv::items
