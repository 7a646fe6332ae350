/*
 * Decides which materials a nation builds with at each stage. Each nation's function first fills
 * in the look of the later stages, then replaces walls, roofs or towers for stages 1 and 2.
 * styleOf() picks the function and gilds the ridge last, so that this wins over whatever the
 * nation chose.
 */
#include "art/buildings/style.h"

namespace qv
{

namespace
{

// Bricks, tiles and boards are larger than life: small ones turn to grain when the map is zoomed out.
Material bricks(uint32_t hex) { return brick(rgb(hex)).withSize(1.7f); }
Material tiles(uint32_t hex) { return roofTile(rgb(hex)).withSize(1.55f); }
Material boards(uint32_t hex) { return plank(rgb(hex)).withSize(1.35f); }
// Thatch is made as fur, and that pattern makes sloping roofs come out as bundles of straw instead
// of boards.
Material thatch(uint32_t hex) { return fur(rgb(hex)).withSize(1.7f).withGloss(0.05f); }

Style human(int stage)
{
    // Designated initialisers must keep the order in which Style declares its members.
    Style style{.wall = plaster(rgb(0xFCE7BC)),
                .strong = bricks(stage == 5 ? 0xE6D8C0 : 0xC4BDB6),
                .stone = bricks(0xB5B1B4),
                .beam = wood(rgb(0x86502A)),
                .roof = tiles(0x2460CC),
                .ridge = wood(rgb(0x86502A)),
                .door = plank(rgb(0xB0642C)),
                .trim = stage >= 4 ? gold : smooth(rgb(0xCFC6B8), 0.3f),
                .cloth = cloth(rgb(0x2C6FE0)),
                .light = glow(rgb(0xFFD873)),
                .paving = cobble(rgb(0xD8C49E)).withSize(1.5f)};
    // From here on the later look is overwritten. Stages 1 and 2 replace the roof separately but
    // share the timber of `strong`.
    if (stage == 1) {
        style.wall = boards(0xC58A4A).lying();
        style.roof = thatch(0xD9A23E);
    }
    if (stage == 2)
        style.roof = tiles(0xA9693A);
    if (stage <= 2)
        style.strong = boards(0xC58A4A);
    return style;
}

// Elves differ from humans in two rules: their trim turns to gold at stage 5 instead of 4, and
// their ridge is wood up to stage 2.
Style elf(int stage)
{
    Style style{.wall = plaster(rgb(0xF8EBD0)),
                .strong = plaster(rgb(0xF8EBD0)),
                .stone = bricks(0xB4CCC4),
                .beam = wood(rgb(0xB98A55)),
                .roof = tiles(0x14A089),
                .ridge = smooth(rgb(0xEBDDB8), 0.3f),
                .door = plank(rgb(0x8F58CC)),
                .trim = stage == 5 ? gold : smooth(rgb(0x5CB8A8), 0.4f),
                .cloth = cloth(rgb(0x9652E0)),
                .light = glow(rgb(0x7CF0FF)),
                .paving = cobble(rgb(0xDDE2CE)).withSize(1.7f)};
    if (stage == 1) {
        style.wall = boards(0xDDB878);
        style.roof = thatch(0xE08A3C);
    }
    if (stage == 2)
        style.roof = tiles(0x8A6A78);
    if (stage <= 2) {
        style.strong = boards(0xDDB878);
        style.ridge = wood(rgb(0x8F6238));
    }
    return style;
}

// Orcs keep walls of hide at every stage; their roof, `strong` and trim change.
Style orc(int stage)
{
    Style style{.wall = hide(rgb(0xF0D5A0)).withSize(1.2f),
                .strong = cobble(rgb(0xDDBB8C)).withSize(1.9f),
                .stone = cobble(rgb(0x9A8A84)).withSize(1.6f),
                .beam = wood(rgb(0x8C5630)),
                .roof = hide(rgb(0xCE3C22)).withSize(1.3f),
                .ridge = bone,
                .door = hide(rgb(0x8A3220)),
                .trim = stage == 5 ? gold : bone,
                .cloth = cloth(rgb(0xE03A24)),
                .light = glow(rgb(0xFF8A2A)),
                .paving = cobble(rgb(0xBC9A70)).withSize(1.6f)};
    if (stage == 1)
        style.roof = thatch(0xC89440);
    if (stage == 2)
        style.roof = hide(rgb(0xB0683A)).withSize(1.3f);
    if (stage <= 2)
        style.strong = boards(0xDCAE74);
    return style;
}

} // namespace

Style styleOf(Nation nation, int stage)
{
    Style style = nation == Nation::Human ? human(stage) : nation == Nation::Elf ? elf(stage) : orc(stage);
    // This must follow the nation's choice, as it replaces wood, bone and pale ridges alike.
    if (stage == 5)
        style.ridge = gold;
    return style;
}

} // namespace qv
