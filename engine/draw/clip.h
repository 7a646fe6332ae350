#pragma once

#include "engine/draw/polygon.h"
#include "engine/scene/node.h"

#include <optional>

namespace qv
{

/// Shows its children only inside a shape: at first its own area. Touches do not reach what is hidden.
class Clip : public Node
{
public:
    explicit Clip(Size size = {}, float radius = 0);

    /// Of the corners of its area.
    void setRadius(float radius);
    /// In the node's coordinates, in place of its area.
    void setShape(Polygon shape);

    std::string_view kind() const override { return "clip"; }
    void beforeChildren(Canvas&) override;
    void afterChildren(Canvas&) override;
    bool clips(Point local) const override;

protected:
    void sizeChanged() override;

private:
    float radius_ = 0;
    bool ownShape_ = false;
    std::optional<Polygon> shape_; // nothing: the area as it is
};

} // namespace qv
