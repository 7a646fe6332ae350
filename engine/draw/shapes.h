#pragma once

#include "engine/draw/polygon.h"
#include "engine/scene/node.h"

#include <array>
#include <optional>

namespace qv
{

/// A rectangle of one colour, or fading from corner to corner; with round corners and a border if wanted.
class ColorBox : public Node
{
public:
    ColorBox();
    ColorBox(Color color, Size size);

    /// Lower left, lower right, upper right, upper left.
    void setCorners(const std::array<Color, 4>& corners) { corners_ = corners; }
    void setFill(Color color) { corners_ = {color, color, color, color}; }
    void setRadius(float radius);
    /// Lies within the box.
    void setBorder(float width, Color color);

    std::string_view kind() const override { return "box"; }
    void draw(Canvas&) override;
    bool covers(Point local) const override;

protected:
    void sizeChanged() override { shape_.reset(); }

private:
    std::array<Color, 4> corners_{};
    float radius_ = 0, border_ = 0;
    Color borderColor_;
    std::optional<Polygon> shape_; // along the middle of the border, once it was drawn
};

} // namespace qv
