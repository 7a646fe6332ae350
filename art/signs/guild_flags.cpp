/*
 * Makes the two halves of a guild's flag as separate pictures, signs of 48 by 48 and shields of 64
 * by 72, so that 15 and 10 of them give 150 pairs. The number in each file name is the index in
 * its table. A recipe keeps only that index and looks the entry up when it draws, which works
 * because both tables live as long as the program.
 */
#include "art/book.h"
#include "art/signs/emblems.h"

namespace qv
{

namespace
{

/// What a guild puts on its flag. Their order is known to the server: append, never renumber.
struct Emblem {
    const char* glyph;
    const Alloy& alloy;
};
constexpr Emblem emblems[] = {
    {"lion", alloys::gold},
    {"bear-head", alloys::bone},
    {"dragon-head", alloys::jade},
    {"bull-horns", alloys::steel},
    {"oak-leaf", alloys::jade},
    {"crown", alloys::gold},
    {"crossed-swords", alloys::steel},
    {"snake", alloys::amethyst},
    {"trefoil-lily", alloys::ice},
    {"anvil", alloys::steel},
    {"guarded-tower", alloys::bone},
    {"winged-emblem", alloys::gold},
    {"laurels", alloys::gold},
    {"burning-meteor", alloys::ember},
    {"death-skull", alloys::bone},
};

/// The shield behind it: two colours, and what divides the field.
struct Field {
    Color cloth, deep, other;
    std::vector<Point> division;
};
// Also numbered by position. The first five are plain and leave `other` unused. The rest give a
// shape in the units of the shield, which may run past its edge, as it is clipped to the field:
// the triangle {0, 0}, {64, 0}, {0, 72} colours the upper left.
const Field fields[] = {
    {rgb(0x3F7FE0), rgb(0x1B3E8C), {}, {}},
    {rgb(0xE0442E), rgb(0x7A1A16), {}, {}},
    {rgb(0x35A85A), rgb(0x14603A), {}, {}},
    {rgb(0x8E5BD0), rgb(0x4A2786), {}, {}},
    {rgb(0x4C5468), rgb(0x23283A), {}, {}},
    {rgb(0x3F7FE0), rgb(0x1B3E8C), rgb(0xF6EFE0), {{32, 0}, {64, 0}, {64, 72}, {32, 72}}},
    {rgb(0xE0442E), rgb(0x7A1A16), rgb(0xF2B632), {{0, 0}, {64, 0}, {0, 72}}},
    {rgb(0x35A85A), rgb(0x14603A), rgb(0xF3D26A), {{0, 44}, {32, 22}, {64, 44}, {64, 62}, {32, 40}, {0, 62}}},
    {rgb(0x8E5BD0), rgb(0x4A2786), rgb(0xE9D6FF), {{0, 26}, {64, 26}, {64, 48}, {0, 48}}},
    {rgb(0xF09A16), rgb(0xA65A08), rgb(0x3A2238), {{0, 36}, {64, 36}, {64, 72}, {0, 72}}},
};

const Chapter guildFlags([](Book& book) {
    for (size_t i = 0; i < std::size(emblems); ++i)
        book.add("country_head_icon", "country_head" + std::to_string(i) + ".png",
                 {{48, 48}, [i](Drawing& d) {
                      cast(d, emblems[i].glyph, {6, 6, 36, 36}, emblems[i].alloy);
                  }});
    for (size_t i = 0; i < std::size(fields); ++i)
        book.add("country_head_icon", "head_bg" + std::to_string(i) + ".png",
                 {{64, 72}, [i](Drawing& d) {
                      const Field& field = fields[i];
                      drawShield(d, field.cloth, field.deep, [&] {
                          // Not quite opaque, so the gradient of the cloth still shows through the
                          // second colour.
                          if (!field.division.empty())
                              d.fill(polygon(field.division), faded(field.other, 0.85f));
                      });
                  }});
});

} // namespace

} // namespace qv
