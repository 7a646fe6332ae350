#pragma once

#include "base/geometry.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// A piece of a text that looks the same all along.
struct MarkupRun {
    std::string text;
    Color color;
    std::string font;
    float size = 20;
    std::map<std::string, std::string> others; // attributes of its tag that are not drawn

    bool operator==(const MarkupRun&) const = default;
};

/// Cuts "Deals [color=a65d00 size=24]120[/color] damage" into its runs, at least one. What a tag does not set
/// (`color`, `size`, `font`) is as in `plain`. Tags do not nest. It never fails: brackets that are no tag
/// stay as they are, and a tag that is not closed holds to the end.
std::vector<MarkupRun> parseMarkup(std::string_view text, const MarkupRun& plain);

/// For what a player typed, before it becomes a part of a text with markup: it reads as before, but none of
/// its brackets can open or close a tag.
std::string withoutMarkup(std::string_view typed);

} // namespace qv
