#pragma once

#include "base/geometry.h"

#include <optional>
#include <string>

namespace qv
{

/// Start: on the side where reading begins, for each paragraph.
enum class Align { Start, Left, Center, Right };
enum class AlignV { Top, Center, Bottom };

struct TextStyle;

struct TextLook {
    Color color;
    Color outlineColor;
    float outlineWidth = 0;
    Color shadowColor{0, 0, 0, 0};
    Point shadowOffset;
    float shadowBlur = 0;
    bool underlined = false;

    void apply(const TextStyle& style);
    bool operator==(const TextLook&) const = default;
};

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
