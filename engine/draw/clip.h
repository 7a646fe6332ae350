#pragma once

#include "engine/draw/polygon.h"
#include "engine/scene/node.h"

#include <functional>
#include <optional>
#include <string_view>

namespace qv
{

/// Shows its children only inside a shape: at first its own area. Touches do not reach what is hidden.
class Clip : public Node
{
public:
    explicit Clip(Size size = {}, float radius = 0);

    /// Its area with round corners.
    void setRadius(float radius);
    /// In the node's coordinates, whatever its size.
    void setShape(Polygon shape);
    /// A picture that fills its area, but for what is at most as opaque as `threshold`, from 0 to 1. Takes
    /// the picture's size. `insets` go before those of the picture.
    void setPicture(std::string_view picture, float threshold = 0, std::optional<Insets> insets = {});

    std::string_view kind() const override { return "clip"; }
    void beforeChildren(Canvas&) override;
    void afterChildren(Canvas&) override;
    bool clips(Point local) const override;

protected:
    void sizeChanged() override { shape_.reset(); }

private:
    void setMaker(std::function<Polygon(const Rect& area)> make);
    const Polygon& shape() const;

    std::function<Polygon(const Rect& area)> make_; // nothing: the area as it is
    mutable std::optional<Polygon> shape_;          // once it was needed
};

} // namespace qv
