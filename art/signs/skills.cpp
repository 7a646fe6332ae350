#include "art/book.h"
#include "art/signs/glyph.h"
#include "art/theme/slot.h"
#include "base/value.h"

namespace qv
{

namespace
{

using namespace alloys;

struct Skill {
    int id;
    const char* glyph;
    const Alloy& alloy;
    Color field;
};

constexpr Color red = rgb(0xD8343F), orange = rgb(0xE79A1F), violet = rgb(0x9A4BE0), blue = rgb(0x2F84E0),
                green = rgb(0x4CAF3C), grey = rgb(0x9A938A);

const Skill skills[] = {
    // of heroes
    {30001, "sunbeams", gold, blue},
    {30002, "ice-bolt", ice, blue},
    {30003, "snowflake-1", ice, violet},
    {30004, "heavy-lightning", gold, blue},
    {30005, "knight-banner", gold, red},
    {30006, "arrow-cluster", steel, green},
    {30007, "heart-plus", bone, green},
    {30008, "hunting-horn", bone, green},
    {30009, "bull-horns", bone, orange},
    {30010, "bear-head", bone, red},
    {30011, "earth-crack", bone, orange},
    {30012, "snake", jade, green},
    {30013, "death-skull", bone, grey},
    {30014, "grab", gold, red},
    {30015, "rock-golem", steel, grey},
    {30016, "flat-hammer", steel, orange},
    {30017, "burning-embers", ember, orange},
    {30018, "dragon-head", ember, red},
    {30019, "fire-ring", gold, red},
    {30020, "evil-wings", amethyst, grey},
    {30021, "chained-heart", ember, violet},
    {30022, "snowflake-2", ice, blue},
    {30023, "whirlwind", ice, blue},
    {30024, "fist", bone, red},
    {30025, "burning-meteor", gold, orange},
    // of battle items
    {31000, "potion-ball", ember, green},
    {31001, "lion", gold, red},
    {31002, "wingfoot", gold, blue},
    {31003, "checked-shield", steel, blue},
    {31004, "healing-shield", gold, green},
    {31005, "anvil-impact", steel, orange},
    {31006, "saber-slash", steel, red},
    {31007, "tornado", steel, violet},
    {31008, "thunder-blade", steel, violet},
    {31009, "lightning-trio", gold, violet},
    {31010, "broken-shield", bone, grey},
    {31011, "droplets", ember, grey},
    {31012, "oak-leaf", jade, green},
};

Recipe tile(const Skill& skill)
{
    constexpr float side = 96;
    return {{side, side}, [&skill](Drawing& d) {
                drawSlot(d, {0, 0, side, side}, skill.field);
                cast(d, skill.glyph, grown({0, 0, side, side}, -18), skill.alloy);
            }};
}

const Chapter chapter([](Book& book) {
    for (const Skill& skill : skills)
        book.add("icon_skill", "skill_" + std::to_string(skill.id) + ".png", tile(skill));
    // One that came later borrows the sign of another.
    book.family("icon_skill", "skill_*.png", [](const std::string& id) {
        return tile(skills[static_cast<size_t>(Value(id).toInt()) % std::size(skills)]);
    });
});

} // namespace

} // namespace qv
