#pragma once

#include "art/drawing.h"

#include <string>

namespace qv
{

/// The outline of a sign in glyphs.json, as large as fits into `place`.
Path glyph(const std::string& name, const Rect& place);

/// What a sign is cast in.
struct Alloy {
    Color light, body, dark, edge;
};
namespace alloys
{
inline constexpr Alloy gold = {rgb(0xFFF6B8), rgb(0xFFC93C), rgb(0xC9770E), rgb(0x4A230A)};
inline constexpr Alloy steel = {rgb(0xFFFFFF), rgb(0xCBD6E4), rgb(0x75869F), rgb(0x1F2740)};
inline constexpr Alloy ice = {rgb(0xFFFFFF), rgb(0xA6E6FF), rgb(0x3C9BDD), rgb(0x10305E)};
inline constexpr Alloy bone = {rgb(0xFFFDF0), rgb(0xF0DDB4), rgb(0xB08A58), rgb(0x3F2514)};
inline constexpr Alloy jade = {rgb(0xF4FFC2), rgb(0xA5E24B), rgb(0x4C9A1B), rgb(0x173A0C)};
inline constexpr Alloy ember = {rgb(0xFFE9A0), rgb(0xFF8A3C), rgb(0xCB2E1C), rgb(0x4A0D10)};
inline constexpr Alloy amethyst = {rgb(0xFBEAFF), rgb(0xD493FF), rgb(0x7F3FCB), rgb(0x2B1048)};
} // namespace alloys

/// A sign as if cast: raised, lit from the upper left, with a dark edge that reaches 3 outside `place`.
void cast(Drawing& d, const Path& sign, const Rect& place, const Alloy& alloy);
void cast(Drawing& d, const std::string& glyphName, const Rect& place, const Alloy& alloy);

} // namespace qv
