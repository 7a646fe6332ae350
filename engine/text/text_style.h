#pragma once

#include "base/geometry.h"

#include <optional>
#include <string>

namespace qv
{

enum class Align { Left, Center, Right };
enum class AlignV { Top, Center, Bottom };

/// What a named text style sets; what it leaves open stays as it was.
struct TextStyle {
    std::optional<std::string> font; // "fonts/display.ttf"
    std::optional<float> size;
    std::optional<Color> color;
    std::optional<Color> outlineColor;
    std::optional<float> outlineWidth;
    std::optional<Color> shadowColor;
    std::optional<Point> shadowOffset;
    std::optional<float> shadowBlur;
    std::optional<float> lineSpacing;
};

} // namespace qv
