#pragma once

#include "art/signs/glyph.h"

namespace qv
{

struct Heraldry {
    const char *name, *glyph;
    const Alloy& alloy;
    Color cloth, deep;
};
/// By the number of the nation; the last one stands for any.
inline constexpr Heraldry heraldries[] = {
    {"human", "lion", alloys::gold, rgb(0x3F7FE0), rgb(0x1B3E8C)},
    {"elf", "oak-leaf", alloys::gold, rgb(0x35A85A), rgb(0x8E5BD0)},
    {"orc", "bull-horns", alloys::bone, rgb(0xE0442E), rgb(0x7A1A16)},
    {"any", "staryu", alloys::gold, rgb(0x9C8F84), rgb(0x564B45)},
};

/// The shield of a coat of arms, 64 wide and 72 high, without a sign. `onField` paints what divides it.
void drawShield(Drawing& d, Color cloth, Color deep, const std::function<void()>& onField = {});
/// Of the same size.
void drawCoatOfArms(Drawing& d, const Heraldry& nation);

} // namespace qv
