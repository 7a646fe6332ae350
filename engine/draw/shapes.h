#pragma once

#include "engine/scene/node.h"

#include <array>

namespace qv
{

/// A rectangle of one colour, or fading from corner to corner.
class ColorBox : public Node
{
public:
    ColorBox();
    ColorBox(Color color, Size size);

    /// Lower left, lower right, upper right, upper left.
    void setCorners(const std::array<Color, 4>& corners) { corners_ = corners; }
    void setFill(Color color) { corners_ = {color, color, color, color}; }

    std::string_view kind() const override { return "box"; }
    void draw(Canvas&) override;
    bool covers(Point local) const override;

private:
    std::array<Color, 4> corners_{};
};

} // namespace qv
