/*
 * Turns a name into a parchment tile with a metal sign. The name is hashed to a seed, and the seed
 * picks sign and metal, so a name keeps its look as long as the lists stay the same.
 */
#include "art/neutral_tile.h"

#include "art/noise.h"
#include "art/signs/glyph.h"
#include "art/theme/colors.h"

namespace qv
{

Recipe neutralTile(const std::string& name)
{
    constexpr const char* glyphs[] = {"trefoil-lily",   "winged-emblem", "staryu", "crystal-cluster",
                                      "griffin-shield", "oak-leaf",      "crown",  "laurels",
                                      "sunbeams",       "flying-flag",   "lion",   "checked-shield"};
    const Alloy* const metals[] = {&alloys::gold, &alloys::steel, &alloys::ice,     &alloys::bone,
                                   &alloys::jade, &alloys::ember, &alloys::amethyst};
    int seed = 0;
    for (const char letter : name)
        seed = static_cast<int>(hashed(seed, letter, 7) * 16777216);
    const auto chosen = [seed](const auto& all, int what) {
        // The factor keeps the index inside the list: for 12 signs it is at most 11.988, thus 11.
        return all[static_cast<size_t>(hashed(seed, what, 11) * 0.999f * static_cast<float>(std::size(all)))];
    };
    const char* const glyph = chosen(glyphs, 1);
    const Alloy* const alloy = chosen(metals, 2);
    // Captures by value, since the drawing runs after this function has returned.
    return {Size{80, 80}, [=](Drawing& d) {
                const Path tile = box({2, 2, 76, 76}, 13);
                d.fill(tile, Brush::down(2, 78, {rgb(0xF9ECCA), rgb(0xF0DCAE), rgb(0xE6CC96)}));
                d.innerShadow(tile, rgb(0x8A5A28, 0.5f), 8, {0, 2});
                d.stroke(tile, 3, theme::ink);
                cast(d, glyph, {18, 18, 44, 44}, *alloy);
            }};
}

} // namespace qv
