#include "art/figures/arms.h"
#include "art/figures/unit.h"
#include "art/figures/wardrobe.h"

namespace qv
{

namespace
{

/// Bound by a chain; works in the mine or hangs its head.
void prisoner(Scene& s, const Look& l, const std::string& clip, float moment)
{
    Look look = l;
    const bool mines = clip == "wakuang";
    if (mines)
        look.right = pickaxe;
    person(s, look, poseAt(mines ? "hack" : clip, moment, l.stance));
    s.ball({-0.16, 0.3, 0.085}, 0.085f, smooth(rgb(0x4A4852), 0.7f));
    for (int i = 0; i < 6; ++i)
        s.group(Place(mix(Vec(-0.12, 0.22, 0.08), Vec(-0.01, 0.12, 0.13), static_cast<float>(i) / 5))
                    .tilt(i % 2 ? 90.0f : 20.0f),
                [&] {
                    s.ring({0, 0, 0}, 0.018f, 0.008f, metal(rgb(0x8E9BAB)));
                });
    s.ring({0, 0.075, 0.13}, 0.062f, 0.014f, metal(rgb(0x8E9BAB)));
}

const Look tutor{.hair = rgb(0xC2552A),
                 .eyes = rgb(0x2FA060),
                 .cloth = rgb(0x2F6FD4),
                 .light = rgb(0xE8304A),
                 .wide = 0.92f,
                 .legs = 1.65f,
                 .arms = 0.7f,
                 .trunk = 1.2f,
                 .head = 0.96f,
                 .reach = 1.3f,
                 .face = {.smile = 1, .brows = -5, .lashes = true, .laughs = true, .freckles = true},
                 .hairdo = sideBraid,
                 .hat = beret,
                 .dress = gown,
                 .shoulder = puffedShoulder,
                 .right = rolledScroll,
                 .left = openHand,
                 .pose = Pose{.lean = -2,
                              .look = 14,
                              .cocked = 6,
                              .arms = {-6, 20},
                              .elbows = {50, 56},
                              .spread = {42, 64},
                              .points = {10, -10},
                              .tips = {-24, 50},
                              .twists = {20, 20}}};

/// In danger she laughs no more, and holds what she has to her breast.
void guide(Scene& s, const Look& l, const std::string& clip, float moment)
{
    Look look = l;
    if (clip == "worried") {
        look.face = {.smile = -0.55f, .brows = -20, .open = 1.12f, .lashes = true, .freckles = true};
        look.pose->nod = 6;
        look.pose->arms[1] = 30;
        look.pose->elbows[0] = 96;
        look.pose->elbows[1] = 112;
        look.pose->spread[0] = look.pose->spread[1] = 12;
    }
    person(s, look, poseOf(look, clip, moment));
}

const Look merchant{.skin = rgb(0xC98A5A),
                    .hair = rgb(0x2E211C),
                    .cloth = rgb(0x8E3B8A),
                    .second = rgb(0xF6EFE0),
                    .wide = 1.18f,
                    .face = {.smile = 0.9f, .brows = -4},
                    .beard = goatee,
                    .hat = turban,
                    .dress = robe,
                    .right = purse};

const Chapter guides([](Book& book) {
    Camera camera = showCamera(300);
    camera.shadow = 0; // they appear before any screen
    addFigure(book, {"Merchant", merchant}, camera, {{"stop", 6, 0.22f, {}}});
    camera = showCamera(420); // her face is as high as her speech bubbles are placed
    camera.shadow = 0;
    addFigure(book, {.name = "Tutor", .look = tutor, .build = guide}, camera,
              {{"stop", 6, 0.24f, {}}, {"stop2", 6, 0.14f, {}}, {"worried", 6, 0.24f, {}}});

    const Color rags = rgb(0xA08A6A), straps = rgb(0x6D5A48);
    const Face sad{.smile = -0.9f, .brows = -18};
    const Look captives[] = {{.hair = rgb(0x8A5A32),
                              .cloth = rags,
                              .leather = straps,
                              .face = sad,
                              .hairdo = shortHair,
                              .dress = tunic,
                              .bareArms = true},
                             {.people = elves,
                              .cloth = rags,
                              .leather = straps,
                              .face = sad,
                              .hairdo = longHair,
                              .dress = tunic,
                              .bareArms = true},
                             {.people = orcs,
                              .hair = rgb(0x2E211C),
                              .cloth = rags,
                              .leather = straps,
                              .face = sad,
                              .hairdo = topknot,
                              .dress = tunic,
                              .bareArms = true}};
    const Clip despair{"despair", 6, 0.2f, {}};
    const char* names[] = {"Slave001", "Slave001_elf", "Slave001_orc"};
    for (int nation = 0; nation < 3; ++nation)
        addFigure(book, {.name = names[nation], .look = captives[nation], .build = prisoner}, showCamera(200),
                  {despair, {"wakuang", 8, 0.1f, {}}});
    addFigure(book, {.name = "animQV_Slave01", .look = captives[0], .build = prisoner, .scale = 0.85f},
              cityCamera(), {despair});
});

/// Of the nations first, four for each; then those that players earn.
const Chapter heads([](Book& book) {
    const Color blue = rgb(0x3F7FD0), violet = rgb(0x9A68D8), red = rgb(0xC9543A), gold = rgb(0xD9962A),
                green = rgb(0x4E9B5A), grey = rgb(0x7A7F92);
    const struct {
        Look look;
        Color ground;
    } players[] = {
        {{.face = {.smile = 0.7f, .brows = 2},
          .hairdo = shortHair,
          .dress = tunic,
          .shoulder = plateShoulder},
         blue},
        {{.hair = rgb(0xE0B04A),
          .eyes = rgb(0x2E6FC4),
          .face = {.smile = 0.8f, .brows = -4, .lashes = true},
          .hairdo = longHair,
          .hat = circlet,
          .dress = gown},
         blue},
        {{.hair = rgb(0xB9B3B0),
          .face = {.smile = 0.2f, .brows = 14},
          .hairdo = shortHair,
          .beard = fullBeard,
          .dress = tunic,
          .chest = breastplate},
         blue},
        {{.skin = rgb(0xA86A42),
          .hair = rgb(0x2E211C),
          .face = {.smile = 0.4f, .brows = 10, .lashes = true},
          .hairdo = bun,
          .dress = tunic,
          .shoulder = plateShoulder},
         blue},
        {{.people = elves,
          .face = {.smile = 0.6f},
          .hairdo = longHair,
          .dress = tunic,
          .shoulder = leafShoulder},
         violet},
        {{.people = elves,
          .hair = rgb(0xB04A8A),
          .face = {.smile = 0.8f, .brows = -5, .lashes = true},
          .hairdo = ponytail,
          .hat = leafWreath,
          .dress = gown},
         violet},
        {{.people = elves,
          .hair = rgb(0xE9E4F5),
          .face = {.smile = 0.1f, .brows = 12},
          .hairdo = longHair,
          .beard = goatee,
          .hat = circlet,
          .dress = robe},
         violet},
        {{.people = elves,
          .skin = rgb(0xB98A6A),
          .hair = rgb(0x3A2A4A),
          .face = {.smile = 0.5f, .brows = 8, .lashes = true},
          .hairdo = braids,
          .dress = leafSkirt},
         violet},
        {{.people = orcs,
          .face = {.smile = 0.5f, .brows = 16},
          .hairdo = mohawk,
          .dress = furKilt,
          .bareArms = true},
         red},
        {{.people = orcs,
          .skin = rgb(0xA3C05A),
          .hair = rgb(0x33262A),
          .face = {.smile = 0.6f, .brows = 4, .lashes = true},
          .hairdo = braids,
          .dress = furKilt,
          .chest = boneNecklace},
         red},
        {{.people = orcs,
          .skin = rgb(0x6F9A4A),
          .hair = rgb(0xD9D2C4),
          .face = {.smile = -0.3f, .brows = 20},
          .hairdo = topknot,
          .beard = goatee,
          .dress = furKilt,
          .bareArms = true},
         red},
        {{.people = orcs,
          .face = {.smile = 0.8f, .brows = 10, .laughs = true},
          .hat = wolfHood,
          .dress = furKilt},
         red},
        {merchant, gold},
        {{.hair = rgb(0x2E211C),
          .cloth = rgb(0x9A2F3A),
          .face = {.smile = 0.7f, .brows = 12},
          .hairdo = fringe,
          .beard = moustache,
          .hat = featherHat,
          .dress = tunic},
         gold},
        {tutor, green},
        {{.hair = rgb(0xE8E4DC),
          .face = {.smile = 0.3f, .brows = 10},
          .hairdo = fringe,
          .beard = longBeard,
          .hat = pointedHat,
          .dress = robe},
         green},
        {{.hair = rgb(0x2A2430),
          .eyes = rgb(0x8E5BD0),
          .cloth = rgb(0x4A3A72),
          .face = {.brows = 16},
          .hairdo = fringe,
          .beard = scarfMask,
          .hat = hood,
          .dress = tunic},
         grey},
        {{.skin = rgb(0xC4483A),
          .hair = rgb(0x2A1B20),
          .eyes = rgb(0xF7A02E),
          .light = rgb(0xFF8A2A),
          .face = {.smile = 0.5f, .brows = 22},
          .hairdo = shortHair,
          .hat = demonHorns,
          .dress = tunic,
          .chest = breastplate},
         grey},
        {{.skin = rgb(0xDDEBFB),
          .hair = rgb(0xF4F8FF),
          .eyes = rgb(0x2E8BE8),
          .cloth = rgb(0x58B4E8),
          .trim = rgb(0xDCE8F2),
          .face = {.smile = 0.3f, .brows = 12, .lashes = true},
          .hairdo = longHair,
          .hat = crown,
          .dress = gown},
         blue},
        {{.hair = rgb(0xC98A3A),
          .face = {.smile = 0.5f, .brows = 8},
          .hairdo = shortHair,
          .beard = fullBeard,
          .hat = crown,
          .dress = tunic,
          .back = royalCape},
         gold},
        {{.face = {.smile = 0.9f, .brows = -6, .laughs = true},
          .hairdo = fringe,
          .hat = goggles,
          .dress = tunic,
          .chest = apron},
         gold},
        {{.hair = rgb(0x3A2A22),
          .face = {.smile = 0, .brows = 14},
          .beard = moustache,
          .hat = knightHelmet,
          .dress = tunic,
          .chest = breastplate,
          .shoulder = plateShoulder},
         grey},
        {{.people = elves,
          .hair = rgb(0xF7A8C8),
          .light = rgb(0x9FFFE0),
          .face = {.smile = 0.9f, .brows = -8, .lashes = true},
          .hairdo = bun,
          .hat = leafWreath,
          .dress = gown,
          .back = wings},
         violet},
    };
    int number = 0;
    for (const auto& [look, ground] : players)
        addHead(book, "head" + std::to_string(number++), look, ground);
});

} // namespace

} // namespace qv
