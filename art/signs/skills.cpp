/*
 * Adds the pictures of skills and relics to the book, each a coloured slot with a cast glyph on
 * it. Two tables name picture, glyph, alloy and field; tile() turns a row into a recipe, and the
 * chapter at the end walks both tables and hands the recipes over under the full names of the
 * pictures. A family covers skill_*.png by pattern, with signs taken from the first table.
 */
#include "art/book.h"
#include "art/signs/glyph.h"
#include "art/theme/slot.h"
#include "base/text.h"
#include "base/value.h"

namespace qv
{

namespace
{

using namespace alloys;

/// A sign in a slot, named after the end of its picture's name.
struct Sign {
    const char* name;
    // Several rows may share a glyph and differ in alloy or field: "open-book" serves 30024 to
    // 30030, each time in another alloy.
    const char* glyph;
    const Alloy& alloy;
    Color field;
};

constexpr Color red = rgb(0xD8343F), orange = rgb(0xE79A1F), violet = rgb(0x9A4BE0), blue = rgb(0x2F84E0),
                green = rgb(0x4CAF3C), grey = rgb(0x9A938A);

/// Those of heroes are rendered, see items/feats.cpp.
const Sign skills[] = {
    // of battle items
    {"31000", "potion-ball", ember, green},
    {"31001", "lion", gold, red},
    {"31002", "wingfoot", gold, blue},
    {"31003", "checked-shield", steel, blue},
    {"31004", "healing-shield", gold, green},
    {"31005", "anvil-impact", steel, orange},
    {"31006", "saber-slash", steel, red},
    {"31007", "tornado", steel, violet},
    {"31008", "thunder-blade", steel, violet},
    {"31009", "lightning-trio", gold, violet},
    {"31010", "broken-shield", bone, grey},
    {"31011", "droplets", ember, grey},
    {"31012", "oak-leaf", jade, green},
    // of soldiers
    {"aura", "sunbeams", jade, green},
    {"bleed", "droplets", ember, red},
    {"bombs", "bright-explosion", gold, orange},
    {"boulder", "burning-meteor", steel, grey},
    {"cleave", "saber-slash", steel, blue},
    {"curse", "evil-wings", amethyst, violet},
    {"drums", "hunting-horn", gold, red},
    {"fire", "burning-embers", ember, orange},
    {"fright", "death-skull", bone, violet},
    {"heal", "heart-plus", bone, green},
    {"moonlight", "staryu", ice, violet},
    {"pierce", "arrow-cluster", steel, blue},
    {"poison", "snake", jade, grey},
    {"quake", "earth-crack", bone, orange},
    {"roots", "trefoil-lily", jade, green},
    {"smash", "flat-hammer", steel, red},
    {"talons", "griffin-shield", gold, orange},
};

/// In the colour of their quality, which the table `trialItem` tells.
constexpr Color plain = qualityColors[5], good = qualityColors[4], rare = qualityColors[3],
                epic = qualityColors[2];
const Sign relics[] = {
    {"30000", "knight-banner", gold, good},   {"30001", "hearts", bone, good},
    {"30002", "round-shield", jade, rare},    {"30003", "potion-ball", ember, rare},
    {"30004", "burning-embers", ember, epic}, {"30005", "wingfoot", gold, plain},
    {"30006", "anvil", steel, good},          {"30007", "hearts", ember, good},
    {"30008", "alarm-clock", gold, rare},     {"30009", "two-coins", gold, plain},
    {"30010", "trefoil-lily", jade, plain},   {"30011", "healing-shield", bone, good},
    {"30012", "potion-ball", bone, good},     {"30013", "lightning-trio", gold, rare},
    {"30014", "sunbeams", ice, rare},         {"30015", "laurels", amethyst, rare},
    {"30016", "hourglass", gold, good},       {"30017", "grab", bone, plain},
    {"30018", "crystal-cluster", ice, epic},  {"30019", "manacles", gold, plain},
    {"30020", "manacles", gold, plain},       {"30021", "droplets", jade, rare},
    {"30022", "cracked-shield", ember, good}, {"30023", "hunting-horn", gold, good},
    {"30024", "open-book", gold, rare},       {"30025", "open-book", jade, rare},
    {"30026", "open-book", bone, rare},       {"30027", "open-book", steel, epic},
    {"30028", "open-book", ember, epic},      {"30029", "open-book", amethyst, epic},
    {"30030", "open-book", ice, epic},
};

// The recipe keeps a reference to `sign` and reads it when it is drawn, so pass only rows of the
// static tables: a temporary would be gone by then.
Recipe tile(const Sign& sign)
{
    constexpr float side = 96;
    return {{side, side}, [&sign](Drawing& d) {
                drawSlot(d, {0, 0, side, side}, sign.field);
                // A negative growth shrinks the box, so the glyph stays off the rim of the slot.
                cast(d, sign.glyph, grown({0, 0, side, side}, -18), sign.alloy);
            }};
}

const Chapter chapter([](Book& book) {
    for (const Sign& skill : skills)
        book.add("icon_skill", concat("skill_", skill.name, ".png"), tile(skill));
    for (const Sign& relic : relics)
        book.add("heroTownItem", concat("trialTownItem_baowu_", relic.name, ".png"), tile(relic));
    // One that came later borrows the sign of another.
    book.family("icon_skill", "skill_*.png", [](const std::string& id) {
        // The remainder picks the row: with 30 rows, 31013 gives 23, the row "moonlight". The cast
        // to an unsigned type comes first, so that a negative number also ends up inside the
        // table. Adding, removing or moving rows of `skills` changes which sign is borrowed.
        return tile(skills[static_cast<size_t>(Value(id).toInt()) % std::size(skills)]);
    });
});

} // namespace

} // namespace qv
