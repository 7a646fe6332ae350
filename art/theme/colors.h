/*
 * Holds the colours shared by the drawing code, as compile-time constants that are ready before
 * any static object, such as a `Chapter`, is built.
 */
#pragma once

#include "art/paint.h"

namespace qv::theme
{

// The colours that several pictures share.
inline constexpr Color parchment[] = {rgb(0xF9ECCA), rgb(0xF0DCAE), rgb(0xE6CC96)}; // downward
inline constexpr Color wood[] = {rgb(0xB97A42), rgb(0x8D5429), rgb(0x6F3F1F)};      // light to dark
inline constexpr Color woodEdge = rgb(0x2B1712);
inline constexpr Color gold[] = {rgb(0xFFF3B8), rgb(0xFFD873), rgb(0xF2A92C), rgb(0xB87016), rgb(0x7A430C)};
inline constexpr Color ink = rgb(0x5C361E); // lines and writing on parchment

// From light to dark: `top` to `bottom` shade a face, `lip` lies below it and `edge` around it.
// The sets below are filled by position, so a new order here would silently mix up their colours.
struct Steps {
    Color shine, top, bottom, lip, edge;
};
inline constexpr Steps green = {rgb(0xC4F06A), rgb(0x7FCE2E), rgb(0x57A81C), rgb(0x2F6A10), rgb(0x1C3F0C)};
inline constexpr Steps golden = {rgb(0xFFEC8C), rgb(0xFDBF2D), rgb(0xF09A16), rgb(0xA65A08), rgb(0x552A08)};
inline constexpr Steps blue = {rgb(0x8FD6FF), rgb(0x3FA2F2), rgb(0x2379D0), rgb(0x144A8A), rgb(0x0E2A55)};
inline constexpr Steps red = {rgb(0xFF9D84), rgb(0xEE4F3C), rgb(0xC92F25), rgb(0x7E1714), rgb(0x4A0D10)};
inline constexpr Steps violet = {rgb(0xF0B4FF), rgb(0xC94BF0), rgb(0x9A2CC4), rgb(0x5F1880), rgb(0x380C4E)};
inline constexpr Steps grey = {rgb(0xDEDAD2), rgb(0xB3ADA5), rgb(0x938C84), rgb(0x5D5750), rgb(0x35302C)};

} // namespace qv::theme
